import { act, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { installFakeTessly } from '../fake-core/fake-tessly'
import { settleStart } from '../reading'
import { setCurrentStore } from '../stores/store-context'
import { OpenEndNotice } from './open-end-notice'

test('only where a change was asked for does the merchant hear that nobody knows its end yet', async () => {
  vi.useFakeTimers()
  installFakeTessly()
  setCurrentStore('1')
  const { rerender } = render(<OpenEndNotice tab="marketing" />)
  const isTold = () => screen.queryByText(/We keep checking/) !== null
  void settleStart(new Promise(() => {}), async () => null)
  await act(() => vi.advanceTimersByTimeAsync(20_000))
  expect(isTold()).toBe(true)
  rerender(<OpenEndNotice tab="updates" />)
  expect(isTold()).toBe(false)
  rerender(<OpenEndNotice tab="marketing" />)
  expect(isTold()).toBe(true)
  act(() => setCurrentStore('2'))
  expect(isTold()).toBe(false)
})
