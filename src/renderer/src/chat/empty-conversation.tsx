import { t } from '#i18n/translate'
import { ClaudeSignIn, useClaudeStatus } from '#window/account'
import { useCanEditStore, useHasNoStore } from '../stores/store-context'
import styles from './empty-conversation.module.css'

/** Shown in a chat that has no messages yet. */
export interface EmptyChatContent {
  title: string
  text: string
  /** Suggestions that change the store. Hidden if the merchant has no store or can only view it. */
  changeSuggestions?: readonly string[]
  suggestions: readonly string[]
}

interface EmptyConversationProps {
  content: EmptyChatContent
  disabled: boolean
  onPick: (text: string) => void
}

export function EmptyConversation({ content, disabled, onPick }: EmptyConversationProps) {
  const { title, text, suggestions } = content
  // Check Claude Code on each mount, unless the cached status, which `paused` returns, says that it is signed in.
  const cachedStatus = useClaudeStatus({ paused: true })
  const status = useClaudeStatus({ paused: cachedStatus?.loggedIn ?? false })
  const isReady = status?.loggedIn ?? true
  return (
    <div className={styles.empty}>
      <p className={styles.label}>{t('Assistant')}</p>
      <h2>{title}</h2>
      <p>{text}</p>
      {!isReady && (
        <div className={styles.claude}>
          <ClaudeSignIn size="large" />
        </div>
      )}
      {isReady &&
        suggestions.map((suggestion) => (
          <button
            key={suggestion}
            type="button"
            className={styles.suggestion}
            disabled={disabled}
            onClick={() => onPick(suggestion)}
          >
            {suggestion}
          </button>
        ))}
    </div>
  )
}

interface EmptyChatOptions {
  /** Whether the chat only offers to connect the store. */
  connectOnly: boolean
  /** Whether the chat has a card to connect the store, which the merchant has just added. */
  hasConnectCard: boolean
}

/**
 * Returns the content of an empty chat: `pageContent`, or else suggestions for the design. Adds the `changeSuggestions`
 * to the suggestions if the merchant can change the store; otherwise says that the store is view-only. Without a store,
 * there is nothing to change, and the content stays as it is.
 */
export function useEmptyChatContent(
  pageContent: EmptyChatContent | undefined,
  { connectOnly, hasConnectCard }: EmptyChatOptions,
): EmptyChatContent {
  const hasNoStore = useHasNoStore()
  const canEdit = useCanEditStore()
  if (connectOnly) return getConnectStoreEmptyState()
  const content = pageContent ?? (hasConnectCard ? getEmptyStateAfterAddingStore() : getDesignEmptyState())
  const { changeSuggestions = [], suggestions } = content
  if (hasNoStore || changeSuggestions.length === 0) return content
  if (!canEdit) return { ...content, text: t('You can view this store, not change it.') }
  return { ...content, suggestions: [...changeSuggestions, ...suggestions] }
}

function getDesignEmptyState(): EmptyChatContent {
  return {
    title: t('What should your app look like?'),
    text: t('Describe a change and watch the preview update.'),
    changeSuggestions: [t('Design my app from my website'), t('Make the home banner bigger')],
    suggestions: [t('Add my store')],
  }
}

/** Omits the suggestion to add a store, since the merchant has just done so. */
function getEmptyStateAfterAddingStore(): EmptyChatContent {
  return { ...getDesignEmptyState(), suggestions: [] }
}

function getConnectStoreEmptyState(): EmptyChatContent {
  return {
    title: t('Connect your store first'),
    text: t('Your app shows your real products once your store is connected. It takes about a minute.'),
    suggestions: [],
  }
}
