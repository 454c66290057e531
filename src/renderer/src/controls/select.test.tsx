import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Select } from './select'

const onChange = vi.fn()

beforeEach(() => onChange.mockClear())
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

function renderSelect(optionCount: number, props: { disabled?: boolean; value?: number } = {}) {
  const options = Array.from({ length: optionCount }, (_, value) => ({ value, label: `Choice ${value}` }))
  render(<Select value={1} options={options} onChange={onChange} {...props} />)
  return screen.getByRole('combobox')
}
const pressKeys = (...keys: string[]) => {
  for (const key of keys) fireEvent.keyDown(screen.getByRole('combobox'), { key })
}
const getActiveLabel = () => screen.getByRole('listbox').querySelector('[data-active]')?.textContent
const getList = () => screen.queryByRole('listbox')

test('selects an option with the keyboard, and calls onChange only if the choice is different', () => {
  const button = renderSelect(4)
  pressKeys('ArrowDown')
  expect(getActiveLabel()).toBe('Choice 1')
  pressKeys('ArrowUp', 'ArrowUp')
  expect(getActiveLabel()).toBe('Choice 0')
  pressKeys('End', 'ArrowDown', ' ')
  expect(onChange.mock.calls).toEqual([[3]])
  expect(document.activeElement).toBe(button)

  pressKeys('Enter', 'Enter')
  expect(onChange).toHaveBeenCalledTimes(1)
  pressKeys('Enter', 'Escape')
  expect(getList()).toBeNull()
})

test('shows the value itself if it matches no option', () => {
  const button = renderSelect(2, { value: 7 })
  expect(button.textContent).toBe('7')
  fireEvent.click(button)
  expect(getActiveLabel()).toBe('Choice 0')
})

test('a disabled select doesn’t open', () => {
  fireEvent.click(renderSelect(2, { disabled: true }))
  pressKeys('Enter')
  expect(getList()).toBeNull()
})

for (const [options, above, below, opensUp] of [
  [10, 500, 200, true],
  [3, 500, 120, false],
  [10, 150, 200, false],
] as const) {
  test(`opens a list of ${options} options ${opensUp ? 'upwards' : 'downwards'} with ${above} px above and ${below} px below`, () => {
    const button = renderSelect(options)
    const rect = { left: 20, width: 160, top: above, bottom: window.innerHeight - below } as DOMRect
    vi.spyOn(button, 'getBoundingClientRect').mockReturnValue(rect)
    vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(Math.min(260, options * 34 + 8))
    fireEvent.click(button)
    expect(getList()?.parentElement?.style.bottom !== '').toBe(opensUp)
  })
}

test('closes the option list when the page scrolls, but not when the list itself scrolls', () => {
  fireEvent.click(renderSelect(20))
  fireEvent.scroll(screen.getByRole('listbox'))
  expect(getList()).toBeTruthy()
  fireEvent.scroll(document.body)
  expect(getList()).toBeNull()
})
