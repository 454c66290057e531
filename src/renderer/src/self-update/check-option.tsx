import { type CSSProperties, useState } from 'react'
import { Notice } from '../controls'
import styles from './check-option.module.css'

interface CheckOptionProps {
  label: string
  note: string
  checked: boolean
  /** Settled once the choice is kept. */
  onChange: (checked: boolean) => Promise<unknown>
  style?: CSSProperties
}

/** A yes-or-no choice with a line that explains it, and one that says why it could not be kept. */
export function CheckOption({ label, note, checked, onChange, style }: CheckOptionProps) {
  const [error, setError] = useState<string | null>(null)

  function change(on: boolean) {
    setError(null)
    onChange(on).catch(({ message }: Error) => setError(message))
  }

  return (
    <div className={styles.field} style={style}>
      <label className={styles.option}>
        <input type="checkbox" checked={checked} onChange={(event) => change(event.target.checked)} />
        <span>
          <strong>{label}</strong>
          <small>{note}</small>
        </span>
      </label>
      {error !== null && <Notice tone="error">{error}</Notice>}
    </div>
  )
}
