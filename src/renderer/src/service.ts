import { isRecord, type JsonRecord } from '../../shared/records'

/** The body of a service answer, or null when the call failed. */
export async function readService(path: string, unwrap = unwrapData): Promise<unknown> {
  const answer = await window.tessly.api.get(path)
  return answer.ok ? unwrap(answer.value) : null
}

/** The same for an answer that must be an object; anything else counts as not read. */
export async function readRecord(path: string, unwrap = unwrapData): Promise<JsonRecord | null> {
  const body = await readService(path, unwrap)
  return isRecord(body) ? body : null
}

/** The service wraps most of its answers in a `data` member. */
export function unwrapData(answer: unknown): unknown {
  return isRecord(answer) && 'data' in answer ? answer.data : answer
}
