import type { CSSProperties, ReactNode } from 'react'
import styles from './card.module.css'

interface CardProps {
  /** The subject of the card, in small print above a title that describes its state. */
  label?: string
  title?: string
  /** Shown next to the title. */
  badge?: ReactNode
  /** A line of text below the title. */
  text?: string
  /** Shown at the end of the title row. */
  action?: ReactNode
  /** The button for help from the assistant, at the very end of the title row. */
  guide?: ReactNode
  style?: CSSProperties
  children?: ReactNode
}

export function Card({ label, title, badge, text, action, guide, style, children }: CardProps) {
  return (
    <section className={styles.card} style={style}>
      {(title || action || guide) && (
        <header>
          <div>
            {label && <p className={styles.label}>{label}</p>}
            {title && (
              <div className={styles.title}>
                <h2>{title}</h2>
                {badge}
              </div>
            )}
            {text && <p>{text}</p>}
          </div>
          {action && <div className={styles.action}>{action}</div>}
          {guide && <div className={styles.guide}>{guide}</div>}
        </header>
      )}
      {children}
    </section>
  )
}

/** A row of a card: a label with an optional hint, and a control at the end. */
export function CardRow({ label, hint, children }: { label: ReactNode; hint?: ReactNode; children?: ReactNode }) {
  return (
    <div className={styles.row}>
      <div className={styles.rowText}>
        <div>{label}</div>
        {hint && <p>{hint}</p>}
      </div>
      {children}
    </div>
  )
}
