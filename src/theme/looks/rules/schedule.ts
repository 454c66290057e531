import { toTime } from '#shared/designer/values'
import type { JsonRecord } from '#shared/records'
import type { ValidationMessage } from './check'

/** Returns an error message for an invalid start or end of a section; null when both are valid or missing. */
export function findScheduleProblem({ startAt, endAt }: JsonRecord, path: string): ValidationMessage {
  const start = toTime(startAt)
  const end = toTime(endAt)
  if (startAt !== undefined && start === null) {
    return `${path}.startAt must be a date with a time zone, e.g. 2026-11-01T00:00:00+05:30.`
  }
  if (endAt !== undefined && end === null) {
    return `${path}.endAt must be a date with a time zone, e.g. 2026-11-15T23:59:00+05:30.`
  }
  return start !== null && end !== null && end <= start ? `${path}.endAt must be after startAt.` : null
}
