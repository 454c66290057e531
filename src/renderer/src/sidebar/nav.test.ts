import { expect, test } from 'vitest'
import { isGroupOpen, readClosed, toggleGroup } from './nav'

test('the stored folds are read with care, and the open tab’s group never folds away', () => {
  for (const unreadable of [null, '{', '"design"', '{"design":true}']) expect(readClosed(unreadable).size).toBe(0)
  const closed = readClosed('["design","gone"]')
  expect([...closed]).toEqual(['design'])
  expect([isGroupOpen('design', closed, 'backup'), isGroupOpen('design', closed, 'learn')]).toEqual([true, false])
  expect([...toggleGroup(closed, 'design')]).toEqual([])
})
