import { type EmailContent, hasSameEmailContent, type SavedCampaign } from '#shared/campaigns'
import { type JsonRecord, recordOrEmpty, unwrapData } from '#shared/records'
import type { Result } from '#shared/result'
import { createCachedQuery, createGlobalState, unwrapResult, useGlobalState } from '#window/data'
import { numberOrZero } from './push-notification-data'
import { type AudienceCustomer, normId } from './push-rules'

/** The maximum number of recipients that the service accepts in one request. */
const CHUNK = 50

type CustomerIds = readonly AudienceCustomer['id'][]

/** Whether an email is being sent, or the result of the last one. Sending continues when the merchant leaves the page. */
export type CampaignStatus = { kind: 'sending' } | ({ kind: 'ended' } & CampaignOutcome)

interface CampaignOutcome {
  sent: number
  failed: number
  /** Why sending stopped early; null if it didn't. */
  error: string | null
  /** Whether the email can still be sent to some of the recipients. */
  hasStopped: boolean
}

/** A store's earlier emails that were interrupted, or that some customers may not have received. */
export const savedCampaignsQuery = createCachedQuery<SavedCampaign[]>(async (storeId) =>
  unwrapResult(await window.tessly.campaigns.list(storeId)),
)

const campaignStatuses = createGlobalState<CampaignStatus | null>(null)

export const useCampaignStatus = (storeId: string): CampaignStatus | null => useGlobalState(campaignStatuses, storeId)

/** Call when the merchant starts another action, to hide the old result. */
export function clearCampaignResult(storeId: string): void {
  if (campaignStatuses.now(storeId)?.kind === 'ended') campaignStatuses.put(storeId, null)
}

/** The emails being sent, keyed by store and content. Signing out clears their status, but doesn't stop them. */
const runningCampaigns = new Map<string, Promise<CampaignOutcome>>()

/** Sends an email to the given customers, except to those who already have it or may have it. */
export async function sendCampaign(
  storeId: string,
  email: EmailContent,
  customerIds: CustomerIds,
): Promise<CampaignOutcome> {
  campaignStatuses.put(storeId, { kind: 'sending' })
  // If the merchant signs in again and resumes an email that is still being sent, wait for that campaign instead.
  const key = JSON.stringify([storeId, email])
  let campaign = runningCampaigns.get(key)
  if (!campaign) {
    campaign = sendInChunks(storeId, email, customerIds).finally(() => runningCampaigns.delete(key))
    runningCampaigns.set(key, campaign)
  }
  const outcome = await campaign
  // Reload the campaigns first: the page has to know who is left before it offers to send the email again.
  const campaignList = await window.tessly.campaigns.list(storeId)
  if (campaignList.ok) savedCampaignsQuery.put(storeId, campaignList.value)
  campaignStatuses.put(storeId, { kind: 'ended', ...outcome })
  if (outcome.sent > 0) void window.tessly.app.track('email_sent', { count: outcome.sent })
  return outcome
}

/** Normalised ids of the customers who have the email (`got`) or may have it (`unsure`). */
type ReachedCustomers = Pick<SavedCampaign, 'got' | 'unsure'>

const NOBODY: ReachedCustomers = { got: [], unsure: [] }

/**
 * Sends the email to one batch of customers after the other, until an error occurs. Saves the progress on this computer
 * before each batch and at the end, so that nobody gets the email twice when it is sent to the rest.
 */
async function sendInChunks(storeId: string, email: EmailContent, customerIds: CustomerIds): Promise<CampaignOutcome> {
  const campaignList = await window.tessly.campaigns.list(storeId)
  if (!campaignList.ok) return { sent: 0, failed: 0, error: campaignList.error, hasStopped: true }
  const savedCampaign = campaignList.value.find((campaign) => hasSameEmailContent(campaign, email))
  let reached: ReachedCustomers = savedCampaign ?? NOBODY
  const outcome: CampaignOutcome = { sent: 0, failed: 0, error: null, hasStopped: false }

  function saveProgress({ got, unsure }: ReachedCustomers, { hasStopped }: Pick<SavedCampaign, 'hasStopped'>) {
    const left = getUnreached(customerIds, { got, unsure }).map(normId)
    return window.tessly.campaigns.keep(storeId, { ...email, got, unsure, left, hasStopped })
  }

  async function sendChunk(chunk: CustomerIds): Promise<Result<unknown>> {
    // Save these customers as `unsure` first: they may have got the email if the application quits during the request.
    const saveResult = await saveProgress(addUnsure(reached, chunk), { hasStopped: true })
    return saveResult.ok ? postEmail(storeId, 'send', { ...email, customerIds: chunk }) : saveResult
  }

  const recipients = getUnreached(customerIds, reached)
  for (let index = 0; index < recipients.length && outcome.error === null; index += CHUNK) {
    const chunk = recipients.slice(index, index + CHUNK)
    const result = await sendChunk(chunk)
    if (result.ok) {
      const counts = recordOrEmpty(unwrapData(result.value))
      outcome.sent += numberOrZero(counts.sent)
      outcome.failed += numberOrZero(counts.failed)
      reached = addReached(reached, chunk, counts)
    } else {
      outcome.error = result.error
      if (result.unknownOutcome) reached = addUnsure(reached, chunk)
    }
  }
  // Some customers may not have got the email even if there was no error: mail servers reject all emails over their
  // daily limit.
  const hasStopped = outcome.error !== null || (outcome.failed > 0 && getUnreached(customerIds, reached).length > 0)
  // Forget an email that was sent to everyone, so that it can be sent to the same customers again.
  await saveProgress(hasStopped ? reached : NOBODY, { hasStopped })
  return { ...outcome, hasStopped }
}

/**
 * Sends an email to one batch of customers (`send`) or to a test address (`demo`).
 */
export function postEmail(storeId: string, kind: 'send' | 'demo', request: JsonRecord): Promise<Result<unknown>> {
  return window.tessly.api.post(`/push-notifications/${storeId}/email/${kind}`, request)
}

function getUnreached(customerIds: CustomerIds, { got, unsure }: ReachedCustomers) {
  const reachedIds = new Set([...got, ...unsure])
  return customerIds.filter((id) => !reachedIds.has(normId(id)))
}

/** Adds the customers of a successful request to `got` or `unsure`; to neither if the email failed for all of them. */
function addReached(reached: ReachedCustomers, customerIds: CustomerIds, counts: JsonRecord): ReachedCustomers {
  const sent = numberOrZero(counts.sent)
  const failed = numberOrZero(counts.failed)
  if (sent === 0) return reached
  if (failed === 0) return { ...reached, got: [...reached.got, ...customerIds.map(normId)] }
  // The response doesn't say for which customers the email failed, so delivery is uncertain for all of them.
  return addUnsure(reached, customerIds)
}

const addUnsure = (reached: ReachedCustomers, customerIds: CustomerIds): ReachedCustomers => ({
  ...reached,
  unsure: [...reached.unsure, ...customerIds.map(normId)],
})
