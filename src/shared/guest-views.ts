/**
 * Access to guest views, which show the store's app in a cross-origin iframe of the window. The page can't access their
 * content, so the desktop layer runs scripts in them and reports their events. `name` is the `name` attribute of the
 * iframe.
 */
export interface GuestViewApi {
  /** Runs a script in the guest view and resolves to the script's result, as plain data. Promises are awaited. */
  run(name: string, script: string): Promise<unknown>
  reload(name: string): Promise<void>
  /** Resolves to a screenshot of the guest view, as a PNG data URL. */
  capture(name: string): Promise<string>
  onEvent(name: string, listener: (event: GuestViewEvent) => void): () => void
}

/** A key and its modifiers, as in a `KeyboardEvent`. */
interface Shortcut {
  key: string
  code: string
  ctrlKey: boolean
  metaKey: boolean
  altKey: boolean
  shiftKey: boolean
}

export type GuestViewEvent =
  | { type: 'loaded'; url: string }
  | { type: 'navigated'; url: string }
  | { type: 'console'; text: string }
  /** A key pressed in the guest view that may be a shortcut of the window: Escape, or a key with Control or Command. */
  | { type: 'shortcut'; key: Shortcut }
  | { type: 'failed'; error: string }
