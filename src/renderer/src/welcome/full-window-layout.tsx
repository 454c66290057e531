import type { ReactNode } from 'react'
import styles from './full-window-layout.module.css'

interface FullWindowLayoutProps {
  /** Centred in the window, in one column. */
  children: ReactNode
  footer?: ReactNode
}

/**
 * The layout of screens that are shown instead of the main window, such as the sign-in. Always uses the light theme.
 */
export function FullWindowLayout({ children, footer }: FullWindowLayoutProps) {
  return (
    <div className={styles.screen} data-theme="light">
      <main className={styles.column}>{children}</main>
      {footer}
    </div>
  )
}
