import { t } from '#i18n/translate'
import { createCachedQuery, fetchFromService, PartialValueError, type QueryState, useCachedQuery } from '#window/data'
import { latestBuildFrom, type ReleaseStatus, releaseStatusFrom } from './release-rules'
import { readStoreApp } from './store-app'

const REFRESH_MS = 2 * 60_000

const query = createCachedQuery(loadReleaseStatus, { freshMs: 30_000, dropsOnError: true, joinsRequests: true })

/** Call after a change: reloads the release status wherever it is shown. */
export function refreshReleaseStatus(storeId: string | null | undefined): Promise<void> {
  return query.refresh(storeId)
}

/** The release status of a store; null until loaded, or if it can't be loaded. Reloads when `nonce` changes. */
export function useReleaseStatus(storeId: string | null, nonce = 0): ReleaseStatus | null {
  return useReleaseStatusQuery(storeId, nonce).value
}

/** Like `useReleaseStatus`, but with the loading state and the error. */
export function useReleaseStatusQuery(storeId: string | null, nonce = 0): QueryState<ReleaseStatus> {
  return useCachedQuery(query, storeId, { refreshKey: nonce, everyMs: REFRESH_MS })
}

async function loadReleaseStatus(storeId: string): Promise<ReleaseStatus> {
  const appId = (await readStoreApp(storeId))?.appId
  if (!appId) return releaseStatusFrom(null, null, null)
  const [preview, builds] = await Promise.all([
    fetchFromService(`/apps/${appId}/ota-updates/preview-changes`).catch(() => null),
    fetchFromService(`/builds?appId=${appId}&status=SUCCESS&limit=5`).catch(() => null),
  ])
  const status = releaseStatusFrom(preview, latestBuildFrom(builds), appId)
  if (preview !== null && builds !== null) return status
  throw new PartialValueError<ReleaseStatus>(
    { ...status, ...(builds === null && { buildsFailed: true }) },
    t('We couldn’t check your app just now. Try again in a minute.'),
  )
}
