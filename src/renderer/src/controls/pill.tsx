import type { ReactNode } from 'react'
import styles from './pill.module.css'

/** The colour of a state: well, under way, to look at, of no weight, or gone wrong. */
export type Tone = 'ok' | 'busy' | 'warn' | 'muted' | 'bad'

/** The state of something that changes, in a word or two. */
export function Pill({ tone = 'muted', children }: { tone?: Tone; children: ReactNode }) {
  return (
    <span className={styles.pill} data-tone={tone}>
      <StateDot tone={tone} />
      <span className={styles.words}>{children}</span>
    </span>
  )
}

/** Only a mark beside words that say the same. */
export function StateDot({ tone = 'muted' }: { tone?: Tone }) {
  return <i className={styles.dot} data-tone={tone} aria-hidden="true" />
}
