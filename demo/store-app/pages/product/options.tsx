import type { CSSProperties } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { ensureReadableColor } from '../../look/palette'
import { parseChoice, parseColorString, parseNumber } from '../../look/saved-values'
import { px, toRem } from '../../look/typography'
import { Icon } from '../../parts/icon'
import type { Product } from '../../service'
import css from './options.module.css'
import type { SelectedOptions } from './purchase'

interface OptionsProps {
  product: Product
  choice: SelectedOptions
  onChange: (choice: SelectedOptions) => void
  look?: JsonRecord
}

const OPTION_STYLES = ['chips', 'buttons', 'swatches', 'dropdown'] as const

/** The selectors for a product's options, such as size and colour. Only colours can be shown as swatches. */
export function Options({ product, choice, onChange, look = {} }: OptionsProps) {
  const { texts } = useApp()
  const style = parseChoice(look.style, OPTION_STYLES) ?? 'chips'
  return product.attributes.map(({ name, options, colors }) => {
    const kind = style === 'swatches' && !colors ? 'chips' : style
    const selectOption = (option: string) => onChange({ ...choice, [name]: option })
    return (
      <fieldset key={name} className={css.options} data-style={kind} style={createOptionStyle(look)}>
        {look.showLabel !== false && (
          <legend>
            {name}
            {kind === 'swatches' && look.showSelected !== false && (
              <span>
                {texts('product.selected')}: {choice[name]}
              </span>
            )}
          </legend>
        )}
        {kind === 'dropdown' ? (
          <span className={css.field}>
            <select aria-label={name} value={choice[name]} onChange={({ target }) => selectOption(target.value)}>
              {options.map((option) => (
                <option key={option}>{option}</option>
              ))}
            </select>
            <Icon name="chevron-down" size={16} />
          </span>
        ) : (
          options.map((option) => (
            <button
              key={option}
              type="button"
              aria-pressed={choice[name] === option}
              aria-label={option}
              style={kind === 'swatches' ? { backgroundColor: colors?.[option] } : undefined}
              onClick={() => selectOption(option)}
            >
              {kind !== 'swatches' && option}
            </button>
          ))
        )}
      </fieldset>
    )
  })
}

const SWATCH_RADII = { circle: '50%', square: '0', rounded: '28%' }

function createOptionStyle(look: JsonRecord): CSSProperties {
  const fill = parseColorString(look.backgroundColor)
  const selectedFill = parseColorString(look.selectedBackgroundColor)
  return {
    '--gap': px(parseNumber(look.gap)),
    '--round': px(parseNumber(look.radius)),
    '--line': px(parseNumber(look.borderWidth)),
    '--side': px(parseNumber(look.paddingX)),
    '--above': px(parseNumber(look.paddingY)),
    '--letters': toRem(parseNumber(look.fontSize)),
    '--fill': fill,
    '--ink': ensureReadableColor(parseColorString(look.textColor), fill),
    '--edge-color': parseColorString(look.borderColor),
    '--chosen': selectedFill,
    '--on-chosen': ensureReadableColor(parseColorString(look.selectedTextColor), selectedFill),
    '--chosen-edge': parseColorString(look.selectedBorderColor),
    '--swatch': px(parseNumber(look.swatchSize)),
    '--swatch-shape': SWATCH_RADII[parseChoice(look.swatchShape, ['circle', 'square', 'rounded']) ?? 'circle'],
  } as CSSProperties
}
