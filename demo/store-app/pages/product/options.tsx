import type { CSSProperties } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { keptReadable } from '../../look/palette'
import { choiceOf, colorOf, numberOf } from '../../look/saved-values'
import { px, rem } from '../../look/typography'
import { Icon } from '../../parts/icon'
import type { Product } from '../../service'
import css from './options.module.css'
import type { Choice } from './purchase'

interface OptionsProps {
  product: Product
  choice: Choice
  onChange: (choice: Choice) => void
  look?: JsonRecord
}

const OPTION_STYLES = ['chips', 'buttons', 'swatches', 'dropdown'] as const

/** The selectors for a product's options, such as size and colour. Only colours can be shown as swatches. */
export function Options({ product, choice, onChange, look = {} }: OptionsProps) {
  const { texts } = useApp()
  const style = choiceOf(look.style, OPTION_STYLES) ?? 'chips'
  return product.attributes.map(({ name, options, colors }) => {
    const kind = style === 'swatches' && !colors ? 'chips' : style
    const choose = (option: string) => onChange({ ...choice, [name]: option })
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
            <select aria-label={name} value={choice[name]} onChange={({ target }) => choose(target.value)}>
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
              onClick={() => choose(option)}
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
  const fill = colorOf(look.backgroundColor)
  const chosen = colorOf(look.selectedBackgroundColor)
  return {
    '--gap': px(numberOf(look.gap)),
    '--round': px(numberOf(look.radius)),
    '--line': px(numberOf(look.borderWidth)),
    '--side': px(numberOf(look.paddingX)),
    '--above': px(numberOf(look.paddingY)),
    '--letters': rem(numberOf(look.fontSize)),
    '--fill': fill,
    '--ink': keptReadable(colorOf(look.textColor), fill),
    '--edge-color': colorOf(look.borderColor),
    '--chosen': chosen,
    '--on-chosen': keptReadable(colorOf(look.selectedTextColor), chosen),
    '--chosen-edge': colorOf(look.selectedBorderColor),
    '--swatch': px(numberOf(look.swatchSize)),
    '--swatch-shape': SWATCH_RADII[choiceOf(look.swatchShape, ['circle', 'square', 'rounded']) ?? 'circle'],
  } as CSSProperties
}
