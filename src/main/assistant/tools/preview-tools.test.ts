import { beforeEach, expect, test, vi } from 'vitest'
import { startTestStore } from '../design/test-store'
import { installFakePreviews } from '../preview/test-previews'
import { connectAgent } from './test-agent'

// Skips the pauses in which a page renders, unless the run was stopped.
const { pauses } = vi.hoisted(() => ({ pauses: [] as number[] }))
vi.mock('node:timers/promises', () => ({
  setTimeout: async (ms: number, _value: unknown, { signal }: { signal?: AbortSignal } = {}) => {
    pauses.push(ms)
    signal?.throwIfAborted()
  },
}))
vi.mock('../preview/shown-device', () => ({ findVisibleDevice: async () => null }))

const store = await startTestStore()
const DRAFT = 'https://app.test/?store_id=s1'
const PAGES = ['home', 'categories', 'search', 'cart', 'wishlist', 'profile', 'orders', 'login', 'register']
const CATEGORIES_REQUEST = 'GET /stores/s1/wc/categories?per_page=50'

beforeEach(() => {
  store.begin({})
  pauses.length = 0
})

/** Simulates an app that opens every page except the given ones. */
const showApp = async (...closed: string[]) => {
  const opened: string[] = []
  const __tslGoTo = (page: string) => {
    opened.push(page)
    return !closed.includes(page)
  }
  await installFakePreviews({ url: DRAFT, hooks: { __tslGoTo } })
  return { opened }
}

test('captures all pages in turn, lists the pages that didn’t open, and returns to the home page', async () => {
  const { opened } = await showApp('orders')
  const { call, events } = await connectAgent()
  expect((await call('see_preview', { page: 'all' })).value).toMatchObject({
    ok: true,
    previewUpToDate: null,
    pages: PAGES.filter((page) => page !== 'orders'),
    couldNotOpen: ['orders'],
  })
  expect(opened).toEqual([...PAGES, 'home'])
  expect(events).toMatchObject(PAGES.map((screen) => ({ phase: 'applied', target: { label: `Looking at ${screen}` } })))
})

test('removes half an emoji at the end of an error message on a page, since Claude would reject the conversation', async () => {
  const errorScreen = `Something went wrong ${'🪔'.charAt(0)}`
  await installFakePreviews({ url: DRAFT, run: (script) => (script.includes('errorScreen') ? { errorScreen } : true) })
  const { callForAll } = await connectAgent()
  const texts = (await callForAll('see_preview', { page: 'all' })).flatMap((part) => ('text' in part ? part.text : []))
  expect(texts.join()).toContain('ERROR screen: "Something went wrong "')
})

test.each([
  ['the category selector has its own style', { design: { categoryNav: { style: 'grid' } } }, {}, 'first'],
  [
    'a category has sections between its products',
    {
      screens: {
        category: { byCategory: { c7: { blocks: [{ id: 'b', type: 'Spacer', inline: { afterProducts: 4 } }] } } },
      },
    },
    {},
    'c7',
  ],
  ['a category was requested', {}, { categoryId: 5 }, '5'],
])('capturing all pages includes a category page if %s', async (_, theme, ids, categoryId) => {
  store.design = JSON.stringify(theme)
  store.overrides[CATEGORIES_REQUEST] = { json: [{ id: 'first', name: 'Mugs' }] }
  const calls = await installFakePreviews({ url: DRAFT })
  const { call } = await connectAgent()
  const { value } = await call('see_preview', { page: 'all', ...ids })
  expect(value.pages).toEqual(PAGES.toSpliced(2, 0, 'categoryPage'))
  expect(calls).toContain(`s1 opens "categoryPage" {"categoryId":"${categoryId}"}`)
})

test('captures concurrently requested pages one after the other', async () => {
  const calls = await installFakePreviews({ url: DRAFT })
  const { call } = await connectAgent()
  await Promise.all(['cart', 'profile'].map((page) => call('see_preview', { page })))
  expect(calls).toEqual(['s1 opens "cart"', 's1 captured', 's1 opens "profile"', 's1 captured'])
})

test('opens no more preview pages after the merchant has pressed Stop', async () => {
  const run = new AbortController()
  const calls = await installFakePreviews({ url: DRAFT })
  const { call } = await connectAgent({
    signal: run.signal,
    emit: (event) => event.type === 'section' && event.target?.screen === 'search' && run.abort(),
  })
  expect((await call('see_preview', { page: 'all' })).isError).toBe(true)
  expect(calls.at(-1)).toBe('s1 opens "search"')
})

test('explains why a page can’t be captured', async () => {
  const { call } = await connectAgent()
  await showApp('checkout')
  const getError = async (args: object) => (await call('see_preview', { ...args })).text
  expect(await getError({ page: 'basket' })).toBe(
    'Unknown page "basket". Pages: home, category, productDetails, cart, wishlist, profile, checkout, login, register, contactUs, aboutCompany, saleBanner, orders, orderDetail, categories, search, categoryPage (or all).',
  )
  expect(await getError({ page: 'categoryPage' })).toBe(
    'categoryPage needs categoryId (a category id from get_catalog).',
  )
  expect(await getError({ page: 'checkout' })).toContain('Could not open the checkout page in the preview')
  expect(await getError({ page: 'cart', storeId: 's2' })).toContain(
    'Could not look at the preview: Only the store open',
  )
  await installFakePreviews()
  expect(await getError({ reload: true })).toBe(
    'Could not look at the preview: The preview is not showing, so there is nothing to look at. Ask the merchant to open it.',
  )
  expect(await getError({ page: 'cart' })).toContain('Could not open the cart page in the preview')
  expect(pauses).toEqual([800, 800])
  expect(await call('see_preview', { page: 'all' })).toMatchObject({
    isError: false,
    value: { ok: true, pages: [], couldNotOpen: PAGES },
  })
})

test('show_in_preview returns a note instead of an error if the store has no pop-up', async () => {
  await installFakePreviews({ url: DRAFT, hooks: { __tslFeatures: ['previewShow'], __tslShow: () => false } })
  const { call } = await connectAgent()
  expect(await call('show_in_preview', { what: 'popup' })).toMatchObject({
    isError: false,
    value: { missing: true, summary: 'No pop-up yet', note: expect.stringContaining('Offer to make one') },
  })
  expect((await call('show_in_preview', { what: 'splash' })).text).toBe(
    'Could not show the splash screen in the preview: The preview did not show the splash screen.',
  )
})
