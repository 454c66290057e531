import { spawn } from 'node:child_process'
import { childEnv } from './tools'

interface StreamOptions {
  signal: AbortSignal
  onChunk: (chunk: Buffer) => void
  /** Called every few seconds while the program runs, even without output. */
  onHeartbeat: () => void
}

const HEARTBEAT_INTERVAL_MS = 5_000

/** Runs a program and passes on its output in chunks. Resolves when the program exits or is aborted; never rejects. */
export async function streamProgramOutput(
  program: string,
  args: readonly string[],
  { signal, onChunk, onHeartbeat }: StreamOptions,
): Promise<void> {
  const child = spawn(program, args, { env: childEnv(), signal, windowsHide: true })
  // Ignore output that arrives after the abort.
  child.stdout.on('data', (chunk) => signal.aborted || onChunk(chunk))
  child.stderr.resume()
  for (const stream of [child.stdin, child.stdout, child.stderr]) stream.on('error', () => {})
  const heartbeat = setInterval(onHeartbeat, HEARTBEAT_INTERVAL_MS)
  await new Promise<void>((resolve) => {
    child.once('close', () => resolve()).on('error', () => resolve())
  })
  clearInterval(heartbeat)
}
