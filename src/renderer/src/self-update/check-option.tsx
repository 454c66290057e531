import type { CSSProperties } from 'react'
import styles from './check-option.module.css'

interface CheckOptionProps {
  label: string
  note: string
  checked: boolean
  onChange: (checked: boolean) => void
  style?: CSSProperties
}

/** A yes-or-no choice with a line that explains it. */
export function CheckOption({ label, note, checked, onChange, style }: CheckOptionProps) {
  return (
    <label className={styles.option} style={style}>
      <input type="checkbox" checked={checked} onChange={(event) => onChange(event.target.checked)} />
      <span>
        <strong>{label}</strong>
        <small>{note}</small>
      </span>
    </label>
  )
}
