import { type CSSProperties, useState } from 'react'
import { Notice } from '#window/controls'
import styles from './checkbox-option.module.css'

interface CheckboxOptionProps {
  label: string
  note: string
  checked: boolean
  /** Resolves once the choice is saved. If it rejects, the error is shown below the checkbox. */
  onChange: (checked: boolean) => Promise<unknown>
  style?: CSSProperties
}

/** A checkbox with an explanation. Shows the error if the choice can't be saved. */
export function CheckboxOption({ label, note, checked, onChange, style }: CheckboxOptionProps) {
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
