import { asText, recordOr, recordsIn, textOr } from '#shared/records'
import { settleStart } from '../../reading'
import { countIn, listSentPushes, pushStats, readRecipients, type SentPush, sentPushes } from './marketing-data'
import type { UnreachableEntry } from './push-rules'

/** What a push says, and to whom. Nothing in it has blanks at its edges. */
export interface PushLetter {
  title: string
  body: string
  /** Both empty when there is none. */
  imageUrl: string
  link: string
  /** Null for everyone with the app. */
  groupId: string | null
}

/** What the page knows of the last push that went out: its e-mail can follow up on it. */
export interface PushOutcome {
  title: string
  body: string
  /** It went to a customer group: then it has missed nobody but those that it names. */
  toGroup: boolean
  unreachable: UnreachableEntry[]
}

export type PushResult =
  | { kind: 'sent'; sent: number; failed: number; unreachable: UnreachableEntry[] }
  | { kind: 'failed'; error: string }
  /** It may have gone out. `before`: the pushes that were there before it, when they are known. */
  | { kind: 'unsure'; before: ReadonlySet<string> | null }

/**
 * Sends a push, and looks among the sent ones when the answer does not say whether it went out. `before` comes from an
 * earlier try with the same words that nobody could be sure of: when it shows by now, nothing is sent again.
 */
export async function sendPush(
  storeId: string,
  letter: PushLetter,
  before: ReadonlySet<string> | null = null,
): Promise<PushResult> {
  const result = await send(storeId, letter, before)
  void pushStats.refresh(storeId)
  void sentPushes.refresh(storeId)
  return result
}

async function send(storeId: string, letter: PushLetter, before: ReadonlySet<string> | null): Promise<PushResult> {
  const known = before ?? (await idsOfSent(storeId))
  const find = async () => {
    const isNew = ({ id, title, body }: SentPush) =>
      known !== null && !known.has(id) && title === letter.title && body === letter.body
    const push = (await listSentPushes(storeId)).find(isNew)
    return push ? answerFor(storeId, push) : null
  }
  if (before) {
    try {
      const earlier = await find()
      if (earlier) return sentWith(earlier)
    } catch {
      return { kind: 'unsure', before }
    }
  }
  const asked = window.tessly.api.post(`/push-notifications/${storeId}/send`, requestFor(letter))
  // A list that can't be read says nothing: the merchant does not wait for it.
  const answer = await settleStart(asked, () => find().catch(() => null))
  if (answer.ok) return sentWith(answer.value)
  const first = await asked
  return !first.ok && first.unsettled ? { kind: 'unsure', before: known } : { kind: 'failed', error: answer.error }
}

function requestFor({ title, body, imageUrl, link, groupId }: PushLetter) {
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
    sent: countIn(sent),
    failed: countIn(failed),
    unreachable: recordsIn(unreachable).map(({ customerId, reason }) => ({
      customerId: typeof customerId === 'number' ? customerId : asText(customerId),
      reason: textOr(reason),
    })),
  }
}

const idsOfSent = (storeId: string): Promise<ReadonlySet<string> | null> =>
  listSentPushes(storeId).then(
    (list) => new Set(list.map(({ id }) => id)),
    () => null,
  )

/** What the service would have answered, as far as its records tell. */
async function answerFor(storeId: string, { id, sent, failed }: SentPush) {
  const { rows } = await readRecipients(storeId, id).catch(() => ({ rows: [] }))
  const isMissed = ({ status }: { status: string }) => status === 'missed' || status === 'no-app'
  const unreachable = rows.filter(isMissed).map((row) => ({ customerId: row.id, reason: row.reason }))
  return { sent, failed, unreachable }
}
