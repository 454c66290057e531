import { filterRecords, findFirstText, parseColorString, parseNumber } from '../look/saved-values'
import { toRem } from '../look/typography'
import { useSurfaceStyle } from '../look/use-surface'
import { EmptySectionHint } from '../parts/hint'
import { Icon } from '../parts/icon'
import css from './info-strip.module.css'
import type { SectionProps } from './section-context'

export function InfoStrip({ data }: SectionProps) {
  const getSurfaceStyle = useSurfaceStyle()
  const items = filterRecords(data.items).filter(({ text, title }) => findFirstText(text, title))
  if (items.length === 0)
    return (
      <EmptySectionHint icon="checkmark-done-outline" text="Your promises will stand here, such as free returns." />
    )
  return (
    <ul
      className={css.strip}
      style={{
        ...getSurfaceStyle(data.backgroundColor, data.textColor),
        fontSize: toRem(parseNumber(data.textSize, 8, 18)),
      }}
    >
      {items.map((item, index) => (
        <li key={index}>
          <Icon
            name={findFirstText(item.icon, 'information-circle-outline')}
            size={parseNumber(data.iconSize, 12, 36) ?? 22}
            color={parseColorString(data.iconColor) ?? 'var(--primary)'}
          />
          {findFirstText(item.text, item.title)}
        </li>
      ))}
    </ul>
  )
}
