import { useSyncExternalStore } from 'react'
import { readRecord } from '../service'
import { type AppHealth, healthFrom } from './health-rules'
import { createStatusCache, useStatus } from './status-cache'
import { readStoreApp } from './store-app'

export interface HealthRecord {
  appId: string
  appName: string | null
  ios: boolean
  android: boolean
  health: AppHealth
}

const REFRESH_MS = 5 * 60_000

const cache = createStatusCache(loadHealth, { ttlMs: 60_000, onFailure: 'forget' })

/** Null for a store without an app, and when it cannot be read. */
export function appHealth(storeId: string, fresh = false): Promise<HealthRecord | null> {
  return cache.read(storeId, fresh)
}

/** Reads the health again without waiting; everyone who shows it is told. */
export function refreshHealth(storeId: string | null | undefined): void {
  if (storeId) void cache.read(storeId, true)
}

/** `loading` until the store's first load has ended. A changed `nonce` reads the health again. */
export function useAppHealth(storeId: string | null, nonce = 0): { value: HealthRecord | null; loading: boolean } {
  const value = useStatus(cache, storeId, { nonce, everyMs: REFRESH_MS })
  const loading = useSyncExternalStore(cache.subscribe, () => storeId !== null && !cache.hasEntry(storeId))
  return { value, loading }
}

async function loadHealth(storeId: string): Promise<HealthRecord | null> {
  const app = await readStoreApp(storeId)
  if (app.kind !== 'found') return null
  const ios = app.ios !== null
  const android = app.android !== null
  const [iosCreds, ascStatus, storeCreds] = await Promise.all([
    ios ? readRecord(`/apps/${app.appId}/ios-credentials`) : null,
    ios ? readRecord(`/apps/${app.appId}/appstore-status`) : null,
    android ? readRecord(`/apps/${app.appId}/store-credentials`) : null,
  ])
  const health = healthFrom({ ios, android, iosCreds, ascStatus, storeCreds }, app.appId)
  return { appId: app.appId, appName: app.name, ios, android, health }
}
