import { expect, test, vi } from 'vitest'
import { startTestStore } from '../design/test-store'
import { connectAgent } from './test-agent'

const { generateScreenshots } = vi.hoisted(() => ({ generateScreenshots: vi.fn() }))
vi.mock('../../screenshots/run', () => ({ generateScreenshots }))

const store = await startTestStore()

test('create_store_screenshots returns the number of screenshots, or the reason for a failure', async () => {
  store.begin({})
  const job = new AbortController()
  const { call } = await connectAgent({ tab: 'screenshots', signal: job.signal })
  const files = [1, 1, 2, 2].map((index) => ({ index }))
  generateScreenshots.mockResolvedValueOnce({ id: '20261027-100503', captions: 'template', files })
  expect((await call('create_store_screenshots')).value).toMatchObject({
    ok: true,
    runId: '20261027-100503',
    pictures: 4,
    screens: 2,
    headlinesBy: 'template',
  })
  expect(generateScreenshots).toHaveBeenCalledWith('s1', undefined, { signal: job.signal })
  generateScreenshots.mockRejectedValueOnce(new Error('Screenshots are already being made for this store.'))
  expect(await call('create_store_screenshots')).toMatchObject({
    isError: true,
    text: 'Could not make the screenshots: Screenshots are already being made for this store.',
  })

  store.role = 'VIEWER'
  const viewer = await connectAgent({ tab: 'screenshots' })
  expect((await viewer.call('create_store_screenshots')).text).toBe('You can only view this store, not change it.')
  expect(generateScreenshots).toHaveBeenCalledTimes(2)
})
