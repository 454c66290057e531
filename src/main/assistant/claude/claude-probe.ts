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
  let timer: NodeJS.Timeout | undefined
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('timeout')), timeoutMs)
  })
  try {
    const claude = query({
      prompt: idleInput(abortController.signal),
      options: { ...claudeOptions({ includesAppName: false }), tools: [], abortController },
    })
    return await Promise.race([request(claude), timeout])
  } finally {
    clearTimeout(timer)
    abortController.abort()
  }
}

/** An input stream that sends nothing and stays open until `signal` is aborted. */
async function* idleInput(signal: AbortSignal): AsyncGenerator<never> {
  await new Promise<void>((resolve) => signal.addEventListener('abort', () => resolve(), { once: true }))
}
