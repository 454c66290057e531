import { afterEach, expect, test, vi } from 'vitest'
import { createFakeProgram } from '../../tests/support/fake-program'
import { getMemoryUsage } from './memory-limit'

afterEach(() => vi.restoreAllMocks())

test('reads the memory usage of a running process, and leaves out a process that doesn’t exist', async () => {
  const [usage] = await getMemoryUsage([process.pid, 999_999_999])
  expect(usage?.id).toBe(process.pid)
  expect(usage?.bytes).toBeGreaterThan(20_000_000)
})

test('parses Windows memory sizes with a point or a comma as the thousands separator', async () => {
  const rows = [
    '"System Idle Process","0","Services","0","8 K"',
    '"chrome.exe","4711","Console","1","98.304 K"',
    '"chrome.exe","4712","Console","1","1,398,304 K"',
  ]
  const tasklist = createFakeProgram('tasklist', { output: rows.join('\r\n') })
  vi.spyOn(process, 'platform', 'get').mockReturnValue('win32')
  expect(await getMemoryUsage([4711, 4712])).toEqual([
    { id: 4711, bytes: 98_304 * 1_024 },
    { id: 4712, bytes: 1_398_304 * 1_024 },
  ])
  tasklist.remove()
})
