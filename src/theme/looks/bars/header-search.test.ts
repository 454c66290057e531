/*
 * Pins how `setHeaderSearch` validates a request and merges it into a saved theme. Without a page
 * the request changes the app-wide top bar and search bar; with one it changes only that page's
 * own top bar. The refusal table runs against an empty theme, and the later tests feed a returned
 * theme into a second call to show how settings build up and are cleared.
 */
import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { setHeaderSearch } from './header-search'

type HeaderSearchRequest = Parameters<typeof setHeaderSearch>[1]

/**
 * The same null has two outcomes: the app's own top bar refuses it as no colour, while on a page
 * it removes the page's setting.
 */
const CLEARED: JsonRecord = { textColor: null }
/**
 * Texts may be cut short because `toThrow` looks for a substring. The row with both a bad search
 * style and a height of 1 shows that search is checked before the header. Null does not clear
 * everything on a page: iconStyle and iconAnimation refuse it. The numeric rows sit just outside
 * their ranges, such as 43 for a minimum of 44.
 */
const REFUSED: [HeaderSearchRequest, string][] = [
  [{ page: 'cart' }, 'Give header and/or search settings.'],
  [{ page: 'checkout', header: {} }, 'The checkout page is locked'],
  [{ page: '__proto__', header: {} }, 'Unknown page "__proto__". Pages: home, category,'],
  [
    { page: 'cart', search: {} },
    "A page's own top bar needs header settings (the search bar is the same on every page).",
  ],
  [{ page: 'cart', header: {}, search: {} }, 'search settings are app-wide: leave page out to change them.'],
  [{ search: { style: 'round' }, header: { height: 1 } }, 'search.style must be one of normal, glass.'],
  [{ search: { voiceIcon: true } }, 'search.voiceIcon must be an object { enabled, animated, placement }.'],
  [{ search: { voiceIcon: { placement: 'outside' } } }, 'search.voiceIcon.placement must be inside (in the bar) or'],
  [{ header: CLEARED }, 'header.textColor is not a colour (use #rrggbb or rgba()).'],
  [{ page: 'cart', header: { iconStyle: null } }, 'header.iconStyle must be one of glass, solid, none.'],
  [{ page: 'cart', header: { iconAnimation: null } }, 'header.iconAnimation must be none, pulse, wiggle or bounce.'],
  [{ header: { height: 43 } }, "header.height is the top bar's height in points: between 44 (a slim bar) and 200."],
  [{ header: { iconSize: 57 } }, 'header.iconSize must be between 28 and 56.'],
  [{ header: { dropBanner: { text: '' } } }, "header.dropBanner.text must be the merchant's own words"],
  [{ header: { background: { type: 'image' } } }, 'header.background.uri must be an https URL for image.'],
  [{ page: 'home', header: { hidden: true } }, 'The top bar cannot be hidden: it holds the account button'],
]
test.each(REFUSED)('rejects the top bar or search bar settings %j', (request, message) => {
  expect(() => setHeaderSearch({}, request)).toThrow(message)
})

test('merges new settings into the app’s top bar and search bar', () => {
  const header = {
    height: 60,
    dropBanner: { text: 'Sale', edge: 'wave' },
    background: { type: 'color', color: '#fff' },
  }
  // Nested objects merge key by key: the banner's text changes while its wave edge stays, and the
  // voice icon keeps `animated` next to its new placement. A null background is stored as null,
  // not dropped.
  const request = {
    header: { dropBanner: { text: 'Now' }, background: null },
    search: { voiceIcon: { placement: 'beside' } },
  }
  const first = setHeaderSearch({ design: { header, search: { voiceIcon: { animated: true } } } }, request)
  expect(first.theme.design).toEqual({
    header: { height: 60, dropBanner: { text: 'Now', edge: 'wave' }, background: null },
    search: { voiceIcon: { animated: true, placement: 'beside' } },
  })
  expect(first.target).toEqual({ screen: 'home', area: 'header', label: 'Header and search' })
  // Unlike the background, a null `dropBanner` removes the key altogether. The null background
  // from the first call is carried along.
  const second = setHeaderSearch(first.theme, { header: { dropBanner: null, borderColor: '#14532d' } })
  expect(second.theme.design?.header).toEqual({ height: 60, background: null, borderColor: '#14532d' })
})

test('a new top bar colour also replaces the home page’s own, but not the colours of the page headers', () => {
  const style = { backgroundColor: '#ffffff', textColor: '#111111' }
  // Home and the page headers start from the same colours, so the result shows which of them
  // follow the app's top bar. Home takes the new background and keeps its title and text colour.
  const saved = { screens: { home: { header: { title: 'Fern', style } } }, navigation: { stackHeader: style } }
  const { theme } = setHeaderSearch(saved, { header: { backgroundColor: '#14532d' } })
  const green = { backgroundColor: '#14532d', textColor: '#111111' }
  expect(theme.screens?.home).toEqual({ header: { title: 'Fern', style: green } })
  expect(theme.navigation).toEqual(saved.navigation)
})

test('gives a page its own top bar, and clearing its settings restores the app’s top bar', () => {
  const design = { header: { height: 60 }, pages: { cart: { padding: 8, header: { textColor: '#111', height: 50 } } } }
  const background = { type: 'gradient', colors: ['#fff', '#eee'] }
  // Null removes the page's text colour, while a border width of 0 is a real value and must be
  // kept. The unmentioned height of 50 stays.
  const request = { page: 'cart', header: { ...CLEARED, borderWidth: 0, background } }
  const { theme, target, summary } = setHeaderSearch({ design }, request)
  // The list of two colours is saved as a gradient with stops at 0 and 1 and an angle of 180,
  // which the request did not give.
  expect(theme.design).toEqual({
    header: { height: 60 },
    pages: {
      cart: {
        padding: 8,
        header: {
          height: 50,
          borderWidth: 0,
          background: {
            type: 'gradient',
            gradient: {
              angle: 180,
              stops: [
                { color: '#fff', at: 0 },
                { color: '#eee', at: 1 },
              ],
            },
          },
        },
      },
    },
  })
  // The conversion to stops must not write into the caller's request, which still holds its plain
  // colour list.
  expect(request.header.background).toEqual({ type: 'gradient', colors: ['#fff', '#eee'] })
  expect([target.screen, summary]).toEqual(['cart', 'Gave the cart page its own top bar'])
  // Clearing the last settings leaves an empty header object on the page; its padding and the
  // app's height of 60 are untouched.
  const reset = setHeaderSearch(theme, { page: 'cart', header: { height: null, borderWidth: null, background: null } })
  expect(reset.theme.design).toEqual({ header: { height: 60 }, pages: { cart: { padding: 8, header: {} } } })
})
