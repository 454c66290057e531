import { expect, test } from 'vitest'
import { getPixelBrightness } from './image-brightness'

const TRANSPARENT = [0, 0, 0, 0]

for (const [what, pixel, background, brightness] of [
  ['a dark logo on a transparent background', [47, 93, 80, 255], TRANSPARENT, 'dark'],
  ['a white logo on a transparent background', [255, 255, 255, 255], TRANSPARENT, 'light'],
  ['a photo without transparency', [47, 93, 80, 255], [47, 93, 80, 255], null],
  ['a fully transparent image', TRANSPARENT, TRANSPARENT, null],
] as const) {
  test(`getPixelBrightness() returns ${brightness} for ${what}`, () => {
    expect(getPixelBrightness(new Uint8ClampedArray([...pixel, ...background, ...background]))).toBe(brightness)
  })
}
