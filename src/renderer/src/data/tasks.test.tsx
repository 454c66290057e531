import { act, renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import { createTasksHook } from './tasks'

test('shows the outcome of the latest task, even if an earlier one finishes later', async () => {
  const { result } = renderHook(createTasksHook<string>(), { initialProps: 'card' })
  const resolvers: ((outcome: string) => void)[] = []
  for (const _turn of [1, 2]) {
    await act(
      async () => void result.current.run(null, () => new Promise<string>((resolve) => resolvers.push(resolve))),
    )
  }
  await act(async () => resolvers[1]?.('second'))
  await act(async () => resolvers[0]?.('first'))
  expect(result.current.outcome).toBe('second')
})
