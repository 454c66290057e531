import { asText, recordOr, recordsIn, textOr } from '#shared/records'
import { createTasks, startListed } from '#window/reading'
import {
  listSentPushes,
  numberOrZero,
  pushStats,
  readRecipients,
  type SentPush,
  sentPushes,
} from './push-notification-data'
import type { UnreachableEntry } from './push-rules'

/** The content of a push notification, and its audience. */
export interface PushMessage {
  title: string
  body: string
  /** The URLs of the picture and of the page to open; empty when there is none. */
  imageUrl: string
  link: string
  /** Null for everyone with the app. */
  groupId: string | null
}

/** The last push that was sent, for an email that follows up on it. */
export interface PushOutcome {
  /** In milliseconds. Also tells this push from the one before. */
  sentAt: number
  title: string
  body: string
  /** Sent to a customer group: then `unreachable` lists everyone whom the push has missed. */
  toGroup: boolean
  unreachable: UnreachableEntry[]
}

export type PushResult =
  { kind: 'sent'; sent: number; failed: number; unreachable: UnreachableEntry[] } | { kind: 'failed'; error: string }

/** The push that a store is sending, and the result of the last one. */
export const usePushWorks = createTasks<PushResult>()

/** Sends a push. If the response is lost, looks for the push among the sent ones. */
export async function sendPush(storeId: string, draft: PushMessage): Promise<PushResult> {
  const answer = await startListed(`/push-notifications/${storeId}/send`, requestFor(draft), {
    list: () => listSentPushes(storeId),
    pick: (added) => {
      const push = added.find(({ title, body }) => title === draft.title && body === draft.body)
      return push && restoreResponse(storeId, push)
    },
  })
  void pushStats.refresh(storeId)
  void sentPushes.refresh(storeId)
  return answer.ok ? sentWith(answer.value) : { kind: 'failed', error: answer.error }
}

function requestFor({ title, body, imageUrl, link, groupId }: PushMessage) {
  return {
    title,
    body,
    ...(imageUrl && { imageUrl }),
    target: groupId === null ? 'all' : 'group',
    targetIds: [],
    ...(groupId !== null && { groupId }),
    data: { ...(imageUrl && { imageUrl }), ...(link && { linkType: 'url', linkValue: link }) },
  }
}

function sentWith(answer: unknown): PushResult {
  const { sent, failed, unreachable } = recordOr(answer)
  return {
    kind: 'sent',
    sent: numberOrZero(sent),
    failed: numberOrZero(failed),
    unreachable: recordsIn(unreachable).map(({ customerId, reason }) => ({
      customerId: typeof customerId === 'number' ? customerId : asText(customerId),
      reason: textOr(reason),
    })),
  }
}

/** Restores the lost response, as far as the service's records allow. */
async function restoreResponse(storeId: string, { id, sent, failed }: SentPush) {
  const { rows } = await readRecipients(storeId, id).catch(() => ({ rows: [] }))
  const isMissed = ({ status }: { status: string }) => status === 'missed' || status === 'no-app'
  const unreachable = rows.filter(isMissed).map((row) => ({ customerId: row.id, reason: row.reason }))
  return { sent, failed, unreachable }
}
