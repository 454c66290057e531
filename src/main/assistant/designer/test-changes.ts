import type { JsonRecord } from '#shared/records'

/** An example change for each feature with a form. `saved` is the expected result, if it differs from the patch. */
export const EXAMPLE_FEATURE_CHANGES: readonly [id: string, patch: JsonRecord, scope?: string, saved?: unknown][] = [
  ['background', { color: '#fff7ed' }, 'cart', { type: 'color', color: '#fff7ed' }],
  ['typography', { roles: { heading: { family: 'Lobster' } } }],
  ['header', { height: 60 }, 'cart'],
  ['search', { voiceIcon: { placement: 'beside' } }],
  ['dropBanner', { text: 'New every Friday' }],
  ['textAnimation', { style: 'fade' }],
  ['pageColors', { card: '#ffffff' }, 'profile'],
  ['pagePadding', { padding: 12 }, 'orders', 12],
  ['sectionStyle', { radius: 16 }, 'b'],
  ['tabBar', { labelWeight: '700' }],
  ['categoryNav', { style: 'grid' }, 'categories'],
  ['cards', { animation: { press: 'lift' } }],
  ['cardLook', { addButton: { shape: 'rounded' } }],
  ['categoryGrid', { columns: 3 }],
  ['buttons', { primary: { style: 'pill' } }],
  // "Free delivery" is a promise to shoppers. The assistant may only save one that the merchant wrote; the form may
  // save any.
  ['productPage', { trustBadges: { items: [{ icon: 'car-outline', text: 'Free delivery' }] } }, 'productModal'],
  ['authScreens', { stage: { heading: { size: 30 } } }, 'register'],
  ['profileTiles', { columns: 3 }],
  ['cartItemCard', { imageSize: 80 }],
  ['cartSections', { deals: { show: false } }],
  ['orderCard', { radius: 20 }],
  ['orderStatus', { shipped: { color: '#15803d' } }],
  ['emptyState', { title: 'Free delivery on your first order' }, 'orders'],
  ['skeleton', { baseColor: '#e5e7eb' }],
  ['pageHide', { recommended: true }, 'cart', ['recommended']],
]
