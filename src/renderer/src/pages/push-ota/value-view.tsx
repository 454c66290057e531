import { useState } from 'react'
import { Button } from '../../controls'
import { t } from '../../i18n/translate'
import { valueLines } from './change-values'
import styles from './push-ota.module.css'

const FIRST_LINES = 6
const MOST_LINES = 400

/** A value of the design in lines that a merchant can read. `isOld`: another one takes its place. */
export function ValueView({ value, isOld = false }: { value: unknown; isOld?: boolean }) {
  const [showsAll, setShowsAll] = useState(false)
  const { lines, more } = valueLines(value, showsAll ? MOST_LINES : FIRST_LINES)
  return (
    <div className={styles.value} data-old={isOld || undefined} data-selectable="">
      {lines.map(({ label, text, swatch }, index) => (
        <p key={index}>
          {label && (
            <span className={styles.label}>
              <bdi>{label}</bdi>
            </span>
          )}
          {swatch && <i className={styles.swatch} style={{ background: swatch }} />}
          <bdi>{text}</bdi>
        </p>
      ))}
      {more > 0 && !showsAll && (
        <Button look="link" size="small" onClick={() => setShowsAll(true)}>
          {t('Show {n} more', { n: more })}
        </Button>
      )}
    </div>
  )
}
