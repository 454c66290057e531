import { hexOf } from '#shared/colors'
import { DesignError } from '#shared/design-error'
import { copyOfJson, isRecord, type JsonRecord, own, recordOr } from '#shared/records'
import type { ChangeTarget, DesignResult, StoreTheme } from '#shared/theme'
import { assertEditablePage } from '../operations/places'
import { LOOK_PAGES } from './rules/tables'

/*
 * What the writers of the design's look share. A writer checks its arguments and refuses at the first problem, then
 * takes its own copy of the theme, changes that, and gives it back with `done`.
 */

/** A writer's own copy of the theme, with a `design` to write to. */
export function copyWithDesign(theme: StoreTheme | null | undefined): StoreTheme & { design: JsonRecord } {
  const copy = copyOf(theme)
  return Object.assign(copy, { design: recordOr(copy.design) })
}

/** The same copy for writers that change only blocks. */
export function copyOf(theme: StoreTheme | null | undefined): StoreTheme {
  return copyOfJson(theme ?? {})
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

/** The record under that name, made when there is none; changing it changes the parent. */
export function recordIn(parent: JsonRecord, name: string): JsonRecord {
  const saved = own(parent, name)
  if (isRecord(saved)) return saved
  const made = {}
  parent[name] = made
  return made
}

export const hasMembers = (value: unknown): value is JsonRecord => isRecord(value) && Object.keys(value).length > 0

/** Keeps no empty records. */
export function setOrDrop(record: JsonRecord, key: string, value: JsonRecord): void {
  if (hasMembers(value)) record[key] = value
  else delete record[key]
}

/**
 * Takes the changed settings of a look over to where the app had them before, and still looks first: else nobody would see
 * the change.
 */
export function takeOver(older: unknown, look: JsonRecord, changed: readonly string[]): void {
  if (!isRecord(older)) return
  for (const key of changed.filter((name) => Object.hasOwn(older, name))) {
    const value = look[key] ?? null
    // Pairs of a light and a dark colour came later.
    if (value === null || isRecord(value)) delete older[key]
    else older[key] = value
  }
}

/** A summary with what the merchant may want to know besides. */
export function withNotes(summary: string, notes: readonly string[]): string {
  return notes.length > 0 ? `${summary}. Note: ${notes.join(' ')}` : summary
}

/** Refuses a page that a look setting may not name. */
export function assertPage(page: string): void {
  assertEditablePage(page)
  if (LOOK_PAGES.includes(page)) return
  throw new DesignError(`Unknown page "${page}". Pages: ${LOOK_PAGES.join(', ')}.`)
}

/** A colour `amount` (0 to 1) of the way to the target; both are `#rgb` or `#rrggbb`. */
export function mixHex(hex: string, target: string, amount: number): string {
  const to = channels(target)
  return hexOf(channels(hex).map((from, at) => from + ((to[at] ?? 0) - from) * amount))
}

function channels(hex: string): number[] {
  const digits = hex.slice(1)
  const full = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits
  return [0, 2, 4].map((at) => Number.parseInt(full.slice(at, at + 2), 16))
}
