import { act, cleanup, fireEvent, renderHook, screen } from '@testing-library/react'
import { encode } from 'uqr'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setLanguage } from '#i18n/translate'
import { ERROR_MESSAGES } from '#shared/error-messages'
import { failure, success } from '#shared/result'
import { appConfig } from '../../../app-config'
import { DEMO_STORES } from '../../../fake-core/demo-responses'
import { type FakeTessly, installFakeTessly, UNCONFIRMED_FAILURE } from '../../../fake-core/fake-tessly'
import { advanceTime, click, enterText, getButton } from '../../../fake-core/hand'
import { renderPage } from '../../../fake-core/render-page'
import { useStores } from '../../../stores/store-context'
import { onWindowEvent } from '../../../window-events'
import { getDeviceSession } from '../devices/device-session'
import { PreviewOverlays } from './preview-overlays'

const CARD = 'Testing Details'
const TURN_OFF = 'Turn off'

const LOGIN_PATH = '/stores/shop/otp-bypass'
const ADA = { id: 7, email: 'ada@shop.store', firstName: 'Ada', lastName: '' }

let fake: FakeTessly
let responses: Record<string, unknown>
let width: number

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
  width = 620
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockImplementation(() => width)
  responses = {
    [`GET ${LOGIN_PATH}`]: { config: { enabled: false } },
    'GET /stores/shop/woo/customers?per_page=10': { customers: [{ id: 1, username: 'no mail' }, ADA] },
    'GET /apps': [{ id: 'app', storeId: 'shop' }],
    'GET /apps/app/ota-updates/preview-changes': { categories: [{ changes: Array(100).fill({ property: 'x' }) }] },
  }
  fake = installFakeTessly({
    'api:call': async (method, path, body) => {
      const response = responses[`${method} ${path}`]
      const value = typeof response === 'function' ? await response(body) : response
      if (value === undefined) return failure('Not now.')
      return 'ok' in value ? value : success({ data: value })
    },
  })
})
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
  vi.useRealTimers()
})

const findRequests = (start: string) => fake.callsOf('api:call').filter(([, path]) => String(path).startsWith(start))
const isOpen = () => screen.queryByText('Store ID') !== null

const renderOverlays = () => renderPage(<PreviewOverlays storeId="shop" tab="web" />)

test('the Testing Details card opens automatically in a wide window until the merchant hides it, but never in a narrow one', async () => {
  const unmount = await renderOverlays()
  expect(isOpen()).toBe(true)
  await click('Hide')
  unmount()
  width = 619
  const unmountNarrow = await renderOverlays()
  expect(screen.queryByText(CARD)).toBeNull()
  await click(CARD)
  expect([isOpen(), localStorage.getItem('tsl_ai_testing_details_open')]).toEqual([true, '0'])
  fireEvent.keyDown(document.activeElement as Element, { key: 'Escape' })
  expect([isOpen(), document.activeElement?.getAttribute('aria-label')]).toEqual([false, CARD])
  unmountNarrow()
  width = 620
  await renderOverlays()
  expect(isOpen()).toBe(false)
})

test('the QR code contains the store and, once known, the merchant', async () => {
  // The test environment has no canvas, so this one counts the dark modules.
  let darkCount = 0
  const context = { fillStyle: '', fillRect: () => (darkCount += context.fillStyle === '#111111' ? 1 : 0) }
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockImplementation(() => {
    darkCount = 0
    return context as never
  })
  vi.spyOn(HTMLCanvasElement.prototype, 'toDataURL').mockImplementation(() => `data:,${darkCount}`)
  await renderOverlays()
  const link = `https://${appConfig.TSL_APP_LINK_HOST}/preview?store_id=shop&user_id=7`
  const expectedCount = encode(link, { ecc: 'M' }).data.flat().filter(Boolean).length
  await act(() => vi.waitFor(() => expect(screen.getByRole('img').getAttribute('src')).toBe(`data:,${expectedCount}`)))
})

test('searches for customers once typing pauses, and turns on the test login for the selected customer', async () => {
  await renderOverlays()
  await click('Pick a customer')
  await advanceTime(0.3)
  for (const text of ['a', 'ad', 'ada']) {
    enterText('Search by name or email…', text)
    await advanceTime()
  }
  responses['GET /stores/shop/woo/customers?per_page=10&search=ada'] = { customers: [ADA] }
  await advanceTime(0.3)
  expect(findRequests('/stores/shop/woo/customers?per_page=10&search')).toHaveLength(1)

  responses[`PUT ${LOGIN_PATH}`] = (config: object) => {
    responses[`GET ${LOGIN_PATH}`] = { config: { ...config, otp: '123456' } }
    return UNCONFIRMED_FAILURE
  }
  await click(/^Ada/)
  expect(findRequests(LOGIN_PATH).find(([method]) => method === 'PUT')?.[2]).toEqual({
    enabled: true,
    email: ADA.email,
    customerId: 7,
  })
  expect(screen.getByText('123456')).toBeTruthy()
  await click(TURN_OFF)
  expect([screen.queryByText('123456'), screen.getByText(/^Pick a customer and/)]).toEqual([null, expect.anything()])
})

test('shows in the window’s language why the test login or the customers can’t be loaded', async () => {
  setLanguage('de')
  await vi.waitFor(() => expect(document.documentElement.lang).toBe('de'))
  responses[`GET ${LOGIN_PATH}`] = failure(ERROR_MESSAGES.unreachable)
  responses['GET /stores/shop/woo/customers?per_page=10'] = failure(ERROR_MESSAGES.unreachable)
  await renderOverlays()
  await click('Kunden auswählen')
  await advanceTime(0.3)
  const errors = screen.getAllByRole('alert').map(({ textContent }) => textContent)
  expect(errors).toEqual([expect.stringMatching(/^Tessaly ist nicht erreichbar/)])
  act(() => setLanguage('en'))
})

test('a viewer sees the test login but can’t change it', async () => {
  localStorage.setItem('tsl_ai_store', 'shop')
  fake.api.stores.list = async () => success(DEMO_STORES.map((store) => ({ ...store, id: 'shop', role: 'VIEWER' })))
  responses[`GET ${LOGIN_PATH}`] = { config: { enabled: true, email: ADA.email, otp: '123456' } }
  renderHook(useStores)
  await renderOverlays()
  expect(screen.getByText('123456')).toBeTruthy()
  const areDisabled = ['Change customer', TURN_OFF].map((name) => getButton(name).matches(':disabled'))
  expect(areDisabled).toEqual([true, true])
})

test('forgets why the app couldn’t be opened on a device once the device has been restarted', async () => {
  const device = { id: 'emulator-5554', name: 'Tessaly Pixel', width: 0, height: 0 }
  Object.assign(fake.api.emulator, {
    devices: async () => [],
    start: async () => success({ ...device }),
    installApp: async () => success({ version: '1' }),
    openUrl: async () => failure('Is the Tessaly app installed?'),
  })
  const session = getDeviceSession('android')
  await renderPage(<PreviewOverlays storeId="shop" tab="android" />)
  await act(session.start)
  await click('Open app')
  expect(screen.queryByText('Is the Tessaly app installed?')).not.toBeNull()
  act(() => session.stopped(device.id, null))
  await act(session.start)
  expect(screen.queryByText('Is the Tessaly app installed?')).toBeNull()
})

test('a badge with the number of changes ready to send opens Push OTA', async () => {
  const onOpen = vi.fn()
  const stop = onWindowEvent('tsl-open-updates', onOpen)
  await renderOverlays()
  expect(screen.getByText('99+')).toBeTruthy()
  await click('100 changes ready to send. Open Push OTA')
  expect(onOpen).toHaveBeenCalledOnce()
  stop()
})
