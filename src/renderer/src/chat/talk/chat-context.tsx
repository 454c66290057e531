import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useState,
  useSyncExternalStore,
} from 'react'
import { keyOf } from '#shared/assistant'
import type { QueuedMessage } from './chat-state'
import { type ChatApi, type ConversationManager, createConversationManager } from './conversations'
import type { ChatMessages } from './messages'

const ChatContext = createContext<ConversationManager | null>(null)

interface ChatProviderProps {
  /** The signed-in merchant. Chats of other merchants on this computer are not shown. */
  merchantId?: string
  /** Called when the list of stores may be outdated: the assistant added or connected a store. */
  onStoresChanged: () => unknown
  children: ReactNode
}

/** Provides the chats of all stores to the components inside it. */
export function ChatProvider({ merchantId, onStoresChanged, children }: ChatProviderProps) {
  const [conversations] = useState(() => createConversationManager(merchantId))
  const notifyStoresChanged = useEffectEvent(onStoresChanged)
  useEffect(() => conversations.listen(() => notifyStoresChanged()), [conversations])
  return <ChatContext value={conversations}>{children}</ChatContext>
}

/** The chat's state and actions. Re-renders when a reply begins or ends, not for each streamed word. */
export function useChat(): ChatApi {
  const { subscribe, current } = useConversations()
  return useSyncExternalStore(subscribe, current)
}

/** Whether a reply is running in this store's chat or in another chat; null if no reply is running. */
export type ReplyLocation = 'here' | 'elsewhere' | null

export function useRunningReplyLocation(storeId: string | null): ReplyLocation {
  const { runningKey } = useChat()
  if (runningKey === null) return null
  return runningKey === keyOf(storeId) ? 'here' : 'elsewhere'
}

/** The messages of a store's chat. Re-renders with each change, including streamed text. */
export function useConversation(storeId: string | null): { messages: ChatMessages; queued: readonly QueuedMessage[] } {
  const { subscribe, current } = useConversations()
  const messages = useSyncExternalStore(subscribe, () => current().messagesFor(storeId))
  const queued = useSyncExternalStore(subscribe, () => current().queuedFor(storeId))
  return { messages, queued }
}

function useConversations(): ConversationManager {
  const conversations = useContext(ChatContext)
  if (!conversations) throw new Error('useChat outside ChatProvider')
  return conversations
}
