import type { CSSProperties, InputHTMLAttributes } from 'react'
import css from './field.module.css'

interface FieldProps extends Omit<InputHTMLAttributes<HTMLInputElement>, 'onChange'> {
  label: string
  onChange: (value: string) => void
  style?: CSSProperties
}

export function Field({ label, onChange, style, ...rest }: FieldProps) {
  return (
    <label className={css.field}>
      <span>{label}</span>
      <input {...rest} aria-label={label} style={style} onChange={({ target }) => onChange(target.value)} />
    </label>
  )
}
