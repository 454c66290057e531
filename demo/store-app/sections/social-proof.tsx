import { filterRecords, findFirstText, parseColorString, parseNumber, parseText } from '../look/saved-values'
import { toRem } from '../look/typography'
import { useSurfaceStyle } from '../look/use-surface'
import { Icon } from '../parts/icon'
import type { SectionProps } from './section-context'
import css from './social-proof.module.css'

/** Badges that build trust in the store, such as "Secure payment". */
export function SocialProof({ data }: SectionProps) {
  const getSurfaceStyle = useSurfaceStyle()
  const items = filterRecords(data.items).filter(({ title, text }) => findFirstText(title, text))
  if (items.length === 0) return null
  const columns = Math.round(parseNumber(data.columns, 2, 4) ?? 2)
  return (
    <ul className={css.badges} data-narrow={columns > 2 || undefined} style={{ '--columns': columns } as object}>
      {items.map((item, index) => (
        <li
          key={index}
          style={{
            padding: parseNumber(data.padding, 0, 40),
            borderRadius: parseNumber(data.borderRadius, 0, 40),
            borderColor: data.showBorder === false ? 'transparent' : parseColorString(data.borderColor),
            ...getSurfaceStyle(data.backgroundColor),
          }}
        >
          <Icon
            name={findFirstText(item.icon, 'checkmark-circle-outline')}
            size={24}
            color={parseColorString(data.iconColor) ?? 'var(--success-ink)'}
          />
          <strong
            style={{ color: parseColorString(data.textColor), fontSize: toRem(parseNumber(data.titleFontSize, 8, 28)) }}
          >
            {parseText(item.title)}
          </strong>
          <span
            style={{
              color: parseColorString(data.subtitleColor),
              fontSize: toRem(parseNumber(data.subtitleFontSize, 8, 24)),
            }}
          >
            {findFirstText(item.subtitle, item.text)}
          </span>
        </li>
      ))}
    </ul>
  )
}
