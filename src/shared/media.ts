import { toSafeFileName } from './files'
import { parseUrl } from './parse-url'
import { createOneOfGuard } from './records'
import { truncateText } from './truncate-text'

export const MEDIA_KINDS = ['banner', 'poster', 'background', 'logo', 'other'] as const
export type MediaKind = (typeof MEDIA_KINDS)[number]

export const MEDIA_SOURCES = ['ai', 'upload'] as const
export type MediaSource = (typeof MEDIA_SOURCES)[number]

/** An image in a store's media library. */
export interface MediaItem {
  id: string
  url: string
  name: string
  kind: MediaKind
  source: MediaSource
  width: number | null
  height: number | null
  bytes: number | null
  createdAt: string
}

/** An image from the media library that was downloaded to this computer. */
export interface MediaDownload {
  id: string
  name: string
  url: string
  path: string
  savedAt: string
  exists: boolean
}

export const isMediaKind = createOneOfGuard(MEDIA_KINDS)
export const isMediaSource = createOneOfGuard(MEDIA_SOURCES)

/** Cleans up an image's name for the media library. Returns an empty string if the value is not a name. */
export const cleanName = (value: unknown): string =>
  typeof value === 'string' ? truncateText(value.replace(/\s+/g, ' ').trim(), 120) : ''

/** Maximum bytes of a file name without its extension. Systems allow 255 in total, and a Hindi letter takes three. */
const MAX_NAME_BYTES = 230

/** Returns a file name for a download that is valid on every system, with the extension from the URL. */
export function downloadFileName(name: string, url: string): string {
  const path = parseUrl(url)?.pathname ?? ''
  const extension = /\.([a-z0-9]{2,5})$/i.exec(path)?.[1]?.toLowerCase()
  const shortName = truncateText(toSafeFileName(name), 100)
  const base = truncateToBytes(shortName, MAX_NAME_BYTES) || 'image'
  return !extension || base.toLowerCase().endsWith(`.${extension}`) ? base : `${base}.${extension}`
}

/** Returns the start of a text that fits into `maxBytes` in UTF-8. Only cuts between characters. */
function truncateToBytes(text: string, maxBytes: number): string {
  const { read } = new TextEncoder().encodeInto(text, new Uint8Array(maxBytes))
  return text.slice(0, read)
}
