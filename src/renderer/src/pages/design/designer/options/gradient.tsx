import { t } from '#i18n/translate'
import { filterRecords, type JsonRecord, listOrEmpty, stringOrEmpty } from '#shared/records'
import { Button } from '#window/controls'
import { ColorInput } from '../fields'
import { MissingSettingNote } from './missing-setting-note'
import styles from './option-control.module.css'
import { useKeyedDraft } from './use-draft'

interface GradientProps {
  id: string
  maxColors: number
  value: JsonRecord
  disabled: boolean
  onChange: (value: JsonRecord | null) => void
}

/** Edits the colours of a gradient. Keeps its direction, and its positions if the number of colours is the same. */
export function GradientInput({ id, maxColors, value, disabled, onChange }: GradientProps) {
  const stops = filterRecords(value.stops)
  const savedColors = stops.length > 0 ? stops.map(({ color }) => color) : listOrEmpty(value.colors)
  const [colors, setColors] = useKeyedDraft(id, fillUpToTwo(savedColors.map(stringOrEmpty)))
  const getColorLabel = (index: number) => `${t('Colour')} ${index + 1}`
  const isIncomplete = colors.filter((color) => color !== '').length === 1

  function changeColors(newColors: string[]) {
    setColors(() => newColors)
    const filled = newColors.filter((color) => color !== '')
    if (filled.length === 0) return onChange(null)
    // A gradient needs two colours, so wait for the second.
    if (filled.length === 1) return
    const { stops: _, colors: __, ...others } = value
    if (filled.length === stops.length) {
      onChange({ ...others, stops: stops.map((stop, index) => ({ ...stop, color: filled[index] })) })
    } else onChange({ ...others, colors: filled })
  }

  return (
    <div className={styles.pair}>
      {colors.map((color, index) => (
        <ColorInput
          key={index}
          label={getColorLabel(index)}
          value={color}
          disabled={disabled}
          onChange={(next) => changeColors(colors.with(index, next))}
        />
      ))}
      {colors.length < maxColors && !colors.includes('') && !disabled && (
        <Button size="small" icon="plus" onClick={() => setColors((current) => [...current, ''])}>
          {t('Add')}
        </Button>
      )}
      {isIncomplete && <MissingSettingNote setting={getColorLabel(colors.indexOf(''))} />}
    </div>
  )
}

/** Adds empty colours until there are two, which a gradient needs. */
function fillUpToTwo(colors: readonly string[]): string[] {
  const [first = '', second = '', ...others] = colors
  return [first, second, ...others]
}
