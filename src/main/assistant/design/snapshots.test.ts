import { beforeEach, expect, test, vi } from 'vitest'
import type { StoreSummary } from '#shared/account'
import { startTestStore } from './test-store'

const store = await startTestStore()
const { autoSnapshot, createSnapshot, deleteSnapshot, listSnapshots, renameSnapshot, setRetention } = await import(
  './snapshots'
)

const SNAPSHOTS_PATH = '/stores/s1/snapshots'
const UNSUPPORTED_ERROR =
  'Backups are still being switched on for this store. Your design is safe; try again in a little while.'
const stores = () => [{ id: 's1', role: store.role } as StoreSummary]

beforeEach(() => store.begin({}))

test('lists snapshots newest first, omits those without an id, and replaces missing or invalid fields with defaults', async () => {
  const snapshots = [
    { id: 'old', kind: 'weekly', note: '', sizeBytes: '12' },
    { name: 'without an id' },
    { id: 7, name: 'Sale', kind: 'auto-ota', createdAt: '2026-01-02T00:00:00.000Z', sizeBytes: 12, note: 'n' },
  ]
  store.overrides[`GET ${SNAPSHOTS_PATH}`] = { json: { snapshots, retention: { enabled: false, days: 45 } } }
  store.role = 'VIEWER'
  expect(await listSnapshots('s1', stores)).toEqual({
    ok: true,
    value: {
      snapshots: [
        { id: '7', name: 'Sale', kind: 'auto-ota', createdAt: '2026-01-02T00:00:00.000Z', sizeBytes: 12, note: 'n' },
        {
          id: 'old',
          name: 'Backup',
          kind: 'manual',
          createdAt: '1970-01-01T00:00:00.000Z',
          sizeBytes: null,
          note: null,
        },
      ],
      retention: { enabled: false, days: 30, includeManual: false },
    },
  })
})

test('distinguishes a service that doesn’t support snapshots yet from a deleted snapshot', async () => {
  expect(await listSnapshots('s1', stores)).toEqual({ ok: true, value: { snapshots: [], retention: null } })
  expect(await createSnapshot('s1', {}, stores)).toEqual({ ok: false, error: UNSUPPORTED_ERROR })
  store.overrides[`DELETE ${SNAPSHOTS_PATH}/a`] = { status: 404, json: { error: 'It is gone.', code: 'GONE' } }
  expect(await deleteSnapshot('s1', 'a', stores)).toEqual({ ok: false, error: 'Tessaly said: It is gone.' })
})

test('trims strings in snapshot requests, omits empty or invalid fields, and replaces an invalid kind with “manual”', async () => {
  store.overrides[`POST ${SNAPSHOTS_PATH}`] = { json: { snapshot: { id: 'a' } } }
  store.overrides['PUT /stores/s1/snapshot-settings'] = { json: { retention: {} } }
  await createSnapshot('s1', { kind: 'auto-ota' as never, name: '  Before   the sale  ', note: ' ' }, stores)
  await createSnapshot('s1', { kind: 'auto-ai', name: ' ', note: ` ${'n'.repeat(400)}` }, stores)
  await setRetention('s1', { enabled: 'yes', days: 90 }, stores)
  expect(store.bodies()).toEqual([
    { kind: 'manual', name: 'Before the sale' },
    { kind: 'auto-ai', note: 'n'.repeat(300) },
    { days: 90 },
  ])
})

test.each([
  ['failed', false],
  ['succeeded', true],
])(
  'if the response to a snapshot change is inconclusive, reloads the snapshots and detects that the change %s',
  async (_outcome, isMade) => {
    const outage = { text: '<html>' }
    const snapshots = isMade ? [{ id: 'a', name: 'Sale' }] : [{ id: 'a' }, { id: 'b' }]
    store.overrides = {
      [`GET ${SNAPSHOTS_PATH}`]: { json: { snapshots, retention: { days: isMade ? 90 : 30 } } },
      [`PATCH ${SNAPSHOTS_PATH}/a`]: outage,
      [`DELETE ${SNAPSHOTS_PATH}/b`]: outage,
      'PUT /stores/s1/snapshot-settings': outage,
    }
    const results = await Promise.all([
      renameSnapshot('s1', 'a', 'Sale', stores),
      deleteSnapshot('s1', 'b', stores),
      setRetention('s1', { days: 90 }, stores),
    ])
    expect(results.map(({ ok }) => ok)).toEqual([isMade, isMade, isMade])
  },
)

test('rejects invalid snapshot changes, and a viewer’s attempt to create a snapshot, without sending a request', async () => {
  const refusals = [
    await renameSnapshot('s1', 'a', '  ', stores),
    await renameSnapshot('s1', 'a/b', 'Sale', stores),
    await deleteSnapshot('s1', 'a'.repeat(65), stores),
    await setRetention('s1', { days: '30' }, stores),
    await createSnapshot('s1', {}, () => [{ id: 's1', role: 'VIEWER' } as StoreSummary]),
  ]
  expect(refusals.map((result) => !result.ok && result.error)).toEqual([
    'Give the backup a name.',
    'That backup was not found.',
    'That backup was not found.',
    'Pick 1 week, 2 weeks, 1 month, 2 months, 3 months or 6 months.',
    'You can only view this store, not change it.',
  ])
  expect(store.calls()).toEqual([])
})

test('when an automatic snapshot fails or times out, logs the reason instead of rejecting', async () => {
  const log = vi.spyOn(console, 'info').mockImplementation(() => {})
  await autoSnapshot('s1', stores)
  store.overrides[`POST ${SNAPSHOTS_PATH}`] = new Promise(() => {})
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const lateSnapshot = autoSnapshot('s1', stores)
  await vi.advanceTimersByTimeAsync(4_000)
  vi.useRealTimers()
  await lateSnapshot
  expect(log.mock.calls).toEqual([
    [`[snapshots] auto backup skipped: ${UNSUPPORTED_ERROR}`],
    ['[snapshots] auto backup skipped: timed out'],
  ])
  log.mockRestore()
})
