import type { AttachmentRequest } from '#shared/split-reply'

/** `accept` attribute for all supported file types. */
const ANY_FILE = 'image/*,video/*,application/pdf,.doc,.docx,.rtf,.odt,.pages,.txt,.md,.csv,.json,.p8'
/** `accept` attribute for Apple's API key files. */
export const P8_ONLY = '.p8'

/** Returns the `accept` attribute for a file that the assistant requests: Apple's API key, or any supported file. */
export function acceptFor({ what, hint }: AttachmentRequest): string {
  return /\.p8\b|app store connect api key/i.test(`${what} ${hint}`) ? P8_ONLY : ANY_FILE
}
