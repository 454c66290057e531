/** A customer of the store, as listed in its email audience. */
export interface AudienceCustomer {
  /** A number, or a URI of the shop's platform that ends in one. */
  id: string | number
  name: string
  email: string
  /** One of the customer's phones has the app and accepts its pushes. */
  hasApp: boolean
  hasEmail: boolean
}

/** A customer whom a push did not reach. */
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
  /** A `RecipientStatus`, or a new one that is unknown here. */
  status: string
  reason: string
}

/** Expects trimmed text. */
export const EMAIL_RE = /^[^\s@]+@[^\s@]+\.[^\s@]+$/

/** The same string for both forms of a customer's id. */
export function normId(id: string | number): string {
  const text = String(id)
  return /([0-9]+)\s*$/.exec(text)?.[1] ?? text
}

/** The ids of the customers whom a push to everyone has missed: no app, or delivery failed. */
export function missedIds(
  customers: readonly AudienceCustomer[],
  failed: readonly UnreachableEntry[],
): AudienceCustomer['id'][] {
  const failedIds = new Set(failed.map(({ customerId }) => normId(customerId)))
  return customers.filter(({ hasApp, id }) => !hasApp || failedIds.has(normId(id))).map(({ id }) => id)
}

export const isGot = (status: string): boolean => status === 'reached' || status === 'has-app'

/** A spreadsheet would run text that begins with one of these characters as a formula. */
const FORMULA = /^[=+\-@\t\r]/

export function csvCell(text: string | null | undefined): string {
  const safe = (text ?? '').replace(FORMULA, "'$&")
  return `"${safe.replaceAll('"', '""')}"`
}

/** `label` returns the text for a status. Like the header, it is in the merchant's language. */
export function toCsv(
  rows: readonly RecipientRow[],
  label: (status: string) => string | undefined,
  header: readonly string[] = ['Name', 'Email', 'Status', 'Reason'],
): string {
  const lines = rows.map(({ name, email, status, reason }) => [name, email, label(status), reason])
  return [header, ...lines].map((cells) => cells.map(csvCell).join(',')).join('\r\n')
}
