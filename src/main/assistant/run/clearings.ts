import { chatKeyOf } from '#shared/assistant'
import type { After } from './close-timer'
import { baseOptions } from './run-options'
import { sessions } from './sessions'

/** A long conversation takes the agent a minute or two. */
const CLEAR_MS = 300_000

/** A conversation that is being shortened. */
interface Clearing {
  abort: AbortController
  /** The merchant has written in this chat since. */
  isOvertaken: boolean
  done: Promise<void>
}

/** Has the agent shorten conversations to what matters. Before that, `endRun` ends its work on the merchant's messages. */
export function createClearings(after: After, endRun: () => Promise<void>) {
  const clearings = new Map<string, Clearing>()

  return { clear, overtake, quit }

  /** It never fails: the chat begins anew in place of that. */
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

  /** The merchant writes in the chat: what comes of its clearing no longer counts. */
  function overtake(storeId: string | null): void {
    const clearing = clearings.get(chatKeyOf(storeId))
    if (clearing) clearing.isOvertaken = true
  }

  async function compact(storeId: string | null, clearing: Clearing): Promise<void> {
    const chatKey = chatKeyOf(storeId)
    if (!sessions.get(chatKey)) return
    await endRun()
    const { abort } = clearing
    const stopTimer = after(CLEAR_MS, () => abort.abort())
    try {
      const { query } = await import('@anthropic-ai/claude-agent-sdk')
      const options = await baseOptions({ storeId, send: () => {}, abort })
      for await (const news of query({ prompt: '/compact', options })) {
        const isStarted = news.type === 'system' && news.subtype === 'init'
        if (isStarted && !clearing.isOvertaken) sessions.set(chatKey, news.session_id)
      }
    } catch {
      // A message that was written since has a conversation of its own.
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
