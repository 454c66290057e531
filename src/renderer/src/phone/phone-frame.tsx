import type { CSSProperties, ReactNode } from 'react'
import styles from './phone-frame.module.css'

interface PhoneFrameProps {
  /** The phone shows no app. */
  idle?: boolean
  /** What fills the screen of 390 × 844 CSS pixels. */
  children?: ReactNode
}

export const PHONE_SIZE = { width: 416, height: 870 }

/** The phone that every preview is drawn in. It fills the room it is given, up to its real size. */
export function PhoneFrame({ idle = false, children }: PhoneFrameProps) {
  return (
    <PhoneRoom {...PHONE_SIZE}>
      <div className={styles.phone}>
        <i className={styles.button} data-place="volume-up" />
        <i className={styles.button} data-place="volume-down" />
        <i className={styles.button} data-place="side" />
        <div className={styles.screen} data-idle={idle || undefined}>
          {children}
        </div>
      </div>
    </PhoneRoom>
  )
}

/** Room for a phone of this size in CSS pixels, which is drawn `--scale` times as large from its top left corner. */
export function PhoneRoom({ width, height, children }: { width: number; height: number; children: ReactNode }) {
  const size = { '--width': `${width}px`, '--height': `${height}px` } as CSSProperties
  return (
    <div className={styles.room}>
      <div className={styles.place} style={size}>
        {children}
      </div>
    </div>
  )
}

/**
 * The camera's island and the home indicator, which lie over everything else on the screen. The assistant sees them too:
 * they would vanish for a moment at each of its looks.
 */
export function ScreenFittings() {
  return (
    <>
      <i className={styles.island} data-in-picture />
      <i className={styles.home} data-in-picture />
    </>
  )
}
