import { expect, test } from 'vitest'
import { prettyProperty, swatchColor, valueLines } from './change-values'

test('formats nested values as labelled lines, eight at most', () => {
  const formatLines = (value: unknown) => valueLines(value).lines.map(({ label, text }) => `${label}: ${text}`)
  expect(formatLines({})).toEqual([': (empty)'])
  expect(formatLines([])).toEqual([': (none)'])
  expect(formatLines([1, true, null])).toEqual([': 1, On, (empty)'])
  expect(formatLines([{ a: 1 }, { a: false }])).toEqual(['1 › A: 1', '2 › A: Off'])
  expect(formatLines({ 'header.showLogo': { top_bar: [[1], [2]] } })).toEqual([
    'Header › Show logo › Top bar 1: 1',
    'Header › Show logo › Top bar 2: 2',
  ])
  const settings = Object.fromEntries(Array.from({ length: 500 }, (_, index) => [`s${index}`, index]))
  expect(valueLines(settings)).toMatchObject({ lines: { length: 8 }, more: 392 })
  expect(valueLines({ tint: ' #FFAA00 ' }).lines[0]).toEqual({ label: 'Tint', text: ' #FFAA00 ', swatch: '#FFAA00' })
  expect(prettyProperty('home..section-title')).toBe('Home › Section title')
  expect(['#12', 'rgb(1, 2, 3) url(x)', 'red'].map(swatchColor)).toEqual([null, null, null])
})
