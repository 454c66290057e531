import type { EmailContent } from '#shared/email-drafts'
import { getOwn, recordOrEmpty, tryParseJson, unwrapData } from '#shared/records'
import { getStoredValue, setStoredValue } from '../../storage'
import { numberOrZero } from './push-notification-data'
import { type AudienceCustomer, normId } from './push-rules'

/** The maximum number of recipients that the service accepts in one request. */
const CHUNK = 50

type CustomerIds = readonly AudienceCustomer['id'][]

interface EmailResult {
  sent: number
  failed: number
  /** Why sending stopped early; null if it didn't. */
  error: string | null
}

/** The emails being sent, keyed by store and text. Sending continues when the merchant leaves the page. */
const runningSends = new Map<string, Promise<EmailResult>>()

/**
 * Sends an email to the given customers, except to those who got it before it stopped. If the same email is still being
 * sent, waits for that instead.
 */
export function sendEmail(storeId: string, email: EmailContent, customerIds: CustomerIds): Promise<EmailResult> {
  const key = `${storeId}\n${getEmailText(email)}`
  const runningSend = runningSends.get(key)
  if (runningSend) return runningSend
  const newSend = sendInChunks(storeId, email, customerIds).finally(() => runningSends.delete(key))
  runningSends.set(key, newSend)
  return newSend
}

async function sendInChunks(storeId: string, email: EmailContent, customerIds: CustomerIds): Promise<EmailResult> {
  const text = getEmailText(email)
  const result: EmailResult = { sent: 0, failed: 0, error: null }
  const stoppedEmail = getOwn(getStoppedEmails(storeId), text)
  let reached = stoppedEmail?.reached ?? []
  const reachedIds = new Set(reached)
  const recipientIds = customerIds.filter((id) => !reachedIds.has(normId(id)))
  let left = [...new Set([...(stoppedEmail?.left ?? []), ...recipientIds.map(normId)])]
  for (let index = 0; index < recipientIds.length && result.error === null; index += CHUNK) {
    const chunk = recipientIds.slice(index, index + CHUNK)
    const chunkIds = new Set(chunk.map(normId))
    const withChunk = [...reached, ...chunkIds]
    const leftAfterChunk = left.filter((id) => !chunkIds.has(id))
    // Store these customers first: they may get the email even if the window closes during the request.
    storeStoppedEmail(storeId, text, { reached: withChunk, left: leftAfterChunk })
    const request = { ...email, customerIds: chunk }
    const response = await window.tessly.api.post(`/push-notifications/${storeId}/email/send`, request)
    let mayHaveArrived: boolean
    if (response.ok) {
      const counts = recordOrEmpty(unwrapData(response.value))
      const sent = numberOrZero(counts.sent)
      result.sent += sent
      result.failed += numberOrZero(counts.failed)
      mayHaveArrived = sent > 0
    } else {
      result.error = response.error
      mayHaveArrived = response.unknownOutcome !== undefined
    }
    if (mayHaveArrived) reached = withChunk
    if (mayHaveArrived || response.ok) left = leftAfterChunk
    storeStoppedEmail(storeId, text, { reached, left })
  }
  // Other customers of an earlier send that stopped may still be left.
  if (left.length === 0) storeStoppedEmail(storeId, text, null)
  if (result.sent > 0) void window.tessly.app.track('email_sent', { count: result.sent })
  return result
}

/** Identifies an email by its text. */
export const getEmailText = ({ subject, body }: EmailContent): string => `${subject}\n${body}`

/** How many stopped emails are stored for each store, since the window's storage is small. */
const MAX_STOPPED_EMAILS = 5

const getStorageKey = (storeId: string) => `tsl_ai_stopped_emails_${storeId}`

/** The normalised ids of an email's customers. */
interface StoppedEmail {
  /** Customers who got the email or may have got it, and who must not get it again. */
  reached: readonly string[]
  /** Customers to whom the email was not sent. */
  left: readonly string[]
}

/** Returns the emails that stopped before everyone got them, keyed by text. */
export function getStoppedEmails(storeId: string): Readonly<Record<string, StoppedEmail>> {
  return recordOrEmpty(tryParseJson(getStoredValue(getStorageKey(storeId)) ?? '')) as Record<string, StoppedEmail>
}

function storeStoppedEmail(storeId: string, text: string, email: StoppedEmail | null): void {
  const emails = Object.entries(getStoppedEmails(storeId)).filter(([otherText]) => otherText !== text)
  if (email) emails.push([text, email])
  const latestEmails = Object.fromEntries(emails.slice(-MAX_STOPPED_EMAILS))
  setStoredValue(getStorageKey(storeId), JSON.stringify(latestEmails))
}
