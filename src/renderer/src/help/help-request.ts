import { unmarked } from '../i18n/translate'
import { type HelpRequest, sendWindowEvent } from '../window-events'

/** Opens the form of the Help card on the page, filled with what failed. */
export function requestHelp(request: HelpRequest): void {
  sendWindowEvent('tsl-get-help', { ...request, subject: unmarked(request.subject) })
}

/** What failed, as the merchant sends it to support: a line for each fact that there is, and the end of the output. */
export function describeFailure(parts: readonly (readonly [label: string, value: unknown])[], logTail = ''): string {
  const facts = parts.filter(([, value]) => String(value ?? '').trim() !== '')
  const output = logTail.trim() ? ['', 'Last output:', logTail.trim()] : []
  return [...facts.map(([label, value]) => `${label}: ${value}`), ...output].join('\n')
}
