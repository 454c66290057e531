import type { Protocol } from 'devtools-protocol'
import type { GuestEvent } from '#shared/guest-views'
import type { GuestView } from './desktop'
import type { Session } from './devtools'
import { boxOf, captureGuest } from './guest-pictures'
import { watchNewWindows } from './new-windows'
import { callText, onFrame, runScript } from './pages'

const NEW_WINDOW = 'tesslyNewWindow'
/** Apart from the guest's own scripts, which can't pretend that something was pressed. */
const PRESS = { name: 'tesslyPress', world: 'tessly' }
/** As long as browsers let a page act on a press. */
const PRESS_COUNTS_MS = 5_000
/** What a page logs in a loop would keep the window busy with nothing else. */
const LINES_A_SECOND = 100
const LONGEST_LINE = 1_000
const RELOAD_MS = 2_000

interface GuestOptions {
  onEvent: (name: string, event: GuestEvent) => void
  onNewWindow: (url: string) => void
  /** Runs in each guest apart from the guest's own scripts. */
  script: string
}

/** Follows the frames of other sites in a page. Gives back the list of those that are there. */
export async function watchGuests(page: Session, session: (id: string) => Session, options: GuestOptions) {
  const guests = new Map<string, GuestView>()
  page.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
    const guest = session(sessionId)
    attachGuest(page, guest, targetInfo.targetId, options)
      .then((view) => guests.set(sessionId, view))
      // A frame that is gone before we got to know it.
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
  const shown = followPage(guest, frameId, attribute(node, 'src'), tell)
  passOnLines(guest, tell)
  passOnPresses(guest, tell, options.onNewWindow)

  const newWindows = callText(watchNewWindows, `window.${NEW_WINDOW}`)
  const apart = callText(watchPresses, `window.${PRESS.name}`) + callText(stayOnTheWeb) + options.script
  await Promise.all([
    guest.send('Page.enable'),
    guest.send('Runtime.enable'),
    guest.send('Runtime.addBinding', { name: NEW_WINDOW }),
    guest.send('Page.addScriptToEvaluateOnNewDocument', { source: newWindows }),
    guest.send('Runtime.addBinding', { name: PRESS.name, executionContextName: PRESS.world }),
    guest.send('Page.addScriptToEvaluateOnNewDocument', { source: apart, worldName: PRESS.world }),
  ])

  return {
    name,
    get url() {
      return shown.url
    },
    run: (script, { timeoutMs } = {}) => runScript(guest, script, { timeoutMs }),
    async reload() {
      // The browser's own page about a failure can't go back to the address: the frame has to.
      if (shown.failed) return onFrame(page, backendNodeId, reopen)
      // A page that is caught in a loop hears of it when it is taken out of the loop.
      const reloading = runScript(guest, 'location.reload()', { timeoutMs: RELOAD_MS })
      await reloading.catch(() => guest.send('Runtime.terminateExecution'))
    },
    box: () => boxOf(page, backendNodeId),
    capture: () => captureGuest(page, backendNodeId),
    onEvent(listener) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
  }
}

type Tell = (event: GuestEvent) => void

/** Which page the guest shows, and whether it could be loaded: kept up to date in the record that it gives back. */
function followPage(guest: Session, frameId: string, src: string, tell: Tell) {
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
    // The browser's own page about the failure loads too.
    if (!shown.failed) tell({ type: 'loaded', url: shown.url })
  })
  guest.on('Page.navigatedWithinDocument', (moved) => {
    if (moved.frameId === frameId) tell({ type: 'navigated', url: moved.url })
  })
  return shown
}

function passOnLines(guest: Session, tell: Tell): void {
  let lines = { second: 0, count: 0 }
  guest.on('Runtime.consoleAPICalled', ({ args }) => {
    const second = Math.floor(Date.now() / 1_000)
    lines = { second, count: lines.second === second ? lines.count + 1 : 1 }
    if (lines.count <= LINES_A_SECOND) {
      const text = args.map(({ value, description }) => String(value ?? description ?? '')).join(' ')
      tell({ type: 'console', text: text.slice(0, LONGEST_LINE) })
    }
    // The browser keeps every logged object for us, for as long as the page is open.
    if (args.some(({ objectId }) => objectId)) guest.send('Runtime.discardConsoleEntries').catch(() => {})
  })
}

/** Shortcuts, and the address that a press wants to open in a window of its own. */
function passOnPresses(guest: Session, tell: Tell, onNewWindow: (url: string) => void): void {
  let pressedAt = Number.NEGATIVE_INFINITY
  guest.on('Runtime.bindingCalled', ({ name: binding, payload }) => {
    if (binding === PRESS.name) {
      pressedAt = performance.now()
      if (payload) tell({ type: 'shortcut', key: JSON.parse(payload) })
    } else if (/^https:\/\//i.test(payload) && performance.now() < pressedAt + PRESS_COUNTS_MS) {
      // A press opens one window; a page that asks in a loop would start hundreds of programs.
      pressedAt = Number.NEGATIVE_INFINITY
      onNewWindow(payload)
    }
  })
}

/**
 * Runs in the guest and tells of every press, once of a double click. What the merchant types there stays there: of the keys
 * only shortcuts and Escape are named, unless the page takes them.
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

/** Runs in the guest. A link to a telephone number or to another program would leave an error page in the phone. */
function stayOnTheWeb(): void {
  window.navigation?.addEventListener('navigate', (event) => {
    if (!/^https?:/.test(event.destination.url)) event.preventDefault()
  })
}

function reopen(this: HTMLIFrameElement): void {
  const { src } = this
  this.src = src
}

function attribute({ attributes = [] }: Protocol.DOM.Node, name: string): string {
  const at = attributes.findIndex((text, index) => index % 2 === 0 && text === name)
  return at < 0 ? '' : (attributes[at + 1] ?? '')
}
