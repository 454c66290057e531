import type { Rule } from '#shared/looks/rules'
import { type JsonRecord, recordOr } from '#shared/records'
import { checkValue, failIf } from '../rules/check'
import { WORDS } from './own-checks'

/** A change of one screen's look. `clear` gives the app's own look back, whatever the patch says. */
export interface LookChange {
  patch?: unknown
  clear?: boolean
}

/** The patch as it is to be merged; refused with all that is wrong with it. */
export function checkedPatch(rule: Rule, patch: unknown, path: string): JsonRecord {
  const problems: string[] = []
  const checked = checkValue(rule, patch, path, { problems, isPatch: true, words: WORDS })
  failIf(problems)
  return recordOr(checked)
}

/** The settings of a change, for its summary. */
export const keysOf = (change: JsonRecord) => Object.keys(change).join(', ') || 'nothing'
