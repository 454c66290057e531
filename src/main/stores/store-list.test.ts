import { beforeEach, expect, test, vi } from 'vitest'
import { installTestDesktop, startTestService, type TestServiceResponse } from '../service/test-service'

vi.mock('node:timers/promises', () => ({ setTimeout: async () => {} }))

const service = await startTestService()
const { addStore, connectSteps, listApps, listStores } = await import('./store-list')

beforeEach(() => {
  installTestDesktop()
  service.calls = []
})

const STORE = { id: '1', name: 'Shop', url: null, platform: null, status: null, role: null }
const labels = (steps: { label: string }[]) => steps.map(({ label }) => label)

test('replaces missing fields of stores and apps with defaults', async () => {
  service.respond = ({ path }) =>
    path === '/stores'
      ? { json: { stores: [{ id: 7, storeName: '', storeUrl: 'https://a.test', role: '' }, { id: 8 }] } }
      : { json: { data: [{ id: 9, status: '', store: { storeName: 'A' } }] } }
  const stores = await listStores()
  expect(stores.ok && stores.value).toEqual([
    { ...STORE, id: '7', name: '', url: 'https://a.test' },
    { ...STORE, id: '8', name: 'Store' },
  ])
  const apps = await listApps()
  expect(apps.ok && apps.value[0]).toMatchObject({ id: '9', appName: 'Untitled app', status: null, storeName: 'A' })
})

test('explains why the list of apps can’t be loaded', async () => {
  service.respond = () => ({ status: 429 })
  expect(await listApps()).toMatchObject({ ok: false, error: expect.stringContaining('too many requests') })
  service.respond = () => ({ text: '<h1>Log in to the hotel wifi</h1>' })
  expect(await listApps()).toMatchObject({
    ok: false,
    error: expect.stringContaining('Check your internet connection'),
  })
  service.respond = () => 'drop'
  expect(await listApps()).toEqual({ ok: false, error: expect.stringMatching(/^Could not reach Tessaly: ./) })
})

test('times out when the list of stores doesn’t arrive', async () => {
  service.respond = () => new Promise(() => {})
  const { timeout } = AbortSignal
  const shortTimeout = vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => timeout.call(AbortSignal, 50))
  expect(await listStores()).toMatchObject({ ok: false, error: expect.stringContaining("Couldn't reach Tessaly") })
  shortTimeout.mockRestore()
})

test.each([
  [' shop.test ', 'https://shop.test'],
  ['HTTP://shop.test/x', 'https://shop.test/x'],
])('adds a store with an https URL: "%s" becomes %s', async (input, storeUrl) => {
  service.respond = ({ method }) => (method === 'POST' ? { json: { store: { id: 3 } } } : { status: 500 })
  const added = await addStore(input)
  expect(JSON.parse(service.calls[0]?.body ?? '')).toEqual({ storeUrl })
  expect(added.ok && added.value.store).toEqual({ ...STORE, id: '3', name: 'shop.test', url: storeUrl, role: 'OWNER' })
  expect(added.ok && labels(added.value.steps)).toEqual([
    'Install the Tessaly plugin in WordPress',
    'Open Tessaly in WordPress to finish connecting',
  ])
})

test.each<[string, TestServiceResponse]>([
  ['a dropped connection', 'drop'],
  ['a gateway timeout', { status: 504, text: '<h1>Gateway time-out</h1>' }],
])('after %s, checks whether the store was added', async (_, response) => {
  let listRequests = 0
  const stores = [{ id: '3', storeUrl: 'https://shop.test' }]
  service.respond = ({ method, path }) => {
    if (method === 'POST') return response
    // At the first check the service is still working on the request.
    if (path === '/stores') listRequests += 1
    return { json: path === '/stores' && listRequests > 1 ? { stores } : {} }
  }
  expect(await addStore('shop.test')).toMatchObject({ ok: true, value: { store: { id: '3' }, steps: [{}, {}] } })
  stores.pop()
  expect(await addStore('shop.test')).toEqual({
    ok: false,
    error: expect.stringContaining('change didn’t go through'),
  })
})

test('rejects an invalid website address without calling the service', async () => {
  expect(await addStore('  ')).toEqual({ ok: false, error: "Enter your store's website." })
  for (const input of ['my shop', 'maya@mail.test']) {
    expect(await addStore(input)).toEqual({ ok: false, error: "That doesn't look like a website address." })
  }
  expect(service.calls).toEqual([])
})

for (const [input, storeUrl, isKnown] of [
  ['www.shop.test', 'http://shop.test/en', true],
  ['shop.test', 'www.shop.test', true],
  ['shop.test', 'https://myshop.test', false],
  ['shop.test', 'https://shop.test:8443', false],
] as const) {
  test(`${isKnown ? 'recognises' : 'doesn’t recognise'} the website ${input} as the existing store ${storeUrl}`, async () => {
    service.respond = ({ method }) =>
      method === 'POST'
        ? { status: 409, json: { error: 'Registered already.', code: 'STORE_ALREADY_REGISTERED' } }
        : { json: { stores: [{ id: 4, storeUrl }] } }
    expect(await addStore(input)).toMatchObject(
      isKnown ? { value: { store: { id: '4' }, steps: [], alreadyAdded: true } } : { error: 'Registered already.' },
    )
  })
}

test('returns the steps for connecting a Shopify or WordPress store', async () => {
  service.respond = () => ({ json: { authUrl: 'https://approve.test' } })
  const shopify = { ...STORE, platform: 'Shopify', status: 'CONNECTED' }
  expect(await connectSteps(shopify)).toEqual([{ label: 'Approve Tessaly in Shopify', url: 'https://approve.test' }])
  expect(service.calls[0]?.path).toBe('/stores/1/connect?reconnect=1')
  expect(labels(await connectSteps({ ...STORE, url: 'shop.test/x' }))).toEqual([
    'Approve Tessaly in WordPress (installs the plugin)',
    'Or install the plugin yourself',
    'Open Tessaly in WordPress to finish connecting',
  ])
  service.respond = () => ({ status: 500 })
  expect(await connectSteps(STORE)).toEqual([])
})
