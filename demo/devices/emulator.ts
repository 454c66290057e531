import { once } from 'node:events'
import { appendFileSync, existsSync } from 'node:fs'
import { type AddressInfo, connect, createServer, type Socket } from 'node:net'
import { join } from 'node:path'
import { listOrEmpty, tryParseJson } from '#shared/records'
import { type CommandResult, startSimulatedAndroid } from './android'
import {
  findFakeResult,
  getAvdFolder,
  getCommandLogPath,
  getFlagValue,
  listAvds,
  readRunningEmulators,
  registerEmulator,
  requireDemoSettings,
  type Sdk,
} from './sdk'

const FIRST_PORT = 5554
const MAX_RECORDING_MS = 180_000

/** The demo's `emulator` program: lists the virtual devices, or runs one until it is stopped or the demo ends. */
export async function emulator(sdk: Sdk, args: readonly string[]): Promise<number> {
  const avds = listAvds(sdk)
  if (args.includes('-list-avds')) {
    console.log(['INFO    | Storing crashdata in: /tmp/android-demo/emu-crash.db', ...avds].join('\n'))
    return 0
  }
  // The real emulator also requires these two folders in its SDK, even if they are empty.
  if (!['platforms', 'platform-tools'].every((folder) => existsSync(join(sdk.root, folder)))) {
    return failWith(`PANIC: Broken AVD system path. Check your ANDROID_SDK_ROOT value [${sdk.root}]!`)
  }
  const avd = getFlagValue(args, '-avd')
  const running = readRunningEmulators(sdk)
  if (!avds.includes(avd)) return failWith(`PANIC: Unknown AVD name [${avd}], use -list-avds to see valid list.`)
  if (running.some((one) => one.avd === avd)) return failWith('ERROR   | Running multiple emulators with the same AVD')
  let port = FIRST_PORT
  while (running.some(({ serial }) => serial === `emulator-${port}`)) port += 2
  await runEmulator(sdk, avd, `emulator-${port}`)
  return 0
}

async function runEmulator(sdk: Sdk, avd: string, serial: string): Promise<void> {
  const settings = requireDemoSettings(sdk)
  const folder = getAvdFolder(sdk, avd)
  const bootedAt = Date.now() + settings.bootMs
  const phone = settings.hasScreen
    ? await (await import('./living-phone')).openPhone(folder)
    : await (await import('./plain-phone')).openPhone()
  const android = startSimulatedAndroid(folder, phone, { bootedAt })
  const ended = new AbortController()
  const end = () => ended.abort()

  async function runCommand(words: readonly string[]): Promise<CommandResult> {
    if (!settings.hasScreen) appendFileSync(getCommandLogPath(sdk), `${JSON.stringify(words)}\n`)
    const fakeResult = findFakeResult(sdk, words)
    if (fakeResult) return fakeResult === 'never' ? new Promise(() => {}) : fakeResult
    const line = words.join(' ')
    if (line === 'emu avd name') return `${avd}\r\nOK\r\n`
    if (line !== 'emu kill') return android(words)
    // Like the real emulator, keeps running for a moment after the response.
    setTimeout(end, 1_000)
    return 'OK: killing emulator, bye bye\r\nOK\r\n'
  }

  const unregister = registerEmulator(sdk, {
    serial,
    avd,
    port: await startCommandServer(runCommand),
    pid: process.pid,
    answersAt: bootedAt - settings.bootMs / 2,
  })

  // The demo stops the emulator by closing this connection. The emulator's side stays open until this process exits, so
  // the demo can wait for that.
  connect({ port: settings.port, host: '127.0.0.1', allowHalfOpen: true }).on('error', end).on('end', end).resume()
  for (const signal of ['SIGTERM', 'SIGINT']) process.once(signal, end)
  if (!ended.signal.aborted) await once(ended.signal, 'abort')
  unregister()
  await phone.close()
  process.exit()
}

/** Starts a server that runs the commands from `adb`, and returns its port. */
async function startCommandServer(runCommand: (words: string[]) => Promise<CommandResult>): Promise<number> {
  const server = createServer((socket) => {
    socket.on('error', () => {})
    socket.once('data', async (line) => {
      // Any program on this computer can connect, so the input is untrusted.
      const words = listOrEmpty(tryParseJson(String(line))).map(String)
      sendResult(socket, await runCommand(words).catch(({ message }: Error) => ({ code: 1, output: `${message}\n` })))
    })
  })
  server.listen(0, '127.0.0.1')
  await once(server, 'listening')
  return (server.address() as AddressInfo).port
}

/** Sends a result to `adb`: the exit code on the first line, then the output. */
function sendResult(socket: Socket, result: CommandResult): void {
  if (typeof result === 'object' && 'stream' in result) {
    socket.write('0\n')
    const stop = result.stream((piece) => socket.write(piece))
    const limit = setTimeout(() => socket.end(), MAX_RECORDING_MS)
    socket.once('close', () => {
      clearTimeout(limit)
      stop()
    })
    return
  }
  const isPlain = typeof result === 'string' || Buffer.isBuffer(result)
  socket.write(`${isPlain ? 0 : result.code}\n`)
  socket.end(isPlain ? result : result.output)
}

function failWith(reason: string): number {
  console.error(reason)
  return 1
}
