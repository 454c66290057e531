import type { GuestEvent } from '../shared/guest-views'

/**
 * The desktop as the core sees it. Only this folder knows the browser engine and the operating system; another shell
 * could take its place behind the same interface.
 */
export interface Desktop {
  /** False in a second copy: the first one was told to show itself. */
  readonly primary: boolean
  readonly versions: { shell: string; engine: string }
  /** The system's language, such as `en-GB`. */
  readonly locale: string
  onSecondCopy(listener: () => void): void
  /** Runs before the application ends, whatever the cause. */
  onBeforeQuit(listener: () => void | Promise<void>): void
  /** macOS: the application was activated, perhaps without a window. */
  onActivate(listener: () => void): void
  quit(): Promise<void>

  isDark(): boolean
  onModeChange(listener: (dark: boolean) => void): () => void

  createWindow(options: WindowOptions): Promise<AppWindow>
  /** The open windows, the main one first. */
  windows(): AppWindow[]

  /** Opens an http, https or mailto address in the merchant's own program; false when none could be started. */
  openExternal(url: string): Promise<boolean>
  /** Shows a file in the system's file manager. */
  showInFolder(path: string): Promise<boolean>
  copyText(text: string): Promise<boolean>
  saveDialog(options: SaveDialogOptions): Promise<SaveChoice | null>
  openDialog(options: OpenDialogOptions): Promise<string | null>

  secrets: SecretBox
  openHiddenPage(options: HiddenPageOptions): Promise<HiddenPage>
}

export interface WindowOptions {
  title: string
  width: number
  height: number
  minWidth: number
  minHeight: number
  backgroundColor: string
  icon: string
  /** Handed to the page's bridge script. */
  pageData: unknown
  /** Addresses that guest views may load. */
  guestBases: readonly string[]
  permissions: readonly string[]
  /** A development server that serves the page in place of the built files. */
  devServer?: string
  onRequest: RequestHandler
}

/** Answers one request of a page; what it throws fails the page's request. */
export type RequestHandler = (window: AppWindow, channel: string, args: unknown[]) => Promise<unknown>

export interface AppWindow {
  readonly id: number
  readonly closed: boolean
  /** Sends a push to the page; dropped once the window is closed. Byte arrays inside arrive as byte arrays. */
  push(channel: string, payload: unknown): void
  /** Restores, shows and focuses the window and makes the application the active one. */
  focus(): Promise<void>
  setIcon(path: string): void
  close(): Promise<void>
  guests(): GuestView[]
  onClosed(listener: () => void): void
}

/** A web page of others inside the window: no bridge, a sandbox of its own. */
export interface GuestView {
  /** The `name` of its frame. */
  readonly name: string
  readonly url: string
  run(script: string, options?: { timeoutMs?: number }): Promise<unknown>
  reload(): Promise<void>
  capture(): Promise<Uint8Array>
  onEvent(listener: (event: GuestEvent) => void): () => void
}

export interface FileType {
  name: string
  extensions: string[]
}

export interface SaveDialogOptions {
  title: string
  fileName: string
  types: FileType[]
}

export interface SaveChoice {
  path: string
  /** True where the system has no dialog: the path is a free name in the Downloads folder. */
  chosenForMerchant: boolean
}

export interface OpenDialogOptions {
  title: string
  types: FileType[]
}

/** Small secrets, sealed with a key that the system's keychain keeps. */
export interface SecretBox {
  available(): Promise<boolean>
  seal(text: string): Promise<Uint8Array>
  unseal(bytes: Uint8Array): Promise<string>
}

export interface HiddenPageOptions {
  width: number
  height: number
  scripts?: boolean
  transparent?: boolean
  /** Scale of the pixels; 1 unless given. */
  scale?: number
  /** Files that the page may load from a private address, by path below it; `index.html` is opened first. */
  files?: Record<string, { type: string; data: Uint8Array | string }>
  /** An address to open in place of the files. */
  url?: string
  /** Answers whether the page may load an address; everything but its own files is refused without it. */
  allow?: (url: string) => boolean
}

/** An off-screen page for one rendering job, with cookies of its own. */
export interface HiddenPage {
  run(script: string, options?: { timeoutMs?: number }): Promise<unknown>
  capture(options?: { type?: 'png' | 'jpeg'; quality?: number }): Promise<Uint8Array>
  resize(width: number, height: number): Promise<void>
  onConsole(listener: (text: string) => void): () => void
  close(): Promise<void>
}
