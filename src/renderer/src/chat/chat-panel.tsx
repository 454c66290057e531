import { type CSSProperties, useLayoutEffect, useRef } from 'react'
import { t } from '#i18n/translate'
import { getChatKey } from '#shared/assistant'
import { Icon, useFileDrop } from '#window/controls'
import { useReleaseStatus } from '#window/status'
import { ChatBuildProgress } from './chat-build-progress'
import styles from './chat-panel.module.css'
import { useChatWidth } from './chat-width'
import { ClearChatButton } from './clear-chat'
import { ConnectStoreBar } from './connect-bar'
import { type EmptyChatContent, EmptyConversation, useEmptyChatContent } from './empty-conversation'
import { ChatResizeHandle } from './resize-handle'
import { ChatAnnouncer } from './show/chat-announcer'
import { Conversation } from './show/conversation'
import { useChat, useConversation, useRunningReplyLocation } from './talk/chat-context'
import type { QueuedMessage } from './talk/chat-state'
import { findFailedReply, findLatestTurnIndex, findTextItem, getAttachedFiles, getDisplayText } from './talk/messages'
import { useAssistantPreload } from './use-assistant-preload'
import { useChatActions } from './use-chat-actions'
import { hasConnectCard, isStoreConnectionChat, useConnectStore } from './use-connect'
import { Composer } from './write/composer'
import { addFiles } from './write/uploads'

interface ChatPanelProps {
  storeId: string | null
  /** Whether the chat only offers to connect the store, which has to happen first. */
  connectOnly?: boolean
  /** Replaces the default text and suggestions of an empty chat. */
  empty?: EmptyChatContent
}

/** A store's chat, in a resizable column at the start edge of the page. */
export function ChatPanel({ storeId, connectOnly = false, empty: pageEmptyChat }: ChatPanelProps) {
  const chatKey = getChatKey(storeId)
  const chat = useChat()
  const replyLocation = useRunningReplyLocation(storeId)
  const { messages, queued } = useConversation(storeId)
  const { continueIn } = chat
  // Continue the conversation from before the merchant's first store in that store's chat.
  useLayoutEffect(() => {
    if (storeId !== null) continueIn(storeId)
  }, [storeId, continueIn])
  const input = useRef<HTMLTextAreaElement>(null)
  const { send, retry, pick, sendAsked } = useChatActions(storeId, messages, input)
  const connect = useConnectStore(storeId)
  const column = useChatWidth()
  const preloadHandlers = useAssistantPreload()
  const release = useReleaseStatus(storeId)
  const { isOver, dropTarget } = useFileDrop((files) => {
    void addFiles(chatKey, files)
    input.current?.focus()
  })
  const isIdle = replyLocation === null
  const failedTurn = isIdle ? findFailedReply(messages) : null

  const hasCard = hasConnectCard(messages, storeId)
  // An older card may be far up in the chat, if the store has lost its connection since.
  const hasLatestCard = hasConnectCard(messages.slice(findLatestTurnIndex(messages)), storeId)
  // The store was connected with a card in the latest turn, so suggestions for its design come next.
  const isJustConnected = !connectOnly && hasLatestCard
  const isAtStart = isJustConnected || !messages.some(({ role }) => role === 'user')
  const canPickReply = isIdle && !isJustConnected && (!connectOnly || isStoreConnectionChat(messages))

  const emptyChat = useEmptyChatContent(pageEmptyChat, { connectOnly, hasConnectCard: hasCard })
  const emptyConversation = <EmptyConversation content={emptyChat} disabled={!isIdle} onPick={send} />

  function stop() {
    chat.stop()
    input.current?.focus()
  }

  function clear() {
    chat.clear(storeId)
    input.current?.focus()
  }

  return (
    <section
      aria-label={t('Assistant')}
      className={styles.column}
      style={{ '--chat-width': `${column.width}px` } as CSSProperties}
      {...preloadHandlers}
      {...(!connectOnly && dropTarget)}
    >
      <ChatResizeHandle {...column} />
      {isOver && (
        <div className={styles.drop}>
          <Icon name="image" size={22} />
          {t('Drop photos, videos or documents')}
        </div>
      )}
      {/* Don't offer to clear a chat that only contains cards to connect a store: they are still needed. */}
      {messages.some(({ items }) => items.some(({ kind }) => kind !== 'store')) && (
        <ClearChatButton key={`clear ${chatKey}`} disabled={!isIdle} onClear={clear} />
      )}
      {messages.length === 0 ? (
        emptyConversation
      ) : (
        <Conversation
          key={chatKey}
          messages={messages}
          running={replyLocation === 'here'}
          hasUpdate={release === null || release.detailFailed || release.ota.count > 0}
          onPick={canPickReply ? pick : undefined}
          retry={failedTurn && { id: failedTurn.reply.id, run: () => retry(failedTurn.request) }}
          onAttach={isIdle && !connectOnly ? sendAsked : undefined}
        >
          {isAtStart && emptyChat.suggestions.length > 0 && emptyConversation}
        </Conversation>
      )}
      <ChatAnnouncer key={`spoken ${chatKey}`} messages={messages} running={replyLocation === 'here'} />
      {connectOnly ? (
        <ConnectStoreBar
          replyLocation={replyLocation}
          onConnect={hasLatestCard ? undefined : connect}
          onStop={chat.stop}
        />
      ) : (
        <div className={styles.foot}>
          <ChatBuildProgress storeId={storeId} nonce={chat.doneCount} />
          <Queue messages={queued} />
          <Composer
            chatKey={chatKey}
            storeId={storeId}
            replyLocation={replyLocation}
            input={input}
            onSend={send}
            onStop={stop}
            onPickAndSend={sendAsked}
          />
        </div>
      )}
    </section>
  )
}

/** Messages sent during a reply, which the assistant hasn't read yet. */
function Queue({ messages }: { messages: readonly QueuedMessage[] }) {
  return (
    <div role="status" className={styles.queue}>
      {messages.length > 0 && <h3>{t("Queued: read at the assistant's next step")}</h3>}
      {messages.map(({ id, items }) => {
        const textItem = findTextItem(items)
        const fileCount = getAttachedFiles(items).length
        return (
          <p key={id} dir="auto">
            {textItem && getDisplayText(textItem)}
            {fileCount > 0 && ` 📎 ${fileCount}`}
          </p>
        )
      })}
    </div>
  )
}
