import type { ReactElement } from 'react'
import { t } from '#i18n/translate'
import { humanize, type OptionField } from '#shared/design-options'
import { isRecord, type JsonRecord, stringOrEmpty } from '#shared/records'
import { handleRadioKeys } from '#window/controls'
import {
  ColorInput,
  CommitText,
  type FieldContext,
  NumberInput,
  Segmented,
  SelectInput,
  Toggle,
  useGroupLabelProps,
} from '../fields'
import { choicePreview } from './choice-preview'
import { JsonBox } from './json-box'
import styles from './option-control.module.css'

/** Props that all options of a form share. */
interface OptionForm {
  featureId: string
  scope: string | undefined
  /** Whether an option can be removed, so that its default applies again. */
  canReset: boolean
  context: FieldContext
  onChange: (keys: readonly string[], value: unknown) => void
}

export interface OptionProps<Node> {
  node: Node
  value: unknown
  /** The option's path in the form. The last key is the option's name. */
  keys: readonly string[]
  form: OptionForm
}

export function OptionControl({ node, value, keys, form }: OptionProps<OptionField>): ReactElement {
  const { context, canReset } = form
  const { disabled, themeColors } = context
  const onChange = (next: unknown) => form.onChange(keys, next)
  /** Emptying the text resets the option, if the form allows that. */
  function onText(text: string) {
    if (text !== '') onChange(text)
    else if (canReset) onChange(null)
  }

  switch (node.t) {
    case 'bool':
      return <Toggle value={value === true} disabled={disabled} onChange={onChange} />
    case 'num': {
      const { min, max, int } = node
      const step = int || max - min > 2 ? 1 : 0.05
      const onNumber = (number: number | null) => onChange(int && number !== null ? Math.round(number) : number)
      return <NumberInput min={min} max={max} step={step} value={value} disabled={disabled} onChange={onNumber} />
    }
    case 'enum': {
      const option = [form.featureId, ...keys].join('.')
      const choice = stringOrEmpty(value)
      return <Choice option={option} values={node.values} value={choice} disabled={disabled} onChange={onChange} />
    }
    case 'color':
      return isRecord(value) ? (
        <ColorPair
          pair={value}
          disabled={disabled}
          onChange={(side, color) => form.onChange([...keys, side], color || null)}
        />
      ) : (
        <ColorInput
          value={stringOrEmpty(value)}
          themeColor={themeColors.primary}
          disabled={disabled}
          onChange={onText}
        />
      )
    case 'text':
      return <CommitText value={stringOrEmpty(value)} disabled={disabled} onCommit={onText} />
    case 'link':
      return (
        <CommitText
          type="url"
          placeholder="https://…"
          value={stringOrEmpty(value)}
          disabled={disabled}
          onCommit={onText}
        />
      )
    case 'json':
      return <JsonBox doc={node.doc} value={value} disabled={disabled} onChange={onChange} />
  }
}

/** Maximum total length of four labels that fit on one line of the panel, in characters. */
const MAX_LINE_LENGTH = 30

interface ChoiceProps {
  /** The feature's id and the option's path, joined by dots, such as "tabBar.style". */
  option: string
  values: readonly string[]
  value: string
  disabled: boolean
  onChange: (value: unknown) => void
}

function Choice({ option, values, value, disabled, onChange }: ChoiceProps) {
  const labelProps = useGroupLabelProps()
  const preview = choicePreview(option)
  const options = values.map((choice) => ({ value: choice, label: humanize(choice) }))
  if (!preview) {
    const choices = { value, options, disabled, onChange }
    if (options.length > 4 || options.some(({ label }) => label.length > 12)) return <SelectInput {...choices} />
    // Arrange four long labels in two columns. Otherwise, the last one would be alone on the second line.
    const isTwoByTwo = options.length === 4 && options.map(({ label }) => t(label)).join('').length > MAX_LINE_LENGTH
    return <Segmented {...choices} columns={isTwoByTwo ? 2 : undefined} />
  }
  const selectedIndex = values.indexOf(value)
  return (
    <div role="radiogroup" {...labelProps} className={styles.tiles} onKeyDown={handleRadioKeys}>
      {options.map((choice, index) => (
        // biome-ignore lint/a11y/useSemanticElements: the same keys and styles as all other choices here
        <button
          key={choice.value}
          type="button"
          role="radio"
          aria-checked={index === selectedIndex}
          tabIndex={index === Math.max(0, selectedIndex) ? 0 : -1}
          disabled={disabled}
          onClick={() => onChange(choice.value)}
        >
          {preview(choice.value)}
          {t(choice.label)}
        </button>
      ))}
    </div>
  )
}

interface ColorPairProps {
  pair: JsonRecord
  disabled: boolean
  onChange: (side: string, color: string) => void
}

/** Edits a colour for light mode and one for dark mode. */
function ColorPair({ pair, disabled, onChange }: ColorPairProps) {
  return (
    <div className={styles.pair}>
      {[
        { side: 'light', label: t('Light') },
        { side: 'dark', label: t('Dark') },
      ].map(({ side, label }) => (
        <div key={side}>
          <span>{label}</span>
          <ColorInput
            label={label}
            value={stringOrEmpty(pair[side])}
            disabled={disabled}
            onChange={(color) => onChange(side, color)}
          />
        </div>
      ))}
    </div>
  )
}
