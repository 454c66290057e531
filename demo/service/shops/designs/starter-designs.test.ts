import { expect, test } from 'vitest'
import { PALETTES } from '#shared/designer/palettes'
import type { StoreTheme } from '#shared/theme'
import { setAppTheme, setColors } from '#theme/looks/app/app-theme'
import { screenLookFindings } from '#theme/looks/built-in-pages/look-reports'
import { categoryNavFindings } from '#theme/looks/category-selector/category-nav-findings'
import { themeMode } from '#theme/looks/rules/colors'
import { statusProblems } from '#theme/looks/rules/readability'
import { checkBlockPatch, checkHomeHeaderValues, checkScreenSettings } from '#theme/looks/rules/saved-data'
import { blocksAt, everyPlace } from '#theme/operations/places'
import { reviewDesign } from '../../../../src/main/assistant/review/review-design'
import { STARTER_STORES, type Store } from '../../stores'
import { createStarterDesigns } from './starter-designs'

const newStore = { ...(STARTER_STORES[0] as Store), storeName: 'A new store', catalog: 'samples' as const }

test.each([...STARTER_STORES, newStore])('the starter designs of $storeName pass validation', (store) => {
  for (const design of createStarterDesigns(store, 'https://demo.example', Date.now())) {
    const blocks = everyPlace(design).flatMap((place) => blocksAt(design, place))
    for (const { type, data } of blocks) checkBlockPatch(type, data)
    expect(new Set(blocks.map((block) => block.id)).size).toBe(blocks.length)
    const { blocks: _, ...home } = design.screens?.home ?? {}
    checkScreenSettings('home', home)
    checkHomeHeaderValues(home)
  }
})

test.each(STARTER_STORES)(
  'the category selector and order statuses of $storeName are readable in light and dark mode',
  (store) => {
    const design = createStarterDesigns(store, 'https://demo.example', Date.now()).at(-1) ?? {}
    for (const [background, text, primary] of [
      ['#101014', '#f5f5f7', '#a7d5c9'],
      ['#fafafa', '#18181b', '#2f5d50'],
    ]) {
      const { theme } = setAppTheme(design, { colors: { background, card: background, text, primary } })
      const problems = categoryNavFindings(theme)
      expect([...problems, ...statusProblems(theme.design?.orderStatus, theme)]).toEqual([])
    }
  },
)

test.each(STARTER_STORES)('the design review finds nothing new after $storeName gets a light palette', (store) => {
  // A palette only changes the app's own colours, so the review also lists colours of older ones.
  const findProblems = (theme: StoreTheme) =>
    [...reviewDesign(theme), ...screenLookFindings(theme)]
      .map(({ problem }) => problem)
      .filter((problem) => !/left over from an older palette|not in this palette/.test(problem))
  const design = createStarterDesigns(store, 'https://demo.example', Date.now()).at(-1) ?? {}
  for (const { name, colors } of PALETTES.filter((palette) => themeMode(palette.colors.background) === 'light')) {
    expect(findProblems(setColors(design, colors).theme), name).toEqual(findProblems(design))
  }
})
