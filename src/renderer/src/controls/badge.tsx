import type { ReactNode } from 'react'
import styles from './badge.module.css'

interface BadgeProps {
  tone?: 'plain' | 'brand' | 'ok' | 'warn' | 'bad'
  children: ReactNode
}

/** Labels an item with its kind, in a word or two. For its current state, use `Pill`. */
export function Badge({ tone = 'plain', children }: BadgeProps) {
  return (
    <span className={styles.badge} data-tone={tone}>
      {children}
    </span>
  )
}
