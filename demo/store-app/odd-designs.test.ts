// @vitest-environment happy-dom
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { isRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { eventually } from '../../tests/support/eventually'
import { openPreview, type TestPreview } from './testing'

let preview: TestPreview
beforeAll(async () => {
  preview = await openPreview({
    shopper: { account: { email: 'ada@example.com', firstName: 'Ada' }, wishlist: [], cart: [] },
  })
})
afterAll(() => preview.end())

const COLOR = { light: '#ffffff', dark: '#000000' }
const SECTION_SETTINGS = {
  style: { background: { type: 'color', color: '#fff' }, effects: { frame: { style: 'lights' } }, radii: {} },
}
/** A design with a value in every group of settings that the app reads. */
const DESIGN = {
  background: { type: 'gradient', gradient: { stops: [{ color: '#fff', at: 0 }] } },
  buttons: { primary: { backgroundColor: COLOR }, secondary: { borderColor: COLOR } },
  cards: {
    addButton: { fill: '#000' },
    animation: { entrance: 'fade' },
    badges: { sale: { text: 'Sale' }, offer: {} },
    button: { height: 40 },
    discountBadge: { position: 'inline' },
    placeholder: { background: '#eee' },
    showFields: { price: true },
    title: { size: 14 },
    wishlist: { shape: 'none' },
  },
  categoryNav: { style: 'cards', colors: { text: '#000' } },
  header: {
    background: { type: 'color' },
    dropBanner: {
      text: 'Hello',
      icon: { name: 'gift' },
      marquee: { speed: 'slow' },
      gradient: { colors: ['#fff'] },
      action: {},
    },
    festive: {
      preset: 'holi',
      countdown: { endsAt: '2099-01-01T00:00:00Z' },
      icons: [{ art: 'diwali.diya' }],
      layout: { composition: 'split', title: { size: 30 }, countdown: { position: 'end' } },
      particles: ['snow'],
    },
  },
  orderStatus: { shipped: { color: COLOR, icon: 'car' } },
  pages: { home: { background: {}, colors: { text: '#000' }, header: { height: 50 }, categoryNav: { style: 'tabs' } } },
  search: { voiceIcon: { enabled: true }, voiceSheet: { title: 'Speak' } },
  skeleton: { baseColor: COLOR },
  screens: {
    cart: {
      itemCard: { radius: 4 },
      sections: { look: { card: { width: 150 }, heading: { size: 20 } }, deals: { limit: 3 } },
    },
    category: { grid: { columns: 3 }, byCategory: { 1: { cards: { title: { size: 12 } } } } },
    login: {
      logo: { width: 100 },
      social: { style: 'filled' },
      stage: {
        hero: { kind: 'wall', wall: { rows: 3 } },
        panel: { style: 'glass' },
        heading: {},
        inputs: { style: 'glass' },
        effects: { shine: true },
      },
    },
    orders: { card: { radius: 4 } },
    productDetails: {
      badges: { sale: { show: true } },
      buyBar: { button: { height: 40 }, labels: { addToCart: 'Take it' } },
      content: {
        mode: 'accordion',
        accordion: { icon: 'plus' },
        panels: [{ id: 'a', title: 'A', body: 'B' }],
        readMore: { lines: 3 },
        sections: ['reviews'],
      },
      images: { arrows: { show: true }, dots: { style: 'bars' }, thumbnails: { size: 40 } },
      order: ['title'],
      price: { layout: 'stacked' },
      quantity: { size: 30 },
      recommendations: { layout: 'grid' },
      sections: { title: SECTION_SETTINGS, reviews: { title: { text: 'Voices' } } },
      text: { title: { fontSize: 20 } },
      trustBadges: { items: [{ text: 'Safe' }] },
      variations: { style: 'swatches' },
    },
    profile: { tiles: { order: ['orders'], hidden: [] } },
    wishlist: { empty: { button: { label: 'Go' } } },
  },
  tabBar: { tabs: [{ id: 'home', screen: 'Home' }], shadow: { radius: 4 }, recentOrderStrip: { enabled: true } },
  typography: { roles: { heading: { size: 20 } } },
}
const PAGES = [
  'home',
  'categories',
  'category',
  'search',
  'productDetails',
  'cart',
  'wishlist',
  'profile',
  'orders',
  'orderDetail',
  'login',
  'register',
]

/** Replaces every value at the given depth. */
function replaceAtDepth(depth: number, value: unknown, replacement: unknown): unknown {
  if (depth === 0) return replacement
  if (!isRecord(value)) return value
  const entries = Object.entries(value).map(([key, child]) => [key, replaceAtDepth(depth - 1, child, replacement)])
  return Object.fromEntries(entries)
}

for (const [name, replacement] of [
  ['strings', 'round'],
  ['lists', [null]],
] as const) {
  test(`renders every page of a design that has ${name} where settings are expected`, async () => {
    const errors = vi.spyOn(console, 'error').mockImplementation(() => {})
    const theme = await preview.savedDesign()
    for (const depth of [1, 2, 3, 4]) {
      await preview.saveDesign({ ...theme, design: replaceAtDepth(depth, DESIGN, replacement) } as StoreTheme)
      for (const page of PAGES) {
        window.__tslGoTo?.(page)
        await eventually(() => expect(window.__tslRoute?.page).toBe(page))
      }
    }
    // The app leaves out parts that it can't render, and logs them to the console.
    const renderErrors = errors.mock.calls
      .map(([message]) => String(message))
      .filter((message) => message.includes('Could not render'))
    errors.mockRestore()
    expect(renderErrors).toEqual([])
  })
}
