import { expect, test } from 'vitest'
import { clampDesign } from './clamp-design'

test('clamps the sizes in a design to their allowed ranges, and keeps all other settings', () => {
  const design = {
    header: { iconSize: 90, glass: true },
    cards: { columns: 2.6, addButton: 'icon', title: { size: '4', color: '#111111' } },
    pages: { cart: { padding: 99, background: { type: 'color' } } },
    screens: { cart: { itemCard: { radius: 'soft' } }, productModal: { images: { dots: true, height: 1 } } },
  }
  expect(clampDesign(design)).toEqual({
    header: { iconSize: 56, glass: true },
    cards: { columns: 3, addButton: 'icon', title: { size: 8, color: '#111111' } },
    pages: { cart: { padding: 32, background: { type: 'color' } } },
    screens: { cart: { itemCard: {} }, productModal: { images: { dots: true, height: 160 } } },
  })
  expect(clampDesign('blue')).toEqual({})
})
