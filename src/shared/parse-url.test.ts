import { expect, test } from 'vitest'
import { parseUrl } from './parse-url'

test('parseUrl still accepts a URL with an umlaut after thousands of calls', () => {
  const failed = Array.from({ length: 50_000 }, () => parseUrl('https://müller.example')).filter((url) => url === null)
  expect(failed).toEqual([])
  expect([parseUrl('/cart', 'https://müller.example')?.pathname, parseUrl('no address')]).toEqual(['/cart', null])
})
