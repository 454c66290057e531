import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { enableFocusRestoration, getFocusPosition, restoreFocus } from './restore-focus'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('returns the focus to a button once it is enabled again, unless the merchant has moved the focus', async () => {
  enableFocusRestoration()
  document.body.innerHTML = '<section><p><button disabled>Send</button></p></section><button>Other</button>'
  const [container, send, otherButton] = [...document.querySelectorAll<HTMLButtonElement>('p, button')]
  if (!container || !send || !otherButton) throw new Error('Nothing is there.')
  for (const hasMovedFocus of [false, true]) {
    send.blur()
    send.disabled = true
    restoreFocus(getFocusPosition(send))
    await vi.advanceTimersByTimeAsync(1_000)
    expect(document.activeElement).toBe(container)
    if (hasMovedFocus) otherButton.focus()
    send.disabled = false
    await vi.advanceTimersByTimeAsync(0)
    expect(document.activeElement).toBe(hasMovedFocus ? otherButton : send)
  }
})

test('moves the focus to the card when its last button disappears', async () => {
  enableFocusRestoration()
  document.body.innerHTML = '<section><button>Send</button></section><button>Other</button>'
  const [card, send] = [...document.querySelectorAll<HTMLElement>('section, button')]
  if (!card || !send) throw new Error('Nothing is there.')
  const position = getFocusPosition(send)
  send.remove()
  restoreFocus(position)
  await vi.advanceTimersByTimeAsync(1_000)
  expect(document.activeElement).toBe(card)
})
