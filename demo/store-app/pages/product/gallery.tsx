import { type CSSProperties, useEffect, useRef, useState } from 'react'
import type { JsonRecord } from '../../../../src/shared/records'
import { choiceOf, colorOf, numberOf, recordOf } from '../../look/settings'
import { Icon } from '../../parts/icon'
import { Picture } from '../../parts/picture'
import { prefersStill, ScrollRow } from '../../parts/scroll-row'
import css from './gallery.module.css'

const STYLES = ['slider', 'autoSlider', 'gallery', 'grid', 'stack', 'fullscreen', 'single'] as const

interface GalleryProps {
  images: readonly { id: string; src: string }[]
  name: string
  look: JsonRecord
}

/** The pictures of a product in the arrangement that the design chose. */
export function Gallery({ images, name, look }: GalleryProps) {
  const style = choiceOf(look.style, STYLES) ?? 'slider'
  const [zoomed, setZoomed] = useState<number | null>(null)
  const tapZooms =
    look.lightbox === true || (look.lightbox !== false && ['fullscreen', 'grid', 'stack'].includes(style))
  const shown = style === 'single' ? images.slice(0, 1) : images
  const ratio = numberOf(look.aspectRatio, 0.5, 2)
  const box: CSSProperties = {
    ...(ratio ? { aspectRatio: ratio } : { height: numberOf(look.height, 160, 640) ?? 340 }),
    borderRadius: numberOf(look.radius, 0, 32),
    backgroundColor: colorOf(look.backgroundColor),
  }
  const picture = (index: number) => (
    <button
      key={shown[index]?.id}
      type="button"
      className={css.picture}
      style={style === 'grid' || style === 'stack' ? box : undefined}
      aria-label={`Picture ${index + 1} of ${name}`}
      onClick={() => tapZooms && setZoomed(index)}
    >
      <Picture src={shown[index]?.src} fit={look.fit === 'contain' ? 'contain' : 'cover'} />
    </button>
  )
  const isSliding = style !== 'grid' && style !== 'stack'
  return (
    <div className={css.gallery} style={{ padding: `0 ${numberOf(look.inset, 0, 32) ?? 0}px` }}>
      {isSliding ? (
        <Slider box={box} count={shown.length} look={look} style={style} thumbnails={shown.map(({ src }) => src)}>
          {picture}
        </Slider>
      ) : (
        <div className={css.tiles} data-style={style} style={{ gap: numberOf(look.gridGap, 0, 16) }}>
          {shown.map((_, index) => picture(index))}
        </div>
      )}
      {zoomed !== null && (
        <button type="button" className={css.viewer} aria-label="Close the picture" onClick={() => setZoomed(null)}>
          <img src={shown[zoomed]?.src} alt={name} />
          <Icon name="close" size={26} />
        </button>
      )}
    </div>
  )
}

interface SliderProps {
  box: CSSProperties
  count: number
  look: JsonRecord
  style: string
  thumbnails: string[]
  children: (index: number) => React.ReactNode
}

function Slider({ box, count, look, style, thumbnails, children }: SliderProps) {
  const place = useRef<HTMLDivElement>(null)
  const [current, setCurrent] = useState(0)
  const [dots, arrows, thumbs] = [recordOf(look.dots), recordOf(look.arrows), recordOf(look.thumbnails)]
  const row = () => place.current?.firstElementChild as HTMLElement | null | undefined
  const show = (index: number) => {
    const element = row()
    element?.scrollTo({ left: ((index + count) % count) * element.clientWidth, behavior: 'smooth' })
  }
  useEffect(() => {
    const element = row()
    const onScroll = () => element && setCurrent(Math.round(element.scrollLeft / Math.max(element.clientWidth, 1)))
    element?.addEventListener('scroll', onScroll, { passive: true })
    return () => element?.removeEventListener('scroll', onScroll)
  })
  const everyMs = style === 'autoSlider' && count > 1 ? (numberOf(look.intervalMs, 1_500, 15_000) ?? 4_000) : 0
  useEffect(() => {
    if (!everyMs || prefersStill()) return
    const timer = setInterval(() => !place.current?.matches(':hover, :active') && show(current + 1), everyMs)
    return () => clearInterval(timer)
  })
  const hasDots = style !== 'gallery' && count > 1 && dots.show !== false && look.dots !== false
  return (
    <>
      <div ref={place} className={css.window} style={box}>
        <ScrollRow className={css.slides} isPaged>
          {thumbnails.map((_, index) => children(index))}
        </ScrollRow>
        {(arrows.show === true || look.arrows === true) && count > 1 && (
          <>
            <button type="button" className={css.arrow} aria-label="Previous picture" onClick={() => show(current - 1)}>
              <Icon name="chevron-back" size={20} />
            </button>
            <button type="button" className={css.arrow} aria-label="Next picture" onClick={() => show(current + 1)}>
              <Icon name="chevron-forward" size={20} />
            </button>
          </>
        )}
        {look.counter === true && (
          <span className={css.counter}>
            {current + 1} / {count}
          </span>
        )}
        {hasDots && (
          <span className={css.dots} style={{ backgroundColor: colorOf(dots.backgroundColor) }}>
            {thumbnails.map((src, index) => (
              <i
                key={src}
                data-current={index === current || undefined}
                style={{ backgroundColor: colorOf(index === current ? dots.activeColor : dots.color) }}
              />
            ))}
          </span>
        )}
      </div>
      {style === 'gallery' && count > 1 && (
        <div className={css.thumbs} style={{ gap: numberOf(thumbs.gap, 0, 16) }}>
          {thumbnails.map((src, index) => (
            <button
              key={src}
              type="button"
              aria-label={`Show picture ${index + 1}`}
              aria-current={index === current || undefined}
              style={{ width: numberOf(thumbs.size, 36, 96), borderRadius: numberOf(thumbs.radius, 0, 32) }}
              onClick={() => show(index)}
            >
              <Picture src={src} />
            </button>
          ))}
        </div>
      )}
    </>
  )
}
