import { expect, test } from 'vitest'
import { setPageHide } from './hidden-elements'

const createTheme = (hide: unknown, designHide?: unknown) => ({
  screens: { productDetails: { slots: {}, hide } },
  design: { screens: { productDetails: { hide: designHide } } },
})

test('hiding elements also replaces aliases and removes invalid ids and duplicates in the saved list', () => {
  const { theme, summary, target } = setPageHide(createTheme(['gallery', 'addToCart', null, 'tags'], ['price']), {
    page: 'productDetails',
    ids: [' rating ', 'related', 'rating'],
    hidden: true,
  })
  expect(theme).toEqual(createTheme(['images', 'tags', 'rating', 'relatedProducts'], ['price']))
  expect(summary).toBe(
    'Hid rating, relatedProducts on the productDetails page (hidden there now: images, tags, rating, relatedProducts)',
  )
  expect(target).toEqual({ screen: 'productDetails', area: 'screen', label: 'productDetails: hidden elements' })
})

test('showing an element again removes it from both lists of hidden elements', () => {
  const showReviews = { page: 'productDetails', ids: ['reviews'], hidden: false }
  const shownAgain = setPageHide(createTheme(['reviewsTab'], ['reviewsTab']), showReviews)
  expect(shownAgain.theme).toEqual({
    screens: { productDetails: { slots: {} } },
    design: { screens: { productDetails: {} } },
  })
  expect(shownAgain.summary).toMatch(/\(nothing hidden there now\)$/)
  const other = setPageHide(createTheme(['tags'], ['reviews', 'unknown']), showReviews)
  expect(other.theme).toEqual(createTheme(['tags'], ['unknown']))
})

test.each([
  ['productDetails', 'addToCart', 'cannot be hidden: the Add to cart button is how shoppers buy. Hideable on'],
  ['cart', 'checkout', 'the checkout button is the only way to pay'],
  ['cart', 'constructor', 'The cart page has no hideable element "constructor". Hideable on cart: moveToWishlist'],
  ['home', 'rating', 'hide one with update_block visible false, or remove it). Pages with hideable elements:'],
  ['__proto__', 'rating', 'The __proto__ page has no built-in elements that can be hidden. Pages'],
  ['orderConfirmation', 'rating', 'The checkout page is locked'],
])('on the page “%s”, setPageHide rejects the element “%s”', (page, id, error) => {
  expect(() => setPageHide({}, { page, ids: [id], hidden: true })).toThrow(error)
})
