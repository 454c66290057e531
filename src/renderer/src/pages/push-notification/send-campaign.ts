import { type Campaign, type Email, isSameEmail } from '#shared/campaigns'
import { type JsonRecord, recordOr, textOr, unwrapData } from '#shared/records'
import { failure, type Result } from '#shared/result'
import { isExcuse } from '#shared/was-it-done'
import { createLastingState, createReading, useLastingState, valueIn } from '../../reading'
import { countIn } from './push-notification-data'
import { type AudienceCustomer, normId } from './push-rules'

/** The service takes the e-mails of so many customers at a time. */
const CHUNK = 50

/** What became of the last e-mail of a store. It goes on while other pages and stores are open. */
export type Sending = { kind: 'sending'; email: Email; count: number } | ({ kind: 'ended' } & Outcome)

interface Outcome {
  sent: number
  failed: number
  /** Why it stopped before its end. */
  error: string | null
}

/** The e-mails of a store that did not reach all customers in one go. */
export const campaigns = createReading<Campaign[]>(async (storeId) =>
  valueIn(await window.tessly.campaigns.list(storeId)),
)

const sendings = createLastingState<Sending | null>(null)

export const useSending = (storeId: string): Sending | null => useLastingState(sendings, storeId)

/** The merchant has gone on to something else. */
export function forgetOutcome(storeId: string): void {
  if (sendings.now(storeId)?.kind === 'ended') sendings.put(storeId, null)
}

/** Sends an e-mail to these customers, but to nobody who has or may have it. */
export async function sendCampaign(
  storeId: string,
  email: Email,
  customerIds: readonly AudienceCustomer['id'][],
): Promise<Outcome> {
  sendings.put(storeId, { kind: 'sending', email, count: customerIds.length })
  const outcome = await sendInTurn(storeId, email, customerIds)
  // Before the page offers to send it again, it has to know who is left.
  const known = await window.tessly.campaigns.list(storeId)
  if (known.ok) campaigns.put(storeId, known.value)
  sendings.put(storeId, { kind: 'ended', ...outcome })
  if (outcome.sent > 0) void window.tessly.app.track('email_sent', { count: outcome.sent })
  return outcome
}

type Reached = Pick<Campaign, 'got' | 'unsure'>

const NOBODY: Reached = { got: [], unsure: [] }

async function sendInTurn(
  storeId: string,
  email: Email,
  customerIds: readonly AudienceCustomer['id'][],
): Promise<Outcome> {
  const known = await window.tessly.campaigns.list(storeId)
  if (!known.ok) return { sent: 0, failed: 0, error: known.error }
  const earlier = known.value.find((campaign) => isSameEmail(campaign, email))
  let reached: Reached = earlier ?? NOBODY
  let left: string[] = []
  const outcome: Outcome = { sent: 0, failed: 0, error: null }
  const keep = (who: Reached, state: Pick<Campaign, 'left' | 'hasStopped'>) =>
    window.tessly.campaigns.keep(storeId, { ...email, got: who.got, unsure: who.unsure, ...state })

  const has = new Set([...reached.got, ...reached.unsure])
  const due = customerIds.filter((id) => !has.has(normId(id)))
  for (let at = 0; at < due.length && outcome.error === null; at += CHUNK) {
    const chunk = due.slice(at, at + CHUNK)
    const keys = chunk.map(normId)
    const later = due.slice(at + CHUNK).map(normId)
    // Kept before they are asked for: should the application end now, nobody would know of them.
    const kept = await keep(withUnsure(reached, keys), { left: later, hasStopped: true })
    const request = { ...email, customerIds: chunk }
    const answer = kept.ok ? await post(storeId, request) : kept
    if (answer.ok) {
      const counts = recordOr(unwrapData(answer.value))
      outcome.sent += countIn(counts.sent)
      outcome.failed += countIn(counts.failed)
      reached = reachedWith(reached, keys, counts)
    } else {
      outcome.error = answer.error
      if (answer.unsettled) reached = withUnsure(reached, keys)
      left = answer.unsettled ? later : [...keys, ...later]
    }
  }
  const hasStopped = outcome.error !== null
  // What reached everyone in one go is forgotten: the merchant may want to send it to the same customers another time.
  const isForgotten = !hasStopped && outcome.failed === 0 && reached.unsure.length === 0 && !earlier
  await keep(isForgotten ? NOBODY : reached, { left, hasStopped })
  return outcome
}

/** A service that is away may say so with a good status: then nobody got anything. */
async function post(storeId: string, request: JsonRecord): Promise<Result<unknown>> {
  const answer = await window.tessly.api.post(`/push-notifications/${storeId}/email/send`, request)
  const fields = recordOr(answer.ok && answer.value)
  return isExcuse(fields) ? failure(textOr(fields.message)) : answer
}

/** With the customers of a request that the service has carried out. */
function reachedWith(reached: Reached, keys: string[], counts: JsonRecord): Reached {
  const [sent, failed] = [countIn(counts.sent), countIn(counts.failed)]
  if (sent > 0 && failed === 0) return { ...reached, got: [...reached.got, ...keys] }
  // Which of them it failed for, the answer does not say.
  return sent > 0 || counts.sent === undefined ? withUnsure(reached, keys) : reached
}

const withUnsure = (reached: Reached, keys: string[]): Reached => ({
  ...reached,
  unsure: [...reached.unsure, ...keys],
})
