import type { ReactNode } from 'react'
import styles from './badge.module.css'

interface BadgeProps {
  tone?: 'plain' | 'brand' | 'ok' | 'warn' | 'bad'
  /** What the words mean, for who rests on them. */
  title?: string
  children: ReactNode
}

/** The kind of something in a word or two. What it is just now stands in a `Pill`. */
export function Badge({ tone = 'plain', title, children }: BadgeProps) {
  return (
    <span className={styles.badge} data-tone={tone} title={title}>
      {children}
    </span>
  )
}
