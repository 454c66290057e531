import { beforeEach, expect, test, vi } from 'vitest'
import { installTestDesktop, startTestService } from './test-service'

const service = await startTestService()
const { windowCall } = await import('./window-call')

beforeEach(() => {
  installTestDesktop()
  service.calls = []
})

const ID = '0f8fad5b-d9cb-469f-a165-70867728950e'

for (const [method, path, allowed] of [
  ['get', '/apps?limit=5', true],
  ['GET', `/apps/${ID}/build-readiness?fresh=1`, true],
  ['GET', `/apps/${ID}/builds`, false],
  ['GET', `/apps/${ID.toUpperCase()}`, false],
  ['GET', `/x/apps/${ID}`, false],
  ['GET', `/submissions/app/${ID}?a=b`, true],
  ['GET', `/submissions/${ID}?a=b`, false],
  ['GET', '/apps?a#b', false],
  ['POST', `/apps/${ID}/testflight/builds/1.2_3/export-compliance`, true],
  ['POST', `/apps/${ID}/testflight/builds/../export-compliance`, false],
  ['POST', `/apps/${ID}/testflight/builds/./export-compliance`, false],
  ['POST', `/push-notifications/${ID}/email/send`, true],
  ['PUT', `/push-notifications/${ID}/email`, false],
  ['PATCH', `/notifications/${ID}/read`, true],
  ['DELETE', `/stores/${ID}/collaborators/a-b`, true],
] as [string, string, boolean][]) {
  test(`${allowed ? 'forwards' : 'rejects'} the window’s request ${method} ${path}`, async () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
    service.respond = () => ({ json: { fine: true } })
    const result = await windowCall(method, path, method === 'PATCH' ? undefined : { a: 1 })
    expect(result).toEqual(
      allowed ? { ok: true, value: { fine: true } } : { ok: false, error: 'This is not available in the app.' },
    )
    expect([service.calls.length, warn.mock.calls.length]).toEqual(allowed ? [1, 0] : [0, 1])
    const body = { POST: '{"a":1}', PATCH: '{}' }[method] ?? ''
    if (allowed) expect(service.calls[0]?.body).toBe(body)
    warn.mockRestore()
  })
}

test('falls back to a generic error message if a server error has none', async () => {
  service.respond = () => ({ status: 502, text: '<h1>Bad gateway</h1>' })
  expect(await windowCall('GET', '/apps')).toMatchObject({ error: 'Request failed (502)' })
  service.respond = () => ({ status: 502, json: { error: 'Apple is away.' } })
  expect(await windowCall('GET', '/apps')).toMatchObject({ error: 'Apple is away.' })
})

test('returns the service’s error code, and marks a change whose outcome is unknown', async () => {
  service.respond = () => ({ status: 409, json: { error: 'Under way.', code: 'BUSY' } })
  expect(await windowCall('POST', '/builds/trigger')).toEqual({ ok: false, error: 'Under way.', code: 'BUSY' })
  service.respond = () => 'drop'
  expect(await windowCall('POST', '/builds/trigger')).toMatchObject({
    ok: false,
    code: 'NETWORK',
    unknownOutcome: 'at work',
  })
})
