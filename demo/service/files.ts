import { randomUUID } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs'
import { basename, join } from 'node:path'
import { writeFileAtomically } from '../../src/main/base/atomic-file'
import { HttpError } from './http-error'

const MAX_BYTES = 4_800_000
const ENDINGS: Record<string, string> = {
  'image/png': 'png',
  'image/jpeg': 'jpg',
  'image/webp': 'webp',
  'image/gif': 'gif',
  'image/svg+xml': 'svg',
  'video/mp4': 'mp4',
}

export type UploadedFiles = ReturnType<typeof openUploadedFiles>

/** Stores uploaded files, at public URLs that can't be guessed. */
export function openUploadedFiles(folder: string, origin: string) {
  const place = join(folder, 'files')

  return {
    save(bytes: Uint8Array, type: string | undefined, maxBytes = MAX_BYTES): string {
      const ending = ENDINGS[type?.split(';')[0]?.trim().toLowerCase() ?? '']
      if (!ending)
        throw new HttpError(415, 'Upload a PNG, JPEG, WebP, GIF or SVG picture, or an MP4 video.', 'UNSUPPORTED_TYPE')
      if (bytes.length === 0) throw new HttpError(400, 'The file is empty.', 'EMPTY_FILE')
      if (bytes.length > maxBytes) {
        throw new HttpError(413, `That file is too large. The limit is ${maxBytes / 1e6} MB.`, 'TOO_LARGE')
      }
      const name = `${randomUUID()}.${ending}`
      writeFileAtomically(join(place, name), bytes)
      return `${origin}/files/${name}`
    },

    read(name: string) {
      const type = Object.keys(ENDINGS).find((known) => name.endsWith(`.${ENDINGS[known]}`))
      const file = join(place, name)
      if (!type || !/^[\da-f-]{36}\.\w+$/.test(name) || !existsSync(file)) {
        throw new HttpError(404, 'This file does not exist.', 'FILE_NOT_FOUND')
      }
      return { type, bytes: readFileSync(file) }
    },

    remove: (url: string) => rmSync(join(place, basename(url)), { force: true }),

    usage() {
      const names = existsSync(place) ? readdirSync(place) : []
      return { files: names.length, bytes: names.reduce((sum, name) => sum + statSync(join(place, name)).size, 0) }
    },
  }
}
