import { randomUUID } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs'
import { basename, join } from 'node:path'
import { writeFileAtomically } from '../../src/main/base/atomic-file'
import { HttpError } from './http-error'

const MAX_BYTES = 4_800_000
const FILE_EXTENSIONS: Record<string, string> = {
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
  const filesFolder = join(folder, 'files')

  return {
    save(bytes: Uint8Array, type: string | undefined, maxBytes = MAX_BYTES): string {
      const extension = FILE_EXTENSIONS[type?.split(';')[0]?.trim().toLowerCase() ?? '']
      if (!extension)
        throw new HttpError(415, 'Upload a PNG, JPEG, WebP, GIF or SVG picture, or an MP4 video.', 'UNSUPPORTED_TYPE')
      if (bytes.length === 0) throw new HttpError(400, 'The file is empty.', 'EMPTY_FILE')
      if (bytes.length > maxBytes) {
        throw new HttpError(413, `That file is too large. The limit is ${maxBytes / 1e6} MB.`, 'TOO_LARGE')
      }
      const name = `${randomUUID()}.${extension}`
      writeFileAtomically(join(filesFolder, name), bytes)
      return `${origin}/files/${name}`
    },

    read(name: string) {
      const type = Object.keys(FILE_EXTENSIONS).find((mimeType) => name.endsWith(`.${FILE_EXTENSIONS[mimeType]}`))
      const path = join(filesFolder, name)
      if (!type || !/^[\da-f-]{36}\.\w+$/.test(name) || !existsSync(path)) {
        throw new HttpError(404, 'This file does not exist.', 'FILE_NOT_FOUND')
      }
      return { type, bytes: readFileSync(path) }
    },

    remove: (url: string) => rmSync(join(filesFolder, basename(url)), { force: true }),

    usage() {
      const names = existsSync(filesFolder) ? readdirSync(filesFolder) : []
      return {
        files: names.length,
        bytes: names.reduce((sum, name) => sum + statSync(join(filesFolder, name)).size, 0),
      }
    },
  }
}
