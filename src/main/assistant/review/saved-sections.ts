import { filledText, isRecord, type JsonRecord, recordOr, recordsIn, textOr } from '#shared/records'
import type { StoreTheme } from '#shared/theme'

/** A section of a saved design. When its settings are not an object, `data` is empty. */
export interface SavedSection {
  id?: string
  type: string
  isHidden: boolean
  /** When it begins to be shown to shoppers; only in slots. */
  startAt?: string
  data: JsonRecord
}

/** The sections of one place: a page, the own page of one category, or a slot on a built-in page. */
interface SectionList {
  page: string
  /** Only for a category's own page. */
  categoryId?: string
  slot?: string
  sections: SavedSection[]
}

/** The pages of a saved design, as pairs of their key and settings. */
export function pagesOf(theme: StoreTheme): [page: string, settings: JsonRecord][] {
  return Object.entries(recordOr(theme.screens)).filter((entry): entry is [string, JsonRecord] => isRecord(entry[1]))
}

/** The sections of each page, without those of single categories and of slots. */
export function pageSectionLists(theme: StoreTheme): SectionList[] {
  return pagesOf(theme).map(([page, settings]) => ({ page, sections: sectionsIn(settings) }))
}

/** Every list of sections: for each page its own, then those of its categories and slots. */
export function allSectionLists(theme: StoreTheme): SectionList[] {
  return pagesOf(theme).flatMap(([page, settings]) => [
    { page, sections: sectionsIn(settings) },
    ...Object.entries(recordOr(settings.byCategory)).map(([categoryId, settings]) => ({
      page,
      categoryId,
      sections: sectionsIn(recordOr(settings)),
    })),
    ...Object.entries(recordOr(settings.slots)).map(([slot, holder]) => ({
      page,
      slot,
      sections: sectionsIn(recordOr(holder)),
    })),
  ])
}

export const visibleSections = (sections: readonly SavedSection[]) => sections.filter(({ isHidden }) => !isHidden)

/** Names the category or slot of a list in the text of a finding; empty for a page's own list. */
export function listPlaceSuffix({ categoryId, slot }: SectionList): string {
  if (slot !== undefined) return ` (slot ${slot})`
  return categoryId === undefined ? '' : ` (category ${categoryId})`
}

function sectionsIn({ blocks }: JsonRecord): SavedSection[] {
  return recordsIn(blocks).map(({ id, type, visible, startAt, data }) => ({
    id: filledText(id) ?? undefined,
    type: textOr(type),
    isHidden: visible === false,
    startAt: filledText(startAt) ?? undefined,
    data: recordOr(data),
  }))
}
