import { t } from '../i18n/translate'
import { createReading, type Known, PartOnly, readService, useReading } from '../reading'
import { latestBuildFrom, type ReleaseStatus, releaseStatusFrom } from './release-rules'
import { readStoreApp } from './store-app'

const REFRESH_MS = 2 * 60_000
/** While something of it could not be read. */
const TRY_AGAIN_MS = 20_000

const reading = createReading(loadReleaseStatus, { freshMs: 30_000 })

/** To call after a change: everyone who shows the status gets a new one. */
export function refreshReleaseStatus(storeId: string | null | undefined): Promise<void> {
  return reading.refresh(storeId)
}

/** The same when changes have left the list: where the new one can't be read, the old one isn't shown for it. */
export async function refreshWaitingChanges(storeId: string | null | undefined): Promise<void> {
  if (storeId) await reading.change(storeId, (status) => ({ ...status, isOutdated: true }))
}

/** Saves that follow each other within this time are counted together. */
const SAVES_PAUSE_MS = 1_000

/** Reads the status of a store again after each change of its design, also one by hand. Gives back the way to stop. */
export function followSavedDesigns(): () => void {
  const timers = new Map<string, ReturnType<typeof setTimeout>>()
  const stopEvents = window.tessly.assistant.onEvent((event) => {
    if (event.type !== 'section' || event.phase !== 'applied') return
    clearTimeout(timers.get(event.storeId))
    timers.set(event.storeId, setTimeout(refreshReleaseStatus, SAVES_PAUSE_MS, event.storeId))
  })
  return () => {
    stopEvents()
    for (const timer of timers.values()) clearTimeout(timer)
  }
}

/** Null also while it is not known yet. A changed `nonce` reads the status again. */
export function useReleaseStatus(storeId: string | null, nonce = 0): ReleaseStatus | null {
  return useKnownRelease(storeId, nonce).value
}

/** For a page that also says why it can't be read. */
export function useKnownRelease(storeId: string | null, nonce = 0): Known<ReleaseStatus> {
  return useReading(reading, storeId, {
    refreshKey: nonce,
    everyMs: ({ error }) => (error === null ? REFRESH_MS : TRY_AGAIN_MS),
    // The merchant makes the app in the browser.
    onReturn: ({ value }) => !value?.latestBuild,
  })
}

/** No phone has the store's app yet, as far as is known at this moment: there is nobody whom an update could reach. */
export function isNeverBuilt(storeId: string): boolean {
  const status = reading.known(storeId)
  return status !== null && status.latestBuild === null && !status.buildsFailed
}

async function loadReleaseStatus(storeId: string, before: ReleaseStatus | null): Promise<ReleaseStatus> {
  const appId = (await readStoreApp(storeId))?.appId
  if (!appId) return releaseStatusFrom(null, null, null)
  const [preview, builds] = await Promise.all([
    readService(`/apps/${appId}/ota-updates/preview-changes`).catch(() => null),
    readService(`/builds?appId=${appId}&status=SUCCESS&limit=5`).catch(() => null),
  ])
  const read = releaseStatusFrom(preview, latestBuildFrom(builds), appId, { buildsFailed: builds === null })
  const status = before?.appId === appId ? withKnown(read, before) : read
  if (preview !== null && builds !== null) return status
  throw new PartOnly(status, t('Could not check your app right now. Try again in a minute.'))
}

/** What could not be read this time stays as it was, but for changes that may have been sent or taken back since. */
function withKnown(status: ReleaseStatus, before: ReleaseStatus): ReleaseStatus {
  const { ota, build, lastSentAt, detailFailed, isOutdated, latestBuild, buildsFailed } = before
  return {
    ...status,
    ...(status.detailFailed && !isOutdated && { ota, build, lastSentAt, detailFailed }),
    ...(status.buildsFailed && { latestBuild, buildsFailed }),
  }
}
