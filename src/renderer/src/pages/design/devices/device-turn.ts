import type { DeviceBezel, DeviceInput } from '#shared/devices'

export type DeviceRotation = 0 | 90 | 180 | 270

export interface Size {
  width: number
  height: number
}

/** Which display of a device is shown, and how it is rotated. */
interface ShownDisplay {
  turn: DeviceRotation
  /** Number of the display that receives the input. */
  screen: number
}

/** Returns the visible display of a foldable: the one whose aspect ratio matches the frames. */
export function screenFor(bezel: DeviceBezel | null, frameSize: Size | null): DeviceBezel | null {
  if (!bezel?.others || !frameSize?.width || !frameSize.height) return bezel
  const ratio = frameSize.width / frameSize.height
  const getRatioDifference = ({ pixels }: DeviceBezel) =>
    pixels ? Math.abs(pixels.width / pixels.height - ratio) : Number.POSITIVE_INFINITY
  let nearest = bezel
  for (const display of bezel.others) {
    if (getRatioDifference(display) < getRatioDifference(nearest)) nearest = display
  }
  return getRatioDifference(nearest) < 0.01 ? nearest : bezel
}

/** Returns the clockwise rotation of the phone at which its screen is upright. */
export function turnOf(display: DeviceBezel | null): DeviceRotation {
  return ((360 - (display?.rotation ?? 0)) % 360) as DeviceRotation
}

/** Converts a point on the rotated screen to the device's own, unrotated coordinates. */
function unturn(u: number, v: number, turn: DeviceRotation): { x: number; y: number } {
  if (turn === 90) return { x: v, y: 1 - u }
  if (turn === 180) return { x: 1 - u, y: 1 - v }
  if (turn === 270) return { x: 1 - v, y: u }
  return { x: u, y: v }
}

/** Converts an input from the rotated screen to the device's own coordinates, and adds the display's number. */
export function toDevice(input: DeviceInput, { turn, screen }: ShownDisplay): DeviceInput {
  if (input.type === 'touch' || input.type === 'tap') return { ...input, ...unturn(input.x, input.y, turn), screen }
  if (input.type !== 'swipe') return input
  const from = unturn(input.x1, input.y1, turn)
  const to = unturn(input.x2, input.y2, turn)
  return { ...input, x1: from.x, y1: from.y, x2: to.x, y2: to.y, screen }
}
