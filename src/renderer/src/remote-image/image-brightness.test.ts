import { expect, test } from 'vitest'
import { getPixelBrightness } from './image-brightness'

const NOTHING = [0, 0, 0, 0]

for (const [what, pixel, around, ink] of [
  ['a dark green logo', [47, 93, 80, 255], NOTHING, 'dark'],
  ['a white logo', [255, 255, 255, 255], NOTHING, 'light'],
  ['a photo', [47, 93, 80, 255], [47, 93, 80, 255], null],
  ['an empty picture', NOTHING, NOTHING, null],
] as const) {
  test(`${what} is drawn ${ink ? `in ${ink} colours` : 'on a ground of its own, or not at all'}`, () => {
    expect(getPixelBrightness(new Uint8ClampedArray([...pixel, ...around, ...around]))).toBe(ink)
  })
}
