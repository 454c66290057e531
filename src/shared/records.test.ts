import { expect, test } from 'vitest'
import { mergeRecords, mergeRemovingNulls } from './records'

test('mergeRecords ignores __proto__ and constructor in a patch', () => {
  const patch = JSON.parse('{"a":{"__proto__":{"polluted":true},"constructor":{"x":1},"b":2}}')
  const merged = mergeRecords({ a: {} }, patch) as { a: Record<string, unknown> }
  expect(Object.keys(merged.a)).toEqual(['b'])
  expect(merged.a.polluted).toBeUndefined()
})

test.each([
  ['joins records', { a: { x: 1 }, b: 1 }, { a: { y: 2 } }, { a: { x: 1, y: 2 }, b: 1 }],
  ['replaces lists, and records by anything else', { a: [1, 2], b: { x: 1 } }, { a: [3], b: 0 }, { a: [3], b: 0 }],
  ['takes away what is null', { a: { x: 1, y: 2 }, b: 1 }, { a: { x: null }, b: null, c: null }, { a: { y: 2 } }],
  ['begins anew where no record was', 'none', { a: { x: 1 } }, { a: { x: 1 } }],
  ['knows no base of objects', {}, JSON.parse('{"__proto__": {"x": 1}, "a": {"constructor": 1}}'), { a: {} }],
])('mergeClearing %s', (_, base, patch, merged) => {
  const before = JSON.stringify([base, patch])
  expect(mergeRemovingNulls(base, patch)).toEqual(merged)
  expect(JSON.stringify([base, patch])).toBe(before)
})
