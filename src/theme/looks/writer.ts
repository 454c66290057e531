import { formatHexColor } from '#shared/colors'
import { DesignError } from '#shared/design-error'
import { getPath } from '#shared/designer/schema'
import { cloneJson, getOwn, isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { ChangeTarget, DesignResult, StoreTheme } from '#shared/theme'
import { assertEditablePage } from '../operations/places'
import { LOOK_PAGES } from './rules/limits'

/**
 * Helpers for functions that change a design. Such a function validates its arguments and throws for the first problem.
 * Then it changes its own copy of the theme, and returns the copy and a summary with `done`.
 */

/** Returns a copy of the theme that always has a `design` record. */
export function design(theme: StoreTheme | null | undefined): StoreTheme & { design: JsonRecord } {
  const copy = copyTheme(theme)
  return Object.assign(copy, { design: recordOrEmpty(copy.design) })
}

/** Returns a copy of the theme, or an empty theme if there is none. */
export function copyTheme(theme: StoreTheme | null | undefined): StoreTheme {
  return cloneJson(theme ?? {})
}

/** Returns the result of a design change. The preview highlights the changed `area` of `screen`. */
export function done(
  theme: StoreTheme,
  label: string,
  summary: string,
  area: ChangeTarget['area'] = 'screen',
  screen = 'home',
): DesignResult {
  return { theme, target: { screen, area, label }, summary }
}

/** Returns the record `parent[name]` itself, not a copy. Creates the record if it is missing. */
export function ensureRecord(parent: JsonRecord, name: string): JsonRecord {
  const saved = getOwn(parent, name)
  if (isRecord(saved)) return saved
  const record = {}
  parent[name] = record
  return record
}

export const isNonEmptyRecord = (value: unknown): value is JsonRecord =>
  isRecord(value) && Object.keys(value).length > 0

/** Stores a record under `key`, or deletes the key when the record is empty. */
export function setOrDrop(record: JsonRecord, key: string, value: JsonRecord): void {
  if (isNonEmptyRecord(value)) record[key] = value
  else delete record[key]
}

/** Sets the value at a dotted path such as `header.title`; undefined deletes the key. The parent record must exist. */
export function setValueAtPath(data: JsonRecord, path: string, value: unknown): void {
  const keys = path.split('.')
  const name = keys.pop() ?? ''
  const parent = recordOrEmpty(getPath(data, keys.join('.')))
  if (value === undefined) delete parent[name]
  else parent[name] = value
}

/**
 * Copies changed settings to an older record, if they exist there. The app still reads the older record first, so the
 * change would otherwise have no effect.
 */
export function updateLegacyRecord(older: unknown, settings: JsonRecord, changed: readonly string[]): void {
  if (!isRecord(older)) return
  for (const key of changed.filter((name) => Object.hasOwn(older, name))) {
    const value = settings[key] ?? null
    // Delete a pair of a light and a dark colour, which the older record doesn't support.
    if (value === null || isRecord(value)) delete older[key]
    else older[key] = value
  }
}

/** Adds notes for the merchant to the summary of a change. */
export function appendNotes(summary: string, notes: readonly string[]): string {
  return notes.length > 0 ? `${summary}. Note: ${notes.join(' ')}` : summary
}

/** Throws for checkout and unknown pages, which can't have their own appearance settings. */
export function assertCustomizablePage(page: string): void {
  assertEditablePage(page)
  if (LOOK_PAGES.includes(page)) return
  throw new DesignError(`Unknown page "${page}". Pages: ${LOOK_PAGES.join(', ')}.`)
}

/** Mixes two colours, in the format `#rgb` or `#rrggbb`. `amount` is the share of `target`, from 0 to 1. */
export function mixHex(hex: string, target: string, amount: number): string {
  const to = channels(target)
  return formatHexColor(channels(hex).map((from, index) => from + ((to[index] ?? 0) - from) * amount))
}

function channels(hex: string): number[] {
  const digits = hex.slice(1)
  const full = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits
  return [0, 2, 4].map((index) => Number.parseInt(full.slice(index, index + 2), 16))
}
