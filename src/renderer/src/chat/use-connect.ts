import { message, tr } from '#i18n/translate'
import { useChat } from './talk/chat-context'

/** The merchant's message that asks the assistant to connect a store. */
export const CONNECT_STORE_PROMPT = message('Connect my store')

/** Returns a function that asks the assistant to connect the store. */
export function useConnectStore(storeId: string | null): () => void {
  const { ask } = useChat()
  return () => ask(storeId, tr(CONNECT_STORE_PROMPT))
}
