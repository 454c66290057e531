import { expect, test } from 'vitest'
import { mergeDeep } from './design-options'

test.each([
  ['joins records', { a: { x: 1 }, b: 1 }, { a: { y: 2 } }, { a: { x: 1, y: 2 }, b: 1 }],
  ['replaces lists, and records by anything else', { a: [1, 2], b: { x: 1 } }, { a: [3], b: 0 }, { a: [3], b: 0 }],
  ['takes away what is null', { a: { x: 1, y: 2 }, b: 1 }, { a: { x: null }, b: null, c: null }, { a: { y: 2 } }],
  ['begins anew where no record was', 'none', { a: { x: 1 } }, { a: { x: 1 } }],
  ['knows no base of objects', {}, JSON.parse('{"__proto__": {"x": 1}, "a": {"constructor": 1}}'), { a: {} }],
])('a patch %s', (_, base, patch, merged) => {
  const before = JSON.stringify([base, patch])
  expect(mergeDeep(base, patch)).toEqual(merged)
  expect(JSON.stringify([base, patch])).toBe(before)
})
