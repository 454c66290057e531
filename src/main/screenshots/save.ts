import { readFile } from 'node:fs/promises'
import type { MediaItem } from '#shared/media'
import type { Result } from '#shared/result'
import type { ScreenshotDeviceId, ScreenshotStyle } from '#shared/screenshots'
import { writeFileAtomically } from '../base/atomic-file'
import { desktop } from '../base/desktop'
import * as attachments from '../files/attachments'
import { uploadMedia } from '../stores/media-library'
import { filePath, listRuns, zipRun } from './history'

/** Saves an image where the merchant chooses. Returns its path, or null if they cancel. */
export async function saveScreenshotAs(storeId: string, runId: string, file: string): Promise<string | null> {
  const source = filePath(storeId, runId, file)
  const types = [{ name: 'JPEG', extensions: ['jpg'] }]
  const path = await desktop().saveDialog({ title: 'Save screenshot', fileName: file, types })
  if (!path) return null
  writeFileAtomically(path, await readFile(source))
  return path
}

/** Saves a run's images as a zip file where the merchant chooses. Returns its path, or null if they cancel. */
export async function saveZip(
  storeId: string,
  runId: string,
  device: 'all' | ScreenshotDeviceId,
  style: 'all' | ScreenshotStyle,
): Promise<string | null> {
  const run = listRuns(storeId).find(({ id }) => id === runId)
  if (!run) throw new Error('That run does not exist any more.')
  const storeName = run.storeName.replace(/[^\w-]+/g, '-')
  const fileName = `${storeName}-screenshots-${runId}${device === 'all' ? '' : `-${device}`}.zip`
  const types = [{ name: 'Zip', extensions: ['zip'] }]
  const path = await desktop().saveDialog({ title: 'Save screenshots', fileName, types })
  if (!path) return null
  writeFileAtomically(path, await zipRun(run, device, style))
  return path
}

/** Copies a screenshot to the store's Media library. */
export async function addToMedia(storeId: string, runId: string, file: string): Promise<Result<MediaItem>> {
  const data = await readFile(filePath(storeId, runId, file))
  const { id } = await attachments.save({ name: file, mime: 'image/jpeg', data })
  return uploadMedia(storeId, id, file.replace(/\.[a-z\d]{2,5}$/i, ''))
}
