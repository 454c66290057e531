import { afterEach, expect, test, vi } from 'vitest'
import { getStoredValue, removeStoredValue, setStoredValue } from './storage'

afterEach(() => {
  vi.restoreAllMocks()
  localStorage.clear()
})

test('keeps a value in memory when localStorage is full', () => {
  setStoredValue('tsl_ai_store', '1')
  const setItem = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('The quota has been exceeded.', 'QuotaExceededError')
  })
  setStoredValue('tsl_ai_store', '2')
  expect(getStoredValue('tsl_ai_store')).toBe('2')

  setItem.mockRestore()
  setStoredValue('tsl_ai_store', '3')
  expect(localStorage.getItem('tsl_ai_store')).toBe('3')
  removeStoredValue('tsl_ai_store')
  expect(getStoredValue('tsl_ai_store')).toBeNull()
})
