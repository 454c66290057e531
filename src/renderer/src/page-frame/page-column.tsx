import type { ReactNode } from 'react'
import styles from './page-column.module.css'

interface PageColumnProps {
  /** What the page is about, above its heading. */
  label: string
  title: string
  /** One sentence or two under the heading. */
  text?: ReactNode
  children?: ReactNode
}

/** The column of cards that a page is made of, under the page's heading. */
export function PageColumn({ label, title, text, children }: PageColumnProps) {
  return (
    <div className={styles.column}>
      <header>
        <p>{label}</p>
        <h1>{title}</h1>
        {text && <div>{text}</div>}
      </header>
      {children}
    </div>
  )
}
