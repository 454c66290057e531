import { isEmailAddress } from '#shared/email-address'
import { textOr } from '#shared/records'
import { Refusal } from './refusal'

/** Trims and validates an e-mail address. Throws when it is invalid. */
export function parseEmailAddress(typed: unknown): string {
  const address = textOr(typed).trim()
  if (isEmailAddress(address)) return address
  throw new Refusal(400, 'That email address does not look right.', 'INVALID_EMAIL')
}
