import { expect, test } from 'vitest'
import { PALETTES } from '#shared/designer/palettes'
import type { StoreTheme } from '#shared/theme'
import { setAppTheme, setColors } from '#theme/looks/app/app-theme'
import { setBackground } from '#theme/looks/app/backgrounds'
import { screenLookFindings } from '#theme/looks/built-in-pages/look-reports'
import { categoryNavFindings } from '#theme/looks/category-selector/category-nav-findings'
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

test.each(STARTER_STORES)('all text of $storeName stays readable in every palette', (store) => {
  // A palette only changes the app's own colours, so the review also lists colours of older ones.
  const problems = (theme: StoreTheme) =>
    [...reviewDesign(theme), ...screenLookFindings(theme)]
      .map(({ problem }) => problem)
      .filter((problem) => !problem.includes('left over from an older palette'))
  const design = createStarterDesigns(store, 'https://demo.example', Date.now()).at(-1) ?? {}
  const knownProblems = problems(design)
  const colors = { background: '#101014', card: '#1c1c22', text: '#f5f5f7', border: '#2e2e37', primary: '#a7d5c9' }
  const background = { type: 'color', color: colors.background }
  const dark = setBackground(setAppTheme(design, { colors }).theme, { scope: 'app', background }).theme
  for (const { name, colors: first } of PALETTES) {
    const once = setColors(dark, first).theme
    expect(problems(once), name).toEqual(knownProblems)
    for (const { name: next, colors: second } of PALETTES) {
      expect(problems(setColors(once, second).theme), `${name}, then ${next}`).toEqual(knownProblems)
    }
  }
})
