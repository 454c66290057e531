import { createCachedQuery } from '#window/data'

/** The preview URL of each store's saved design. */
export const previewUrlQuery = createCachedQuery((storeId) => window.tessly.stores.previewUrl(storeId))

/** Returns the preview URL for the design of a backup. */
export function snapshotPreviewUrl(previewUrl: string, snapshotId: string): string {
  const baseUrl = previewUrl.replace(/(?<=[?&])snapshot=[^&]*&?/g, '').replace(/[?&]$/, '')
  return `${baseUrl}${baseUrl.includes('?') ? '&' : '?'}snapshot=${encodeURIComponent(snapshotId)}`
}
