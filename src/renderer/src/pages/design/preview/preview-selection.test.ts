import { afterEach, expect, test, vi } from 'vitest'
import type { GuestViewEvent } from '#shared/guest-views'
import type { GuestViewHandle } from '../../../phone/guest-view'
import { installPreviewSelection } from './preview-selection'

/** Returns a fake guest view, whose scripts run in the test's own document. */
function createGuestView() {
  const listeners = new Set<(event: GuestViewEvent) => void>()
  const sendEvent = (event: GuestViewEvent) => {
    for (const listener of listeners) listener(event)
  }
  vi.spyOn(console, 'log').mockImplementation((text) => sendEvent({ type: 'console', text }))
  const view: GuestViewHandle = {
    run: async (script, ...args) => script(...args),
    reload: async () => {},
    onEvent: (listener) => {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
  }
  return { view, sendEvent }
}
afterEach(() => vi.restoreAllMocks())

/** Taps an element. Returns false if the default action was prevented. */
function tap(selector: string) {
  const event = new MouseEvent('click', { bubbles: true, cancelable: true })
  return document.querySelector(selector)?.dispatchEvent(event)
}

test('reports the innermost tapped section, and taps outside of sections', () => {
  document.body.innerHTML = `
    <header>Top</header>
    <section data-testid="tsl-block-outer"><p>Outer</p>
      <div data-testid="tsl-block-inner--title" onclick="event.stopPropagation()"><img alt="" /></div>
    </section>`
  const { view, sendEvent } = createGuestView()
  const selected: (string | null)[] = []
  const stop = installPreviewSelection(view, (blockId) => selected.push(blockId))
  sendEvent({ type: 'navigated', url: '' })
  const tapResults = ['img', 'p', 'header'].map((selector) => tap(selector))
  sendEvent({ type: 'console', text: 'The shop says tsl-select:nothing' })
  expect([selected, tapResults]).toEqual([
    ['inner', 'outer', null],
    [true, true, true],
  ])
  stop()
  tap('p')
  expect(selected).toHaveLength(3)
})
