import styles from './switch.module.css'

interface SwitchProps {
  on: boolean
  onChange: (on: boolean) => void
  /** The accessible name, unless a `label` element provides it through `id`. */
  label?: string
  id?: string
  disabled?: boolean
}

export function Switch({ on, onChange, label, id, disabled }: SwitchProps) {
  return (
    <button
      type="button"
      role="switch"
      id={id}
      className={styles.switch}
      aria-checked={on}
      aria-label={label}
      disabled={disabled}
      onClick={() => onChange(!on)}
    />
  )
}
