import { type AssistantEvent, keyOf } from '#shared/assistant'
import { clearConsent, moveConsent, recordUserMessage, withdrawApprovals } from '../gates/consent'
import { redesignGates } from '../gates/redesign-gates'
import { noteUserMessage } from '../gates/support-consent'
import { tabOf } from '../gates/tab-policy'
import { recordAddressesInMessage } from '../gates/written-addresses'
import { type AgentRun, startAgentRun } from './agent-run'
import { createChatCompactor } from './chat-compactor'
import { type StartTimer, startRealTimer } from './close-timer'
import { createFollowUpMessage, type MerchantMessage } from './merchant-message'
import { sessions } from './sessions'

/** Passes the merchant's messages to the agent. Only one run is active at a time, across all stores. */
export function createAssistant(startTimer: StartTimer = startRealTimer) {
  let current: AgentRun | null = null
  let lastStart: Promise<unknown> = Promise.resolve()
  let stopCount = 0
  const compactor = createChatCompactor(startTimer, async () => {
    cancel()
    await current?.finished
  })

  return { sendMessage, cancel: stop, reset, clear, goOn, quit }

  /** Resolves once the message was added to the current run, or once the new run that it started has finished. */
  async function sendMessage(message: MerchantMessage, send: (event: AssistantEvent) => void): Promise<void> {
    const { storeId, text, isFromMerchant } = message
    if (isFromMerchant) noteUserMessage(text)
    const hidesSuggestedReplies = current !== null && isOfChat(current, storeId) && current.isWorking()
    recordUserMessage(keyOf(storeId), text, isFromMerchant, { hidesSuggestedReplies })
    if (isFromMerchant) recordAddressesInMessage(text)
    // A message for another store stops the current run now, without waiting for the messages queued before it.
    if (current && !isOfChat(current, storeId)) cancel()
    const stopCountBefore = stopCount
    const isStopped = () => stopCount > stopCountBefore
    const start = lastStart.then(() => addOrStart(message, send, isStopped))
    lastStart = start.catch(() => {})
    const started = await start
    await started?.finished
  }

  /** Adds a message to the current run, or starts a new run and returns it. Handles one message at a time, in order. */
  async function addOrStart(
    message: MerchantMessage,
    send: (event: AssistantEvent) => void,
    isStopped: () => boolean,
  ): Promise<AgentRun | null> {
    const running = current
    if (running) {
      if (await tryAddToRun(running, message)) return null
      if (isOfChat(running, message.storeId)) running.input.close()
      else cancel()
      await running.finished
    }
    // Stop also cancels the messages that were still queued when the merchant pressed it.
    if (isStopped()) {
      if (message.id) send({ type: 'not_read', ids: [message.id] })
      send({ type: 'done' })
      return null
    }
    compactor.markOutdated(message.storeId)
    const run = startAgentRun(message, send, startTimer)
    current = run
    void run.finished.then(() => {
      if (current === run) current = null
    })
    await run.ready
    return run
  }

  /** Handles the Stop button: stops the run, cancels queued messages and withdraws the merchant's approvals. */
  function stop(): void {
    stopCount += 1
    withdrawApprovals()
    cancel()
  }

  function cancel(): void {
    current?.input.close()
    current?.abort.abort()
  }

  /** Forgets the chat's conversation, so that the next message starts a new one. */
  function reset(storeId: string | null): void {
    const chatKey = keyOf(storeId)
    sessions.delete(chatKey)
    clearConsent(chatKey)
    redesignGates.forget(chatKey)
  }

  function clear(storeId: string | null): Promise<void> {
    const chatKey = keyOf(storeId)
    clearConsent(chatKey)
    redesignGates.forget(chatKey)
    return compactor.clear(storeId)
  }

  /** Moves the conversation that began before the merchant had a store into the chat of their first store. */
  function goOn(storeId: string): void {
    const chatWithoutStore = keyOf(null)
    // If a reply is running in that chat, its run moves the conversation when it ends.
    if (current?.key === chatWithoutStore) {
      current.firstStoreId ??= storeId
      return
    }
    moveConsent(chatWithoutStore, storeId)
    redesignGates.moveToStore(chatWithoutStore, storeId)
    sessions.moveToStore(chatWithoutStore, storeId)
  }

  /** Stops the agent before the application quits, and cancels queued messages, which would start it again. */
  async function quit(): Promise<void> {
    stop()
    await Promise.all([current?.finished, compactor.quit()])
  }
}

/** Adds the message to a running agent. Returns false if the message needs a new run. */
async function tryAddToRun({ key, tab, input, queuedIds }: AgentRun, message: MerchantMessage): Promise<boolean> {
  // A run that was started without a store can't work on the store that is open now.
  const isSameStore = key === keyOf(message.storeId)
  // Each run only has the tools of its tab.
  const isSameTab = tab === tabOf(message.viewing)
  if (!isSameStore || !isSameTab || input.isClosed) return false
  const followUp = await createFollowUpMessage(message)
  // The run may have ended in the meantime.
  if (!input.push(followUp)) return false
  if (message.id) queuedIds.add(message.id)
  return true
}

function isOfChat({ key, firstStoreId }: AgentRun, storeId: string | null): boolean {
  return key === keyOf(storeId) || (firstStoreId !== null && firstStoreId === storeId)
}
