import { DesignError } from '#shared/design-error'
import { isNumber } from '#shared/designer/values'
import { isReservedName, type JsonRecord, own, recordOr } from '#shared/records'
import { setOrDrop } from '../writer'

/*
 * Category pages have settings for all of them and, laid over these, settings of a single category:
 * `design.screens.category` and its `byCategory`.
 */

/** The most categories with settings of their own that the store app reads. */
const MAX_CATEGORIES = 200

type CategoryPart = 'cards' | 'grid'

/** A change for every category, or for the one with that id. `clear` takes the settings of that scope away. */
export interface ScopedChange {
  categoryId?: unknown
  clear?: boolean
}

/** The name under which a category's settings stand; undefined without an id, which means all categories. */
export function categoryKey(id: unknown): string | undefined {
  if (id === undefined || id === null) return undefined
  const key = isNumber(id) ? String(id) : typeof id === 'string' ? id.trim() : ''
  if (/^[\w-]{1,64}$/.test(key) && !isReservedName(key)) return key
  throw new DesignError(
    `categoryId must be a category id from get_catalog (letters, digits, _ or -), not ${JSON.stringify(id)}.`,
  )
}

/** The settings of every category that has its own, by its key. */
export function ownCategories(design: unknown): JsonRecord {
  return recordOr(categoryPages(design).byCategory)
}

/** What is saved for one category, or for all of them. */
export function categoryPart(design: unknown, key: string | undefined, part: CategoryPart): unknown {
  const holder = key === undefined ? categoryPages(design) : recordOr(own(ownCategories(design), key))
  return holder[part]
}

/** Refuses one more category than the store app reads. */
export function assertRoomFor(design: unknown, key: string | undefined): void {
  const saved = ownCategories(design)
  if (key === undefined || Object.hasOwn(saved, key) || Object.keys(saved).length < MAX_CATEGORIES) return
  throw new DesignError(`Nothing saved. The app reads at most ${MAX_CATEGORIES} categories with their own settings.`)
}

/** Stores that part in the given design; records that become empty on the way go. */
export function setCategoryPart(
  design: JsonRecord,
  key: string | undefined,
  part: CategoryPart,
  value: JsonRecord,
): void {
  store(design, ['screens', 'category', ...(key === undefined ? [] : ['byCategory', key]), part], value)
}

function store(parent: JsonRecord, [name = '', ...below]: readonly string[], value: JsonRecord): void {
  const member = below.length === 0 ? value : recordOr(own(parent, name))
  if (below.length > 0) store(member, below, value)
  setOrDrop(parent, name, member)
}

function categoryPages(design: unknown): JsonRecord {
  return recordOr(recordOr(recordOr(design).screens).category)
}
