import type { AttachRequest } from '#shared/split-reply'

/** The file types that the pickers offer. */
const ANY_FILE = 'image/*,video/*,application/pdf,.doc,.docx,.rtf,.odt,.pages,.txt,.md,.csv,.json,.p8'
/** Apple's key files. */
export const P8_ONLY = '.p8'

export function acceptFor({ what, hint }: AttachRequest): string {
  return /\.p8\b|app store connect api key/i.test(`${what} ${hint}`) ? P8_ONLY : ANY_FILE
}
