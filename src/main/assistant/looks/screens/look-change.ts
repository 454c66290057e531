import { isRecord, type JsonRecord, recordOr } from '../../../../shared/records'
import { type CheckedRule, check, failIf } from '../rules/rule-records'

/** A change of one screen's look. `clear` gives the app's own look back, whatever the patch says. */
export interface LookChange {
  patch?: unknown
  clear?: boolean
}

export const isFilled = (value: unknown): value is JsonRecord => isRecord(value) && Object.keys(value).length > 0

/** The patch as it is to be merged; refused with all that is wrong with it. */
export function checkedPatch(rule: CheckedRule, patch: unknown, path: string): JsonRecord {
  const problems: string[] = []
  const checked = check(rule, patch, path, problems, true)
  failIf(problems)
  return recordOr(checked)
}

/** Keeps no empty records. */
export function setOrDrop(record: JsonRecord, key: string, value: JsonRecord): void {
  if (isFilled(value)) record[key] = value
  else delete record[key]
}

/** The settings of a change, for its summary. */
export const keysOf = (change: JsonRecord) => Object.keys(change).join(', ') || 'nothing'

/** A summary with what the merchant may want to know besides. */
export function withNotes(summary: string, notes: readonly string[]): string {
  return notes.length > 0 ? `${summary}. Note: ${notes.join(' ')}` : summary
}
