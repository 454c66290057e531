import type { StoreSummary } from '#shared/account'
import { message } from '../i18n/translate'
import { showChat } from './chat-open'
import { useChat } from './talk/chat-context'
import { type Messages, textIn } from './talk/messages'

/** What connects a store, as the merchant says it. */
export const CONNECT_REQUEST = message('Connect my store')

/**
 * Opens the page where the merchant approves Tessaly for their store. The chat has a card with the other ways; where it
 * is missing, or no page could be opened, the assistant is asked for it.
 */
export function useConnect(storeId: string | null): () => Promise<void> {
  const { ask, messagesFor } = useChat()
  return async () => {
    const isOpened = storeId !== null && (await openApproval(storeId))
    if (isOpened && hasConnectCard(messagesFor(storeId), storeId)) showChat()
    else ask(storeId, CONNECT_REQUEST)
  }
}

/** The card that connects this store for the first time. The chat may have cards of stores that were added from it. */
export function hasConnectCard(messages: Messages, storeId: string | null): boolean {
  const isIt = ({ id, status }: StoreSummary) => id === storeId && status !== 'CONNECTED'
  return messages.some(({ items }) =>
    items.some((item) => item.kind === 'store' && item.steps.length > 0 && isIt(item.store)),
  )
}

/** Whether the conversation is about connecting the store: options of what was said before lead elsewhere. */
export function isConnecting(messages: Messages): boolean {
  const { length } = messages
  return messages.some(({ role, items }, index) =>
    role === 'user'
      ? index < length - 1 && textIn(items)?.wording?.key === CONNECT_REQUEST.key
      : items.some(({ kind }) => kind === 'store'),
  )
}

async function openApproval(storeId: string): Promise<boolean> {
  const [step] = await window.tessly.stores.connectSteps(storeId)
  if (step) await window.tessly.openExternal(step.url)
  return step !== undefined
}
