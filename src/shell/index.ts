import { readFile } from 'node:fs/promises'
import type { Server } from 'node:http'
import { basename } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { findBrowser } from './browser'
import type { DesktopShell, WindowOptions } from './desktop'
import { showErrorDialog, showSaveDialog } from './dialogs'
import { createHiddenPageManager } from './hidden-pages'
import { acquireInstanceLock } from './instance'
import { listenOnFreePort } from './page-server'
import { createSecretBox } from './secrets'
import { getSystemLocale, openExternal, showInFolder } from './system'
import { allowTestAccess } from './test-access'
import { type BrowserAppWindow, openWindow } from './window'

export { showErrorDialog }

interface DesktopOptions {
  productName: string
  userDataFolder: string
  /** Folder with the built files of the window's page. */
  pageFolder: string
  /** Path of the script that runs before the page's own scripts. */
  bridgeScript: string
  /** Lets the process that started the core control the window. Only for tests, which run the core from source. */
  allowsTestAccess?: boolean
}

/** Time limit for the `onBeforeQuit` listeners. Over a slow connection, saving a design takes seconds. */
const BEFORE_QUIT_MS = 10_000
/**
 * A browser that exits sooner than this is restarted. On Windows, an updated browser installs its new version at the
 * next start and exits, and a virus scanner may still lock the settings written by the previous browser.
 */
const QUICK_EXIT_MS = 10_000
/** Maximum number of attempts to start the browser. The last one uses a new profile. */
const MAX_ATTEMPTS = 4
const RETRY_DELAY_MS = 1_000

/** Starts the desktop layer, without a window yet. Throws a readable error if there is no browser or no screen. */
export async function startDesktopShell(options: DesktopOptions): Promise<DesktopShell> {
  const program = findBrowser()
  if (process.platform === 'linux' && !process.env.DISPLAY && !process.env.WAYLAND_DISPLAY) {
    throw new Error(`${options.productName} needs a screen: neither DISPLAY nor WAYLAND_DISPLAY is set.`)
  }
  const secondInstanceListeners = new Set<() => void>()
  const crashListeners = new Set<() => void>()
  const quitListeners = new Set<() => void | Promise<void>>()
  const darkModeListeners = new Set<(dark: boolean) => void>()
  const versions = { shell: process.versions.node, engine: basename(program) }
  const hiddenPages = createHiddenPageManager(program, options.userDataFolder)
  let openingWindow: Promise<BrowserAppWindow> | null = null
  let mainWindow: BrowserAppWindow | null = null
  let dark = false
  let quitting: Promise<void> | null = null

  const handleSecondInstance = () => {
    if (!quitting) for (const listener of secondInstanceListeners) listener()
    // False if a listener has called `quit`, to make way for the other instance.
    return !quitting
  }
  const [instance, server] = await Promise.all([
    acquireInstanceLock(options.userDataFolder, handleSecondInstance),
    listenOnFreePort(),
  ])

  async function shutDown(): Promise<void> {
    const listenersDone = Promise.allSettled([...quitListeners].map(async (listener) => listener()))
    await Promise.race([listenersDone, new Promise((resolve) => setTimeout(resolve, BEFORE_QUIT_MS))])
    await Promise.all([mainWindow?.close(), hiddenPages.close()])
    instance.release()
    process.exit(0)
  }
  function quit(): Promise<void> {
    quitting ??= shutDown()
    return quitting
  }
  // Keep listening after the first signal: Ctrl+C may arrive twice, from the terminal and from our parent process.
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, quit)

  /** Opens the window. Retries if the browser exits soon after its start. */
  async function openMainWindow(windowOptions: WindowOptions): Promise<BrowserAppWindow> {
    for (let attempt = 1; ; attempt++) {
      const startedAt = performance.now()
      const isLastAttempt = attempt === MAX_ATTEMPTS
      try {
        const windowServer = attempt === 1 ? server : await listenOnFreePort()
        // Set `mainWindow` before the window is ready: the page may report dark mode earlier, and the icon then changes
        // for all windows that `windows()` returns.
        mainWindow = startWindow(windowOptions, { server: windowServer, usesNewProfile: isLastAttempt })
        await mainWindow.ready()
        break
      } catch (error) {
        const hasExitedQuickly = performance.now() - startedAt <= QUICK_EXIT_MS
        const canRetry = hasExitedQuickly && !isLastAttempt && !mainWindow?.isForbidden && !quitting
        if (!canRetry) throw error
        await wait(RETRY_DELAY_MS)
      }
    }
    versions.engine = mainWindow.browserVersion
    mainWindow.onClosed(quit)
    if (options.allowsTestAccess) allowTestAccess(await mainWindow.page, quit)
    return mainWindow
  }

  function startWindow(
    windowOptions: WindowOptions,
    attemptOptions: { server: Server; usesNewProfile: boolean },
  ): BrowserAppWindow {
    return openWindow(windowOptions, {
      ...options,
      ...attemptOptions,
      program,
      bridge: () => readFile(options.bridgeScript, 'utf8'),
      openExternal: (url) => void desktop.openExternal(url),
      onDarkModeChange(isDark) {
        if (isDark === dark) return
        dark = isDark
        for (const listener of darkModeListeners) listener(dark)
      },
      onCrash() {
        for (const listener of crashListeners) listener()
      },
    })
  }

  const desktop: DesktopShell = {
    primary: instance.primary,
    versions,
    locale: getSystemLocale,
    onSecondInstance: (listener) => void secondInstanceListeners.add(listener),
    onPageCrash: (listener) => void crashListeners.add(listener),
    onBeforeQuit: (listener) => void quitListeners.add(listener),
    quit,
    isDark: () => dark,
    onDarkModeChange(listener) {
      darkModeListeners.add(listener)
      return () => void darkModeListeners.delete(listener)
    },

    createWindow(windowOptions) {
      openingWindow ??= openMainWindow(windowOptions)
      return openingWindow
    },
    windows: () => (mainWindow && !mainWindow.closed ? [mainWindow] : []),

    openExternal,
    showInFolder,
    async copyText(text) {
      if (!mainWindow || mainWindow.closed) return false
      return mainWindow.copyText(text).then(
        () => true,
        () => false,
      )
    },
    saveDialog: showSaveDialog,
    secrets: createSecretBox(options.productName),
    openHiddenPage: hiddenPages.open,
  }
  return desktop
}
