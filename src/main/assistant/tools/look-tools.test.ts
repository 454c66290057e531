import { beforeEach, expect, test, vi } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { startTestStore } from '../design/test-store'
import { connectAgent } from './test-agent'

// Skips the pause before each save, in which the preview highlights the section.
vi.mock('node:timers/promises', () => ({ setTimeout: async () => {} }))

const store = await startTestStore()

beforeEach(() => {
  store.begin({
    theme: { colors: { background: '#ffffff', text: '#111111', primary: '#0f766e' } },
    screens: { home: { blocks: [{ id: 'grid', type: 'CategoryGrid', data: {} }] } },
  })
  store.overrides['POST /stores/s1/snapshots'] = { json: { snapshot: { id: 'a' } } }
})

test('keeps the original category selector settings when further changes are accepted', async () => {
  const { navBefore } = await import('#theme/looks/category-selector/nav-before-change')
  const { call } = await connectAgent()
  await call('set_category_nav', { preset: 'noirTabs' })
  expect(navBefore('s1')).toEqual({ before: null, touched: [] })
  for (const style of ['tabs', 'grid']) await call('set_category_nav', { scope: 'category', patch: { style } })
  expect(navBefore('s1')).toEqual({
    before: { home: null, categories: null, category: null },
    touched: ['category'],
  })
})

const root = { type: 'Text', text: 'Hello' }

test.each<[string, JsonRecord, string, JsonRecord, string]>([
  [
    'set_app_theme',
    { colors: { background: '#0b0b0f', text: '#f5f5f5' } },
    "Changed the app's colour mode",
    { colors: { background: '#0b0b0f' } },
    'colors needs at least a background and a text colour.',
  ],
  [
    'set_background',
    { scope: { page: 'cart' }, background: { type: 'color', color: '#fafafa' } },
    'Set the cart page background',
    { scope: { page: 'checkout' }, background: { type: 'color' } },
    'The checkout page is locked',
  ],
  [
    'set_page_colors',
    { page: 'cart', colors: { card: '#ffffff' } },
    'Gave the cart page its own colours (card)',
    { page: 'cart', colors: { glow: '#ffffff' } },
    'pages.cart.colors.glow is not a colour the app reads.',
  ],
  [
    'set_page_padding',
    { page: 'cart', padding: 8 },
    'Set the cart page padding to 8',
    { page: 'cart', padding: 40 },
    'padding must be between 0 and 32 points',
  ],
  [
    'edit_page_blocks',
    { screen: 'orders', action: 'add', type: 'BannerBlock' },
    'Added a block to the orders page',
    { screen: 'nowhere', action: 'add' },
    'Unknown block type ""',
  ],
  [
    'set_section_style',
    { blockId: 'grid', style: { padding: 12 } },
    "Updated a section's style",
    { blockId: 'grid', style: { glow: 1 } },
    'sectionStyle.glow is not a section setting.',
  ],
  [
    'set_text_animation',
    { animation: { style: 'fade' } },
    'Updated the text animation',
    { animation: { style: 'bounce' } },
    'textAnimation.style must be one of fade,',
  ],
  [
    'add_layout_block',
    { root },
    'Added a block to the home page',
    { root: { type: 'Video' } },
    'root.type "Video" is not allowed.',
  ],
  [
    'set_category_nav',
    { scope: 'categories', preset: 'atelier' },
    'Applied the atelier category selector on the categories page (categories: rounded-image with pictures, outline)',
    { preset: 'noirTabs' },
    'Nothing saved: the selector would not read.',
  ],
  [
    'place_category_block',
    { type: 'Spacer', categoryId: 7, inline: { every: 4 } },
    "every 4 products (max 5) on category 7's page",
    { type: 'Spacer', inline: { after: 4 } },
    'inline.after is not a placement setting',
  ],
])('%s saves valid settings and rejects invalid ones', async (tool, validArgs, summary, invalidArgs, error) => {
  const { call } = await connectAgent()
  expect(await call(tool, invalidArgs)).toMatchObject({ isError: true, text: expect.stringContaining(error) })
  expect(store.calls()).not.toContain('PUT /stores/s1/theme')
  expect((await call(tool, validArgs)).value).toMatchObject({ ok: true, summary: expect.stringContaining(summary) })
  expect(store.calls()).toContain('PUT /stores/s1/theme')
})

test('returns the design limits and options even if no store is open', async () => {
  const { call } = await connectAgent({ activeStoreId: null })
  expect((await call('get_design_options')).value).toMatchObject({
    limits: { maxTabs: 5, maxBlocks: 40 },
    tabBar: { styles: ['classic', 'floating', 'glass', 'native'] },
    blockEffects: { border: { styles: ['beam', 'trail', 'glow', 'pulse'] } },
  })
  expect(store.calls()).toEqual([])
})

test('returns the saved settings of the category selector, and those in effect on each page', async () => {
  const { call } = await connectAgent()
  await call('set_category_nav', { patch: { style: 'tabs' } })
  const drawn = { saved: { global: { style: 'tabs' } }, pages: { home: { style: 'tabs', indicator: 'underline' } } }
  expect((await call('get_category_nav')).value).toMatchObject({ store: 'Fern', ...drawn, options: { presets: {} } })
  expect((await call('get_app_design')).value).toMatchObject({ design: { categoryNav: drawn } })
})
