import { connect } from 'node:net'
import { resolve } from 'node:path'
import { type EmulatorRecord, readRunningEmulators, type Sdk } from './sdk'

/** `adb`: forwards a command to a running emulator. */
export async function adb(sdk: Sdk, args: readonly string[]): Promise<number> {
  const running = readRunningEmulators(sdk)
  if (args[0] === 'devices') {
    const stateOf = ({ answersAt }: EmulatorRecord) => (Date.now() < answersAt ? 'offline' : 'device')
    console.log(['List of devices attached', ...running.map((one) => `${one.serial}\t${stateOf(one)}`), ''].join('\n'))
    return 0
  }
  const [, serial, command = '', ...words] = args
  const emulator = running.find((one) => one.serial === serial)
  if (args[0] !== '-s' || !emulator) return refuse(`error: device '${serial}' not found`)
  if (Date.now() < emulator.answersAt) return refuse('error: device offline')
  switch (command) {
    case 'shell':
    case 'exec-out':
      return runInShell(emulator, words.join(' '))
    case 'install':
      return sendCommand(emulator, [command, resolve(words.at(-1) ?? '')])
    case 'emu':
    case 'uninstall':
      return sendCommand(emulator, [command, ...words])
    default:
      return refuse(`adb: unknown command ${command}`)
  }
}

/**
 * Splits a command line as the phone's shell does: text in single quotes stays as it is, and a backslash escapes the
 * next character. The real shell would interpret most other special characters, so here they are an error.
 */
function runInShell(emulator: EmulatorRecord, line: string): Promise<number> | number {
  if (!/^(?:[\w./:=+-]|\\.|'[^']*'| )*$/.test(line))
    return refuse(`/system/bin/sh: this does more than one command: ${line}`)
  const words = line.match(/(?:[^ '\\]|\\.|'[^']*')+/g) ?? []
  return sendCommand(
    emulator,
    words.map((word) => word.replace(/'([^']*)'|\\(.)/g, '$1$2')),
  )
}

/** Sends a command to the emulator and prints the response, whose first line is the exit code. */
async function sendCommand({ port }: EmulatorRecord, words: readonly string[]): Promise<number> {
  const connection = connect(port, '127.0.0.1')
  connection.write(`${JSON.stringify(words)}\n`)
  let code = -1
  try {
    for await (const piece of connection) {
      let said: Buffer = piece
      if (code < 0) {
        code = Number(said.subarray(0, said.indexOf('\n')))
        said = said.subarray(said.indexOf('\n') + 1)
      }
      process[code === 0 ? 'stdout' : 'stderr'].write(said)
    }
  } catch {
    // The emulator has ended.
  }
  return code < 0 ? 1 : code
}

function refuse(reason: string): number {
  console.error(reason)
  return 1
}
