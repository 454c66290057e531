import type { PushOutcome } from './send-push'

export interface PushEmailProps {
  storeId: string
  storeName: string
  canChange: boolean
  /** The last push that went out since the page was opened. */
  push: PushOutcome | null
}

/** Writes an e-mail to customers, tries it on the merchant, and sends it. */
export function PushEmail(_: PushEmailProps) {
  return null
}
