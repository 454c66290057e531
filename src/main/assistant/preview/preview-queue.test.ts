import { expect, test, vi } from 'vitest'
import { queuePreviewJob } from './preview-queue'

test('preview jobs run one at a time, but none blocks the next for more than three minutes', async () => {
  vi.useFakeTimers()
  const started: string[] = []
  const queue = (name: string, seconds: number) =>
    void queuePreviewJob(async () => {
      started.push(name)
      await new Promise((resolve) => setTimeout(resolve, seconds * 1000))
    })
  queue('first', 100)
  queue('second', 100)
  queue('endless', 1_000)
  queue('last', 0)
  const startedAfter = async (seconds: number) => {
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    return started.at(-1)
  }
  expect(await startedAfter(99)).toBe('first')
  expect(await startedAfter(100)).toBe('second')
  expect(await startedAfter(2)).toBe('endless')
  expect(await startedAfter(178)).toBe('endless')
  expect(await startedAfter(2)).toBe('last')
  vi.useRealTimers()
})
