import { removeInvisibleCharacters } from '#i18n/translate'
import { truncateText } from '#shared/truncate-text'
import { type HelpRequest, sendWindowEvent } from '../window-events'

/** Opens the contact form of the page's Help card, filled in with the details of a failure. */
export function requestHelp(request: HelpRequest): void {
  sendWindowEvent('tsl-get-help', { ...request, subject: removeInvisibleCharacters(request.subject) })
}

// The contact form accepts 5,000 characters. These limits leave room for the merchant's own text, even after long
// output.
const MAX_OUTPUT_LENGTH = 3_000
const MAX_DETAILS_LENGTH = 4_000

/** Formats a failure for the support team: one line per fact, then the end of the output. Empty facts are left out. */
export function describeFailure(fields: readonly (readonly [label: string, value: unknown])[], logTail = ''): string {
  const filledFields = fields.filter(([, value]) => String(value ?? '').trim() !== '')
  const lines = filledFields.map(([label, value]) => `${label}: ${value}`)
  const output = logTail.trim()
  if (output) lines.push('', 'Last output:', output.slice(-MAX_OUTPUT_LENGTH))
  return truncateText(lines.join('\n'), MAX_DETAILS_LENGTH)
}
