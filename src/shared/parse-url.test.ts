import { expect, test } from 'vitest'
import { parseUrl } from './parse-url'

test('an address with an umlaut is one however often it is asked about', () => {
  const refused = Array.from({ length: 50_000 }, () => parseUrl('https://müller.example')).filter((url) => url === null)
  expect(refused).toEqual([])
  expect([parseUrl('/cart', 'https://müller.example')?.pathname, parseUrl('no address')]).toEqual(['/cart', null])
})
