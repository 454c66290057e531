import { type CSSProperties, type ReactNode, type RefObject, useEffect, useRef, useState } from 'react'
import { Icon } from './icon'
import css from './picture.module.css'

interface PictureProps {
  src: string | undefined
  alt?: string
  fit?: 'cover' | 'contain' | 'fill' | 'scale-down'
  className?: string
  style?: CSSProperties
}

/** An image that fills its box, with a placeholder if it is missing or doesn't load. */
export function Picture({ src, alt = '', fit = 'cover', className = '', style }: PictureProps) {
  const box = useRef<HTMLSpanElement>(null)
  const isNear = useIsNearViewport(box)
  const [failedSrc, setFailedSrc] = useState<string | null>(null)
  const isBroken = !src || failedSrc === src
  return (
    <span ref={box} className={`${css.picture} ${className}`} style={style} data-broken={isBroken || undefined}>
      {src && isNear && (
        <img src={src} alt={alt} draggable={false} style={{ objectFit: fit }} onError={() => setFailedSrc(src)} />
      )}
      {isBroken && (renderPlaceholder(src) ?? <Icon name="image-outline" size={22} />)}
    </span>
  )
}

/**
 * Recreates the placeholder image of a new banner from the text and colours in its URL, since the image can't be loaded
 * offline. Returns null for other URLs.
 */
function renderPlaceholder(src: string | undefined): ReactNode {
  const [, surfaceColor, textColor, query] =
    /\/\d+x\d+\/([\da-f]{6})\/([\da-f]{6})\.png\?(text=.+)$/i.exec(src ?? '') ?? []
  if (!query) return null
  const text = new URLSearchParams(query).get('text')
  return (
    <span className={css.placeholder} style={{ backgroundColor: `#${surfaceColor}`, color: `#${textColor}` }}>
      {text}
    </span>
  )
}

const PRELOAD_MARGIN = '500px'
const nearCallbacks = new Map<Element, () => void>()
let observer: IntersectionObserver | undefined

/**
 * Returns true once the element is near the viewport. Replaces the browser's lazy loading, which reports images as
 * incomplete until they are loaded, and so delays scripts that wait for all images.
 */
function useIsNearViewport(box: RefObject<Element | null>): boolean {
  const [isNear, setNear] = useState(false)
  useEffect(() => {
    const element = box.current
    if (!element || isNear) return
    observer ??= new IntersectionObserver(
      (entries) => {
        for (const { isIntersecting, target } of entries) if (isIntersecting) nearCallbacks.get(target)?.()
      },
      // `scrollMargin` also loads images ahead in rows that scroll sideways.
      { rootMargin: PRELOAD_MARGIN, scrollMargin: PRELOAD_MARGIN } as IntersectionObserverInit,
    )
    nearCallbacks.set(element, () => setNear(true))
    observer.observe(element)
    return () => {
      nearCallbacks.delete(element)
      observer?.unobserve(element)
    }
  }, [box, isNear])
  return isNear
}
