import {
  filterRecords,
  parseChoice,
  parseColorString,
  parseMediaUrl,
  parseNumber,
  parseText,
} from '../look/saved-values'
import { useSurfaceStyle } from '../look/use-surface'
import { EmptySectionHint } from '../parts/hint'
import { Picture } from '../parts/picture'
import { StarRating } from '../parts/rating'
import { ScrollRow } from '../parts/scroll-row'
import type { SectionProps } from './section-context'
import { SectionTitle } from './section-title'
import css from './testimonials.module.css'

const SCROLL_INTERVALS_MS = { slow: 6_500, medium: 4_500, fast: 2_800 }

export function Testimonials({ data }: SectionProps) {
  const getSurfaceStyle = useSurfaceStyle()
  const items = filterRecords(data.items).filter(({ text }) => parseText(text))
  if (items.length === 0) {
    return <EmptySectionHint icon="chatbubble-ellipses-outline" text="Kind words of your customers will stand here." />
  }
  const shape = parseChoice(data.cardShape, ['rectangle', 'circle'])
  const intervalMs = SCROLL_INTERVALS_MS[parseChoice(data.scrollSpeed, ['slow', 'medium', 'fast']) ?? 'medium']
  return (
    <div className={css.section} style={getSurfaceStyle(data.backgroundColor)}>
      <SectionTitle text={data.title} />
      <ScrollRow className={css.row} autoMs={data.autoScroll === false || items.length < 2 ? undefined : intervalMs}>
        {items.map((item, index) => (
          <figure
            key={index}
            className={css.card}
            data-single={items.length === 1 || undefined}
            data-shape={shape}
            style={{
              ...getSurfaceStyle(data.cardBackgroundColor, data.textColor),
              borderRadius: shape === 'circle' ? undefined : parseNumber(data.cardRadius, 0, 40),
            }}
          >
            <StarRating
              rating={parseNumber(item.rating, 1, 5) ?? 5}
              color={parseColorString(data.starColor) ?? 'var(--accent)'}
            />
            <blockquote>{parseText(item.text)}</blockquote>
            <figcaption>
              {data.showAvatar !== false && <Avatar picture={parseMediaUrl(item.avatar)} name={parseText(item.name)} />}
              <span>
                {parseText(item.name)}
                <small style={{ color: parseColorString(data.mutedColor) }}>{parseText(item.subtitle)}</small>
              </span>
            </figcaption>
          </figure>
        ))}
      </ScrollRow>
    </div>
  )
}

const Avatar = ({ picture, name }: { picture: string | undefined; name: string }) =>
  picture ? <Picture src={picture} className={css.avatar} /> : <i className={css.avatar}>{name.charAt(0)}</i>
