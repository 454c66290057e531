import { act, renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import { createTasksHook } from './tasks'

test('shows the outcome of the latest task, even if an earlier one finishes later', async () => {
  const { result } = renderHook(createTasksHook<string>(), { initialProps: 'card' })
  const resolvers: ((outcome: string) => void)[] = []
  for (const name of ['a', 'b']) {
    await act(
      async () => void result.current.run(name, () => new Promise<string>((resolve) => resolvers.push(resolve))),
    )
  }
  await act(async () => resolvers[1]?.('second'))
  await act(async () => resolvers[0]?.('first'))
  expect(result.current.outcome).toBe('second')
})

test('keeps the error of a task when another task, which ran at the same time, succeeds', async () => {
  const { result } = renderHook(createTasksHook<string>(), { initialProps: 'card' })
  const resolvers: ((outcome: string | null) => void)[] = []
  for (const name of ['a', 'b']) {
    await act(
      async () => void result.current.run(name, () => new Promise<string | null>((resolve) => resolvers.push(resolve))),
    )
  }
  await act(async () => resolvers[0]?.('Not now.'))
  await act(async () => resolvers[1]?.(null))
  expect(result.current.outcome).toBe('Not now.')
})
