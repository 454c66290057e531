import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { PageBoundary } from './page-boundary'

afterEach(cleanup)

function Page() {
  const [colour, setColour] = useState<string | null>('red')
  return (
    <button type="button" onClick={() => setColour(null)}>
      {(colour as string).toUpperCase()}
    </button>
  )
}

test('replaces a crashed page with an error message and a button that reloads the page with fresh state', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  render(
    <PageBoundary>
      <Page />
    </PageBoundary>,
  )
  fireEvent.click(screen.getByText('RED'))
  expect(screen.getByRole('alert').textContent).toMatch(/^Something went wrong on this page/)
  expect(log).toHaveBeenCalledWith('[page] crashed:', expect.any(TypeError), expect.stringContaining('Page'))
  fireEvent.click(screen.getByText('Reload this page'))
  expect(screen.getByText('RED')).toBeTruthy()
  log.mockRestore()
})
