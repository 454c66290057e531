import { t } from '#i18n/translate'
import type { CatalogEntry } from '#shared/theme'
import { createReading, SINGLETON_ID, useReading } from '#window/reading'

const sectionTypes = createReading(() => window.tessly.design.catalog(), { freshMs: Number.POSITIVE_INFINITY })

/** The types of sections that can be added; empty until they are loaded. */
export function useSectionTypes(): readonly CatalogEntry[] {
  return useReading(sectionTypes, SINGLETON_ID).value ?? []
}

/** The name of a section by its type, the same on every page. */
export function sectionName(type: string, types: readonly CatalogEntry[]): string {
  // The assistant builds these from single parts, so their type is not among those that can be added.
  if (type === 'LayoutBlock') return t('Custom section')
  return t(types.find((entry) => entry.type === type)?.label ?? type)
}
