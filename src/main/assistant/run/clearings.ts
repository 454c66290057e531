import { chatKeyOf } from '#shared/assistant'
import type { StartTimer } from './close-timer'
import { baseOptions } from './run-options'
import { sessions } from './sessions'

/** Summarising a long conversation takes the agent a minute or two. */
const CLEAR_MS = 300_000

/** A conversation that the agent is summarising. */
interface Clearing {
  abort: AbortController
  /** Whether the merchant has sent a message since the summary began. Its result is then ignored. */
  isOvertaken: boolean
  done: Promise<void>
}

/** Clears chats by replacing each conversation with a summary by the agent. `endRun` first stops the current run. */
export function createClearings(startTimer: StartTimer, endRun: () => Promise<void>) {
  const clearings = new Map<string, Clearing>()

  return { clear, overtake, quit }

  /** Replaces the chat's conversation with its summary. Never rejects: on errors, the next message starts a new one. */
  function clear(storeId: string | null): Promise<void> {
    const chatKey = chatKeyOf(storeId)
    const underWay = clearings.get(chatKey)
    if (underWay && !underWay.isOvertaken) return underWay.done
    underWay?.abort.abort()
    const clearing: Clearing = { abort: new AbortController(), isOvertaken: false, done: Promise.resolve() }
    clearings.set(chatKey, clearing)
    clearing.done = compact(storeId, clearing).finally(() => {
      if (clearings.get(chatKey) === clearing) clearings.delete(chatKey)
    })
    return clearing.done
  }

  /** Call when the merchant sends a message: the result of a running summary is then ignored. */
  function overtake(storeId: string | null): void {
    const clearing = clearings.get(chatKeyOf(storeId))
    if (clearing) clearing.isOvertaken = true
  }

  async function compact(storeId: string | null, clearing: Clearing): Promise<void> {
    const chatKey = chatKeyOf(storeId)
    if (!sessions.get(chatKey)) return
    await endRun()
    const { abort } = clearing
    const stopTimer = startTimer(CLEAR_MS, () => abort.abort())
    try {
      const { query } = await import('@anthropic-ai/claude-agent-sdk')
      const options = await baseOptions({ storeId, send: () => {}, abort })
      for await (const news of query({ prompt: '/compact', options })) {
        const isStarted = news.type === 'system' && news.subtype === 'init'
        if (isStarted && !clearing.isOvertaken) sessions.set(chatKey, news.session_id)
      }
    } catch {
      // Start a new conversation next time, unless a newer message has already done so.
      if (!clearing.isOvertaken) sessions.delete(chatKey)
    } finally {
      stopTimer()
    }
  }

  async function quit(): Promise<void> {
    for (const { abort } of clearings.values()) abort.abort()
    await Promise.all([...clearings.values()].map(({ done }) => done))
  }
}
