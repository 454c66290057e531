import type { ReactNode } from 'react'
import styles from './front-screen.module.css'

interface FrontScreenProps {
  /** One column in the middle of the window. */
  children: ReactNode
  /** Along the bottom edge. */
  footer?: ReactNode
}

/** The layout of the screens before the main window, such as the sign-in. It is light, whatever theme is chosen. */
export function FrontScreen({ children, footer }: FrontScreenProps) {
  return (
    <div className={styles.screen} data-theme="light">
      <main className={styles.column}>{children}</main>
      {footer}
    </div>
  )
}
