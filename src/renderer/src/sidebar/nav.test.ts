import { expect, test } from 'vitest'
import { isGroupOpen, readClosed, toggleGroup } from './nav'

test('ignores invalid saved values for the collapsed sidebar groups', () => {
  for (const unreadable of [null, '{', '"design"', '{"design":true}']) expect(readClosed(unreadable).size).toBe(0)
  expect([...readClosed('["design","gone"]')]).toEqual(['design'])
})

test('keeps the sidebar group of the open tab expanded even if the merchant collapsed it', () => {
  const closed = new Set(['design'] as const)
  expect([isGroupOpen('design', closed, 'backup'), isGroupOpen('design', closed, 'learn')]).toEqual([true, false])
  expect([...toggleGroup(closed, 'design')]).toEqual([])
})
