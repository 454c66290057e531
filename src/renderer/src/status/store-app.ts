import { isRecord, type JsonRecord } from '../../../shared/records'
import { unwrapData } from '../service'

export type StoreApp =
  | { kind: 'failed' }
  | { kind: 'none' }
  | { kind: 'found'; appId: string; name: string | null; ios: string | null; android: string | null }

/** The first of the merchant's apps that belongs to the store, with its name and its identifier on each platform. */
export async function readStoreApp(storeId: string): Promise<StoreApp> {
  const answer = await window.tessly.api.get('/apps')
  if (!answer.ok) return { kind: 'failed' }
  const apps = unwrapData(answer.value)
  const app = Array.isArray(apps) ? apps.filter(isRecord).find((candidate) => storeIdOf(candidate) === storeId) : null
  if (!app?.id) return { kind: 'none' }
  return {
    kind: 'found',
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
