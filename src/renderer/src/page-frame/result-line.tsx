import { useEffect, useState } from 'react'
import { tr, type UiText } from '#i18n/translate'
import type { Result } from '#shared/result'
import { Notice } from '#window/controls'
import styles from './result-line.module.css'

/** How long a result stays in view while the page is scrolled down. */
const IN_VIEW_MS = 8_000

/**
 * Shows the result of the merchant's last action above a page's cards. At first it is always in view, since the pressed
 * button may be far down the page.
 */
export function ResultLine({ result }: { result: Result<UiText> }) {
  /** The last result whose time in view is over. */
  const [seenResult, setSeenResult] = useState<Result<UiText> | null>(null)
  useEffect(() => {
    const timer = setTimeout(() => setSeenResult(result), IN_VIEW_MS)
    return () => clearTimeout(timer)
  }, [result])

  return (
    <div className={styles.line} data-seen={seenResult === result || undefined}>
      <Notice tone={result.ok ? 'ok' : result.unknownOutcome ? 'warn' : 'error'}>
        {result.ok ? tr(result.value) : result.error}
      </Notice>
    </div>
  )
}
