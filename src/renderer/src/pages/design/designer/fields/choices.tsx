import { t } from '#i18n/translate'
import type { FieldOption, OptionValue } from '#shared/designer/fields'
import { handleRadioKeys, Select } from '#window/controls'
import styles from './choices.module.css'
import type { ControlProps } from './control-props'
import shared from './fields.module.css'
import { useGroupLabelProps, useLabelProps } from './row'

interface ChoiceProps<Value extends OptionValue> extends ControlProps<unknown, Value> {
  /** Labels are in English, and translated when rendered. */
  options: readonly (FieldOption & { value: Value })[]
}

interface SegmentedProps<Value extends OptionValue> extends ChoiceProps<Value> {
  /** The number of columns of a grid layout, for options that don't fit on one line. */
  columns?: number
}

/** A segmented control for a few short options. `onChange` is also called when the selected option is clicked again. */
export function Segmented<Value extends OptionValue>(props: SegmentedProps<Value>) {
  const { value, options, onChange, disabled, label, columns } = props
  const labelProps = useGroupLabelProps(label)
  const selectedIndex = options.findIndex((option) => option.value === value)
  return (
    <div
      role="radiogroup"
      {...labelProps}
      // "Left" and "Right" refer to the store's app, so keep their order even if the window is right-to-left.
      dir={options.some(({ value }) => value === 'left') ? 'ltr' : undefined}
      className={styles.segmented}
      style={columns ? { display: 'grid', gridTemplateColumns: `repeat(${columns}, 1fr)` } : undefined}
      onKeyDown={handleRadioKeys}
    >
      {options.map((option, index) => (
        // biome-ignore lint/a11y/useSemanticElements: a button also reports a click on the selected choice
        <button
          key={String(option.value)}
          type="button"
          role="radio"
          aria-checked={index === selectedIndex}
          tabIndex={index === Math.max(0, selectedIndex) ? 0 : -1}
          disabled={disabled}
          onClick={() => onChange(option.value)}
        >
          {t(option.label)}
        </button>
      ))}
    </div>
  )
}

/** A dropdown for any number of options. A stored value that matches no option is shown as is. */
export function SelectInput<Value extends OptionValue>(props: ChoiceProps<Value>) {
  const { value, options, onChange, disabled, label } = props
  const labelProps = useLabelProps(label)
  const isEmpty = value === undefined || value === null || value === ''
  return (
    <Select
      id={labelProps.id}
      label={label}
      className={shared.wide}
      value={options.findIndex((option) => option.value === value)}
      options={options.map((option, index) => ({ value: index, label: t(option.label) }))}
      placeholder={isEmpty ? t('Choose…') : String(value)}
      disabled={disabled}
      onChange={(index) => {
        const option = options[index]
        if (option) onChange(option.value)
      }}
    />
  )
}
