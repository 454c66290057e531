import type { StoreTheme } from '#shared/theme'
import { useApp, usePlace } from '../app-context'
import { listOr, recordAt, recordOr } from '../look/saved-values'

/** The names of slots in older designs. */
const OLDER_SLOT_NAMES: Record<string, string> = {
  'before:title': 'aboveTitle',
  'after:price': 'belowPrice',
  'after:description': 'belowDescription',
  'after:reviews': 'afterReviews',
}
const MOST_BLOCKS = 20

/** The sections that a design puts into a slot of a built-in page. */
export function slotBlocks(theme: StoreTheme, page: string, name: string): unknown[] {
  const names = page === 'productDetails' && OLDER_SLOT_NAMES[name] ? [name, OLDER_SLOT_NAMES[name]] : [name]
  return [recordAt(theme, 'screens', page, 'slots'), recordAt(theme, 'design', 'screens', page, 'slots')]
    .flatMap((slots) => names.map((one) => slots[one]))
    .flatMap((slot) => (Array.isArray(slot) ? slot : listOr(recordOr(slot).blocks)))
    .slice(0, MOST_BLOCKS)
}

/** A named place inside a built-in page, where a design can add sections of its own. */
export function Slot({ name }: { name: string }) {
  const { sections, theme } = useApp()
  return sections(slotBlocks(theme, usePlace().page, name))
}

/** The design's own sections for this page, outside of its slots. */
export function PageBlocks() {
  const { sections, theme } = useApp()
  return sections(recordAt(theme, 'screens', usePlace().page).blocks)
}
