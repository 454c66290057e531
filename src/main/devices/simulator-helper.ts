import { type ChildProcessWithoutNullStreams, spawn } from 'node:child_process'
import { existsSync } from 'node:fs'
import { filledText, type JsonRecord, parseJson, recordOr } from '#shared/records'
import { resource } from '../base/folders'
import { readLines } from '../base/lines'
import { DeviceError } from './device-error'
import { NOT_TAKEN } from './simctl'

interface Helper {
  process: ChildProcessWithoutNullStreams
  next: number
  waiting: Map<unknown, (answer: JsonRecord) => void>
}

const ANSWER_TIMEOUT_MS = 15_000

/** By simulator: each has one helper, started by the first command. */
const helpers = new Map<string, Helper>()

/**
 * The program that touches a simulator and streams its screen; null where the application came without it, since only a
 * Mac with Xcode can build it. `serve <simulator>` takes commands until it is killed: JSON, one a line, any number at
 * once. Each is answered by its `id` with `ok` or an `error`. `stream <simulator>` is for `FrameParser`.
 */
export function simHelper(): string | null {
  const program = resource('native', 'vantry-sim')
  return existsSync(program) ? program : null
}

/** Has the simulator's helper do something, and waits until it did. */
export async function helperCall(udid: string, command: JsonRecord, timeoutMs = ANSWER_TIMEOUT_MS): Promise<void> {
  const helper = helperFor(udid)
  if (!helper) {
    throw new DeviceError('Touch needs the simulator helper, which is built with the app on a Mac that has Xcode.')
  }
  const id = helper.next++
  const answer = await new Promise<JsonRecord>((resolve) => {
    const settle = (said: JsonRecord) => {
      clearTimeout(timer)
      helper.waiting.delete(id)
      resolve(said)
    }
    const timer = setTimeout(settle, timeoutMs, { error: 'The simulator did not answer.' })
    helper.waiting.set(id, settle)
    helper.process.stdin.write(`${JSON.stringify({ id, ...command })}\n`)
  })
  if (answer.ok !== true) throw new DeviceError(filledText(answer.error) ?? NOT_TAKEN)
}

export function endHelper(udid: string): void {
  helpers.get(udid)?.process.kill()
  helpers.delete(udid)
}

/** Ends the helper of every simulator; the simulators go on running. */
export function endHelpers(): void {
  for (const udid of [...helpers.keys()]) endHelper(udid)
}

function helperFor(udid: string): Helper | null {
  const known = helpers.get(udid)
  if (known) return known
  const program = simHelper()
  if (!program) return null

  const child = spawn(program, ['serve', udid])
  const helper: Helper = { process: child, next: 1, waiting: new Map() }
  helpers.set(udid, helper)
  readLines(child.stdout, (line) => {
    const answer = recordOr(parseJson(line))
    helper.waiting.get(answer.id)?.(answer)
  })
  child.stderr.resume()
  // A command that no longer reaches it fails with its end.
  child.stdin.on('error', () => {})

  // It would go on without us.
  const end = () => child.kill()
  process.once('exit', end)
  const forget = () => {
    process.off('exit', end)
    if (helpers.get(udid) === helper) helpers.delete(udid)
  }
  // One that can't start answers nothing, and its calls end by themselves.
  child.once('error', forget)
  child.once('exit', () => {
    forget()
    for (const settle of [...helper.waiting.values()]) settle({ error: 'The simulator helper stopped.' })
  })
  return helper
}
