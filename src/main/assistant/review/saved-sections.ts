import { filledText, isRecord, type JsonRecord, recordOr, recordsIn, textOr } from '#shared/records'
import type { StoreTheme } from '#shared/theme'

/** One section as a saved design holds it; settings that are no record count as none. */
export interface SavedSection {
  id?: string
  type: string
  isHidden: boolean
  /** From when on shoppers see it; only in slots. */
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

/** The pages of a saved design with their settings, by their keys. */
export function pagesOf(theme: StoreTheme): [page: string, settings: JsonRecord][] {
  return Object.entries(recordOr(theme.screens)).filter((entry): entry is [string, JsonRecord] => isRecord(entry[1]))
}

/** The pages' own sections, without those of single categories and of slots. */
export function pageLists(theme: StoreTheme): SectionList[] {
  return pagesOf(theme).map(([page, settings]) => ({ page, sections: sectionsIn(settings) }))
}

/** Every list of sections, those of its categories and slots after that of a page. */
export function everyList(theme: StoreTheme): SectionList[] {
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

export const shownSections = (sections: readonly SavedSection[]) => sections.filter(({ isHidden }) => !isHidden)

/** Which category or slot a list belongs to, as findings say it; empty for a page's own list. */
export function placeOnPage({ categoryId, slot }: SectionList): string {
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
