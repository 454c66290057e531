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

const openPage = (options?: Parameters<typeof useChatOpen>[2]) =>
  renderHook((currentOptions: typeof options) => useChatOpen(KEY, true, currentOptions), { initialProps: options })
const isOpen = ({ result }: ReturnType<typeof openPage>) => result.current[0]
const toggle = ({ result }: ReturnType<typeof openPage>) => act(() => result.current[1]())

test('closing the chat also hides it on pages opened later, and showChat() opens it again', () => {
  const [isOpenByDefault] = renderHook(() => useChatOpen(KEY, false)).result.current
  expect([isOpen(openPage()), isOpenByDefault]).toEqual([true, false])
  const page = openPage()
  toggle(page)
  expect([isOpen(page), isOpen(openPage()), localStorage.getItem(KEY)]).toEqual([false, false, '1'])
  act(showChat)
  expect([isOpen(page), localStorage.getItem(KEY)]).toEqual([true, '0'])
})

test('a page opened right after showChat() shows its chat; later pages use the saved open or closed state', () => {
  localStorage.setItem(KEY, '1')
  showChat()
  expect([isOpen(openPage()), isOpen(openPage({ hasNoRoom: true }))]).toEqual([true, true])
  localStorage.setItem(KEY, '1')
  vi.advanceTimersByTime(2_000)
  expect(isOpen(openPage())).toBe(false)
})

test('hides the chat by default in a narrow window, without changing the saved choice for a wide one', () => {
  // Wait until the `showChat()` call of the previous test no longer has an effect.
  vi.advanceTimersByTime(10_000)
  const page = openPage({ hasNoRoom: true })
  expect(isOpen(page)).toBe(false)
  toggle(page)
  expect([isOpen(page), isOpen(openPage({ hasNoRoom: true })), localStorage.getItem(KEY)]).toEqual([true, false, null])
  toggle(page)
  page.rerender({})
  expect(isOpen(page)).toBe(true)
  toggle(page)
  page.rerender({ hasNoRoom: true })
  act(showChat)
  expect(isOpen(page)).toBe(true)
})
