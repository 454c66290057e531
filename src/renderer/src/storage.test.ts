import { afterEach, expect, test, vi } from 'vitest'
import { readStored, removeStored, writeStored } from './storage'

afterEach(() => {
  vi.restoreAllMocks()
  localStorage.clear()
})

test('keeps a value in memory when localStorage is full', () => {
  writeStored('tsl_ai_store', '1')
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('The quota has been exceeded.', 'QuotaExceededError')
  })
  writeStored('tsl_ai_store', '2')
  expect(readStored('tsl_ai_store')).toBe('2')

  full.mockRestore()
  writeStored('tsl_ai_store', '3')
  expect(localStorage.getItem('tsl_ai_store')).toBe('3')
  removeStored('tsl_ai_store')
  expect(readStored('tsl_ai_store')).toBeNull()
})
