import { expect, test } from 'vitest'
import { shopOf } from '../shops/catalogue'
import type { Store } from '../stores'
import { settingsInWords } from './settings-in-words'

test('a merchant reads names where the design holds ids and names of its own', () => {
  const store = { catalog: 'kids' } as Store
  const { products, categories } = shopOf(store)
  const [product, category] = [products[0], categories[0]]
  const toCategory = { linkType: 'category', linkValue: category?.id }
  const cases = [
    ['ImageBanner', { ctaText: 'Look', ...toCategory }, { 'Button label': 'Look', 'Tap action': category?.name }],
    ['ImageBanner', { linkType: 'none', linkValue: '' }, {}],
    ['HandpickedProducts', { productIds: [product?.id, 'gone'] }, { Products: [product?.name, 'A former product'] }],
    [
      'BannerCarousel',
      { images: [{ src: 'a', ...toCategory }] },
      { Images: [{ Image: 'a', 'Tap action': category?.name }] },
    ],
    // What the Designer has no field for keeps its place and name.
    [
      'LayoutBlock',
      { root: { gap: 2, children: [{ action: { type: 'category', target: category?.id } }] } },
      { root: { gap: 2, children: [{ action: { type: 'category', 'Tap action': category?.name } }] } },
    ],
  ] as const
  for (const [type, data, inWords] of cases) expect(settingsInWords(store, type, data)).toEqual(inWords)
})
