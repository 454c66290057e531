import { expect, test } from 'vitest'
import { setTypography } from '../app/typography'

const withoutNote = /^[^.]+$/

test.each([
  [
    'doesn’t list a numeric string as ignored, since the app converts it',
    setTypography({}, { roles: { price: { size: '20', weight: 700 } } }),
    withoutNote,
  ],
  [
    'names a text size that is not a number',
    setTypography({}, { roles: { price: { size: 'big' } } }),
    /typography\.roles\.price\.size: it must be a number 8 to 64/,
  ],
])('the summary of a change %s', (_, { summary }, expected) => {
  expect(summary).toMatch(expected)
})
