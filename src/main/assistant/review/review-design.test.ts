import { expect, test } from 'vitest'
import { FESTIVE_PRESETS } from '#shared/looks/festive'
import { isRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { themeFromBanner } from '#theme/looks/bars/banner-theme'
import { setFestiveHeader } from '#theme/looks/bars/festive-header'
import { createStarterDesigns } from '../../../../demo/service/shops/designs/starter-designs'
import { STARTER_STORES } from '../../../../demo/service/stores'
import { reviewDesign } from './review-design'
import {
  addBlockIds,
  createThemeWithDesign,
  createThemeWithSections,
  DARK_COLORS,
  getReviewLines,
  LIGHT_COLORS,
  toLineMatchers,
} from './test-designs'

const text = (settings: object) => ({ type: 'Text', text: 'Hello', ...settings })
const box = (settings: object, ...children: object[]) => ({ type: 'Container', ...settings, children })
const custom = (root: object, data: object = {}) =>
  createThemeWithSections({ type: 'LayoutBlock', data: { root, ...data } })

test.each<[string, StoreTheme, (string | RegExp)[]]>([
  ['finds no problems in an empty design', {}, []],
  [
    'reports theme text with too little contrast to the page',
    createThemeWithDesign({}, { background: '#ffffff', text: '#777777', muted: '#cccccc' }),
    [
      'error theme: The theme text colour #777777 on the page colour #ffffff: contrast 4.5 to 1.',
      'warn theme: Muted text #cccccc on #ffffff is only 1.6 to 1.',
    ],
  ],
  [
    'reports a dark theme without an app-wide background',
    { theme: { colors: DARK_COLORS } },
    [/^error all: The theme is dark but there is no/],
  ],
  [
    'reports the bold card layout in several columns',
    createThemeWithDesign({ cards: { layout: 'bold' } }),
    [/^warn all: Cards use the bold layout/],
  ],
  [
    'accepts the bold card layout in a single column',
    createThemeWithDesign({ cards: { layout: 'bold', columns: 1 } }),
    [],
  ],
  [
    'accepts two text strips on the home page',
    createThemeWithSections({ type: 'AnnouncementBar' }, { type: 'MarqueeText' }),
    [],
  ],
  [
    'reports three text strips, and a countdown without an end date',
    createThemeWithSections(
      { type: 'AnnouncementBar' },
      { type: 'MarqueeText' },
      { type: 'CountdownTimer', data: { targetDate: '' } },
    ),
    [
      'error home/b3: A countdown with no end date does not count down.',
      /^warn home: 3 strips on the home page \(AnnouncementBar, MarqueeText, CountdownTimer\)/,
    ],
  ],
  [
    'reports placeholder content, except in hidden sections',
    createThemeWithSections(
      { type: 'TextBlock', data: { paragraphs: ['LOREM ipsum dolor'] } },
      { type: 'TextBlock', data: { heading: 'Lorem ipsum' }, visible: false },
    ),
    [/^error home\/b1: This section still has placeholder content \(placehold\.co image/],
  ],
  [
    'reports a panel that is too dark for its text and for the page',
    createThemeWithSections({
      type: 'ProductGrid',
      data: { sectionStyle: { background: { type: 'color', color: '#884444' } } },
    }),
    [
      'error home/b1: Text on the panel #884444 has contrast 2.7 to 1.',
      /^warn home\/b1: The panel #884444 behind this section is a heavy block/,
    ],
  ],
  [
    'reports only carousels that use the default card width',
    createThemeWithSections({ type: 'ProductCarousel' }, { type: 'CategoryCarousel', data: { visibleCards: null } }),
    [/^warn home\/b1: This carousel uses the default card width/],
  ],
  [
    'reports an illegible section title, and a dark section in a light app',
    createThemeWithSections(
      { type: 'CategoryGrid', data: { blockTitleColor: '#fefefe' } },
      { type: 'FAQBlock', data: { backgroundColor: '#222222', titleColor: '#111111' } },
    ),
    [
      /^error home\/b2: The FAQBlock background \(#222222\) is dark/,
      /^error home\/b1: The CategoryGrid title colour #fefefe on #ffffff: contrast 1 to 1/,
      /^error home\/b2: The FAQBlock title colour #111111 on #222222/,
    ],
  ],
  [
    'requires less contrast for large text in a custom section',
    custom(box({}, text({ size: 20, color: '#777777' }), text({ size: 19, color: '#777777' }))),
    ['error home/b1: Text "Hello" (root/Container[1]) is #777777 on #ffffff: contrast 4.5 to 1, needs 4.5.'],
  ],
  [
    'reports text on a photo only if the overlay is too transparent',
    custom(
      box(
        {},
        box({ backgroundImage: { overlay: { colors: ['#0000', 'rgba(0,0,0,0.6)'] } } }, text({ color: '#ffffff' })),
        box({ backgroundImage: { overlay: { colors: ['#0000', 'rgba(0,0,0,0.4)'] } } }, text({ color: '#ffffff' })),
      ),
    ),
    [/^warn home\/b1: Text sits straight on a photo \(root\/Container\[1\]\) with no overlay/],
  ],
  [
    'checks text against the innermost box, not the gradient behind it',
    custom(
      box(
        { gradient: { colors: ['#7e22ce', '#be185d'] } },
        text({ color: '#ffffff' }),
        box({ backgroundColor: '#f5f5f5' }, text({ color: '#ffffff' })),
      ),
    ),
    [/^error home\/b1: Text "Hello" \(root\/Container\[1\]\/Container\[0\]\) is #ffffff on #f5f5f5/],
  ],
  [
    'reports a button label with too little contrast',
    custom({ type: 'Button', label: 'Buy', color: '#ffcc00', textColor: '#ffffff' }),
    ['error home/b1: Button "Buy" label #ffffff on #ffcc00: contrast 1.5 to 1.'],
  ],
])('the design review %s', (_, theme, expected) => {
  expect(getReviewLines(theme)).toEqual(toLineMatchers(expected))
})

test.each([
  ['an image with an aspect ratio of 0.5', { type: 'Image', aspectRatio: 0.5 }, 'error', 804],
  ['an image with an aspect ratio of 0.6', { type: 'Image', aspectRatio: 0.6 }, 'warn', 670],
  ['a box with a fixed height', box({ height: 900 }), 'error', 900],
  [
    'a row of images',
    box({ direction: 'row', gap: 8, padding: 300 }, ...Array(4).fill({ type: 'Image', aspectRatio: 1 })),
    'warn',
    695,
  ],
  [
    'a scrolling row',
    box({ direction: 'row', scroll: true }, box({ width: 600, aspectRatio: 1 }), text({})),
    'warn',
    600,
  ],
  [
    'a column of buttons',
    box({ gap: 10 }, ...Array(11).fill({ type: 'Button' }), text({ size: 20, numberOfLines: 2 })),
    'warn',
    646,
  ],
])('the design review reports that %s takes up most of the screen', (_, root, severity, height) => {
  expect(getReviewLines(custom(root))).toEqual(
    toLineMatchers([new RegExp(`^${severity} home/b1: .* about ${height} points tall`)]),
  )
})

test('the design review reports each colour left over from an older palette', () => {
  const blue = { background: '#f5f8ff', text: '#10203a', primary: '#1d4ed8', success: '#15803d' }
  const theme = {
    ...createThemeWithDesign(
      {
        background: { type: 'gradient', colors: ['#fff7fb', '#ffffff', '#ffe4e6'] },
        search: { iconColor: '#be123c' },
        pages: { cart: { background: '#fffbeb' } },
        header: { festive: { layout: { composition: 'split' }, colors: ['#fecdd3'], tone: 'light' } },
      },
      blue,
    ),
    screens: { orders: { backgroundColor: '#ecfdf5' } },
  }
  expect(getReviewLines(theme)).toEqual(
    toLineMatchers([
      /^error all: The app-wide background #fff7fb is left over/,
      /^error all: The app-wide background #ffe4e6 is left over/,
      /^error cart: The cart page background #fffbeb/,
      /^warn orders: The orders screen colour #ecfdf5/,
      /^warn all: The search bar iconColor #be123c/,
      /^warn cart: The cart's Checkout button uses the theme success colour #15803d/,
      /^warn home: The festive band colour #fecdd3/,
    ]),
  )
  // Greys have no hue, so no other colour can be outside their palette.
  expect(getReviewLines({ ...theme, theme: { colors: LIGHT_COLORS } })).toEqual([])
})

for (const [page, title, problem] of [
  ['cart', 'my bag', 'starts with a small letter'],
  ['cart', 'Shopping', 'is not about that page'],
  ['profile', 'me', 'starts with a small letter'],
  ['profile', 'Shopping', null],
  ['wishlist', 'Merkzettel', null],
  ['orders', 'SİPARİŞLERİM', null],
  ['orderDetail', 'Details', null],
  ['orderDetail', 'Purchase', 'is not about that page'],
] as const) {
  const outcome = problem ? `reports that the title “${title}” ${problem}` : `accepts the title “${title}”`
  test(`for the page “${page}”, the design review ${outcome}`, () => {
    const findings = reviewDesign({ screens: { [page]: { title: { text: ` ${title} ` } } } })
    expect(findings.map((finding) => finding.problem)).toEqual(problem ? [expect.stringContaining(problem)] : [])
  })
}

test('the design review reports distracting animations, including those of hidden sections', () => {
  const theme = createThemeWithDesign({
    cards: { animation: { entrance: 'zoom', press: 'scale', stagger: 59 } },
    textAnimation: { style: 'pulse', durationMs: 400 },
    header: {
      iconAnimation: 'wiggle',
      festive: {
        tone: 'light',
        layout: { composition: 'split' },
        speed: 'fast',
        titleAnimation: 'shimmer',
        icons: [{ motion: 'spin' }, { motion: 'sway' }],
      },
    },
    categoryNav: { animation: 'spring' },
  })
  const animation = { type: 'zoom', durationMs: 300 }
  const blocks = addBlockIds([{ type: 'TextBlock', visible: false, data: { sectionStyle: { animation } } }])
  expect(getReviewLines({ ...theme, screens: { home: { blocks } } })).toEqual(
    toLineMatchers([
      /cards zoom in/,
      /cards shrink/,
      /59 ms apart/,
      /Every section title in the app is animated \(pulse\)/,
      /Section titles animate in 400 ms/,
      /Section titles use the pulse effect/,
      /festive band moves fast/,
      /festive headline uses shimmer/,
      /: 1 festive icon spin or pulse\./,
      /top bar icons wiggle/,
      /^warn categories: The category selector springs/,
      /^warn home\/b1: This section zooms in/,
      /^warn home\/b1: This section appears in 300 ms/,
    ]),
  )
})

test('the design review reports repeated banner and showcase layouts once per page', () => {
  const banner = (...names: string[]) => ({
    type: 'BannerCarousel',
    data: { visibleCards: 1, images: names.map((name) => ({ src: `https://media.test/${name}` })) },
  })
  const showcase = { type: 'LayoutBlock', data: { showcase: { composition: 'grid-2x2' } } }
  const theme = {
    screens: {
      home: {
        blocks: addBlockIds([banner('split-1'), banner('stack-1', 'own'), banner('split-2', 'split-2'), banner('own')]),
      },
      category: {
        blocks: addBlockIds([showcase]),
        byCategory: { 7: { blocks: addBlockIds([showcase, banner('split-3'), showcase]) } },
      },
    },
  }
  const compositionOf = (url: string) => /(split|stack)/.exec(url)?.[0]
  const twoShowcases = /^warn category \(category 7\)\/b3: Repeated layout: 2 category showcases .* "grid-2x2"/
  expect(getReviewLines(theme, { compositionOf })).toEqual(
    toLineMatchers([/^warn home\/b3: Repeated layout: 2 banners on this page share the "split"/, twoShowcases]),
  )
  expect(getReviewLines(theme)).toEqual(toLineMatchers([twoShowcases]))
})

test('colours set by a new festive header or by a theme based on a banner aren’t reported as left over from an older palette', () => {
  const blue = { background: '#f5f8ff', text: '#10203a', primary: '#1d4ed8', border: '#dbe4ff' }
  for (const preset of FESTIVE_PRESETS) {
    const { theme } = setFestiveHeader(createThemeWithDesign({}, blue), {
      preset,
      layout: { composition: 'center-stack' },
    })
    expect(getReviewLines(theme)).toEqual([])
  }
  const palette = { dominant: '#be123c', accent: '#b45309', swatches: [] }
  expect(getReviewLines(themeFromBanner(createThemeWithDesign({}, blue), palette).theme)).toEqual([])
})

test('the design review completes even if a saved value is invalid', () => {
  const shop = STARTER_STORES[2] as (typeof STARTER_STORES)[0]
  const design = createStarterDesigns(shop, 'https://demo.example', 0).at(-1) ?? {}
  const { theme } = setFestiveHeader(design, {
    preset: 'diwali',
    colors: ['#7c2d12'],
    tone: 'dark',
    layout: { composition: 'split' },
  })
  const settings = listSettings(theme)
  expect(settings.length).toBeGreaterThan(200)
  for (const [parent, key] of settings) {
    const saved = parent[key]
    for (const invalidValue of [null, [null], 'odd', 5, { type: 'gradient' }]) {
      parent[key] = invalidValue
      reviewDesign(theme, { compositionOf: () => null })
    }
    parent[key] = saved
  }
})

/** Returns every value in a design, as its parent object and its key. */
function listSettings(value: unknown): [Record<string, unknown>, string][] {
  if (!isRecord(value) && !Array.isArray(value)) return []
  const parent = value as Record<string, unknown>
  return Object.keys(parent).flatMap((key) => [
    [parent, key] as [Record<string, unknown>, string],
    ...listSettings(parent[key]),
  ])
}
