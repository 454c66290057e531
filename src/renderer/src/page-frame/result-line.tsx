import type { Result } from '#shared/result'
import { IconButton, Notice } from '../controls'
import { type Line, t, tr } from '../i18n/translate'
import styles from './result-line.module.css'

interface ResultLineProps {
  result: Result<Line>
  onClose: () => void
}

/** How the merchant's last action on a page ended. It stays in view, as what they pressed may lie far down the page. */
export function ResultLine({ result, onClose }: ResultLineProps) {
  return (
    <div className={styles.line}>
      <Notice
        tone={result.ok ? 'ok' : result.unsettled ? 'warn' : 'error'}
        action={<IconButton icon="close" size="small" label={t('Close')} onClick={onClose} />}
      >
        {result.ok ? tr(result.value) : result.error}
      </Notice>
    </div>
  )
}
