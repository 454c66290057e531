import type { ViewingContext } from '#shared/assistant'
import type { DevicePlatform } from '#shared/devices'

/** The live screen of the device that the merchant is viewing. Updated by the component that renders the screen. */
export const deviceShown: {
  canvas: HTMLCanvasElement | null
  /** The rotation of the device on the page, in degrees clockwise. */
  turn: 0 | 90 | 180 | 270
  target: DevicePlatform | null
} = { canvas: null, turn: 0, target: null }

const MAX_EDGE = 900

/** Returns an upright screenshot of the device that the merchant is viewing; null if none is visible. */
export function deviceSnapshot(): NonNullable<ViewingContext['device']> | null {
  const { canvas, turn, target } = deviceShown
  if (!canvas || !target || canvas.width === 0 || canvas.height === 0) return null
  // The canvas is hidden until its first frame, and whenever its page is hidden.
  if (!canvas.checkVisibility({ visibilityProperty: true })) return null
  const isSideways = turn === 90 || turn === 270
  const width = isSideways ? canvas.height : canvas.width
  const height = isSideways ? canvas.width : canvas.height
  const scale = Math.min(1, MAX_EDGE / Math.max(width, height))
  const snapshot = document.createElement('canvas')
  snapshot.width = Math.round(width * scale)
  snapshot.height = Math.round(height * scale)
  try {
    const context = snapshot.getContext('2d')
    if (!context) return null
    context.translate(snapshot.width / 2, snapshot.height / 2)
    context.rotate((turn * Math.PI) / 180)
    context.scale(scale, scale)
    context.drawImage(canvas, -canvas.width / 2, -canvas.height / 2)
    const image = snapshot.toDataURL('image/jpeg', 0.7)
    return image.startsWith('data:image/jpeg;base64,') ? { image, target } : null
  } catch {
    return null
  }
}
