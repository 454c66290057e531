import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { showChat, useChatOpen } from './chat-open'

const KEY = 'tsl_ai_appdetails_chat_hidden'

beforeEach(() => {
  vi.useFakeTimers({ now: 0, toFake: ['performance'] })
  localStorage.clear()
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const open = (firstVisit?: boolean) => renderHook(() => useChatOpen(KEY, firstVisit)).result
const isShown = ({ current: [shown] }: ReturnType<typeof open>) => shown

test('a page remembers what the merchant chose, and a request shows its chat', () => {
  expect([isShown(open()), isShown(open(false))]).toEqual([true, false])
  const page = open()
  act(() => page.current[1]())
  expect([isShown(page), isShown(open()), localStorage.getItem(KEY)]).toEqual([false, false, '1'])
  act(showChat)
  expect([isShown(page), localStorage.getItem(KEY)]).toEqual([true, '0'])
})

test('a page that opens for a request shows its chat, a later one as it was left', () => {
  localStorage.setItem(KEY, '1')
  showChat()
  expect(isShown(open())).toBe(true)
  localStorage.setItem(KEY, '1')
  vi.advanceTimersByTime(2_000)
  expect(isShown(open())).toBe(false)
})
