import type { ReactNode } from 'react'
import styles from './help-line.module.css'

interface HelpLineProps {
  text: string
  /** The button to ask the assistant, at the end of the line as on cards. */
  guide?: ReactNode
  children: ReactNode
}

/** One line under something that failed: what is known, and the ways to get help with it. */
export function HelpLine({ text, guide, children }: HelpLineProps) {
  return (
    <div className={styles.help}>
      <p>
        {text} <span className={styles.ways}>{children}</span>
      </p>
      {guide}
    </div>
  )
}
