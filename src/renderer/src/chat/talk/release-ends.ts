import { type JsonRecord, listedIn, recordOr, textOr } from '#shared/records'
import { readService } from '../../reading'
import { readStoreApp } from '../../status/store-app'
import { readStored, writeStored } from '../../storage'
import { onWindowEvent } from '../../window-events'
import type { ChatItem } from './messages'

/** An update or a store send that has come to its end, as the chat shows it. */
export type ReleaseEnd = Extract<ChatItem, { kind: 'ota' | 'submission' }>

const EVERY_MS = 45_000
const ANNOUNCED_KEY = 'tsl_ai_sub_announced_'

/**
 * Follows the updates and store sends of the store's app and tells of each that ends, once on this computer. What had
 * ended before the first complete look is no news.
 */
export function watchReleases(storeId: string, onEnd: (end: ReleaseEnd) => void): () => void {
  let appId: string | null = null
  let hasLooked = false
  let hasSeenUpdates = false
  const seen = new Map<string, string>()

  async function read() {
    if (!appId) {
      const app = await readStoreApp(storeId)
      if (!app) return null
      appId = app.appId
    }
    const updates = await readService(`/apps/${appId}/ota-updates?limit=5`).catch(() => null)
    return {
      updates: updates === null ? null : listedIn(updates, 'submissions'),
      sends: await readService(`/submissions/app/${appId}`).catch(() => null),
    }
  }

  function isNews(key: string, status: string, hasEnded: boolean, isFirstLook = !hasLooked): boolean {
    const before = seen.get(key)
    seen.set(key, status)
    if (!hasEnded || readStored(ANNOUNCED_KEY + key) !== null) return false
    writeStored(ANNOUNCED_KEY + key, '1')
    return !isFirstLook && status !== before
  }

  return readEvery(EVERY_MS, read, (found) => {
    if (!found) return
    // This list may fail where the other one comes, and the first that comes is full of old ones.
    const isFirstLook = !hasLooked || !hasSeenUpdates
    for (const update of found.updates ?? []) {
      const status = textOr(update.status).toUpperCase()
      const ok = status === 'PUBLISHED' || status === 'SUCCESS'
      if (isNews(`ota:${update.id}`, status, ok || status === 'FAILED', isFirstLook)) onEnd(updateEnd(update, ok))
    }
    hasSeenUpdates ||= found.updates !== null
    if (found.sends === null) return
    for (const send of listedIn(found.sends, 'submissions')) {
      // The service writes these in capitals; anything else is a state on the way.
      const status = textOr(send.status)
      const ok = status === 'SUBMITTED' || status === 'APPROVED'
      const isRefused = status === 'REJECTED'
      // A store refuses what was announced as sent: that is another piece of news.
      const key = isRefused ? `${send.id} refused` : String(send.id)
      const hasEnded = ok || status === 'FAILED' || isRefused
      if (isNews(key, status, hasEnded)) onEnd({ ...sendEnd(send, ok), ...(isRefused && { isRefused }) })
    }
    hasLooked = true
  })
}

function updateEnd({ message, errorMessage, triggeredAt }: JsonRecord, ok: boolean): ReleaseEnd {
  const begunAt = Date.parse(textOr(triggeredAt))
  const reason = ok ? '' : textOr(errorMessage).trim()
  return { kind: 'ota', ok, message: textOr(message), reason, ...(begunAt && { begunAt }) }
}

function sendEnd(
  { id, platform, errorMessage, build }: JsonRecord,
  ok: boolean,
): Extract<ReleaseEnd, { kind: 'submission' }> {
  const { versionName, versionCode } = recordOr(build)
  return {
    kind: 'submission',
    ok,
    platform: platform === 'IOS' ? 'IOS' : 'ANDROID',
    version: [textOr(versionName), versionCode ? `(${versionCode})` : ''].filter(Boolean).join(' '),
    reason: ok ? '' : textOr(errorMessage).trim(),
    submissionId: String(id),
  }
}

/**
 * Reads at once, at each interval, and when a page has seen something get on. The answer of this function ends it, with the
 * reads under way.
 */
function readEvery<Answer>(everyMs: number, read: () => Promise<Answer>, use: (answer: Answer) => void): () => void {
  let current = true
  const readOnce = () =>
    read().then(
      (answer) => current && use(answer),
      // The next read may reach the service again.
      () => {},
    )
  void readOnce()
  const timer = setInterval(readOnce, everyMs)
  const forget = onWindowEvent('tsl-release-moved', readOnce)
  return () => {
    current = false
    forget()
    clearInterval(timer)
  }
}
