import type { ReactNode } from 'react'
import styles from './badge.module.css'

interface BadgeProps {
  tone?: 'plain' | 'brand' | 'ok' | 'warn' | 'bad'
  /** A tooltip that explains the badge. */
  title?: string
  children: ReactNode
}

/** A label for the kind of something, in a word or two. For its current state there is `Pill`. */
export function Badge({ tone = 'plain', title, children }: BadgeProps) {
  return (
    <span className={styles.badge} data-tone={tone} title={title}>
      {children}
    </span>
  )
}
