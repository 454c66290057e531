import { FAILURES } from '#shared/failures'
import { type Failure, failure, type Result, success } from '#shared/result'
import { describeError } from '../base/describe-error'
import { ApiError, isUnsettled } from './api-error'

/** Runs the work. What it throws becomes a failed result, with a sentence for the merchant. */
export async function toResult<T>(work: () => T | Promise<T>, words = errorText): Promise<Result<T>> {
  try {
    return success(await work())
  } catch (error) {
    return toFailure(error, words)
  }
}

/** The only place that sets `unsettled` on a failure. */
export function toFailure(error: unknown, words = errorText): Failure {
  return { ...failure(words(error)), ...(isUnsettled(error) && { unsettled: error.unsettled }) }
}

/** The client's own messages, for a service that gave no reason. */
const OWN_MESSAGES = new Set<string>(Object.values(FAILURES))

export function errorText(error: unknown): string {
  // A service that was not reached has said nothing: the message is our own.
  if (error instanceof ApiError && error.status !== 0 && error.code !== 'NETWORK') {
    return OWN_MESSAGES.has(error.message) ? error.message : `Tessaly said: ${error.message}`
  }
  return (error instanceof Error && describeError(error)) || 'Something went wrong.'
}

const DATABASE_TROUBLE = /database|prisma|connection pool|too many connections|ECONNRESET/i

/** A plain sentence for an error that the merchant can't do anything about; null when the service's own says more. */
export function friendlyStatus(status: number, message?: string | null): string | null {
  if (status === 429) return FAILURES.tooManyRequests
  if (status === 502 || status === 503 || status === 504) return FAILURES.serviceTrouble
  if (status >= 500 && DATABASE_TROUBLE.test(message ?? '')) return FAILURES.databaseTrouble
  return null
}
