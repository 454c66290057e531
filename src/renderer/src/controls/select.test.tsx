import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Select } from './select'

const onChange = vi.fn()

beforeEach(() => onChange.mockClear())
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

function show(optionCount: number, props: { disabled?: boolean; value?: number } = {}) {
  const options = Array.from({ length: optionCount }, (_, value) => ({ value, label: `Choice ${value}` }))
  render(<Select value={1} options={options} onChange={onChange} {...props} />)
  return screen.getByRole('combobox')
}
const pressKeys = (...keys: string[]) => {
  for (const key of keys) fireEvent.keyDown(screen.getByRole('combobox'), { key })
}
const active = () => screen.getByRole('listbox').querySelector('[data-active]')?.textContent
const list = () => screen.queryByRole('listbox')

test('selects an option with the keyboard, and calls onChange only if the choice is different', () => {
  const button = show(4)
  pressKeys('ArrowDown')
  expect(active()).toBe('Choice 1')
  pressKeys('ArrowUp', 'ArrowUp')
  expect(active()).toBe('Choice 0')
  pressKeys('End', 'ArrowDown', ' ')
  expect(onChange.mock.calls).toEqual([[3]])
  expect(document.activeElement).toBe(button)

  pressKeys('Enter', 'Enter')
  expect(onChange).toHaveBeenCalledTimes(1)
  pressKeys('Enter', 'Escape')
  expect(list()).toBeNull()
})

test('shows the value itself if it matches no option', () => {
  const button = show(2, { value: 7 })
  expect(button.textContent).toBe('7')
  fireEvent.click(button)
  expect(active()).toBe('Choice 0')
})

test('a disabled select doesn’t open', () => {
  fireEvent.click(show(2, { disabled: true }))
  pressKeys('Enter')
  expect(list()).toBeNull()
})

for (const [options, above, below, opensUp] of [
  [10, 500, 200, true],
  [3, 500, 120, false],
  [10, 150, 200, false],
] as const) {
  test(`opens a list of ${options} options ${opensUp ? 'upwards' : 'downwards'} with ${above} px above and ${below} px below`, () => {
    const button = show(options)
    const rect = { left: 20, width: 160, top: above, bottom: window.innerHeight - below } as DOMRect
    vi.spyOn(button, 'getBoundingClientRect').mockReturnValue(rect)
    vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(Math.min(260, options * 34 + 8))
    fireEvent.click(button)
    expect(list()?.parentElement?.style.bottom !== '').toBe(opensUp)
  })
}

test('closes the option list when the page scrolls, but not when the list itself scrolls', () => {
  fireEvent.click(show(20))
  fireEvent.scroll(screen.getByRole('listbox'))
  expect(list()).toBeTruthy()
  fireEvent.scroll(document.body)
  expect(list()).toBeNull()
})
