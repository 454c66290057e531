/*
 * Saves and reads the product grid of category pages, where a category's own settings override
 * those shared by all categories. A change is validated first, then merged into what is saved at
 * the same level, stored, and summarised with notes. The notes come from the same resolver that
 * tells what a page shows, so it has to run after the store step. Clearing skips validation and
 * merging, and stores an empty record instead.
 */
import { DesignError } from '#shared/design-error'
import { isFiniteNumber } from '#shared/designer/values'
import { GRID_RULE } from '#shared/looks/card-look'
import { isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { failIf, validateValue } from '../rules/check'
import { mergePatch } from '../rules/merge-patch'
import { appendNotes, design, done, isNonEmptyRecord } from '../writer'
import { CARD_ERROR_MESSAGES } from './card-messages'
import {
  assertCategoryLimit,
  type CategoryScopedChange,
  categoryKey,
  getCategoryPageSetting,
  setCategoryPart,
} from './category-settings'

/** Changes the product grid on all category pages, or on the page of a single category. */
export function setCategoryGrid(
  theme: StoreTheme,
  { grid, categoryId, clear = false }: CategoryScopedChange & { grid?: unknown },
): DesignResult {
  const key = categoryKey(categoryId)
  const patch = clear ? {} : checkedPatch(grid)
  const next = design(theme)
  // The limit must be checked before the grid is stored below: once the key is saved, the check
  // would take it for an existing category and pass.
  assertCategoryLimit(next.design, key)
  // The patch is merged with this level only, so a category saves just its own keys and follows
  // the shared grid for the rest. With { columns: 2, rows: 3 } saved, the patch { columns: 4,
  // rows: null } leaves { columns: 4 }.
  const merged = clear ? {} : mergePatch(getCategoryPageSetting(next.design, key, 'grid'), patch)
  setCategoryPart(next.design, key, 'grid', merged)
  const where = key === undefined ? 'every category page' : `category ${key}'s page`
  const fallback = key === undefined ? "the app's own" : 'the app-wide category grid'
  const summary = clear
    ? `The product grid on ${where} is back to ${fallback}`
    : appendNotes(
        `Updated the product grid on ${where} (${Object.keys(patch).join(', ')})`,
        notesOn(resolveCategoryGrid(next, key)),
      )
  return done(next, 'Category product grid', summary, 'screen', 'category')
}

/** Returns the grid settings for a category page; null when nothing is saved, so that the app uses its defaults. */
export function resolveCategoryGrid(theme: StoreTheme, categoryId?: string | number | null): JsonRecord | null {
  const key = categoryId === undefined || categoryId === null ? undefined : String(categoryId)
  const all = getCategoryPageSetting(theme.design, undefined, 'grid')
  const own = key === undefined ? undefined : getCategoryPageSetting(theme.design, key, 'grid')
  const layers = [own, all].filter(isRecord)
  if (layers.length === 0) return null
  const grid: JsonRecord = { ...recordOrEmpty(all), ...recordOrEmpty(own) }
  // Use the card size saved with the columns, so that 4 columns of a category don't inherit the size for 2 columns.
  const isSet = (value: unknown) => value !== undefined && value !== null
  // Own settings come first in `layers`. With a shared { columns: 2, cardSize: 'normal' }, an own
  // { columns: 4 } is picked and has no size, so the default 'compact' applies. An own { rows: 3 }
  // is passed over, and the shared 'normal' stays.
  const sizeLayer = layers.find(({ columns, cardSize }) => isSet(columns) || isSet(cardSize))
  const defaultSize = columnsOf(grid) >= 4 ? 'compact' : 'normal'
  return { ...grid, cardSize: sizeLayer?.cardSize ?? defaultSize }
}

function checkedPatch(grid: unknown): JsonRecord {
  // An empty record is refused like a missing one, as it would change nothing.
  if (!isNonEmptyRecord(grid)) {
    throw new DesignError(
      'grid must be { columns 1-4, rows 1-6, cardSize compact|normal, gap 0-32 } (null clears a key), or pass clear: true.',
    )
  }
  const problems: string[] = []
  const value = validateValue(GRID_RULE, grid, 'grid', { problems, isPatch: true, messages: CARD_ERROR_MESSAGES })
  failIf(problems)
  return recordOrEmpty(value)
}

function notesOn(grid: JsonRecord | null): string[] {
  if (grid === null) return []
  const { columns, rows, cardSize } = grid
  // Each entry is either a note or false, and the filter keeps the notes. With 3 rows and no
  // columns set, the count is 2 x 3 = 6 products.
  return [
    columns === 4 &&
      cardSize === 'normal' &&
      'normal cards at 4 columns are hard to read on a phone: compact is the app default there.',
    isFiniteNumber(rows) &&
      `the page shows ${columnsOf(grid) * rows} products (${columns ?? 'the current'} columns x ${rows} rows), then a See all button.`,
    columns === 1 && cardSize === 'compact' && 'compact cards in one column leave the row mostly empty.',
  ].filter((note) => typeof note === 'string')
}

/** Returns the number of columns, which is 2 by default. */
const columnsOf = ({ columns }: JsonRecord) => (isFiniteNumber(columns) ? columns : 2)
