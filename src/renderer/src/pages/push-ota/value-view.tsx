import { useState } from 'react'
import { t } from '#i18n/translate'
import { Button } from '#window/controls'
import { useChoiceLabels } from '../../design-options'
import { RemoteImg } from '../../remote-image/remote-image'
import styles from './change-line.module.css'
import { valueLines } from './change-values'
import { SettingPath } from './setting-path'

const FIRST_LINES = 6
const MAX_LINES = 400

interface ValueViewProps {
  value: unknown
  /**
   * The new value if `value` is the old one, or null if the value was removed. Lines that are missing from the new
   * value are struck through.
   */
  newValue?: unknown
  /** The path of the value in the design, such as "colors.accent". */
  path?: string
}

/** Shows any value of the design as readable lines, with colour swatches and images. */
export function ValueView({ value, newValue, path }: ValueViewProps) {
  const [showsAll, setShowsAll] = useState(false)
  const choices = useChoiceLabels()
  const { lines, more } = valueLines(value, { max: showsAll ? MAX_LINES : FIRST_LINES, path, choices })
  const isOld = newValue !== undefined
  const newLines = isOld ? valueLines(newValue, { max: MAX_LINES, path, choices }).lines : []
  const isRemoved = ({ label, text }: (typeof lines)[number]) =>
    isOld && !newLines.some((line) => line.label === label && line.text === text)
  return (
    <div className={styles.value} data-old={isOld || undefined} data-selectable="">
      {lines.map((line, index) => {
        const { label, text, swatch, media } = line
        return (
          <p key={index} data-goes={isRemoved(line) || undefined}>
            {label && (
              <span className={styles.label}>
                <SettingPath>{label}</SettingPath>
              </span>
            )}
            <span className={styles.text}>
              {swatch && <i className={styles.swatch} style={{ background: swatch }} />}
              {media === 'picture' && <RemoteImg url={text} alt={text} className={styles.picture} maxEdge={240} />}
              {media === 'video' && <span title={text}>{t('Video')}</span>}
              {!media && <bdi>{text}</bdi>}
            </span>
          </p>
        )
      })}
      {more > 0 && !showsAll && (
        <Button variant="link" size="small" onClick={() => setShowsAll(true)}>
          {t('Show {n} more', { n: more })}
        </Button>
      )}
    </div>
  )
}
