import { expect, test } from 'vitest'
import { mergeConcurrentLists } from './merge-lists'

const one = { q: 'One?', a: '1' }
const two = { q: 'Two?', a: '2' }
const three = { q: 'Three?', a: '3' }

for (const [outcome, before, mine, theirs, merged] of [
  ['keeps the merchant’s list if nobody else has changed it', [1, 2], [2], [1, 2], [2]],
  [
    'keeps an item that somebody else has added at the end',
    [one, two],
    [{ ...one, q: '1?' }, two],
    [one, two, three],
    [{ ...one, q: '1?' }, two, three],
  ],
  ['keeps an item that somebody else has added at the top', [one], [one, two], [three, one], [three, one, two]],
  ['leaves out an item that somebody else has removed', [1, 2, 3], [1, 2, 3, 4], [1, 3], [1, 3, 4]],
  [
    'keeps an item that the merchant has changed and somebody else has removed',
    [one, two],
    [one, { ...two, a: 'II' }],
    [one],
    [one, { ...two, a: 'II' }],
  ],
  ['leaves out an item that the merchant has removed', [1, 2, 3], [1, 3], [1, 2, 3, 4], [1, 3, 4]],
  [
    'combines changes to different fields of an item',
    [one],
    [{ ...one, a: 'I' }],
    [{ ...one, q: '1?' }],
    [{ q: '1?', a: 'I' }],
  ],
  ['keeps the merchant’s new order', [1, 2, 3], [3, 1, 2], [1, 2, 3, 4], [3, 4, 1, 2]],
  ['adds an item only once if both have added it', [1], [1, 2], [1, 2], [1, 2]],
  ['uses the merchant’s list if the previous list is unknown', undefined, [1], [1, 2], [1]],
] as const) {
  test(`merging concurrent changes to a list ${outcome}`, () => {
    expect(
      mergeConcurrentLists({ more: { list: mine } }, { more: { list: before } }, { more: { list: theirs } }),
    ).toEqual({
      more: { list: merged },
    })
  })
}
