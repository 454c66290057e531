import { filterRecords, recordOrEmpty, stringOrEmpty, toComparableText } from '#shared/records'
import { createCachedQuery, fetchFromService } from '#window/data'
import type { AudienceCustomer } from './push-rules'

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

export const emailAudienceQuery = createCachedQuery<EmailCustomers>(fetchEmailAudience, { dropsOnReload: true })

/** Returns the customers whose name or email address contains the text. */
export function searchCustomers(customers: readonly AudienceCustomer[], text: string): AudienceCustomer[] {
  const query = text.trim().toLowerCase()
  return customers.filter(({ name, email }) => [name, email].some((value) => value.toLowerCase().includes(query)))
}
