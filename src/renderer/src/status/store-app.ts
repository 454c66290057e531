import { isRecord, type JsonRecord, recordsIn } from '#shared/records'
import { createReading, type Known, readService, useReading } from '../reading'

export interface StoreApp {
  appId: string
  name: string | null
  /** Its identifier on each platform; null where there is no such app. */
  ios: string | null
  android: string | null
}

/** The first of the merchant's apps that belongs to the store; null when there is none. */
export async function readStoreApp(storeId: string): Promise<StoreApp | null> {
  const app = recordsIn(await readService('/apps')).find((candidate) => storeIdOf(candidate) === storeId)
  return app?.id ? readApp(app) : null
}

export function readApp(app: JsonRecord): StoreApp {
  return {
    appId: String(app.id),
    name: typeof app.appName === 'string' ? app.appName : null,
    ios: textOrNull(app.iosBundleIdentifier),
    android: textOrNull(app.androidPackageName),
  }
}

const storeApps = createReading(readStoreApp)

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
