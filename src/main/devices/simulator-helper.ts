import { type ChildProcessWithoutNullStreams, spawn } from 'node:child_process'
import { existsSync } from 'node:fs'
import { type JsonRecord, recordOrEmpty, tryParseJson } from '#shared/records'
import { getResourcePath } from '../base/folders'
import { forEachLine } from '../base/lines'
import type { SimulatorResponse } from './simctl'

interface Helper {
  process: ChildProcessWithoutNullStreams
  nextId: number
  pending: Map<unknown, (response: SimulatorResponse) => void>
}

const RESPONSE_TIMEOUT_MS = 15_000

/** Running helper processes by simulator id. Each one is started by the first command to its simulator. */
const helpers = new Map<string, Helper>()

/**
 * Returns the path of the program that controls simulators and streams their screens. Null if it is missing from this
 * build, because only a Mac with Xcode can compile it.
 * `serve <simulator>` reads commands from stdin until it is killed, each as a line of JSON. Commands can overlap: each
 * response has the `id` of its command, and `ok` or an `error`. `stream <simulator>` writes frames for `FrameParser`.
 */
export function simHelper(): string | null {
  const program = getResourcePath('native', 'vantry-sim')
  return existsSync(program) ? program : null
}

/** Sends a command to the simulator's helper, and returns its response. Never rejects. */
export async function helperCall(
  udid: string,
  command: JsonRecord,
  timeoutMs = RESPONSE_TIMEOUT_MS,
): Promise<SimulatorResponse> {
  const helper = helperFor(udid)
  if (!helper) {
    return { error: 'Touch needs the simulator helper, which is built with the app on a Mac that has Xcode.' }
  }
  const id = helper.nextId++
  return new Promise((resolve) => {
    const settle = (response: SimulatorResponse) => {
      clearTimeout(timer)
      helper.pending.delete(id)
      resolve(response)
    }
    const timer = setTimeout(settle, timeoutMs, { error: 'The simulator did not answer.' })
    helper.pending.set(id, settle)
    helper.process.stdin.write(`${JSON.stringify({ id, ...command })}\n`)
  })
}

export function stopSimulatorHelper(udid: string): void {
  helpers.get(udid)?.process.kill()
  helpers.delete(udid)
}

/** Ends the helpers of all simulators. The simulators keep running. */
export function closeAll(): void {
  for (const udid of [...helpers.keys()]) stopSimulatorHelper(udid)
}

function helperFor(udid: string): Helper | null {
  const existing = helpers.get(udid)
  if (existing) return existing
  const program = simHelper()
  if (!program) return null

  const child = spawn(program, ['serve', udid])
  const helper: Helper = { process: child, nextId: 1, pending: new Map() }
  helpers.set(udid, helper)
  forEachLine(child.stdout, (line) => {
    const response = recordOrEmpty(tryParseJson(line))
    helper.pending.get(response.id)?.(response)
  })
  child.stderr.resume()
  // Ignore write errors: if the helper exits, all pending commands fail below.
  child.stdin.on('error', () => {})

  // Kill the helper when the application exits, because it would keep running.
  const killChild = () => child.kill()
  process.once('exit', killChild)
  const removeHelper = () => {
    process.off('exit', killChild)
    if (helpers.get(udid) === helper) helpers.delete(udid)
  }
  // If the helper can't start, its pending commands time out.
  child.once('error', removeHelper)
  child.once('exit', () => {
    removeHelper()
    for (const settle of [...helper.pending.values()]) settle({ error: 'The simulator helper stopped.' })
  })
  return helper
}
