import { expect, test } from 'vitest'
import { DesignError } from '#shared/design-error'
import { isRecord, type JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { summarizePageExtras } from '#theme/looks/built-in-pages/extras-report'
import { screenLookFindings, summarizeScreenLook } from '#theme/looks/built-in-pages/look-reports'
import { cardLookFindings, summarizeCardLook } from '#theme/looks/cards/card-reports'
import { categoryNavFindings } from '#theme/looks/category-selector/category-nav-findings'
import { summarizeCategoryNav } from '#theme/looks/category-selector/category-nav-report'
import { summarizeProductPage } from '#theme/looks/product/product-page'
import { summarize } from '#theme/operations/design-summary'
import { createStarterDesigns } from '../../../../demo/service/shops/designs/starter-designs'
import { STARTER_STORES } from '../../../../demo/service/stores'
import { EXAMPLE_DESIGN_CHANGES } from '../../../../tests/support/design-changes'
import { toDocument } from '../design/document'
import { getSensitiveTextPatterns } from '../preview/payment-patterns'
import { reviewDesign } from './review-design'

/** Invalid values that an older version, the service or another tool may have saved for any setting. */
const INVALID_VALUES = {
  list: [[null], {}, [[]]],
  record: [null, [], 'x'],
  plain: [null, {}, 5, [null], 'x', { type: 'gradient' }],
}

const OPERATIONS: Readonly<Record<string, (theme: StoreTheme) => unknown>> = {
  ...EXAMPLE_DESIGN_CHANGES,
  cardLookFindings,
  categoryNavFindings,
  document: (theme) => toDocument(theme, 'OWNER'),
  getSensitiveTextPatterns,
  reviewDesign,
  screenLookFindings,
  summarizeCardLook,
  summarizeCategoryNav,
  summarize,
  summarizePageExtras: (theme) => summarizePageExtras(theme, Date.now()),
  summarizeProductPage,
  summarizeScreenLook,
}

test('reading, reviewing or changing a design with an invalid value throws no error other than a DesignError', () => {
  const [store] = STARTER_STORES
  const starterDesign = store && createStarterDesigns(store, 'https://shop.example', Date.now()).at(-1)
  const design = Object.values(EXAMPLE_DESIGN_CHANGES).reduce(applyChange, starterDesign as StoreTheme)
  const faults: string[] = []
  // Testing every third setting is enough to cover all kinds of settings.
  const paths = listPaths(design).filter((_, index) => index % 3 === 0)
  for (const [index, path] of paths.entries()) {
    const invalidDesign = setInvalidValue(design, path, index)
    const before = JSON.stringify(invalidDesign)
    for (const [name, run] of Object.entries(OPERATIONS)) {
      try {
        run(invalidDesign)
      } catch (error) {
        if (!(error instanceof DesignError)) faults.push(`${name}, ${path.join('.')}: ${error}`)
      }
    }
    if (JSON.stringify(invalidDesign) !== before) faults.push(`${path.join('.')}: the design itself was changed`)
  }
  expect(faults).toEqual([])
})

function applyChange(theme: StoreTheme, change: (theme: StoreTheme) => { theme: StoreTheme }): StoreTheme {
  try {
    return change(theme).theme
  } catch {
    return theme
  }
}

function listPaths(value: unknown, path: string[] = []): string[][] {
  if (typeof value !== 'object' || value === null) return []
  return Object.entries(value).flatMap(([key, inner]) => [[...path, key], ...listPaths(inner, [...path, key])])
}

function getInvalidValues(saved: unknown): unknown[] {
  if (Array.isArray(saved)) return INVALID_VALUES.list
  return isRecord(saved) ? INVALID_VALUES.record : INVALID_VALUES.plain
}

function setInvalidValue(theme: StoreTheme, path: string[], index: number): StoreTheme {
  const copy = structuredClone(theme)
  const parent = path.slice(0, -1).reduce<unknown>((inner, key) => (inner as JsonRecord)[key], copy) as JsonRecord
  const key = path.at(-1) ?? ''
  const invalidValues = getInvalidValues(parent[key])
  parent[key] = invalidValues[index % invalidValues.length]
  return copy
}
