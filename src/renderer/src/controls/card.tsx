import type { CSSProperties, ReactNode } from 'react'
import styles from './card.module.css'

interface CardProps {
  /** The subject of the card, in small letters above a title that tells its state. */
  label?: string
  title?: string
  /** Shown beside the title. */
  badge?: ReactNode
  /** One line under the title. */
  text?: string
  /** Shown at the end of the title's line. */
  action?: ReactNode
  /** The button to ask the assistant, at the very end. */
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

/** One line of a card: what it is about, and its control at the end. */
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
