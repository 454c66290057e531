import { type KeyboardEvent, useState } from 'react'
import { t } from '#i18n/translate'
import { clamp, isFiniteNumber } from '#shared/designer/values'
import { parseLocalizedNumber } from '#shared/localized-number'
import { decimalSeparator } from '../../../../computer'
import type { ControlProps } from './control-props'
import styles from './number-input.module.css'
import { useLabelProps } from './row'

interface NumberInputProps extends ControlProps<unknown, number | null> {
  min?: number
  max?: number
  step?: number
  unit?: string
  /** Whether an empty field means null. Otherwise it means the minimum. */
  nullable?: boolean
}

const NUMBER_FORMAT = { useGrouping: false, maximumFractionDigits: 20, numberingSystem: 'latn' }

/** A slider with a text field for the exact number. Typed numbers outside the range are accepted. */
export function NumberInput(props: NumberInputProps) {
  const { value, onChange, min = 0, max = 100, step = 1, unit, nullable = false, disabled, label } = props
  const labelProps = useLabelProps(label)
  const [draft, setDraft] = useState<string | null>(null)
  const number = isFiniteNumber(value) ? value : null
  // Extend the slider's range to include a saved number outside of it.
  const sliderMin = Math.min(min, number ?? min)
  const sliderMax = Math.max(max, number ?? max)

  function changeText(text: string) {
    setDraft(text)
    const parsed = parseLocalizedNumber(text, { point: decimalSeparator })
    if (text.trim() === '') onChange(nullable ? null : sliderMin)
    else if (isFiniteNumber(parsed)) onChange(parsed)
  }

  function handleArrowKeys(event: KeyboardEvent) {
    const direction = { ArrowUp: 1, ArrowDown: -1 }[event.key]
    if (!direction) return
    event.preventDefault()
    setDraft(null)
    const next = (number ?? sliderMin) + direction * step
    // Rounded, because steps of 0.05 add up to 0.15000000000000002.
    onChange(Number(clamp(next, sliderMin, sliderMax).toFixed(4)))
  }

  return (
    <div className={styles.number}>
      <input
        type="range"
        tabIndex={-1}
        aria-hidden="true"
        min={sliderMin}
        max={sliderMax}
        step={step}
        value={number ?? sliderMin}
        data-empty={number === null || undefined}
        disabled={disabled}
        onChange={(event) => onChange(event.target.valueAsNumber)}
      />
      <span className={styles.numberBox}>
        {/* Not `type="number"`, which drops the decimal comma in an English browser: 0,5 would become 5. */}
        <input
          {...labelProps}
          role="spinbutton"
          aria-valuenow={number ?? undefined}
          aria-valuemin={sliderMin}
          aria-valuemax={sliderMax}
          inputMode="decimal"
          autoComplete="off"
          placeholder={nullable ? t('All') : undefined}
          value={draft ?? number?.toLocaleString(undefined, NUMBER_FORMAT) ?? ''}
          disabled={disabled}
          onChange={({ target }) => changeText(target.value)}
          onKeyDown={handleArrowKeys}
          onBlur={() => setDraft(null)}
        />
        {unit && <span aria-hidden="true">{unit}</span>}
      </span>
    </div>
  )
}
