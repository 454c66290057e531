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
let listResponse: Result<StoreSummary[]> | Promise<never>

beforeEach(() => {
  localStorage.clear()
  listResponse = success([first, second])
  fake = installFakeTessly({ 'stores:list': () => listResponse, 'api:call': () => success([]) })
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

async function renderStores() {
  const { result } = renderHook(useStores)
  await act(async () => {})
  return result
}

test('keeps a newly added store selected while the sidebar still has the old store list', async () => {
  const sidebar = await renderStores()
  const designPage = await renderStores()
  expect(sidebar.current.storeId).toBe(first.id)

  listResponse = success([first, second, added])
  await act(async () => {
    designPage.current.choose(added.id)
    designPage.current.reload()
  })
  expect([sidebar.current.store?.name, designPage.current.store?.name]).toEqual(['New store', 'New store'])
})

test('falls back to the first store only if the selected store is also missing from the reloaded store list', async () => {
  const sidebar = await renderStores()
  await act(async () => sidebar.current.choose('gone'))
  expect([sidebar.current.storeId, localStorage.getItem('tsl_ai_store')]).toEqual([first.id, first.id])
  expect(fake.callsOf('stores:list')).toHaveLength(2)

  // The store exists again, but the cached list is older and doesn't include it.
  listResponse = success([first, second, { ...added, id: 'gone' }])
  await act(async () => sidebar.current.choose('gone'))
  expect(sidebar.current.storeId).toBe('gone')
})

test('keeps the selected store and the previously loaded store list when the stores can’t be loaded', async () => {
  localStorage.setItem('tsl_ai_store', second.id)
  listResponse = failure('Couldn’t reach Tessaly.')
  const stores = await renderStores()
  expect(stores.current).toMatchObject({ stores: [], error: 'Couldn’t reach Tessaly.', storeId: null })
  expect(localStorage.getItem('tsl_ai_store')).toBe(second.id)

  listResponse = success([first, second])
  await act(() => reloadStores())
  expect(stores.current).toMatchObject({ error: null, storeId: second.id })
  listResponse = failure('Couldn’t reach Tessaly.')
  await act(() => reloadStores())
  expect(stores.current).toMatchObject({ error: 'Couldn’t reach Tessaly.', storeId: second.id, store: second })
})

test('uses the last selected store for the chat until the stores have loaded, unless another merchant has signed in', async () => {
  localStorage.setItem('tsl_ai_store', second.id)
  listResponse = new Promise<never>(() => {})
  expect((await renderStores()).current.chatStoreId).toBe(second.id)
  markMerchantChanged()
  expect((await renderStores()).current.chatStoreId).toBeNull()
  expect(renderHook(useCurrentStoreId).result.current[0]).toBeNull()
})

test('reloads all failed data on the page once the store list can be loaded again', async () => {
  vi.useFakeTimers()
  listResponse = failure('Couldn’t reach Tessaly.')
  const pictures = createCachedQuery(async () => unwrapResult(await listResponse).length, { freshMs: 0 })
  const result = renderHook(() => useCachedQuery(pictures, SINGLETON_ID)).result
  const stores = await renderStores()
  expect(result.current.error).toBe('Couldn’t reach Tessaly.')
  listResponse = success([first])
  await advanceTime(15)
  expect(stores.current).toMatchObject({ error: null, stores: [first] })
  expect(result.current).toMatchObject({ error: null, value: 1 })
  expect(fake.callsOf('stores:list')).toHaveLength(2)
})

test('refreshing the store list times out after 15 seconds', async () => {
  await renderStores()
  // The list that the page has just loaded is announced in a later task.
  await new Promise((resolve) => setTimeout(resolve, 5))
  vi.useFakeTimers()
  listResponse = new Promise<never>(() => {})
  const finished = vi.fn()
  void reloadStores().then(finished)
  await vi.advanceTimersByTimeAsync(14_999)
  expect(finished).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(finished).toHaveBeenCalled()
})

test('reloads the store list when any request shows that the service is unreachable, or reachable again', async () => {
  const stores = await renderStores()
  await renderStores()
  const pictures = createCachedQuery(async () => unwrapResult(failure(ERROR_MESSAGES.unreachable)))
  listResponse = failure(ERROR_MESSAGES.unreachable)
  await act(async () => void renderHook(() => useCachedQuery(pictures, SINGLETON_ID)))
  expect(stores.current).toMatchObject({ error: ERROR_MESSAGES.unreachable, store: first })
  // One request for each page that was opened, and one that both pages share.
  expect(fake.callsOf('stores:list')).toHaveLength(3)

  listResponse = success([first])
  await act(async () => void fetchFromService('/apps'))
  expect(stores.current.error).toBeNull()
  await act(async () => void fetchFromService('/apps'))
  expect(fake.callsOf('stores:list')).toHaveLength(4)
})
