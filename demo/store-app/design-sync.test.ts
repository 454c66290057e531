import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type DesignSync, type DesignSyncOptions, startDesignSync } from './design-sync'
import type { SavedDesign } from './service'

let savedVersion = 1
let isReachable = true
let renderedVersions: unknown[] = []
let sync: DesignSync | undefined

/** A service that responds after 100 ms, with the version that was saved when the request came. */
const service = {
  newestVersion: () => respond(() => savedVersion),
  design: () => respond((): SavedDesign => ({ version: savedVersion, theme: {} })),
}

async function respond<T>(read: () => T): Promise<T> {
  if (!isReachable) throw new Error('offline')
  const value = read()
  await new Promise((resolve) => setTimeout(resolve, 100))
  return value
}

const startSync = (options: Partial<DesignSyncOptions> = {}) => {
  sync = startDesignSync(service, {
    source: { kind: 'draft' },
    pollMs: 2_000,
    pollIdleMs: 10_000,
    isIdle: () => false,
    show: ({ version }) => renderedVersions.push(version),
    ...options,
  })
  return sync
}

beforeEach(() => {
  vi.useFakeTimers()
  savedVersion = 1
  isReachable = true
  renderedVersions = []
})

afterEach(() => {
  sync?.stop()
  vi.useRealTimers()
})

test('the store app renders each saved design once, at the next poll, and reports the rendered version', async () => {
  const { state } = startSync()
  expect(state()).toMatchObject({ rendered: null, loading: true })
  await vi.advanceTimersByTimeAsync(100)
  expect(state()).toMatchObject({ rendered: 1, server: 1, loading: false, nextPollAt: Date.now() + 2_000 })

  savedVersion = 2
  const savedAt = Date.now()
  await vi.advanceTimersByTimeAsync(2_200)
  expect(state()).toMatchObject({ rendered: 2, server: 2, loading: false })
  expect(state().serverAt).toBeGreaterThanOrEqual(savedAt)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(renderedVersions).toEqual([1, 2])
})

test('checking for changes after a save loads the new design, even if an older request is still running', async () => {
  const { check, state } = startSync({ pollMs: 0, pollIdleMs: 0 })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(state().nextPollAt).toBeNull()

  void check()
  await vi.advanceTimersByTimeAsync(50)
  savedVersion = 2
  const savedAt = Date.now()
  const [first, second] = [check(), check()]
  await vi.advanceTimersByTimeAsync(1_000)
  expect(await first).toMatchObject({ rendered: 2, server: 2, loading: false })
  expect((await second).serverAt).toBeGreaterThanOrEqual(savedAt)
})

test('a page that never polls still gets its first design once the service can be reached', async () => {
  isReachable = false
  const { state } = startSync({ pollMs: 0, pollIdleMs: 0 })
  await vi.advanceTimersByTimeAsync(1_000)
  isReachable = true
  await vi.advanceTimersByTimeAsync(5_000)
  expect(state()).toMatchObject({ rendered: 1, nextPollAt: null })
})

test('the store app polls less often while idle, and keeps the design while the service is unreachable', async () => {
  const { state } = startSync({ isIdle: () => true })
  await vi.advanceTimersByTimeAsync(100)
  expect(state().nextPollAt).toBe(Date.now() + 10_000)

  isReachable = false
  savedVersion = 2
  await vi.advanceTimersByTimeAsync(10_100)
  expect(state()).toMatchObject({ rendered: 1, loading: false })
  isReachable = true
  await vi.advanceTimersByTimeAsync(10_300)
  expect(state().rendered).toBe(2)
})
