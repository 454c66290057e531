import { beforeEach, expect, test } from 'vitest'
import { installTestDesktop, startTestService } from '../service/test-service'

const service = await startTestService()
const { clearCatalogCache, getCatalogCache, setCatalogCacheLength } = await import('./product-cache')
const { myStores } = await import('./access')

beforeEach(async () => {
  installTestDesktop()
  service.respond = () => ({ json: { stores: [{ id: 1 }, { id: 2, role: 'VIEWER' }] } })
  await myStores()
  service.calls = []
})

const writes = () => service.calls.filter(({ method }) => method !== 'GET')
const VIEW_ONLY = { ok: false, error: 'You can only view this store, not change it.' }

test('replaces missing or invalid catalogue cache settings with defaults, and rejects unsupported durations', async () => {
  service.respond = () => ({ json: { ttlSeconds: 0, catalogVersion: 42 } })
  const settings = { ttlSeconds: 86_400, maxSeconds: 2_592_000, catalogVersion: '42' }
  expect(await getCatalogCache('2')).toEqual({ ok: true, value: settings })
  expect(await setCatalogCacheLength('nobody', 1800)).toMatchObject({ error: expect.stringContaining('Pick 10 min') })
  expect([await setCatalogCacheLength('2', 600), await clearCatalogCache('2')]).toEqual([VIEW_ONLY, VIEW_ONLY])
  expect(writes()).toEqual([])
  expect(await setCatalogCacheLength('1', 'max')).toEqual({ ok: true, value: settings })
  expect(await clearCatalogCache('1')).toEqual({ ok: true, value: { catalogVersion: '42' } })
  expect(writes().map(({ body }) => body)).toEqual(['{"ttlSeconds":"max"}', '{}'])
})

test('after a gateway timeout, checks whether the new cache TTL was saved, but retries clearing the cache', async () => {
  let ttlSeconds = 86_400
  let version = 1
  const gatewayTimeout = { status: 504, text: 'Gateway Timeout' }
  service.respond = ({ method, path }) => {
    if (method === 'PUT') ttlSeconds = 600
    else if (method === 'POST') version += 1
    const isLost = method === 'PUT' || (path.endsWith('/clear') && version === 2)
    return isLost ? gatewayTimeout : { json: { ttlSeconds, catalogVersion: version } }
  }
  expect(await setCatalogCacheLength('1', 600)).toMatchObject({ ok: true, value: { ttlSeconds: 600 } })
  expect(await clearCatalogCache('1')).toEqual({ ok: true, value: { catalogVersion: '3' } })
})

test('a 404 without an error code means that the catalogue cache isn’t switched on, and any other 404 keeps its message', async () => {
  service.respond = () => ({ status: 404, json: { message: 'Not found' } })
  expect(await getCatalogCache('1')).toMatchObject({ error: expect.stringContaining('not switched on') })
  service.respond = () => ({ status: 404, json: { message: 'Gone.', code: 'NO_STORE' } })
  expect(await getCatalogCache('1')).toEqual({ ok: false, error: 'Tessaly said: Gone.' })
})
