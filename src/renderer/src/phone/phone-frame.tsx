import type { CSSProperties, ReactNode } from 'react'
import styles from './phone-frame.module.css'

interface PhoneFrameProps {
  /** Whether the phone shows no app. */
  idle?: boolean
  /** Content of the screen, which measures 390 × 844 CSS pixels. */
  children?: ReactNode
}

export const PHONE_SIZE_PX = { width: 416, height: 870 }

/** The phone frame around every preview. It fills the available space, up to its real size. */
export function PhoneFrame({ idle = false, children }: PhoneFrameProps) {
  return (
    <ScaledPhoneArea {...PHONE_SIZE_PX}>
      <div className={styles.phone}>
        <i className={styles.button} data-place="volume-up" />
        <i className={styles.button} data-place="volume-down" />
        <i className={styles.button} data-place="side" />
        <div className={styles.screen} data-idle={idle || undefined}>
          {children}
        </div>
      </div>
    </ScaledPhoneArea>
  )
}

/**
 * Reserves space for a phone of this size in CSS pixels. The phone must scale itself by `--scale`, from its top left.
 */
export function ScaledPhoneArea({ width, height, children }: { width: number; height: number; children: ReactNode }) {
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
 * The camera island and the home indicator, above all other content of the screen. `data-in-picture` keeps them in the
 * assistant's screenshots; otherwise, they would disappear for a moment whenever a screenshot is taken.
 */
export function IslandAndHomeIndicator() {
  return (
    <>
      <i className={styles.island} data-in-picture />
      <i className={styles.home} data-in-picture />
    </>
  )
}
