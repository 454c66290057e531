import { t } from '#i18n/translate'
import { Icon } from '#window/controls'
import { createCachedQuery, useCachedQuery } from '#window/data'
import { getImageBrightness } from './image-brightness'
import styles from './remote-image.module.css'

type RemoteImage =
  { state: 'none' | 'loading' | 'failed'; src: null } | { state: 'ready' /** A data URL. */; src: string }

/**
 * All loaded images as data URLs, keyed by URL and maximum size, such as "https://…|200". Never reloaded, since the image
 * behind a URL doesn't change.
 */
const loadedImages = new Map<string, string>()

/** Requests for images. A failure is forgotten with its component, so that the next one tries again. */
const imageRequests = createCachedQuery(async (imageKey) => {
  const [, url = '', maxEdge] = /^(.*)\|(\d*)$/s.exec(imageKey) ?? []
  const dataUrl = await window.tessly.images.preview(url, maxEdge ? Number(maxEdge) : undefined)
  if (!dataUrl?.startsWith('data:image/')) throw new Error('The image is not available.')
  loadedImages.set(imageKey, dataUrl)
  return dataUrl
})

/**
 * Loads an image from the service's storage. The page itself never accesses the network: the core fetches the image and
 * returns a data URL. `maxEdge` is the longest side in pixels.
 */
export function useRemoteImage(url: string | null | undefined, maxEdge?: number): RemoteImage {
  const imageKey = `${url}|${maxEdge ?? ''}`
  const src = /^(data|blob):/.test(url ?? '') ? url : loadedImages.get(imageKey)
  const { kind, value } = useCachedQuery(imageRequests, url && !src ? imageKey : null)
  if (!url) return { state: 'none', src: null }
  if (src) return { state: 'ready', src }
  return kind === 'ready' ? { state: kind, src: value } : { state: kind, src: null }
}

interface RemoteImgProps {
  url: string | null | undefined
  alt?: string
  className?: string
  maxEdge?: number
  /** Whether the image is too small for an error text. An icon then replaces the text, except for screen readers. */
  isThumbnail?: boolean
  /** Keeps logos visible: a dark logo in dark mode, and a white logo in light mode. */
  addsContrast?: boolean
}

export function RemoteImg(props: RemoteImgProps) {
  const { url, alt = '', className = '', maxEdge, isThumbnail = false, addsContrast = false } = props
  const image = useRemoteImage(url, maxEdge)
  switch (image.state) {
    case 'none':
      return null
    case 'ready':
      return addsContrast ? (
        <img
          src={image.src}
          alt={alt}
          className={`${styles.standsOut} ${className}`}
          draggable={false}
          // The stylesheet gives a dark or light logo a background on which it is visible.
          onLoad={({ currentTarget }) =>
            currentTarget.setAttribute('data-ink', getImageBrightness(currentTarget) ?? '')
          }
        />
      ) : (
        <img src={image.src} alt={alt} className={className} draggable={false} />
      )
    case 'loading':
      return <span role="img" aria-label={t('Loading…')} className={`${styles.loading} ${className}`} />
    case 'failed':
      return (
        <span
          className={`${styles.failed} ${className}`}
          title={url ?? undefined}
          data-thumbnail={isThumbnail || undefined}
        >
          {isThumbnail && <Icon name="image" />}
          {t('Preview unavailable')}
        </span>
      )
  }
}
