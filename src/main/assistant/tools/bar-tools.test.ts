import sharp from 'sharp'
import { beforeEach, expect, test, vi } from 'vitest'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { FESTIVE_MEDIA_UNSUPPORTED } from '#theme/looks/bars/festive-media'
import type { DesktopShell } from '../../../shell/desktop'
import { setDesktop } from '../../base/desktop'
import { startTestWebServer } from '../../files/test-web'
import { startTestStore } from '../design/test-store'
import { redesignGates } from '../gates/redesign-gates'
import { connectAgent } from './test-agent'

// Skips the pause before each save, in which the preview highlights the section.
vi.mock('node:timers/promises', () => ({ setTimeout: async () => {} }))

const web = await startTestWebServer()
const store = await startTestStore()
const banner = await sharp({ create: { width: 200, height: 100, channels: 3, background: '#db2777' } })
  .png()
  .toBuffer()
web.pages['pictures.example/banner.png'] = (response) => response.end(banner)
const site = 'https://pictures.example'

const withBanner = (src?: string) =>
  ({
    screens: { home: { blocks: src ? [{ id: 'a', type: 'ImageBanner', data: { src } }] : [] } },
  }) as unknown as StoreTheme

beforeEach(() => store.begin(withBanner(`${site}/banner.png`)))

/** Simulates the store app in the web preview, next to a page that was closed. */
function showPreview(features: unknown) {
  const guests = [{ run: async () => Promise.reject(new Error('gone')) }, { run: async () => features }]
  setDesktop({ windows: () => [{ closed: false, push() {}, guests: () => guests }] } as unknown as DesktopShell)
}

test.each<[string, JsonRecord, JsonRecord, string]>([
  ['set_tab_bar', { patch: { style: 'glass' } }, { tabBar: { style: 'glass' } }, 'Updated the tab bar'],
  ['set_header_search', { header: { height: 50 } }, { header: { height: 50 } }, 'Updated the header and search'],
  [
    'set_header_search',
    { header: { height: 50 }, page: 'cart' },
    { pages: { cart: { header: { height: 50 } } } },
    'Gave the cart page its own top bar',
  ],
  [
    'set_drop_banner',
    { banner: { text: 'Free gift' } },
    { header: { dropBanner: { text: 'Free gift' } } },
    'Set the offer drop banner on the home page',
  ],
  ['set_drop_banner', { banner: { text: 'Free gift' }, off: true }, {}, 'Turned off the offer drop banner'],
  [
    'set_festive_header',
    { preset: 'holi', title: 'Happy Holi', countdownLabel: 'Ends in', layout: { composition: 'ribbon' } },
    { header: { festive: { preset: 'holi', title: 'Happy Holi', layout: { composition: 'ribbon' } } } },
    'Set the festive top bar to holi (light scene, ribbon layout), and themed the heading font to match',
  ],
  ['set_festive_header', { preset: 'holi', tone: 'dark', off: true }, {}, 'Turned off the festive top bar'],
  [
    'theme_from_banner',
    { imageUrl: '' },
    { tabBar: { activeColor: '#db2777' } },
    'Coloured the home page from its banner (#db2777 and #db2777): 0 sections on tinted panels, the page fading from the banner colour, card borders and the selected tab',
  ],
])('calling %s with %j saves the requested change', async (tool, args, design, summary) => {
  const { call } = await connectAgent()
  expect(await call(tool, args)).toMatchObject({ isError: false, value: { ok: true, summary } })
  expect(store.theme().design).toMatchObject(design)
  expect(store.theme().design).not.toHaveProperty('header.festive.countdown')
})

test.each<[string, JsonRecord, string]>([
  ['set_tab_bar', { patch: {} }, 'patch must be an object of tab bar settings.'],
  ['set_header_search', { page: 'cart' }, 'Give header and/or search settings.'],
  ['set_drop_banner', { off: false }, 'Give banner { text, ... } or off: true.'],
  ['set_festive_header', { title: 'Sale' }, 'festive.preset must be one of diwali, holi, christmas, sparkle.'],
  ['theme_from_banner', { imageUrl: `${site}/gone` }, 'Failed: Could not download the banner picture (404).'],
])('%s with %j saves nothing and returns the error “%s”', async (tool, args, error) => {
  const { call } = await connectAgent()
  expect(await call(tool, args)).toMatchObject({ isError: true, text: error })
  expect(store.calls()).not.toContain('PUT /stores/s1/theme')
})

test('theme_from_banner without an imageUrl fails if the home page has no banner', async () => {
  store.begin(withBanner())
  const { call } = await connectAgent()
  expect((await call('theme_from_banner')).text).toBe(
    'There is no banner picture on the home page yet. Add a banner first, or pass imageUrl.',
  )
})

test('a festive header restyles only the pages that the merchant agreed to', async () => {
  const answers = {
    all: 'All pages, light, no offer banner',
    home: 'Home only, light, no offer banner',
  }
  const summaries: string[] = []
  for (const [gateKey, merchantWords] of Object.entries(answers)) {
    store.begin({ ...withBanner(), theme: { colors: { background: '#ffffff' } } } as StoreTheme)
    redesignGates.onUserMessage(gateKey, 'Make it look like Christmas')
    redesignGates.endTurn(gateKey)
    redesignGates.onUserMessage(gateKey, merchantWords)
    const { call } = await connectAgent({ gateKey })
    await call('record_scope_answer', { scope: gateKey, offer: 'none', merchantWords })
    const { value } = await call('set_festive_header', { preset: 'christmas', layout: { composition: 'ribbon' } })
    summaries.push(String(value.summary))
  }
  expect(summaries).toEqual([
    expect.stringMatching(/themed the home background, card borders, heading font to match$/),
    expect.stringMatching(/themed the home background to match\. The other pages keep their own top bars\.$/),
  ])
})

test('rejects festive images if the app doesn’t support them, and saves them with a warning if that is unknown', async () => {
  const { call } = await connectAgent()
  const args = { preset: 'holi', icons: [{ art: 'holi.pichkari' }] }
  showPreview(['previewShow'])
  expect(await call('set_festive_header', args)).toMatchObject({ isError: true, text: FESTIVE_MEDIA_UNSUPPORTED })
  expect(store.calls()).toEqual([])
  showPreview(['festiveMedia'])
  expect((await call('set_festive_header', args)).value).toEqual({ ok: true, summary: expect.any(String) })
  showPreview(null)
  expect((await call('set_festive_header', args)).value).toMatchObject({
    ok: true,
    warning: expect.stringContaining('Look with see_preview'),
  })
})
