import { DesignError } from '#shared/design-error'
import { isFiniteNumber } from '#shared/designer/values'
import { getOwn, isReservedName, type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { setOrDrop } from '../writer'

/**
 * Category pages share the settings in `design.screens.category`. A category's own settings are in `byCategory` there,
 * and override the shared settings.
 */

/** The maximum number of categories with their own settings that the store app supports. */
const MAX_CATEGORIES = 200

type CategoryPart = 'cards' | 'grid'

/** The scope of a change: one category or, without `categoryId`, all categories. `clear` removes saved settings. */
export interface CategoryScopedChange {
  categoryId?: unknown
  clear?: boolean
}

/**
 * Returns the key under which a category's settings are saved; undefined without an id, because the change is then for
 * all categories. Throws for an invalid id.
 */
export function categoryKey(id: unknown): string | undefined {
  if (id === undefined || id === null) return undefined
  const key = stringOrEmpty(isFiniteNumber(id) ? String(id) : id).trim()
  if (/^[\w-]{1,64}$/.test(key) && !isReservedName(key)) return key
  throw new DesignError(
    `categoryId must be a category id from get_catalog (letters, digits, _ or -), not ${JSON.stringify(id)}.`,
  )
}

/** Returns the settings of all categories that have their own, keyed by category id. */
export function getCategoryOverrides(design: unknown): JsonRecord {
  return recordOrEmpty(categoryPages(design).byCategory)
}

/** Returns the saved card or grid settings of a category or, without a key, those that all categories share. */
export function getCategoryPageSetting(design: unknown, key: string | undefined, part: CategoryPart): unknown {
  const settings = key === undefined ? categoryPages(design) : recordOrEmpty(getOwn(getCategoryOverrides(design), key))
  return settings[part]
}

/** Throws if more categories would have their own settings than the store app supports. */
export function assertCategoryLimit(design: unknown, key: string | undefined): void {
  const saved = getCategoryOverrides(design)
  if (key === undefined || Object.hasOwn(saved, key) || Object.keys(saved).length < MAX_CATEGORIES) return
  throw new DesignError(`Nothing saved. The app reads at most ${MAX_CATEGORIES} categories with their own settings.`)
}

/** Stores the card or grid settings of a category in `design`. Deletes records that become empty. */
export function setCategoryPart(
  design: JsonRecord,
  key: string | undefined,
  part: CategoryPart,
  value: JsonRecord,
): void {
  setNested(design, ['screens', 'category', ...(key === undefined ? [] : ['byCategory', key]), part], value)
}

function setNested(parent: JsonRecord, [name = '', ...below]: readonly string[], value: JsonRecord): void {
  const member = below.length === 0 ? value : recordOrEmpty(getOwn(parent, name))
  if (below.length > 0) setNested(member, below, value)
  setOrDrop(parent, name, member)
}

function categoryPages(design: unknown): JsonRecord {
  return recordOrEmpty(recordOrEmpty(recordOrEmpty(design).screens).category)
}
