import { expect, test, vi } from 'vitest'
import { fitWords } from './fit-words'

// jsdom lays nothing out: each button takes 100 px with its words and 30 px without, beside 300 px for the rest.
test.each([
  [700, [true, true, true]],
  [599, [true, true, false]],
  [460, [true, false, false]],
  [200, [false, false, false]],
])('a bar of %i px keeps the words that have room', (room, worded) => {
  const bar = document.createElement('header')
  bar.innerHTML = '<button data-bar-action></button>'.repeat(3)
  const actions = [...bar.children]
  Object.defineProperties(bar, {
    clientWidth: { value: room },
    scrollWidth: {
      get: () => 300 + actions.reduce((sum, action) => sum + (action.hasAttribute('data-wordless') ? 30 : 100), 0),
    },
  })
  let fit = () => {}
  const Observer = class {
    constructor(onResize: () => void) {
      fit = onResize
    }
    observe() {}
  }
  vi.stubGlobal('ResizeObserver', Observer)
  fitWords(bar)
  fit()
  expect(actions.map((action) => !action.hasAttribute('data-wordless'))).toEqual(worded)
})
