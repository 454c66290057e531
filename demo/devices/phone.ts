/** A simulated phone. Coordinates are in pixels of its screen. */
export interface SimulatedPhone {
  /** Opens a deep link in the store's app. `storeApp` is the URL of the app's web build. */
  follow(link: string, storeApp: string): Promise<void>
  /** Swipes from the first point to the second, or taps if there is only one. `ms` is the duration. */
  touch(points: readonly (readonly [x: number, y: number])[], ms: number): Promise<void>
  type(text: string): Promise<void>
  press(key: PhoneKey): Promise<void>
  /** Takes a screenshot, as PNG. */
  picture(): Promise<Buffer>
  /** Streams the screen to `write` as H.264 video. Returns a function that stops the stream. */
  record(size: { width: number; height: number }, write: (piece: Buffer) => void): () => void
  close(): Promise<void>
}

export type PhoneKey = 'enter' | 'backspace' | 'home' | 'back' | 'lock'

export const SCREEN_SIZE = { width: 1080, height: 2400 }
