import type { Protocol } from 'devtools-protocol'
import type { GuestViewEvent } from '#shared/guest-views'
import type { GuestView } from './desktop'
import type { DevToolsSession } from './devtools'
import { captureGuestView, getGuestViewBounds } from './guest-screenshots'
import { interceptNewWindows } from './new-windows'
import { buildCallScript, callWithIframe, runScript } from './pages'

const NEW_WINDOW_BINDING = 'tesslyNewWindow'
/**
 * A function that our scripts in a guest view call to report user input. It only exists in an isolated world, so that
 * the guest's own scripts can't fake input.
 */
const PRESS_BINDING = { name: 'tesslyPress', world: 'tessly' }
/** Time after a click or key press in which a guest view may open a new window. Browsers have the same limit. */
const USER_ACTIVATION_MS = 5_000
/** Limits how many console messages a guest view can report. A page that logs in a loop would keep the window busy. */
const MAX_LINES_PER_SECOND = 100
const MAX_LINE_LENGTH = 1_000
const RELOAD_TIMEOUT_MS = 2_000

interface GuestOptions {
  onEvent: (name: string, event: GuestViewEvent) => void
  onNewWindow: (url: string) => void
  /** Source of a script that runs in each guest view, isolated from the guest's own scripts. */
  script: string
}

/**
 * Attaches to the cross-site iframes of a page, including later ones. Resolves to a function that returns the current
 * guest views.
 */
export async function trackGuestViews(
  page: DevToolsSession,
  session: (id: string) => DevToolsSession,
  options: GuestOptions,
) {
  const guests = new Map<string, GuestView>()
  page.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
    const guest = session(sessionId)
    attachGuest(page, guest, targetInfo.targetId, options)
      .then((view) => guests.set(sessionId, view))
      // Ignore an iframe that was removed before it was attached.
      .catch(() => {})
      .finally(() => guest.send('Runtime.runIfWaitingForDebugger').catch(() => {}))
  })
  page.on('Target.detachedFromTarget', ({ sessionId }) => void guests.delete(sessionId))
  await page.send('Target.setAutoAttach', {
    autoAttach: true,
    // Pauses each new guest view until our listeners are in place.
    waitForDebuggerOnStart: true,
    flatten: true,
    filter: [{ type: 'iframe' }],
  })
  return () => [...guests.values()]
}

async function attachGuest(
  page: DevToolsSession,
  guest: DevToolsSession,
  frameId: string,
  options: GuestOptions,
): Promise<GuestView> {
  const { backendNodeId } = await page.send('DOM.getFrameOwner', { frameId })
  const { node } = await page.send('DOM.describeNode', { backendNodeId })
  const name = getAttribute(node, 'name')
  const emit = (event: GuestViewEvent) => options.onEvent(name, event)
  const pageState = trackPage(guest, frameId, getAttribute(node, 'src'), emit)
  forwardConsole(guest, emit)
  forwardPresses(guest, emit, options.onNewWindow)
  await Promise.all([guest.send('Page.enable'), guest.send('Runtime.enable'), addScripts(guest, options.script)])

  return {
    name,
    get url() {
      return pageState.url
    },
    run: (script, { timeoutMs } = {}) => runScript(guest, script, { timeoutMs }),
    async reload() {
      // If the browser shows an error page, load the iframe's URL again: reloading would only reload the error page.
      if (pageState.failed) return callWithIframe(page, backendNodeId, reloadFrame)
      // A page in an infinite loop only reloads after its script is terminated.
      const reloading = runScript(guest, 'location.reload()', { timeoutMs: RELOAD_TIMEOUT_MS })
      await reloading.catch(() => guest.send('Runtime.terminateExecution'))
    },
    getBounds: () => getGuestViewBounds(page, backendNodeId),
    capture: () => captureGuestView(page, backendNodeId),
  }
}

type EmitEvent = (event: GuestViewEvent) => void

/** Adds the scripts that run in the guest view before its own scripts. */
async function addScripts(guest: DevToolsSession, script: string): Promise<void> {
  // Runs among the guest's own scripts, since it replaces their `window.open`.
  const newWindowScript = buildCallScript(interceptNewWindows, `window.${NEW_WINDOW_BINDING}`)
  // Runs in an isolated world, out of reach of the guest's own scripts.
  const isolatedScript =
    buildCallScript(watchPresses, `window.${PRESS_BINDING.name}`) + buildCallScript(blockOtherSchemes) + script
  await Promise.all([
    guest.send('Runtime.addBinding', { name: NEW_WINDOW_BINDING }),
    guest.send('Page.addScriptToEvaluateOnNewDocument', { source: newWindowScript }),
    guest.send('Runtime.addBinding', { name: PRESS_BINDING.name, executionContextName: PRESS_BINDING.world }),
    guest.send('Page.addScriptToEvaluateOnNewDocument', { source: isolatedScript, worldName: PRESS_BINDING.world }),
  ])
}

/** Tracks the URL that the guest view shows, and whether loading failed. Each change updates the returned object. */
function trackPage(guest: DevToolsSession, frameId: string, src: string, emit: EmitEvent) {
  const pageState = { url: src, failed: false }
  guest.on('Page.frameNavigated', ({ frame }) => {
    const isNestedFrame = frame.parentId && frame.id !== frameId
    if (isNestedFrame) return
    pageState.url = frame.unreachableUrl ?? frame.url
    pageState.failed = Boolean(frame.unreachableUrl)
    if (pageState.failed) emit({ type: 'failed', error: `${pageState.url} could not be loaded.` })
  })
  guest.on('Inspector.targetCrashed', () => {
    pageState.failed = true
    emit({ type: 'failed', error: `${pageState.url} has crashed.` })
  })
  guest.on('Page.domContentEventFired', () => {
    // Ignore the event if it comes from the browser's own error page.
    if (!pageState.failed) emit({ type: 'loaded', url: pageState.url })
  })
  guest.on('Page.navigatedWithinDocument', (event) => {
    if (event.frameId === frameId) emit({ type: 'navigated', url: event.url })
  })
  return pageState
}

function forwardConsole(guest: DevToolsSession, emit: EmitEvent): void {
  let lines = { second: 0, count: 0 }
  guest.on('Runtime.consoleAPICalled', ({ args }) => {
    const second = Math.floor(Date.now() / 1_000)
    lines = { second, count: lines.second === second ? lines.count + 1 : 1 }
    if (lines.count <= MAX_LINES_PER_SECOND) {
      const text = args.map(({ value, description }) => String(value ?? description ?? '')).join(' ')
      emit({ type: 'console', text: text.slice(0, MAX_LINE_LENGTH) })
    }
    // Release logged objects, which the browser would otherwise keep in memory until the page is closed.
    if (args.some(({ objectId }) => objectId)) guest.send('Runtime.discardConsoleEntries').catch(() => {})
  })
}

/** Reports keyboard shortcuts, and each URL that the guest view opens in a new window after a click or key press. */
function forwardPresses(guest: DevToolsSession, emit: EmitEvent, onNewWindow: (url: string) => void): void {
  let pressedAt = Number.NEGATIVE_INFINITY
  guest.on('Runtime.bindingCalled', ({ name: binding, payload }) => {
    if (binding === PRESS_BINDING.name) {
      pressedAt = performance.now()
      if (payload) emit({ type: 'shortcut', key: JSON.parse(payload) })
    } else if (/^https:\/\//i.test(payload) && performance.now() < pressedAt + USER_ACTIVATION_MS) {
      // Allow one new window per click or key press: a page that opens windows in a loop would start hundreds of
      // programs.
      pressedAt = Number.NEGATIVE_INFINITY
      onNewWindow(payload)
    }
  })
}

/**
 * Runs in the guest view. Reports clicks, taps and key presses, and a double click only once. Keys are only included
 * for shortcuts and Escape that the page doesn't handle, so typed text stays private.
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

/**
 * Runs in the guest view. Blocks links with schemes other than http and https, such as `tel:`, which would replace the
 * page with an error page.
 */
function blockOtherSchemes(): void {
  window.navigation?.addEventListener('navigate', (event) => {
    if (!/^https?:/.test(event.destination.url)) event.preventDefault()
  })
}

function reloadFrame(this: HTMLIFrameElement): void {
  const { src } = this
  this.src = src
}

function getAttribute({ attributes = [] }: Protocol.DOM.Node, name: string): string {
  const nameIndex = attributes.findIndex((text, index) => index % 2 === 0 && text === name)
  return nameIndex < 0 ? '' : (attributes[nameIndex + 1] ?? '')
}
