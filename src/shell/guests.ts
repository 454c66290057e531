import type { Protocol } from 'devtools-protocol'
import type { GuestEvent } from '#shared/guest-views'
import type { GuestView, PageBox } from './desktop'
import type { Session } from './devtools'
import { watchNewWindows } from './new-windows'
import { callText, runScript, within } from './pages'

const NEW_WINDOW = 'tesslyNewWindow'
/** Apart from the guest's own scripts, which can't pretend that something was pressed. */
const PRESS = { name: 'tesslyPress', world: 'tessly' }
/** As long as browsers let a page act on a press. */
const PRESS_COUNTS_MS = 5_000
/** What a page logs in a loop would keep the window busy with nothing else. */
const LINES_A_SECOND = 100
const LONGEST_LINE = 1_000
const CAPTURE_MS = 10_000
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
  let url = attribute(node, 'src')
  let failed = false
  let lines = { second: 0, count: 0 }
  let pressedAt = Number.NEGATIVE_INFINITY
  const tell = (event: GuestEvent) => {
    options.onEvent(name, event)
    for (const listener of listeners) listener(event)
  }

  guest.on('Page.frameNavigated', ({ frame }) => {
    if (frame.parentId && frame.id !== frameId) return
    url = frame.unreachableUrl ?? frame.url
    failed = Boolean(frame.unreachableUrl)
    if (failed) tell({ type: 'failed', error: `${url} could not be loaded.` })
  })
  guest.on('Inspector.targetCrashed', () => {
    failed = true
    tell({ type: 'failed', error: `${url} has crashed.` })
  })
  guest.on('Page.domContentEventFired', () => {
    // The browser's own page about the failure loads too.
    if (!failed) tell({ type: 'loaded', url })
  })
  guest.on('Page.navigatedWithinDocument', (moved) => {
    if (moved.frameId === frameId) tell({ type: 'navigated', url: moved.url })
  })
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
  guest.on('Runtime.bindingCalled', ({ name: binding, payload }) => {
    if (binding === PRESS.name) {
      pressedAt = performance.now()
      if (payload) tell({ type: 'shortcut', key: JSON.parse(payload) })
    } else if (/^https:\/\//i.test(payload) && performance.now() < pressedAt + PRESS_COUNTS_MS) {
      // A press opens one window; a page that asks in a loop would start hundreds of programs.
      pressedAt = Number.NEGATIVE_INFINITY
      options.onNewWindow(payload)
    }
  })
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
      return url
    },
    run: (script, { timeoutMs } = {}) => runScript(guest, script, { timeoutMs }),
    async reload() {
      // The browser's own page about a failure can't go back to the address: the frame has to.
      if (failed) await onFrame(page, backendNodeId, reopen)
      // A page that is caught in a loop hears of it when it is taken out of the loop.
      else
        await runScript(guest, 'location.reload()', { timeoutMs: RELOAD_MS }).catch(() =>
          guest.send('Runtime.terminateExecution'),
        )
    },
    box: () => onFrame(page, backendNodeId, measure),
    async capture() {
      const box = await onFrame(page, backendNodeId, measure)
      // A picture of a minimised window would come once it is back, and until then keep all others waiting.
      const isSeen = (await runScript(page, 'document.visibilityState')) === 'visible'
      if (!box || !isSeen) throw new Error('The preview is not showing.')
      await onFrame(page, backendNodeId, uncover)
      const shown = await captureWindow(page).finally(() => onFrame(page, backendNodeId, cover))
      return cutOut(shown, box, Number(await runScript(page, 'innerWidth')))
    },
    onEvent(listener) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
  }
}

/** What shows of the window's page. */
export async function captureWindow(page: Pick<Session, 'send'>): Promise<Uint8Array> {
  const { data } = await within(
    page.send('Page.captureScreenshot', { format: 'png', optimizeForSpeed: true }),
    CAPTURE_MS,
  )
  return Buffer.from(data, 'base64')
}

/**
 * Only the page on top can be captured, so a guest's picture is cut out of it. The browser could do that too, but shows the
 * merchant nothing else of the window meanwhile.
 */
async function cutOut(shown: Uint8Array, box: PageBox, pageWidth: number): Promise<Uint8Array> {
  const { default: sharp } = await import('sharp')
  const { width, height } = await sharp(shown).metadata()
  const pixels = width / pageWidth
  const [left, top] = [box.x, box.y].map((edge) => Math.max(0, Math.round(edge * pixels))) as [number, number]
  const [right, bottom] = [
    Math.min(width, Math.round((box.x + box.width) * pixels)),
    Math.min(height, Math.round((box.y + box.height) * pixels)),
  ]
  const part = { left, top, width: right - left, height: bottom - top }
  // A phone that is drawn smaller to fit the window gets its own size back, unless a fine screen shows more of it.
  const scale = Math.max(1, box.scale / pixels)
  const size = { width: Math.round(part.width * scale), height: Math.round(part.height * scale) }
  return sharp(shown)
    .extract(part)
    .resize({ ...size, fit: 'fill' })
    .png()
    .toBuffer()
}

/** Calls a function in the window's page, with the guest's frame as `this`. */
async function onFrame<Answer>(
  page: Session,
  backendNodeId: number,
  work: (this: HTMLIFrameElement) => Answer,
): Promise<Answer> {
  const { object } = await page.send('DOM.resolveNode', { backendNodeId })
  const { result } = await page.send('Runtime.callFunctionOn', {
    objectId: object.objectId,
    functionDeclaration: String(work),
    returnByValue: true,
  })
  return result.value
}

/**
 * Runs in the guest and tells of every press. What the merchant types there stays there: of the keys only shortcuts and
 * Escape are named, unless the page takes them.
 */
function watchPresses(report: (shortcut: string) => void): void {
  for (const type of ['keydown', 'mousedown', 'touchend']) {
    addEventListener(type, ({ isTrusted }) => isTrusted && report(''), true)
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

function measure(this: HTMLIFrameElement): PageBox | null {
  const { x, y, width, height } = this.getBoundingClientRect()
  if (width === 0 || height === 0 || !this.checkVisibility({ visibilityProperty: true })) return null
  return { x, y, width, height, scale: this.offsetWidth / width }
}

/**
 * Takes away what the page draws over the frame, such as the light on a section that changes, or a card of the window
 * that lies over the phone. What is marked with `data-in-picture` stays. The rest is only clipped: what is hidden loses the
 * focus, and the merchant may be typing there.
 */
function uncover(this: HTMLIFrameElement): void {
  const frame = this.getBoundingClientRect()
  for (let inner: Element | null = this; inner; inner = inner.parentElement) {
    let over = inner.nextElementSibling as HTMLElement | null
    for (; over; over = over.nextElementSibling as HTMLElement | null) {
      const { left, right, top, bottom } = over.getBoundingClientRect()
      const covers = left < frame.right && right > frame.left && top < frame.bottom && bottom > frame.top
      if (covers && !('inPicture' in over.dataset)) over.style.clipPath = 'inset(50%)'
    }
  }
}

function cover(this: HTMLIFrameElement): void {
  for (let inner: Element | null = this; inner; inner = inner.parentElement) {
    let over = inner.nextElementSibling as HTMLElement | null
    for (; over; over = over.nextElementSibling as HTMLElement | null) over.style.removeProperty('clip-path')
  }
}

function attribute({ attributes = [] }: Protocol.DOM.Node, name: string): string {
  const at = attributes.findIndex((text, index) => index % 2 === 0 && text === name)
  return at < 0 ? '' : (attributes[at + 1] ?? '')
}
