import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { StoreSummary } from '#shared/account'
import { ERROR_MESSAGES } from '#shared/error-messages'
import { failure, type Result, success } from '#shared/result'
import { createCachedQuery, fetchFromService, SINGLETON_ID, unwrapResult, useCachedQuery } from '#window/data'
import { DEMO_STORES } from '../fake-core/demo-responses'
import { type FakeTessly, installFakeTessly } from '../fake-core/fake-tessly'
import { advanceTime } from '../fake-core/hand'
import { markMerchantChanged, reloadStores, useCurrentStoreId, useStores } from './store-context'

const [first, second] = DEMO_STORES as [StoreSummary, StoreSummary]
const added: StoreSummary = { ...first, id: '3', name: 'New store' }

let fake: FakeTessly
let list: Result<StoreSummary[]> | Promise<never>

beforeEach(() => {
  localStorage.clear()
  list = success([first, second])
  fake = installFakeTessly({ 'stores:list': () => list, 'api:call': () => success([]) })
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

async function page() {
  const { result } = renderHook(useStores)
  await act(async () => {})
  return result
}

test('keeps a newly added store selected while the sidebar still has the old store list', async () => {
  const sidebar = await page()
  const designPage = await page()
  expect(sidebar.current.storeId).toBe(first.id)

  list = success([first, second, added])
  await act(async () => {
    designPage.current.choose(added.id)
    designPage.current.reload()
  })
  expect([sidebar.current.store?.name, designPage.current.store?.name]).toEqual(['New store', 'New store'])
})

test('falls back to the first store only if the selected store is also missing from the reloaded store list', async () => {
  const sidebar = await page()
  await act(async () => sidebar.current.choose('gone'))
  expect([sidebar.current.storeId, localStorage.getItem('tsl_ai_store')]).toEqual([first.id, first.id])
  expect(fake.callsOf('stores:list')).toHaveLength(2)

  // The store exists again, but the cached list is older and doesn't include it.
  list = success([first, second, { ...added, id: 'gone' }])
  await act(async () => sidebar.current.choose('gone'))
  expect(sidebar.current.storeId).toBe('gone')
})

test('keeps the selected store and the previously loaded store list when the stores can’t be loaded', async () => {
  localStorage.setItem('tsl_ai_store', second.id)
  list = failure('Couldn’t reach Tessaly.')
  const stores = await page()
  expect(stores.current).toMatchObject({ stores: [], error: 'Couldn’t reach Tessaly.', storeId: null })
  expect(localStorage.getItem('tsl_ai_store')).toBe(second.id)

  list = success([first, second])
  await act(() => reloadStores())
  expect(stores.current).toMatchObject({ error: null, storeId: second.id })
  list = failure('Couldn’t reach Tessaly.')
  await act(() => reloadStores())
  expect(stores.current).toMatchObject({ error: 'Couldn’t reach Tessaly.', storeId: second.id, store: second })
})

test('uses the last selected store for the chat until the stores have loaded, unless another merchant has signed in', async () => {
  localStorage.setItem('tsl_ai_store', second.id)
  list = new Promise<never>(() => {})
  expect((await page()).current.chatStoreId).toBe(second.id)
  markMerchantChanged()
  expect((await page()).current.chatStoreId).toBeNull()
  expect(renderHook(useCurrentStoreId).result.current[0]).toBeNull()
})

test('reloads all failed data on the page once the store list can be loaded again', async () => {
  vi.useFakeTimers()
  list = failure('Couldn’t reach Tessaly.')
  const pictures = createCachedQuery(async () => unwrapResult(await list).length)
  const result = renderHook(() => useCachedQuery(pictures, SINGLETON_ID)).result
  const stores = await page()
  expect(result.current.error).toBe('Couldn’t reach Tessaly.')
  list = success([first])
  await advanceTime(15)
  expect(stores.current).toMatchObject({ error: null, stores: [first] })
  expect(result.current).toMatchObject({ error: null, value: 1 })
  expect(fake.callsOf('stores:list')).toHaveLength(2)
})

test('refreshing the store list times out after 15 seconds', async () => {
  await page()
  vi.useFakeTimers()
  list = new Promise<never>(() => {})
  const finished = vi.fn()
  void reloadStores().then(finished)
  await vi.advanceTimersByTimeAsync(14_999)
  expect(finished).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(finished).toHaveBeenCalled()
})

test('reloads the store list when any request shows that the service is unreachable, or reachable again', async () => {
  const stores = await page()
  await page()
  const pictures = createCachedQuery(async () => unwrapResult(failure(ERROR_MESSAGES.unreachable)))
  list = failure(ERROR_MESSAGES.unreachable)
  await act(async () => void renderHook(() => useCachedQuery(pictures, SINGLETON_ID)))
  expect(stores.current).toMatchObject({ error: ERROR_MESSAGES.unreachable, store: first })
  // One request for each page that was opened, and one that both pages share.
  expect(fake.callsOf('stores:list')).toHaveLength(3)

  list = success([first])
  await act(async () => void fetchFromService('/apps'))
  expect(stores.current.error).toBeNull()
  await act(async () => void fetchFromService('/apps'))
  expect(fake.callsOf('stores:list')).toHaveLength(4)
})

test('reloads the store list when the window regains the focus, since stores are also added and removed in the browser', async () => {
  list = success([])
  const stores = await page()
  for (const current of [[first], [first, second], [second]]) {
    list = success(current)
    await act(async () => void window.dispatchEvent(new Event('focus')))
    expect(stores.current.stores).toEqual(current)
  }
  expect(stores.current.storeId).toBe(second.id)
})
