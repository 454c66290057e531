import { act, cleanup, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { failure, success } from '#shared/result'
import { ALL_TABS, NAV_GROUPS, type TabId } from '#shared/tabs'
import { ChatProvider } from '#window/chat'
import { refreshReleaseStatus } from '#window/status'
import { DEMO_STORES } from '../fake-core/demo-responses'
import { installFakeTessly } from '../fake-core/fake-tessly'
import { SidebarGroups } from './sidebar-groups'

const BUILDS_PATH = '/builds?appId=app-1&status=SUCCESS&limit=5'

const onTab = vi.fn()
let stores: typeof DEMO_STORES
let responses: Record<string, unknown>

beforeEach(() => {
  localStorage.clear()
  stores = DEMO_STORES
  responses = {
    '/apps': [{ id: 'app-1', storeId: '1' }],
    '/apps/app-1/ota-updates/preview-changes': { categories: [{ label: 'Home', changes: [{}] }] },
    [BUILDS_PATH]: [{ id: 'b1', status: 'SUCCESS' }],
  }
  installFakeTessly({
    'stores:list': () => success(stores),
    'api:call': (_, path) => {
      return path in responses ? success(responses[path]) : failure('Request failed')
    },
  })
})
afterEach(cleanup)

test('the sidebar lists every tab', () => {
  expect(NAV_GROUPS.flatMap(({ tabs }) => tabs)).toEqual(ALL_TABS)
})

async function show(tab: TabId) {
  render(
    <ChatProvider onStoresChanged={() => {}}>
      <SidebarGroups tab={tab} onTab={onTab} />
    </ChatProvider>,
  )
  await act(async () => {})
}
const getUpdatesTabText = () => screen.queryByRole('button', { name: /^Push OTA/ })?.textContent

test('switches away from a tab that needs a build once the store is known to have none, but not if the builds can’t be loaded', async () => {
  await show('marketing')
  expect(getUpdatesTabText()).toBe('Push OTA1')
  delete responses[BUILDS_PATH]
  await act(() => refreshReleaseStatus('1'))
  expect([onTab.mock.calls, getUpdatesTabText()]).toEqual([[], undefined])
  responses[BUILDS_PATH] = []
  await act(() => refreshReleaseStatus('1'))
  expect(onTab).toHaveBeenCalledWith('simulator')
})

test('hides the tabs that need a build when the next merchant to sign in has no stores', async () => {
  await show('simulator')
  await act(() => refreshReleaseStatus('1'))
  expect(getUpdatesTabText()).toBe('Push OTA1')
  cleanup()
  stores = []
  await show('simulator')
  expect(getUpdatesTabText()).toBeUndefined()
})
