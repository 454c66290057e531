import { expect, test } from 'vitest'
import { lightness } from '#shared/colors'
import {
  appLuma,
  backgroundColors,
  backgroundTone,
  festiveSceneTone,
  formatContrastRatio,
  hueChroma,
  luminance,
  mismatchesMode,
  offPalette,
  photoTint,
  themeMode,
  tone,
} from './colors'

test('formats a contrast ratio with at most one decimal', () => {
  expect([formatContrastRatio(4.478), formatContrastRatio(21), formatContrastRatio(2.96)]).toEqual(['4.5', '21', '3'])
})

test('lightness() accepts a transparent colour, but luminance() returns null', () => {
  expect(lightness('#00000000')).toBe(0)
  expect(luminance('#00000000')).toBeNull()
})

for (const [setting, expected] of [
  ['#ffffff', 1],
  ['rgba(0,0,0,0.08)', 0],
  [{ type: 'gradient', gradient: { stops: [{ color: '#000' }, '#fff', 'nonsense', null] } }, 0.5],
  [{ type: 'gradient', colors: [] }, null],
  [{ type: 'image', overlayColor: '#000', overlayOpacity: 0.5 }, 0],
  [{ type: 'image', overlayColor: '#000', overlayOpacity: 0.4 }, null],
  [{ type: 'image', overlayColor: '#000' }, null],
] as const) {
  test(`backgroundTone(${JSON.stringify(setting)}) returns the average lightness ${expected}`, () => {
    expect(backgroundTone(setting)).toBe(expected)
  })
}

test('backgroundColors returns the colours of a gradient’s stops', () => {
  expect(backgroundColors({ type: 'gradient', stops: ['red', { color: '#fff' }, { at: 1 }] })).toEqual(['red', '#fff'])
})

test('themeMode classifies a page colour as light, mid or dark', () => {
  expect(['#aaaaaa', '#a9a9a9', '#7c7c7c', '#7b7b7b', 'red'].map(themeMode)).toEqual([
    'light',
    'mid',
    'mid',
    'dark',
    'mid',
  ])
})

test('mismatchesMode returns true only for very dark colours on a light page and very light colours on a dark page', () => {
  expect(mismatchesMode('light', tone('#555555'))).toBe(false)
  expect(mismatchesMode('light', tone('#4b0082'))).toBe(true)
  expect(mismatchesMode('dark', tone('#dddddd'))).toBe(true)
  expect(mismatchesMode('dark', tone('#dcdcdc'))).toBe(false)
  expect(mismatchesMode('mid', 0)).toBe(false)
})

for (const [festive, scene] of [
  [undefined, 'dark'],
  [{ tone: 'light', colors: ['#000'] }, 'light'],
  [{ colors: ['#ffcc00'], preset: 'diwali' }, 'light'],
  // The store app ignores colours with four digits, so the scene depends on the preset.
  [{ colors: ['#000f'], preset: 'holi' }, 'light'],
  [{ preset: 'constructor' }, 'dark'],
] as const) {
  test(`a festive header with the settings ${JSON.stringify(festive)} has a ${scene} background`, () => {
    expect(festiveSceneTone(festive)).toBe(scene)
  })
}

test('appLuma ignores the alpha channel, as the store app does', () => {
  expect(appLuma('#ffcc0000')).toBeCloseTo(0.769, 3)
})

test('a colour is off-palette if its hue is far from all palette colours, unless the colour or the whole theme is grey', () => {
  expect(hueChroma('#ff00ff')).toEqual({ hue: 300, chroma: 255 })
  expect(hueChroma('#ff0001')?.hue).toBeGreaterThan(359)
  expect(offPalette('#fff7fb', { primary: '#ff0000', text: '#111111' })).toBe(true)
  expect(offPalette('#fff7f7', { primary: '#ff0000' })).toBe(false)
  expect(offPalette('#888888', { primary: '#ff0000' })).toBe(false)
  expect(offPalette('#00ff00', { primary: '#000', background: '#fff' })).toBe(false)
  expect(offPalette('#fff7fb', { primary: '#ff0000' }, ['#000', 'pink', '#f0a'])).toBe(false)
  expect(offPalette('#00ff00', { primary: '#000' }, ['#f0a'])).toBe(false)
})

test('photoTint returns the overlay colour behind the text, or null if the overlay is too transparent', () => {
  const overlayColor = 'rgba(0,0,0,0.5)'
  expect(photoTint({ overlay: { colors: ['#000', 'rgba(0,0,0,0.2)'] }, overlayColor })).toBe(overlayColor)
  expect(photoTint({ overlay: { colors: ['transparent', '#111'] }, overlayColor })).toBe('#111')
  expect(photoTint({ overlayColor: 'rgba(0,0,0,0.4)' })).toBeNull()
})
