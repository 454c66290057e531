import { expect, test } from 'vitest'
import { hasMarketingClaim, isPlaceholderImageUrl } from './shopper-words'

const CLAIMS = [
  'FREE  shipping',
  'Free delivery',
  'Save 20 %',
  'Up to % off',
  'Use code FERN',
  'Big Sale',
  'Discounted',
  'No-returns',
  'Warranty inside',
  'Ideal gifts',
  'Cashback',
  'Delivered by Friday',
  'Next-day dispatch',
  'From ₹ 499',
  'Only 99 rs',
  'Limited  time',
  'Today only',
]
const PLAIN = [
  'Your cart is empty',
  'Start shopping',
  'Officially fresh',
  'Salesforce fans',
  'Decode your style',
  'Delivery',
  'Freedom to ship',
  'Pick 3 favourites',
]

test.each([...CLAIMS.map((text) => [text, true] as const), ...PLAIN.map((text) => [text, false] as const)])(
  'hasMarketingClaim("%s") returns %s',
  (text, claim) => expect(hasMarketingClaim(text)).toBe(claim),
)

test('recognises placeholder images by their URL', () => {
  expect(isPlaceholderImageUrl('https://placehold.co/600x400')).toBe(true)
  expect(isPlaceholderImageUrl('https://media.test/Placeholder-1.png')).toBe(true)
  expect(isPlaceholderImageUrl('https://media.test/empty-cart.png')).toBe(false)
})
