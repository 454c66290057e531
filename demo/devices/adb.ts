import { connect } from 'node:net'
import { resolve } from 'node:path'
import { type RunningEmulatorInfo, readRunningEmulators, type Sdk } from './sdk'

/** The demo's `adb` program: forwards a command to a running emulator, and returns the exit code. */
export async function adb(sdk: Sdk, args: readonly string[]): Promise<number> {
  const running = readRunningEmulators(sdk)
  if (args[0] === 'devices') {
    const getState = ({ answersAt }: RunningEmulatorInfo) => (Date.now() < answersAt ? 'offline' : 'device')
    console.log(['List of devices attached', ...running.map((one) => `${one.serial}\t${getState(one)}`), ''].join('\n'))
    return 0
  }
  const [, serial, command = '', ...commandArgs] = args
  const emulator = running.find((one) => one.serial === serial)
  if (args[0] !== '-s' || !emulator) return failWith(`error: device '${serial}' not found`)
  if (Date.now() < emulator.answersAt) return failWith('error: device offline')
  switch (command) {
    case 'shell':
    case 'exec-out':
      return runInShell(emulator, commandArgs.join(' '))
    case 'install':
      return sendCommand(emulator, [command, resolve(commandArgs.at(-1) ?? '')])
    case 'emu':
    case 'uninstall':
      return sendCommand(emulator, [command, ...commandArgs])
    default:
      return failWith(`adb: unknown command ${command}`)
  }
}

/**
 * Splits a command line like the phone's shell, and sends it to the emulator. Single quotes and backslashes are
 * supported. Most other special characters are an error here, because the real shell would interpret them.
 */
function runInShell(emulator: RunningEmulatorInfo, line: string): Promise<number> | number {
  if (!/^(?:[\w./:=+-]|\\.|'[^']*'| )*$/.test(line))
    return failWith(`/system/bin/sh: this does more than one command: ${line}`)
  const words = line.match(/(?:[^ '\\]|\\.|'[^']*')+/g) ?? []
  return sendCommand(
    emulator,
    words.map((word) => word.replace(/'([^']*)'|\\(.)/g, '$1$2')),
  )
}

/** Sends a command to the emulator and prints its output. Returns the exit code, the first line of the response. */
async function sendCommand({ port }: RunningEmulatorInfo, words: readonly string[]): Promise<number> {
  const connection = connect(port, '127.0.0.1')
  connection.write(`${JSON.stringify(words)}\n`)
  let code = -1
  try {
    for await (const piece of connection) {
      let chunk: Buffer = piece
      if (code < 0) {
        code = Number(chunk.subarray(0, chunk.indexOf('\n')))
        chunk = chunk.subarray(chunk.indexOf('\n') + 1)
      }
      process[code === 0 ? 'stdout' : 'stderr'].write(chunk)
    }
  } catch {
    // The emulator exited. Without an exit code, the command has failed.
  }
  return code < 0 ? 1 : code
}

function failWith(reason: string): number {
  console.error(reason)
  return 1
}
