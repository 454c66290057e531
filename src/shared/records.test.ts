import { expect, test } from 'vitest'
import { mergeRecords } from './records'

test("names of an object's base are no settings", () => {
  const patch = JSON.parse('{"a":{"__proto__":{"polluted":true},"constructor":{"x":1},"b":2}}')
  const merged = mergeRecords({ a: {} }, patch) as { a: Record<string, unknown> }
  expect(Object.keys(merged.a)).toEqual(['b'])
  expect(merged.a.polluted).toBeUndefined()
})
