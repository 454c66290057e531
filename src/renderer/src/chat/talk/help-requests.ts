import { getPlatformLabel, storeName } from '../../platform-names'
import type { FixSubmissionRequest } from '../../window-events'

/** Returns a request to fix a failed submission to an app store. Always English, since only the assistant reads it. */
export function fixPrompt({ platform, version, reason }: Omit<FixSubmissionRequest, 'submissionId'>): string {
  const failure = `Sending my ${getPlatformLabel(platform)} build ${version} to ${storeName(platform)} failed${reason ? `: ${reason}` : ''}.`
  return `${failure} Find out why with get_publish_status, fix what you can yourself, and send it again. Tell me plainly what only I can do.`
}

/** Appends context for the assistant, which the chat doesn't show. */
export function appendHiddenContext(request: string, context: string | undefined): string {
  return context ? `${request}\n\n(${context})` : request
}
