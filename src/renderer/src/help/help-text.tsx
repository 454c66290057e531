import type { ReactNode } from 'react'
import styles from './help-text.module.css'

interface HelpTextProps {
  text: string
  /** A button that asks the assistant, at the end of the line. */
  guide?: ReactNode
  children: ReactNode
}

/** A line below a failed item: a short explanation, and links or buttons for getting help. */
export function HelpText({ text, guide, children }: HelpTextProps) {
  return (
    <div className={styles.help}>
      <p>
        {text} <span className={styles.ways}>{children}</span>
      </p>
      {guide}
    </div>
  )
}
