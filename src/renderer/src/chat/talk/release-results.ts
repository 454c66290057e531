import { type JsonRecord, recordOr, recordsInResponse, textOr } from '#shared/records'
import { readService } from '#window/reading'
import { readStoreApp } from '../../status/store-app'
import { readStored, writeStored } from '../../storage'
import { onWindowEvent, sendWindowEvent } from '../../window-events'
import type { ChatItem } from './messages'

/** The chat's item about an update or a submission that has finished. */
export type ReleaseResultItem = Extract<ChatItem, { kind: 'ota' | 'submission' }>

const EVERY_MS = 45_000
const ANNOUNCED_KEY = 'tsl_ai_sub_announced_'

/** Whether the chat has reported the result of a release, or skipped it as old. */
export const isAnnouncedInChat = (key: string): boolean => readStored(ANNOUNCED_KEY + key) !== null

/** The current state of an update or a submission. */
interface Release {
  key: string
  status: string
  /** Null while it is in progress. */
  result: ReleaseResultItem | null
}

/**
 * Polls the updates and submissions of the store's app and reports each one that finishes, once on this computer. What
 * had finished when these lists were first read is not reported. Returns a function that stops it.
 */
export function watchReleases(storeId: string, onResult: (result: ReleaseResultItem) => void): () => void {
  let appId: string | null = null
  let hasSeenUpdates = false
  let hasSeenSends = false
  const lastStatus = new Map<string, string>()

  async function read() {
    appId ??= (await readStoreApp(storeId))?.appId ?? null
    if (!appId) return null
    const updates = await readList(`/apps/${appId}/ota-updates?limit=5`)
    const sends = await readList(`/submissions/app/${appId}`)
    return { updates: updates?.map(parseUpdate), sends: sends?.map(parseSubmission) }
  }

  function announce(releases: readonly Release[], isFirstLook: boolean) {
    for (const { key, status, result } of releases) {
      const isNew = lastStatus.get(key) !== status
      lastStatus.set(key, status)
      if (!result || isAnnouncedInChat(key)) continue
      writeStored(ANNOUNCED_KEY + key, '1')
      if (isNew && !isFirstLook) onResult(result)
      sendWindowEvent('tsl-release-told')
    }
  }

  return poll(EVERY_MS, read, (found) => {
    if (!found) return
    const { updates, sends } = found
    // Either list can fail alone, and the first one to arrive is full of old releases.
    announce(updates ?? [], !hasSeenUpdates || !hasSeenSends)
    announce(sends ?? [], !hasSeenSends)
    hasSeenUpdates ||= updates !== undefined
    hasSeenSends ||= sends !== undefined
  })
}

/** Null when it can't be read. */
async function readList(path: string): Promise<JsonRecord[] | null> {
  const answer = await readService(path).catch(() => null)
  return answer === null ? null : recordsInResponse(answer, 'submissions')
}

function parseUpdate({ id, message, errorMessage, triggeredAt, ...update }: JsonRecord): Release {
  const status = textOr(update.status).toUpperCase()
  const ok = status === 'PUBLISHED' || status === 'SUCCESS'
  const begunAt = Date.parse(textOr(triggeredAt))
  const reason = ok ? '' : textOr(errorMessage).trim()
  const result = { kind: 'ota', ok, message: textOr(message), reason, ...(begunAt && { begunAt }) } as const
  return { key: `ota:${id}`, status, result: ok || status === 'FAILED' ? result : null }
}

function parseSubmission({ id, platform, errorMessage, build, ...send }: JsonRecord): Release {
  // Not upper-cased: the service sends final states in capitals, and anything else is still in progress.
  const status = textOr(send.status)
  const ok = status === 'SUBMITTED' || status === 'APPROVED'
  const isRefused = status === 'REJECTED'
  const { versionName, versionCode } = recordOr(build)
  const result = {
    kind: 'submission',
    ok,
    platform: platform === 'IOS' ? 'IOS' : 'ANDROID',
    version: [textOr(versionName), versionCode ? `(${versionCode})` : ''].filter(Boolean).join(' '),
    reason: ok ? '' : textOr(errorMessage).trim(),
    submissionId: String(id),
    ...(isRefused && { isRefused }),
  } as const
  return {
    // A rejection comes after the submission was reported as sent, so it is news of its own.
    key: isRefused ? `${id} refused` : String(id),
    status,
    result: ok || isRefused || status === 'FAILED' ? result : null,
  }
}

/**
 * Reads at once, at each interval, and when a page has noticed progress. Returns a function that stops it and ignores
 * reads in flight.
 */
function poll<Answer>(everyMs: number, read: () => Promise<Answer>, use: (answer: Answer) => void): () => void {
  let current = true
  const readOnce = () =>
    read().then(
      (answer) => current && use(answer),
      // Ignored: the next read may reach the service again.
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
