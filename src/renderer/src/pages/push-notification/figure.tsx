import type { CSSProperties, ReactNode } from 'react'
import { t } from '#i18n/translate'
import styles from './figure.module.css'

interface FigureProps {
  label: string
  /** Null while loading. */
  value: string | null
  hint?: string | false
}

/** A key figure with its label, in large type. */
export function Figure({ label, value, hint }: FigureProps) {
  return (
    <div className={styles.figure}>
      <dt>{label}</dt>
      <dd>
        {value === null ? <i role="img" aria-label={t('Loading…')} /> : <strong>{value}</strong>}
        {hint && <span>{hint}</span>}
      </dd>
    </div>
  )
}

/** Lays out key figures side by side; in a narrow window, with `perRow` in each row. */
export function FigureGrid({ perRow, children }: { perRow: number; children: ReactNode }) {
  return (
    <div className={styles.width}>
      <dl className={styles.figures} style={{ '--per-row': perRow } as CSSProperties}>
        {children}
      </dl>
    </div>
  )
}
