import { execFile } from 'node:child_process'
import { createHash, randomBytes } from 'node:crypto'
import { existsSync, mkdirSync } from 'node:fs'
import { open } from 'node:fs/promises'
import { basename } from 'node:path'
import { promisify } from 'node:util'
import { compareVersions } from '#shared/versions'
import { moveDownloadIntoPlace } from '../../base/atomic-file'
import { desktop } from '../../base/desktop'
import { logger } from '../../base/log'
import { PRODUCT_VERSION } from '../../base/product'
import { TAR_PROGRAM } from '../../base/programs'
import {
  getVersionFolder,
  getVersionsFolder,
  isVersionDamaged,
  readVersionChoice,
  removePartialDownloads,
  removeUnlessInUse,
  setSelectedVersion,
  startLauncher,
} from './installed-versions'
import { getUpdateFeedFileName, parseSignedUpdateFeed, type Release } from './release'
import { fetchUpdateSiteFile, getUpdateFileUrl } from './site-files'
import type { UpdateClient, UpdateEvent, UpdateOptions } from './update-client'

/**
 * Creates a client that finds new versions on the update site, downloads them to the user data folder, and selects them
 * for the next start.
 */
export function createUpdateSiteClient(updateKey: string, report: (event: UpdateEvent) => void): UpdateClient {
  let options: UpdateOptions = { channel: 'latest', allowPrerelease: false, autoDownload: false, installOnQuit: false }
  let foundRelease: Release | null = null
  let currentDownload: { done: Promise<void>; controller: AbortController } | null = null
  let readyVersion: string | null = null
  removePartialDownloads()

  async function check({ isNeeded }: { isNeeded: boolean }) {
    const { channel } = options
    const release = await findRelease(options, updateKey)
    // Ignore the result if the merchant has switched to another channel, which is checked separately.
    if (channel !== options.channel) return
    foundRelease = null
    if (!release) return report({ kind: 'current' })
    const { version, notes } = release
    // Skip a version that failed to start on this computer, unless the current version is too old to be used.
    if (!isNeeded && readVersionChoice().failed.includes(version)) return report({ kind: 'skipped', version })
    foundRelease = release
    report({ kind: 'available', version, notes })
    // Not awaited, because a download can take minutes.
    if (options.autoDownload) download().catch((error: Error) => report({ kind: 'failed', error }))
  }

  function download(): Promise<void> {
    const release = foundRelease
    if (!release) return Promise.resolve()
    currentDownload ??= startDownload(release)
    return currentDownload.done
  }

  function startDownload(release: Release) {
    const controller = new AbortController()
    const { signal } = controller
    const done = fetchVersion(release, signal, (percent) => report({ kind: 'progress', percent }))
      .then(
        () => {
          readyVersion = release.version
          report({ kind: 'downloaded', version: release.version, notes: release.notes })
        },
        (error) => {
          if (!signal.aborted) throw error
        },
      )
      .finally(() => {
        currentDownload = null
      })
    return { done, controller }
  }

  desktop().onBeforeQuit(async () => {
    // Cancel an unfinished download, which can't be resumed. If the new version is already being moved into place, wait
    // until this is done.
    currentDownload?.controller.abort()
    await currentDownload?.done.catch(() => {})
    if (readyVersion && options.installOnQuit) setSelectedVersion(readyVersion)
  })

  return {
    configure: (next) => {
      options = next
    },
    check,
    download,
    quitAndInstall: () => {
      if (!readyVersion) return
      setSelectedVersion(readyVersion)
      if (!startLauncher()) logger.warn('Could not start the launcher. The new version will run after the next start.')
      void desktop().quit()
    },
  }
}

async function findRelease(options: UpdateOptions, updateKey: string): Promise<Release | null> {
  const feed = await fetchUpdateSiteFile(getUpdateFeedFileName(options.channel), 30_000)
  const release = parseSignedUpdateFeed(feed, options.channel, updateKey)
  // Never downgrade.
  if (compareVersions(release.version, PRODUCT_VERSION) !== 1) return null
  if (release.version.includes('-') && !options.allowPrerelease) return null
  return release
}

/** Downloads a version and unpacks it into its own folder. Throws if the size or the hash is wrong. */
async function fetchVersion(
  release: Release,
  signal: AbortSignal,
  onPercent: (percent: number) => void,
): Promise<void> {
  const folder = getVersionFolder(release.version)
  if (existsSync(folder) && !isVersionDamaged(release.version)) return
  mkdirSync(getVersionsFolder(), { recursive: true })
  // Use unique names, because the files of a failed download may still be in use.
  const suffix = randomBytes(4).toString('hex')
  const archive = `${folder}.${suffix}.download`
  const temporaryFolder = `${folder}.${suffix}.new`
  try {
    await fetchArchive(release, archive, signal, onPercent)
    mkdirSync(temporaryFolder)
    // Use relative paths, because `tar` on Windows can't read some characters in a full path.
    const args = ['-xf', basename(archive), '--strip-components', '1', '-C', basename(temporaryFolder)]
    await promisify(execFile)(TAR_PROGRAM, args, { cwd: getVersionsFolder(), windowsHide: true, signal })
    await moveDownloadIntoPlace(temporaryFolder, folder)
  } finally {
    for (const path of [archive, temporaryFolder]) removeUnlessInUse(path)
  }
}

async function fetchArchive(
  release: Release,
  path: string,
  signal: AbortSignal,
  onPercent: (percent: number) => void,
): Promise<void> {
  const response = await fetch(getUpdateFileUrl(release.file), { signal })
  if (!response.ok || !response.body) throw new Error(`The update could not be downloaded (${response.status}).`)
  const hash = createHash('sha512')
  let size = 0
  let reportedPercent = 0
  // Open the file here, not in a write stream, which may open it after the clean-up and leave it behind.
  const file = await open(path, 'w')
  try {
    for await (const chunk of response.body as unknown as AsyncIterable<Uint8Array>) {
      size += chunk.byteLength
      if (size > release.size) throw new Error('The update is larger than expected.')
      hash.update(chunk)
      const percent = Math.floor((size / release.size) * 100)
      if (percent > reportedPercent) onPercent(percent)
      reportedPercent = percent
      await file.writeFile(chunk)
    }
  } finally {
    await file.close()
  }
  if (size !== release.size || hash.digest('hex') !== release.sha512) {
    throw new Error('The download was incomplete. The next check will download the update again.')
  }
}
