import type { Protocol } from 'devtools-protocol'
import type { GuestEvent } from '#shared/guest-views'
import type { GuestView } from './desktop'
import type { Session } from './devtools'
import { captureGuest, guestBox } from './guest-pictures'
import { watchNewWindows } from './new-windows'
import { buildCallScript, onFrame, runScript } from './pages'

const NEW_WINDOW_BINDING = 'tesslyNewWindow'
/** The binding exists in an isolated world only, so that the guest's own scripts can't fake a press. */
const PRESS_BINDING = { name: 'tesslyPress', world: 'tessly' }
/** How long after a press a guest may open a window: as long as browsers allow. */
const USER_ACTIVATION_MS = 5_000
/** A page that logs in a loop would keep the window busy. */
const MAX_LINES_PER_SECOND = 100
const MAX_LINE_LENGTH = 1_000
const RELOAD_MS = 2_000

interface GuestOptions {
  onEvent: (name: string, event: GuestEvent) => void
  onNewWindow: (url: string) => void
  /** Runs in each guest, isolated from the guest's own scripts. */
  script: string
}

/** Attaches to the cross-site frames of a page. Resolves to a function that lists the current ones. */
export async function watchGuests(page: Session, session: (id: string) => Session, options: GuestOptions) {
  const guests = new Map<string, GuestView>()
  page.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
    const guest = session(sessionId)
    attachGuest(page, guest, targetInfo.targetId, options)
      .then((view) => guests.set(sessionId, view))
      // The frame was removed before it was attached.
      .catch(() => {})
      .finally(() => guest.send('Runtime.runIfWaitingForDebugger').catch(() => {}))
  })
  page.on('Target.detachedFromTarget', ({ sessionId }) => void guests.delete(sessionId))
  await page.send('Target.setAutoAttach', {
    autoAttach: true,
    // The page of a guest starts only when our listeners are in place.
    waitForDebuggerOnStart: true,
    flatten: true,
    filter: [{ type: 'iframe' }],
  })
  return () => [...guests.values()]
}

async function attachGuest(page: Session, guest: Session, frameId: string, options: GuestOptions): Promise<GuestView> {
  const { backendNodeId } = await page.send('DOM.getFrameOwner', { frameId })
  const { node } = await page.send('DOM.describeNode', { backendNodeId })
  const name = attribute(node, 'name')
  const listeners = new Set<(event: GuestEvent) => void>()
  const tell = (event: GuestEvent) => {
    options.onEvent(name, event)
    for (const listener of listeners) listener(event)
  }
  const shown = trackPage(guest, frameId, attribute(node, 'src'), tell)
  forwardConsole(guest, tell)
  forwardPresses(guest, tell, options.onNewWindow)

  const newWindows = buildCallScript(watchNewWindows, `window.${NEW_WINDOW_BINDING}`)
  const apart =
    buildCallScript(watchPresses, `window.${PRESS_BINDING.name}`) + buildCallScript(blockOtherSchemes) + options.script
  await Promise.all([
    guest.send('Page.enable'),
    guest.send('Runtime.enable'),
    guest.send('Runtime.addBinding', { name: NEW_WINDOW_BINDING }),
    guest.send('Page.addScriptToEvaluateOnNewDocument', { source: newWindows }),
    guest.send('Runtime.addBinding', { name: PRESS_BINDING.name, executionContextName: PRESS_BINDING.world }),
    guest.send('Page.addScriptToEvaluateOnNewDocument', { source: apart, worldName: PRESS_BINDING.world }),
  ])

  return {
    name,
    get url() {
      return shown.url
    },
    run: (script, { timeoutMs } = {}) => runScript(guest, script, { timeoutMs }),
    async reload() {
      // The browser's error page can't go back to the URL, so the frame loads it again.
      if (shown.failed) return onFrame(page, backendNodeId, reloadFrame)
      // A page in an endless loop reloads only once its script is terminated.
      const reloading = runScript(guest, 'location.reload()', { timeoutMs: RELOAD_MS })
      await reloading.catch(() => guest.send('Runtime.terminateExecution'))
    },
    box: () => guestBox(page, backendNodeId),
    capture: () => captureGuest(page, backendNodeId),
    onEvent(listener) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
  }
}

type EmitEvent = (event: GuestEvent) => void

/** Returns an object that is kept up to date: the URL that the guest shows, and whether it failed to load. */
function trackPage(guest: Session, frameId: string, src: string, tell: EmitEvent) {
  const shown = { url: src, failed: false }
  guest.on('Page.frameNavigated', ({ frame }) => {
    if (frame.parentId && frame.id !== frameId) return
    shown.url = frame.unreachableUrl ?? frame.url
    shown.failed = Boolean(frame.unreachableUrl)
    if (shown.failed) tell({ type: 'failed', error: `${shown.url} could not be loaded.` })
  })
  guest.on('Inspector.targetCrashed', () => {
    shown.failed = true
    tell({ type: 'failed', error: `${shown.url} has crashed.` })
  })
  guest.on('Page.domContentEventFired', () => {
    // The browser's error page fires this event too.
    if (!shown.failed) tell({ type: 'loaded', url: shown.url })
  })
  guest.on('Page.navigatedWithinDocument', (moved) => {
    if (moved.frameId === frameId) tell({ type: 'navigated', url: moved.url })
  })
  return shown
}

function forwardConsole(guest: Session, tell: EmitEvent): void {
  let lines = { second: 0, count: 0 }
  guest.on('Runtime.consoleAPICalled', ({ args }) => {
    const second = Math.floor(Date.now() / 1_000)
    lines = { second, count: lines.second === second ? lines.count + 1 : 1 }
    if (lines.count <= MAX_LINES_PER_SECOND) {
      const text = args.map(({ value, description }) => String(value ?? description ?? '')).join(' ')
      tell({ type: 'console', text: text.slice(0, MAX_LINE_LENGTH) })
    }
    // Otherwise the browser keeps every logged object in memory until the page is closed.
    if (args.some(({ objectId }) => objectId)) guest.send('Runtime.discardConsoleEntries').catch(() => {})
  })
}

/** Reports keyboard shortcuts, and the URL that a press opens in a new window. */
function forwardPresses(guest: Session, tell: EmitEvent, onNewWindow: (url: string) => void): void {
  let pressedAt = Number.NEGATIVE_INFINITY
  guest.on('Runtime.bindingCalled', ({ name: binding, payload }) => {
    if (binding === PRESS_BINDING.name) {
      pressedAt = performance.now()
      if (payload) tell({ type: 'shortcut', key: JSON.parse(payload) })
    } else if (/^https:\/\//i.test(payload) && performance.now() < pressedAt + USER_ACTIVATION_MS) {
      // One press opens one window: a page that opens them in a loop would start hundreds of programs.
      pressedAt = Number.NEGATIVE_INFINITY
      onNewWindow(payload)
    }
  })
}

/**
 * Runs in the guest and reports every press, a double click only once. What the merchant types there is not reported:
 * only shortcuts and Escape are named, unless the page handles them.
 */
function watchPresses(report: (shortcut: string) => void): void {
  for (const type of ['keydown', 'mousedown', 'touchend'] as const) {
    addEventListener(type, ({ isTrusted, detail }) => isTrusted && detail < 2 && report(''), true)
  }
  addEventListener('keydown', ({ isTrusted, defaultPrevented, key, code, ctrlKey, metaKey, altKey, shiftKey }) => {
    if (!isTrusted || defaultPrevented || !(ctrlKey || metaKey || key === 'Escape')) return
    report(JSON.stringify({ key, code, ctrlKey, metaKey, altKey, shiftKey }))
  })
}

/** Runs in the guest. Blocks links to phone numbers and other programs, which leave an error page on the phone. */
function blockOtherSchemes(): void {
  window.navigation?.addEventListener('navigate', (event) => {
    if (!/^https?:/.test(event.destination.url)) event.preventDefault()
  })
}

function reloadFrame(this: HTMLIFrameElement): void {
  const { src } = this
  this.src = src
}

function attribute({ attributes = [] }: Protocol.DOM.Node, name: string): string {
  const at = attributes.findIndex((text, index) => index % 2 === 0 && text === name)
  return at < 0 ? '' : (attributes[at + 1] ?? '')
}
