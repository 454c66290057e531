import { render } from '@testing-library/react'
import type { ReactElement } from 'react'
import { ChatProvider } from '../chat'
import { pass } from './hand'

/** Draws a page with the chat that it can ask, and waits for what it reads first. The answer takes it away again. */
export async function showPage(page: ReactElement): Promise<() => void> {
  const { unmount } = render(<ChatProvider onStoresChanged={() => {}}>{page}</ChatProvider>)
  await pass()
  return unmount
}
