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
  const saved = (stops.length > 0 ? stops.map(({ color }) => color) : listOrEmpty(value.colors)).map(stringOrEmpty)
  const [colors, setColors] = useKeyedDraft(id, saved.length < 2 ? [...saved, '', ''].slice(0, 2) : saved)
  const getColorLabel = (index: number) => `${t('Colour')} ${index + 1}`
  const isIncomplete = colors.filter((color) => color !== '').length === 1

  function change(next: string[]) {
    setColors(() => next)
    const filled = next.filter((color) => color !== '')
    if (filled.length === 0) return onChange(null)
    // A gradient needs two colours, so wait for the second.
    if (filled.length === 1) return
    const { stops: _, colors: __, ...others } = value
    const recoloredStops = { stops: stops.map((stop, index) => ({ ...stop, color: filled[index] })) }
    onChange({ ...others, ...(filled.length === stops.length ? recoloredStops : { colors: filled }) })
  }

  return (
    <div className={styles.pair}>
      {colors.map((color, index) => (
        <ColorInput
          key={index}
          label={getColorLabel(index)}
          value={color}
          disabled={disabled}
          onChange={(next) => change(colors.with(index, next))}
        />
      ))}
      {colors.length < maxColors && !colors.includes('') && !disabled && (
        <Button size="small" icon="plus" onClick={() => setColors((now) => [...now, ''])}>
          {t('Add')}
        </Button>
      )}
      {isIncomplete && <MissingSettingNote setting={getColorLabel(colors.indexOf(''))} />}
    </div>
  )
}
