import { useEffect, useEffectEvent } from 'react'
import { usePerStoreState } from '../stores/use-store-state'

/** Returns the preview URL of the store's saved design; null until it has loaded. */
export function usePreviewUrl(storeId: string | null): string | null {
  const [url, setUrl] = usePerStoreState<string | null>(storeId, null)
  const load = useEffectEvent(async (id: string) => setUrl(await window.tessly.stores.previewUrl(id)))
  useEffect(() => {
    // If loading fails, the phone stays empty.
    if (storeId !== null) load(storeId).catch(() => {})
  }, [storeId])
  return url
}

/** Returns the preview URL for the design of a backup. */
export function snapshotPreviewUrl(previewUrl: string, snapshotId: string): string {
  const baseUrl = previewUrl.replace(/(?<=[?&])snapshot=[^&]*&?/g, '').replace(/[?&]$/, '')
  return `${baseUrl}${baseUrl.includes('?') ? '&' : '?'}snapshot=${encodeURIComponent(snapshotId)}`
}
