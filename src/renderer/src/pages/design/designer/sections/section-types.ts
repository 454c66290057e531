import { t } from '#i18n/translate'
import type { CatalogEntry } from '#shared/theme'
import { createCachedQuery, SINGLETON_ID, useCachedQuery } from '#window/data'

const sectionTypesQuery = createCachedQuery(() => window.tessly.design.catalog())

/** Section types that can be added to a page; empty until loaded. */
export function useSectionTypes(): readonly CatalogEntry[] {
  return useCachedQuery(sectionTypesQuery, SINGLETON_ID).value ?? []
}

/** Returns the translated name of a section type, or the type itself if it is unknown. */
export function getSectionName(type: string, types: readonly CatalogEntry[]): string {
  return t(types.find((entry) => entry.type === type)?.label ?? type)
}
