import type { JsonRecord } from '#shared/records'
import { ensureReadableColor } from '../../look/palette'
import { filterRecords, parseChoice, parseColorString, parseNumber, parseText } from '../../look/saved-values'
import { useSurfaceStyle } from '../../look/use-surface'
import { Icon } from '../../parts/icon'
import css from './trust-badges.module.css'

/** Short promises with icons, such as "Free returns". */
export function TrustBadges({ look, surfaceColor }: { look: JsonRecord; surfaceColor: unknown }) {
  const getSurfaceStyle = useSurfaceStyle()
  const items = filterRecords(look.items)
    .filter(({ text }) => parseText(text))
    .slice(0, 6)
  if (items.length === 0) return null
  const fill = parseColorString(look.backgroundColor)
  const borderColor = parseColorString(look.borderColor)
  const outerFill = fill ?? parseColorString(surfaceColor)
  const textColor = parseColorString(look.textColor)
  const iconColor = parseColorString(look.iconColor)
  const style = {
    ...getSurfaceStyle(fill, textColor),
    borderColor,
    borderRadius: parseNumber(look.radius),
  }
  return (
    <ul
      className={css.trust}
      data-style={parseChoice(look.style, ['grid', 'list']) ?? 'row'}
      data-boxed={Boolean(fill ?? borderColor) || undefined}
      style={{ color: textColor && ensureReadableColor(textColor, outerFill) }}
    >
      {items.map((item, index) => (
        <li key={index} style={style}>
          <Icon
            name={parseText(item.icon) || 'shield-checkmark-outline'}
            size={parseNumber(look.iconSize) ?? 22}
            color={iconColor ? ensureReadableColor(iconColor, outerFill) : 'var(--success-ink)'}
          />
          {parseText(item.text)}
        </li>
      ))}
    </ul>
  )
}
