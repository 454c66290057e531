import { expect, test } from 'vitest'
import { compareVersions } from './versions'

for (const [a, b, result] of [
  ['1.2.0-beta.1', '1.2.0', -1],
  ['1.2.0', '1.2.0-beta.1', 1],
  ['v1.2.3', ' 1.2.3 ', 0],
  ['1.10.0', '1.9.9', 1],
  ['1.2.3-beta.10', '1.2.3-beta.9', -1],
  ['1.2.3+build.5', '1.2.3', 0],
  ['abc', '0.0.1', -1],
  ['abc', 'xyz', 0],
] as const) {
  test(`the version ${a} is ${['older than', 'equal to', 'newer than'][result + 1]} ${b}`, () =>
    expect(compareVersions(a, b)).toBe(result))
}
