import { render } from '@testing-library/react'
import type { ReactElement } from 'react'
import { ChatProvider } from '#window/chat'
import { advanceTime } from './hand'

/** Renders a page with its chat, and waits until its data is loaded. Returns the unmount function. */
export async function renderPage(page: ReactElement): Promise<() => void> {
  const { unmount } = render(<ChatProvider onStoresChanged={() => {}}>{page}</ChatProvider>)
  await advanceTime()
  return unmount
}
