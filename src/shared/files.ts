export type AttachmentKind = 'image' | 'video' | 'pdf' | 'text' | 'document' | 'other'

/** A file that the merchant handed over, kept on the computer under its id. */
export interface AttachmentMeta {
  id: string
  name: string
  mime: string
  size: number
  kind: AttachmentKind
  addedAt: string
  width?: number
  height?: number
}

export interface BrandImages {
  appIcon?: string
  logo?: string
  loginLogo?: string
}

/** A media picture that was saved somewhere on this computer. */
export interface MediaDownload {
  id: string
  name: string
  url: string
  path: string
  savedAt: string
  exists: boolean
}

export interface CatalogCache {
  ttlSeconds: number
  maxSeconds: number
  catalogVersion: string | null
}

export interface ScreenshotFile {
  device: string
  style: string
  file: string
  index: number
  label: string
  width: number
  height: number
  bytes: number
}

export interface ScreenshotRun {
  id: string
  storeId: string
  createdAt: string
  storeName: string
  captions: unknown
  files: ScreenshotFile[]
}

export type ScreenshotProgress =
  | { phase: 'step'; storeId: string; label: string; done: number; total: number }
  | { phase: 'done'; storeId: string; run: ScreenshotRun }
  | { phase: 'error'; storeId: string; message: string }

/** The largest file that can be attached. */
export const MAX_FILE_BYTES = 26_214_400

/** The most files that one message can carry. */
export const MAX_MESSAGE_FILES = 10
