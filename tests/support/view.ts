import { setTimeout as wait } from 'node:timers/promises'
import type { Session } from '../../src/shell/devtools'
import { captureWindow } from '../../src/shell/guest-pictures'
import { runScript } from '../../src/shell/pages'

export type Page = Pick<Session, 'send'>

/** A page as a person uses it: found by its text, with a real mouse and keyboard. Methods wait until they can act. */
export interface View {
  sees(words: string): Promise<void>
  losesSight(words: string): Promise<void>
  /** Clicks a button, link, tab or the like with this text; the one with the shortest text if there are several. */
  click(words: string): Promise<void>
  /** Replaces the text in the field with this label or placeholder. */
  type(field: string, text: string): Promise<void>
  /** `heldMs`: how long the key repeats. */
  press(key: string, heldMs?: number): Promise<void>
  text(): Promise<string>
  run(script: string): Promise<unknown>
  capture(): Promise<Uint8Array>
}

/** So long that only something that never happens times out: on a busy computer everything takes ten times as long. */
const PATIENCE_MS = 120_000
const READING_MS = 500
const ACKNOWLEDGED_MS = 10_000

export function viewOf(page: Page): View {
  const run = (script: string) => runScript(page, script, { asPressed: true, timeoutMs: PATIENCE_MS })
  const text = async () => String(await run('document.body.innerText'))
  const has = async (words: string) => plain(await text()).includes(plain(words))

  async function until(what: string, holds: () => Promise<unknown>): Promise<void> {
    const end = Date.now() + PATIENCE_MS
    while (!(await holds().catch(() => false))) {
      if (Date.now() > end) throw new Error(`${what}. The page says:\n${await text().catch(String)}`)
      await wait(50)
    }
  }

  /** A busy browser may not confirm a key or a click. The tests check the effect in any case. */
  const input: Page['send'] = (method, ...params) =>
    Promise.race([page.send(method, ...params), wait(ACKNOWLEDGED_MS).then(() => undefined as never)])

  /** Takes the time to read an open question, since the application accepts no answer at once. */
  async function readQuestion(): Promise<void> {
    if (await run(`document.querySelector('[aria-modal=true], [role=alertdialog]') !== null`)) await wait(READING_MS)
  }

  /** Clicks again when the page has moved just then and the click missed. */
  async function clickAt(find: (words: string) => HTMLElement | null, words: string): Promise<void> {
    let place: Place | null = null
    await until(`Nothing to click with “${words}”`, async () => {
      place = (await run(`(${isStill})() ? (${aim})((${find})(${JSON.stringify(words)})) : null`)) as Place | null
      return place
    })
    await readQuestion()
    const event = { ...(place as unknown as Place), button: 'left', clickCount: 1 } as const
    for (const type of ['mouseMoved', 'mousePressed', 'mouseReleased'] as const) {
      await input('Input.dispatchMouseEvent', { ...event, type })
    }
    // Fails when the click has opened another page.
    if ((await run('window.hasMissed').catch(() => false)) === true) await clickAt(find, words)
  }

  return {
    run,
    text,
    capture: () => captureWindow(page),
    sees: (words) => until(`“${words}” did not appear`, () => has(words)),
    losesSight: (words) => until(`“${words}” did not go away`, async () => !(await has(words))),
    click: (words) => clickAt(findControl, words),
    async type(field, newText) {
      await clickAt(findField, field)
      await run('document.activeElement.select?.()')
      await input('Input.insertText', { text: newText })
    },
    async press(key, heldMs = 0) {
      await readQuestion()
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

interface Place {
  x: number
  y: number
}

const plain = (text: string) => text.replace(/\s+/g, ' ').toLowerCase()

/**
 * Runs in the page. Whether all animations have ended, since moving elements are hard to hit. Endless ones don't change
 * an element's place, so they don't count.
 */
export function isStill(): boolean {
  const moves = ({ playState, effect }: Animation) =>
    playState === 'running' && effect?.getComputedTiming().endTime !== Number.POSITIVE_INFINITY
  return !document.getAnimations().some(moves)
}

/**
 * Runs in the page. Returns the middle of an element, and records whether the next click hits it. A click that misses
 * is cancelled: it might open another page or delete something.
 */
export function aim(element: HTMLElement | null): Place | null {
  if (!element) return null
  const page = window as unknown as { hasMissed: boolean }
  const { x, y, width, height } = element.getBoundingClientRect()
  const middle = { x: x + width / 2, y: y + height / 2 }
  const top = document.elementFromPoint(middle.x, middle.y)
  page.hasMissed = true
  // When the button is pressed here and released elsewhere, the click goes to the element that contains both places.
  const note = (event: Event) => {
    const { target } = event
    page.hasMissed = !(target === top || (target instanceof Node && element.contains(target)))
    if (!page.hasMissed) return
    event.preventDefault()
    event.stopImmediatePropagation()
  }
  addEventListener('click', note, { capture: true, once: true })
  return middle
}

/** Runs in the page. Returns the control with this text; null while it is hidden or covered. */
function findControl(words: string): HTMLElement | null {
  const controls = 'a, button, summary, label, [role=button], [role=tab], [role=menuitem], [role=option], [role=switch]'
  // Leaves out the characters of icon fonts.
  const wordsOn = ({ textContent, ariaLabel, title }: HTMLElement) =>
    (textContent.replace(/[\ue000-\uf8ff]/g, '').trim() || ariaLabel || title).trim()
  const named = [...document.querySelectorAll<HTMLElement>(`${controls}, [role=radio], [role=checkbox]`)]
    .map((element) => ({ element, name: wordsOn(element) }))
    .filter(({ name, element }) => name.includes(words) && !element.matches(':disabled, [aria-disabled=true]'))
    .sort((one, other) => one.name.length - other.name.length)
  for (const { element } of named) {
    element.scrollIntoView({ block: 'center' })
    const { x, y, width, height } = element.getBoundingClientRect()
    const top = document.elementFromPoint(x + width / 2, y + height / 2)
    if (top && (element.contains(top) || top.contains(element))) return element
  }
  return null
}

/** Runs in the page. */
function findField(words: string): HTMLElement | null {
  const fields = document.querySelectorAll<HTMLInputElement>('input, textarea, [contenteditable=true]')
  const field = [...fields].find((element) => {
    const names = [
      element.ariaLabel,
      element.placeholder,
      ...[...(element.labels ?? [])].map((label) => label.textContent),
    ]
    return element.checkVisibility() && !element.disabled && names.some((name) => name?.includes(words))
  })
  field?.scrollIntoView({ block: 'center' })
  return field ?? null
}
