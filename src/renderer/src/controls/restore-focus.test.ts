import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { enableFocusRestoration, getFocusPosition, restoreFocus } from './restore-focus'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('returns the focus to a button once it is enabled again, unless the merchant has moved the focus', async () => {
  enableFocusRestoration()
  document.body.innerHTML = '<section><p><button disabled>Send</button></p></section><button>Other</button>'
  const [container, sendButton, otherButton] = [...document.querySelectorAll<HTMLButtonElement>('p, button')]
  if (!container || !sendButton || !otherButton) throw new Error('Nothing is there.')
  for (const hasMovedFocus of [false, true]) {
    sendButton.blur()
    sendButton.disabled = true
    restoreFocus(getFocusPosition(sendButton))
    await vi.advanceTimersByTimeAsync(1_000)
    expect(document.activeElement).toBe(container)
    if (hasMovedFocus) otherButton.focus()
    sendButton.disabled = false
    await vi.advanceTimersByTimeAsync(0)
    expect(document.activeElement).toBe(hasMovedFocus ? otherButton : sendButton)
  }
})

test('moves the focus to the card when its last button disappears', async () => {
  enableFocusRestoration()
  document.body.innerHTML = '<section><button>Send</button></section><button>Other</button>'
  const [card, sendButton] = [...document.querySelectorAll<HTMLElement>('section, button')]
  if (!card || !sendButton) throw new Error('Nothing is there.')
  const position = getFocusPosition(sendButton)
  sendButton.remove()
  restoreFocus(position)
  await vi.advanceTimersByTimeAsync(1_000)
  expect(document.activeElement).toBe(card)
})
