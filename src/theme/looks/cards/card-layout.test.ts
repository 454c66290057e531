import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { setCards } from './card-layout'

test.each<[JsonRecord, string]>([
  [{}, 'patch must be an object of card settings.'],
  [{ columns: 2.5 }, 'cards.columns must be a whole number from 1 to 4.'],
  [{ columns: '3' }, 'cards.columns must be a whole number from 1 to 4.'],
  [{ columns: null }, 'cards.columns must be a whole number from 1 to 4.'],
  [{ borderColor: 'red' }, 'cards.borderColor is not a colour.'],
  [{ imageFit: 'crop' }, 'cards.imageFit must be cover, contain, fill or scale-down.'],
  [{ aspectRatio: 0.49 }, 'cards.aspectRatio must be from 0.5 to 2 (image width / height).'],
  [{ buttonStyle: 'pill' }, 'cards.buttonStyle must be filled, outline or soft.'],
  [{ animation: 'fade' }, 'cards.animation must be an object { entrance?, press?, stagger? }.'],
  [{ animation: { press: 'tilt' } }, 'cards.animation.press must be one of scale, lift.'],
  [{ animation: { stagger: 250 } }, 'cards.animation.stagger must be between 0 and 200 ms.'],
  [
    { showFields: { constructor: false } },
    'cards.showFields.constructor is not a card field. Fields: price, badge, rating, addButton, quantity, variations.',
  ],
  [{ showFields: { price: 'no' } }, 'cards.showFields.price must be true or false.'],
  // The order of the checks determines which problem is reported first, not the order of the patch.
  [
    { layout: 'tiny', addButton: 'corner' },
    "cards.addButton must be full (the button under the details) or icon (a round + on the image's bottom-right corner).",
  ],
])('rejects invalid product card settings: %j', (patch, error) => {
  expect(() => setCards({}, patch)).toThrow(error)
})

test('merges new product card settings into the saved ones', () => {
  const theme: StoreTheme = {
    design: { cards: { animation: { entrance: 'zoom' }, showFields: { price: true, rating: false }, title: {} } },
  }
  const before = structuredClone(theme)
  const patch = { columns: 4, radius: 40, shadow: null, animation: { press: 'lift' }, showFields: { price: false } }
  const { theme: next, ...result } = setCards(theme, patch)
  expect(next.design?.cards).toEqual({
    ...patch,
    animation: { entrance: 'zoom', press: 'lift' },
    showFields: { price: false, rating: false },
    title: {},
  })
  expect(result).toEqual({
    target: { screen: 'home', area: 'screen', label: 'Product cards' },
    summary: 'Updated the product cards',
  })
  expect(theme).toEqual(before)
})
