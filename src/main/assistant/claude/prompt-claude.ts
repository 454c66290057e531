import { claudeOptions } from './claude-code'

interface PromptOptions {
  /** Replaces Claude Code's system prompt. */
  systemPrompt: string
  timeoutMs: number
  signal?: AbortSignal
}

/**
 * Sends Claude a single prompt, without tools, outside the chat and without saving the session. If `refused` is true,
 * `text` is the reason, such as a missing sign-in. Throws after the timeout.
 */
export async function promptClaude(
  prompt: string,
  { systemPrompt, timeoutMs, signal }: PromptOptions,
): Promise<{ text: string; refused: boolean }> {
  signal?.throwIfAborted()
  const abortController = new AbortController()
  const stop = () => abortController.abort()
  const timer = setTimeout(stop, timeoutMs)
  signal?.addEventListener('abort', stop)
  try {
    // Imported only when needed, since the SDK is large.
    const { query } = await import('@anthropic-ai/claude-agent-sdk')
    const messages = query({
      prompt,
      options: {
        ...claudeOptions({ includesAppName: true }),
        systemPrompt,
        model: 'sonnet',
        tools: [],
        persistSession: false,
        maxTurns: 1,
        permissionMode: 'dontAsk',
        // Product names in the prompt may contain an "@", which must not be read as a reference to a file.
        verbatimPrompts: true,
        abortController,
      },
    })
    let text = ''
    let refused = false
    for await (const message of messages) {
      if (message.type === 'assistant') {
        for (const block of message.message.content) if (block.type === 'text') text += block.text
      }
      if (message.type === 'result') refused = message.is_error
    }
    return { text, refused }
  } finally {
    clearTimeout(timer)
    signal?.removeEventListener('abort', stop)
    stop()
  }
}
