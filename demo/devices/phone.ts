/** The screen of a phone, 1080 by 2400 pixels, and the hand on it. */
export interface Phone {
  /** Opens the store's app, whose address stands in its package, as the link says. */
  follow(link: string, storeApp: string): Promise<void>
  /** The finger goes from point to point; one point is a tap. */
  touch(points: readonly (readonly [x: number, y: number])[], ms: number): Promise<void>
  type(text: string): Promise<void>
  press(key: PhoneKey): Promise<void>
  /** As PNG. */
  picture(): Promise<Buffer>
  /** Hands over the screen as an H.264 stream until it is stopped. */
  record(size: { width: number; height: number }, write: (piece: Buffer) => void): () => void
  close(): Promise<void>
}

export type PhoneKey = 'enter' | 'backspace' | 'home' | 'back' | 'lock'

export const SCREEN = { width: 1080, height: 2400 }
