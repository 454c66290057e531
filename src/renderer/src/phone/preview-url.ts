import { createReading } from '../reading'

/** Where each store's app is shown with its saved design. */
export const previewUrls = createReading((storeId) => window.tessly.stores.previewUrl(storeId))

/** The same address with the design of one backup. */
export function snapshotPreviewUrl(previewUrl: string, snapshotId: string): string {
  const plain = previewUrl.replace(/(?<=[?&])snapshot=[^&]*&?/g, '').replace(/[?&]$/, '')
  return `${plain}${plain.includes('?') ? '&' : '?'}snapshot=${encodeURIComponent(snapshotId)}`
}
