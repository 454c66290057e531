import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useState,
  useSyncExternalStore,
} from 'react'
import { chatKeyOf } from '#shared/assistant'
import type { QueuedMessage } from './chat-state'
import { type Chat, type Conversations, createConversations } from './conversations'
import type { Messages } from './messages'

const ChatContext = createContext<Conversations | null>(null)

interface ChatProviderProps {
  /** Who is signed in. */
  merchantId?: string
  /** The assistant added a store, found one connected, or failed at something, perhaps because of the store. */
  onStoresChanged: () => unknown
  children: ReactNode
}

/** Provides the window's one chat to all pages inside it. */
export function ChatProvider({ merchantId, onStoresChanged, children }: ChatProviderProps) {
  const [conversations] = useState(() => createConversations(merchantId))
  const tellStoresChanged = useEffectEvent(onStoresChanged)
  useEffect(() => conversations.listen(() => tellStoresChanged()), [conversations])
  return <ChatContext value={conversations}>{children}</ChatContext>
}

/** The chat. Re-renders when a reply begins or ends, not for every word of it. */
export function useChat(): Chat {
  const { subscribe, current } = useConversations()
  return useSyncExternalStore(subscribe, current)
}

/** Whether a reply is running in this store's chat or in another one; null while there is none. */
export type RunningReply = 'here' | 'elsewhere' | null

export function useRunningReply(storeId: string | null): RunningReply {
  const { runningKey } = useChat()
  if (runningKey === null) return null
  return runningKey === chatKeyOf(storeId) ? 'here' : 'elsewhere'
}

/** The messages of a store's chat; re-renders with each change. */
export function useConversation(storeId: string | null): { messages: Messages; queued: readonly QueuedMessage[] } {
  const { subscribe, current } = useConversations()
  const messages = useSyncExternalStore(subscribe, () => current().messagesFor(storeId))
  const queued = useSyncExternalStore(subscribe, () => current().queuedFor(storeId))
  return { messages, queued }
}

function useConversations(): Conversations {
  const conversations = useContext(ChatContext)
  if (!conversations) throw new Error('useChat outside ChatProvider')
  return conversations
}
