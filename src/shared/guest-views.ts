/**
 * Guest views show the store's app inside the window's page, in a frame of another site. The page can't reach
 * into them, so the desktop layer runs its scripts there and tells it what happens in them. A guest is known by the
 * `name` of its frame.
 */
export interface GuestViews {
  /** Runs a script in the guest's page; its plain answer comes back, a promise is waited for. */
  run(name: string, script: string): Promise<unknown>
  reload(name: string): Promise<void>
  /** A picture of the guest as a PNG data address. */
  capture(name: string): Promise<string>
  onEvent(name: string, listener: (event: GuestEvent) => void): () => void
}

/** What a keyboard event tells of the keys that are held. */
interface Shortcut {
  key: string
  code: string
  ctrlKey: boolean
  metaKey: boolean
  altKey: boolean
  shiftKey: boolean
}

export type GuestEvent =
  | { type: 'loaded'; url: string }
  | { type: 'navigated'; url: string }
  | { type: 'console'; text: string }
  /** A key pressed in the guest that may be meant for us: Escape, or one together with Control or Command. */
  | { type: 'shortcut'; key: Shortcut }
  | { type: 'failed'; error: string }
