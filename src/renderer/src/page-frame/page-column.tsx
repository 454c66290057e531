import type { ReactNode } from 'react'
import styles from './page-column.module.css'

interface PageColumnProps {
  /** The subject of the page, in small print above its heading. */
  label?: string
  /** Missing until the page has loaded. */
  title?: string
  /** One or two sentences below the heading. */
  text?: ReactNode
  /** The current state, at the end of the heading's line. */
  state?: ReactNode
  /** Uses the full width of the page, for images. */
  isWide?: boolean
  children?: ReactNode
}

/** The main column of a page: a heading with cards below it. */
export function PageColumn({ label, title, text, state, isWide, children }: PageColumnProps) {
  return (
    <div className={styles.column} data-wide={isWide || undefined}>
      {title && (
        <header>
          <p>{label}</p>
          <h1>{title}</h1>
          {state && <span className={styles.state}>{state}</span>}
          {text && <div>{text}</div>}
        </header>
      )}
      {children}
    </div>
  )
}
