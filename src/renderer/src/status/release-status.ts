import { createReading, type Known, readService, useReading } from '../reading'
import { latestBuildFrom, type ReleaseStatus, releaseStatusFrom } from './release-rules'
import { readStoreApp } from './store-app'

const REFRESH_MS = 2 * 60_000

const reading = createReading((storeId) => loadReleaseStatus(storeId).catch(() => null), { freshMs: 30_000 })

/** How the store's design changes will reach customers, or null when that cannot be read. */
export function releaseStatus(storeId: string, fresh = false): Promise<ReleaseStatus | null> {
  return reading.read(storeId, { fresh })
}

/** To call after a change: everyone who shows the status gets a new one. */
export function refreshReleaseStatus(storeId: string | null | undefined): Promise<void> {
  return reading.refresh(storeId)
}

/** Null also while it is not known yet. A changed `nonce` reads the status again. */
export function useReleaseStatus(storeId: string | null, nonce = 0): ReleaseStatus | null {
  return useKnownRelease(storeId, nonce).value
}

/** For a page that tells "not yet" from "can't be read", which is a value of null. */
export function useKnownRelease(storeId: string | null, nonce = 0): Known<ReleaseStatus | null> {
  return useReading(reading, storeId, {
    refreshKey: nonce,
    everyMs: REFRESH_MS,
    // The merchant makes the app in the browser.
    onReturn: ({ value }) => !value?.appId,
  })
}

async function loadReleaseStatus(storeId: string): Promise<ReleaseStatus> {
  const app = await readStoreApp(storeId)
  if (!app) return releaseStatusFrom(null, null, null)
  const [preview, builds] = await Promise.all([
    readService(`/apps/${app.appId}/ota-updates/preview-changes`).catch(() => null),
    readService(`/builds?appId=${app.appId}&status=SUCCESS&limit=5`).catch(() => null),
  ])
  return releaseStatusFrom(preview, latestBuildFrom(builds), app.appId, { buildsFailed: builds === null })
}
