/** A customer of the store, as its e-mail audience lists them. */
export interface AudienceCustomer {
  /** A number, or an address of the platform that ends in it. */
  id: string | number
  name: string
  email: string
  /** The store's app takes pushes on one of their phones. */
  hasApp: boolean
  hasEmail: boolean
}

/** A customer whom a push did not reach. */
export interface UnreachableEntry {
  customerId: string | number
  reason: string
}

export type RecipientStatus = 'reached' | 'missed' | 'no-app' | 'not-in-push' | 'has-app'

/** What became of a push for one customer. */
export interface RecipientRow {
  id: string
  name: string
  email: string
  /** A `RecipientStatus`, or one that is new at the service. */
  status: string
  reason: string
}

/** For a text without blanks at its edges. */
export const EMAIL_RE = /^[^\s@]+@[^\s@]+\.[^\s@]+$/

/** The same customer has the same text, in whichever form the service names them. */
export function normId(id: string | number): string {
  const text = String(id)
  return /([0-9]+)\s*$/.exec(text)?.[1] ?? text
}

/** The ids of all whom a push to everyone has missed: those without the app, and those whom it failed to reach. */
export function missedIds(
  customers: readonly AudienceCustomer[],
  failed: readonly UnreachableEntry[],
): AudienceCustomer['id'][] {
  const failedIds = new Set(failed.map(({ customerId }) => normId(customerId)))
  return customers.filter(({ hasApp, id }) => !hasApp || failedIds.has(normId(id))).map(({ id }) => id)
}

export const isGot = (status: string): boolean => status === 'reached' || status === 'has-app'

/** A spreadsheet would run a text that begins with one of these signs as a formula. */
const FORMULA = /^[=+\-@\t\r]/

export function csvCell(text: string | null | undefined): string {
  const safe = (text ?? '').replace(FORMULA, "'$&")
  return `"${safe.replaceAll('"', '""')}"`
}

/** `label` gives the words for a status, in the merchant's language as the header is. */
export function toCsv(
  rows: readonly RecipientRow[],
  label: (status: string) => string | undefined,
  header: readonly string[] = ['Name', 'Email', 'Status', 'Reason'],
): string {
  const lines = rows.map(({ name, email, status, reason }) => [name, email, label(status), reason])
  return [header, ...lines].map((cells) => cells.map(csvCell).join(',')).join('\r\n')
}
