import { PixelReveal } from './pixel-reveal'
import type { Spot } from './spot'
import styles from './spotlight.module.css'

/** Draws the highlight over the phone's screen. Clicks pass through the highlight. */
export function Spotlight({ spot }: { spot: Spot | null }) {
  if (!spot) return null
  const { key, label, rect, phase } = spot
  return (
    <div className={styles.layer} data-phase={phase}>
      <div key={key} className={styles.box} style={{ left: rect.x, top: rect.y, width: rect.w, height: rect.h }}>
        <i className={styles.blur} />
        <i className={styles.skeleton} />
        <i className={styles.sweep} />
        <i className={styles.ring} />
        {phase === 'revealing' && <PixelReveal w={rect.w} h={rect.h} />}
        <span className={styles.label} dir="auto">
          {label}
        </span>
      </div>
    </div>
  )
}
