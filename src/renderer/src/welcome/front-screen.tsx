import type { ReactNode } from 'react'
import styles from './front-screen.module.css'

interface FrontScreenProps {
  /** One column in the middle of the window. */
  children: ReactNode
  /** Along the bottom edge. */
  footer?: ReactNode
}

/** The frame of the screens that stand before the working window. It is light whatever the theme choice. */
export function FrontScreen({ children, footer }: FrontScreenProps) {
  return (
    <div className={styles.screen} data-theme="light">
      <main className={styles.column}>{children}</main>
      {footer}
    </div>
  )
}
