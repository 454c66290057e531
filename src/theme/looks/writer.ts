import { hexOf } from '#shared/colors'
import { DesignError } from '#shared/design-error'
import { cloneJson, isRecord, type JsonRecord, own, recordOr } from '#shared/records'
import type { ChangeTarget, DesignResult, StoreTheme } from '#shared/theme'
import { assertEditablePage } from '../operations/places'
import { LOOK_PAGES } from './rules/limits'

/**
 * Helpers for writers, the functions that change the look of a design. A writer validates its arguments and throws at
 * the first problem. Then it changes its own copy of the theme and returns it with `done`.
 */

/** Returns a copy of the theme for a writer, with a `design` record even if the theme has none. */
export function copyWithDesign(theme: StoreTheme | null | undefined): StoreTheme & { design: JsonRecord } {
  const copy = copyTheme(theme)
  return Object.assign(copy, { design: recordOr(copy.design) })
}

/** Returns a copy of the theme, for writers that don't change its `design`. */
export function copyTheme(theme: StoreTheme | null | undefined): StoreTheme {
  return cloneJson(theme ?? {})
}

export function done(
  theme: StoreTheme,
  label: string,
  summary: string,
  area: ChangeTarget['area'] = 'screen',
  screen = 'home',
): DesignResult {
  return { theme, target: { screen, area, label }, summary }
}

/** Returns the record under `name`, and creates it when missing. It is not a copy: changing it changes the parent. */
export function ensureRecord(parent: JsonRecord, name: string): JsonRecord {
  const saved = own(parent, name)
  if (isRecord(saved)) return saved
  const made = {}
  parent[name] = made
  return made
}

export const hasMembers = (value: unknown): value is JsonRecord => isRecord(value) && Object.keys(value).length > 0

/** Stores a record under `key`, or deletes the key when the record is empty. */
export function setOrDrop(record: JsonRecord, key: string, value: JsonRecord): void {
  if (hasMembers(value)) record[key] = value
  else delete record[key]
}

/**
 * Copies changed settings to an older record that has them too. The app still reads that one first, so the change would
 * not show otherwise.
 */
export function updateOlderRecord(older: unknown, look: JsonRecord, changed: readonly string[]): void {
  if (!isRecord(older)) return
  for (const key of changed.filter((name) => Object.hasOwn(older, name))) {
    const value = look[key] ?? null
    // The older record can't hold a pair of a light and a dark colour.
    if (value === null || isRecord(value)) delete older[key]
    else older[key] = value
  }
}

/** Returns the summary of a change with notes for the merchant. */
export function withNotes(summary: string, notes: readonly string[]): string {
  return notes.length > 0 ? `${summary}. Note: ${notes.join(' ')}` : summary
}

/** Throws for a page that can't have a look of its own: checkout or an unknown page. */
export function assertPage(page: string): void {
  assertEditablePage(page)
  if (LOOK_PAGES.includes(page)) return
  throw new DesignError(`Unknown page "${page}". Pages: ${LOOK_PAGES.join(', ')}.`)
}

/** Mixes two colours. `amount` is the share of `target`, from 0 to 1. Both are `#rgb` or `#rrggbb`. */
export function mixHex(hex: string, target: string, amount: number): string {
  const to = channels(target)
  return hexOf(channels(hex).map((from, index) => from + ((to[index] ?? 0) - from) * amount))
}

function channels(hex: string): number[] {
  const digits = hex.slice(1)
  const full = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits
  return [0, 2, 4].map((index) => Number.parseInt(full.slice(index, index + 2), 16))
}
