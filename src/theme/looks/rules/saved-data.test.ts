import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { BLOCK_TYPES } from '../../operations/block-types'
import { checkBlockPatch, checkHomeHeaderValues, checkNewBlock, checkScreenSettings, checkTabStyle } from './saved-data'

test('the default settings of every block type except sponsor banners are valid', () => {
  for (const type of BLOCK_TYPES) {
    if (type !== 'SponsorBanner') expect(() => checkNewBlock(type), type).not.toThrow()
  }
})

for (const [type, change, current] of [
  ['BannerCarousel', { dots: null, interval: 3000, fullWidth: true }],
  ['CategoryGrid', { columns: 4, size: 'normal', categoryIds: null }, { size: 'large' }],
  ['CategoryGrid', { title: 'Shop by aisle' }, { columns: 4, size: 'large' }],
  ['CategoryCarousel', { categoryIds: 42 }],
  ['Testimonials', { items: [{ id: 1, name: 'Ann', rating: 5 }] }],
  ['ShoppableVideo', { videos: [{ videoUrl: 'a.mp4', linkType: 'product', linkValue: '7' }] }],
  ['TextImageBlock', { order: ['text', 'image'], textAnimation: { style: 'none' } }],
  ['TextBlock', { headingColor: '#12345', textColor: '' }],
  ['ImageBanner', { linkType: 'url', linkValue: 'sale' }],
  ['MultiBanner', { aspectRatio: 1.25 }],
  [
    'ImageBanner',
    { overlayGradient: { colors: ['#000', 'transparent'] }, linkType: 'url', linkValue: 'https://x.example' },
  ],
  ['CategoryDeals', { titles: ['Diwali', { title: 'Sale' }], images: { 'a.b': 'https://x.example/a.png' } }],
  ['CategorySections', { categories: ['1', 2], overrides: { 7: { layout: 'grid2', before: { type: 'Spacer' } } } }],
  // The merchant has emptied these fields in the Designer.
  ['SponsorBanner', { height: 200 }, { title: 'Hi', subtitle: '', creative: { poster: '', colors: [] }, pages: [] }],
  ['SponsorBanner', { action: null }, { title: 'Hi', action: { type: 'screen', screen: 'Cart' } }],
  ['SomethingNew', { anything: 1 }],
] as [string, JsonRecord, JsonRecord?][]) {
  test(`accepts the change ${JSON.stringify(change)} to a saved ${type} block`, () => {
    expect(() => checkBlockPatch(type, change, current)).not.toThrow()
  })
}

const valueError = (problem: string) => `Not a value the app can use: ${problem}. Nothing was changed.`

for (const [type, change, problem, current] of [
  [
    'ProductGrid',
    { titleColor: '#fff', constructor: 1 },
    'This section has no setting "titleColor", "constructor", so nothing would change. Its settings: title, productIds, columns, rows, cardStyle, showRating, orderby, order, plus sectionStyle',
  ],
  ['BannerCarousel', { dots: { size: 4 } }, 'This section has no setting "dots.size"'],
  ['TextImageBlock', { text: 'Hello' }, 'This section has no setting "text"'],
  [
    'BannerCarousel',
    { 'dots.style': 'line' },
    '"dots.style" is a nested setting: send { dots: { style: … } }. Nothing was changed.',
  ],
  ['HandpickedProducts', { cardStyle: '' }, 'The app does not use "cardStyle" on a HandpickedProducts yet'],
  ['Spacer', { sectionStyle: { fx: 1 }, height: -1 }, 'sectionStyle.fx is not a section setting.'],
  [
    'MarqueeText',
    { speed: 5, textColor: 'red', text: 7 },
    valueError(
      'speed must be slow, medium, fast, or a number of px per second from 10 to 300; text must be text; textColor must be a colour: #rrggbb, rgba(r,g,b,a), transparent, or "" for the theme colour',
    ),
  ],
  ['BannerCarousel', { radius: 41 }, valueError('radius must be from 0 to 40 px (got 41)')],
  ['BannerCarousel', { interval: [3000] }, valueError('interval must be one of "1000", "3000", "5000"')],
  [
    'CategoryGrid',
    { columns: 4 },
    valueError('columns can be at most 3 with size large (the app caps it); use size normal for 4'),
    { size: 'large' },
  ],
  ['CategoryGrid', { categoryIds: [] }, 'categoryIds cannot be an empty list here'],
  [
    'CategorySections',
    { categories: { exclude: [''] } },
    'categories.exclude must be a list of category ids from get_catalog',
  ],
  ['MultiBanner', { aspectRatio: 1.3 }, 'aspectRatio 1.3 is read by the app as "not set"'],
  [
    'Testimonials',
    { items: [{ id: 1 }, { stars: 5, rating: 9 }] },
    'items[1] has no setting "stars" (each item has name, subtitle, text, rating, avatar); items[1].rating must be from 1 to 5 (got 9)',
  ],
  ['TextBlock', { paragraphs: ['a', 1] }, valueError('paragraphs[1] must be text')],
  ['LayoutBlock', { root: { type: 'Video' } }, 'root.type "Video" is not allowed.'],
  [
    'LayoutBlock',
    { html: '<b>' },
    'This section has no setting "html", so nothing would change. Its settings: root, plus',
  ],
  ['SponsorBanner', { height: 1 }, 'SponsorBanner.height must be between 60 and 480.', { title: 'Hi' }],
  ['SponsorBanner', { tag: null }, 'The "Sponsored" tag cannot be turned off', { title: 'Hi' }],
  ['SponsorBanner', { cta: null }, 'SponsorBanner.cta must be text of 1 to 30 characters.', { title: 'Hi', cta: 'Go' }],
  [
    'ImageBanner',
    { linkType: 'url', linkValue: 'javascript:alert(1)' },
    valueError('linkValue must be a complete URL: https://…'),
  ],
  ['CategoryDeals', { images: { 5: 'http://x.example' } }, valueError('images.5 must be an https picture url')],
  [
    'CategorySections',
    { interleave: { every: 2 } },
    valueError('interleave[0].blocks[0] must be a block { type, data }'),
  ],
  [
    'CategorySections',
    { overrides: { 7: { after: [{ type: 'Spacer' }, { type: 'BannerBlock', data: { height: 1 } }] } } },
    valueError(
      'overrides.7.after[1]: Not a value the app can use: height must be from 80 to 600 px (got 1). Nothing was changed.',
    ),
  ],
  [
    'CategorySections',
    { interleave: [{ blocks: { type: 'LayoutBlock' } }] },
    'interleave[0].blocks[0].type must be one of BannerCarousel, CategoryGrid,',
  ],
  [
    'CategorySections',
    { interleave: [{ block: { type: 'Spacer', data: 'x' } }] },
    'interleave[0].blocks[0] must be a block',
  ],
] as [string, JsonRecord, string, JsonRecord?][]) {
  test(`rejects the change ${JSON.stringify(change)} to a saved ${type} block: ${problem}`, () => {
    expect(() => checkBlockPatch(type, change, current)).toThrow(problem)
  })
}

test('converts a gradient of a new block to its stored form', () => {
  const data = { sectionStyle: { background: { type: 'gradient', colors: ['#000', '#fff'] } } }
  checkNewBlock('Spacer', data)
  expect(data.sectionStyle.background).toHaveProperty('gradient.angle', 180)
})

test('accepts an empty category list for a new category grid', () => {
  expect(() => checkNewBlock('CategoryGrid', { categoryIds: [] })).not.toThrow()
  expect(() => checkNewBlock('CategoryGrid', { categoryIds: 7 })).toThrow('categoryIds')
})

test('rejects a sponsor banner or an unknown type as a new block', () => {
  expect(() => checkNewBlock('SponsorBanner', {})).toThrow('A SponsorBanner is added with add_sponsor_banner')
  expect(() => checkNewBlock('toString')).toThrow('Unknown block type "toString".')
})

test('rejects unknown settings for the home screen, but accepts any setting for other screens', () => {
  expect(() => checkScreenSettings('home', { header: { rightIcons: [{ icon: 'cart' }] }, search: {} })).not.toThrow()
  expect(() => checkScreenSettings('cart', { anything: 1 })).not.toThrow()
  expect(() => checkScreenSettings('home', { header: { height: 60 } })).toThrow(
    /^The home screen has no setting "header\.height", so nothing would change\. update_screen only changes .* set_typography\. Its settings: backgroundColor, .*\. Tell/,
  )
  expect(() => checkScreenSettings('home', { 'header.layout': 'default' })).toThrow('send { header: { layout: … } }')
})

const icon = { icon: 'cart', target: 'Cart' }

for (const [header, savedLayout, problem] of [
  [{ layout: 'toString' }, undefined, 'Header layout must be one of default, logoLeftIcons, profileCenter.'],
  [
    { layout: 'profileCenter', rightIcons: [icon, icon, icon] },
    'logoLeftIcons',
    'The profileCenter header layout allows at most 2 right-side icons; logoLeftIcons allows 3.',
  ],
  [
    { rightIcons: [icon, icon] },
    undefined,
    'The default header layout allows at most 1 right-side icon; logoLeftIcons allows 3.',
  ],
  [{ rightIcons: [{ ...icon, target: 'Checkout' }] }, 'default', 'Header icon target must be one of Home, Cart,'],
] as const) {
  test(`rejects the home header ${JSON.stringify(header)}: ${problem}`, () => {
    expect(() => checkHomeHeaderValues({ header }, savedLayout)).toThrow(problem)
  })
}

test('the saved header layout determines how many icons the home header can have', () => {
  expect(() => checkHomeHeaderValues({ header: { rightIcons: [icon, icon, icon] } }, 'logoLeftIcons')).not.toThrow()
})

test('the tab bar style can be a name or an object of known tab bar settings', () => {
  expect(() => checkTabStyle('floating')).not.toThrow()
  expect(() => checkTabStyle({ height: 60, showLabels: true })).toThrow(
    'The tab bar has no setting height. Its settings: showLabels, backgroundColor, activeColor, inactiveColor, borderColor. Tabs cannot be added,',
  )
})
