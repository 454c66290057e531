import { render } from '@testing-library/react'
import { expect, test } from 'vitest'
import { ValueView } from './value-view'

test('of a value that another one replaces, only the lines that go are struck through', () => {
  const { container } = render(
    <ValueView value={{ columns: 2, border: 'none' }} next={{ columns: 2, border: 'thin' }} />,
  )
  expect([...container.querySelectorAll('[data-goes]')].map(({ textContent }) => textContent)).toEqual(['Bordernone'])
})
