import { PixelReveal } from './pixel-reveal'
import { getSpotLabelOffset, getSpotlightBorderRadius, type Spot } from './spot'
import styles from './spotlight.module.css'

interface SpotlightProps {
  spot: Spot | null
  /**
   * Makes the highlight faint, so that the screen stays readable. Used for simulators and emulators, where sections
   * can't be located and the highlight covers the whole screen.
   */
  isFaint?: boolean
}

/** Draws the highlight over a screen of 390 × 844 CSS pixels. Clicks pass through the highlight. */
export function Spotlight({ spot, isFaint = false }: SpotlightProps) {
  if (!spot) return null
  const { key, label, rect, phase } = spot
  const position = {
    left: rect.x,
    top: rect.y,
    width: rect.w,
    height: rect.h,
    borderRadius: getSpotlightBorderRadius(rect),
  }
  return (
    <div className={styles.layer} data-phase={phase} data-faint={isFaint || undefined}>
      <div key={key} className={styles.box} style={position}>
        <i className={styles.blur} />
        <i className={styles.skeleton} />
        <i className={styles.sweep} />
        <i className={styles.ring} />
        {phase === 'revealing' && !isFaint && <PixelReveal w={rect.w} h={rect.h} />}
        <span className={styles.label} style={{ top: getSpotLabelOffset(rect) }} dir="auto">
          {label}
        </span>
      </div>
    </div>
  )
}
