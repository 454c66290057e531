import { expect, test } from 'vitest'
import { isGroupOpen, readClosed, toggleGroup } from './nav'

test('ignores invalid saved sidebar groups, and never collapses the group of the open tab', () => {
  for (const unreadable of [null, '{', '"design"', '{"design":true}']) expect(readClosed(unreadable).size).toBe(0)
  const closed = readClosed('["design","gone"]')
  expect([...closed]).toEqual(['design'])
  expect([isGroupOpen('design', closed, 'backup'), isGroupOpen('design', closed, 'learn')]).toEqual([true, false])
  expect([...toggleGroup(closed, 'design')]).toEqual([])
})
