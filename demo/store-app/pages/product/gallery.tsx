import { type CSSProperties, type ReactNode, useState } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { parseChoice, parseColorString, parseNumber, recordOrEmpty } from '../../look/saved-values'
import { Icon } from '../../parts/icon'
import { Picture } from '../../parts/picture'
import { ScrollRow } from '../../parts/scroll-row'
import { useSlides } from '../../parts/use-slides'
import css from './gallery.module.css'
import { PictureViewer } from './picture-viewer'

const GALLERY_STYLES = ['slider', 'autoSlider', 'gallery', 'grid', 'stack', 'fullscreen', 'single'] as const
const CORNERS = ['top-left', 'top-right', 'bottom-left', 'bottom-right'] as const
type Corner = (typeof CORNERS)[number]

/** Returns the corner of the picture where the design places an element, such as a badge; undefined if none is set. */
export const parseCorner = (saved: unknown): Corner | undefined => parseChoice(recordOrEmpty(saved).position, CORNERS)

interface GalleryProps {
  images: readonly string[]
  name: string
  look: JsonRecord
  /** Elements over the corners of the picture, such as badges. */
  corners?: Partial<Record<Corner, ReactNode>>
}

/** The picture gallery of a product, in the layout chosen in the design. */
export function ProductGallery({ images, name, look, corners = {} }: GalleryProps) {
  const { design, texts } = useApp()
  const style = parseChoice(look.style, GALLERY_STYLES) ?? 'slider'
  const [zoomed, setZoomed] = useState<number | null>(null)
  const tapZooms = look.lightbox === true || (look.lightbox !== false && /fullscreen|grid|stack/.test(style))
  const shown = style === 'single' ? images.slice(0, 1) : images
  const ratio = parseNumber(look.aspectRatio)
  const fit = parseChoice(look.fit ?? recordOrEmpty(design.cards).imageFit, ['cover', 'contain']) ?? 'contain'
  const box: CSSProperties = {
    ...(ratio ? { aspectRatio: ratio } : { height: parseNumber(look.height) ?? 320 }),
    borderRadius: parseNumber(look.radius),
    backgroundColor: parseColorString(look.backgroundColor),
  }
  const isSliding = style !== 'grid' && style !== 'stack'
  const pictures = shown.map((src, index) => (
    <button
      key={src}
      type="button"
      className={css.picture}
      style={isSliding ? undefined : box}
      aria-label={texts('picture.of', { number: index + 1, name })}
      onClick={() => tapZooms && setZoomed(index)}
    >
      <Picture src={src} fit={fit} />
    </button>
  ))
  const over = CORNERS.map(
    (corner) =>
      corners[corner] && (
        <span key={corner} className={css.corner} data-corner={corner}>
          {corners[corner]}
        </span>
      ),
  )
  return (
    <div className={css.gallery} style={{ '--gallery-inset': `${parseNumber(look.inset) ?? 0}px` } as CSSProperties}>
      {isSliding ? (
        <Slider box={box} images={shown} look={look} style={style} over={over}>
          {pictures}
        </Slider>
      ) : (
        <div className={css.tiles} data-style={style} style={{ gap: parseNumber(look.gridGap) }}>
          {pictures}
          {over}
        </div>
      )}
      {zoomed !== null && (
        <PictureViewer images={shown} name={name} first={zoomed} look={look} onClose={() => setZoomed(null)} />
      )}
    </div>
  )
}

interface SliderProps {
  box: CSSProperties
  images: readonly string[]
  look: JsonRecord
  style: (typeof GALLERY_STYLES)[number]
  /** Elements on top of the pictures that don't scroll with them. */
  over: ReactNode
  children: ReactNode
}

function Slider({ box, images, look, style, over, children }: SliderProps) {
  const { texts } = useApp()
  const runs = style === 'autoSlider'
  const slides = useSlides(images.length, {
    everyMs: runs ? (parseNumber(look.intervalMs) ?? 4_000) : 0,
    loops: runs ? look.loop !== false : look.loop === true,
    pauses: look.pauseOnTouch !== false,
  })
  const thumbs = recordOrEmpty(look.thumbnails)
  const hasSeveral = images.length > 1
  const dots = parseToggle(look.dots, style !== 'gallery' && style !== 'single')
  const dotsPlace = parseChoice(dots.position, ['overlay', 'below', 'top']) ?? 'overlay'
  const arrows = parseToggle(look.arrows, false)
  const marks = dots.show && hasSeveral && <Dots look={dots} position={dotsPlace} count={images.length} {...slides} />
  return (
    <div
      className={css.slider}
      data-thumbs={style === 'gallery' && hasSeveral ? (parseChoice(thumbs.position, ['left']) ?? 'bottom') : undefined}
    >
      {dotsPlace === 'top' && marks}
      <div ref={slides.box} className={css.window} style={box}>
        <ScrollRow className={`${css.slides} ${look.swipe === false ? css.still : ''}`} isPaged>
          {children}
        </ScrollRow>
        {arrows.show && hasSeveral && <Arrows look={arrows} {...slides} />}
        {look.counter === true && (
          <span className={css.counter}>
            {slides.current + 1} / {images.length}
          </span>
        )}
        {dotsPlace === 'overlay' && marks}
        {over}
      </div>
      {dotsPlace === 'below' && marks}
      {style === 'gallery' && hasSeveral && (
        <div className={css.thumbs} style={{ gap: parseNumber(thumbs.gap) ?? 8 }}>
          {images.map((src, index) => (
            <button
              key={src}
              type="button"
              aria-label={texts('picture.show', { number: index + 1 })}
              aria-current={index === slides.current || undefined}
              style={{
                width: parseNumber(thumbs.size) ?? 56,
                borderRadius: parseNumber(thumbs.radius) ?? 8,
                borderColor: index === slides.current ? parseColorString(thumbs.activeColor) : undefined,
              }}
              onClick={() => slides.show(index)}
            >
              <Picture src={src} />
            </button>
          ))}
        </div>
      )}
    </div>
  )
}

/** Parses settings that are saved as a boolean, or as an object with `show` and further details. */
function parseToggle(saved: unknown, fallback: boolean): JsonRecord & { show: boolean } {
  const look = recordOrEmpty(saved)
  const show = typeof saved === 'boolean' ? saved : look.show
  return { ...look, show: typeof show === 'boolean' ? show : fallback }
}

type SlideControls = Pick<ReturnType<typeof useSlides>, 'current' | 'show'>

function Arrows({ look, current, show }: { look: JsonRecord } & SlideControls) {
  const { texts } = useApp()
  const size = parseNumber(look.size) ?? 36
  const style = {
    '--arrow': `${size}px`,
    color: parseColorString(look.color),
    backgroundColor: look.style === 'minimal' ? 'transparent' : parseColorString(look.backgroundColor),
    borderRadius: look.style === 'square' ? 8 : undefined,
  } as CSSProperties
  return [-1, 1].map((step) => (
    <button
      key={step}
      type="button"
      className={css.arrow}
      aria-label={texts(step < 0 ? 'picture.previous' : 'picture.next')}
      style={style}
      onClick={() => show(current + step)}
    >
      <Icon name={step < 0 ? 'chevron-back' : 'chevron-forward'} size={Math.round(size * 0.54)} />
    </button>
  ))
}

interface DotsProps extends SlideControls {
  look: JsonRecord
  position: string
  count: number
}

function Dots({ look, position, count, current, show }: DotsProps) {
  const kind = parseChoice(look.style, ['pill', 'dots', 'bars', 'numbers']) ?? 'pill'
  return (
    <span
      className={css.dots}
      data-kind={kind}
      data-place={position}
      style={{ backgroundColor: parseColorString(look.backgroundColor) }}
    >
      {Array.from({ length: count }, (_, index) => {
        const color = parseColorString(index === current ? look.activeColor : look.color)
        return (
          <button
            key={index}
            type="button"
            tabIndex={-1}
            aria-hidden="true"
            data-current={index === current || undefined}
            style={kind === 'numbers' ? { color } : { backgroundColor: color }}
            onClick={() => show(index)}
          >
            {kind === 'numbers' && index + 1}
          </button>
        )
      })}
    </span>
  )
}
