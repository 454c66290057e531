import { spawn } from 'node:child_process'
import type { SpawnedProcess, SpawnOptions } from '@anthropic-ai/claude-agent-sdk'

/**
 * Starts the agent's program for the SDK. One that goes on when it was asked to end is killed: the SDK's signal comes
 * after it had two seconds for it, and none outlives the application. `onWords` hears what it writes beside its answers,
 * which says why it failed.
 */
export function startAgent(
  { command, args, cwd, env, signal }: SpawnOptions,
  onWords: (words: string) => void = () => {},
): SpawnedProcess {
  // For a JavaScript file the SDK names `node`. The core's own runs it: the first on the search path may be too old.
  const program = command === 'node' ? process.execPath : command
  const agent = spawn(program, args, { cwd, env, signal, killSignal: 'SIGKILL', windowsHide: true })
  const kill = () => agent.kill('SIGKILL')
  process.once('exit', kill)
  const forget = () => process.off('exit', kill)
  agent.once('exit', forget).once('error', forget)
  agent.stderr.setEncoding('utf8').on('data', onWords)
  return agent
}
