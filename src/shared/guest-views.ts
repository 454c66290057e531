/**
 * Guest views show the store's app inside the window's page, in a cross-origin iframe. The page can't access its
 * content, so the desktop layer runs scripts there and reports its events. A guest is identified by the `name` of its
 * iframe.
 */
export interface GuestViews {
  /** Runs a script in the guest's page and returns its result as plain data. Promises are awaited. */
  run(name: string, script: string): Promise<unknown>
  reload(name: string): Promise<void>
  /** A screenshot of the guest, as a PNG data URL. */
  capture(name: string): Promise<string>
  onEvent(name: string, listener: (event: GuestEvent) => void): () => void
}

/** The key and its modifiers, as in a `KeyboardEvent`. */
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
  /** A key pressed in the guest that may be a shortcut of the window: Escape, or a key with Control or Command. */
  | { type: 'shortcut'; key: Shortcut }
  | { type: 'failed'; error: string }
