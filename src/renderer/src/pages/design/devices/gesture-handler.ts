import { clamp } from '#shared/designer/values'
import type { DeviceInput, DevicePlatform } from '#shared/devices'

/** A position on the visible screen, as fractions of its width and height from the top left corner. */
export interface ScreenPoint {
  x: number
  y: number
}

/** Converts the merchant's pointer and wheel events on a device's screen into input for the device. */
export interface GestureHandler {
  press(point: ScreenPoint): void
  move(point: ScreenPoint): void
  release(point: ScreenPoint): void
  /** Call if the system cancels the press without an end position. */
  cancel(): void
  /** Scrolls by a distance that is given in fractions of the screen. */
  wheel(point: ScreenPoint, delta: ScreenPoint): void
  /** Releases a press that is still active, before the handler is discarded. */
  end(): void
}

export function createGestureHandler(target: DevicePlatform, send: (input: DeviceInput) => void): GestureHandler {
  return target === 'ios' ? createSimulatorGestures(send) : createEmulatorGestures(send)
}

const WHEEL_LIFT_MS = 120

/** Sends each touch as continuous events, since a simulator follows the finger. */
function createSimulatorGestures(send: (input: DeviceInput) => void): GestureHandler {
  /** Position of the finger on the device, moved by the pointer or the wheel; null while no finger is down. */
  let finger: ScreenPoint | null = null
  /** Whether the merchant is pressing the pointer. The wheel puts the finger down without a press. */
  let isPressed = false
  let frame = 0
  let liftTimer: ReturnType<typeof setTimeout> | undefined

  function touch(phase: 'down' | 'move' | 'up', point: ScreenPoint): void {
    finger = phase === 'up' ? null : point
    send({ type: 'touch', phase, ...point })
  }

  function lift(point: ScreenPoint | null = finger): void {
    clearTimeout(liftTimer)
    cancelAnimationFrame(frame)
    frame = 0
    isPressed = false
    if (finger && point) touch('up', point)
  }

  return {
    press(point) {
      lift()
      isPressed = true
      touch('down', point)
    },
    move(point) {
      if (!isPressed || frame) return
      frame = requestAnimationFrame(() => {
        frame = 0
        touch('move', point)
      })
    },
    release: lift,
    cancel: () => lift(),
    wheel(point, delta) {
      if (isPressed) return
      clearTimeout(liftTimer)
      const from = finger ?? point
      if (!finger) touch('down', from)
      touch('move', { x: clampFraction(from.x - delta.x), y: clampFraction(from.y - delta.y) })
      liftTimer = setTimeout(lift, WHEEL_LIFT_MS)
    },
    end: () => lift(),
  }
}

/** Longest movement that still counts as a tap, in thousandths of the screen. */
const MAX_TAP_MOVE = 14
const SWIPE_MS = { min: 120, max: 1_200, ofWheel: 160 }
const WHEEL_REST_MS = 70
const MAX_WHEEL_SWIPE = 0.6
const MIN_WHEEL_SWIPE = 0.01

/** Collects pointer events into complete taps and swipes, since an emulator accepts nothing else. */
function createEmulatorGestures(send: (input: DeviceInput) => void): GestureHandler {
  let pressStart: (ScreenPoint & { since: number }) | null = null
  let scrolled: { from: ScreenPoint; delta: ScreenPoint } | null = null
  let restTimer: ReturnType<typeof setTimeout> | undefined

  function swipe(from: ScreenPoint, to: ScreenPoint, ms: number): void {
    send({ type: 'swipe', x1: from.x, y1: from.y, x2: to.x, y2: to.y, ms })
  }

  function endWheel(): void {
    if (!scrolled) return
    const { from, delta } = scrolled
    scrolled = null
    if (Math.hypot(delta.x, delta.y) <= MIN_WHEEL_SWIPE) return
    const limitDistance = (distance: number) => clamp(distance, -MAX_WHEEL_SWIPE, MAX_WHEEL_SWIPE)
    swipe(
      from,
      { x: clampFraction(from.x - limitDistance(delta.x)), y: clampFraction(from.y - limitDistance(delta.y)) },
      SWIPE_MS.ofWheel,
    )
  }

  return {
    press(point) {
      pressStart = { ...point, since: performance.now() }
    },
    move() {},
    release(point) {
      if (!pressStart) return
      const from = pressStart
      pressStart = null
      if (Math.hypot(point.x - from.x, point.y - from.y) * 1000 < MAX_TAP_MOVE) return send({ type: 'tap', ...point })
      const ms = Math.round(performance.now() - from.since)
      swipe(from, point, clamp(ms, SWIPE_MS.min, SWIPE_MS.max))
    },
    cancel() {
      pressStart = null
    },
    wheel(point, delta) {
      scrolled ??= { from: point, delta: { x: 0, y: 0 } }
      scrolled.delta = { x: scrolled.delta.x + delta.x, y: scrolled.delta.y + delta.y }
      clearTimeout(restTimer)
      restTimer = setTimeout(endWheel, WHEEL_REST_MS)
    },
    end() {
      pressStart = null
      clearTimeout(restTimer)
    },
  }
}

const clampFraction = (fraction: number) => clamp(fraction, 0, 1)
