import { spawn } from 'node:child_process'
import type { SpawnedProcess, SpawnOptions } from '@anthropic-ai/claude-agent-sdk'

/**
 * Spawns the Claude Code process for the SDK. Kills it when the application exits, or when the SDK aborts `signal`
 * because the process has ignored a request to end. `onStderr` receives the error output.
 */
export function spawnClaudeCode(
  { command, args, cwd, env, signal }: SpawnOptions,
  onStderr: (output: string) => void = () => {},
): SpawnedProcess {
  // For a JavaScript file, the SDK's command is `node`. Use the core's own Node.js instead, since the one on the PATH
  // may be too old.
  const program = command === 'node' ? process.execPath : command
  const agent = spawn(program, args, { cwd, env, signal, killSignal: 'SIGKILL', windowsHide: true })
  const kill = () => agent.kill('SIGKILL')
  process.once('exit', kill)
  const forget = () => process.off('exit', kill)
  agent.once('exit', forget).once('error', forget)
  agent.stderr.setEncoding('utf8').on('data', onStderr)
  return agent
}
