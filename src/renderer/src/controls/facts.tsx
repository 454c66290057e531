import type { ReactNode } from 'react'
import styles from './facts.module.css'

/** Short facts side by side, with a dot between two on the same line. Missing ones are left out. */
export function Facts({ of: facts }: { of: readonly ReactNode[] }) {
  const known = facts.filter((fact) => fact !== null && fact !== undefined && fact !== false && fact !== '')
  return (
    <span className={styles.facts}>
      <span>
        {known.map((fact, at) => (
          <span key={at} className={styles.fact}>
            {at > 0 && <span className={styles.dot}> · </span>}
            <bdi>{fact}</bdi>
          </span>
        ))}
      </span>
    </span>
  )
}
