import {
  filterRecords,
  isRecord,
  type JsonRecord,
  nonEmptyStringOrNull,
  recordOrEmpty,
  stringOrEmpty,
} from '#shared/records'
import type { StoreTheme } from '#shared/theme'

/** A section of a saved design. `data` is empty if the saved settings are not an object. */
export interface SavedSection {
  id?: string
  type: string
  isHidden: boolean
  data: JsonRecord
}

/** The sections of a page, or of a single category's page. */
interface SectionList {
  page: string
  /** Only set for the page of a single category. */
  categoryId?: string
  sections: SavedSection[]
}

/** Returns the key and the settings of each page in a saved design. */
export function getSavedPages(theme: StoreTheme): [page: string, settings: JsonRecord][] {
  return Object.entries(recordOrEmpty(theme.screens)).filter((entry): entry is [string, JsonRecord] =>
    isRecord(entry[1]),
  )
}

/** Returns the sections of each page, without those for single categories. */
export function getPageSectionLists(theme: StoreTheme): SectionList[] {
  return getSavedPages(theme).map(([page, settings]) => ({ page, sections: sectionsIn(settings) }))
}

/** Returns the section lists of all pages, including those for single categories. */
export function getReviewedSectionLists(theme: StoreTheme): SectionList[] {
  return getSavedPages(theme).flatMap(([page, settings]) => [
    { page, sections: sectionsIn(settings) },
    ...Object.entries(recordOrEmpty(settings.byCategory)).map(([categoryId, content]) => ({
      page,
      categoryId,
      sections: sectionsIn(recordOrEmpty(content)),
    })),
  ])
}

export const filterVisibleSections = (sections: readonly SavedSection[]) => sections.filter(({ isHidden }) => !isHidden)

/**
 * Returns the category of a section list, such as " (category 12)", to append to a name in a finding. An empty string
 * for a page's main list.
 */
export const formatSectionListLocation = ({ categoryId }: SectionList): string =>
  categoryId === undefined ? '' : ` (category ${categoryId})`

function sectionsIn({ blocks }: JsonRecord): SavedSection[] {
  return filterRecords(blocks).map(({ id, type, visible, data }) => ({
    id: nonEmptyStringOrNull(id) ?? undefined,
    type: stringOrEmpty(type),
    isHidden: visible === false,
    data: recordOrEmpty(data),
  }))
}
