import { isEmailAddress } from '#shared/email-address'
import { stringOrEmpty } from '#shared/records'
import { HttpError } from './http-error'

/** Trims and validates an email address. Throws when it is invalid. */
export function parseEmailAddress(typed: unknown): string {
  const address = stringOrEmpty(typed).trim()
  if (isEmailAddress(address)) return address
  throw new HttpError(400, 'That email address does not look right.', 'INVALID_EMAIL')
}
