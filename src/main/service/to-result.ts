import { ERROR_MESSAGES } from '#shared/error-messages'
import { type Failure, failure, type Result, success } from '#shared/result'
import { describeError } from '../base/describe-error'
import { ApiError, isUnknownOutcomeError } from './api-error'

/** Runs `task` and returns its result. If it throws, returns a failure with a message for the merchant. */
export async function toResult<T>(task: () => T | Promise<T>, toText = errorText): Promise<Result<T>> {
  try {
    return success(await task())
  } catch (error) {
    return toFailure(error, toText)
  }
}

/**
 * Converts an error to a failure. Only this function sets `unknownOutcome`, for changes that may have been made anyway.
 */
export function toFailure(error: unknown, toText = errorText): Failure {
  return { ...failure(toText(error)), ...(isUnknownOutcomeError(error) && { unknownOutcome: error.unknownOutcome }) }
}

/** Our own messages, which must not be attributed to the service. */
const OWN_MESSAGES = new Set<string>(Object.values(ERROR_MESSAGES))

/** Returns a message for the merchant. Messages from the service begin with "Tessaly said:". */
export function errorText(error: unknown): string {
  // If the service didn't respond, the message is our own.
  if (error instanceof ApiError && error.status !== 0 && error.code !== 'NETWORK') {
    return OWN_MESSAGES.has(error.message) ? error.message : `Tessaly said: ${error.message}`
  }
  return (error instanceof Error && describeError(error)) || 'Something went wrong.'
}

const DATABASE_ERROR = /database|prisma|connection pool|too many connections|ECONNRESET/i

/**
 * Returns a simple message for an error that merchants can't fix; null if the service's own message is more helpful.
 */
export function friendlyStatus(status: number, message?: string | null): string | null {
  if (status === 429) return ERROR_MESSAGES.tooManyRequests
  if (status === 502 || status === 503 || status === 504) return ERROR_MESSAGES.serviceTrouble
  if (status >= 500 && DATABASE_ERROR.test(message ?? '')) return ERROR_MESSAGES.databaseTrouble
  return null
}
