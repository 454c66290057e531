import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { TouchScreen } from './touch-screen'

const computer = vi.hoisted(() => ({ IS_MAC: false }))
vi.mock('../../../computer', () => computer)

afterEach(cleanup)

test.each([
  ['AltGr', 'types the special character', { isMac: false, modifiers: { ctrlKey: true, altKey: true }, isTyped: true }],
  ['Ctrl', 'types nothing', { isMac: false, modifiers: { ctrlKey: true }, isTyped: false }],
  ['Alt', 'types nothing', { isMac: false, modifiers: { altKey: true }, isTyped: false }],
  ['Option', 'types the special character', { isMac: true, modifiers: { altKey: true }, isTyped: true }],
  ['Cmd', 'types nothing', { isMac: true, modifiers: { metaKey: true }, isTyped: false }],
])('a key pressed together with %s %s', (_keys, _does, { isMac, modifiers, isTyped }) => {
  computer.IS_MAC = isMac
  const onInput = vi.fn(async () => {})
  render(<TouchScreen target="android" canvas={document.createElement('canvas')} isOn onInput={onInput} />)
  fireEvent.keyDown(screen.getByRole('application'), { key: '@', ...modifiers })
  expect(onInput.mock.calls).toEqual(isTyped ? [[{ type: 'text', text: '@' }]] : [])
})
