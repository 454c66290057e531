import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { DeviceInput, DevicePlatform } from '#shared/devices'
import { createGestureHandler } from './gesture-handler'

let sent: string[]
const advanceTimers = (ms: number) => vi.advanceTimersByTime(ms)
const round = (value: number) => Math.round(value * 1000) / 1000

function describeInput(input: DeviceInput): string {
  if (input.type === 'touch') return `${input.phase} ${round(input.x)} ${round(input.y)}`
  if (input.type === 'tap') return `tap ${round(input.x)} ${round(input.y)}`
  if (input.type !== 'swipe') return input.type
  return `swipe ${[input.x1, input.y1, input.x2, input.y2].map(round).join(' ')} ${input.ms}`
}
const createHandler = (target: DevicePlatform) =>
  createGestureHandler(target, (input) => sent.push(describeInput(input)))

beforeEach(() => {
  vi.useFakeTimers()
  sent = []
})
afterEach(() => {
  vi.useRealTimers()
})

for (const [what, to, ms, expected] of [
  ['a press that barely moves as a tap', { x: 0.513, y: 0.5 }, 300, 'tap 0.513 0.5'],
  ['a short drag as a swipe', { x: 0.515, y: 0.5 }, 300, 'swipe 0.5 0.5 0.515 0.5 300'],
  ['a very quick drag as a swipe that takes 120 ms', { x: 0.5, y: 0.1 }, 50, 'swipe 0.5 0.5 0.5 0.1 120'],
  ['a very slow drag as a swipe that takes 1.2 seconds', { x: 0.5, y: 0.1 }, 5_000, 'swipe 0.5 0.5 0.5 0.1 1200'],
] as const) {
  test(`on an emulator, sends ${what}`, () => {
    const gestures = createHandler('android')
    gestures.press({ x: 0.5, y: 0.5 })
    gestures.move(to)
    advanceTimers(ms)
    gestures.release(to)
    expect(sent).toEqual([expected])
  })
}

test('sends consecutive wheel events to an emulator as a single swipe of limited length', () => {
  const gestures = createHandler('android')
  for (let count = 0; count < 9; count++) {
    gestures.wheel({ x: 0.5, y: 0.8 }, { x: 0, y: 0.1 })
    advanceTimers(60)
  }
  expect(sent).toEqual([])
  advanceTimers(10)
  expect(sent).toEqual(['swipe 0.5 0.8 0.5 0.2 160'])
  gestures.wheel({ x: 0.5, y: 0.5 }, { x: 0, y: 0.01 })
  advanceTimers(70)
  expect(sent).toHaveLength(1)
})

test('sends touch moves to a simulator at most once per frame, and always releases the touch', () => {
  const gestures = createHandler('ios')
  gestures.move({ x: 0.9, y: 0.9 })
  gestures.press({ x: 0.5, y: 0.5 })
  gestures.move({ x: 0.5, y: 0.4 })
  gestures.move({ x: 0.5, y: 0.3 })
  advanceTimers(20)
  gestures.move({ x: 0.5, y: 0.2 })
  gestures.release({ x: 0.5, y: 0.1 })
  advanceTimers(20)
  expect(sent).toEqual(['down 0.5 0.5', 'move 0.5 0.4', 'up 0.5 0.1'])

  sent = []
  gestures.press({ x: 0.5, y: 0.5 })
  gestures.cancel()
  gestures.press({ x: 0.6, y: 0.6 })
  gestures.end()
  gestures.release({ x: 0.7, y: 0.7 })
  expect(sent).toEqual(['down 0.5 0.5', 'up 0.5 0.5', 'down 0.6 0.6', 'up 0.6 0.6'])
})

test('turns consecutive wheel events on a simulator into a single drag, which ends 120 ms after the last event', () => {
  const gestures = createHandler('ios')
  gestures.wheel({ x: 0.5, y: 0.5 }, { x: 0, y: 0.2 })
  gestures.move({ x: 0.9, y: 0.9 })
  advanceTimers(100)
  gestures.wheel({ x: 0.5, y: 0.5 }, { x: 0, y: 0.4 })
  advanceTimers(119)
  expect(sent).toEqual(['down 0.5 0.5', 'move 0.5 0.3', 'move 0.5 0'])
  advanceTimers(1)
  expect(sent.at(-1)).toBe('up 0.5 0')
})
