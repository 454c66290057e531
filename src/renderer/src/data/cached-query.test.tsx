import { act, cleanup, render, renderHook } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import {
  clearQueryCache,
  createCachedQuery,
  type QueryState,
  reloadFailedQueries,
  useCachedQuery,
} from './cached-query'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  cleanup()
  clearQueryCache()
  vi.useRealTimers()
})

const advanceMs = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

/** Each load stays pending until the test resolves it. */
function createPendingLoads() {
  const pendingLoads: { id: string; resolve: (value: string) => void; reject: (reason: string) => void }[] = []
  const load = vi.fn(
    (id: string) =>
      new Promise<string>((resolve, reject) => {
        pendingLoads.push({ id, resolve, reject: (reason) => reject(new Error(reason)) })
      }),
  )
  return { load, pendingLoads }
}

test('concurrent reads share one load, and later reads use the cached value until `freshMs` has passed', async () => {
  const load = vi.fn(async (id: string) => `${id} ${load.mock.calls.length}`)
  const query = createCachedQuery(load, { freshMs: 30_000 })
  expect(await Promise.all([query.read('a'), query.read('a')])).toEqual(['a 1', 'a 1'])
  vi.advanceTimersByTime(29_999)
  expect(await query.read('a')).toBe('a 1')
  vi.advanceTimersByTime(1)
  expect(await query.read('a')).toBe('a 2')
})

test('keeps the last value when a reload fails, and clears the error once a reload succeeds', async () => {
  const responses = [new Error('offline'), 'good', new Error('busy'), 'better']
  const query = createCachedQuery(
    async () => {
      const response = responses.shift()
      if (response instanceof Error) throw response
      return response
    },
    { freshMs: 30_000 },
  )
  const states: QueryState<unknown>[] = []
  const CachedValue = () => {
    states.push(useCachedQuery(query, 'a'))
    return null
  }
  render(<CachedValue />)
  await advanceMs(1)
  while (responses.length > 0) {
    query.refresh('a')
    await advanceMs(1)
  }
  expect(states).toMatchObject([
    { kind: 'loading', value: null, error: null },
    { kind: 'failed', value: null, error: 'offline' },
    { kind: 'ready', value: 'good', error: null },
    { kind: 'ready', value: 'good', error: 'busy' },
    { kind: 'ready', value: 'better', error: null },
  ])
})

test('ignores the response to a request that was sent before the last change of refreshKey', async () => {
  const { load, pendingLoads } = createPendingLoads()
  const query = createCachedQuery(load)
  const CachedValue = ({ refreshKey }: { refreshKey: number }) =>
    useCachedQuery(query, 'a', { refreshKey }).value ?? 'nothing'
  const twoValues = (refreshKey: number) => [
    <CachedValue key="one" refreshKey={refreshKey} />,
    <CachedValue key="two" refreshKey={refreshKey} />,
  ]
  const view = render(twoValues(0))
  await advanceMs(1)
  view.rerender(twoValues(1))
  await advanceMs(1)
  expect(load).toHaveBeenCalledTimes(2)
  pendingLoads[1]?.resolve('new')
  await advanceMs(1)
  pendingLoads[0]?.resolve('old')
  await advanceMs(1)
  expect(view.container.textContent).toBe('newnew')
  view.rerender(twoValues(2))
  await advanceMs(1)
  view.rerender(twoValues(3))
  await advanceMs(1)
  pendingLoads[2]?.resolve('newer')
  await advanceMs(1)
  expect(view.container.textContent).toBe('newnew')
  pendingLoads[3]?.resolve('newest')
  await advanceMs(1)
  expect([view.container.textContent, load.mock.calls.length]).toEqual(['newestnewest', 4])
})

test('refresh() also marks a response in flight as outdated if no component shows the value any more', async () => {
  const { load, pendingLoads } = createPendingLoads()
  const query = createCachedQuery(load, { freshMs: 30_000 })
  const CachedValue = () => useCachedQuery(query, 'a').value ?? 'nothing'
  const view = render(<CachedValue />)
  await advanceMs(1)
  view.unmount()
  void query.refresh('a')
  pendingLoads[0]?.resolve('old')
  await advanceMs(1)
  const { container } = render(<CachedValue />)
  await advanceMs(1)
  pendingLoads[1]?.resolve('new')
  await advanceMs(1)
  expect(container.textContent).toBe('new')
})

test('by default, drops the value when its component is unmounted, and never retries; `dropsOnReload` also drops it before each reload', async () => {
  const { load, pendingLoads } = createPendingLoads()
  const query = createCachedQuery(load, { dropsOnReload: true })
  const CachedValue = ({ refreshKey }: { refreshKey: number }) =>
    useCachedQuery(query, 'a', { refreshKey }).value ?? 'nothing'
  const view = render(<CachedValue refreshKey={1} />)
  await advanceMs(1)
  expect(load).toHaveBeenCalledTimes(1)
  pendingLoads[0]?.resolve('first')
  await advanceMs(1)
  expect(view.container.textContent).toBe('first')
  view.rerender(<CachedValue refreshKey={2} />)
  await advanceMs(1)
  expect(view.container.textContent).toBe('nothing')
  pendingLoads[1]?.reject('offline')
  await advanceMs(1)
  window.dispatchEvent(new Event('focus'))
  await act(reloadFailedQueries)
  expect(load).toHaveBeenCalledTimes(2)
  view.rerender(<CachedValue refreshKey={3} />)
  await advanceMs(1)
  pendingLoads[2]?.resolve('third')
  await advanceMs(1)
  expect(view.container.textContent).toBe('third')
  view.unmount()
  await advanceMs(1_000)
  // The response to a change may arrive after the page was closed.
  query.put('a', 'late')
  expect(render(<CachedValue refreshKey={0} />).container.textContent).toBe('nothing')
})

test('useCachedQuery() reloads the value for its id at the given interval, and loads nothing without an id', async () => {
  const load = vi.fn(async (id: string) => `${id} ${load.mock.calls.length}`)
  const query = createCachedQuery(load, { freshMs: 30_000 })
  const everyMs = ({ value }: QueryState<string>) => (value === 'a 4' ? null : 60_000)
  const CachedValue = ({ id }: { id: string | null }) => useCachedQuery(query, id, { everyMs }).value ?? 'nothing'
  const view = render(<CachedValue id="a" />)
  const getTexts = async (action: () => void, ms = 1) => {
    action()
    const immediateText = view.container.textContent
    await advanceMs(ms)
    return [immediateText, view.container.textContent]
  }
  expect(await getTexts(() => {})).toEqual(['nothing', 'a 1'])
  expect(await getTexts(() => view.rerender(<CachedValue id="b" />))).toEqual(['nothing', 'b 2'])
  expect(await getTexts(() => view.rerender(<CachedValue id="a" />))).toEqual(['a 1', 'a 1'])
  expect(await getTexts(() => {}, 60_000)).toEqual(['a 1', 'a 3'])
  expect(await getTexts(() => {}, 60_000)).toEqual(['a 3', 'a 4'])
  expect(await getTexts(() => {}, 120_000)).toEqual(['a 4', 'a 4'])
  expect(await getTexts(() => view.rerender(<CachedValue id={null} />), 120_000)).toEqual(['nothing', 'nothing'])
  expect(load).toHaveBeenCalledTimes(4)
})

test('when the window regains focus, reloads failed values, with one request shared by all components', async () => {
  const load = vi.fn(async () => {
    if (load.mock.calls.length < 3) throw new Error('Not now.')
    return 'loaded'
  })
  const query = createCachedQuery(load, { freshMs: 0 })
  const { result } = renderHook(() => [useCachedQuery(query, 'a'), useCachedQuery(query, 'a')])
  await advanceMs(0)
  for (const [focusCount, value] of [null, null, 'loaded', 'loaded'].entries()) {
    expect([result.current[0]?.value, load.mock.calls.length]).toEqual([value, Math.min(focusCount + 1, 3)])
    act(() => void window.dispatchEvent(new Event('focus')))
    await advanceMs(0)
  }
})

test('clearQueryCache() drops a pending response, so that the next merchant never sees it', async () => {
  const { load, pendingLoads } = createPendingLoads()
  const query = createCachedQuery(load)
  const earlyRead = query.read('a').catch(() => 'dropped')
  await advanceMs(1)
  clearQueryCache()
  pendingLoads[0]?.resolve('of the merchant before')
  expect(await earlyRead).toBe('dropped')
  const response = query.read('a')
  pendingLoads[1]?.resolve('of the merchant now')
  expect(await response).toBe('of the merchant now')
})
