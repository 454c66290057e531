import type { CSSProperties, ReactNode } from 'react'
import styles from './phone-frame.module.css'

interface PhoneFrameProps {
  /** There is no app on the phone. */
  idle?: boolean
  /** The content of the screen, which has 390 × 844 CSS pixels. */
  children?: ReactNode
}

export const PHONE_SIZE = { width: 416, height: 870 }

/** The phone around every preview. It fills the available space, up to its real size. */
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

/** Space for a phone of this size in CSS pixels, which has to be scaled by `--scale` from its top left corner. */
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
 * The camera's island and the home indicator, on top of everything else on the screen. `data-in-picture` keeps them in
 * the assistant's screenshots: otherwise they would disappear for a moment whenever one is taken.
 */
export function ScreenFittings() {
  return (
    <>
      <i className={styles.island} data-in-picture />
      <i className={styles.home} data-in-picture />
    </>
  )
}
