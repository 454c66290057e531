import { type ChildProcess, type SpawnOptions, spawn } from 'node:child_process'

/** Time for a program to report that it can't start. One that still runs after that counts as started. */
const STARTUP_MS = 1_500

export interface ProcessResult {
  /** The exit code; null where the program could not be started. */
  code: number | null
  output: string
}

/** Killed when we exit: nobody would receive the answer of a dialog that is still open. */
const running = new Set<ChildProcess>()
process.once('exit', () => {
  for (const child of running) child.kill()
})

/** Runs a system program until it exits, or we do. No shell interprets the arguments. */
export function runProgram(program: string, args: string[], options: SpawnOptions = {}): Promise<ProcessResult> {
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

/** Starts a program that keeps running when we exit; false when it is missing or fails at once. */
export function startProgram(program: string, args: string[], options: SpawnOptions = {}): Promise<boolean> {
  return new Promise((resolve) => {
    const child = spawn(program, args, { ...options, stdio: 'ignore', detached: true })
    child.once('error', () => resolve(false))
    child.once('exit', (code) => resolve(code === 0))
    setTimeout(() => resolve(true), STARTUP_MS).unref()
    child.unref()
  })
}
