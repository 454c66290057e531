import type { CSSProperties, InputHTMLAttributes } from 'react'
import css from './field.module.css'

interface FieldProps extends Omit<InputHTMLAttributes<HTMLInputElement>, 'onChange'> {
  label: string
  /** The error message for the value. */
  problem?: string
  onChange: (value: string) => void
  style?: CSSProperties
}

export function Field({ label, problem, onChange, style, ...rest }: FieldProps) {
  return (
    <label className={css.field}>
      <span>{label}</span>
      <input
        {...rest}
        aria-label={label}
        aria-invalid={problem !== undefined}
        style={style}
        onChange={({ target }) => onChange(target.value)}
      />
      {problem && <em role="alert">{problem}</em>}
    </label>
  )
}
