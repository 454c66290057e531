import { createReading } from '#window/reading'

/** The URL of the preview with the saved design, by store. */
export const previewUrls = createReading((storeId) => window.tessly.stores.previewUrl(storeId))

/** The URL of the preview with the design of a backup. */
export function snapshotPreviewUrl(previewUrl: string, snapshotId: string): string {
  const plain = previewUrl.replace(/(?<=[?&])snapshot=[^&]*&?/g, '').replace(/[?&]$/, '')
  return `${plain}${plain.includes('?') ? '&' : '?'}snapshot=${encodeURIComponent(snapshotId)}`
}
