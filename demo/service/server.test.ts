import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { type DemoService, startDemoService } from './server'
import { FERN_AND_LOOM, OTTERLING } from './stores'

let stateFolder: string
let service: DemoService

beforeEach(async () => {
  stateFolder = mkdtempSync(join(tmpdir(), 'demo-'))
  service = await startDemoService({ port: 0, stateFolder })
})

afterEach(async () => {
  await service.stop()
  rmSync(stateFolder, { recursive: true })
})

async function call(method: string, path: string, options: { token?: string; body?: unknown } = {}) {
  const answer = await fetch(`${service.url}/api${path}`, {
    method,
    headers: { 'Content-Type': 'application/json', ...(options.token && { Authorization: `Bearer ${options.token}` }) },
    body: options.body === undefined ? undefined : JSON.stringify(options.body),
  })
  return { status: answer.status, ...(await answer.json().catch(() => ({ notJson: true }))) }
}

/** The token that the sign-in page would post to the application. */
async function browserToken(): Promise<string> {
  const page = await (await fetch(`${service.url}/desktop-auth?port=50000&state=abc&code=1`)).text()
  return /name="token" value="([^"]+)"/.exec(page)?.[1] ?? ''
}

const signIn = async () => call('POST', '/auth/desktop/session', { token: await browserToken() })

test('a sign-in lasts over refreshes and a restart, and a refresh token that comes twice ends it', async () => {
  const { accessToken, refreshToken } = await signIn()
  expect(await call('GET', '/auth/me', { token: accessToken })).toMatchObject({ user: { firstName: 'Maya' } })

  const next = await call('POST', '/auth/desktop/refresh', { body: { refreshToken } })
  expect((await call('GET', '/auth/me', { token: accessToken })).status).toBe(401)
  await service.stop()
  service = await startDemoService({ port: 0, stateFolder })
  expect((await call('GET', '/auth/me', { token: next.accessToken })).status).toBe(200)

  expect((await call('POST', '/auth/desktop/refresh', { body: { refreshToken } })).status).toBe(401)
  expect((await call('GET', '/auth/me', { token: next.accessToken })).status).toBe(401)
})

test('refuses as a real service does', async () => {
  const { accessToken: token } = await signIn()
  const rows = [
    [await call('GET', '/stores'), 401, 'UNAUTHORIZED'],
    [await call('GET', '/not-there-yet', { token }), 404, undefined],
    [await call('GET', '/stores/unknown/theme', { token }), 404, 'STORE_NOT_FOUND'],
    [await call('PUT', `/stores/${OTTERLING}/theme`, { token, body: { theme: {} } }), 403, 'VIEW_ONLY'],
    [await call('PUT', `/stores/${FERN_AND_LOOM}/theme`, { token, body: { theme: [] } }), 400, 'INVALID_THEME'],
  ] as const
  for (const [answer, status, code] of rows) {
    expect(answer).toMatchObject({ status, error: expect.stringMatching(/\w.*\.$/) })
    expect(answer.code).toBe(code)
  }
})

test('misbehaves for as many requests as asked, and counts what arrives', async () => {
  const { accessToken: token } = await signIn()
  const path = `/stores/${FERN_AND_LOOM}/theme`
  const save = (name: string) => call('PUT', path, { token, body: { theme: { name } } })

  service.misbehave({ act: 'drop', method: 'PUT', path: '/api/stores/*/theme' })
  await expect(save('lost')).rejects.toThrow()
  expect((await call('GET', path, { token })).theme.name).toBeUndefined()

  service.misbehave({ act: 'drop-answer', method: 'PUT' })
  await expect(save('kept')).rejects.toThrow()
  expect((await call('GET', path, { token })).theme).toEqual({ name: 'kept' })

  service.misbehave({ act: 'html', times: 2 })
  expect(await call('GET', path, { token })).toEqual({ status: 200, notJson: true })
  service.misbehave({ act: 'status', status: 413 })
  expect((await save('large')).notJson).toBe(true)
  expect((await save('large')).status).toBe(413)
  expect(service.requests({ method: 'PUT', path: '/api/stores/*/theme' })).toHaveLength(4)
})
