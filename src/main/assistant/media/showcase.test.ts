import { expect, test } from 'vitest'
import { filterRecords, isRecord, type JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { showcaseOp } from './showcase'
import { buildShowcase, readableOn, type ShowcaseComposition } from './showcase-layouts'

const tiles = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    id: `${index}`,
    name: `No. ${index}`,
    image: `https://a.example/${index}.jpg`,
  }))
const PALETTE = { accent: '#7c3aed', text: '#111111', surface: '#ffffff', background: '#ffffff' }
const HOME: StoreTheme = { screens: { home: { blocks: [] } } }

/** Returns these fields of each node in a section, from the top down. */
function fieldsOf(node: JsonRecord, keys: string[]): unknown[] {
  const fields = Object.fromEntries(keys.filter((key) => key in node).map((key) => [key, node[key]]))
  return [
    ...(Object.keys(fields).length > 0 ? [fields] : []),
    ...filterRecords(node.children).flatMap((child) => fieldsOf(child, keys)),
  ]
}
const build = (composition: ShowcaseComposition, count: number, title?: string) =>
  buildShowcase(composition, { tiles: tiles(count), title, palette: PALETTE })

test('each layout of a category showcase has its own arrangement, captions and limits for the number of categories', () => {
  expect(fieldsOf(build('grid-2x2', 3), ['aspectRatio'])).toEqual([
    { aspectRatio: 1 },
    { aspectRatio: 1 },
    { aspectRatio: 2 },
  ])
  expect(fieldsOf(build('mosaic-1-2', 3), ['aspectRatio'])).toEqual([
    { aspectRatio: 0.62 },
    { aspectRatio: 1.3 },
    { aspectRatio: 1.3 },
  ])
  expect(fieldsOf(build('overlap-cards', 2), ['rotate', 'marginLeft', 'marginTop'])).toEqual([
    { rotate: -4 },
    { rotate: 4, marginLeft: -28 },
  ])
  expect(fieldsOf(build('overlap-cards', 3), ['rotate', 'marginLeft', 'marginTop'])).toEqual([
    { rotate: -5 },
    { rotate: 0, marginLeft: -28, marginTop: -16 },
    { rotate: 5, marginLeft: -28 },
  ])
  expect(build('circle-scroll', 3).children).toHaveLength(1)
  expect(build('circle-scroll', 3, 'Shop by category').children).toHaveLength(2)
  expect(fieldsOf(build('diagonal-split', 2), ['color', 'target'])).toEqual([
    { color: '#ffffff' },
    { color: '#111111' },
  ])
  const long = { id: '7', name: `${'Long name '.repeat(4)}again`, image: 'https://a.example/7.jpg' }
  const bars = buildShowcase('caption-bars', { tiles: [long, ...tiles(1)], palette: { ...PALETTE, accent: '#ffff00' } })
  expect(fieldsOf(bars, ['text', 'name'])).toEqual([
    { text: 'Long name Long name Long name Long name…' },
    { name: 'arrow-forward' },
    { text: 'No. 0' },
    { name: 'arrow-forward' },
  ])
  expect(() => build('diagonal-split', 3)).toThrow('diagonal-split shows 2 categories; 3 were given.')
  expect(() => build('grid-2x2', 1)).toThrow('grid-2x2 shows 2 to 4 categories; 1 were given.')
})

test('uses the preferred text colour only if it is legible on the background', () => {
  expect(readableOn('#ffffff', '#7c3aed')).toBe('#7c3aed')
  expect([readableOn('#ffffff', '#ffff00'), readableOn('#1a1a2e'), readableOn('red')]).toEqual([
    '#111111',
    '#ffffff',
    '#111111',
  ])
})

test('adds a category showcase in the theme’s colours, unless the page already shows one with that layout', () => {
  const theme = { ...HOME, theme: { colors: { accent: '', primary: '#c2185b' } } }
  const options = { composition: 'circle-scroll', title: 'Our shelves' } as const
  const { theme: next, summary, blockId } = showcaseOp(theme, tiles(3), options)
  expect(summary).toBe('Added a circle-scroll category showcase (No. 0, No. 1, No. 2) to the home page')
  const [block] = filterRecords(next.screens?.home?.blocks)
  expect(block).toMatchObject({
    id: blockId,
    type: 'LayoutBlock',
    data: { showcase: { composition: 'circle-scroll', categoryIds: ['0', '1', '2'], source: 'photos' } },
  })
  const { root } = isRecord(block?.data) ? block.data : {}
  expect(fieldsOf(root as JsonRecord, ['borderColor'])).toContainEqual({ borderColor: '#c2185b' })

  expect(() => showcaseOp(next, tiles(3), options)).toThrow(
    'The home page already has a "circle-scroll" showcase. Vary the layout: use grid-2x2, mosaic-1-2, overlap-cards, caption-bars, diagonal-split.',
  )
  const hidden = { screens: { home: { blocks: [{ ...block, visible: false }] } } }
  expect(showcaseOp(hidden, tiles(3), options).blockId).toBeTruthy()
})

test('rejects a category showcase that is too tall, or has an invalid colour or page', () => {
  const bars = { composition: 'caption-bars' } as const
  expect(() => showcaseOp(HOME, tiles(4), { ...bars, title: 'Shop by category' })).toThrow(
    'review_design found problems, so nothing was saved: This custom section is about 789 points tall (a phone screen shows about 750 under the bars): it pushes the products far down. Fix: add_category_showcase again with a compact composition (grid-2x2, circle-scroll or mosaic-1-2), or fewer categories, and remove this one.',
  )
  expect(showcaseOp(HOME, tiles(4), bars).blockId).toBeTruthy()
  for (const [change, reason] of [
    [{ palette: { accent: 'gold' } }, 'palette.accent must be a colour such as #c2185b.'],
    [{ palette: { text: 'transparent' } }, 'palette.text must be a colour such as #c2185b.'],
    [{ screen: 'checkout' }, /checkout/i],
  ] as const) {
    expect(() => showcaseOp(HOME, tiles(4), { ...bars, ...change })).toThrow(reason)
  }
})
