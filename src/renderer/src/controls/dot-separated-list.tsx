import type { ReactNode } from 'react'
import styles from './dot-separated-list.module.css'

/** A row of short facts with dots between them, such as "Version 1.2 · 3 days ago". Empty facts are omitted. */
export function DotSeparatedList({ items }: { items: readonly ReactNode[] }) {
  const visibleFacts = items.filter((item) => item !== null && item !== undefined && item !== false && item !== '')
  return (
    <span className={styles.facts}>
      <span>
        {visibleFacts.map((item, index) => (
          <span key={index} className={styles.fact}>
            {index > 0 && <span className={styles.dot}> · </span>}
            <bdi>{item}</bdi>
          </span>
        ))}
      </span>
    </span>
  )
}
