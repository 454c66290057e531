import { useState } from 'react'
import { t } from '#i18n/translate'
import { sendWindowEvent } from '../../window-events'
import styles from './chips.module.css'

/** Example requests. One click sends a request to the assistant. */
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

/** A button that sends its text to the assistant, in the window's language. */
function Chip({ text }: { text: string }) {
  const [isSent, setSent] = useState(false)

  function tryPrompt() {
    setSent(true)
    sendWindowEvent('tsl-try-prompt', text)
  }

  return (
    <button
      type="button"
      className={styles.chip}
      title={t('Send this to your assistant in the Simulator')}
      onClick={tryPrompt}
    >
      <span>{text}</span>
      <b data-sent={isSent || undefined}>{t('Try it')}</b>
    </button>
  )
}
