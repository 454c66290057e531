import { cleanup, render, screen } from '@testing-library/react'
import { afterEach, expect, test } from 'vitest'
import { ReadFailure } from './read-failure'

afterEach(cleanup)

test('of several cards that fail for one reason only the first on the page gives it', () => {
  const onTryAgain = async () => {}
  const page = (reasons: (string | null)[]) => (
    <>
      {reasons.map((error, card) => (
        <section key={card}>{error && <ReadFailure error={error} onTryAgain={onTryAgain} />}</section>
      ))}
    </>
  )
  const said = () => screen.queryAllByRole('alert').map((alert) => alert.textContent?.replace('Try again', ''))
  const { rerender } = render(page([null, 'Away', 'Full', 'Away']))
  expect(said()).toEqual(['Away', 'Full'])
  expect(screen.getAllByRole('button', { name: 'Try again' })).toHaveLength(3)
  // The one above it came later, and goes first.
  rerender(page(['Away', 'Away', 'Full', 'Away']))
  expect(said()).toEqual(['Away', 'Full'])
  rerender(page([null, null, 'Full', 'Away']))
  expect(said()).toEqual(['Full', 'Away'])
})
