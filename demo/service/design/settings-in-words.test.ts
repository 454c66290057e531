import { expect, test } from 'vitest'
import { getShop } from '../shops/catalogue'
import type { Store } from '../stores'
import { formatSettings } from './settings-in-words'

test('shows settings with readable names in place of ids and internal names', () => {
  const store = { catalog: 'kids' } as Store
  const { products, categories } = getShop(store)
  const [product, category] = [products[0], categories[0]]
  const toCategory = { linkType: 'category', linkValue: category?.id }
  const cases = [
    ['ImageBanner', { ctaText: 'Look', ...toCategory }, { 'Button label': 'Look', 'Tap action': category?.name }],
    ['ImageBanner', { linkType: 'none', linkValue: '' }, {}],
    ['HandpickedProducts', { productIds: [product?.id, 'gone'] }, { Products: [product?.name, 'Deleted product'] }],
    [
      'BannerCarousel',
      { images: [{ src: 'a', ...toCategory }] },
      { Images: [{ Image: 'a', 'Tap action': category?.name }] },
    ],
    // A setting without a field in the Designer is named after its key.
    ['ImageBanner', { sectionStyle: { padding: 2 } }, { Style: { Padding: 2 } }],
    [
      'LayoutBlock',
      {
        root: {
          gap: 2,
          children: [
            { type: 'Text', text: 'Toys', action: { type: 'category', target: category?.id } },
            { type: 'Container', backgroundImage: { uri: 'toys.png' }, children: [{ type: 'Button', label: 'Look' }] },
          ],
        },
        sectionStyle: { background: { type: 'video', uri: 'toys.mp4' } },
      },
      {
        Text: ['Toys', 'Look'],
        Pictures: ['toys.png'],
        'Tap action': [category?.name],
        Background: 'toys.mp4',
      },
    ],
    [
      '',
      { layout: 'overlay', aspectRatio: 0.75, roles: { heading: { family: 'Lato' } }, slogan: 'overlay' },
      { Layout: 'Overlay', 'Picture shape': '3:4 Portrait', Heading: { Font: 'Lato' }, Slogan: 'overlay' },
    ],
  ] as const
  for (const [type, data, expected] of cases) expect(formatSettings(store, data, type)).toEqual(expected)
})
