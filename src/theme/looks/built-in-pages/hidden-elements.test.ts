import { expect, test } from 'vitest'
import { setCartSections } from './cart'
import { setPageHide } from './hidden-elements'
import { setProfileTiles } from './profile'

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

test('showing an element again removes it from every saved list that hides it', () => {
  const showReviews = { page: 'productDetails', ids: ['reviews'], hidden: false }
  const shownAgain = setPageHide(createTheme(['reviewsTab'], ['reviewsTab']), showReviews)
  expect(shownAgain.theme).toEqual({
    screens: { productDetails: { slots: {} } },
    design: { screens: { productDetails: {} } },
  })
  expect(shownAgain.summary).toMatch(/\(nothing hidden there now\)$/)
  const other = setPageHide(createTheme(['tags'], ['reviews', 'unknown']), showReviews)
  expect(other.theme).toEqual(createTheme(['tags'], ['unknown']))
  const hiddenInDesign = { design: { screens: { productDetails: { hidden: ['reviews', 'panel:care'] } } } }
  expect(setPageHide(hiddenInDesign, showReviews).theme.design).toEqual({
    screens: { productDetails: { hidden: ['panel:care'] } },
  })
})

test('setPageHide also shows what setCartSections and setProfileTiles have hidden', () => {
  const ids = ['recommended', 'cartOffers', 'offerProgress']
  const off = { recommended: { show: false, limit: 4 }, offers: false, wishlist: { show: false } }
  const cart = setCartSections({}, { patch: off }).theme
  const shown = setPageHide(cart, { page: 'cart', ids, hidden: false }).theme
  expect(shown.design?.screens).toEqual({
    cart: { sections: { recommended: { limit: 4 }, wishlist: { show: false } } },
  })

  const tiles = setProfileTiles({}, { patch: { hidden: ['orders', 'reviews'] } }).theme
  const shownTiles = setPageHide(tiles, { page: 'profile', ids: ['quickOrders'], hidden: false }).theme
  expect(shownTiles.design?.screens).toEqual({ profile: { tiles: { hidden: ['reviews'] } } })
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
