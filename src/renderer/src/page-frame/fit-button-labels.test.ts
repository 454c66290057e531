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
function renderBar(availableWidth: number) {
  const bar = document.createElement('header')
  bar.innerHTML = `<b>Ten signs.</b>${'<button data-bar-action></button>'.repeat(3)}`
  const [name, ...actions] = bar.children as unknown as [HTMLElement, ...HTMLElement[]]
  const hasLabel = (action: Element) => !action.hasAttribute('data-wordless')
  // Padding is not available space.
  bar.style.paddingRight = '12px'
  document.body.append(bar)
  Object.defineProperty(bar, 'clientWidth', { value: availableWidth + 12 })
  name.getBoundingClientRect = () => ({ width: 10 * (name.textContent?.length ?? 0) }) as DOMRect
  for (const action of actions) action.getBoundingClientRect = () => ({ width: hasLabel(action) ? 100 : 30 }) as DOMRect
  stop = fitButtonLabels(bar)
  return { name, hasLabels: () => actions.map(hasLabel) }
}

test.each([
  [400, [true, true, true]],
  [399, [true, true, false]],
  [260, [true, false, false]],
  [100, [false, false, false]],
])('whether each of three buttons shows its label in a header of %i px: %j', (availableWidth, expected) => {
  const bar = renderBar(availableWidth)
  fit()
  expect(bar.hasLabels()).toEqual(expected)
})

test('hides a button label when a longer store name leaves no room for it', async () => {
  const bar = renderBar(400)
  bar.name.textContent = 'Fifteen letters'
  await Promise.resolve()
  expect(bar.hasLabels()).toEqual([true, true, false])
})
