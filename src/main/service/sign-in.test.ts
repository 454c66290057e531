import { existsSync, mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { beforeEach, expect, test, vi } from 'vitest'
import { eventually } from '../../../tests/support/eventually'
import { type installTestDesktop, startTestService } from './test-service'

const service = await startTestService()
let desktop: ReturnType<typeof installTestDesktop>
let signIn: typeof import('./sign-in')

beforeEach(async () => {
  service.calls = []
  service.respond = ({ path, headers }) => {
    if (path === '/auth/me') return { json: { user: { id: 5, email: 'ann@shop.test', firstName: 'Ann' } } }
    if (path === '/auth/desktop/session' && headers.authorization === 'Bearer browser') {
      return { json: { accessToken: 'desk', refreshToken: 'next' } }
    }
    return { status: 404 }
  }
  await restart()
})

/** Restarts the application, with a new folder or the previous one. */
async function restart(options: { keepFolder?: boolean } = {}) {
  const folder = process.env.TSL_USER_DATA
  vi.resetModules()
  const { installTestDesktop } = await import('./test-service')
  desktop = installTestDesktop()
  if (options.keepFolder) process.env.TSL_USER_DATA = folder
  signIn = await import('./sign-in')
}

/** Starts a sign-in, and returns what the page and the window know about it. */
async function startSignIn() {
  let code = ''
  const result = signIn.loginInBrowser((shown) => {
    code = shown
  })
  const openedCount = desktop.opened.length
  await eventually(() => expect(desktop.opened.length).toBeGreaterThan(openedCount))
  const page = new URL(desktop.opened.at(-1) ?? '')
  const callback = `http://127.0.0.1:${page.searchParams.get('port')}/callback`
  const state = page.searchParams.get('state') ?? ''
  const post = async (fields: Record<string, string>, url = callback) => {
    const body = new URLSearchParams({ token: 'browser', state, code, ...fields }).toString()
    const response = await fetch(url, { method: 'POST', body })
    return `${response.status} ${(await response.text()).match(/<title>(.*)<\/title>/)?.[1] ?? ''}`.trim()
  }
  return { result, code, callback, post }
}

const ANN = { email: 'ann@shop.test', name: 'Ann', id: '5' }
const CANCELLED = { ok: false, error: 'Sign-in was cancelled or took too long. Try again.' }

test('accepts a sign-in only with the right state and code, and keeps the merchant signed in after a restart', async () => {
  const { result, code, callback, post } = await startSignIn()
  expect(desktop.opened[0]).not.toContain(code)
  expect((await fetch(callback)).status).toBe(404)
  expect(await post({}, `${callback}?x=1`)).toBe('404')
  await expect(post({ token: 'x'.repeat(20_000) })).rejects.toThrow()
  for (let i = 0; i < 6; i++) expect(await post({ state: 'wrong' })).toBe('400 Sign-in link expired')
  for (let i = 0; i < 4; i++) expect(await post({ code: '12' })).toBe('400 That code is not right')
  expect(await post({ code: `${code.slice(0, 3)}-${code.slice(3)} ` })).toBe('200 You’re signed in')
  expect(await result).toEqual({ ok: true, value: ANN })
  await expect(post({ token: 'late' })).rejects.toThrow()

  await restart({ keepFolder: true })
  expect(signIn.hasSavedSession()).toBe(true)
  expect(await signIn.session()).toEqual(ANN)
  expect(service.calls.at(-1)?.headers.authorization).toBe('Bearer desk')
  await signIn.logout()
  expect([signIn.hasSavedSession(), await signIn.session()]).toEqual([false, null])
  await eventually(() => expect(service.requestsTo('/auth/desktop/logout')[0]?.body).toBe('{"refreshToken":"next"}'))
})

test('cancels a pending sign-in after five wrong codes, and when a new one starts', async () => {
  const guessed = await startSignIn()
  for (let i = 0; i < 4; i++) await guessed.post({ code: '' })
  expect(await guessed.post({ code: '' })).toBe('400 Sign-in cancelled')
  expect(await guessed.result).toEqual(CANCELLED)

  const first = await startSignIn()
  const second = await startSignIn()
  expect(await first.result).toEqual(CANCELLED)
  for (const { post } of [guessed, first]) await expect(post({})).rejects.toThrow()
  expect(await second.post({})).toBe('200 You’re signed in')
  expect(await second.result).toMatchObject({ ok: true })
})

test('doesn’t open the browser when a sign-in is cancelled immediately', async () => {
  const result = signIn.loginInBrowser(() => {})
  signIn.cancelLogin()
  expect([await result, desktop.opened]).toEqual([CANCELLED, []])
})

test.each(['/auth/me', '/auth/desktop/session'])(
  'cancels a sign-in immediately, even while %s doesn’t respond',
  async (silentPath) => {
    service.respond = ({ path }) => {
      if (path !== silentPath) return { json: { user: { id: 5 } } }
      signIn.cancelLogin()
      return new Promise(() => {})
    }
    const { result, post } = await startSignIn()
    await post({})
    expect(await result).toEqual(CANCELLED)
    expect(signIn.hasSavedSession()).toBe(false)
  },
)

test('keeps the saved session when the service rejects the token of a new sign-in', async () => {
  writeFileSync(desktop.sessionFile, Buffer.from('earlier').reverse())
  service.respond = () => ({ status: 401 })
  const { result, post } = await startSignIn()
  await post({})
  expect(await result).toMatchObject({ ok: false, error: expect.stringContaining('belongs to another') })
  expect(signIn.hasSavedSession()).toBe(true)
})

test.each(['<!doctype html>', '{"user":{"id":'])(
  'the invalid response %s doesn’t sign the merchant in',
  async (text) => {
    service.respond = () => ({ text })
    const { result, post } = await startSignIn()
    await post({})
    expect(await result).toMatchObject({ ok: false, error: expect.stringContaining("Couldn't reach Tessaly") })
    expect(signIn.hasSavedSession()).toBe(false)
  },
)

test('keeps the access token only in memory if the computer has no keychain', async () => {
  desktop.keychain = false
  service.respond = ({ path }) => (path === '/auth/me' ? { json: {} } : 'drop')
  const { result, post } = await startSignIn()
  await post({})
  expect(await result).toEqual({ ok: true, value: { email: '', name: null, id: null } })
  expect(existsSync(desktop.sessionFile)).toBe(false)
  const { loadStoredSession } = await import('./stored-session')
  expect(await loadStoredSession()).toMatchObject({ accessToken: 'browser', refreshToken: null })
  expect(signIn.hasSavedSession()).toBe(false)
})

test.each([
  ['{"a":"x","r":"y"}', 'x', 'y'],
  ['bare', 'bare', null],
  ['{broken', '{broken', null],
])(
  'reads the session file “%s” as the access token “%s” and the refresh token “%s”',
  async (text, accessToken, refreshToken) => {
    writeFileSync(desktop.sessionFile, Buffer.from(text).reverse())
    const { loadStoredSession } = await import('./stored-session')
    expect(await loadStoredSession()).toMatchObject({ accessToken, refreshToken })
  },
)

test('retries saving refreshed tokens a minute after a failed write', async () => {
  const timers = vi.spyOn(globalThis, 'setTimeout')
  const { updateTokens, saveTokens } = await import('./stored-session')
  const session = { accessToken: 'a', refreshToken: 'b', merchant: null }
  await saveTokens(session)
  rmSync(desktop.sessionFile)
  mkdirSync(desktop.sessionFile)
  await updateTokens(session, 'c', 'd')
  rmSync(desktop.sessionFile, { recursive: true })
  const [retrySave] = timers.mock.calls.find(([, ms]) => ms === 60_000) ?? []
  timers.mockRestore()
  retrySave?.()
  await eventually(() => expect(existsSync(desktop.sessionFile)).toBe(true))
  await restart({ keepFolder: true })
  const { loadStoredSession } = await import('./stored-session')
  expect(await loadStoredSession()).toMatchObject({ accessToken: 'c', refreshToken: 'd' })
})

test('signs out even when the token file can’t be deleted', async () => {
  const { result, post } = await startSignIn()
  await post({})
  expect((await result).ok).toBe(true)
  rmSync(desktop.sessionFile)
  mkdirSync(desktop.sessionFile)
  await signIn.logout()
  expect(await signIn.session()).toBeNull()
})

test('signing out takes effect even while tokens are being saved or the merchant is being loaded', async () => {
  const { clearToken, saveTokens } = await import('./stored-session')
  const saving = saveTokens({ accessToken: 'a', refreshToken: 'b', merchant: null })
  clearToken()
  await saving
  expect(existsSync(desktop.sessionFile)).toBe(false)

  await saveTokens({ accessToken: 'a', refreshToken: 'b', merchant: null })
  service.respond = () => {
    clearToken()
    return { json: { user: { email: 'late@shop.test' } } }
  }
  expect(await signIn.session()).toBeNull()
  expect(await signIn.session()).toBeNull()
  expect(service.requestsTo('/auth/me')).toHaveLength(1)
})

test('signs out when the service rejects a refreshed token, but not when the refresh fails temporarily', async () => {
  const { saveTokens } = await import('./stored-session')
  await saveTokens({ accessToken: 'a', refreshToken: 'b', merchant: null })
  service.respond = () => 'drop'
  expect(await signIn.session()).toBeNull()
  service.respond = ({ path }) => ({ status: path === '/auth/me' ? 401 : 500 })
  expect([await signIn.session(), signIn.hasSavedSession()]).toEqual([null, true])
  service.respond = ({ path }) =>
    path === '/auth/me' ? { status: 401 } : { json: { accessToken: 'c', refreshToken: 'd' } }
  expect([await signIn.session(), signIn.hasSavedSession()]).toEqual([null, false])
})
