import { type JsonRecord, recordOr } from '#shared/records'
import { type CheckedRule, checkValue, failIf } from '../rules/check'

/** A change of one screen's look. `clear` gives the app's own look back, whatever the patch says. */
export interface LookChange {
  patch?: unknown
  clear?: boolean
}

/** The patch as it is to be merged; refused with all that is wrong with it. */
export function checkedPatch(rule: CheckedRule, patch: unknown, path: string): JsonRecord {
  const problems: string[] = []
  const checked = checkValue(rule, patch, path, { problems, isPatch: true })
  failIf(problems)
  return recordOr(checked)
}

/** The settings of a change, for its summary. */
export const keysOf = (change: JsonRecord) => Object.keys(change).join(', ') || 'nothing'
