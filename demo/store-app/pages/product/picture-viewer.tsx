import { type PointerEvent, useEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { clamp } from '#shared/designer/values'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { parseNumber } from '../../look/saved-values'
import { Icon } from '../../parts/icon'
import { ScrollRow } from '../../parts/scroll-row'
import { useSlides } from '../../parts/use-slides'
import css from './picture-viewer.module.css'

interface PictureViewerProps {
  images: readonly string[]
  name: string
  /** The index of the picture to show first. */
  initialIndex: number
  look: JsonRecord
  onClose: () => void
}

/** A full-screen viewer for a product's pictures, with pinch and double-tap zoom. */
export function PictureViewer({ images, name, initialIndex, look, onClose }: PictureViewerProps) {
  const { texts } = useApp()
  const { box, current } = useSlides(images.length)
  useEffect(() => {
    const row = box.current?.firstElementChild
    row?.scrollTo({ left: initialIndex * row.clientWidth })
    const onKeyDown = (event: KeyboardEvent) => event.key === 'Escape' && onClose()
    window.addEventListener('keydown', onKeyDown)
    return () => window.removeEventListener('keydown', onKeyDown)
  }, [box, initialIndex, onClose])
  const maxScale = look.zoom === false ? 1 : (parseNumber(look.maxZoom) ?? 3)
  return createPortal(
    <div ref={box} className={css.viewer} role="dialog" aria-modal="true" aria-label={name}>
      <ScrollRow className={css.pictures} isPaged>
        {images.map((src) => (
          <ZoomPicture key={src} src={src} alt={name} maxScale={maxScale} />
        ))}
      </ScrollRow>
      <header>
        <span>{images.length > 1 && `${current + 1} / ${images.length}`}</span>
        <button type="button" aria-label={texts('common.close')} onClick={onClose}>
          <Icon name="close" size={24} />
        </button>
      </header>
    </div>,
    document.getElementById('overlays') ?? document.body,
  )
}

function ZoomPicture({ src, alt, maxScale }: { src: string; alt: string; maxScale: number }) {
  const [view, setView] = useState({ scale: 1, x: 50, y: 50 })
  const pointers = useRef(new Map<number, { x: number; y: number }>())
  const pinchStart = useRef({ distance: 0, scale: 1 })
  const getPointerDistance = () => {
    const [a, b] = [...pointers.current.values()]
    return a && b ? Math.hypot(a.x - b.x, a.y - b.y) : 0
  }
  const clampScale = (scale: number) => clamp(scale, 1, maxScale)
  const onPointerDown = ({ pointerId, clientX, clientY }: PointerEvent) => {
    pointers.current.set(pointerId, { x: clientX, y: clientY })
    pinchStart.current = { distance: getPointerDistance(), scale: view.scale }
  }
  const onPointerMove = ({ pointerId, clientX, clientY }: PointerEvent) => {
    if (!pointers.current.has(pointerId)) return
    pointers.current.set(pointerId, { x: clientX, y: clientY })
    const { distance, scale } = pinchStart.current
    if (distance > 0) {
      setView((previous) => ({ ...previous, scale: clampScale((scale * getPointerDistance()) / distance) }))
    }
  }
  const onPointerUp = ({ pointerId }: PointerEvent) => pointers.current.delete(pointerId)
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only needed for touch, and keyboard users can zoom the page
    <span
      className={css.picture}
      data-close={view.scale > 1 || undefined}
      onPointerDown={onPointerDown}
      onPointerMove={onPointerMove}
      onPointerUp={onPointerUp}
      onPointerCancel={onPointerUp}
      onDoubleClick={({ clientX, clientY, currentTarget }) => {
        const area = currentTarget.getBoundingClientRect()
        const [x, y] = [((clientX - area.left) / area.width) * 100, ((clientY - area.top) / area.height) * 100]
        setView(({ scale }) => ({ scale: scale > 1 ? 1 : maxScale, x, y }))
      }}
    >
      <img
        src={src}
        alt={alt}
        draggable={false}
        style={{ scale: view.scale, transformOrigin: `${view.x}% ${view.y}%` }}
      />
    </span>
  )
}
