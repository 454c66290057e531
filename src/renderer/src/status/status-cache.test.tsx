import { act, cleanup, render } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createStatusCache, type StatusCache, useStatus } from './status-cache'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

/** Answers each load with the next value; an error makes the load fail. */
function loaderOf(...answers: (string | null | Error)[]) {
  return vi.fn(async () => {
    const answer = answers.shift() ?? null
    if (answer instanceof Error) throw answer
    return answer
  })
}

test('readers of a store share one load, a fresh one too, and the value lasts for its time to live', async () => {
  const load = loaderOf('first', 'second')
  const cache = createStatusCache(load, { ttlMs: 30_000, onFailure: 'forget' })
  expect(await Promise.all([cache.read('a'), cache.read('a', true), cache.read('a')])).toEqual(Array(3).fill('first'))
  vi.advanceTimersByTime(29_999)
  expect(await cache.read('a')).toBe('first')
  expect(load).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(1)
  expect(await cache.read('a')).toBe('second')
})

test('a failed load is remembered as no value, or keeps the last good one and is tried again', async () => {
  const failing = () => loaderOf('good', new Error('offline'), 'better')
  const forgetful = createStatusCache(failing(), { ttlMs: 30_000, onFailure: 'forget' })
  const keeping = createStatusCache(failing(), { ttlMs: 30_000, onFailure: 'keep' })
  const readThrice = async (cache: StatusCache<string>) => [
    await cache.read('a'),
    await cache.read('a', true),
    await cache.read('a'),
  ]
  expect(await readThrice(forgetful)).toEqual(['good', null, null])
  expect(await readThrice(keeping)).toEqual(['good', 'good', 'better'])
})

test('a listener that reads again finds the new value and may start the next load', async () => {
  const cache = createStatusCache(loaderOf('first', 'second'), { ttlMs: 30_000, onFailure: 'forget' })
  const seen: (string | null)[] = []
  const stop = cache.subscribe(() => {
    stop()
    seen.push(cache.cached('a'))
    void cache.read('a', true)
  })
  await cache.read('a')
  await vi.advanceTimersByTimeAsync(0)
  expect([...seen, cache.cached('a')]).toEqual(['first', 'second'])
})

test('a component shows its own store and reads again with the nonce and the timer', async () => {
  const load = vi.fn(async (storeId: string) => `${storeId} ${load.mock.calls.length}`)
  const cache = createStatusCache(load, { ttlMs: 30_000, onFailure: 'forget' })
  const Shown = ({ storeId, nonce = 0 }: { storeId: string | null; nonce?: number }) =>
    useStatus(cache, storeId, { nonce, everyMs: 60_000 }) ?? 'nothing'
  const view = render(<Shown storeId="a" />)
  const shown = async (step: () => void, ms = 0) => {
    step()
    const atOnce = view.container.textContent
    await act(() => vi.advanceTimersByTimeAsync(ms))
    return [atOnce, view.container.textContent]
  }
  expect(await shown(() => {})).toEqual(['nothing', 'a 1'])
  expect(await shown(() => view.rerender(<Shown storeId="b" />))).toEqual(['nothing', 'b 2'])
  expect(await shown(() => view.rerender(<Shown storeId="a" />))).toEqual(['a 1', 'a 1'])
  expect(await shown(() => view.rerender(<Shown storeId="a" nonce={1} />))).toEqual(['a 1', 'a 3'])
  expect(await shown(() => {}, 60_000)).toEqual(['a 3', 'a 4'])
  expect(await shown(() => view.rerender(<Shown storeId={null} />), 120_000)).toEqual(['nothing', 'nothing'])
  expect(load).toHaveBeenCalledTimes(4)
})
