/** A customer in the store's email audience. */
export interface AudienceCustomer {
  /** A number, or a URI such as "gid://shopify/Customer/123". */
  id: string | number
  name: string
  email: string
  /** Whether any of the customer's phones has the app and accepts its pushes. */
  hasApp: boolean
  hasEmail: boolean
}

/** A customer that a push did not reach. */
export interface UnreachableEntry {
  customerId: string | number
  reason: string
}

export type RecipientStatus = 'reached' | 'missed' | 'no-app' | 'not-in-push' | 'has-app'

/** The delivery status of a push for one customer. */
export interface RecipientRow {
  id: string
  name: string
  email: string
  /** A `RecipientStatus`, or a newer status that this version doesn't know. */
  status: string
  reason: string
}

/** Matches an email address without surrounding spaces. */
export const EMAIL_RE = /^[^\s@]+@[^\s@]+\.[^\s@]+$/

/** Normalises a customer id: both 123 and "gid://shopify/Customer/123" become "123". */
export function normId(id: string | number): string {
  const text = String(id)
  return /([0-9]+)\s*$/.exec(text)?.[1] ?? text
}

/** Returns the ids of the customers that a push to everyone missed: they don't have the app, or the delivery failed. */
export function missedIds(
  customers: readonly AudienceCustomer[],
  failed: readonly UnreachableEntry[],
): AudienceCustomer['id'][] {
  const failedIds = new Set(failed.map(({ customerId }) => normId(customerId)))
  return customers.filter(({ hasApp, id }) => !hasApp || failedIds.has(normId(id))).map(({ id }) => id)
}

/** Whether a customer counts as reached. Without a delivery record, everyone who has the app counts. */
export const isGot = (status: string): boolean => status === 'reached' || status === 'has-app'

/** Matches text that a spreadsheet would run as a formula. */
const FORMULA_START = /^[=+\-@\t\r]/

/** Quotes a CSV cell. An apostrophe keeps spreadsheets from running the text as a formula. */
export function csvCell(text: string | null | undefined): string {
  const safe = (text ?? '').replace(FORMULA_START, "'$&")
  return `"${safe.replaceAll('"', '""')}"`
}

/** Formats recipients as CSV. `label` translates a status, and `header` contains the translated column titles. */
export function toCsv(
  rows: readonly RecipientRow[],
  label: (status: string) => string | undefined,
  header: readonly string[] = ['Name', 'Email', 'Status', 'Reason'],
): string {
  const lines = rows.map(({ name, email, status, reason }) => [name, email, label(status), reason])
  return [header, ...lines].map((cells) => cells.map(csvCell).join(',')).join('\r\n')
}
