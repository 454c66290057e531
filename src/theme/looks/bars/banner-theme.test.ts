import { expect, test } from 'vitest'
import type { StoreTheme } from '#shared/theme'
import { type BannerPalette, pickBannerColors, themeFromBanner } from './banner-theme'

const palette = (dominant: string, accent = dominant, ...vivid: [string, number][]): BannerPalette => ({
  dominant,
  accent,
  swatches: vivid.map(([color, s]) => ({ color, s, l: 0.5 })),
})

test.each([
  [
    'the only vivid colour of a dark banner for a dark page',
    palette('#3b0a2a', '#2a1b0a', ['#fbbf24', 0.9]),
    '#111111',
    '#fbbf24',
    '#fbbf24',
  ],
  [
    'the two most vivid colours',
    palette('#ffffff', '#ffffff', ['#2563eb', 0.8], ['#db2777', 0.9]),
    '#fff',
    '#db2777',
    '#2563eb',
  ],
  [
    'the most common colour if none is vivid',
    palette('#333333', '#fefefe', ['#db2777', 0.34]),
    '#ffffff',
    '#333333',
    '#333333',
  ],
])('pickBannerColors picks %s', (_, colors, page, main, second) => {
  expect(pickBannerColors(colors, page)).toEqual({ main, second, stands: true })
})

test('colours the home page to match its banner: background, sections, card borders and selected tab', () => {
  const blocks = ['CategoryGrid', 'ImageBanner', 'ProductCarousel', 'Testimonials'].map((type) => ({ id: type, type }))
  const before = {
    theme: { colors: { background: 'rgb(9,9,9)' } },
    design: {
      cards: { borderColor: '#111', borderWidth: 2 },
      tabBar: { style: 'glass' },
      pages: { home: { padding: 4 } },
    },
    screens: {
      home: { blocks: [null, { ...blocks[0], data: { sectionStyle: { margin: 8, radius: 0 } } }, ...blocks.slice(1)] },
    },
  } as unknown as StoreTheme
  const { theme, summary } = themeFromBanner(before, palette('#ff0000', '#0000ff'))
  expect(summary).toBe(
    'Coloured the home page from its banner (#ff0000 and #0000ff): 3 sections on tinted panels, the page fading from the banner colour, card borders and the selected tab',
  )
  const stops = [
    { color: '#ffadad', at: 0 },
    { color: '#ffe6e6', at: 0.3 },
    { color: '#ffffff', at: 0.6 },
  ]
  expect(theme.design).toEqual({
    cards: { borderColor: '#ff8c8c', borderWidth: 2 },
    tabBar: { style: 'glass', activeColor: '#ff0000' },
    pages: { home: { padding: 4, background: { type: 'gradient', gradient: { angle: 180, stops } } } },
  })
  const panel = (color: string) => ({ background: { type: 'color', color }, radius: 20, padding: 12 })
  expect(theme.screens?.home?.blocks).toEqual([
    null,
    { ...blocks[0], data: { sectionStyle: { margin: 8, ...panel('#ffdbdb') } } },
    blocks[1],
    { ...blocks[2], data: { sectionStyle: panel('#dbdbff') } },
    { ...blocks[3], data: { sectionStyle: panel('#ffdbdb') } },
  ])
})

test.each([
  ['#ffffff', '#f5b920', '#936f13'],
  ['#666666', '#0c1a5b', '#6d769d'],
  ['#ffffff', '#dc2626', '#dc2626'],
])('on a page in %s, the banner colour %s gives the selected tab the colour %s', (background, color, activeColor) => {
  const navigation = { bottomTabBar: { style: { activeColor: '#0369a1' } } }
  const { theme } = themeFromBanner({ theme: { colors: { background } }, navigation }, palette(color))
  expect(theme.design?.tabBar).toEqual({ activeColor })
  // The app reads the older setting first.
  expect(theme.navigation).toEqual({ bottomTabBar: { style: { activeColor } } })
})

test('rejects banner colours that are too close to the page colour or aren’t in hex format', () => {
  expect(() => themeFromBanner({}, palette('#f1f1f1', '#fff7cc', ['#fffbe0', 1]))).toThrow(
    "The banner's colours (#f1f1f1, #fff7cc) are too close to the page colour #ffffff to show. Nothing was changed: pick colours with set_section_style, or use a brighter banner.",
  )
  expect(() => themeFromBanner({}, palette('rgb(1,2,3)'))).toThrow('The banner palette is not usable.')
})

test('sections keep their own colour', () => {
  const data = { backgroundColor: '#111111', sectionStyle: { colors: { text: '#ffffff' } } }
  const before = { screens: { home: { blocks: [{ type: 'CategoryGrid', data }] } } } as unknown as StoreTheme
  expect(themeFromBanner(before, palette('#ff0000')).theme).toMatchObject(before)
})
