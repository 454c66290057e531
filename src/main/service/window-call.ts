import { failure, type Result, success } from '#shared/result'
import { CALL_NOT_ALLOWED_MESSAGE, isPageRequestAllowed } from '#shared/service-calls'
import { ApiError } from './api-error'
import { call } from './client'
import { toFailure } from './to-result'

/** Sends a request from the window to the service, as the signed-in merchant. Only certain routes are allowed. */
export async function windowCall(method: string, path: string, body?: unknown): Promise<Result<unknown>> {
  const verb = method.toUpperCase()
  if (!isPageRequestAllowed(verb, path)) {
    console.warn(`[api] blocked window call: ${verb} ${path}`)
    return failure(CALL_NOT_ALLOWED_MESSAGE)
  }
  const hasBody = verb !== 'GET' && verb !== 'DELETE'
  try {
    return success(await call(verb, path, hasBody ? (body ?? {}) : undefined))
  } catch (error) {
    const code = error instanceof ApiError && error.code
    return { ...toFailure(error, () => (error as Error).message), ...(code && { code }) }
  }
}
