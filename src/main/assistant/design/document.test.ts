import { expect, test } from 'vitest'
import type { StoreTheme } from '#shared/theme'
import { updateBlock } from '#theme/operations/blocks'
import { toDocument } from './document'

test('returns an empty design document for a store without a saved design', () => {
  expect(toDocument({}, null)).toEqual({
    colors: {},
    home: { header: {}, search: {} },
    blocks: [],
    bottomTabs: { enabled: true, style: null, tabs: [] },
    screens: {},
    design: {},
    role: null,
  })
})

test('the design document omits blocks and tabs without an id, and treats values of the wrong type as missing', () => {
  const theme = {
    screens: {
      home: {
        backgroundColor: 3,
        header: [],
        blocks: [null, { type: 'Spacer' }, { id: 'a', data: 'x' }, { id: 'b', type: 'Text', visible: false }],
      },
      cart: { title: 'Cart', blocks: [{ id: 'c' }] },
      login: 'x',
    },
    navigation: {
      bottomTabBar: { enabled: false, style: { showLabels: true }, tabs: [{ id: 'home', label: 1 }, 'x'] },
    },
  } as unknown as StoreTheme
  expect(toDocument(theme, 'OWNER')).toMatchObject({
    home: { header: {} },
    blocks: [
      { id: 'a', type: '', visible: true, data: {} },
      { id: 'b', type: 'Text', visible: false },
    ],
    bottomTabs: {
      enabled: false,
      style: { showLabels: true },
      tabs: [{ id: 'home', label: '', icon: '', visible: true }],
    },
    screens: { home: { backgroundColor: 3, header: [] }, cart: { title: 'Cart' } },
  })
})

for (const [saved, categories] of [
  [[12, 15], { mode: 'list', ids: [12, 15] }],
  ['top', { mode: 'top' }],
] as const) {
  test(`category sections keep the categories ${JSON.stringify(saved)} when the merchant sets a limit`, () => {
    const block = { id: 'a', type: 'CategorySections', data: { categories: saved } }
    const theme: StoreTheme = { screens: { home: { blocks: [block] } } }
    expect(toDocument(theme, null).blocks).toMatchObject([{ data: { categories } }])
    const changed = updateBlock(theme, 'a', { data: { categories: { limit: 5 } } }).theme
    expect(changed.screens?.home).toMatchObject({ blocks: [{ data: { categories: { ...categories, limit: 5 } } }] })
  })
}
