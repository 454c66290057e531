import { isRecord, type JsonRecord, recordsIn } from '../../../shared/records'
import { readService } from '../service'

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
  if (!app?.id) return null
  return {
    appId: String(app.id),
    name: typeof app.appName === 'string' ? app.appName : null,
    ios: textOrNull(app.iosBundleIdentifier),
    android: textOrNull(app.androidPackageName),
  }
}

function storeIdOf(app: JsonRecord): unknown {
  return (isRecord(app.store) && app.store.id) || app.storeId
}

function textOrNull(value: unknown): string | null {
  return value ? String(value) : null
}
