import { readFile } from 'node:fs/promises'
import { findBrowser } from './browser'
import type { AppWindow, Desktop } from './desktop'
import { takeInstance } from './instance'
import { openWindow } from './window'

export interface DesktopOptions {
  productName: string
  userDataFolder: string
  /** The built page of the window. */
  pageFolder: string
  /** Runs in the page before its own scripts. */
  bridgeScript: string
}

const BEFORE_QUIT_MS = 5_000

export async function startDesktop(options: DesktopOptions): Promise<Desktop> {
  const program = findBrowser()
  if (process.platform === 'linux' && !process.env.DISPLAY && !process.env.WAYLAND_DISPLAY) {
    throw new Error(`${options.productName} needs a screen: neither DISPLAY nor WAYLAND_DISPLAY is set.`)
  }
  const secondCopyListeners = new Set<() => void>()
  const quitListeners = new Set<() => void | Promise<void>>()
  const modeListeners = new Set<(dark: boolean) => void>()
  const instance = await takeInstance(options.userDataFolder, () => call(secondCopyListeners))
  let open: AppWindow | null = null
  let dark = false
  let quitting = false

  async function quit(): Promise<void> {
    if (quitting) return
    quitting = true
    const tidied = Promise.allSettled([...quitListeners].map(async (listener) => listener()))
    await Promise.race([tidied, new Promise((resolve) => setTimeout(resolve, BEFORE_QUIT_MS))])
    await open?.close()
    instance.release()
    process.exit(0)
  }
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, quit)

  return {
    primary: instance.primary,
    versions: { shell: process.versions.node, engine: program },
    locale: Intl.DateTimeFormat().resolvedOptions().locale,
    onSecondCopy: (listener) => void secondCopyListeners.add(listener),
    onBeforeQuit: (listener) => void quitListeners.add(listener),
    onActivate: () => {},
    quit,
    isDark: () => dark,
    onModeChange(listener) {
      modeListeners.add(listener)
      return () => modeListeners.delete(listener)
    },
    async createWindow(windowOptions) {
      open = await openWindow(windowOptions, {
        ...options,
        program,
        bridge: () => readFile(options.bridgeScript, 'utf8'),
        openExternal: () => {},
        onColours(now) {
          if (now === dark) return
          dark = now
          call(modeListeners, dark)
        },
      })
      open.onClosed(() => {
        open = null
        void quit()
      })
      return open
    },
    windows: () => (open ? [open] : []),
    openExternal: notYet,
    showInFolder: notYet,
    copyText: notYet,
    saveDialog: notYet,
    openDialog: notYet,
    secrets: { available: async () => false, seal: notYet, unseal: notYet },
    openHiddenPage: notYet,
  }
}

function call<Payload extends unknown[]>(listeners: Set<(...payload: Payload) => void>, ...payload: Payload): void {
  for (const listener of listeners) listener(...payload)
}

async function notYet(): Promise<never> {
  throw new Error('This is not available yet.')
}
