import { expect, test } from 'vitest'
import { mergeConcurrentLists } from './merge-lists'

const one = { q: 'One?', a: '1' }
const two = { q: 'Two?', a: '2' }
const three = { q: 'Three?', a: '3' }

for (const [what, before, mine, theirs, joined] of [
  ['nobody else', [1, 2], [2], [1, 2], [2]],
  [
    'an item that they added at the end',
    [one, two],
    [{ ...one, q: '1?' }, two],
    [one, two, three],
    [{ ...one, q: '1?' }, two, three],
  ],
  ['an item that they added at the top', [one], [one, two], [three, one], [three, one, two]],
  ['an item that they removed', [1, 2, 3], [1, 2, 3, 4], [1, 3], [1, 3, 4]],
  [
    'one that they removed and the merchant changed',
    [one, two],
    [one, { ...two, a: 'II' }],
    [one],
    [one, { ...two, a: 'II' }],
  ],
  ['one that the merchant removed', [1, 2, 3], [1, 3], [1, 2, 3, 4], [1, 3, 4]],
  ['two answers to one question', [one], [{ ...one, a: 'I' }], [{ ...one, q: '1?' }], [{ q: '1?', a: 'I' }]],
  ['the order that the merchant chose', [1, 2, 3], [3, 1, 2], [1, 2, 3, 4], [3, 4, 1, 2]],
  ['the same item from both', [1], [1, 2], [1, 2], [1, 2]],
  ['a list of which nobody knows how it was', undefined, [1], [1, 2], [1]],
] as const) {
  test(`merges a list with concurrent changes: ${what}`, () => {
    expect(
      mergeConcurrentLists({ more: { list: mine } }, { more: { list: before } }, { more: { list: theirs } }),
    ).toEqual({
      more: { list: joined },
    })
  })
}
