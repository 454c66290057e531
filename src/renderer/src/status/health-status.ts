import { createCachedQuery, fetchOptionalRecord, type QueryState, useCachedQuery } from '#window/data'
import { type AppHealth, healthFrom } from './health-rules'
import { readStoreApp } from './store-app'

interface HealthRecord {
  appId: string
  appName: string | null
  ios: boolean
  android: boolean
  health: AppHealth
}

const REFRESH_MS = 5 * 60_000

const query = createCachedQuery(loadHealth, { freshMs: 60_000, dropsOnError: true, joinsRequests: true })

/** Call after a change: reloads the health status wherever it is shown. */
export function refreshHealth(storeId: string | null | undefined): Promise<void> {
  return query.refresh(storeId)
}

/** The health of a store's app; the value is null if the store has no app. Reloads when `nonce` changes. */
export function useAppHealth(storeId: string | null, nonce = 0): QueryState<HealthRecord | null> {
  return useCachedQuery(query, storeId, { refreshKey: nonce, everyMs: REFRESH_MS })
}

async function loadHealth(storeId: string): Promise<HealthRecord | null> {
  const app = await readStoreApp(storeId)
  if (!app) return null
  const ios = app.ios !== null
  const android = app.android !== null
  const [iosCreds, ascStatus, storeCreds] = await Promise.all([
    ios ? fetchOptionalRecord(`/apps/${app.appId}/ios-credentials`) : null,
    ios ? fetchOptionalRecord(`/apps/${app.appId}/appstore-status`) : null,
    android ? fetchOptionalRecord(`/apps/${app.appId}/store-credentials`) : null,
  ])
  const health = healthFrom({ ios, android, iosCreds, ascStatus, storeCreds }, app.appId)
  return { appId: app.appId, appName: app.name, ios, android, health }
}
