import { keyOf } from '#shared/assistant'
import type { StartTimer } from './close-timer'
import { baseOptions } from './run-options'
import { sessions } from './sessions'

/** Summarising a long conversation takes the agent a minute or two. */
const COMPACTION_TIMEOUT_MS = 300_000

/** A conversation that the agent is summarising. */
interface Compaction {
  abort: AbortController
  /** Whether the merchant has sent a message since the agent began to summarise. The summary is then ignored. */
  isOutdated: boolean
  done: Promise<void>
}

/** Clears chats by replacing each conversation with a summary by the agent. `endRun` first stops the current run. */
export function createChatCompactor(startTimer: StartTimer, endRun: () => Promise<void>) {
  const compactions = new Map<string, Compaction>()

  return { clear, markOutdated, quit }

  /** Replaces the chat's conversation with its summary, or discards the conversation after an error. Never rejects. */
  function clear(storeId: string | null): Promise<void> {
    const chatKey = keyOf(storeId)
    const running = compactions.get(chatKey)
    if (running && !running.isOutdated) return running.done
    // The merchant has continued the chat since the last clear, so summarise it again with the new messages.
    running?.abort.abort()
    const compaction: Compaction = { abort: new AbortController(), isOutdated: false, done: Promise.resolve() }
    compactions.set(chatKey, compaction)
    compaction.done = compact(storeId, compaction).finally(() => {
      if (compactions.get(chatKey) === compaction) compactions.delete(chatKey)
    })
    return compaction.done
  }

  /** Call when the merchant sends a message: the result of a running summary is then ignored. */
  function markOutdated(storeId: string | null): void {
    const compaction = compactions.get(keyOf(storeId))
    if (compaction) compaction.isOutdated = true
  }

  async function compact(storeId: string | null, compaction: Compaction): Promise<void> {
    const chatKey = keyOf(storeId)
    if (!sessions.get(chatKey)) return
    await endRun()
    const { abort } = compaction
    const stopTimer = startTimer(COMPACTION_TIMEOUT_MS, () => abort.abort())
    try {
      const { query } = await import('@anthropic-ai/claude-agent-sdk')
      // A summary needs no tools, and nobody could approve what they do.
      const options = await baseOptions({ storeId, send: () => {}, abort, ended: AbortSignal.abort() })
      for await (const message of query({ prompt: '/compact', options })) {
        const isStarted = message.type === 'system' && message.subtype === 'init'
        if (isStarted && !compaction.isOutdated) sessions.set(chatKey, message.session_id)
      }
    } catch {
      // Discard the conversation, unless the merchant has continued it in the meantime.
      if (!compaction.isOutdated) sessions.delete(chatKey)
    } finally {
      stopTimer()
    }
  }

  async function quit(): Promise<void> {
    for (const { abort } of compactions.values()) abort.abort()
    await Promise.all([...compactions.values()].map(({ done }) => done))
  }
}
