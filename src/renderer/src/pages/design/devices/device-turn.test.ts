import { expect, test } from 'vitest'
import type { DeviceBezel } from '#shared/devices'
import { screenFor, toDevice, turnOf } from './device-turn'

const createBezel = (screenID: number, width: number, height: number, rotation = 0): DeviceBezel => ({
  width: 400,
  height: 800,
  screen: { x: 20, y: 20, width: 360, height: 760 },
  frame: '',
  mask: '',
  screenID,
  pixels: { width, height },
  rotation,
})
const inner = createBezel(3, 2000, 2800, 270)
const foldable = { ...createBezel(1, 1170, 2532), others: [inner] }

test('picks the display of a foldable that matches the frame size, and rotates it upright', () => {
  expect(screenFor(foldable, null)).toBe(foldable)
  expect(screenFor(foldable, { width: 857, height: 1200 })).toBe(inner)
  expect(screenFor(foldable, { width: 1000, height: 1000 })).toBe(foldable)
  expect(turnOf(inner)).toBe(90)
  expect(turnOf(null)).toBe(0)
})

test('maps a touch on the rotated screen to device coordinates', () => {
  const topRight = { type: 'tap', x: 1, y: 0 } as const
  for (const [turn, x, y] of [
    [0, 1, 0],
    [90, 0, 0],
    [180, 0, 1],
    [270, 1, 1],
  ] as const) {
    expect(toDevice(topRight, { turn, screen: 3 })).toEqual({ type: 'tap', x, y, screen: 3 })
  }
  const swipe = { type: 'swipe', x1: 0.2, y1: 0.5, x2: 0.2, y2: 0, ms: 200 } as const
  expect(toDevice(swipe, { turn: 90, screen: 0 })).toMatchObject({ x1: 0.5, y1: 0.8, x2: 0, y2: 0.8 })
})
