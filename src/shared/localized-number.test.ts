import { expect, test } from 'vitest'
import { parseLocalizedNumber } from './localized-number'

test.each([
  ['5,50', 5.5],
  ['5.50', 5.5],
  ['1.234,50', 1234.5],
  ['1,234.50', 1234.5],
  ['1,29,900', 129900],
  ['1 299', 1299],
  ['0,125', 0.125],
  ['1.250', 1.25],
  ['-3', -3],
  // With an invisible direction mark, as typed in an Arabic window.
  ['\u200e-3', -3],
  // Incomplete input.
  ['5,', 5],
  ['.5', 0.5],
  ['10 %', 10],
  ['٥٫٥', 5.5],
  ['١٠٪', 10],
  ['५', 5],
  ['５', 5],
  ...['', '-', '1e3', '5..5', '1.2.3', 'ten'].map((text): [string, number] => [text, Number.NaN]),
])('parses the number “%s” as %d', (text, number) => expect(parseLocalizedNumber(text)).toBe(number))

test('parses "1.250" as 1250 in a currency with cents', () => {
  expect(['1.250', '12.50', '0.125'].map((text) => parseLocalizedNumber(text, { hasCents: true }))).toEqual([
    1250, 12.5, 0.125,
  ])
})

test('uses the locale’s decimal separator to distinguish decimals from thousands', () => {
  expect(['1,125', '1.125', '1.234,5'].map((text) => parseLocalizedNumber(text, { point: ',' }))).toEqual([
    1.125, 1125, 1234.5,
  ])
})
