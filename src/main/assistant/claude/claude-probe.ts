import type { Query } from '@anthropic-ai/claude-agent-sdk'
import { claudeOptions } from './claude-code'

/**
 * Starts Claude Code to read account data, such as the available models, and passes the SDK's `Query` to `request`. No
 * message is sent, so this costs nothing. Rejects after the timeout.
 */
export async function queryClaudeCode<T>(request: (claude: Query) => Promise<T>, timeoutMs: number): Promise<T> {
  // Imported only when needed, since the SDK is large.
  const { query } = await import('@anthropic-ai/claude-agent-sdk')
  const abortController = new AbortController()
  const { signal } = abortController
  const timer = setTimeout(() => abortController.abort(new Error('timeout')), timeoutMs)
  const timeout = new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)))
  try {
    const claude = query({
      prompt: idleInput(signal),
      options: { ...claudeOptions({ includesAppName: false }), tools: [], abortController },
    })
    return await Promise.race([request(claude), timeout])
  } finally {
    clearTimeout(timer)
    timeout.catch(() => {})
    abortController.abort()
  }
}

/** An input stream that sends nothing and stays open until `signal` is aborted. */
async function* idleInput(signal: AbortSignal): AsyncGenerator<never> {
  await new Promise<void>((resolve) => signal.addEventListener('abort', () => resolve(), { once: true }))
}
