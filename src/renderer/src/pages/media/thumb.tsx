import type { CSSProperties } from 'react'
import type { MediaItem } from '#shared/media'
import { Icon, useWasVisible } from '#window/controls'
import { createReading, useReading } from '#window/reading'
import styles from './media.module.css'

/** Keyed by `storeId/mediaId/url`. The picture behind a URL never changes, so it is never fetched again. */
const previews = createReading(
  async (picture) => {
    const [storeId = '', mediaId = ''] = picture.split('/')
    const preview = await window.tessly.media.thumbnail(storeId, mediaId)
    if (!preview) throw new Error('There is no preview of it.')
    return preview
  },
  { freshMs: Number.POSITIVE_INFINITY },
)

/** The thumbnail of a picture. It is fetched only when it comes into view, since a library can be long. */
export function Thumb({ storeId, item }: { storeId: string; item: MediaItem }) {
  const [box, isSeen] = useWasVisible<HTMLDivElement>()
  const { kind, value } = useReading(previews, isSeen ? `${storeId}/${item.id}/${item.url}` : null)
  return (
    <div ref={box} className={styles.thumb} style={thumbnailStyle(item)} data-state={isSeen ? kind : undefined}>
      {kind === 'ready' && <img src={value} alt={item.name} draggable={false} />}
      {kind === 'failed' && <Icon name="image" size={22} />}
    </div>
  )
}

/** The lowest aspect ratio at full width. Taller pictures get the same height and are narrower, to keep rows low. */
const MIN_ASPECT_RATIO = 3 / 2

/** The aspect ratio and width of a picture in its column. */
function thumbnailStyle({ width, height }: MediaItem): CSSProperties | undefined {
  if (!width || !height) return undefined
  const aspectRatio = width / height
  return { aspectRatio, width: `${Math.min(1, aspectRatio / MIN_ASPECT_RATIO) * 100}%` }
}
