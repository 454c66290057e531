import { render } from '@testing-library/react'
import type { ReactElement } from 'react'
import { ChatProvider } from '#window/chat'
import { pass } from './hand'

/** Renders a page with its chat, and waits until its data is loaded. Returns the unmount function. */
export async function showPage(page: ReactElement): Promise<() => void> {
  const { unmount } = render(<ChatProvider onStoresChanged={() => {}}>{page}</ChatProvider>)
  await pass()
  return unmount
}
