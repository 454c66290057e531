import type { CSSProperties, ReactNode } from 'react'
import { t } from '#i18n/translate'
import styles from './figure.module.css'

interface FigureProps {
  label: string
  /** Null while it is loading. */
  value: string | null
  hint?: string | false
}

/** A single number, large enough to be read in passing. */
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

/** Figures side by side; in a narrow window there are `perRow` of them in a row. */
export function Figures({ perRow, children }: { perRow: number; children: ReactNode }) {
  return (
    <div className={styles.width}>
      <dl className={styles.figures} style={{ '--per-row': perRow } as CSSProperties}>
        {children}
      </dl>
    </div>
  )
}
