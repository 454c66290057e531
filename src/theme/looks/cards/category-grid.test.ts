/*
 * Tests how a category's own grid settings combine with the shared ones, and how `setCategoryGrid`
 * saves, rejects and clears them. The summary text is checked along with the stored design,
 * because it tells the reader what the change does to the page.
 */
import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { resolveCategoryGrid, setCategoryGrid } from './category-grid'

/**
 * The conditional spreads leave a `grid` key out completely when its argument is missing, so the
 * tests see an absent setting and not an undefined one. Category 7 exists in either case.
 */
const createTheme = (grid?: JsonRecord, own?: JsonRecord): StoreTheme => ({
  design: { screens: { category: { ...(grid && { grid }), byCategory: { 7: { ...(own && { grid: own }) } } } } },
})

// A category that sets its own columns but no card size doesn't inherit the shared size: 4 columns
// then give compact cards. If it only sets a gap, the shared "normal" stays. Where no size
// applies, 4 columns mean compact, and 3 or unset columns mean normal.
test.each<[JsonRecord | undefined, JsonRecord | undefined, JsonRecord | null]>([
  [undefined, undefined, null],
  [{ columns: 4, cardSize: 'normal' }, { columns: 4 }, { columns: 4, cardSize: 'compact' }],
  [{ columns: 4, cardSize: 'normal' }, { gap: 8 }, { columns: 4, cardSize: 'normal', gap: 8 }],
  [{ columns: 4 }, { cardSize: 'normal' }, { columns: 4, cardSize: 'normal' }],
  [{ columns: 3, rows: 2 }, undefined, { columns: 3, rows: 2, cardSize: 'normal' }],
  [undefined, { gap: 8 }, { gap: 8, cardSize: 'normal' }],
])('a category’s own grid settings override the shared ones: shared %j, own %j, result %j', (grid, own, drawn) => {
  expect(resolveCategoryGrid(createTheme(grid, own), 7)).toEqual(drawn)
})

// With rows alone, the count uses the current columns: 2 x 3 rows = 6 products.
test.each<[JsonRecord, string]>([
  [{ rows: 3 }, ' (rows). Note: the page shows 6 products (the current columns x 3 rows), then a See all button.'],
  [{ columns: 3, rows: 2 }, 'the page shows 6 products (3 columns x 2 rows), then a See all button.'],
  [{ columns: 4, cardSize: 'normal' }, 'normal cards at 4 columns are hard to read on a phone'],
  [{ columns: 1, cardSize: 'compact' }, 'compact cards in one column leave the row mostly empty.'],
])('saves the category grid %j, and mentions its effect in the summary', (grid, note) => {
  const { theme, summary, target } = setCategoryGrid({}, { grid })
  expect(theme.design).toEqual({ screens: { category: { grid } } })
  expect(summary).toMatch(/^Updated the product grid on every category page \(/)
  expect(summary).toContain(note)
  expect(target).toEqual({ screen: 'category', area: 'screen', label: 'Category product grid' })
})

// An empty grid is an error and not a way to clear the settings. The second row has two bad
// values, and both must be named in one message.
test.each<[JsonRecord, string]>([
  [{}, 'grid must be { columns 1-4, rows 1-6, cardSize compact|normal, gap 0-32 } (null clears a key)'],
  [{ columns: 2.5, gap: 40 }, 'Nothing saved. grid.columns must be a whole number 1 to 4. grid.gap must be a number 0'],
  [{ radius: 4 }, 'Nothing saved. grid.radius is not a setting the app draws here. Settings: columns, rows, cardSize'],
])('rejects invalid category grid settings: %j', (grid, error) => {
  expect(() => setCategoryGrid({}, { categoryId: 7, grid })).toThrow(error)
})

test('clearing a category’s grid settings keeps the category’s card look', () => {
  const theme = {
    design: { screens: { category: { byCategory: { 7: { cards: { textScale: 1 }, grid: { gap: 4 } } } } } },
  }
  const { theme: next, summary } = setCategoryGrid(theme, { categoryId: 7, clear: true })
  expect(next.design).toEqual({ screens: { category: { byCategory: { 7: { cards: { textScale: 1 } } } } } })
  expect(summary).toBe("The product grid on category 7's page is back to the app-wide category grid")
  const home = { home: { empty: { title: 'Hello' } } }
  const only = { design: { screens: { ...home, category: { grid: { gap: 4 } } } } }
  // Clearing the last key leaves no empty `grid` or `category` record behind, while the settings
  // of the home screen stay.
  expect(setCategoryGrid(only, { grid: { gap: null } }).theme.design).toEqual({ screens: home })
})
