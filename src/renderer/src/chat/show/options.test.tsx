import { act, cleanup, render, screen } from '@testing-library/react'
import { afterEach, expect, test } from 'vitest'
import { success } from '#shared/result'
import { installFakeTessly } from '../../fake-core/fake-tessly'
import { reloadStores, setCurrentStore } from '../../stores/store-context'
import { Options } from './options'

afterEach(cleanup)

test.each([
  ['a store without builds', [], ['Open Build →', 'Yes']],
  [
    'a store with a finished build',
    [{ id: 'b1', status: 'SUCCESS' }],
    ['Open Push Notification →', 'Open Build →', 'Yes'],
  ],
])('hides reply options for tabs that aren’t available to %s', async (_, builds, expected) => {
  const responses: Record<string, unknown> = {
    '/apps': [{ id: 'app-1', storeId: '1' }],
    '/builds?appId=app-1&status=SUCCESS&limit=5': builds,
  }
  installFakeTessly({ 'api:call': (_, path) => success(responses[path] ?? {}) })
  await act(() => reloadStores())
  act(() => setCurrentStore('1'))
  render(<Options options={['Open Push Notification', 'Open Build', 'Yes']} onPick={() => {}} />)
  await act(async () => {})
  expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual(expected)
})
