import { message } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { showChat } from './chat-open'
import { useChat } from './talk/chat-context'
import { type ChatMessages, findTextItem } from './talk/messages'

/** The merchant's message that asks the assistant to connect a store. */
export const CONNECT_STORE_PROMPT = message('Connect my store')

/**
 * Returns a function that starts to connect the store. The function opens the first step in the browser, usually the
 * approval of Tessaly, and shows the chat, whose card lists all steps. If there is no step or no card, the function
 * sends "Connect my store" to the assistant.
 */
export function useConnectStore(storeId: string | null): () => Promise<void> {
  const { ask, messagesFor } = useChat()
  return async () => {
    const isOpened = storeId !== null && (await openApproval(storeId))
    if (isOpened && hasConnectCard(messagesFor(storeId), storeId)) showChat()
    else ask(storeId, CONNECT_STORE_PROMPT)
  }
}

/** Whether the chat has a card to connect this store for the first time. Cards of other stores don't count. */
export function hasConnectCard(messages: ChatMessages, storeId: string | null): boolean {
  const isUnconnectedStore = ({ id, status }: StoreSummary) => id === storeId && status !== 'CONNECTED'
  return messages.some(({ items }) =>
    items.some((item) => item.kind === 'store' && item.steps.length > 0 && isUnconnectedStore(item.store)),
  )
}

/**
 * Whether the conversation is about connecting the store. In other conversations, suggested replies are hidden until
 * the store is connected.
 */
export function isStoreConnectionChat(messages: ChatMessages): boolean {
  return messages.some(({ role, items }, index) => {
    if (role === 'assistant') return items.some(({ kind }) => kind === 'store')
    const isAnswered = index < messages.length - 1
    return isAnswered && findTextItem(items)?.wording?.key === CONNECT_STORE_PROMPT.key
  })
}

async function openApproval(storeId: string): Promise<boolean> {
  const [step] = await window.tessly.stores.connectSteps(storeId)
  if (step) await window.tessly.openExternal(step.url)
  return step !== undefined
}
