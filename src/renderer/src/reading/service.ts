import { FAILURES } from '#shared/failures'
import { isRecord, type JsonRecord, unwrapData } from '#shared/records'
import { failure, type Result } from '#shared/result'
import { sendWindowEvent } from '../window-events'

/** The value of an answer; throws the reason when the request failed. */
export function valueIn<Value>(answer: Result<Value>): Value {
  if (answer.ok) return answer.value
  if (answer.error === FAILURES.unreachable) sendWindowEvent('tsl-service-heard', false)
  throw new Error(answer.error)
}

/** The answer to a request; what threw in place of answering has failed for that reason. */
export function answerOf<Value>(asked: Promise<Result<Value>>): Promise<Result<Value>> {
  return asked.catch((reason: Error) => failure(reason.message))
}

/** The body of a service answer; throws the reason when the call failed. */
export async function readService(path: string, unwrap = unwrapData): Promise<unknown> {
  const body = valueIn(await window.tessly.api.get(path))
  sendWindowEvent('tsl-service-heard', true)
  return unwrap(body)
}

/** For what can be done without: null when the call failed, or when its answer is no object. */
export async function readRecord(path: string, unwrap = unwrapData): Promise<JsonRecord | null> {
  const body = await readService(path, unwrap).catch(() => null)
  return isRecord(body) ? body : null
}
