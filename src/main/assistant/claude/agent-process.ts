import { spawn } from 'node:child_process'
import type { SpawnedProcess, SpawnOptions } from '@anthropic-ai/claude-agent-sdk'

/**
 * Starts the agent's program for the SDK. It is killed when it ignores the request to end, by the SDK's signal two
 * seconds later, and when the application exits. `onStderr` gets its stderr, which says why it failed.
 */
export function startAgent(
  { command, args, cwd, env, signal }: SpawnOptions,
  onStderr: (output: string) => void = () => {},
): SpawnedProcess {
  // For a JavaScript file the SDK passes `node`. Use the core's own Node.js: the first one on the PATH may be too old.
  const program = command === 'node' ? process.execPath : command
  const agent = spawn(program, args, { cwd, env, signal, killSignal: 'SIGKILL', windowsHide: true })
  const kill = () => agent.kill('SIGKILL')
  process.once('exit', kill)
  const forget = () => process.off('exit', kill)
  agent.once('exit', forget).once('error', forget)
  agent.stderr.setEncoding('utf8').on('data', onStderr)
  return agent
}
