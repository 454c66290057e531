import { getResponseRecords, type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { fetchFromService } from '#window/data'
import { readStoreApp } from '../../status/store-app'
import { getStoredValue, setStoredValue } from '../../storage'
import type { ChatItem } from './messages'

/** The chat item for a finished update or submission. */
export type ReleaseResultItem = Extract<ChatItem, { kind: 'ota' | 'submission' }>

const POLL_MS = 45_000
/** Marks the results that were announced in the chat, or skipped as old. */
const ANNOUNCED_KEY_PREFIX = 'tsl_ai_sub_announced_'

/** The current state of an update or a submission. */
interface Release {
  key: string
  status: string
  /** Null while the release is in progress. */
  result: ReleaseResultItem | null
}

/**
 * Polls the updates and submissions of the store's app, and reports each one that finishes, once per computer. Releases
 * that had already finished at the first poll are not reported. Returns an unsubscribe function.
 */
export function watchReleases(storeId: string, onResult: (result: ReleaseResultItem) => void): () => void {
  let appId: string | null = null
  let isStopped = false
  /** Whether a poll has loaded the submissions, which are requested last. */
  let hasCompletedPoll = false
  let hasLoadedUpdates = false
  const lastStatuses = new Map<string, string>()

  async function poll(): Promise<void> {
    appId ??= (await readStoreApp(storeId).catch(() => null))?.appId ?? null
    if (!appId) return
    const updates = await loadList(`/apps/${appId}/ota-updates?limit=5`)
    if (isStopped) return
    // Results count as old until a poll is complete. The updates can fail to load in that poll, so the first list of
    // updates is always old.
    if (updates) {
      announce(updates.map(parseUpdate), { areOld: !hasCompletedPoll || !hasLoadedUpdates })
      hasLoadedUpdates = true
    }
    const submissions = await loadList(`/submissions/app/${appId}`)
    if (isStopped || !submissions) return
    announce(submissions.map(parseSubmission), { areOld: !hasCompletedPoll })
    hasCompletedPoll = true
  }

  /** Reports the results that have not been announced yet, and marks them as announced. Old results are only marked. */
  function announce(releases: readonly Release[], { areOld }: { areOld: boolean }) {
    for (const { key, status, result } of releases) {
      const hasChanged = lastStatuses.get(key) !== status
      lastStatuses.set(key, status)
      if (!result || getStoredValue(ANNOUNCED_KEY_PREFIX + key) !== null) continue
      setStoredValue(ANNOUNCED_KEY_PREFIX + key, '1')
      if (hasChanged && !areOld) onResult(result)
    }
  }

  void poll()
  const timer = setInterval(poll, POLL_MS)
  return () => {
    isStopped = true
    clearInterval(timer)
  }
}

/** Returns null if the list can't be loaded. */
async function loadList(path: string): Promise<JsonRecord[] | null> {
  const response = await fetchFromService(path).catch(() => null)
  return response === null ? null : getResponseRecords(response, 'submissions')
}

function parseUpdate(update: JsonRecord): Release {
  const status = stringOrEmpty(update.status).toUpperCase()
  const key = `ota:${update.id}`
  const ok = status === 'PUBLISHED' || status === 'SUCCESS'
  if (!ok && status !== 'FAILED') return { key, status, result: null }
  const message = stringOrEmpty(update.message)
  const reason = ok ? '' : stringOrEmpty(update.errorMessage).trim()
  return { key, status, result: { kind: 'ota', ok, message, reason } }
}

function parseSubmission(submission: JsonRecord): Release {
  const submissionId = String(submission.id)
  // The service sends final states in capitals, so don't convert the status.
  const status = stringOrEmpty(submission.status)
  const ok = status === 'SUBMITTED' || status === 'APPROVED'
  const hasFailed = status === 'FAILED' || status === 'REJECTED'
  if (!ok && !hasFailed) return { key: submissionId, status, result: null }
  const { versionName, versionCode } = recordOrEmpty(submission.build)
  const versionParts = [stringOrEmpty(versionName), versionCode ? `(${versionCode})` : '']
  return {
    key: submissionId,
    status,
    result: {
      kind: 'submission',
      ok,
      platform: submission.platform === 'IOS' ? 'IOS' : 'ANDROID',
      version: versionParts.filter(Boolean).join(' '),
      reason: ok ? '' : stringOrEmpty(submission.errorMessage).trim(),
      submissionId,
    },
  }
}
