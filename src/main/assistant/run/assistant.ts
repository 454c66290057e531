import { type AssistantEvent, chatKeyOf } from '#shared/assistant'
import { ALL_TABS } from '#shared/tabs'
import { agreedTool, forgetTalk, handOverTalk, noteUserMessage, takeAnswersBack } from '../gates/consent'
import { redesignGates } from '../gates/redesign-gates'
import { tabOf } from '../gates/tab-policy'
import { noteWrittenAddresses } from '../gates/written-addresses'
import { toolAllowed } from '../tool-list/tool-list'
import { type Run, startRun } from './agent-run'
import { createClearings } from './clearings'
import { type After, afterRealTime } from './close-timer'
import { joiningMessage, type MerchantMessage } from './merchant-message'
import { sessions } from './sessions'

/** Brings the merchant's messages to the agent. One run exists at a time, whatever the store. */
export function createAssistant(after: After = afterRealTime) {
  let current: Run | null = null
  let lastAdmission: Promise<unknown> = Promise.resolve()
  let stops = 0
  const clearings = createClearings(after, async () => {
    cancel()
    await current?.finished
  })

  return { sendMessage, cancel: stop, reset, clear, goOn, quit }

  /** Settles when the message has joined the open run, or when the run that it started is over. */
  async function sendMessage(written: MerchantMessage, send: (event: AssistantEvent) => void): Promise<void> {
    const { storeId, text, isOwn } = written
    noteUserMessage(chatKeyOf(storeId), text, isOwn)
    if (isOwn) noteWrittenAddresses(text)
    const message = whereItIsDone(written)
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
      if (await joins(open, message)) return null
      if (isOfChat(open, message.storeId)) open.input.close()
      else cancel()
      await open.finished
    }
    // Stop was meant for this message too, which was still on its way.
    if (isStopped()) {
      if (message.id) send({ type: 'not_read', ids: [message.id] })
      send({ type: 'done' })
      return null
    }
    clearings.overtake(message.storeId)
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
    takeAnswersBack()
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

  function clear(storeId: string | null): Promise<void> {
    const chatKey = chatKeyOf(storeId)
    forgetTalk(chatKey)
    redesignGates.forget(chatKey)
    return clearings.clear(storeId)
  }

  /** What was said before there was a store goes on in the chat of the first one. */
  function goOn(storeId: string): void {
    const before = chatKeyOf(null)
    handOverTalk(before, storeId)
    redesignGates.handOver(before, storeId)
    sessions.handOver(before, storeId)
  }

  /** Ends the agent before the application ends. */
  async function quit(): Promise<void> {
    cancel()
    await Promise.all([current?.finished, clearings.quit()])
  }
}

/** Whoever looks at another tab meanwhile answers there, and the tools for what they agree to are on its own. */
function whereItIsDone(message: MerchantMessage): MerchantMessage {
  const { storeId, language, viewing } = message
  const tool = agreedTool(chatKeyOf(storeId), language)
  if (!tool || toolAllowed(tool, tabOf(viewing))) return message
  return { ...message, viewing: { tab: ALL_TABS.find((tab) => toolAllowed(tool, tab)) } }
}

/** Gives the message to an open run, where that can take it. */
async function joins({ chatKey, tab, input, unread }: Run, message: MerchantMessage): Promise<boolean> {
  // With its first store open, the agent begins anew: it knows of none yet.
  const isSameStore = chatKey === chatKeyOf(message.storeId)
  // A run has the tools of its tab.
  const isSameTab = tab === tabOf(message.viewing)
  if (!isSameStore || !isSameTab || input.isClosed || !input.push(await joiningMessage(message))) return false
  if (message.isOwn) redesignGates.onJoiningMessage(chatKey, message.text)
  if (message.id) unread.add(message.id)
  return true
}

function isOfChat({ chatKey, firstStoreId }: Run, storeId: string | null): boolean {
  return chatKey === chatKeyOf(storeId) || (firstStoreId !== null && firstStoreId === storeId)
}
