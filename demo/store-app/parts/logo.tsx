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
  const [failed, setFailed] = useState<string | null>(null)
  useEffect(() => {
    const image = picture.current
    const measure = () => image && setColor(getAverageColor(image))
    if (image?.complete) measure()
    image?.addEventListener('load', measure)
    return () => image?.removeEventListener('load', measure)
  }, [])
  if (failed === src) {
    return (
      <strong className="type-heading" style={{ fontSize: '1.25rem' }}>
        {name}
      </strong>
    )
  }
  const isHardToSee = color !== null && (contrast(color, surfaceColor) ?? 21) < MIN_CONTRAST
  const filter = isHardToSee ? `brightness(0)${isDarkColor(surfaceColor) ? ' invert(1)' : ''}` : undefined
  return <img ref={picture} src={src} alt={name} style={{ ...style, filter }} onError={() => setFailed(src)} />
}

const MIN_CONTRAST = 3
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
    const sums = [0, 0, 0, 0]
    for (let index = 0; index < data.length; index += 4) {
      const alpha = data[index + 3] as number
      for (const channel of [0, 1, 2])
        sums[channel] = (sums[channel] as number) + (data[index + channel] as number) * alpha
      sums[3] = (sums[3] as number) + alpha
    }
    const [red, green, blue, alpha] = sums as [number, number, number, number]
    const covered = alpha / 255 / (SAMPLE_PX * SAMPLE_PX)
    if (covered === 0 || covered > 0.9) return null
    return `rgb(${[red, green, blue].map((sum) => Math.round(sum / alpha)).join(', ')})`
  } catch {
    // Browsers block access to the pixels of cross-origin images.
    return null
  }
}
