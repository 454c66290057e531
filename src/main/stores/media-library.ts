import { extname } from 'node:path'
import { DesignError } from '#shared/design-error'
import {
  cleanName,
  downloadFileName,
  isMediaKind,
  isMediaSource,
  type MediaDownload,
  type MediaItem,
  type MediaKind,
  type MediaSource,
} from '#shared/media'
import { isRecord, type JsonRecord, numberOr, recordOrEmpty } from '#shared/records'
import type { Result } from '#shared/result'
import { writeFileAtomically } from '../base/atomic-file'
import { desktop } from '../base/desktop'
import * as attachments from '../files/attachments'
import { prepareImage } from '../files/image-uploads'
import { decodePicture, shrinkPicture, toDataUrl, toJpeg } from '../files/pictures'
import { fetchPicture } from '../files/remote-images'
import { ApiError, isMissingRouteError } from '../service/api-error'
import { tessly } from '../service/client'
import { requestChange, sendAndVerify } from '../service/send-and-verify'
import { errorText, toResult } from '../service/to-result'
import { uploadStoreImage } from '../service/uploads'
import { getStoreApiPath, myStores, resolveEditableStore, resolveStore } from './access'
import { recordMediaDownload } from './media-downloads'

const THUMB_CACHE = 300
const THUMB_EDGE = 360
const THUMBNAIL_TIMEOUT_MS = 20_000
const DOWNLOAD_TIMEOUT_MS = 60_000
const DOWNLOAD_FAILED = "Couldn't download the picture. Check your internet connection and try again."

interface NewMedia {
  url: string
  name?: unknown
  kind?: unknown
  source?: unknown
  width?: unknown
  height?: unknown
  bytes?: unknown
}

/** The URLs of each store's listed images, by store and image id. Only these images get thumbnails. */
const listed = new Map<string, Map<string, string>>()
/** Cached thumbnails by image URL, oldest first. */
const thumbs = new Map<string, string>()

export function listMedia(storeId: string, filter: JsonRecord = {}): Promise<Result<MediaItem[]>> {
  return toMediaResult(async () => {
    await resolveStore(storeId, myStores)
    return readMedia(storeId, filter)
  })
}

/** Adds an image that already has a URL to the Media library. */
export function registerMedia(storeId: string, item: NewMedia): Promise<Result<MediaItem>> {
  return toMediaResult(async () => {
    await resolveEditableStore(storeId, myStores)
    return addMedia(storeId, item)
  })
}

export function uploadMedia(storeId: string, attachmentId: string, name?: string): Promise<Result<MediaItem>> {
  return toMediaResult(async () => {
    await resolveEditableStore(storeId, myStores)
    const file = attachments.get(attachmentId)
    if (!file) throw new DesignError('That file is no longer available; pick it again.')
    if (file.kind !== 'image') throw new DesignError('Only pictures can go in the Media library.')
    const { data, mime, width, height } = await prepareImage(attachmentId)
    return addMedia(storeId, {
      url: await uploadStoreImage(storeId, data, mime),
      name: cleanName(name) || file.name,
      kind: guessKind(width, height),
      source: 'upload',
      width,
      height,
      bytes: data.byteLength,
    })
  })
}

export function updateMedia(storeId: string, mediaId: string, patch: JsonRecord): Promise<Result<MediaItem>> {
  return toMediaResult(async () => {
    await resolveEditableStore(storeId, myStores)
    const name = patch.name === undefined ? undefined : cleanName(patch.name)
    if (name === '') throw new DesignError('Give the picture a name.')
    if (patch.kind !== undefined && !isMediaKind(patch.kind)) {
      throw new DesignError('Pick banner, poster, background, logo or other.')
    }
    const { kind } = patch
    const isChanged = (item: MediaItem) =>
      item.id === mediaId && (name === undefined || item.name === name) && (kind === undefined || item.kind === kind)
    const path = mediaPath(storeId, mediaId)
    const changed = await sendAndVerify(
      async () => parseChangedMedia(await requestChange('PATCH', path, { name, kind })),
      async () => (await readMedia(storeId, {})).find(isChanged) ?? null,
    )
    return rememberUrl(storeId, changed)
  })
}

export function deleteMedia(storeId: string, mediaId: string): Promise<Result<null>> {
  return toMediaResult(async () => {
    await resolveEditableStore(storeId, myStores)
    await requestChange('DELETE', mediaPath(storeId, mediaId))
    listed.get(storeId)?.delete(mediaId)
    return null
  })
}

/** Saves an image where the merchant chooses. Returns null if they cancel. */
export function downloadMedia(storeId: string, mediaId: string): Promise<Result<MediaDownload | null>> {
  return toMediaResult(async () => {
    await resolveStore(storeId, myStores)
    const id = checkId(mediaId)
    const item = (await readMedia(storeId, {})).find((candidate) => candidate.id === id)
    if (!item) throw new DesignError('That picture is no longer in the Media library.')
    if (!isWebUrl(item.url)) throw new DesignError('That picture has no web address to download from.')
    const fileName = downloadFileName(item.name, item.url)
    const extension = extname(fileName).slice(1)
    const types = extension ? [{ name: extension.toUpperCase(), extensions: [extension] }] : []
    const path = await desktop().saveDialog({ title: 'Save picture', fileName, types })
    if (!path) return null
    const bytes = await fetchPicture(item.url, { timeLimitMs: DOWNLOAD_TIMEOUT_MS }).catch(() => null)
    if (!bytes || isWebPage(bytes)) throw new DesignError(DOWNLOAD_FAILED)
    writeFileAtomically(path, bytes)
    return recordMediaDownload(item, path)
  })
}

/** Copies a web URL to the clipboard. Returns false for other values. */
export async function copyLink(url: unknown): Promise<boolean> {
  return isWebUrl(url) && desktop().copyText(url)
}

/** Returns a thumbnail of a listed image as a data URL; null if the image can't be loaded. */
export async function thumbnail(storeId: string, mediaId: string): Promise<string | null> {
  const url = listed.get(storeId)?.get(mediaId)
  if (!isWebUrl(url)) return null
  const cached = thumbs.get(url)
  if (cached) return cached
  const bytes = await fetchPicture(url, { timeLimitMs: THUMBNAIL_TIMEOUT_MS }).catch(() => null)
  const picture = bytes && (await decodePicture(bytes))
  if (!picture) return null
  const thumbnail = toDataUrl(await toJpeg(shrinkPicture(picture, THUMB_EDGE, 'good'), 82), 'image/jpeg')
  thumbs.set(url, thumbnail)
  const oldest = thumbs.keys().next()
  if (thumbs.size > THUMB_CACHE && !oldest.done) thumbs.delete(oldest.value)
  return thumbnail
}

/** Guesses the purpose of an image from its aspect ratio: wide images are banners, tall ones backgrounds. */
export function guessKind(width?: number | null, height?: number | null): MediaKind {
  if (!width || !height) return 'other'
  const ratio = width / height
  if (ratio >= 1.6) return 'banner'
  return ratio <= 0.65 ? 'background' : 'other'
}

async function readMedia(storeId: string, filter: JsonRecord): Promise<MediaItem[]> {
  const query = new URLSearchParams()
  if (isMediaKind(filter.kind)) query.set('kind', filter.kind)
  if (isMediaSource(filter.source)) query.set('source', filter.source)
  const path = `${getStoreApiPath(storeId)}/media${query.size ? `?${query}` : ''}`
  const response = await tessly.get(path).catch((error) => {
    if (isLibraryMissing(error)) return { media: [] }
    throw error
  })
  const items = Array.isArray(response.media) ? response.media.map(toMedia) : []
  return items
    .filter((item) => item.id && item.url)
    .map((item) => rememberUrl(storeId, item))
    .sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt))
}

async function addMedia(storeId: string, item: NewMedia): Promise<MediaItem> {
  if (!isWebUrl(item.url)) throw new DesignError('That picture has no web address to save.')
  const picture = {
    url: item.url,
    kind: mediaKind(item.kind),
    source: mediaSource(item.source),
    name: cleanName(item.name) || undefined,
    width: numberOr(item.width, undefined),
    height: numberOr(item.height, undefined),
    bytes: numberOr(item.bytes, undefined),
  }
  const added = await sendAndVerify(
    async () => parseChangedMedia(await requestChange('POST', `${getStoreApiPath(storeId)}/media`, picture)),
    async () => (await readMedia(storeId, {})).find(({ url }) => url === picture.url) ?? null,
  )
  return rememberUrl(storeId, added)
}

function rememberUrl(storeId: string, item: MediaItem): MediaItem {
  if (item.id && item.url) {
    const urls = listed.get(storeId) ?? new Map<string, string>()
    listed.set(storeId, urls.set(item.id, item.url))
  }
  return item
}

/** Returns the image in the response to a change; null if there is none. */
function parseChangedMedia(response: JsonRecord): MediaItem | null {
  return isRecord(response.media) ? toMedia(response.media) : null
}

function toMedia(value: unknown): MediaItem {
  const item = recordOrEmpty(value)
  return {
    id: String(item.id ?? ''),
    url: String(item.url ?? ''),
    name: String(item.name || 'Image'),
    kind: mediaKind(item.kind),
    source: mediaSource(item.source),
    width: numberOr(item.width, null),
    height: numberOr(item.height, null),
    bytes: numberOr(item.bytes, null),
    createdAt: String(item.createdAt || new Date(0).toISOString()),
  }
}

const mediaKind = (value: unknown): MediaKind => (isMediaKind(value) ? value : 'other')
const mediaSource = (value: unknown): MediaSource => (isMediaSource(value) ? value : 'upload')

const isWebUrl = (value: unknown): value is string => typeof value === 'string' && /^https?:\/\/\S+$/i.test(value)

function checkId(id: string): string {
  if (!/^[\w-]{1,64}$/.test(id)) throw new DesignError('That picture was not found.')
  return id
}

const mediaPath = (storeId: string, mediaId: string) => `${getStoreApiPath(storeId)}/media/${checkId(mediaId)}`

/** Whether a download is a web page, such as the sign-in page of a hotel's network. */
const isWebPage = (bytes: Uint8Array) =>
  /^\s*<(?:!doctype html|html)/i.test(Buffer.from(bytes.subarray(0, 200)).toString())

/** Whether the store has no Media library yet. The service then doesn't know the route, or rejects the fields. */
function isLibraryMissing(error: unknown): boolean {
  if (isMissingRouteError(error)) return true
  if (!(error instanceof ApiError) || error.status !== 400) return false
  return isRecord(error.data) && Array.isArray(error.data.errors)
}

function toMediaResult<T>(task: () => Promise<T>): Promise<Result<T>> {
  return toResult(task, (error) =>
    isLibraryMissing(error)
      ? 'Pictures are still being switched on for this store. Your design is safe; try again in a little while.'
      : errorText(error),
  )
}
