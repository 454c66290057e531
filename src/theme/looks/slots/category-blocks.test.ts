import { describe, expect, test } from 'vitest'
import { type JsonRecord, listOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { placeCategoryBlock, summarizeInline } from './category-blocks'

const spacer = (id: string, overrides: JsonRecord = {}) => ({ id, type: 'Spacer', data: {}, ...overrides })
const inlineBlocks = (count: number, overrides: JsonRecord = {}) =>
  Array.from({ length: count }, (_, index) => spacer(`p${index}`, { inline: { every: 4 }, ...overrides }))
const createTheme = (blocks: unknown[] = [], own: unknown[] = []): StoreTheme => ({
  screens: { category: { title: 'Shop', blocks, byCategory: { 7: { blocks: own } } } },
})
const box = (child: object) => ({ type: 'Container', children: [child] })
const after = (afterProducts: number) => ({ afterProducts })

test('a repeating block between products is shown at most five times by default', () => {
  const before = createTheme([spacer('a')])
  const result = placeCategoryBlock(before, { type: 'Divider', inline: { every: 3 } })
  const { blockId } = result
  expect(result.theme.screens?.category).toMatchObject({
    title: 'Shop',
    blocks: [{ id: 'a' }, { id: blockId, type: 'Divider', visible: true, inline: { every: 3, max: 5 } }],
  })
  expect(result.summary).toBe(
    `Added Divider ${blockId} every 3 products (max 5) on every category page (and the Categories tab): it repeats after every 3 products, at most 5 times, each at the end of a row; it also shows on the Categories tab under the chosen category's products`,
  )
  expect(result.target).toMatchObject({ screen: 'category', blockId, label: 'Divider between products', added: true })
  expect(before).toEqual(createTheme([spacer('a')]))
})

test('adds a block between the products of a single category, even if its page had no blocks', () => {
  const { theme, summary } = placeCategoryBlock({}, { type: 'Spacer', categoryId: 42, inline: after(5) })
  expect(theme.screens?.category).toMatchObject({ byCategory: { 42: { blocks: [{ inline: after(5) }] } } })
  expect(summary).toContain("after 5 products on category 42's page: it shows after product 5, moved down")
  expect(summary).toMatch(/\(2 columns: after 6\); a category with fewer products does not show it$/)
})

test('moves an existing block between or above the products, even if the limit of blocks between products is reached', () => {
  const full = createTheme([...inlineBlocks(20), { id: 'grid', type: 'ProductGrid', data: {}, inline: { every: 2 } }])
  const moved = placeCategoryBlock(full, { blockId: 'p3', type: 'ProductGrid', inline: after(6) })
  expect(moved.summary).toMatch(/^Placed Spacer p3 after 6 products on every category page .*\(2 columns: after 6\)/)
  expect(moved.target.added).toBeUndefined()
  const result = placeCategoryBlock(full, { blockId: 'grid', inline: null })
  expect(result.summary).toBe(
    'Placed ProductGrid grid above the products on every category page (and the Categories tab)',
  )
  expect(listOrEmpty(result.theme.screens?.category?.blocks).at(-1)).toEqual({
    id: 'grid',
    type: 'ProductGrid',
    data: {},
  })
})

test('hidden blocks and invalid placements don’t count towards the limit of blocks between products', () => {
  const others = [...inlineBlocks(19), ...inlineBlocks(3, { visible: false }), spacer('odd', { inline: 'top' }), null]
  expect(() => placeCategoryBlock(createTheme(others), { type: 'Spacer', inline: after(1) })).not.toThrow()
})

describe('invalid blocks between products', () => {
  const inOneMinute = new Date(Date.now() + 60_000).toISOString()
  const oneMinuteAgo = new Date(Date.now() - 60_000).toISOString()
  const picture = { imageUrl: 'https://placehold.co/600x200.png' }
  const inline = after(4)
  test.each<[string, Parameters<typeof placeCategoryBlock>[1], string]>([
    ['an invalid category id', { categoryId: 'a b' }, 'categoryId must be a category id from get_catalog.'],
    [
      'an inherited property name as a category id',
      { categoryId: 'constructor', inline },
      'categoryId must be a category id',
    ],
    ['a block without a placement', { type: 'Spacer' }, 'inline is needed: { afterProducts: 1-200 }'],
    [
      'a placement that is both single and repeating',
      { inline: { afterProducts: 5, every: 1 } },
      'Nothing saved. inline: give afterProducts (once) OR every (repeating), not both. inline.every must be a whole number 2 to 100.',
    ],
    [
      "a maximum for a placement that doesn't repeat",
      { inline: { afterProducts: 5, max: 2 } },
      'inline.max only goes with every.',
    ],
    [
      'an unknown placement setting',
      { inline: { after: 5 } },
      'inline.after is not a placement setting (afterProducts, every, max). inline must be',
    ],
    [
      'a block of a single category in a change to every category page',
      { blockId: 'own', inline },
      'No block "own" on every category page (and the Categories tab). Blocks there: p0 (Spacer)',
    ],
    [
      'an existing product list between the products',
      { blockId: 'grid', inline },
      'A ProductGrid cannot sit between the products',
    ],
    [
      'a 21st block between the products',
      { blockId: 'above', inline },
      'This page already has 20 blocks between its products',
    ],
    [
      'a block for one category if every category page already has 20',
      { type: 'Spacer', categoryId: '7', inline },
      'This page already has 20 blocks',
    ],
    ['a new block above the products', { type: 'Spacer', inline: null }, 'inline null only moves an existing block'],
    [
      'a new block without a type',
      { inline },
      'Give blockId (a block already on every category page (and the Categories tab)) or type',
    ],
    [
      'a new product list between the products',
      { type: 'CategoryGrid', inline },
      'already a product list. Types that fit: BannerCarousel,',
    ],
    ['a sponsor banner', { type: 'SponsorBanner', inline }, 'A sponsor banner is placed with add_sponsor_banner'],
    [
      'an unknown block type',
      { type: 'toString', inline },
      '"toString" is not a block for between the products. Types:',
    ],
    [
      'a scrolling text without words',
      { type: 'MarqueeText', data: { text: ' ' }, inline },
      "A MarqueeText needs data.text: the merchant's",
    ],
    [
      'a text block with template text',
      { type: 'TextBlock', inline },
      '(its defaults are template text such as "About Us")',
    ],
    [
      'a countdown that has already ended',
      { type: 'CountdownTimer', data: { targetDate: oneMinuteAgo }, inline },
      `The countdown end ${oneMinuteAgo} is in the past`,
    ],
    [
      'a countdown without a valid date',
      { type: 'CountdownTimer', data: { targetDate: 'Diwali' }, inline },
      'needs data.targetDate',
    ],
    [
      'a countdown title that the assistant may have invented',
      { type: 'CountdownTimer', data: { targetDate: inOneMinute, title: 'Ends soon' }, inline },
      'call again with merchantWords: true',
    ],
    [
      'a custom section with an offer in a nested container',
      {
        type: 'LayoutBlock',
        data: { root: box(box(box({ type: 'Text', text: '50% off today' }))) },
        inline,
      },
      'call again with merchantWords: true',
    ],
    [
      'a placeholder image',
      { type: 'ImageBanner', data: picture, inline },
      'The ImageBanner would show placeholder content (a placehold.co picture',
    ],
    ['a custom section without content', { type: 'LayoutBlock', data: {}, inline }, 'root must be an object.'],
    [
      'an invalid value of a block setting',
      { type: 'Spacer', data: { height: 'tall' }, inline },
      'Not a value the app can use',
    ],
  ])('placeCategoryBlock refuses to place %s', (_, change, error) => {
    const grid = { id: 'grid', type: 'ProductGrid', data: {} }
    expect(() =>
      placeCategoryBlock(createTheme([...inlineBlocks(20), grid, spacer('above')], [spacer('own')]), change),
    ).toThrow(error)
  })
})

test('accepts a block that announces an offer if the assistant confirms that the merchant wrote the text', () => {
  const data = { text: 'Free gift wrap until Sunday' }
  const change = { type: 'AnnouncementBar', data, inline: after(4), merchantWords: true }
  expect(placeCategoryBlock(createTheme(), change).theme.screens?.category?.blocks).toMatchObject([{ data }])
})

test('lists blocks between products with the placement that the app uses, and marks placements that the app ignores', () => {
  const theme = createTheme(
    [spacer('a'), null, spacer('b', { inline: { every: 1, afterProducts: 3 } })],
    [spacer('c', { visible: false, inline: null })],
  )
  expect(summarizeInline(theme)).toEqual({
    everyCategory: [{ id: 'b', type: 'Spacer', visible: true, inline: { every: 2, max: 5 } }],
    byCategory: {
      7: [{ id: 'c', type: 'Spacer', visible: false, inline: 'ignored by the app (not a valid placement)' }],
    },
  })
  expect(summarizeInline(createTheme([spacer('a')]))).toBeUndefined()
})
