import { handleRadioKeys } from '#window/controls'
import styles from './pill-radio-group.module.css'

interface PillRadioGroupProps<Id extends string | number | null> {
  /** The accessible name of the group. */
  label: string
  options: readonly { id: Id; label: string; hint?: string }[]
  value: Id
  onChange: (id: Id) => void
}

/** Radio buttons in the shape of pills, for a few short options. */
export function PillRadioGroup<Id extends string | number | null>(props: PillRadioGroupProps<Id>) {
  const { label, options, value, onChange } = props
  return (
    <div role="radiogroup" aria-label={label} className={styles.choice} onKeyDown={handleRadioKeys}>
      {options.map((option) => (
        // biome-ignore lint/a11y/useSemanticElements: a button looks the same on every system
        <button
          key={option.id}
          type="button"
          role="radio"
          aria-checked={option.id === value}
          title={option.hint || undefined}
          onClick={() => onChange(option.id)}
        >
          {option.label}
        </button>
      ))}
    </div>
  )
}
