import { afterEach, expect, test, vi } from 'vitest'
import { fitButtonLabels } from './fit-button-labels'

let fit = () => {}
vi.stubGlobal(
  'ResizeObserver',
  class {
    constructor(onResize: () => void) {
      fit = onResize
    }
    observe() {}
    disconnect() {}
  },
)

let stop = () => {}
afterEach(() => stop())

/**
 * jsdom has no layout, so the widths are fixed: 100 px for each of three buttons with its label and 30 px without, 10
 * px for each letter of the store's name.
 */
function barOf(room: number, storeName: string) {
  const bar = document.createElement('header')
  bar.innerHTML = `<b>${storeName}</b>${'<button data-bar-action></button>'.repeat(3)}`
  const [name, ...actions] = bar.children as unknown as [HTMLElement, ...HTMLElement[]]
  const isWorded = (action: Element) => !action.hasAttribute('data-wordless')
  // Padding is not available space.
  bar.style.paddingRight = '12px'
  document.body.append(bar)
  Object.defineProperty(bar, 'clientWidth', { value: room + 12 })
  name.getBoundingClientRect = () => ({ width: 10 * (name.textContent?.length ?? 0) }) as DOMRect
  for (const one of actions) one.getBoundingClientRect = () => ({ width: isWorded(one) ? 100 : 30 }) as DOMRect
  stop = fitButtonLabels(bar)
  return { name, worded: () => actions.map(isWorded) }
}

test.each([
  [400, [true, true, true]],
  [399, [true, true, false]],
  [260, [true, false, false]],
  [100, [false, false, false]],
])('shows the button labels that fit in a header of %i px: %j', (room, worded) => {
  const bar = barOf(room, 'Ten signs.')
  fit()
  expect(bar.worded()).toEqual(worded)
})

test('hides a button label when a longer store name leaves no room for it', async () => {
  const bar = barOf(400, 'Ten signs.')
  bar.name.textContent = 'Fifteen letters'
  await Promise.resolve()
  expect(bar.worded()).toEqual([true, true, false])
})
