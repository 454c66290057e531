import { filterRecords, recordOrEmpty, stringOrEmpty, toComparableText } from '#shared/records'
import { addListItemOnce } from '#window/data'
import {
  type CustomerGroup,
  fetchPushDeliveryReport,
  fetchSentPushes,
  numberOrZero,
  type SentPush,
  sentPushesQuery,
} from './push-notification-data'
import type { UnreachableEntry } from './push-rules'

/** The content and the audience of a push notification. */
export interface PushMessage {
  title: string
  body: string
  /** The URLs of the image and of the page to open; empty if there is none. */
  imageUrl: string
  link: string
  /** The customer group that gets the push; null for everyone with the app. */
  groupId: CustomerGroup['id'] | null
}

/** The last push, which an email can follow up on. */
export interface LastPush {
  title: string
  body: string
  unreachable: UnreachableEntry[]
}

export type PushResult =
  { kind: 'sent'; sent: number; failed: number; unreachable: UnreachableEntry[] } | { kind: 'failed'; error: string }

/** Sends a push. If the response is lost, checks the list of sent pushes. */
export async function sendPush(storeId: string, draft: PushMessage): Promise<PushResult> {
  const result = await addListItemOnce(`/push-notifications/${storeId}/send`, toSendRequest(draft), {
    list: () => fetchSentPushes(storeId),
    shown: sentPushesQuery.getCached(storeId),
    // A push can also be sent while the history can't be loaded.
    getTime: ({ sentAt }) => sentAt,
    pick: (added) => {
      const push = added.find(({ title, body }) => title === draft.title && body === draft.body)
      return push && restoreResponse(storeId, push)
    },
  })
  if (!result.ok) return { kind: 'failed', error: result.error }
  return parseSendResponse(result.value)
}

function toSendRequest({ title, body, imageUrl, link, groupId }: PushMessage) {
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

function parseSendResponse(response: unknown): PushResult {
  const { sent, failed, unreachable } = recordOrEmpty(response)
  return {
    kind: 'sent',
    sent: numberOrZero(sent),
    failed: numberOrZero(failed),
    unreachable: filterRecords(unreachable).map(({ customerId, reason }) => ({
      customerId: typeof customerId === 'number' ? customerId : toComparableText(customerId),
      reason: stringOrEmpty(reason),
    })),
  }
}

/** Rebuilds a lost response from the records of the push. */
async function restoreResponse(storeId: string, { id, sent, failed }: SentPush) {
  const { rows } = await fetchPushDeliveryReport(storeId, id).catch(() => ({ rows: [] }))
  const isMissed = ({ status }: { status: string }) => status === 'missed' || status === 'no-app'
  const unreachable = rows.filter(isMissed).map((row) => ({ customerId: row.id, reason: row.reason }))
  return { sent, failed, unreachable }
}
