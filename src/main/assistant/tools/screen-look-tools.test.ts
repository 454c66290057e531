/*
 * Checks the screen look tools from the agent's call to the theme that ends up in the test store.
 * One table covers saving and resetting, a second covers refusals, and two further tests cover the
 * origin of empty-state pictures and the reading back of saved settings. Every test starts from
 * the same light theme without a design, which the exact comparisons and the refusals of dark
 * colours build on.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { startTestStore } from '../design/test-store'
import { rememberPicture } from './made-pictures'
import { connectAgent } from './test-agent'

// Skips the pause before each save, in which the preview highlights the section.
vi.mock('node:timers/promises', () => ({ setTimeout: async () => {} }))

const store = await startTestStore()

// The white background matters: the skeleton colour #111111 is refused below because it is dark on
// a light theme.
beforeEach(() => store.begin({ theme: { colors: { background: '#ffffff', primary: '#1d4ed8', text: '#111111' } } }))

/**
 * Wraps a look in the place where settings of a single page are saved, such as
 * design.screens.cart.
 */
const inScreens = (page: string, look: JsonRecord) => ({ screens: { [page]: look } })

// Each row holds the tool, its arguments and the whole design expected afterwards. The status row
// also shows that names are normalised: `Shipped` is saved under `shipped`.
test.each<[string, JsonRecord, JsonRecord]>([
  ['set_buttons', { patch: { primary: { style: 'pill' } } }, { buttons: { primary: { style: 'pill' } } }],
  [
    'set_order_status_look',
    { statuses: { Shipped: { color: '#1d4ed8' } } },
    { orderStatus: { shipped: { color: '#1d4ed8' } } },
  ],
  ['set_skeleton', { patch: { baseColor: '#e5e7eb' } }, { skeleton: { baseColor: '#e5e7eb' } }],
  ['set_profile_tiles', { patch: { layout: 'row' } }, inScreens('profile', { tiles: { layout: 'row' } })],
  ['set_auth_screens', { patch: { headingSize: 28 } }, inScreens('login', { headingSize: 28 })],
  ['set_cart_item_card', { patch: { radius: 12 } }, inScreens('cart', { itemCard: { radius: 12 } })],
  ['set_cart_sections', { patch: { offers: false } }, inScreens('cart', { sections: { offers: false } })],
  ['set_order_card', { patch: { shadow: true } }, inScreens('orders', { card: { shadow: true } })],
  [
    'set_empty_state',
    { page: 'cart', patch: { title: 'Nothing yet' } },
    inScreens('cart', { empty: { title: 'Nothing yet' } }),
  ],
])('%s saves the settings %j, and resets them with clear: true', async (tool, args, design) => {
  const { call } = await connectAgent()
  expect(await call(tool, args)).toMatchObject({ isError: false, value: { ok: true, summary: expect.any(String) } })
  // toEqual on the whole design also proves that the tool wrote no other settings.
  expect(store.theme().design).toEqual(design)
  // The patch is sent again together with clear, so this also checks that clear wins. The design
  // must end up as {}, with no empty `screens` or page objects left behind.
  await call(tool, { ...args, clear: true })
  expect(store.theme().design).toEqual({})
})

// The expected texts are parts of the messages, since stringContaining accepts anything around
// them. The rows cover missing and empty patches, values out of range (4 columns where 1 to 3 are
// allowed), an unsupported page and locked or promising content.
test.each<[string, JsonRecord, string]>([
  ['set_buttons', {}, 'patch must be { primary?: {...}, secondary?: {...} } (null clears one), or pass clear: true.'],
  ['set_order_status_look', { statuses: { 'on hold!': {} } }, 'Nothing saved. orderStatus.on hold!: "on hold!" is not'],
  ['set_skeleton', { patch: { baseColor: '#111111' } }, 'Nothing saved. skeleton.baseColor #111111 is dark on a light'],
  ['set_profile_tiles', { patch: { columns: 4 } }, 'Nothing saved. tiles.columns must be a number 1 to 3 (whole).'],
  ['set_auth_screens', { page: 'home', patch: { headingSize: 28 } }, 'page must be login (the register screen follows'],
  ['set_cart_item_card', { patch: {} }, 'patch must be an object of radius, imageSize, imageRadius, borderWidth,'],
  ['set_cart_sections', { patch: { deals: { limit: 1 } } }, 'sections.deals.limit must be a number 2 to 12.'],
  ['set_order_card', { patch: { payment: 1 } }, 'card.payment: checkout and payment are locked; these looks never'],
  ['set_empty_state', { page: 'cart', patch: { title: '50% off' } }, 'Nothing saved. "50% off" promises something to'],
])('%s with %j saves nothing and returns the error “%s”', async (tool, args, error) => {
  const { call } = await connectAgent()
  expect(await call(tool, args)).toMatchObject({ isError: true, text: expect.stringContaining(error) })
  // A save would show up as this PUT request, so its absence proves that the refusal came before
  // saving.
  expect(store.calls()).not.toContain('PUT /stores/s1/theme')
})

test('warns about an image for an empty state that wasn’t made for this store', async () => {
  const { call } = await connectAgent()
  const summaryFor = async (image: string) =>
    (await call('set_empty_state', { page: 'orders', patch: { image } })).value.summary
  const image = 'https://media.test/orders.png'
  expect(await summaryFor(image)).toContain('a link from outside this chat')
  // Remembering the picture for s2 must not help, because the agent works on store s1. The warning
  // goes away once the same address is remembered for s1.
  rememberPicture('s2', image, { kind: 'other', source: 'ai', width: 9, height: 9, bytes: 9 })
  expect(await summaryFor(image)).toContain('a link from outside this chat')
  rememberPicture('s1', image, { kind: 'other', source: 'ai', width: 9, height: 9, bytes: 9 })
  // toBe compares the full summary, so no warning of any kind may follow the text.
  expect(await summaryFor(image)).toBe('Updated the orders empty state (image)')
})

test('get_app_design includes the saved screen settings', async () => {
  const { call } = await connectAgent()
  // Without saved screen settings the key is left out altogether instead of being an empty object.
  expect((await call('get_app_design')).value.design).not.toHaveProperty('screenLook')
  await call('set_profile_tiles', { patch: { columns: 3 } })
  expect((await call('get_app_design')).value.design).toMatchObject({
    screenLook: { screens: { profile: { tiles: { columns: 3 } } } },
  })
})
