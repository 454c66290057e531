import { type SpawnOptions, spawn } from 'node:child_process'

/** Long enough for a program to say that it can't; those that work may go on as long as they like. */
const COMPLAINT_MS = 1_500

export interface Outcome {
  /** The exit code; null where the program could not be started. */
  code: number | null
  output: string
}

/** Runs a program of the system to its end. No shell reads the arguments. */
export function runProgram(program: string, args: string[], options: SpawnOptions = {}): Promise<Outcome> {
  return new Promise((resolve) => {
    const child = spawn(program, args, { windowsHide: true, ...options, stdio: ['ignore', 'pipe', 'ignore'] })
    let output = ''
    child.stdout?.setEncoding('utf8').on('data', (text: string) => {
      output += text
    })
    child.once('error', () => resolve({ code: null, output }))
    child.once('close', (code) => resolve({ code, output }))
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
