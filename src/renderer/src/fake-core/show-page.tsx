import { act, render } from '@testing-library/react'
import type { ReactElement } from 'react'
import { vi } from 'vitest'
import { ChatProvider } from '../chat'

/** For tests with fake timers: time goes by, and what it brings is drawn. */
export const pass = (seconds = 0.1) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000))

/** Draws a page with the chat that it can ask, and waits for what it reads first. The answer takes it away again. */
export async function showPage(page: ReactElement): Promise<() => void> {
  const { unmount } = render(<ChatProvider onStoresChanged={() => {}}>{page}</ChatProvider>)
  await pass()
  return unmount
}
