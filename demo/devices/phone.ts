/** A phone with a screen of 1080 by 2400 pixels, and the input it takes. */
export interface Phone {
  /** Follows a deep link in the store's app. `storeApp` is the URL from the app's package. */
  follow(link: string, storeApp: string): Promise<void>
  /** A swipe from point to point; a single point is a tap. */
  touch(points: readonly (readonly [x: number, y: number])[], ms: number): Promise<void>
  type(text: string): Promise<void>
  press(key: PhoneKey): Promise<void>
  /** A screenshot as PNG. */
  picture(): Promise<Buffer>
  /** Passes the screen to `write` as an H.264 stream. Returns a function that stops it. */
  record(size: { width: number; height: number }, write: (piece: Buffer) => void): () => void
  close(): Promise<void>
}

export type PhoneKey = 'enter' | 'backspace' | 'home' | 'back' | 'lock'

export const SCREEN = { width: 1080, height: 2400 }
