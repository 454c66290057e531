import type { ReactNode } from 'react'
import styles from './pill.module.css'

/** The colour of a state: good, in progress, needs attention, neutral or failed. */
export type StatusTone = 'ok' | 'busy' | 'warn' | 'muted' | 'bad'

/** Shows the current state of an item, in a word or two. */
export function Pill({ tone = 'muted', children }: { tone?: StatusTone; children: ReactNode }) {
  return (
    <span className={styles.pill} data-tone={tone}>
      <StatusDot tone={tone} />
      <span className={styles.words}>{children}</span>
    </span>
  )
}

/** A status dot. Hidden from screen readers, since the text next to it says the same. */
export function StatusDot({ tone = 'muted' }: { tone?: StatusTone }) {
  return <i className={styles.dot} data-tone={tone} aria-hidden="true" />
}
