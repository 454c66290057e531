import { setTimeout as wait } from 'node:timers/promises'
import type { Session } from '../../src/shell/devtools'
import { captureWindow } from '../../src/shell/guest-pictures'
import { runScript } from '../../src/shell/pages'

export type Page = Pick<Session, 'send'>

/** A page as a person uses it: found by its words, with a real mouse and keyboard. Everything waits until it can. */
export interface View {
  sees(words: string): Promise<void>
  losesSight(words: string): Promise<void>
  /** A button, link, tab or the like with these words; the shortest match where there are several. */
  click(words: string): Promise<void>
  /** Replaces what stands in the field with this label or placeholder. */
  type(field: string, text: string): Promise<void>
  /** `heldMs`: the key repeats for so long. */
  press(key: string, heldMs?: number): Promise<void>
  text(): Promise<string>
  run(script: string): Promise<unknown>
  capture(): Promise<Uint8Array>
}

/** Ends only what waits in vain: a computer that does much besides takes ten times as long for everything. */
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

  /** A busy browser may not say that it took a key or a press. What comes of it is looked for in any case. */
  const input: Page['send'] = (method, ...params) =>
    Promise.race([page.send(method, ...params), wait(ACKNOWLEDGED_MS).then(() => undefined as never)])

  /** Whoever is asked something reads it first; no yes counts before. */
  async function readQuestion(): Promise<void> {
    if (await run(`document.querySelector('[aria-modal=true], [role=alertdialog]') !== null`)) await wait(READING_MS)
  }

  /** Whoever misses, because the page moved just then, presses again. */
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
    // Another page may stand there by now.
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

/** Runs in the page. Nobody hits what still moves; what moves without an end stays in its place. */
export function isStill(): boolean {
  const moves = ({ playState, effect }: Animation) =>
    playState === 'running' && effect?.getComputedTiming().endTime !== Number.POSITIVE_INFINITY
  return !document.getAnimations().some(moves)
}

/**
 * Runs in the page. Gives the middle of what is to be pressed, and notes whether the next press and its end meet it. One that
 * misses does nothing: what lies beside might open another page or delete something.
 */
export function aim(element: HTMLElement | null): Place | null {
  if (!element) return null
  const page = window as unknown as { hasMissed: boolean }
  const { x, y, width, height } = element.getBoundingClientRect()
  const middle = { x: x + width / 2, y: y + height / 2 }
  const top = document.elementFromPoint(middle.x, middle.y)
  page.hasMissed = true
  // A press that began here and ended elsewhere clicks what contains both.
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

/** Runs in the page. Gives the control, once it shows and nothing lies over it. */
function findControl(words: string): HTMLElement | null {
  const controls = 'a, button, summary, label, [role=button], [role=tab], [role=menuitem], [role=option], [role=switch]'
  // Icons that are letters of a font of their own say nothing.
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
