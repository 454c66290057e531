import { type ChildProcess, type SpawnOptions, spawn } from 'node:child_process'

/**
 * Time in which a program may report that it can't start. If it is still running afterwards, the start was successful.
 */
const STARTUP_MS = 1_500

export interface ProcessResult {
  /** The exit code; null if the program could not be started. */
  code: number | null
  output: string
}

/** Programs to kill when we exit, such as an open file dialog, whose result would be lost. */
const runningPrograms = new Set<ChildProcess>()
process.once('exit', () => {
  for (const child of runningPrograms) child.kill()
})

/** Runs a program without a shell, and resolves when it has exited. It is killed if we exit first. */
export function runProgram(program: string, args: string[], options: SpawnOptions = {}): Promise<ProcessResult> {
  return new Promise((resolve) => {
    const child = spawn(program, args, { windowsHide: true, ...options, stdio: ['ignore', 'pipe', 'ignore'] })
    let output = ''
    child.stdout?.setEncoding('utf8').on('data', (text: string) => {
      output += text
    })
    const finish = (code: number | null) => {
      runningPrograms.delete(child)
      resolve({ code, output })
    }
    runningPrograms.add(child)
    child.once('error', () => finish(null))
    child.once('close', finish)
  })
}

/** Starts a program that keeps running after we exit. Resolves to false if the program is missing or fails at once. */
export function startProgram(program: string, args: string[], options: SpawnOptions = {}): Promise<boolean> {
  return new Promise((resolve) => {
    const child = spawn(program, args, { ...options, stdio: 'ignore', detached: true })
    child.once('error', () => resolve(false))
    child.once('exit', (code) => resolve(code === 0))
    setTimeout(() => resolve(true), STARTUP_MS).unref()
    child.unref()
  })
}
