import { createContext, type ReactNode, useContext, useEffect, useEffectEvent, useMemo, useState } from 'react'
import { languageName } from '../i18n/translate'
import { sendWindowEvent } from '../window-events'
import { currentTab } from './open-tab'

export interface Chat {
  /** The chat whose reply is under way: a store's id, or "no-store". */
  runningKey: string | null
  /** How many replies have ended since the shell came up. */
  doneCount: number
  /** `shown` is what the conversation shows in place of `text`. */
  send: (storeId: string | null, text: string, files?: readonly string[], shown?: string) => void
  /** Sends, and shows the chat panel. */
  ask: (storeId: string | null, text: string, shown?: string) => void
}

const ChatContext = createContext<Chat | null>(null)

interface ChatProviderProps {
  /** The assistant added a store, or found one connected. */
  onStoresChanged: () => void
  children: ReactNode
}

export function ChatProvider({ onStoresChanged, children }: ChatProviderProps) {
  const [runningKey, setRunningKey] = useState<string | null>(null)
  const [doneCount, setDoneCount] = useState(0)
  const tellStoresChanged = useEffectEvent(onStoresChanged)

  useEffect(
    () =>
      window.tessly.assistant.onEvent((event) => {
        if (event.type === 'turn_start') setRunningKey(keyOf(event.storeId))
        if (event.type === 'store_added' || event.type === 'stores_changed') tellStoresChanged()
        if (event.type === 'done') {
          setRunningKey(null)
          setDoneCount((count) => count + 1)
        }
      }),
    [],
  )

  const chat = useMemo<Chat>(() => {
    const send: Chat['send'] = (storeId, text, files = []) => {
      if (runningKey !== null && runningKey !== keyOf(storeId)) return
      setRunningKey(keyOf(storeId))
      const viewing = { tab: currentTab() }
      void window.tessly.assistant.send(storeId, text, languageName(), [...files], viewing, crypto.randomUUID())
    }
    const ask: Chat['ask'] = (storeId, text, shown) => {
      sendWindowEvent('tsl-show-chat')
      send(storeId, text, [], shown)
    }
    return { runningKey, doneCount, send, ask }
  }, [runningKey, doneCount])
  return <ChatContext value={chat}>{children}</ChatContext>
}

export function useChat(): Chat {
  const chat = useContext(ChatContext)
  if (!chat) throw new Error('useChat outside ChatProvider')
  return chat
}

export function keyOf(storeId: string | null): string {
  return storeId ?? 'no-store'
}
