import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { setSkeleton } from './loading'

const colors = { background: '#ffffff', primary: '#2563eb', text: '#111111' }
const themeWith = (design: JsonRecord = {}) => ({ theme: { colors }, design })

test('warns about loading placeholders that flash or are hard to see, and rejects dark ones in a light app', () => {
  const noteFor = (patch: JsonRecord) => setSkeleton(themeWith(), { patch }).summary.split('. Note: ')[1]
  expect(noteFor({ baseColor: '#e5e7eb', highlightColor: '#f3f4f6' })).toBeUndefined()
  expect(noteFor({ baseColor: '#ffffff' })).toBe(
    'the placeholder #ffffff is the page colour #ffffff: nothing shows while loading.',
  )
  expect(noteFor({ baseColor: { light: '#e5e7eb', dark: '#222222' }, highlightColor: { dark: '#232323' } })).toBe(
    'the shine #232323 is very strong on #e5e7eb: loading will flash. the shine #232323 is almost the same as the block #222222 (dark): it will not seem to move.',
  )
  expect(() => setSkeleton(themeWith(), { patch: { baseColor: '#111111' } })).toThrow('is dark on a light theme')
})
