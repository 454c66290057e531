import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { storedTheme, useTheme } from './theme'

afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
  localStorage.clear()
})

test('the System theme follows the operating system until the merchant picks Light', () => {
  const darkModeQuery = Object.assign(new EventTarget(), { matches: false })
  vi.spyOn(window, 'matchMedia').mockReturnValue(darkModeQuery as unknown as MediaQueryList)
  const setDarkMode = (dark: boolean) => {
    darkModeQuery.matches = dark
    darkModeQuery.dispatchEvent(new Event('change'))
    return document.documentElement.dataset.theme
  }
  localStorage.setItem('tsl_ai_theme', 'system')
  const { result } = renderHook(useTheme)
  expect([setDarkMode(true), setDarkMode(false), setDarkMode(true)]).toEqual(['dark', 'light', 'dark'])
  act(() => result.current[1]('light'))
  expect([setDarkMode(false), setDarkMode(true)]).toEqual(['light', 'light'])
  localStorage.setItem('tsl_ai_theme', 'Dark')
  expect(storedTheme()).toBe('light')
})
