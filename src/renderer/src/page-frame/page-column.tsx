import type { ReactNode } from 'react'
import styles from './page-column.module.css'

interface PageColumnProps {
  /** The subject of the page, above its heading. */
  label: string
  title: string
  /** One sentence or two under the heading. */
  text?: ReactNode
  /** The current state, at the end of the heading's line. */
  state?: ReactNode
  /** For images, which use all the space they get. */
  isWide?: boolean
  children?: ReactNode
}

/** The column of cards that a page is made of, under the page's heading. */
export function PageColumn({ label, title, text, state, isWide, children }: PageColumnProps) {
  return (
    <div className={styles.column} data-wide={isWide || undefined}>
      <header>
        <p>{label}</p>
        <h1>{title}</h1>
        {state && <span className={styles.state}>{state}</span>}
        {text && <div>{text}</div>}
      </header>
      {children}
    </div>
  )
}
