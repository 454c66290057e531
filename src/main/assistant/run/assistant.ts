import { type AssistantEvent, chatKeyOf } from '#shared/assistant'
import { forgetTalk, noteUserMessage } from '../gates/consent'
import { redesignGates } from '../gates/redesign-gates'
import { tabOf } from '../gates/tab-policy'
import { noteWrittenAddresses } from '../gates/written-addresses'
import { type Run, startRun } from './agent-run'
import { type After, afterRealTime } from './close-timer'
import { joiningMessage, type MerchantMessage } from './merchant-message'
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

/** Brings the merchant's messages to the agent. One run exists at a time, whatever the store. */
export function createAssistant(after: After = afterRealTime) {
  let current: Run | null = null
  let lastAdmission: Promise<unknown> = Promise.resolve()
  let stops = 0
  const clearings = new Map<string, Clearing>()

  return { sendMessage, cancel: stop, reset, clear, quit }

  /** Settles when the message has joined the open run, or when the run that it started is over. */
  async function sendMessage(message: MerchantMessage, send: (event: AssistantEvent) => void): Promise<void> {
    const { storeId, text, isOwn } = message
    noteUserMessage(chatKeyOf(storeId), text, isOwn)
    if (isOwn) noteWrittenAddresses(text)
    // A message for another store does not wait in line behind the messages of this one.
    if (current && !isOfChat(current, storeId)) cancel()
    const sentAt = stops
    const admission = lastAdmission.then(() => admit(message, send, () => stops > sentAt))
    lastAdmission = admission.catch(() => {})
    const started = await admission
    await started?.finished
  }

  /** Takes one message at a time, in the order in which they were written. Answers the run that it started, if any. */
  async function admit(
    message: MerchantMessage,
    send: (event: AssistantEvent) => void,
    isStopped: () => boolean,
  ): Promise<Run | null> {
    const open = current
    if (open) {
      const isSameChat = isOfChat(open, message.storeId)
      // With its first store open, the agent begins anew: it knows of none yet.
      const isSameStore = open.chatKey === chatKeyOf(message.storeId)
      // A run has the tools of its tab.
      const isSameTab = open.tab === tabOf(message.viewing)
      if (isSameStore && isSameTab && !open.input.isClosed && open.input.push(await joiningMessage(message))) {
        if (message.isOwn) redesignGates.onJoiningMessage(open.chatKey, message.text)
        if (message.id) open.unread.add(message.id)
        return null
      }
      if (isSameChat) open.input.close()
      else cancel()
      await open.finished
    }
    // Stop was meant for this message too, which was still on its way.
    if (isStopped()) {
      if (message.id) send({ type: 'not_read', ids: [message.id] })
      send({ type: 'done' })
      return null
    }
    const clearing = clearings.get(chatKeyOf(message.storeId))
    if (clearing) clearing.isOvertaken = true
    const run = startRun(message, send, after)
    current = run
    void run.finished.then(() => {
      if (current === run) current = null
    })
    await run.ready
    return run
  }

  /** The merchant pressed Stop. */
  function stop(): void {
    stops += 1
    cancel()
  }

  function cancel(): void {
    current?.input.close()
    current?.abort.abort()
  }

  /** The chat's next message begins a new conversation. */
  function reset(storeId: string | null): void {
    const chatKey = chatKeyOf(storeId)
    sessions.delete(chatKey)
    forgetTalk(chatKey)
    redesignGates.forget(chatKey)
  }

  /** Has the agent shorten the conversation to what matters. It never fails: the chat begins anew in place of that. */
  function clear(storeId: string | null): Promise<void> {
    const chatKey = chatKeyOf(storeId)
    forgetTalk(chatKey)
    redesignGates.forget(chatKey)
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

  async function compact(storeId: string | null, clearing: Clearing): Promise<void> {
    const chatKey = chatKeyOf(storeId)
    if (!sessions.get(chatKey)) return
    cancel()
    await current?.finished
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

  /** Ends the agent before the application ends. */
  async function quit(): Promise<void> {
    cancel()
    for (const { abort } of clearings.values()) abort.abort()
    await Promise.all([current?.finished, ...[...clearings.values()].map(({ done }) => done)])
  }
}

function isOfChat({ chatKey, firstStoreId }: Run, storeId: string | null): boolean {
  return chatKey === chatKeyOf(storeId) || (firstStoreId !== null && firstStoreId === storeId)
}
