import type { ReactNode } from 'react'
import styles from './help-line.module.css'

/** One line under something that failed: what is known, and the ways to get help with it. */
export function HelpLine({ text, children }: { text: string; children: ReactNode }) {
  return (
    <div className={styles.help}>
      <span>{text}</span>
      {children}
    </div>
  )
}
