import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { failure, success } from '#shared/result'
import { reloadFailedQueries } from '#window/data'
import { type FakeTessly, installFakeTessly } from '../fake-core/fake-tessly'
import { refreshHealth, useAppHealth } from './health-status'
import { refreshReleaseStatus, useReleaseStatus } from './release-status'
import { refreshTesting, type TestedApp, uploadedFrom, useTestingStatus } from './testing-status'

const apps = [
  { id: 'other', store: { id: 'elsewhere' }, storeId: 'shop' },
  { id: 'app-1', storeId: 'shop', appName: 'Fern', iosBundleIdentifier: 'store.fern', androidPackageName: '' },
]
let responses: Record<string, unknown>
let fake: FakeTessly

beforeEach(() => {
  responses = { '/apps': { data: apps } }
  fake = installFakeTessly({
    'api:call': async (_, path) => (path in responses ? success(await responses[path]) : failure('Request failed')),
  })
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const getRequestedPaths = () => fake.callsOf('api:call').map(([, path]) => path)
async function loadHook<Value>(hook: () => Value) {
  const { result } = renderHook(hook)
  await act(() => new Promise((resolve) => setTimeout(resolve)))
  return result
}

test('the release status says which part of it could not be loaded', async () => {
  responses['/apps/app-1/ota-updates/preview-changes'] = { data: { categories: [{ label: 'Home', changes: [{}] }] } }
  responses['/builds?appId=app-1&status=SUCCESS&limit=5'] = { builds: [{ id: 'b1', status: 'SUCCESS' }] }
  const status = await loadHook(() => useReleaseStatus('shop'))
  expect(status.current).toMatchObject({ appId: 'app-1', ota: { count: 1 }, latestBuild: { id: 'b1' } })
  responses = { '/apps': { data: apps } }
  await act(() => refreshReleaseStatus('shop'))
  expect(status.current).toMatchObject({ detailFailed: true, ota: { count: 0 }, latestBuild: null, buildsFailed: true })
  responses = {}
  await act(() => refreshReleaseStatus('shop'))
  expect(status.current).toBeNull()
  responses = { '/apps': { data: apps } }
  const none = await loadHook(() => useReleaseStatus('new-shop'))
  expect(none.current).toMatchObject({ appId: null, detailFailed: true })
})

test('loads the testing status only for the app’s own platforms, and keeps it if the list of apps can’t be loaded', async () => {
  const path = '/apps/app-1/appstore-status'
  responses[path] = { configured: true, builds: [{}], data: 'beside the builds' }
  const status = await loadHook(() => useTestingStatus('shop'))
  const loadedStatus = status.current
  expect(loadedStatus).toMatchObject({ app: { appName: 'Fern', android: false }, uploaded: { ios: true, any: true } })
  expect(getRequestedPaths()).toEqual(['/apps', path])
  responses = {}
  await act(() => refreshTesting('shop'))
  expect(status.current).toEqual(loadedStatus)
  responses = { '/apps': { data: apps } }
  await act(() => refreshTesting('shop'))
  expect(status.current).toMatchObject({ asc: null, uploaded: { ios: null, any: null } })
  // Cached like a complete status.
  const requestCount = getRequestedPaths().length
  await loadHook(() => useTestingStatus('shop'))
  expect(getRequestedPaths()).toHaveLength(requestCount)
})

test('reloadFailedQueries() also reloads partially loaded statuses', async () => {
  const statuses = await loadHook(() => [useReleaseStatus('shop'), useTestingStatus('shop')])
  expect(statuses.current).toMatchObject([{ detailFailed: true }, { uploaded: { any: null } }])
  responses['/apps/app-1/ota-updates/preview-changes'] = { data: {} }
  responses['/apps/app-1/appstore-status'] = { configured: true, builds: [{}] }
  await act(reloadFailedQueries)
  expect(statuses.current).toMatchObject([{ detailFailed: false }, { uploaded: { any: true } }])
})

test('statuses that load at the same time share one request for the list of apps', async () => {
  responses['/apps/app-1/ios-credentials'] = { data: { connected: false } }
  const all = await loadHook(() => [useAppHealth('shop').value, useReleaseStatus('shop'), useTestingStatus('shop')])
  expect(all.current).toMatchObject([{ health: { problems: [{ id: 'expo' }] } }, { appId: 'app-1' }, { app: {} }])
  expect(getRequestedPaths().filter((path) => path === '/apps')).toHaveLength(1)
  await act(() => refreshHealth('shop'))
  expect(getRequestedPaths().filter((path) => path === '/apps')).toHaveLength(2)
})

test('caches a failed health check, and joins a running one even after a change', async () => {
  responses = {}
  await loadHook(() => useAppHealth('shop'))
  const failed = await loadHook(() => useAppHealth('shop'))
  expect([failed.current.value, getRequestedPaths()]).toEqual([null, ['/apps']])
  let respond = (_: unknown) => {}
  responses['/apps'] = new Promise((resolve) => {
    respond = resolve
  })
  const refreshes = [refreshHealth('shop')]
  await act(async () => {})
  refreshes.push(refreshHealth('shop'))
  respond([])
  await act(() => Promise.all(refreshes))
  expect([failed.current.kind, getRequestedPaths()]).toEqual(['ready', ['/apps', '/apps']])
})

test('caches that a store has no app, instead of requesting the list of apps again', async () => {
  const results = [await loadHook(() => useAppHealth('new-shop')), await loadHook(() => useAppHealth('new-shop'))]
  expect(results.map(({ current }) => current)).toEqual([1, 2].map(() => ({ kind: 'ready', value: null, error: null })))
  expect(getRequestedPaths()).toEqual(['/apps'])
})

const iosOnly: TestedApp = { appId: 'a', appName: null, bundleId: 'x', packageName: null, ios: true, android: false }
const androidOnly: TestedApp = { ...iosOnly, ios: false, android: true }
const both: TestedApp = { ...iosOnly, android: true }

test.each<[string, (boolean | null)[], TestedApp | null, unknown, unknown]>([
  ['a store without an app', [false, false, false], null, { builds: [1] }, {}],
  ['an unreadable App Store status', [null, false, null], iosOnly, null, null],
  ['a missing App Store Connect connection', [false, false, false], iosOnly, { configured: false, builds: [1] }, null],
  ['an empty list of builds in App Store Connect', [false, false, false], iosOnly, { builds: [] }, null],
  ['an App Store status without a list of builds', [null, false, null], iosOnly, {}, null],
  ['an error from Apple without builds', [null, false, null], iosOnly, { builds: [], error: 'Key revoked.' }, null],
  ['an error from Apple with builds', [true, false, true], iosOnly, { builds: [{}], error: 'Agreement due.' }, null],
  [
    'a missing Google Play connection',
    [false, false, false],
    androidOnly,
    null,
    { connected: false, release: { live: true } },
  ],
  ['an unavailable Google Play status', [false, null, null], androidOnly, null, { unavailable: true, release: {} }],
  ['a live release on Google Play', [false, true, true], androidOnly, null, { release: { live: true } }],
  [
    'a build on Google Play and an unknown App Store status',
    [null, true, true],
    both,
    null,
    { release: { testingTracks: [1] } },
  ],
  ['no build on Google Play and an unknown App Store status', [null, false, null], both, null, { release: {} }],
])(
  'for %s, returns whether iPhone, Android and either of them have an uploaded build: %j',
  (_, [ios, android, any], app, ascStatus, journey) => {
    expect(uploadedFrom(app, ascStatus, journey)).toEqual({ ios, android, any })
  },
)
