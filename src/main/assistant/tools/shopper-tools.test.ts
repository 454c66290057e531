import { beforeEach, expect, test, vi } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { startTestStore } from '../design/test-store'
import { recordReplyText, recordUserMessage } from '../gates/consent'
import { installFakePreviews } from '../preview/test-previews'
import { approveCall, connectAgent as connect } from './test-agent'

// Skips the pauses for the app's response, unless the run was stopped.
vi.mock('node:timers/promises', () => ({
  setTimeout: async (_ms: number, _value: unknown, options?: { signal?: AbortSignal }) =>
    options?.signal?.throwIfAborted(),
}))

const store = await startTestStore()
const connectAgent = (context = {}) => connect({ gateKey: 's1', ...context })
const LOGIN_PATH = '/stores/s1/otp-bypass'
const LOGIN = { enabled: true, email: 'test@fern.test', otp: '480213' }

/** Simulates a message from the merchant, in response to `reply`. */
function sendMessage(words: string, reply = 'Done.') {
  recordReplyText('s1', reply)
  recordUserMessage('s1', words, true)
}

beforeEach(() => {
  store.begin({})
  approveCall('s1', 'place_test_cod_order', {})
  store.overrides[`GET ${LOGIN_PATH}`] = { json: { data: { config: LOGIN } } }
})

/**
 * Simulates a store app that accepts every step, unless `responses` contains another response. Returns the steps that
 * reach the app.
 */
async function showStoreApp(responses: Record<string, unknown> = {}) {
  const steps: string[] = []
  await installFakePreviews({
    url: 'https://app.test/?store_id=s1',
    run(script) {
      const kind = /"kind":"(\w+)"/.exec(script)?.[1] ?? ''
      if (kind === 'readFields') return { ok: true, typed: [] }
      steps.push(kind)
      if (responses[kind] instanceof Error) throw responses[kind]
      return responses[kind] ?? { ok: true, text: `After ${kind}` }
    },
  })
  return steps
}

test('types the test login’s code without revealing it to the assistant', async () => {
  const steps = await showStoreApp({ read: { ok: true, path: '/?code=480213', text: 'No results for 480213' } })
  const { call } = await connectAgent()
  const results = [
    await call('get_test_login'),
    await call('preview_do', { action: 'type', code: true, field: 'code' }),
    await call('preview_read'),
  ]
  expect(results.map(({ value }) => value)).toMatchObject([
    { enabled: true, email: LOGIN.email, hasCode: true },
    { ok: true, typed: 'the test code' },
    { text: 'No results for ••••' },
  ])
  expect(JSON.stringify(results)).not.toContain(LOGIN.otp)
  expect((await call('preview_do', { action: 'type', code: true, field: 'Card' })).text).toContain('Never type into it')
  store.overrides[`GET ${LOGIN_PATH}`] = { json: { config: { ...LOGIN, enabled: false } } }
  expect((await call('preview_do', { action: 'type', code: true })).text).toContain('No test login is set.')
  expect(steps).toEqual(['type', 'read'])
})

test('returns an error for a tap that is not allowed or finds no button', async () => {
  const steps = await showStoreApp({ tap: { ok: false, error: 'Nothing on screen says "Blue".' } })
  const { call } = await connectAgent()
  const getTapError = async (args: JsonRecord) => {
    const { isError, text } = await call('preview_do', { action: 'tap', ...args })
    return isError && text
  }
  expect(await getTapError({ text: 'Pay now' })).toContain('Stop here')
  for (const blank of [{}, { text: ' ' }]) expect(await getTapError(blank)).toBe('tap needs the words on the button.')
  expect(steps).toEqual([])
  expect(await getTapError({ text: 'Blue' })).toContain('Nothing on screen')
  await installFakePreviews()
  expect(await getTapError({ text: 'Blue' })).toBe('The preview is not open for this store (Design tab, Web).')
})

test('places a test order once per approval, and never without one', async () => {
  const steps = await showStoreApp()
  const { call } = await connectAgent()
  const isOrderRefused = async () => (await call('place_test_cod_order')).isError
  for (const words of ['What do customers write about my mugs?', 'Show the latest order']) {
    sendMessage(words)
    expect(await isOrderRefused()).toBe(true)
  }
  approveCall('s1', 'place_test_cod_order', {})
  expect(await isOrderRefused()).toBe(false)
  expect(await isOrderRefused()).toBe(true)
  expect(steps).toEqual(['chooseCash', 'placeOrder', 'read'])
})

test('places a test order only if the test login is on, and pays with cash on delivery', async () => {
  const steps = await showStoreApp()
  const { call } = await connectAgent()
  expect((await call('place_test_cod_order')).value).toMatchObject({
    paidWith: 'Cash on delivery',
    after: { text: 'After read' },
  })
  expect(steps.splice(0)).toEqual(['chooseCash', 'placeOrder', 'read'])
  approveCall('s1', 'place_test_cod_order', {})
  store.overrides[`GET ${LOGIN_PATH}`] = { json: { config: { enabled: false } } }
  expect((await call('place_test_cod_order')).text).toContain('The test login is off')
  expect(steps).toEqual([])
})

test('after a test order with an unknown outcome, reads the page and requires a new approval for the next order', async () => {
  const steps = await showStoreApp({ placeOrder: new Error('The page did not respond.') })
  const { call } = await connectAgent()
  expect(await call('place_test_cod_order')).toMatchObject({
    isError: true,
    value: { after: { text: 'After read' }, next: expect.stringContaining('may have been placed') },
  })
  expect((await call('place_test_cod_order')).text).toContain('Not done again')
  expect(steps).toEqual(['chooseCash', 'placeOrder', 'read'])
})

test('places no test order after the merchant has pressed Stop', async () => {
  const run = new AbortController()
  const steps = await showStoreApp({
    get chooseCash() {
      run.abort()
      return { ok: true }
    },
  })
  const { call } = await connectAgent({ signal: run.signal })
  await call('place_test_cod_order')
  expect(steps).toEqual(['chooseCash'])
})

test('changes the test login only to an email address that the merchant has just given for tests', async () => {
  const { call } = await connectAgent()
  const setTestLogin = (args: JsonRecord) => call('set_test_login', args)
  expect((await setTestLogin({ enabled: true })).text).toContain('A shopper email is required')
  // The address belongs to a customer whom the merchant only mentions.
  for (const words of [
    'says that the cart is broken',
    'waits for a code. Can you test it?',
    'belongs to our intern, who sees an empty cart',
    'さんのカートが壊れています。テストできますか？',
  ]) {
    sendMessage(`${LOGIN.email} ${words}`)
    expect((await setTestLogin({ enabled: true, email: LOGIN.email })).text).toContain('has not just given the address')
  }
  expect(store.bodies()).toEqual([])
  sendMessage(LOGIN.email, 'Whose e-mail may the test login use?')
  store.overrides[`PUT ${LOGIN_PATH}`] = { status: 502, json: {} }
  expect((await setTestLogin({ enabled: true, email: LOGIN.email })).value).toMatchObject({
    ok: true,
    email: LOGIN.email,
  })
  expect((await setTestLogin({ enabled: false })).text).toContain('Could not change the test login: ')
  expect(store.bodies().at(-1)).toEqual({ enabled: false })
})
