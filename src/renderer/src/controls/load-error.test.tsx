import { cleanup, render, screen } from '@testing-library/react'
import { afterEach, expect, test } from 'vitest'
import { LoadError } from './load-error'

afterEach(cleanup)

test('when several cards have the same error, shows its message only on the first card', () => {
  const onTryAgain = async () => {}
  const page = (reasons: (string | null)[]) => (
    <>
      {reasons.map((error, card) => (
        <section key={card}>{error && <LoadError error={error} onTryAgain={onTryAgain} />}</section>
      ))}
    </>
  )
  const getErrors = () => screen.queryAllByRole('alert').map((alert) => alert.textContent?.replace('Try again', ''))
  const { rerender } = render(page([null, 'Away', 'Full', 'Away']))
  expect(getErrors()).toEqual(['Away', 'Full'])
  expect(screen.getAllByRole('button', { name: 'Try again' })).toHaveLength(3)
  // The card above the other one fails later, but comes first on the page.
  rerender(page(['Away', 'Away', 'Full', 'Away']))
  expect(getErrors()).toEqual(['Away', 'Full'])
  rerender(page([null, null, 'Full', 'Away']))
  expect(getErrors()).toEqual(['Full', 'Away'])
})
