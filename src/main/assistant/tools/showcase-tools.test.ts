import { beforeEach, expect, test, vi } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { startTestStore } from '../design/test-store'
import { connectAgent } from './test-agent'

// Skips the pause before each save, in which the preview highlights the section.
vi.mock('node:timers/promises', () => ({ setTimeout: async () => {} }))

const store = await startTestStore()
const { rememberPicture } = await import('./made-pictures')

const photo = (name: string) => `https://shop.example/${name}.jpg`
const CATEGORIES = [
  { id: 1, name: 'Tea' },
  { id: 2, name: 'Cups', image: { src: photo('cups') } },
  { id: 3, name: 'Empty' },
  { id: 4, name: 'Pots', image: photo('pots') },
  { id: 5, name: 'Trays', image: { src: photo('trays') } },
  { id: 6, name: 'Tins', image: { src: photo('tins') } },
]
const ART = photo('art')

beforeEach(() => {
  store.begin({ screens: { home: { blocks: [] } } })
  store.overrides = {
    'GET /stores/s1/wc/categories?per_page=50': { json: { categories: CATEGORIES } },
    'GET /stores/s1/wc/products?category=1&per_page=1': { json: { products: [{ images: [{ src: photo('tea') }] }] } },
    'GET /stores/s1/wc/products?category=3&per_page=1': { status: 500, json: {} },
  }
  rememberPicture('s1', ART, { kind: 'poster', source: 'ai', width: 1, height: 1, bytes: 1 })
})

test.each<[string, JsonRecord, string, string]>([
  ['the first four categories that have a picture', {}, 'Tea, Cups, Pots, Trays', 'photos'],
  [
    'the first four of the requested categories',
    { categoryIds: [6, '5', 4, 2, 1] },
    'Tins, Trays, Pots, Cups',
    'photos',
  ],
  ['an illustration for a category without photos', { categoryIds: [3, 4], art: { 3: ART } }, 'Empty, Pots', 'art'],
])('adds a category showcase with %s', async (_, args, names, source) => {
  const { call } = await connectAgent()
  const result = await call('add_category_showcase', { composition: 'grid-2x2', ...args })
  expect(result.value).toEqual({
    ok: true,
    summary: `Added a grid-2x2 category showcase (${names}) to the home page`,
    blockId: expect.any(String),
  })
  expect(store.theme().screens?.home?.blocks).toMatchObject([{ data: { showcase: { source } } }])
})

test.each<[JsonRecord, string]>([
  [
    { categoryIds: [9] },
    "Category 9 is not one of this store's categories. Use ids from get_catalog; never invent one.",
  ],
  [{ categoryIds: [2, '2'] }, 'A category is listed twice.'],
  [{ categoryIds: [2, 3] }, 'No picture for Empty: neither the category nor its products have one.'],
  [{ categoryIds: [2] }, 'grid-2x2 needs at least 2 categories with pictures; this store has 1.'],
  [{ art: { 9: ART } }, "art has category 9, which is not one of this store's categories (get_catalog)."],
  [{ art: { 2: photo('other') } }, 'The art for category 2 was not made here for this store.'],
])('rejects a category showcase with %j and saves nothing: %s', async (args, error) => {
  const { call } = await connectAgent()
  const { text, isError } = await call('add_category_showcase', { composition: 'grid-2x2', ...args })
  expect([text.startsWith(error), isError]).toEqual([true, true])
  expect(store.theme().screens?.home?.blocks).toEqual([])
})
