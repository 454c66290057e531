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
  /** The assistant added a store, found one connected, or failed at something that may be due to the store. */
  onStoresChanged: () => unknown
  children: ReactNode
}

/** Holds the window's one chat for every page inside it. */
export function ChatProvider({ merchantId, onStoresChanged, children }: ChatProviderProps) {
  const [conversations] = useState(() => createConversations(merchantId))
  const tellStoresChanged = useEffectEvent(onStoresChanged)
  useEffect(() => conversations.listen(() => tellStoresChanged()), [conversations])
  return <ChatContext value={conversations}>{children}</ChatContext>
}

/** The chat. Its user is drawn again when a reply begins or ends, and not for every word of it. */
export function useChat(): Chat {
  const { subscribe, current } = useConversations()
  return useSyncExternalStore(subscribe, current)
}

/** Whose reply is under way: this store's, or that of another one. Null while none runs. */
export type RunningReply = 'here' | 'elsewhere' | null

export function useRunningReply(storeId: string | null): RunningReply {
  const { runningKey } = useChat()
  if (runningKey === null) return null
  return runningKey === chatKeyOf(storeId) ? 'here' : 'elsewhere'
}

/** The conversation of a store as it grows. */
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
