import { choiceOf, colorOf, mediaOf, numberOf, recordsIn, textOf } from '../look/saved-values'
import { useSurface } from '../look/use-surface'
import { Hint } from '../parts/hint'
import { Picture } from '../parts/picture'
import { Stars } from '../parts/rating'
import { ScrollRow } from '../parts/scroll-row'
import type { SectionProps } from './section-context'
import { SectionTitle } from './section-title'
import css from './testimonials.module.css'

const SPEEDS = { slow: 6_500, medium: 4_500, fast: 2_800 }

export function Testimonials({ data }: SectionProps) {
  const surface = useSurface()
  const items = recordsIn(data.items).filter(({ text }) => textOf(text))
  if (items.length === 0) {
    return <Hint icon="chatbubble-ellipses-outline" text="Kind words of your customers will stand here." />
  }
  const shape = choiceOf(data.cardShape, ['rectangle', 'circle'])
  const speed = SPEEDS[choiceOf(data.scrollSpeed, ['slow', 'medium', 'fast']) ?? 'medium']
  return (
    <div className={css.section} style={surface(data.backgroundColor)}>
      <SectionTitle text={data.title} />
      <ScrollRow className={css.row} autoMs={data.autoScroll === false || items.length < 2 ? undefined : speed}>
        {items.map((item, index) => (
          <figure
            key={index}
            className={css.card}
            data-single={items.length === 1 || undefined}
            data-shape={shape}
            style={{
              ...surface(data.cardBackgroundColor, data.textColor),
              borderRadius: shape === 'circle' ? undefined : numberOf(data.cardRadius, 0, 40),
            }}
          >
            <Stars rating={numberOf(item.rating, 1, 5) ?? 5} color={colorOf(data.starColor) ?? 'var(--accent)'} />
            <blockquote>{textOf(item.text)}</blockquote>
            <figcaption>
              {data.showAvatar !== false && <Avatar picture={mediaOf(item.avatar)} name={textOf(item.name)} />}
              <span>
                {textOf(item.name)}
                <small style={{ color: colorOf(data.mutedColor) }}>{textOf(item.subtitle)}</small>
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
