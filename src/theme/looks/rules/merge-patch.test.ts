import { describe, expect, test } from 'vitest'
import { mergePatch } from './merge-patch'

const SNOW = { background: { type: 'color', color: '#fff' } }

describe('a patch merged into the saved design', () => {
  test.each([
    ['joins records', { a: { x: 1 } }, { a: { y: 2 } }, { a: { x: 1, y: 2 } }],
    ['replaces lists', { a: [1, 2] }, { a: [3] }, { a: [3] }],
    ['replaces pairs of colours whole', { a: { light: '#fff' } }, { a: { dark: '#000' } }, { a: { dark: '#000' } }],
    ['replaces backgrounds whole', { background: { overlayColor: '#000' } }, SNOW, SNOW],
    ['replaces a pair by a record', { a: { light: '#fff' } }, { a: { x: 1 } }, { a: { x: 1 } }],
    ['removes records that become empty', { a: { x: { y: 1 } }, b: 1 }, { a: { x: { y: null } } }, { b: 1 }],
    ['leaves a record alone that nothing is said of', { a: { x: 1 } }, { a: {} }, { a: { x: 1 } }],
    ['begins anew where something else was saved', 'none', { a: 1 }, { a: 1 }],
    ['knows no base of objects', {}, JSON.parse('{"__proto__": {"x": 1}, "a": {"constructor": {"x": 1}}}'), {}],
  ])('%s', (_, saved, patch, merged) => {
    const before = JSON.stringify([saved, patch])
    expect(mergePatch(saved, patch)).toEqual(merged)
    expect(JSON.stringify([saved, patch])).toBe(before)
  })
})
