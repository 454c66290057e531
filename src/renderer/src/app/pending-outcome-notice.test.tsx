import { act, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { verifyChange } from '#window/data'
import { installFakeTessly } from '../fake-core/fake-tessly'
import { setCurrentStore } from '../stores/store-context'
import { PendingOutcomeNotice } from './pending-outcome-notice'

test('shows the “still checking” notice only on the tab and for the store where the change was requested', async () => {
  vi.useFakeTimers()
  installFakeTessly()
  setCurrentStore('1')
  const { rerender } = render(<PendingOutcomeNotice tab="marketing" />)
  const isNoticeShown = () => screen.queryByText(/We’re checking whether/) !== null
  void verifyChange(new Promise(() => {}), async () => null)
  await act(() => vi.advanceTimersByTimeAsync(20_000))
  expect(isNoticeShown()).toBe(true)
  rerender(<PendingOutcomeNotice tab="updates" />)
  expect(isNoticeShown()).toBe(false)
  rerender(<PendingOutcomeNotice tab="marketing" />)
  expect(isNoticeShown()).toBe(true)
  act(() => setCurrentStore('2'))
  expect(isNoticeShown()).toBe(false)
})
