import { expect, test } from 'vitest'
import { merge, mergeDeep } from './records'

test('merge ignores __proto__ and constructor in a patch', () => {
  const patch = JSON.parse('{"a":{"__proto__":{"polluted":true},"constructor":{"x":1},"b":2}}')
  const merged = merge({ a: {} }, patch) as { a: Record<string, unknown> }
  expect(Object.keys(merged.a)).toEqual(['b'])
  expect(merged.a.polluted).toBeUndefined()
})

test.each([
  ['merges nested records', { a: { x: 1 }, b: 1 }, { a: { y: 2 } }, { a: { x: 1, y: 2 }, b: 1 }],
  [
    'replaces a list, and a record whose new value is not a record',
    { a: [1, 2], b: { x: 1 } },
    { a: [3], b: 0 },
    { a: [3], b: 0 },
  ],
  [
    'removes fields whose new value is null',
    { a: { x: 1, y: 2 }, b: 1 },
    { a: { x: null }, b: null, c: null },
    { a: { y: 2 } },
  ],
  ['replaces a value that is not a record', 'none', { a: { x: 1 } }, { a: { x: 1 } }],
  ['ignores inherited property names', {}, JSON.parse('{"__proto__": {"x": 1}, "a": {"constructor": 1}}'), { a: {} }],
])('mergeDeep %s', (_, base, patch, merged) => {
  const before = JSON.stringify([base, patch])
  expect(mergeDeep(base, patch)).toEqual(merged)
  expect(JSON.stringify([base, patch])).toBe(before)
})
