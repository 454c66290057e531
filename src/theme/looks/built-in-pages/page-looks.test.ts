import { describe, expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { setCartItemCard, setCartSections } from './cart'
import { setEmptyState } from './empty-state'
import { setOrderCard, setOrderStatusLook } from './orders'
import { setProfileTiles } from './profile'
import { setAuthScreens } from './sign-in'

const colors = { background: '#ffffff', primary: '#2563eb', text: '#111111' }
const themeWith = (design: JsonRecord = {}) => ({ theme: { colors }, design })

describe('setOrderStatusLook', () => {
  test('recognises an order status in different spellings, such as on_hold and On Hold', () => {
    const saved = themeWith({ orderStatus: { 'wc-On Hold': { color: '#92400e' }, shipped: { icon: 'car' } } })
    const statuses = { Shipped: { color: '#1d4ed8' }, on_hold: { icon: 'pause' }, 'Awaiting pickup': { icon: 'bag' } }
    const { theme, summary } = setOrderStatusLook(saved, { statuses })
    expect(theme.design?.orderStatus).toEqual({
      'on-hold': { color: '#92400e', icon: 'pause' },
      shipped: { icon: 'car', color: '#1d4ed8' },
      'awaiting-pickup': { icon: 'bag' },
    })
    expect(summary).toMatch(
      /tracking states\. awaiting-pickup is not a common status name: it only shows if the store really uses it$/,
    )
  })

  test.each<[string, JsonRecord, string]>([
    ['an invalid character in its name', { 'on hold!': null }, 'orderStatus.on hold!: "on hold!" is not a status name'],
    ['an inherited property name', { constructor: { icon: 'bag' } }, '"constructor" is not a status name'],
    ['neither a colour nor an icon', { shipped: {} }, 'orderStatus.shipped needs color and/or icon.'],
    ['an invalid icon name', { shipped: { icon: 'My icon' } }, 'must be an Ionicons name like "checkmark-circle-outl'],
    [
      'a colour with too little contrast',
      { completed: { color: '#22c55e' } },
      'the app would change it to #1b9e4b; use that',
    ],
  ])('rejects an order status with %s', (_, statuses, error) => {
    expect(() => setOrderStatusLook(themeWith(), { statuses })).toThrow(error)
  })

  test('allows custom looks for at most 40 order statuses', () => {
    const statuses = Object.fromEntries(Array.from({ length: 40 }, (_, index) => [`s${index}`, { icon: 'bag' }]))
    const { theme } = setOrderStatusLook(themeWith(), { statuses })
    expect(() => setOrderStatusLook(theme, { statuses: { more: { icon: 'bag' } } })).toThrow(/At most 40 statuses/)
    setOrderStatusLook(theme, { statuses: { more: { icon: 'bag' }, s0: null } })
  })
})

describe('settings of the built-in pages', () => {
  const others = { slots: { top: 1 }, hide: ['x'] }

  test('changing one part of a built-in page keeps the page’s other settings', () => {
    const saved = themeWith({ screens: { cart: { ...others, itemCard: { radius: 4 } } } })
    const { theme } = setCartItemCard(saved, { patch: { spacing: 8 } })
    const sections = setCartSections(theme, { patch: { deals: { show: false }, look: { heading: { weight: '700' } } } })
    expect(sections.theme.design?.screens).toEqual({
      cart: {
        ...others,
        itemCard: { radius: 4, spacing: 8 },
        sections: { deals: { show: false }, look: { heading: { weight: '700' } } },
      },
    })
    const tiled = setProfileTiles(themeWith(), { patch: { columns: 3 } }).theme
    expect(setProfileTiles(tiled, { clear: true }).theme.design).toEqual({})
  })

  test('clearing the look of a sign-in screen keeps the screen’s sections and hidden elements', () => {
    const saved = themeWith({ screens: { register: { ...others, headingSize: 20, logo: { width: 80 } } } })
    const { theme, summary } = setAuthScreens(saved, { page: 'register', patch: { logo: { width: 200, height: 24 } } })
    expect(theme.design?.screens).toEqual({
      register: { ...others, headingSize: 20, logo: { width: 200, height: 24 } },
    })
    expect(summary).toMatch(/^Updated the register screen \(logo\)\. Sign in with Apple .* Note: a very wide/)
    expect(setAuthScreens(theme, { page: 'register', clear: true }).theme.design?.screens).toEqual({ register: others })
  })

  test('converts the background gradient of a sign-in screen to its stored form without mutating the patch', () => {
    const patch = { stage: { background: { type: 'gradient', colors: ['#ffffff', '#eeeeee'] } } }
    const original = structuredClone(patch)
    const { theme } = setAuthScreens(themeWith(), { patch })
    expect(theme.design).toMatchObject({
      screens: { login: { stage: { background: { gradient: { stops: [{ color: '#ffffff', at: 0 }, { at: 1 }] } } } } },
    })
    expect(patch).toEqual(original)
    expect(() => setAuthScreens(themeWith(), { patch: { stage: { effects: { border: {} } } } })).toThrow(
      /^Nothing saved\. login\.stage\.effects\.border\.style must be .* The full shape: effects = /,
    )
  })

  test('a change of a sign-in screen keeps the other settings of its stage', () => {
    const saved = { stage: { hero: { kind: 'wall', height: 300 }, heading: { size: 40 } } }
    const uri = 'https://shop.example/film.mp4'
    const patch = { headingSize: 24, stage: { hero: { uri } } }
    expect(setAuthScreens(themeWith({ screens: { login: saved } }), { patch }).theme.design?.screens).toEqual({
      login: { headingSize: 24, stage: { ...saved.stage, hero: { ...saved.stage.hero, uri } } },
    })
  })

  test('rejects an order card background on which a saved order status colour is unreadable', () => {
    const saved = themeWith({ orderStatus: { shipped: { color: '#1d4ed8' } } })
    const pair = { backgroundColor: { light: '#f8fafc', dark: '#1d3a8a' } }
    expect(setOrderCard(saved, { patch: { shadow: true, ...pair } }).summary).toBe(
      'Updated the order cards on Orders and Order detail (shadow, backgroundColor)',
    )
    expect(() => setOrderCard(saved, { patch: { backgroundColor: '#7c9cf0' } })).toThrow(
      'orderStatus.shipped.color #1d4ed8 on its chip',
    )
  })
})

test.each<[string, () => unknown, string]>([
  [
    'a change of the cart’s item cards without a patch',
    () => setCartItemCard(themeWith(), {}),
    'patch must be an object of radius, imageSize, imageRadius, borderWidth, borderColor, backgroundColor, spacing (null clears a key), or pass clear: true.',
  ],
  [
    'hiding every Profile tile',
    () => setProfileTiles(themeWith(), { patch: { hidden: ['reviews', 'orders', 'contact', 'wishlist'] } }),
    'Nothing saved. Hiding all four Profile tiles leaves shoppers no way',
  ],
  [
    'an unknown Profile tile',
    () => setProfileTiles(themeWith(), { patch: { order: ['orders', 'cart'] } }),
    'tiles.order: "cart" is not a Profile tile. Tiles: orders, wishlist, contact, reviews.',
  ],
  [
    'the checkout page as a sign-in screen',
    () => setAuthScreens(themeWith(), { page: 'checkout', clear: true }),
    'Checkout and payment are locked: this tool only styles the login and register screens.',
  ],
  [
    'the home page as a sign-in screen',
    () => setAuthScreens(themeWith(), { page: 'home', clear: true }),
    'page must be login (the',
  ],
  [
    'a numeric font weight for cart headings, which need a string',
    () => setCartSections(themeWith(), { patch: { look: { heading: { weight: 700 } } } }),
    'sections.look.heading.weight must be one of 400, 500, 600, 700, 800, 900.',
  ],
])('rejects %s', (_, applyChange, error) => {
  expect(applyChange).toThrow(error)
})

describe('an empty state', () => {
  const set = (patch: JsonRecord, options: object = {}) =>
    setEmptyState(themeWith(), { page: 'cart', patch, ...options })

  test('rejects an empty state with a placeholder image, or with marketing claims that the merchant didn’t write', () => {
    const patch = { title: 'Your cart is empty', body: 'Free delivery on all orders', button: { label: 'See offers' } }
    expect(() => set(patch)).toThrow('Nothing saved. "Free delivery on all orders, See offers" promises something')
    expect(set(patch, { merchantWords: true }).theme.design).toEqual({ screens: { cart: { empty: patch } } })
    const image = 'https://placehold.co/200'
    expect(() => set({ image }, { merchantWords: true })).toThrow('Nothing saved. That picture is a placeholder:')
  })

  test('the summary of a new empty state warns about settings without effect, and about images that aren’t from the chat', () => {
    const image = 'https://media.test/cart.png'
    expect(set({ image }, { madeHere: () => true }).summary).toBe('Updated the cart empty state (image)')
    expect(set({ image }, { madeHere: () => false }).summary).toContain('a link from outside this chat')
    expect(set({ imageSize: 80, button: { label: 'Shop', show: false } }).summary).toBe(
      'Updated the cart empty state (imageSize, button). Note: without an image, imageSize sizes the icon (at most 120). the button label is saved but show is false, so no button shows.',
    )
  })

  test('rejects an empty state for a page that can’t have one', () => {
    expect(() => set({ title: 'Hi' }, { page: 'home' })).toThrow(
      'page must be one of wishlist, cart, orders, search, category (the pages with an empty state), not "home".',
    )
    expect(() => set({}, { page: 'Payment' })).toThrow('Checkout and payment are locked: they have no empty state')
  })
})
