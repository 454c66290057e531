import { useEffect, useState } from 'react'
import { t } from '../i18n/translate'
import styles from './remote-image.module.css'

type RemoteImage =
  { state: 'none' | 'loading' | 'failed'; src: null } | { state: 'ready' /** A data address. */; src: string }

/** The pictures that the core has handed over, for as long as the page lives. */
const pictures = new Map<string, string>()

/**
 * A picture of the service's storage. The page itself never loads from the network: the core fetches the picture and
 * hands it over as a data address. `maxEdge` is the largest side in pixels.
 */
export function useRemoteImage(url: string | null | undefined, maxEdge?: number): RemoteImage {
  const key = `${url}|${maxEdge ?? ''}`
  // The key whose answer was "no picture"; another key starts anew.
  const [answered, setAnswered] = useState<string | null>(null)
  const known = url && (isLocal(url) ? url : pictures.get(key))
  const isAsked = Boolean(url) && !known

  useEffect(() => {
    if (!url || !isAsked) return
    let current = true
    setAnswered(null)
    void fetchPicture(url, maxEdge).then((picture) => {
      // A late answer is kept for whoever shows the picture next.
      if (picture) pictures.set(key, picture)
      if (current) setAnswered(key)
    })
    return () => {
      current = false
    }
  }, [url, maxEdge, key, isAsked])

  if (!url) return { state: 'none', src: null }
  if (known) return { state: 'ready', src: known }
  return { state: answered === key ? 'failed' : 'loading', src: null }
}

interface RemoteImgProps {
  url: string | null | undefined
  alt?: string
  className?: string
  maxEdge?: number
}

export function RemoteImg({ url, alt = '', className = '', maxEdge }: RemoteImgProps) {
  const image = useRemoteImage(url, maxEdge)
  switch (image.state) {
    case 'none':
      return null
    case 'ready':
      return <img src={image.src} alt={alt} className={className} draggable={false} />
    case 'loading':
      return <span role="img" aria-label={t('Loading…')} className={`${styles.loading} ${className}`} />
    case 'failed':
      return (
        <span className={`${styles.failed} ${className}`} title={url ?? undefined}>
          {t('Preview unavailable')}
        </span>
      )
  }
}

function isLocal(url: string): boolean {
  return url.startsWith('data:')
}

async function fetchPicture(url: string, maxEdge: number | undefined): Promise<string | null> {
  try {
    const picture = await window.tessly.images.preview(url, maxEdge)
    return picture?.startsWith('data:image/') ? picture : null
  } catch {
    return null
  }
}
