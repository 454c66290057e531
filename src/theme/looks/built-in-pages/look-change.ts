import { DesignError } from '#shared/design-error'
import { getPath } from '#shared/designer/schema'
import type { GroupRule, Rule } from '#shared/looks/rules'
import { type JsonRecord, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { failIf, validateValue } from '../rules/check'
import { mergePatch } from '../rules/merge-patch'
import { design, isNonEmptyRecord, setOrDrop } from '../writer'
import { PAGE_VALIDATION_MESSAGES } from './page-messages'

/** A change to the appearance of a screen. `clear` restores the app's default and ignores `patch`. */
export interface AppearanceChange {
  patch?: unknown
  clear?: boolean
}

/** Validates a patch and returns it ready to merge. Throws an error that lists all problems. */
export function validatePatch(rule: Rule, patch: unknown, path: string): JsonRecord {
  const problems: string[] = []
  const checked = validateValue(rule, patch, path, { problems, isPatch: true, messages: PAGE_VALIDATION_MESSAGES })
  failIf(problems)
  return recordOrEmpty(checked)
}

/** Lists the changed settings for a summary, such as "columns, gap". */
export const listKeys = (change: JsonRecord) => Object.keys(change).join(', ') || 'nothing'

/** Validates a change and merges it into one part of a page's design, such as the item cards of the cart. */
export function changePagePart(
  theme: StoreTheme,
  { patch, clear = false }: AppearanceChange,
  page: string,
  part: string,
  rule: GroupRule<Rule>,
) {
  const change = clear ? {} : validateNonEmptyPatch(rule, patch, part)
  const next = design(theme)
  const saved = getPageAppearance(next, page)
  const merged = clear ? {} : mergePatch(saved[part], change)
  setOrDrop(saved, part, merged)
  setPageAppearance(next, page, saved)
  return { next, change, merged }
}

export function validateNonEmptyPatch(rule: GroupRule<Rule>, patch: unknown, path: string): JsonRecord {
  if (isNonEmptyRecord(patch)) return validatePatch(rule, patch, path)
  const keys = Object.keys(rule.keys).join(', ')
  throw new DesignError(`patch must be an object of ${keys} (null clears a key), or pass clear: true.`)
}

export const getPageAppearance = (theme: StoreTheme, page: string) =>
  recordOrEmpty(getPath(theme, `design.screens.${page}`))

export function setPageAppearance(theme: StoreTheme & { design: JsonRecord }, page: string, record: JsonRecord): void {
  const screens = recordOrEmpty(theme.design.screens)
  setOrDrop(screens, page, record)
  setOrDrop(theme.design, 'screens', screens)
}
