import { useState } from 'react'
import { isNumber } from '#shared/designer/values'
import { t } from '../../../../i18n/translate'
import type { ControlProps } from './control-props'
import styles from './number-input.module.css'
import { useName } from './row'

interface NumberInputProps extends ControlProps<unknown, number | null> {
  min?: number
  max?: number
  step?: number
  unit?: string
  /** An empty box is told as null; without this it stands for the least number. */
  nullable?: boolean
}

/** A slider for the hand and a box for the exact number. What is typed is told as typed, outside the range too. */
export function NumberInput(props: NumberInputProps) {
  const { value, onChange, min = 0, max = 100, step = 1, unit, nullable = false, disabled, label } = props
  const name = useName(label)
  const [typed, setTyped] = useState<string | null>(null)
  const number = isNumber(value) ? value : null
  // A saved number outside the range is shown where it is.
  const least = Math.min(min, number ?? min)
  const most = Math.max(max, number ?? max)

  function type(text: string, isHalfWritten: boolean) {
    setTyped(text)
    if (text !== '') onChange(Number(text))
    else if (!isHalfWritten) onChange(nullable ? null : least)
  }

  return (
    <div className={styles.number}>
      <input
        type="range"
        tabIndex={-1}
        aria-hidden="true"
        min={least}
        max={most}
        step={step}
        value={number ?? least}
        data-empty={number === null || undefined}
        disabled={disabled}
        onChange={(event) => onChange(event.target.valueAsNumber)}
      />
      <span className={styles.numberBox}>
        <input
          {...name}
          type="number"
          inputMode="decimal"
          step={step}
          placeholder={nullable && !unit ? t('All') : undefined}
          value={typed ?? number ?? ''}
          disabled={disabled}
          onChange={({ target }) => type(target.value, target.validity.badInput)}
          onBlur={() => setTyped(null)}
          // Scrolling the form must not turn the number under the pointer.
          onWheel={(event) => event.currentTarget.blur()}
        />
        {unit && <span aria-hidden="true">{unit}</span>}
      </span>
    </div>
  )
}
