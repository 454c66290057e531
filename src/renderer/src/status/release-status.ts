import { readService } from '../service'
import { latestBuildFrom, type ReleaseStatus, releaseStatusFrom } from './release-rules'
import { createStatusCache, useStatus } from './status-cache'
import { readStoreApp } from './store-app'

const REFRESH_MS = 2 * 60_000

const cache = createStatusCache(loadReleaseStatus, { ttlMs: 30_000, onFailure: 'forget' })

/** How the store's design changes will reach customers, or null when that cannot be read. */
export function releaseStatus(storeId: string, fresh = false): Promise<ReleaseStatus | null> {
  return cache.read(storeId, fresh)
}

/** Reads the status again without waiting; everyone who shows it is told. */
export function refreshReleaseStatus(storeId: string | null | undefined): void {
  if (storeId) void cache.read(storeId, true)
}

/** Null also while it is not known yet. A changed `nonce` reads the status again. */
export function useReleaseStatus(storeId: string | null, nonce = 0): ReleaseStatus | null {
  return useStatus(cache, storeId, { nonce, everyMs: REFRESH_MS })
}

async function loadReleaseStatus(storeId: string): Promise<ReleaseStatus | null> {
  const app = await readStoreApp(storeId)
  if (app.kind === 'failed') return null
  if (app.kind === 'none') return releaseStatusFrom(null, null, null)
  const [preview, builds] = await Promise.all([
    readService(`/apps/${app.appId}/ota-updates/preview-changes`),
    readService(`/builds?appId=${app.appId}&status=SUCCESS&limit=5`),
  ])
  return releaseStatusFrom(preview, latestBuildFrom(builds), app.appId, { buildsFailed: builds === null })
}
