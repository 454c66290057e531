import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import type { Store } from '../stores'
import { compareDesigns, getInnerDifferences, revertDifference } from './compare'
import { combinePaletteChanges } from './palette'

const STORE = { catalog: 'home' } as Store
const review = (id: number, name: string, rating = 5) => ({ id, name, text: '', rating })
const section = (id: string, data: JsonRecord = {}) => ({ id, type: 'Testimonials', data: { title: id, ...data } })
const design = (blocks: object[], look: JsonRecord = {}) =>
  ({ screens: { home: { blocks } }, design: look }) as unknown as StoreTheme

test('the comparison of two designs reports only the changed items of a list, without their ids', () => {
  const withReviews = (...items: object[]) => design([section('Kind words', { items })])
  const before = withReviews(review(1, 'Anna'), review(2, 'Ben'))
  for (const [after, expected] of [
    [withReviews(review(1, 'Anna'), review(2, 'Ben'), review(3, 'Cleo')), [['Reviews.3', { Name: 'Cleo', Stars: 5 }]]],
    [withReviews(review(2, 'Ben')), [['Reviews.1', null]]],
    [withReviews(review(1, 'Anna'), review(2, 'Ben', 4)), [['Reviews.2.Stars', 4]]],
  ] as const) {
    const changes = compareDesigns(STORE, before, after).flatMap((change) => getInnerDifferences(STORE, change))
    expect(changes.map(({ path, newValue }) => [path, newValue])).toEqual(expected)
  }
})

test('reports a moved section with its position, but no move if other sections are only added or removed', () => {
  const [one, two, three, four] = ['One', 'Two', 'Three', 'Four'].map((id) => section(id))
  const before = design([one, two, three] as object[])
  const [move] = compareDesigns(STORE, before, design([three, one, two] as object[]))
  expect([move?.oldValue, move?.newValue]).toEqual([['“Three” below “Two”'], ['“Three” at the top']])
  const types = compareDesigns(STORE, before, design([four, one, three] as object[])).map(({ type }) => type)
  expect(types).toEqual(['added', 'removed'])
})

test('lists a style change to a single page under that page, and can revert that change separately', () => {
  const before = design([], { pages: { cart: { padding: 8 } } })
  const after = design([], { pages: { cart: { padding: 8, background: '#fff7ed' } } })
  const [change] = compareDesigns(STORE, before, after)
  expect([change?.section, change?.property]).toEqual(['Cart page', 'Background'])
  expect(change && revertDifference(before, after, change.revert)).toEqual(before)
})

test('a new festival theme is listed as a change to other pages only if it replaces their festival theme', () => {
  const festiveOptOuts = { cart: { header: { festive: false } }, search: { header: { height: 60, festive: false } } }
  const christmas = design([], { header: { festive: { preset: 'christmas' } }, pages: festiveOptOuts })
  const changedSections = (before: JsonRecord) =>
    compareDesigns(STORE, design([], before), christmas).map(({ section }) => section)
  expect(changedSections({ pages: { search: { header: { height: 60 } } } })).toEqual(['Look'])
  expect(changedSections({ header: { festive: { preset: 'diwali' } } })).toEqual(['Cart page', 'Search page', 'Look'])
})

test('a new palette and the styles that adopt it are one change, and are reverted together', () => {
  const withColours = (colors: object, look: JsonRecord, heading: object) =>
    ({ ...design([section('Kind words', { heading })], look), theme: { colors } }) as unknown as StoreTheme
  const light = { background: '#fff', text: '#111', primary: '#2f5d50', card: '#fafafa' }
  const dark = { background: '#101014', text: '#f5f5f7', primary: '#a7d2c6', card: '#1c1c22', onPrimary: '#18181b' }
  const before = withColours(light, { header: { height: 44 }, cards: { radius: 8 } }, {})
  const look = { header: { height: 44, backgroundColor: '#101014' }, cards: { radius: 12, backgroundColor: '#1c1c22' } }
  const after = withColours(dark, look, { color: '#f5f5f7' })
  const [palette, ...others] = combinePaletteChanges(STORE, compareDesigns(STORE, before, after))
  expect(palette?.newValue).toMatchObject({ Background: '#101014', 'Text on buttons': '#18181b' })
  expect(others.map(({ property }) => property)).toEqual(['“Kind words”', 'Product cards'])
  expect(palette && revertDifference(before, after, palette.revert)).toEqual({
    ...before,
    screens: after.screens,
    design: { ...look, header: { height: 44 } },
  })
  const withTwoNewColours = withColours({ ...light, primary: '#000', text: '#222' }, {}, {})
  expect(
    combinePaletteChanges(STORE, compareDesigns(STORE, withColours(light, {}, {}), withTwoNewColours)),
  ).toHaveLength(2)
})
