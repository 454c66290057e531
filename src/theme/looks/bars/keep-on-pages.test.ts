import { expect, test } from 'vitest'
import { checkKeepOnPages, KEEP_PAGES } from './keep-on-pages'

test('replaces aliases and removes duplicates in the list of pages that keep the tab bar', () => {
  expect(checkKeepOnPages(['product', 'productDetails', 'cart'])).toEqual(['productDetails', 'cart'])
  expect([checkKeepOnPages([]), checkKeepOnPages(null)]).toEqual([[], null])
})

const PAGES =
  'home, category, productDetails, cart, wishlist, profile, login, register, contactUs, aboutCompany, orders, orderDetail, search, custom'

test.each<[unknown, string]>([
  ['home', `tabBar.keepOnPages must be a list of page keys (${PAGES}); [] for none, null for the default (category).`],
  [
    ['checkout', 'shop', 4],
    `Nothing saved. tabBar.keepOnPages: checkout is locked: the tab bar is never added to it. "shop" is not a page. Pages: ${PAGES}. "4" is not a page. Pages: ${PAGES}.`,
  ],
  [KEEP_PAGES.slice(0, 13), 'Nothing saved. tabBar.keepOnPages: at most 12 pages.'],
])('rejects %j as the list of pages that keep the tab bar', (pages, error) => {
  expect(() => checkKeepOnPages(pages)).toThrow(error)
})
