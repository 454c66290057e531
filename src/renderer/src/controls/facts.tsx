import type { ReactNode } from 'react'
import styles from './facts.module.css'

/** A row of short facts with dots between them, such as "Version 1.2 · 3 days ago". Empty facts are omitted. */
export function FactList({ of: facts }: { of: readonly ReactNode[] }) {
  const visibleFacts = facts.filter((fact) => fact !== null && fact !== undefined && fact !== false && fact !== '')
  return (
    <span className={styles.facts}>
      <span>
        {visibleFacts.map((fact, at) => (
          <span key={at} className={styles.fact}>
            {at > 0 && <span className={styles.dot}> · </span>}
            <bdi>{fact}</bdi>
          </span>
        ))}
      </span>
    </span>
  )
}
