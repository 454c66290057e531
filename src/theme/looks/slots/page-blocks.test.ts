import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import type { Block, StoreTheme } from '#shared/theme'
import { addLayoutBlock, setPageBlocks } from './page-blocks'

const spacers = (ids: string): Block[] => [...ids].map((id) => ({ id, type: 'Spacer', data: {} }))
const createTheme = (): StoreTheme => ({
  screens: {
    cart: { title: 'Bag', blocks: spacers('abcd') },
    category: { byCategory: { 7: { blocks: spacers('x') } } },
  },
})
const orderOf = (blocks: unknown) => (blocks as Block[]).map(({ id }) => (id.length > 1 ? '+' : id)).join('')
const root = { type: 'Container' }

test.each([
  [undefined, 'abcd+'],
  [-3, '+abcd'],
  [1, 'a+bcd'],
  [99, 'abcd+'],
  [1.5, 'abcd+'],
])('inserting the block “+” into the blocks “abcd” at position %s results in “%s”', (position, order) => {
  const before = createTheme()
  const result = setPageBlocks(before, 'cart', { action: 'add', type: 'Spacer', position })
  expect(orderOf(result.theme.screens?.cart?.blocks)).toBe(order)
  expect(result.theme.screens?.cart?.title).toBe('Bag')
  expect(result.target).toEqual({
    screen: 'cart',
    blockId: result.blockId,
    area: 'block',
    label: 'cart blocks',
    added: true,
  })
  expect(before).toEqual(createTheme())
})

test.each([
  [2, 'bcad'],
  [undefined, 'abcd'],
  [1.5, 'abcd'],
])('moving block a of abcd to position %s gives the order %s', (position, order) => {
  const { theme, summary } = setPageBlocks(createTheme(), 'cart', { action: 'move', blockId: 'a', position })
  expect([orderOf(theme.screens?.cart?.blocks), summary]).toEqual([order, 'Moved a block on the cart page'])
})

test('adds and removes a block on one category’s page', () => {
  const added = setPageBlocks(createTheme(), 'home', { action: 'add', type: 'BannerBlock', categoryId: 12 })
  expect(added).toMatchObject({
    summary: 'Added a block to the category 12 page',
    target: { screen: 'home' },
    theme: {
      screens: { category: { byCategory: { 7: {}, 12: { blocks: [{ type: 'ImageBanner', visible: true }] } } } },
    },
  })
  const remove = { action: 'remove', blockId: added.blockId, categoryId: '12' }
  expect(() => setPageBlocks(added.theme, 'home', remove)).toThrow('categoryId is only for the category page')
  expect(setPageBlocks(added.theme, 'category', remove).summary).toBe('Removed a block from the category 12 page')
})

test('adds a custom section with all its data, by default to the home page', () => {
  const { theme } = addLayoutBlock({}, { root })
  expect(theme.screens?.home?.blocks).toMatchObject([{ type: 'LayoutBlock', data: { root } }])
  const data = { root, showcase: { composition: 'grid-2x2' } }
  const { screens } = setPageBlocks({}, 'custom', { action: 'add', type: 'LayoutBlock', data }).theme
  expect(screens?.custom?.blocks).toMatchObject([{ data }])
})

const full = { screens: { search: { blocks: spacers('x'.repeat(40)) } } }

test.each<[string, JsonRecord, string]>([
  ['checkout', { action: 'paint' }, 'The checkout page is locked'],
  ['Home', { action: 'paint' }, 'Unknown page "Home". Pages: home, categories, category, search, productDetails,'],
  ['home', { action: 'paint' }, 'action must be "add", "remove" or "move".'],
  ['search', { action: 'add', type: 'Sparkler' }, 'This page already has 40 blocks; remove one first.'],
  ['home', { action: 'add', type: 'Sparkler' }, 'Unknown block type "Sparkler".'],
  ['home', { action: 'add', type: 'LayoutBlock' }, 'root must be an object.'],
  ['category', { action: 'add', type: 'Spacer', categoryId: '__proto__' }, 'categoryId must be a category id'],
  ['search', { action: 'remove', blockId: 'gone' }, 'No block with id "gone" on the search page.'],
])('rejects a block change on the %s page: %j', (screen, change, error) => {
  expect(() => setPageBlocks(full, screen, change as { action: string })).toThrow(error)
})
