import { setTimeout as wait } from 'node:timers/promises'
import type { DevToolsSession } from '../../src/shell/devtools'
import { captureWindow } from '../../src/shell/guest-screenshots'
import { runScript } from '../../src/shell/pages'

export type Page = Pick<DevToolsSession, 'send'>

/**
 * A page, used like a person would: elements are found by their text, and clicked with a real mouse. All methods wait
 * until the element is there.
 */
export interface PageDriver {
  sees(text: string): Promise<void>
  losesSight(text: string): Promise<void>
  /**
   * Clicks a button, link, tab or similar control that contains this text. If there are several, the one with the
   * shortest text is clicked.
   */
  click(text: string): Promise<void>
  /** Replaces the text in the field with this label or placeholder. */
  type(field: string, text: string): Promise<void>
  /** Presses a key. `heldMs` is how long it is held down and repeats. */
  press(key: string, heldMs?: number): Promise<void>
  text(): Promise<string>
  run(script: string): Promise<unknown>
  capture(): Promise<Uint8Array>
}

/** Long enough that only missing events time out: on a busy computer, everything takes ten times as long. */
const TIMEOUT_MS = 120_000
const DIALOG_PAUSE_MS = 500
const INPUT_TIMEOUT_MS = 10_000

export function createPageDriver(page: Page): PageDriver {
  const run = (script: string) => runScript(page, script, { asPressed: true, timeoutMs: TIMEOUT_MS })
  const text = async () => String(await run('document.body.innerText'))
  const has = async (expected: string) => normalizeText(await text()).includes(normalizeText(expected))

  async function waitUntil(error: string, check: () => Promise<unknown>): Promise<void> {
    const deadline = Date.now() + TIMEOUT_MS
    while (!(await check().catch(() => false))) {
      if (Date.now() > deadline) throw new Error(`${error}. Text of the page:\n${await text().catch(String)}`)
      await wait(50)
    }
  }

  /**
   * Sends input without relying on a confirmation, which a busy browser may omit. The tests check the effect in any
   * case.
   */
  const input: Page['send'] = (method, ...params) =>
    Promise.race([page.send(method, ...params), wait(INPUT_TIMEOUT_MS).then(() => undefined as never)])

  /** Waits before an open dialog is answered, because the application ignores clicks that come too soon. */
  async function pauseForDialog(): Promise<void> {
    if (await run(`document.querySelector('[aria-modal=true], [role=alertdialog]') !== null`))
      await wait(DIALOG_PAUSE_MS)
  }

  /** Clicks an element, and retries if the page moved and the click missed. */
  async function clickAt(find: (name: string) => HTMLElement | null, name: string): Promise<void> {
    let point: Point | null = null
    await waitUntil(`Nothing to click with “${name}”`, async () => {
      point = (await run(
        `(${hasNoRunningAnimations})() ? (${prepareClick})((${find})(${JSON.stringify(name)})) : null`,
      )) as Point | null
      return point
    })
    await pauseForDialog()
    const event = { ...(point as unknown as Point), button: 'left', clickCount: 1 } as const
    for (const type of ['mouseMoved', 'mousePressed', 'mouseReleased'] as const) {
      await input('Input.dispatchMouseEvent', { ...event, type })
    }
    // This fails if the click has opened another page.
    if ((await run('window.hasMissed').catch(() => false)) === true) await clickAt(find, name)
  }

  return {
    run,
    text,
    capture: () => captureWindow(page),
    sees: (expected) => waitUntil(`“${expected}” did not appear`, () => has(expected)),
    losesSight: (expected) => waitUntil(`“${expected}” did not go away`, async () => !(await has(expected))),
    click: (name) => clickAt(findControl, name),
    async type(field, newText) {
      await clickAt(findField, field)
      await run('document.activeElement.select?.()')
      await input('Input.insertText', { text: newText })
    },
    async press(key, heldMs = 0) {
      await pauseForDialog()
      const code = { Enter: 13, Escape: 27, Tab: 9 }[key]
      const event = { key, code: key, windowsVirtualKeyCode: code, text: key === 'Enter' ? '\r' : undefined }
      await input('Input.dispatchKeyEvent', { ...event, type: 'keyDown' })
      for (const end = Date.now() + heldMs; Date.now() < end; await wait(40)) {
        await input('Input.dispatchKeyEvent', { ...event, type: 'keyDown', autoRepeat: true })
      }
      await input('Input.dispatchKeyEvent', { ...event, type: 'keyUp', text: undefined })
    },
  }
}

interface Point {
  x: number
  y: number
}

const normalizeText = (text: string) => text.replace(/\s+/g, ' ').toLowerCase()

/**
 * Whether all animations have ended, because moving elements are hard to click. Endless animations are ignored, as they
 * don't move elements. Runs in the page.
 */
export function hasNoRunningAnimations(): boolean {
  const moves = ({ playState, effect }: Animation) =>
    playState === 'running' && effect?.getComputedTiming().endTime !== Number.POSITIVE_INFINITY
  return !document.getAnimations().some(moves)
}

/**
 * Returns the centre of an element, and records in `hasMissed` whether the next click misses it. Such a click is
 * cancelled, because it might open another page or delete something. Runs in the page.
 */
export function prepareClick(element: HTMLElement | null): Point | null {
  if (!element) return null
  const page = window as unknown as { hasMissed: boolean }
  const { x, y, width, height } = element.getBoundingClientRect()
  const middle = { x: x + width / 2, y: y + height / 2 }
  const top = document.elementFromPoint(middle.x, middle.y)
  page.hasMissed = true
  // If the mouse button is pressed on one element and released on another, the click event goes to their common
  // ancestor, which counts as a miss.
  const checkTarget = (event: Event) => {
    const { target } = event
    page.hasMissed = !(target === top || (target instanceof Node && element.contains(target)))
    if (!page.hasMissed) return
    event.preventDefault()
    event.stopImmediatePropagation()
  }
  addEventListener('click', checkTarget, { capture: true, once: true })
  return middle
}

/** Returns the control with this text; null while it is hidden or covered. Runs in the page. */
function findControl(text: string): HTMLElement | null {
  const controls = 'a, button, summary, label, [role=button], [role=tab], [role=menuitem], [role=option], [role=switch]'
  // Removes the characters of icon fonts.
  const getLabel = ({ textContent, ariaLabel, title }: HTMLElement) =>
    (textContent.replace(/[\ue000-\uf8ff]/g, '').trim() || ariaLabel || title).trim()
  const matching = [...document.querySelectorAll<HTMLElement>(`${controls}, [role=radio], [role=checkbox]`)]
    .map((element) => ({ element, name: getLabel(element) }))
    .filter(({ name, element }) => name.includes(text) && !element.matches(':disabled, [aria-disabled=true]'))
    .sort((a, b) => a.name.length - b.name.length)
  for (const { element } of matching) {
    element.scrollIntoView({ block: 'center' })
    const { x, y, width, height } = element.getBoundingClientRect()
    const top = document.elementFromPoint(x + width / 2, y + height / 2)
    if (top && (element.contains(top) || top.contains(element))) return element
  }
  return null
}

/** Returns the visible field with this label or placeholder; null if there is none. Runs in the page. */
function findField(text: string): HTMLElement | null {
  const fields = document.querySelectorAll<HTMLInputElement>('input, textarea, [contenteditable=true]')
  const field = [...fields].find((element) => {
    const names = [
      element.ariaLabel,
      element.placeholder,
      ...[...(element.labels ?? [])].map((label) => label.textContent),
    ]
    return element.checkVisibility() && !element.disabled && names.some((name) => name?.includes(text))
  })
  field?.scrollIntoView({ block: 'center' })
  return field ?? null
}
