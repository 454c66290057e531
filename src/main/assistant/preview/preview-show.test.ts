import { beforeEach, expect, test, vi } from 'vitest'
import type { PreviewOverlay } from '#shared/bridge'
import { startTestStore } from '../design/test-store'
import { findVisibleDevice } from './shown-device'
import { installFakePreviews } from './test-previews'

vi.mock('./shown-device', () => ({ findVisibleDevice: vi.fn(async () => null) }))

const store = await startTestStore()
const { availabilityFrom, previewAvailability, showInPreview, splashParamsFrom } = await import('./preview-show')

const APP = 'https://app.test/?store_id='

beforeEach(() => {
  store.begin({})
  vi.mocked(findVisibleDevice).mockResolvedValue(null)
})

const POPUP = { screens: { saleBanner: { enabled: true } } }
const apps = (...data: object[]) => ({ 'GET /apps': { json: { data } } })

test('shows a pop-up that was saved after the list of available overlays was cached', async () => {
  const shown: unknown[][] = []
  await installFakePreviews({
    url: `${APP}s1`,
    hooks: { __tslFeatures: ['previewShow'], __tslShow: (...args: unknown[]) => shown.push(args) > 0 },
  })
  expect(await previewAvailability('s1', true)).toEqual({ popup: false, dropBanner: false, splash: null })
  store.design = JSON.stringify(POPUP)
  expect(await previewAvailability('s1')).toMatchObject({ popup: false })
  expect(await showInPreview('s1', 'popup')).toEqual({ ok: true, where: 'web' })
  expect(await showInPreview('s1', 'dropBanner')).toMatchObject({ ok: false, missing: true })

  store.overrides = apps({ storeId: 's1', splashScreenUrl: 'https://media.test/new.png', primaryColor: ' #aabbcc ' })
  await previewAvailability('s1', true)
  await showInPreview('s1', 'splash')
  expect(shown).toEqual([
    ['popup', null, { storeId: 's1' }],
    ['splash', { image: 'https://media.test/new.png', mode: 'logo', bg: '#aabbcc' }, { storeId: 's1' }],
  ])
})

test('shows a pop-up in the preview even if the design can’t be loaded, and returns the reason if showing it fails', async () => {
  store.overrides = { 'GET /stores/s1/theme': { status: 500, json: {} } }
  const installPreview = (hooks: object) =>
    installFakePreviews({ url: `${APP}s1`, hooks: { __tslFeatures: ['previewShow'], ...hooks } })
  const showOverlay = async (overlay: PreviewOverlay = 'popup') => {
    const result = await showInPreview('s1', overlay)
    return result.ok ? result.where : result.reason
  }
  for (const [response, expected] of [
    [() => ({ ok: true }), 'web'],
    [() => ({ ok: 'yes' }), 'The preview did not show the pop-up banner.'],
    [() => ({ ok: false, reason: ' No picture. ' }), 'No picture.'],
    [async () => Promise.reject(new Error('Out of order')), 'Out of order'],
    [() => 7, 'The preview did not show the pop-up banner.'],
  ] as const) {
    await installPreview({ __tslShow: response })
    expect(await showOverlay()).toBe(expected)
  }
  await installPreview({ __tslShow: () => true, __tslFeatures: [] })
  expect(await showOverlay('splash')).toContain('cannot show the splash screen on request yet')
  // A page that is still loading has none of the app's functions.
  await installFakePreviews({ url: `${APP}s1`, text: 'Loading Preview' })
  expect(await showInPreview('s1', 'popup')).toEqual({
    ok: false,
    where: 'web',
    reason: 'The preview did not show the pop-up banner.',
  })
  for (const query of ['s1&snapshot=3', 's2']) {
    await installFakePreviews({ url: `${APP}${query}` })
    expect(await showOverlay()).toBe('The web preview for this store is not open.')
  }
  await installFakePreviews()
  expect(await showOverlay()).toContain('No preview is open.')
  expect(await showOverlay('anything' as PreviewOverlay)).toBe('Unknown thing to show.')
})

test('the link that shows the splash screen on a device includes the image and duration only if the image URL is valid', async () => {
  store.overrides = apps({
    store: { id: 's1' },
    fullScreenSplashEnabled: true,
    fullScreenSplashUrl: 'https://m.test/a b.png',
  })
  await installFakePreviews()
  const openLink = vi.fn(async () => {})
  vi.mocked(findVisibleDevice).mockResolvedValue({ target: 'ios', capture: async () => new Uint8Array(), openLink })
  await previewAvailability('s1', true)
  await showInPreview('s1', 'splash')
  const splash = { fullScreenSplashUrl: 'https://m.test/a.png?x=1&y', fullScreenSplashMinDurationMs: 50 }
  store.overrides = apps({ store: { id: 's1' }, fullScreenSplashEnabled: true, ...splash })
  await previewAvailability('s1', true)
  await showInPreview('s1', 'splash')
  expect(openLink.mock.calls).toEqual([
    ['tessaly://s1/show/splash'],
    ['tessaly://s1/show/splash?image=https%3A%2F%2Fm.test%2Fa.png%3Fx%3D1%26y&mode=full&durationMs=500'],
  ])
})

test('detects whether a store has a pop-up, an offer banner and a splash screen to show in the preview', () => {
  const hasDropBanner = (banner: unknown) =>
    availabilityFrom({ design: { header: { dropBanner: banner } } }, {}).dropBanner
  expect(
    [{ text: 'Sale' }, { text: ' ' }, { text: 'Sale', enabled: false }, 'Sale', undefined].map(hasDropBanner),
  ).toEqual([true, false, false, false, false])
  expect(availabilityFrom({ screens: { saleBanner: {} } }, { splashScreenUrl: 'http://m.test/a.png' })).toEqual({
    popup: false,
    dropBanner: false,
    splash: true,
  })
  expect(splashParamsFrom({ splashScreenUrl: 'http://m.test/a.png' })).toBeNull()
})
