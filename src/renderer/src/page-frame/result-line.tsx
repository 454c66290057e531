import { useEffect, useState } from 'react'
import { t, tr, type UiText } from '#i18n/translate'
import type { Result } from '#shared/result'
import { IconButton, Notice } from '#window/controls'
import styles from './result-line.module.css'

/** How long a persistent success message stays in view. Others stay until they are closed or replaced. */
const IN_VIEW_MS = 8_000

interface ResultLineProps {
  result: Result<UiText>
  /** Keeps a success message that is worth reading later: after a while, it moves below the cards. */
  isPersistent?: boolean
  onClose: () => void
}

/**
 * Shows the result of the merchant's last action on a page. Always in view, since the pressed button may be far down
 * the page.
 */
export function ResultLine({ result, isPersistent = false, onClose }: ResultLineProps) {
  /** The last persistent result whose time in view is over. The stylesheet then shows it below the cards. */
  const [movedResult, setMovedResult] = useState<Result<UiText> | null>(null)
  useEffect(() => {
    if (!result.ok || !isPersistent) return
    const timer = setTimeout(() => setMovedResult(result), IN_VIEW_MS)
    return () => clearTimeout(timer)
  }, [result, isPersistent])

  return (
    <div className={styles.line} data-below-cards={movedResult === result || undefined}>
      <Notice
        tone={result.ok ? 'ok' : result.unknownOutcome ? 'warn' : 'error'}
        action={<IconButton icon="close" size="small" label={t('Close')} onClick={onClose} />}
      >
        {result.ok ? tr(result.value) : result.error}
      </Notice>
    </div>
  )
}
