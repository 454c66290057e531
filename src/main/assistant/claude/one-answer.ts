import { claudeProcess } from './claude-code'

interface Question {
  /** All that Claude is told beside the prompt. */
  instructions: string
  timeoutMs: number
  signal?: AbortSignal
}

/**
 * Claude's answer to one question: without tools, apart from the chat, and nothing of it is kept. `refused`: the text is
 * no answer but a reason, as when nobody is signed in. Throws when there is none in time.
 */
export async function oneAnswer(
  prompt: string,
  { instructions, timeoutMs, signal }: Question,
): Promise<{ text: string; refused: boolean }> {
  signal?.throwIfAborted()
  const abortController = new AbortController()
  const stop = () => abortController.abort()
  const timer = setTimeout(stop, timeoutMs)
  signal?.addEventListener('abort', stop)
  try {
    // Loaded when it is needed: the SDK is large.
    const { query } = await import('@anthropic-ai/claude-agent-sdk')
    const messages = query({
      prompt,
      options: {
        ...claudeProcess({ namesUs: true }),
        systemPrompt: instructions,
        model: 'sonnet',
        tools: [],
        persistSession: false,
        maxTurns: 1,
        permissionMode: 'dontAsk',
        // The names of products are in it, and an "@" before one of them names no file.
        verbatimPrompts: true,
        abortController,
      },
    })
    let answer = { text: '', refused: false }
    for await (const message of messages) {
      if (message.type !== 'result') continue
      answer = { text: message.subtype === 'success' ? message.result : '', refused: message.is_error }
    }
    return answer
  } finally {
    clearTimeout(timer)
    signal?.removeEventListener('abort', stop)
    stop()
  }
}
