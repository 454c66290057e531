import { isRecord, type JsonRecord } from '../../../shared/records'

/** The service wraps most of its answers in a `data` member. */
export function unwrapData(answer: unknown): unknown {
  return isRecord(answer) && 'data' in answer ? answer.data : answer
}

/** The body of a service answer, or null when the call failed. */
export async function readService(path: string, unwrap = unwrapData): Promise<unknown> {
  const answer = await window.tessly.api.get(path)
  return answer.ok ? unwrap(answer.value) : null
}

/** The same for an answer that must be an object; anything else counts as not read. */
export async function readRecord(path: string, unwrap = unwrapData): Promise<JsonRecord | null> {
  const body = await readService(path, unwrap)
  return isRecord(body) ? body : null
}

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
