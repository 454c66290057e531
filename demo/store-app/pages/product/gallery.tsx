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

interface ProductGalleryProps {
  images: readonly string[]
  name: string
  look: JsonRecord
  /** Elements over the corners of the picture, such as badges. */
  corners?: Partial<Record<Corner, ReactNode>>
}

/** The picture gallery of a product, in the layout chosen in the design. */
export function ProductGallery({ images, name, look, corners = {} }: ProductGalleryProps) {
  const { design, texts } = useApp()
  const layout = parseChoice(look.style, GALLERY_STYLES) ?? 'slider'
  const [zoomedIndex, setZoomedIndex] = useState<number | null>(null)
  const opensViewerByDefault = layout === 'fullscreen' || layout === 'grid' || layout === 'stack'
  const opensViewer = typeof look.lightbox === 'boolean' ? look.lightbox : opensViewerByDefault
  const visibleImages = layout === 'single' ? images.slice(0, 1) : images
  const ratio = parseNumber(look.aspectRatio)
  const fit = parseChoice(look.fit ?? recordOrEmpty(design.cards).imageFit, ['cover', 'contain']) ?? 'contain'
  const frameStyle: CSSProperties = {
    ...(ratio ? { aspectRatio: ratio } : { height: parseNumber(look.height) ?? 320 }),
    borderRadius: parseNumber(look.radius),
    backgroundColor: parseColorString(look.backgroundColor),
  }
  const isSliding = layout !== 'grid' && layout !== 'stack'
  const pictures = visibleImages.map((src, index) => (
    <button
      key={src}
      type="button"
      className={css.picture}
      style={isSliding ? undefined : frameStyle}
      aria-label={texts('picture.of', { number: index + 1, name })}
      onClick={() => opensViewer && setZoomedIndex(index)}
    >
      <Picture src={src} fit={fit} />
    </button>
  ))
  const overlays = CORNERS.map(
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
        <Slider frameStyle={frameStyle} images={visibleImages} look={look} layout={layout} overlays={overlays}>
          {pictures}
        </Slider>
      ) : (
        <div className={css.tiles} data-style={layout} style={{ gap: parseNumber(look.gridGap) }}>
          {pictures}
          {overlays}
        </div>
      )}
      {zoomedIndex !== null && (
        <PictureViewer
          images={visibleImages}
          name={name}
          initialIndex={zoomedIndex}
          look={look}
          onClose={() => setZoomedIndex(null)}
        />
      )}
    </div>
  )
}

interface SliderProps {
  frameStyle: CSSProperties
  images: readonly string[]
  look: JsonRecord
  layout: (typeof GALLERY_STYLES)[number]
  /** Elements on top of the pictures that don't scroll with them. */
  overlays: ReactNode
  children: ReactNode
}

function Slider({ frameStyle, images, look, layout, overlays, children }: SliderProps) {
  const { texts } = useApp()
  const isAutomatic = layout === 'autoSlider'
  const slides = useSlides(images.length, {
    everyMs: isAutomatic ? (parseNumber(look.intervalMs) ?? 4_000) : 0,
    loops: isAutomatic ? look.loop !== false : look.loop === true,
    pauses: look.pauseOnTouch !== false,
  })
  const thumbs = recordOrEmpty(look.thumbnails)
  const hasSeveral = images.length > 1
  const hasThumbnails = layout === 'gallery' && hasSeveral
  const dotsLook = parseToggle(look.dots, layout !== 'gallery' && layout !== 'single')
  const dotsPosition = parseChoice(dotsLook.position, ['overlay', 'below', 'top']) ?? 'overlay'
  const arrowsLook = parseToggle(look.arrows, false)
  const dots = dotsLook.show && hasSeveral && (
    <Dots look={dotsLook} position={dotsPosition} count={images.length} {...slides} />
  )
  return (
    <div
      className={css.slider}
      data-thumbs={hasThumbnails ? (parseChoice(thumbs.position, ['left']) ?? 'bottom') : undefined}
    >
      {dotsPosition === 'top' && dots}
      <div ref={slides.box} className={css.window} style={frameStyle}>
        <ScrollRow className={`${css.slides} ${look.swipe === false ? css.still : ''}`} isPaged>
          {children}
        </ScrollRow>
        {arrowsLook.show && hasSeveral && <Arrows look={arrowsLook} {...slides} />}
        {look.counter === true && (
          <span className={css.counter}>
            {slides.current + 1} / {images.length}
          </span>
        )}
        {dotsPosition === 'overlay' && dots}
        {overlays}
      </div>
      {dotsPosition === 'below' && dots}
      {hasThumbnails && (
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
