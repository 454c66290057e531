import type { UpdateChannel, UpdaterSnapshot, UpdaterState } from '#shared/app-state'
import { isRecord } from '#shared/records'
import { compareVersions } from '#shared/versions'
import { describeError } from '../../base/describe-error'
import { logger } from '../../base/log'
import { getPrefs, setPrefs } from '../../base/preferences'
import { PRODUCT_VERSION } from '../../base/product'
import { fetchUpdateSiteFile } from './site-files'
import type { UpdateClient, UpdateEvent } from './update-client'

const FIRST_CHECK_MS = 5_000
const CHECK_EVERY_MS = 21_600_000
const SITE_TIMEOUT_MS = 8_000
const FROM_SOURCE: UpdaterState = {
  status: 'unsupported',
  reason: 'Updates are for installed builds; this copy runs from source.',
}

let client: UpdateClient | null = null
let state: UpdaterState = FROM_SOURCE
let required: UpdaterSnapshot['required'] = null
let onStateChange: (snapshot: UpdaterSnapshot) => void = () => {}

/** Starts the updater. `createClient` is null if the application runs from source, which disables updates. */
export function initUpdater(
  onChange: (snapshot: UpdaterSnapshot) => void,
  createClient: ((report: (event: UpdateEvent) => void) => UpdateClient) | null,
): void {
  onStateChange = onChange
  if (!createClient) return
  state = { status: 'idle', checkedAt: null }
  client = createClient(handleEvent)
  configureClient()
  setTimeout(() => void checkForUpdates(), FIRST_CHECK_MS).unref()
  setInterval(() => void checkForUpdates(), CHECK_EVERY_MS).unref()
}

/** Returns the current state of the updater. */
export function updates(): UpdaterSnapshot {
  return { state, required, autoUpdate: getPrefs().autoUpdate }
}

export async function checkForUpdates(): Promise<UpdaterSnapshot> {
  if (!client) return updateState(FROM_SOURCE)
  required = findRequiredUpdate(await minVersion())
  // Don't interrupt a download, or discard a version that is ready to install. Only report the new `required`.
  if (state.status === 'downloading' || state.status === 'ready') return updateState(state)
  updateState({ status: 'checking' })
  await client.check({ isNeeded: required !== null }).catch(showError)
  return updates()
}

/** Downloads the new version that the last check found. */
export function downloadNow(): void {
  if (!client || state.status !== 'available') return
  updateState({ status: 'downloading', version: state.version, percent: 0 })
  client.download().catch(showError)
}

/** Installs the downloaded version and restarts the application. */
export function installNow(): void {
  if (state.status !== 'ready') return
  try {
    client?.quitAndInstall()
  } catch (error) {
    // Happens on a full disk, because the selected version can't be saved.
    showError(error)
  }
}

export function setAutoUpdate(on: boolean): UpdaterSnapshot {
  setPrefs({ autoUpdate: on })
  configureClient()
  if (on) downloadNow()
  return updateState(state)
}

/** Saves the update channel, and checks it for a new version. */
export function setChannel(channel: UpdateChannel): Promise<UpdaterSnapshot> {
  setPrefs({ channel })
  configureClient()
  return checkForUpdates()
}

/** Returns the oldest supported version; null if it can't be loaded, so that an error never blocks the application. */
async function minVersion(): Promise<string | null> {
  try {
    const site = await fetchUpdateSiteFile('desktop.json', SITE_TIMEOUT_MS)
    const oldestSupported = isRecord(site) ? site.minVersion : null
    return typeof oldestSupported === 'string' && /^\d+\.\d+\.\d+/.test(oldestSupported) ? oldestSupported : null
  } catch {
    return null
  }
}

function findRequiredUpdate(oldestSupported: string | null): UpdaterSnapshot['required'] {
  if (!oldestSupported || compareVersions(PRODUCT_VERSION, oldestSupported) !== -1) return null
  logger.warn(`This version (${PRODUCT_VERSION}) is older than the least supported (${oldestSupported})`)
  return { minVersion: oldestSupported, current: PRODUCT_VERSION }
}

function configureClient(): void {
  const { channel, autoUpdate } = getPrefs()
  client?.configure({
    channel,
    allowPrerelease: channel === 'beta',
    autoDownload: autoUpdate,
    installOnQuit: autoUpdate,
  })
}

function handleEvent(event: UpdateEvent): void {
  if (event.kind === 'failed') showError(event.error)
  else updateState(getStateAfter(event))
}

function getStateAfter(event: Exclude<UpdateEvent, { kind: 'failed' }>): UpdaterState {
  switch (event.kind) {
    case 'available':
      return { status: 'available', version: event.version, notes: notesText(event.notes) }
    case 'current':
      return { status: 'current', checkedAt: Date.now() }
    case 'skipped':
      return { status: 'skipped', version: event.version }
    case 'progress': {
      const currentVersion = state.status === 'available' || state.status === 'downloading' ? state.version : ''
      return { status: 'downloading', version: currentVersion, percent: Math.round(event.percent) }
    }
    case 'downloaded':
      return { status: 'ready', version: event.version, notes: notesText(event.notes) }
  }
}

function notesText(notes: unknown): string | null {
  if (typeof notes === 'string') return notes || null
  if (!Array.isArray(notes)) return null
  return notes.map((entry) => (isRecord(entry) && typeof entry.note === 'string' ? entry.note : '')).join('\n') || null
}

function showError(error: unknown): void {
  logger.warn('Update failed:', error instanceof Error ? error.message : String(error))
  const [firstLine = ''] = describeError(error).split('\n')
  updateState({ status: 'error', message: firstLine.slice(0, 200) })
}

function updateState(newState: UpdaterState): UpdaterSnapshot {
  state = newState
  const snapshot = updates()
  onStateChange(snapshot)
  return snapshot
}
