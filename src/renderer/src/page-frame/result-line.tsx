import { useEffect, useEffectEvent, useState } from 'react'
import type { Result } from '#shared/result'
import { IconButton, Notice } from '../controls'
import { type Line, t, tr } from '../i18n/translate'
import styles from './result-line.module.css'

/** Long enough to be read; what failed stays in view until it is closed. */
const IN_VIEW_MS = 8_000

interface ResultLineProps {
  result: Result<Line>
  /** Good news is worth reading later too: it moves below the cards, in place of going. */
  isKept?: boolean
  onClose: () => void
}

/**
 * How the merchant's last action on a page ended. It comes into view, as what they pressed may lie far down the page. What
 * went well soon covers nothing any more.
 */
export function ResultLine({ result, isKept = false, onClose }: ResultLineProps) {
  const [seen, setSeen] = useState<Result<Line> | null>(null)
  const pass = useEffectEvent(() => (isKept ? setSeen(result) : onClose()))
  useEffect(() => {
    if (!result.ok) return
    const timer = setTimeout(() => pass(), IN_VIEW_MS)
    return () => clearTimeout(timer)
  }, [result])

  return (
    <div className={styles.line} data-seen={seen === result || undefined}>
      <Notice
        tone={result.ok ? 'ok' : result.unsettled ? 'warn' : 'error'}
        action={<IconButton icon="close" size="small" label={t('Close')} onClick={onClose} />}
      >
        {result.ok ? tr(result.value) : result.error}
      </Notice>
    </div>
  )
}
