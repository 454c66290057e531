import { type CSSProperties, useEffect, useRef, useState } from 'react'
import { contrast } from '#shared/colors'
import { isDarkColor } from '../look/palette'

interface LogoProps {
  src: string
  name: string
  /** The colour behind the logo. */
  surfaceColor: string
  style?: CSSProperties
}

/**
 * The store's logo, or its name if the image doesn't load. A logo that is hard to see on its background, such as a dark
 * logo in a dark design, turns white or black.
 */
export function Logo({ src, name, surfaceColor, style }: LogoProps) {
  const picture = useRef<HTMLImageElement>(null)
  const [color, setColor] = useState<string | null>(null)
  const [failedSrc, setFailedSrc] = useState<string | null>(null)
  useEffect(() => {
    const image = picture.current
    const measure = () => image && setColor(getAverageColor(image))
    if (image?.complete) measure()
    image?.addEventListener('load', measure)
    return () => image?.removeEventListener('load', measure)
  }, [])
  if (failedSrc === src) {
    return (
      <strong className="type-heading" style={{ fontSize: '1.25rem' }}>
        {name}
      </strong>
    )
  }
  const isHardToSee = color !== null && (contrast(color, surfaceColor) ?? 21) < MIN_CONTRAST
  const readableFilter = isDarkColor(surfaceColor) ? WHITE_FILTER : BLACK_FILTER
  return (
    <img
      ref={picture}
      src={src}
      alt={name}
      style={{ ...style, filter: isHardToSee ? readableFilter : undefined }}
      onError={() => setFailedSrc(src)}
    />
  )
}

const MIN_CONTRAST = 3
const BLACK_FILTER = 'brightness(0)'
const WHITE_FILTER = 'brightness(0) invert(1)'
const SAMPLE_PX = 48

/** Returns the average colour of a logo with a transparent background; null if the image is opaque or can't be read. */
function getAverageColor(image: HTMLImageElement): string | null {
  try {
    const canvas = document.createElement('canvas')
    canvas.width = SAMPLE_PX
    canvas.height = SAMPLE_PX
    const context = canvas.getContext('2d')
    if (!context || image.naturalWidth === 0) return null
    context.drawImage(image, 0, 0, SAMPLE_PX, SAMPLE_PX)
    const { data } = context.getImageData(0, 0, SAMPLE_PX, SAMPLE_PX)
    let [red, green, blue, alphaSum] = [0, 0, 0, 0]
    for (let index = 0; index < data.length; index += 4) {
      const alpha = data[index + 3] ?? 0
      red += (data[index] ?? 0) * alpha
      green += (data[index + 1] ?? 0) * alpha
      blue += (data[index + 2] ?? 0) * alpha
      alphaSum += alpha
    }
    const coverage = alphaSum / 255 / (SAMPLE_PX * SAMPLE_PX)
    if (coverage === 0 || coverage > 0.9) return null
    return `rgb(${[red, green, blue].map((sum) => Math.round(sum / alphaSum)).join(', ')})`
  } catch {
    // Browsers block access to the pixels of cross-origin images.
    return null
  }
}
