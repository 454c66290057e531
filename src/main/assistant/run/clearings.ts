import { chatKeyOf } from '#shared/assistant'
import type { StartTimer } from './close-timer'
import { baseOptions } from './run-options'
import { sessions } from './sessions'

/** Summarising a long conversation takes the agent a minute or two. */
const CLEAR_MS = 300_000

/** A conversation that is being summarised. */
interface Clearing {
  abort: AbortController
  /** The merchant has written in this chat since it began. */
  isOvertaken: boolean
  done: Promise<void>
}

/** Clears chats: the agent sums up the conversation. `endRun` first ends its work on the merchant's messages. */
export function createClearings(startTimer: StartTimer, endRun: () => Promise<void>) {
  const clearings = new Map<string, Clearing>()

  return { clear, overtake, quit }

  /** Never rejects: when it fails, the chat begins a new conversation. */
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

  /** Call when the merchant writes in the chat: the result of a running summary no longer counts. */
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
      // A message written since then has started a conversation of its own.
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
