import { normalizeForSearch } from '#i18n/searching'
import type { SavedCampaign } from '#shared/campaigns'
import { filterRecords, recordOrEmpty, stringOrEmpty, toComparableText } from '#shared/records'
import { createCachedQuery, fetchFromService } from '#window/data'
import { type AudienceCustomer, missedIds, normId } from './push-rules'
import type { LastPush } from './send-push'

/** The store's customers, and whether emails can be sent to them. */
interface EmailCustomers {
  /** False if the store has no mail server. */
  emailReady: boolean
  customers: AudienceCustomer[]
}

export async function fetchEmailAudience(storeId: string): Promise<EmailCustomers> {
  const { emailReady, customers } = recordOrEmpty(await fetchFromService(`/push-notifications/${storeId}/audience`))
  return {
    emailReady: emailReady !== false,
    customers: filterRecords(customers).map(({ id, name, email, hasApp, hasEmail }) => ({
      id: typeof id === 'number' ? id : toComparableText(id),
      name: stringOrEmpty(name),
      email: stringOrEmpty(email),
      hasApp: hasApp === true,
      hasEmail: hasEmail === true,
    })),
  }
}

export const emailAudienceQuery = createCachedQuery<EmailCustomers>(fetchEmailAudience, { forgets: true })

/** Returns the customers that the last push did not reach. Without a push, returns those who don't have the app. */
export function getUnreachedCustomers(
  push: LastPush | null,
  customers: readonly AudienceCustomer[],
): AudienceCustomer[] {
  const failed = push?.unreachable ?? []
  // After a push to a group, `failed` already includes the members without the app. Nobody else was meant to get it.
  const unreachedIds = push?.toGroup ? failed.map(({ customerId }) => customerId) : missedIds(customers, failed)
  const normalizedIds = new Set(unreachedIds.map(normId))
  return customers.filter(({ id }) => normalizedIds.has(normId(id)))
}

/**
 * Splits the chosen customers into recipients and skipped ones. `campaign` is an earlier send of the same email: its
 * recipients don't get the email again.
 */
export function splitRecipients(chosen: readonly AudienceCustomer[], campaign: SavedCampaign | undefined) {
  const receivedIds = new Set(campaign?.got)
  const unsureIds = new Set(campaign?.unsure)
  const hasReceived = ({ id }: AudienceCustomer) => receivedIds.has(normId(id))
  const mayHaveReceived = ({ id }: AudienceCustomer) => unsureIds.has(normId(id))
  const withEmail = chosen.filter(({ hasEmail }) => hasEmail)
  return {
    recipients: withEmail.filter((customer) => !hasReceived(customer) && !mayHaveReceived(customer)),
    skipped: chosen.length - withEmail.length,
    got: withEmail.filter(hasReceived).length,
    unsure: withEmail.filter(mayHaveReceived).length,
  }
}

/** Returns the customers whose name or email address contains the text. */
export function searchCustomers(customers: readonly AudienceCustomer[], text: string): AudienceCustomer[] {
  const query = normalizeForSearch(text.trim())
  return customers.filter(({ name, email }) => [name, email].some((value) => normalizeForSearch(value).includes(query)))
}
