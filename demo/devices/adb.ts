import { connect } from 'node:net'
import { resolve } from 'node:path'
import { type Running, runningIn, type Sdk } from './sdk'

/** `adb`: hands its words to a running emulator. */
export async function adb(sdk: Sdk, args: readonly string[]): Promise<number> {
  const running = runningIn(sdk)
  if (args[0] === 'devices') {
    const stateOf = ({ answersAt }: Running) => (Date.now() < answersAt ? 'offline' : 'device')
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
      return inShell(emulator, words.join(' '))
    case 'install':
      return tell(emulator, [command, resolve(words.at(-1) ?? '')])
    case 'emu':
    case 'uninstall':
      return tell(emulator, [command, ...words])
    default:
      return refuse(`adb: unknown command ${command}`)
  }
}

/**
 * The phone's shell reads every word once more: it takes what stands in single quotes as it is, and would do something of
 * its own with most other signs.
 */
function inShell(emulator: Running, line: string): Promise<number> | number {
  if (!/^(?:[\w./:=+-]|\\.|'[^']*'| )*$/.test(line))
    return refuse(`/system/bin/sh: this does more than one command: ${line}`)
  const words = line.match(/(?:[^ '\\]|\\.|'[^']*')+/g) ?? []
  return tell(
    emulator,
    words.map((word) => word.replace(/'([^']*)'|\\(.)/g, '$1$2')),
  )
}

/** The phone first says how it ended, in one line, and then whatever it has to say. */
async function tell({ port }: Running, words: readonly string[]): Promise<number> {
  const line = connect(port, '127.0.0.1')
  line.write(`${JSON.stringify(words)}\n`)
  let code = -1
  try {
    for await (const piece of line) {
      let said: Buffer = piece
      if (code < 0) {
        code = Number(said.subarray(0, said.indexOf('\n')))
        said = said.subarray(said.indexOf('\n') + 1)
      }
      process[code === 0 ? 'stdout' : 'stderr'].write(said)
    }
  } catch {
    // The emulator was ended meanwhile.
  }
  return code < 0 ? 1 : code
}

function refuse(reason: string): number {
  console.error(reason)
  return 1
}
