import { useState } from 'react'
import { t } from '#i18n/translate'
import { useChat } from '#window/chat'
import { sendWindowEvent } from '../../window-events'
import styles from './chips.module.css'

/** Example requests, one press away from the assistant. */
export function Chips({ prompts }: { prompts: readonly string[] }) {
  if (prompts.length === 0) return null
  return (
    <div className={styles.chips}>
      {prompts.map((text) => (
        <Chip key={text} text={text} />
      ))}
    </div>
  )
}

/** Sends its request to the assistant, in the language that it is shown in. */
function Chip({ text }: { text: string }) {
  const isReplying = useChat().runningKey !== null
  const [isSent, setSent] = useState(false)

  function tryPrompt() {
    if (isReplying) return
    setSent(true)
    sendWindowEvent('tsl-try-prompt', text)
  }

  return (
    <button
      type="button"
      className={styles.chip}
      // Keeps the button focusable, so that its title can say why it does nothing.
      aria-disabled={isReplying || undefined}
      title={isReplying ? t('Wait until the assistant finishes') : t('Send this to your assistant')}
      onClick={tryPrompt}
    >
      <span>{text}</span>
      <b data-sent={isSent || undefined}>{t('Try it')}</b>
    </button>
  )
}
