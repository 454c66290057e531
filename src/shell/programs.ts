import { type ChildProcess, type SpawnOptions, spawn } from 'node:child_process'

/** Long enough for a program to say that it can't; those that work may go on as long as they like. */
const COMPLAINT_MS = 1_500

export interface Outcome {
  /** The exit code; null where the program could not be started. */
  code: number | null
  output: string
}

/** Nobody hears what these answer once we are gone, so a dialog would ask for nothing. */
const running = new Set<ChildProcess>()
process.once('exit', () => {
  for (const child of running) child.kill()
})

/** Runs a program of the system to its end, or to ours. No shell reads the arguments. */
export function runProgram(program: string, args: string[], options: SpawnOptions = {}): Promise<Outcome> {
  return new Promise((resolve) => {
    const child = spawn(program, args, { windowsHide: true, ...options, stdio: ['ignore', 'pipe', 'ignore'] })
    let output = ''
    child.stdout?.setEncoding('utf8').on('data', (text: string) => {
      output += text
    })
    const end = (code: number | null) => {
      running.delete(child)
      resolve({ code, output })
    }
    running.add(child)
    child.once('error', () => end(null))
    child.once('close', end)
  })
}

/** Starts a program that outlives us; false when it is not there or gives up at once. */
export function startProgram(program: string, args: string[], options: SpawnOptions = {}): Promise<boolean> {
  return new Promise((resolve) => {
    const child = spawn(program, args, { ...options, stdio: 'ignore', detached: true })
    child.once('error', () => resolve(false))
    child.once('exit', (code) => resolve(code === 0))
    setTimeout(() => resolve(true), COMPLAINT_MS).unref()
    child.unref()
  })
}
