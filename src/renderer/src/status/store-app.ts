import { isRecord, type JsonRecord, recordsIn } from '#shared/records'
import { createReading, type ReadingState, readService, useReading } from '#window/reading'

export interface StoreApp {
  appId: string
  name: string | null
  /** The app's identifier on each platform; null when there is no app for it. */
  ios: string | null
  android: string | null
}

export function parseStoreApp(app: JsonRecord): StoreApp {
  return {
    appId: String(app.id),
    name: typeof app.appName === 'string' ? app.appName : null,
    ios: textOrNull(app.iosBundleIdentifier),
    android: textOrNull(app.androidPackageName),
  }
}

/** The first of the merchant's apps that belongs to the store; null when there is none. */
const storeApps = createReading(async (storeId) => {
  const app = recordsIn(await readService('/apps')).find((candidate) => storeIdOf(candidate) === storeId)
  return app?.id ? parseStoreApp(app) : null
})

/**
 * For code that loads data of the app. Callers at the same time share one request, and the last known app is used when
 * the list can't be read.
 */
export function readStoreApp(storeId: string): Promise<StoreApp | null> {
  return storeApps.read(storeId)
}

/** The store's app; null when it has none. */
export function useStoreApp(storeId: string): ReadingState<StoreApp | null> {
  return useReading(storeApps, storeId)
}

/** Call when the app was changed or could not be read. */
export function refreshStoreApp(storeId: string): Promise<void> {
  return storeApps.refresh(storeId)
}

function storeIdOf(app: JsonRecord): unknown {
  return (isRecord(app.store) && app.store.id) || app.storeId
}

function textOrNull(value: unknown): string | null {
  return value ? String(value) : null
}
