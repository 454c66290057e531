import { expect, test } from 'vitest'
import { getColourName } from './colour-words'

test.each([
  ['#2f5d50', 'dark green'],
  ['#15803d', 'green'],
  ['#0f766e', 'teal'],
  ['#1e3a8a', 'navy'],
  ['#A8502F', 'terracotta'],
  ['#c9552a', 'orange'],
  ['#a16207', 'dark yellow'],
  ['#7c4a21', 'brown'],
  ['#fbe4ee', 'pale pink'],
  ['#e11d48', 'red'],
  ['#1f3d4d', 'dark blue'],
  ['#fbf8f3', 'white'],
  ['rgba(16, 16, 20, 0.9)', 'black'],
  ['#111827', 'black'],
  ['Lato', null],
])('the colour name for %s is %s', (color, name) => {
  expect(getColourName(color)).toBe(name)
})
