import type { StoreTheme } from '#shared/theme'
import { useApp, useRoute } from '../app-context'
import { getRecordAtPath, listOrEmpty, recordOrEmpty } from '../look/saved-values'

/** The names of some slots in older designs, keyed by their current names. */
const OLDER_SLOT_NAMES: Record<string, string> = {
  'before:title': 'aboveTitle',
  'after:price': 'belowPrice',
  'after:description': 'belowDescription',
  'after:reviews': 'afterReviews',
}
const MAX_BLOCKS = 20

/** Returns the sections that a design adds in a slot of a built-in page. */
export function getSlotSections(theme: StoreTheme, page: string, name: string): unknown[] {
  const names = page === 'productDetails' && OLDER_SLOT_NAMES[name] ? [name, OLDER_SLOT_NAMES[name]] : [name]
  return [getRecordAtPath(theme, 'screens', page, 'slots'), getRecordAtPath(theme, 'design', 'screens', page, 'slots')]
    .flatMap((slots) => names.map((slotName) => slots[slotName]))
    .flatMap((slot) => (Array.isArray(slot) ? slot : listOrEmpty(recordOrEmpty(slot).blocks)))
    .slice(0, MAX_BLOCKS)
}

/** A named position in a built-in page where designs can add sections. */
export function SectionSlot({ name }: { name: string }) {
  const { sections, theme } = useApp()
  return sections(getSlotSections(theme, useRoute().page, name))
}

/** The sections that the design adds to the current page, except those in slots. */
export function PageSections() {
  const { sections, theme } = useApp()
  return sections(getRecordAtPath(theme, 'screens', useRoute().page).blocks)
}
