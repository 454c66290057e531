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
const CHECK_INTERVAL_MS = 21_600_000
const SITE_TIMEOUT_MS = 8_000
const FROM_SOURCE: UpdaterState = {
  status: 'unsupported',
  reason: 'Updates are for installed builds; this copy runs from source.',
}

let client: UpdateClient | null = null
let state: UpdaterState = FROM_SOURCE
let required: UpdaterSnapshot['required'] = null
let push: (snapshot: UpdaterSnapshot) => void = () => {}

/** Starts the updater. `createClient` is null if the application runs from source, which disables updates. */
export function initUpdater(
  onChange: (snapshot: UpdaterSnapshot) => void,
  createClient: ((report: (report: UpdateEvent) => void) => UpdateClient) | null,
): void {
  push = onChange
  if (!createClient) return
  state = { status: 'idle', checkedAt: null }
  client = createClient(receive)
  configure()
  setTimeout(() => void checkForUpdates(), FIRST_CHECK_MS).unref()
  setInterval(() => void checkForUpdates(), CHECK_INTERVAL_MS).unref()
}

/** Returns the current state of the updater. */
export function updates(): UpdaterSnapshot {
  return { state, required, autoUpdate: getPrefs().autoUpdate }
}

export async function checkForUpdates(): Promise<UpdaterSnapshot> {
  if (!client) return show(FROM_SOURCE)
  required = requirement(await minVersion())
  // Don't interrupt a download, or discard a version that is ready to install.
  if (state.status === 'downloading' || state.status === 'ready') return show(state)
  show({ status: 'checking' })
  await client.check({ isNeeded: required !== null }).catch(fail)
  return updates()
}

/** Downloads the new version that the last check found. */
export function downloadNow(): void {
  if (!client || state.status !== 'available') return
  show({ status: 'downloading', version: state.version, percent: 0 })
  client.download().catch(fail)
}

/** Installs the downloaded version and restarts the application. */
export function installNow(): void {
  if (state.status !== 'ready') return
  try {
    client?.quitAndInstall()
  } catch (error) {
    // Happens on a full disk, because the selected version can't be saved.
    fail(error)
  }
}

export function setAutoUpdate(on: boolean): UpdaterSnapshot {
  setPrefs({ autoUpdate: on })
  configure()
  if (on) downloadNow()
  return show(state)
}

/** Saves the update channel, and checks it for a new version. */
export function setChannel(channel: UpdateChannel): Promise<UpdaterSnapshot> {
  setPrefs({ channel })
  // When a merchant leaves the beta channel, discard a beta version that hasn't been installed yet. Discard it after
  // an error too: the state then doesn't contain the version, which may be a beta version.
  const isStable = 'version' in state && /^[\d.]+$/.test(state.version)
  if (channel !== 'beta' && !isStable) {
    client?.forget()
    state = { status: 'idle', checkedAt: null }
  }
  configure()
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

function requirement(oldestSupported: string | null): UpdaterSnapshot['required'] {
  if (!oldestSupported || compareVersions(PRODUCT_VERSION, oldestSupported) !== -1) return null
  logger.warn(`This version (${PRODUCT_VERSION}) is older than the oldest supported version (${oldestSupported})`)
  return { minVersion: oldestSupported, current: PRODUCT_VERSION }
}

function configure(): void {
  const { channel, autoUpdate } = getPrefs()
  client?.configure({
    channel,
    allowPrerelease: channel === 'beta',
    autoDownload: autoUpdate,
    installOnQuit: autoUpdate,
  })
}

function receive(report: UpdateEvent): void {
  if (report.kind === 'failed') fail(report.error)
  else show(stateAfter(report))
}

function stateAfter(report: Exclude<UpdateEvent, { kind: 'failed' }>): UpdaterState {
  switch (report.kind) {
    case 'available':
      return { status: 'available', version: report.version, notes: notesText(report.notes) }
    case 'current':
      return { status: 'current', checkedAt: Date.now() }
    case 'skipped':
      return { status: 'skipped', version: report.version }
    case 'progress': {
      const currentVersion = state.status === 'available' || state.status === 'downloading' ? state.version : ''
      return { status: 'downloading', version: currentVersion, percent: Math.round(report.percent) }
    }
    case 'downloaded':
      return { status: 'ready', version: report.version, notes: notesText(report.notes) }
  }
}

function notesText(notes: unknown): string | null {
  if (typeof notes === 'string') return notes || null
  if (!Array.isArray(notes)) return null
  return notes.map((entry) => (isRecord(entry) && typeof entry.note === 'string' ? entry.note : '')).join('\n') || null
}

function fail(error: unknown): void {
  logger.warn('Update failed:', error instanceof Error ? error.message : String(error))
  const [firstLine = ''] = describeError(error).split('\n')
  show({ status: 'error', message: firstLine.slice(0, 200) })
}

function show(next: UpdaterState): UpdaterSnapshot {
  state = next
  const snapshot = updates()
  push(snapshot)
  return snapshot
}
