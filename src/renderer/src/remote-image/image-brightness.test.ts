import { expect, test } from 'vitest'
import { getPixelBrightness } from './image-brightness'

const NOTHING = [0, 0, 0, 0]

for (const [what, pixel, background, ink] of [
  ['a dark logo on a transparent background', [47, 93, 80, 255], NOTHING, 'dark'],
  ['a white logo on a transparent background', [255, 255, 255, 255], NOTHING, 'light'],
  ['a photo without transparency', [47, 93, 80, 255], [47, 93, 80, 255], null],
  ['a fully transparent image', NOTHING, NOTHING, null],
] as const) {
  test(`getPixelBrightness() returns ${ink} for ${what}`, () => {
    expect(getPixelBrightness(new Uint8ClampedArray([...pixel, ...background, ...background]))).toBe(ink)
  })
}
