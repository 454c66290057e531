import { deviceName, storeName } from '../../platform-names'
import type { FixSubmission } from '../../window-events'

/** The request for a store send that failed. The assistant reads it, so it is English in every language. */
export function fixPrompt({ platform, version, reason }: Omit<FixSubmission, 'submissionId'>): string {
  const failure = `Sending my ${deviceName(platform)} build ${version} to ${storeName(platform)} failed${reason ? `: ${reason}` : ''}.`
  return `${failure} Find out why with get_publish_status, fix what you can yourself, and send it again. Tell me plainly what only I can do.`
}

/** A request with the facts behind it, which the chat does not show. */
export function withContext(request: string, context: string | undefined): string {
  return context ? `${request}\n\n(${context})` : request
}
