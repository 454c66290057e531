import { recordOr } from '#shared/records'
import type { CatalogEntry, DesignBlock } from '#shared/theme'
import { t } from '../../../../i18n/translate'
import { createReading, OWN, useReading } from '../../../../reading'

const sectionTypes = createReading(() => window.tessly.design.catalog(), { freshMs: Number.POSITIVE_INFINITY })

/** What a section can be; empty until it is known. */
export function useSectionTypes(): readonly CatalogEntry[] {
  return useReading(sectionTypes, OWN).value ?? []
}

export function typeName(type: string, types: readonly CatalogEntry[]): string {
  // What the assistant builds of single parts is no type that one could add here.
  if (type === 'LayoutBlock') return t('Custom section')
  return t(types.find((entry) => entry.type === type)?.label ?? type)
}

/** What a section is called, and what tells it from others of its type. */
export function blockTitle({ type, data }: DesignBlock, types: readonly CatalogEntry[]) {
  const said = data.title ?? data.heading ?? recordOr(data.text).value ?? data.text
  return { name: typeName(type, types), detail: typeof said === 'string' ? said.trim().slice(0, 48) : '' }
}
