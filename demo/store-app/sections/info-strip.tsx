import { colorOf, firstText, numberOf, recordsIn } from '../look/saved-values'
import { rem } from '../look/typography'
import { useSurface } from '../look/use-surface'
import { Hint } from '../parts/hint'
import { Icon } from '../parts/icon'
import css from './info-strip.module.css'
import type { SectionProps } from './section-context'

export function InfoStrip({ data }: SectionProps) {
  const surface = useSurface()
  const items = recordsIn(data.items).filter(({ text, title }) => firstText(text, title))
  if (items.length === 0)
    return <Hint icon="checkmark-done-outline" text="Your promises will stand here, such as free returns." />
  return (
    <ul
      className={css.strip}
      style={{
        ...surface(data.backgroundColor, data.textColor),
        fontSize: rem(numberOf(data.textSize, 8, 18)),
      }}
    >
      {items.map((item, index) => (
        <li key={index}>
          <Icon
            name={firstText(item.icon, 'information-circle-outline')}
            size={numberOf(data.iconSize, 12, 36) ?? 22}
            color={colorOf(data.iconColor) ?? 'var(--primary)'}
          />
          {firstText(item.text, item.title)}
        </li>
      ))}
    </ul>
  )
}
