import type { CatalogEntry } from '#shared/theme'
import { t } from './i18n/translate'
import { createReading, OWN, useReading } from './reading'

const sectionTypes = createReading(() => window.tessly.design.catalog(), { freshMs: Number.POSITIVE_INFINITY })

/** What a section can be; empty until it is known. */
export function useSectionTypes(): readonly CatalogEntry[] {
  return useReading(sectionTypes, OWN).value ?? []
}

/** What a section is called on every page, by its type. */
export function sectionName(type: string, types: readonly CatalogEntry[]): string {
  // What the assistant builds of single parts is no type that one could add.
  if (type === 'LayoutBlock') return t('Custom section')
  return t(types.find((entry) => entry.type === type)?.label ?? type)
}
