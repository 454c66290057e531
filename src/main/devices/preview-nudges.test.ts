import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { openUrlOnAndroid } from './android'
import { nudgePreviews } from './preview-nudges'
import { runXcodeTool } from './tools'

vi.mock('./android', () => ({ openUrlOnAndroid: vi.fn(async () => Promise.reject(new Error('No adb'))) }))
vi.mock('./tools', () => ({ runXcodeTool: vi.fn(async () => ({ code: 1 })) }))
beforeAll(() => void vi.useFakeTimers())
afterAll(() => void vi.useRealTimers())

test.each([
  { saves: [0, 200], reloads: [500, 2500] },
  { saves: [0, 1000], reloads: [300, 1300, 3300] },
])(
  'after design saves at $saves ms, reloads the store’s app on the devices at $reloads ms',
  async ({ saves, reloads }) => {
    vi.setSystemTime(0)
    vi.mocked(runXcodeTool).mockClear()
    vi.mocked(openUrlOnAndroid).mockClear()
    for (const savedAt of saves) {
      await vi.advanceTimersByTimeAsync(savedAt - Date.now())
      // biome-ignore format: both devices on one line
      nudgePreviews([{ id: 'emulator-5554', target: 'android' }, { id: 'UDID', target: 'ios' }])
    }
    // A save while no device is shown does not cancel the reloads of an earlier one.
    nudgePreviews([])
    await vi.advanceTimersByTimeAsync(10_000)
    const links = reloads.map((time) => `tessaly://?sync=1&t=${time}`)
    expect(vi.mocked(openUrlOnAndroid).mock.calls).toEqual(links.map((link) => ['emulator-5554', link]))
    expect(vi.mocked(runXcodeTool).mock.calls.map(([args]) => args)).toEqual(
      links.map((link) => ['simctl', 'openurl', 'UDID', link]),
    )
  },
)
