import type { CSSProperties } from 'react'
import type { MediaItem } from '#shared/media'
import { Icon, useWasVisible } from '#window/controls'
import { createCachedQuery, useCachedQuery } from '#window/data'
import styles from './media.module.css'

/** Cached thumbnails, keyed by `storeId/mediaId/url`. The picture at a URL never changes, so it is loaded only once. */
const thumbnailsQuery = createCachedQuery(
  async (key) => {
    const [storeId = '', mediaId = ''] = key.split('/')
    const thumbnail = await window.tessly.media.thumbnail(storeId, mediaId)
    if (!thumbnail) throw new Error('The thumbnail is not available.')
    return thumbnail
  },
  { freshMs: Number.POSITIVE_INFINITY },
)

/** The thumbnail of a picture. A library can be long, so the thumbnail is only loaded when it becomes visible. */
export function Thumb({ storeId, item }: { storeId: string; item: MediaItem }) {
  const [box, isSeen] = useWasVisible<HTMLDivElement>()
  const { kind, value } = useCachedQuery(thumbnailsQuery, isSeen ? `${storeId}/${item.id}/${item.url}` : null)
  return (
    <div ref={box} className={styles.thumb} style={getThumbnailStyle(item)} data-state={isSeen ? kind : undefined}>
      {kind === 'ready' && <img src={value} alt={item.name} draggable={false} />}
      {kind === 'failed' && <Icon name="image" size={22} />}
    </div>
  )
}

/** The lowest aspect ratio at full width. Taller pictures are made narrower instead, to limit the height of a row. */
const MIN_ASPECT_RATIO = 3 / 2

/** Returns the aspect ratio and width of a thumbnail; undefined if the picture's size is unknown. */
function getThumbnailStyle({ width, height }: MediaItem): CSSProperties | undefined {
  if (!width || !height) return undefined
  const aspectRatio = width / height
  return { aspectRatio, width: `${Math.min(1, aspectRatio / MIN_ASPECT_RATIO) * 100}%` }
}
