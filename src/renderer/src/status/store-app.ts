import { isRecord, type JsonRecord, recordsIn } from '#shared/records'
import { createReading, type Known, readService, useReading } from '../reading'

export interface StoreApp {
  appId: string
  name: string | null
  /** Its identifier on each platform; null where there is no such app. */
  ios: string | null
  android: string | null
}

export function readApp(app: JsonRecord): StoreApp {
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
  return app?.id ? readApp(app) : null
})

/**
 * For what is read of the app itself. All who ask at the same time share one answer, and an app that was there is there,
 * though the list can't be read this time.
 */
export function readStoreApp(storeId: string): Promise<StoreApp | null> {
  return storeApps.read(storeId)
}

/** The store's app; null when it has none. */
export function useStoreApp(storeId: string): Known<StoreApp | null> {
  return useReading(storeApps, storeId)
}

/** To call when it could not be read, or was changed. */
export function refreshStoreApp(storeId: string): Promise<void> {
  return storeApps.refresh(storeId)
}

function storeIdOf(app: JsonRecord): unknown {
  return (isRecord(app.store) && app.store.id) || app.storeId
}

function textOrNull(value: unknown): string | null {
  return value ? String(value) : null
}
