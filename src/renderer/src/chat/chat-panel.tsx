import { chatKeyOf } from '#shared/assistant'
import { t } from '../i18n/translate'
import { ChatView } from './chat-view'
import type { EmptyChat } from './empty-conversation'
import { useChat, useConversation } from './talk/chat-context'
import { hasConnectCard, useConnect } from './use-connect'

interface ChatPanelProps {
  storeId: string | null
  /** For a store that is not connected yet. */
  connectOnly?: boolean
  empty?: EmptyChat
}

/** The chat of a store, for the page to place beside its content. */
export function ChatPanel({ storeId, connectOnly = false, empty }: ChatPanelProps) {
  const { runningKey, send, stop, clear } = useChat()
  const { messages, queued } = useConversation(storeId)
  const connect = useConnect(storeId)
  const running = runningKey === chatKeyOf(storeId)
  return (
    <ChatView
      messages={messages}
      queued={queued}
      running={running}
      busyElsewhere={runningKey !== null && !running}
      onSend={(text, files, shown) => send(storeId, text, files, shown)}
      onStop={stop}
      onClear={() => clear(storeId)}
      onConnect={connect}
      empty={
        connectOnly ? connectFirst() : (empty ?? (hasConnectCard(messages, storeId) ? designAdded() : designFirst()))
      }
      storeId={storeId}
      connectOnly={connectOnly}
    />
  )
}

function designFirst(): EmptyChat {
  return {
    title: t('What should your app look like?'),
    text: t('Describe a change and watch the preview update.'),
    wishes: [t('Design my app from my website'), t('Make the home banner bigger')],
    suggestions: [t('Add my store')],
  }
}

/** Nobody wants to add a store right after they added one. */
function designAdded(): EmptyChat {
  return { ...designFirst(), suggestions: [] }
}

function connectFirst(): EmptyChat {
  return {
    title: t('Connect your store first'),
    text: t('Your app shows your real products once your store is connected. It takes about a minute.'),
    suggestions: [],
  }
}
