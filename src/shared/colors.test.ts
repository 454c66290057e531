import { expect, test } from 'vitest'
import { contrast, parseColor } from './colors'

for (const [text, channels] of [
  ['#abcd', [170, 187, 204, 221 / 255]],
  ['  #FFF ', [255, 255, 255, 1]],
  ['rgb(300, 0, 0)', [255, 0, 0, 1]],
  ['rgba(0,0,0,50%)', [0, 0, 0, 0.5]],
  ['RGB(1 2 3 / 50%)', [1, 2, 3, 0.5]],
  ['rgba(0,0,0,2)', [0, 0, 0, 1]],
  ['#abcde', null],
  ['#1234567', null],
  ['rgb(100%,0%,0%)', null],
  ['rgb(1.2.3, 0, 0)', null],
  ['red', null],
  ['transparent', null],
  [0, null],
] as const) {
  test(`${channels ? 'parses' : 'rejects'} the colour “${text}”`, () => {
    const color = parseColor(text)
    expect(color && [color.red, color.green, color.blue, color.alpha]).toEqual(channels)
  })
}

test('contrast() blends a translucent foreground with the background, and returns null for colour names', () => {
  expect(contrast('#000', '#fff')).toBeCloseTo(21)
  expect(contrast('#777777', '#fff')).toBeCloseTo(4.478, 3)
  expect(contrast('#767676', '#fff')).toBeGreaterThan(4.5)
  expect(contrast('#00000000', '#123456')).toBe(1)
  expect(contrast('#000', '#ffffff00')).toBeCloseTo(21)
  expect(contrast('#000', 'transparent')).toBeNull()
})
