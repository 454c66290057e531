import { randomBytes } from 'node:crypto'
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import type { MediaDownload, MediaItem } from '#shared/media'
import { readJsonFile, writeFileAtomically } from '../base/atomic-file'
import { desktop } from '../base/desktop'
import { getUserDataFolder } from '../base/folders'
import { logger } from '../base/log'

const MAX_HISTORY = 200

type StoredDownload = Omit<MediaDownload, 'exists'>

const downloadsFile = () => join(getUserDataFolder(), 'media-downloads.json')

export function downloads(): MediaDownload[] {
  return readDownloads().map((entry) => ({ ...entry, exists: existsSync(entry.path) }))
}

/**
 * Shows a downloaded file in its folder. Expects an id instead of a path, so that the window can't open other folders.
 */
export async function showDownload(id: string): Promise<boolean> {
  const entry = downloads().find((candidate) => candidate.id === id)
  return entry?.exists === true && desktop().showInFolder(entry.path)
}

/** Adds an image that has just been saved to the list of downloads. */
export function recordMediaDownload({ name, url }: MediaItem, path: string): MediaDownload {
  const entry = { id: randomBytes(8).toString('hex'), name, url, path, savedAt: new Date().toISOString() }
  try {
    writeFileAtomically(downloadsFile(), JSON.stringify([entry, ...readDownloads()].slice(0, MAX_HISTORY)))
  } catch (error) {
    // Only the list entry is lost. The image itself has been saved.
    logger.warn('Could not add a download to the history:', error)
  }
  return { ...entry, exists: true }
}

function readDownloads(): StoredDownload[] {
  const list = readJsonFile(downloadsFile())
  if (!Array.isArray(list)) return []
  return list.filter((entry) => typeof entry?.id === 'string' && typeof entry.path === 'string')
}
