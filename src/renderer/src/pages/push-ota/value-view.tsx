import { useState } from 'react'
import { t } from '#i18n/translate'
import { Button } from '#window/controls'
import styles from './change-line.module.css'
import { valueLines } from './change-values'
import { SettingPath } from './setting-path'

const FIRST_LINES = 6
const MAX_LINES = 400

/** Shows any value of the design as readable lines, with colour swatches. An old value is struck through. */
export function ValueView({ value, isOld = false }: { value: unknown; isOld?: boolean }) {
  const [showsAll, setShowsAll] = useState(false)
  const { lines, more } = valueLines(value, showsAll ? MAX_LINES : FIRST_LINES)
  return (
    <div className={styles.value} data-old={isOld || undefined} data-selectable="">
      {lines.map(({ label, text, swatch }, index) => (
        <p key={index}>
          {label && (
            <span className={styles.label}>
              <SettingPath>{label}</SettingPath>
            </span>
          )}
          <span className={styles.text}>
            {swatch && <i className={styles.swatch} style={{ background: swatch }} />}
            <bdi>{text}</bdi>
          </span>
        </p>
      ))}
      {more > 0 && !showsAll && (
        <Button variant="link" size="small" onClick={() => setShowsAll(true)}>
          {t('Show {n} more', { n: more })}
        </Button>
      )}
    </div>
  )
}
