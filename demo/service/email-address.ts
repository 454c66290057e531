import { isEmailAddress } from '#shared/email-address'
import { stringOrEmpty } from '#shared/records'
import { HttpError } from './http-error'

/** Trims and validates an email address. Throws when it is invalid. */
export function parseEmailAddress(input: unknown): string {
  const address = stringOrEmpty(input).trim()
  if (isEmailAddress(address)) return address
  throw new HttpError(400, 'That email address does not look right.', 'INVALID_EMAIL')
}
