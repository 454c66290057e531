import { filterRecords, isRecord, type JsonRecord } from '#shared/records'
import { createCachedQuery, fetchFromService, type QueryState, useCachedQuery } from '#window/data'
import { type BuildRecord, parseBuild } from '../builds/build-record'

export interface StoreApp {
  appId: string
  name: string | null
  /** The app's identifier on each platform; null if there is no app for the platform. */
  ios: string | null
  android: string | null
  /** Null if the response contained no list of builds. */
  builds: BuildRecord[] | null
}

export function parseStoreApp(app: JsonRecord): StoreApp {
  return {
    appId: String(app.id),
    name: typeof app.appName === 'string' ? app.appName : null,
    ios: textOrNull(app.iosBundleIdentifier),
    android: textOrNull(app.androidPackageName),
    builds: Array.isArray(app.builds) ? filterRecords(app.builds).map(parseBuild) : null,
  }
}

/** Finds a store's app in the service's list of apps. Of several apps for a store, the first is used. */
export function findStoreApp(apps: unknown, storeId: string): StoreApp | null {
  const app = filterRecords(apps).find((candidate) => getStoreId(candidate) === storeId)
  return app?.id ? parseStoreApp(app) : null
}

/** A cached query for the store's app; null if there is none. */
const storeApps = createCachedQuery(async (storeId) => findStoreApp(await fetchFromService('/apps'), storeId))

/** Returns the store's app, for code that loads more data about it. Concurrent calls share one request. */
export function readStoreApp(storeId: string): Promise<StoreApp | null> {
  return storeApps.read(storeId)
}

/** The store's app with its loading state. The value is null if the store has no app. */
export function useStoreApp(storeId: string): QueryState<StoreApp | null> {
  return useCachedQuery(storeApps, storeId)
}

/** Reloads the store's app. Call after it was changed, or could not be loaded. */
export function refreshStoreApp(storeId: string): Promise<void> {
  return storeApps.refresh(storeId)
}

function getStoreId(app: JsonRecord): unknown {
  return (isRecord(app.store) && app.store.id) || app.storeId
}

function textOrNull(value: unknown): string | null {
  return value ? String(value) : null
}
