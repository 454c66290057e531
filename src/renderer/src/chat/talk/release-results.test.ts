import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { failure, success } from '#shared/result'
import { installFakeTessly } from '../../fake-core/fake-tessly'
import { advanceTime } from '../../fake-core/hand'
import { type ReleaseResultItem, watchReleases } from './release-results'

let updates: object[] | null
let submissions: object[] | null
let results: ReleaseResultItem[]
let stop = () => {}

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  updates = []
  submissions = []
  results = []
  installFakeTessly({
    'api:call': (_, path) => {
      if (path === '/apps') return success({ data: [{ id: 'a', store: { id: '1' } }] })
      if (path === '/apps/a/ota-updates?limit=5')
        return updates ? success({ data: updates }) : failure('The service is down.')
      return submissions ? success({ data: { submissions } }) : failure('The service is down.')
    },
  })
})

afterEach(() => {
  stop()
  vi.useRealTimers()
})

async function watch() {
  stop()
  stop = watchReleases('1', (result) => results.push(result))
  await advanceTime(0)
}

test('reports each release result once, and ignores results from before the first complete check', async () => {
  updates = [{ id: 1, status: 'PUBLISHED' }]
  submissions = null
  await watch()
  // The second update finishes while the first poll is still incomplete.
  updates = [{ id: 2, status: 'FAILED' }, ...updates]
  submissions = [{ id: 's', status: 'SUBMITTING' }]
  await advanceTime(45)
  expect(results).toEqual([])
  updates = [{ id: 3, status: 'success', message: 'Spring' }]
  const build = { versionName: '2.1', versionCode: 7 }
  submissions = [
    { id: 's', status: 'REJECTED', platform: 'IOS', errorMessage: ' No privacy policy. ', build },
    { id: 'lower', status: 'submitted' },
  ]
  await advanceTime(45)
  await advanceTime(45)
  expect(results).toEqual([
    { kind: 'ota', ok: true, message: 'Spring', reason: '' },
    {
      kind: 'submission',
      ok: false,
      platform: 'IOS',
      version: '2.1 (7)',
      reason: 'No privacy policy.',
      submissionId: 's',
    },
  ])
  await watch()
  await advanceTime(45)
  expect(results.length).toBe(2)
})

test('doesn’t report updates that finished before the list of updates could first be loaded', async () => {
  updates = null
  await watch()
  updates = [{ id: 1, status: 'PUBLISHED' }]
  await advanceTime(45)
  expect(results).toEqual([])
  updates = [{ id: 2, status: 'PUBLISHED' }, ...updates]
  await advanceTime(45)
  expect(results).toHaveLength(1)
})

test('ignores a response that arrives after watchReleases() has been stopped', async () => {
  await watch()
  submissions = [{ id: 's', status: 'SUBMITTED' }]
  vi.advanceTimersByTime(45_000)
  stop()
  await advanceTime(90)
  expect(results).toEqual([])
})
