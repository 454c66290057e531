import { describe, expect, test } from 'vitest'
import { mergePatch } from './merge-patch'

describe('mergePatch', () => {
  test.each([
    ['merges nested objects', { a: { x: 1 } }, { a: { y: 2 } }, { a: { x: 1, y: 2 } }],
    ['replaces lists', { a: [1, 2] }, { a: [3] }, { a: [3] }],
    [
      'replaces pairs of light and dark colours as a whole',
      { a: { light: '#fff' } },
      { a: { dark: '#000' } },
      { a: { dark: '#000' } },
    ],
    ['replaces a pair of colours with another object', { a: { light: '#fff' } }, { a: { x: 1 } }, { a: { x: 1 } }],
    ['removes objects that become empty', { a: { x: { y: 1 } }, b: 1 }, { a: { x: { y: null } } }, { b: 1 }],
    ['keeps an object for which the patch has an empty object', { a: { x: 1 } }, { a: {} }, { a: { x: 1 } }],
    ['replaces a saved value that is not an object', 'none', { a: 1 }, { a: 1 }],
    ['ignores inherited property names', {}, JSON.parse('{"__proto__": {"x": 1}, "a": {"constructor": {"x": 1}}}'), {}],
  ])('applying a patch %s', (_, saved, patch, merged) => {
    const before = JSON.stringify([saved, patch])
    expect(mergePatch(saved, patch)).toEqual(merged)
    expect(JSON.stringify([saved, patch])).toBe(before)
  })
})
