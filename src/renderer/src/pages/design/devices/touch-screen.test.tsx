import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { TouchScreen } from './touch-screen'

const computer = vi.hoisted(() => ({ isMac: false }))
vi.mock('../../../computer', () => computer)

afterEach(cleanup)

test.each([
  { isMac: false, keys: 'AltGr', held: { ctrlKey: true, altKey: true }, isTyped: true },
  { isMac: false, keys: 'Ctrl', held: { ctrlKey: true }, isTyped: false },
  { isMac: true, keys: 'Option', held: { altKey: true }, isTyped: true },
  { isMac: true, keys: 'Cmd', held: { metaKey: true }, isTyped: false },
])('a letter with $keys held is typed: $isTyped', ({ isMac, held, isTyped }) => {
  computer.isMac = isMac
  const onInput = vi.fn(async () => {})
  render(<TouchScreen target="android" name="Pixel" canvas={document.createElement('canvas')} isOn onInput={onInput} />)
  fireEvent.keyDown(screen.getByRole('application'), { key: '@', ...held })
  expect(onInput.mock.calls).toEqual(isTyped ? [[{ type: 'text', text: '@' }]] : [])
})
