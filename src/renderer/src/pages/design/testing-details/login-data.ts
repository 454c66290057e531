import { filterRecords, isRecord, recordOrEmpty, stringOrEmpty, toComparableText } from '#shared/records'
import type { Result } from '#shared/result'
import { createCachedQuery, fetchFromService, verifyChange } from '#window/data'

/** A fixed one-time password (OTP) for signing in to the store's app as a customer, without access to their email. */
interface TestLogin {
  email: string
  otp: string
}

export interface Customer {
  id: unknown
  email: string
  name: string
}

/** Test logins, keyed by store id; null while turned off. */
export const testLoginQuery = createCachedQuery(readLogin)

/** Customer search results, keyed by the path of the request. */
export const customerSearchQuery = createCachedQuery(searchCustomers)

async function searchCustomers(path: string): Promise<Customer[]> {
  const { customers } = recordOrEmpty(await fetchFromService(path))
  return filterRecords(customers)
    .filter(({ email }) => email)
    .map(({ id, email, firstName, lastName, username }) => {
      const fullName = [firstName, lastName].map(toComparableText).filter(Boolean).join(' ')
      return {
        id,
        email: toComparableText(email),
        name: fullName || toComparableText(username) || toComparableText(email),
      }
    })
}

export function getCustomerSearchPath(storeId: string, search: string): string {
  const query = new URLSearchParams({ per_page: '10' })
  if (search.trim()) query.set('search', search.trim())
  return `/stores/${encodeURIComponent(storeId)}/woo/customers?${query}`
}

/** Turns the test login on for a customer, or off for null. If the response is lost, checks what was saved. */
export function saveTestLogin(storeId: string, customer: Customer | null): Promise<Result<unknown>> {
  const body = customer ? { enabled: true, email: customer.email, customerId: customer.id } : { enabled: false }
  return verifyChange(window.tessly.api.put(getLoginPath(storeId), body), async () => {
    const login = await readLogin(storeId)
    return login?.email === customer?.email ? { login } : null
  })
}

async function readLogin(storeId: string): Promise<TestLogin | null> {
  const { config } = recordOrEmpty(await fetchFromService(getLoginPath(storeId)))
  return isRecord(config) && config.enabled === true
    ? { email: stringOrEmpty(config.email), otp: toComparableText(config.otp) }
    : null
}

const getLoginPath = (storeId: string) => `/stores/${encodeURIComponent(storeId)}/otp-bypass`
