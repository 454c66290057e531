import { t } from '#i18n/translate'
import { PageBarButton } from './page-bar-button'

interface ChatToggleProps {
  shown: boolean
  /** Whether the assistant is working on this store. */
  running: boolean
  onToggle: () => void
}

export function ChatToggle({ shown, running, onToggle }: ChatToggleProps) {
  const hiddenLabel = running ? t('Show chat · working…') : t('Show chat')
  return (
    <PageBarButton
      icon={shown ? 'sidebar-close' : 'sidebar-open'}
      label={shown ? t('Hide chat') : hiddenLabel}
      title={shown ? t('Hide the chat') : t('Show the chat')}
      aria-pressed={shown}
      onClick={onToggle}
    />
  )
}
