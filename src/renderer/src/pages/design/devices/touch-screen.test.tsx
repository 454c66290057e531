import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { TouchScreen } from './touch-screen'

const computer = vi.hoisted(() => ({ isMac: false }))
vi.mock('../../../computer', () => computer)

afterEach(cleanup)

test.each([
  ['AltGr', 'types the special character', { isMac: false, held: { ctrlKey: true, altKey: true }, isTyped: true }],
  ['Ctrl', 'types nothing', { isMac: false, held: { ctrlKey: true }, isTyped: false }],
  ['Option', 'types the special character', { isMac: true, held: { altKey: true }, isTyped: true }],
  ['Cmd', 'types nothing', { isMac: true, held: { metaKey: true }, isTyped: false }],
])('a key pressed together with %s %s', (_keys, _does, { isMac, held, isTyped }) => {
  computer.isMac = isMac
  const onInput = vi.fn(async () => {})
  render(<TouchScreen target="android" name="Pixel" canvas={document.createElement('canvas')} isOn onInput={onInput} />)
  fireEvent.keyDown(screen.getByRole('application'), { key: '@', ...held })
  expect(onInput.mock.calls).toEqual(isTyped ? [[{ type: 'text', text: '@' }]] : [])
})
