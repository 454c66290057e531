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

/** The largest file that can be attached. */
export const MAX_FILE_BYTES = 26_214_400

/** The most files that one message can carry. */
export const MAX_MESSAGE_FILES = 10

/** On Windows these are devices, whatever ending they have: what is written there is gone. */
const DEVICE = /^(?:con|prn|aux|nul|com\d|lpt\d)(?=\s*(?:\.|$))/i

/** A name that names no folder and that every system takes for a file; empty when nothing is left of it. */
export const plainFileName = (name: string): string =>
  name
    .replace(/[\\/:*?"<>|\p{Cc}]+/gu, ' ')
    .replace(/\s+/g, ' ')
    .trim()
    .replace(DEVICE, '$&_')
