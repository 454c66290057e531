import { useApp } from '../app-context'
import { targetOf } from '../app-routes'
import {
  filterRecords,
  parseChoice,
  parseColorString,
  parseMediaUrl,
  parseNumber,
  recordOrEmpty,
} from '../look/saved-values'
import { EmptySectionHint } from '../parts/hint'
import { Icon } from '../parts/icon'
import { Picture } from '../parts/picture'
import { ScrollRow } from '../parts/scroll-row'
import { useSlides } from '../parts/use-slides'
import css from './banner-carousel.module.css'
import { parseAspectRatio } from './ratio'
import type { SectionProps } from './section-context'

export function BannerCarousel({ data }: SectionProps) {
  const { go, texts } = useApp()
  const slides = filterRecords(data.images).filter((image) => parseMediaUrl(image.src))
  const { box, current, show } = useSlides(slides.length, {
    everyMs: data.autoplay === false ? 0 : (parseNumber(data.interval, 800, 20_000) ?? 3_000),
  })
  const dots = recordOrEmpty(data.dots)
  const dotStyle = data.showDots === false ? 'none' : (parseChoice(dots.style, ['dot', 'line', 'none']) ?? 'dot')
  if (slides.length === 0)
    return <EmptySectionHint icon="images-outline" text="Your banners will slide here. Add the first picture." />
  return (
    <div
      className={css.carousel}
      data-full={isFullWidth(data.fullWidth) || undefined}
      style={{ paddingTop: parseNumber(data.spacingTop, 0, 64), paddingBottom: parseNumber(data.spacingBottom, 0, 64) }}
    >
      <div
        ref={box}
        className={css.window}
        data-shadow={data.shadow === true || undefined}
        style={{ borderRadius: isFullWidth(data.fullWidth) ? 0 : parseNumber(data.radius, 0, 40) }}
      >
        <ScrollRow isPaged>
          {slides.map((slide, index) => (
            <button
              // The key contains the URL, so that the row scrolls back to the start when the first picture changes.
              key={`${index} ${parseMediaUrl(slide.src)}`}
              type="button"
              className={css.slide}
              aria-label={texts('banner.numbered', { number: index + 1 })}
              style={{ aspectRatio: parseAspectRatio(data.aspectRatio) ?? 2 }}
              onClick={() => go(targetOf(slide))}
            >
              <Picture src={parseMediaUrl(slide.src)} className={css.picture} />
            </button>
          ))}
        </ScrollRow>
        {data.arrows === true && slides.length > 1 && (
          <>
            <button
              type="button"
              className={css.arrow}
              aria-label={texts('banner.previous')}
              onClick={() => show(current - 1)}
            >
              <Icon name="chevron-back" size={18} />
            </button>
            <button
              type="button"
              className={css.arrow}
              aria-label={texts('banner.next')}
              onClick={() => show(current + 1)}
            >
              <Icon name="chevron-forward" size={18} />
            </button>
          </>
        )}
      </div>
      {dotStyle !== 'none' && slides.length > 1 && (
        <div className={css.dots} data-style={dotStyle} data-overlay={dots.position === 'overlay' || undefined}>
          {slides.map((_, index) => (
            <i
              key={index}
              data-current={index === current || undefined}
              style={{ background: parseColorString(index === current ? dots.activeColor : dots.inactiveColor) }}
            />
          ))}
        </div>
      )}
    </div>
  )
}

const isFullWidth = (value: unknown) => value === true || value === 'true'
