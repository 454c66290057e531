import { cleanup, render, screen } from '@testing-library/react'
import { afterEach, expect, test } from 'vitest'
import { Markdown } from './formatted-text'

afterEach(cleanup)

test('a colour code is drawn as its colour, the number of an order stays to be read', () => {
  render(<Markdown text="Your border is mint (#d1fae5) now. Cancel order #560714 or order no. #123 in your shop." />)
  expect(screen.getAllByRole('img').map((swatch) => swatch.title)).toEqual(['#d1fae5'])
  expect(document.body.textContent).toContain('Cancel order #560714 or order no. #123 in your shop.')
})
