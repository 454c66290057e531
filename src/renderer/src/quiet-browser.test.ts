import { expect, test } from 'vitest'
import { quietBrowser } from './quiet-browser'

test('the browser has no menu outside of texts, and no keys of its own; letters can all be typed', () => {
  quietBrowser()
  document.body.innerHTML = '<button></button><p data-selectable><b></b></p><textarea></textarea>'
  const isTaken = (event: Event, selector = 'button') => !document.querySelector(selector)?.dispatchEvent(event)
  const menu = (selector: string) =>
    isTaken(new MouseEvent('contextmenu', { bubbles: true, cancelable: true }), selector)
  expect(['button', 'b', 'textarea'].map(menu)).toEqual([true, false, false])

  const press = (keys: string) => {
    const [key = '', code = '', ...held] = keys.split(' ')
    const modifiers = Object.fromEntries(held.map((name) => [`${name}Key`, true]))
    return isTaken(new KeyboardEvent('keydown', { key, code, ...modifiers, bubbles: true, cancelable: true }))
  }
  const taken = ['F5 F5', 'F12 F12', 's KeyS ctrl', 'P KeyP meta shift', 'к KeyR ctrl', 'I KeyI ctrl shift']
  const free = ['s KeyS', 'ś KeyS ctrl alt', 'c KeyC ctrl', 'f KeyF ctrl', 'Enter Enter ctrl']
  expect([taken.filter((keys) => !press(keys)), free.filter(press)]).toEqual([[], []])
})
