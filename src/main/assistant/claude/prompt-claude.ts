import { claudeOptions } from './claude-code'

interface PromptOptions {
  /** Replaces Claude Code's system prompt. */
  systemPrompt: string
  timeoutMs: number
  signal?: AbortSignal
}

interface PromptResponse {
  /** All text that Claude wrote. */
  text: string
  /** Claude's final answer; empty after an error. */
  answer: string
  /** Whether Claude did not answer the prompt. The texts are then the reason, such as a missing sign-in. */
  refused: boolean
}

/**
 * Sends Claude a single prompt, without tools, outside the chat and without saving the session. Throws after the
 * timeout.
 */
export async function promptClaude(
  prompt: string,
  { systemPrompt, timeoutMs, signal }: PromptOptions,
): Promise<PromptResponse> {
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
    let answer = ''
    let refused = false
    for await (const message of messages) {
      if (message.type === 'assistant') {
        for (const block of message.message.content) if (block.type === 'text') text += block.text
      }
      if (message.type === 'result') refused = message.is_error
      if (message.type === 'result' && message.subtype === 'success') answer = message.result
    }
    return { text, answer, refused }
  } finally {
    clearTimeout(timer)
    signal?.removeEventListener('abort', stop)
    stop()
  }
}
