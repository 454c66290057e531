export type AttachmentKind = 'image' | 'video' | 'pdf' | 'text' | 'document' | 'other'

/** A file that the merchant has attached, stored on this computer under its id. */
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

export const MAX_ATTACHMENT_BYTES = 26_214_400

export const MAX_MESSAGE_ATTACHMENTS = 10

/** Reserved device names on Windows, with or without an extension. Data written to such a file is lost. */
const WINDOWS_DEVICE_NAME = /^(?:con|prn|aux|nul|com\d|lpt\d)(?=\s*(?:\.|$))/i

/** Converts a name to a file name that is valid on every system. Returns an empty string if nothing is left. */
export const toSafeFileName = (name: string): string =>
  name
    .replace(/[\\/:*?"<>|\p{Cc}]+/gu, ' ')
    .replace(/\s+/g, ' ')
    .trim()
    .replace(WINDOWS_DEVICE_NAME, '$&_')
