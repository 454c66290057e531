import { ERROR_MESSAGES } from '#shared/error-messages'
import { isRecord, type JsonRecord, unwrapData } from '#shared/records'
import { failure, type Result } from '#shared/result'
import { sendWindowEvent } from '../window-events'

/** Returns the value of a result; throws if the request failed. */
export function unwrapResult<Value>(result: Result<Value>): Value {
  if (result.ok) return result.value
  if (result.error === ERROR_MESSAGES.unreachable) sendWindowEvent('tsl-service-heard', false)
  throw new Error(result.error)
}

/** Converts a rejected promise into a failed result. */
export function catchAsFailure<Value>(request: Promise<Result<Value>>): Promise<Result<Value>> {
  return request.catch((reason: Error) => failure(reason.message))
}

/** Sends a GET request to the service and returns the response body. Throws if the request failed. */
export async function fetchFromService(path: string, unwrap = unwrapData): Promise<unknown> {
  const body = unwrapResult(await window.tessly.api.get(path))
  sendWindowEvent('tsl-service-heard', true)
  return unwrap(body)
}

/** Like `fetchFromService`, for optional data: returns null if the request fails or the response is not an object. */
export async function fetchOptionalRecord(path: string, unwrap = unwrapData): Promise<JsonRecord | null> {
  const body = await fetchFromService(path, unwrap).catch(() => null)
  return isRecord(body) ? body : null
}
