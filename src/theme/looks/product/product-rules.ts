import { bool, col, en, int, num, obj, text } from '#shared/looks/rules'
import { FONT_WEIGHT } from '#shared/looks/text'
import { isRecord, type JsonRecord, own, recordOr } from '#shared/records'
import { type CheckedGroup, checkValue, NO_COLOR, type Words } from '../rules/check'
import {
  CONTENT_SECTIONS,
  contentIds,
  hidden,
  openByDefault,
  order,
  panels,
  sectionStyles,
  trustBadgeItems,
} from './section-rules'

/** The page and the sheet that opens from a product card. */
export const PRODUCT_PAGE_TARGETS = ['productDetails', 'productModal'] as const

const GALLERY_STYLES = ['slider', 'autoSlider', 'gallery', 'grid', 'stack', 'fullscreen', 'single']
const LABEL_KEYS = ['addToCart', 'goToCart', 'selectOptions', 'notifyMe', 'outOfStock', 'buyOnSite']
const DEFAULT_CONTENT = ['description', 'attributes', 'productMeta', 'reviews']
const CORNERS = ['top-left', 'top-right', 'bottom-left', 'bottom-right']

const letterSpacing = num(-1, 8)

const textPart: CheckedGroup = {
  ...obj({
    role: en(
      ['heading', 'price', 'label', 'button', 'body'],
      'the typography role whose font, size and weight it starts from (set_typography roles)',
    ),
    fontSize: num(10, 40),
    fontWeight: FONT_WEIGHT,
    color: col(),
    letterSpacing,
    textAlign: en(['left', 'center', 'right']),
    textTransform: en(['none', 'uppercase', 'lowercase', 'capitalize']),
  }),
  alias: { size: 'fontSize', weight: 'fontWeight', align: 'textAlign', transform: 'textTransform' },
}

const images: CheckedGroup = obj({
  style: {
    ...en(
      GALLERY_STYLES,
      'slider (swipe + dots, today), autoSlider (slides by itself), gallery (big image + thumbnails), grid (2-column mosaic), stack (images under each other), fullscreen (slider that opens a zoomable full-screen viewer), single (first image only)',
    ),
    alias: { fullscreenZoom: 'fullscreen', 'fullscreen zoom': 'fullscreen' },
    def: 'slider',
  },
  height: { ...int(160, 640), def: 320 },
  aspectRatio: num(0.5, 2, 'width / height; wins over height'),
  fit: { ...en(['cover', 'contain']), def: 'the merchant imageFit, else contain' },
  radius: { ...num(0, 32), def: 0 },
  inset: { ...num(0, 32, 'side margin around the gallery'), def: 0 },
  backgroundColor: col(),
  loop: { ...bool(), def: 'true for autoSlider, else false' },
  swipe: { ...bool(), def: true },
  intervalMs: { ...int(1500, 15000), def: 4000 },
  pauseOnTouch: { ...bool(), def: true },
  videoFirst: { ...bool(), def: true },
  zoom: { ...bool('pinch / double-tap in the full-screen viewer'), def: true },
  maxZoom: { ...num(1.5, 6), def: 3 },
  lightbox: {
    ...bool('tap opens the full-screen viewer'),
    def: 'true for fullscreen, grid and stack, else false',
  },
  arrows: {
    ...obj({
      show: { ...bool(), def: false },
      style: { ...en(['circle', 'square', 'minimal']), def: 'circle' },
      color: { ...col(), def: '#111827' },
      backgroundColor: { ...col(), def: 'rgba(255,255,255,0.9)' },
      size: { ...int(24, 56), def: 36 },
    }),
    boolAs: 'show',
  },
  dots: {
    ...obj({
      show: { ...bool(), def: 'true for slider, autoSlider and fullscreen' },
      style: { ...en(['pill', 'dots', 'bars', 'numbers']), def: 'pill' },
      position: { ...en(['overlay', 'below', 'top']), def: 'overlay' },
      color: { ...col(), def: 'rgba(255,255,255,0.55)' },
      activeColor: { ...col(), def: '#ffffff' },
      backgroundColor: { ...col(), def: 'rgba(0,0,0,0.5)' },
    }),
    boolAs: 'show',
  },
  thumbnails: obj(
    {
      position: { ...en(['bottom', 'left']), def: 'bottom' },
      size: { ...int(36, 96), def: 56 },
      gap: { ...num(0, 16), def: 8 },
      radius: { ...num(0, 32), def: 8 },
      activeColor: col(),
    },
    'drawn by style gallery',
  ),
  gridGap: { ...num(0, 16), def: 4 },
  counter: { ...bool('an "n / total" chip, bottom right'), def: false },
  badges: obj({ position: en(CORNERS) }, 'where the sale / discount badges sit over the image (off unless set)'),
  wishlist: obj({ position: en(CORNERS) }, "the quick view's heart (top-right)"),
})

const price: CheckedGroup = obj({
  layout: { ...en(['inline', 'stacked']), def: 'inline' },
  strike: { ...bool('strike the compare-at price'), def: true },
  showDiscount: bool(),
})

const badge: CheckedGroup = obj({
  show: { ...bool(), def: true },
  backgroundColor: col(),
  textColor: col(),
  radius: num(0, 20),
  fontSize: num(8, 18),
  paddingX: { ...num(0, 16), def: 8 },
  paddingY: { ...num(0, 10), def: 3 },
  uppercase: { ...bool(), def: false },
})

const variations: CheckedGroup = obj({
  style: {
    ...en(
      ['chips', 'buttons', 'swatches', 'dropdown'],
      'chips (today), buttons (equal boxes, 3 a row), swatches (colour / image dots for colour options), dropdown (a field that opens the list)',
    ),
    def: 'chips',
  },
  radius: { ...num(0, 30), def: 10 },
  borderWidth: { ...num(0, 4), def: 1.5 },
  paddingX: { ...num(0, 24), def: 14 },
  paddingY: { ...num(0, 16), def: 8 },
  fontSize: { ...num(10, 20), def: 13 },
  gap: { ...num(0, 20), def: 8 },
  backgroundColor: col(),
  textColor: col(),
  borderColor: col(),
  selectedBackgroundColor: col(),
  selectedTextColor: col(),
  selectedBorderColor: col(),
  swatchSize: { ...int(20, 64), def: 36 },
  swatchShape: { ...en(['circle', 'square', 'rounded']), def: 'circle' },
  showLabel: { ...bool('the attribute name'), def: true },
  showSelected: { ...bool('"Selected: Red" under colours'), def: true },
})

const quantity: CheckedGroup = obj({
  style: { ...en(['stepper', 'pill', 'minimal']), def: 'stepper' },
  size: { ...int(28, 56), def: 38 },
  radius: num(0, 28),
  backgroundColor: col(),
  buttonColor: col(),
  buttonBorderColor: col(),
  textColor: col(),
  iconColor: col(),
})

const buyBar: CheckedGroup = obj({
  backgroundColor: col(),
  borderColor: col(),
  borderWidth: { ...num(0, 4), def: 1 },
  paddingX: { ...num(0, 32), def: 16 },
  paddingY: { ...num(4, 32), def: 12 },
  shadow: { ...bool(), def: true },
  floating: { ...bool('an inset card with rounded corners above the bottom edge'), def: false },
  radius: { ...num(0, 32), def: '0, or 16 when floating' },
  button: obj({
    style: { ...en(['solid', 'outline', 'pill']), def: 'solid' },
    backgroundColor: col(),
    textColor: col(),
    borderColor: col(),
    borderWidth: num(0, 4),
    disabledBackgroundColor: col(),
    inCartBackgroundColor: col(),
    height: { ...int(36, 72), def: 48 },
    radius: { ...num(0, 36), def: 12 },
    fontSize: { ...num(12, 22), def: 15 },
    fontWeight: FONT_WEIGHT,
    uppercase: { ...bool(), def: false },
    letterSpacing: { ...letterSpacing, def: 0.5 },
    icon: { ...bool('a bag icon before the label'), def: false },
  }),
  labels: sameFor(LABEL_KEYS, text(40), "the buy button's words (40 characters each; else the app's own)"),
})

const content: CheckedGroup = obj({
  mode: {
    ...en(['full', 'accordion', 'tabs'], 'full: every section open, one under the other (today)'),
    def: 'full',
  },
  sections: contentIds(
    `which sections join the accordion / tabs: ${CONTENT_SECTIONS.join(', ')} or panel:<id> (default ${DEFAULT_CONTENT.join(', ')}; panels always join)`,
  ),
  accordion: obj({
    icon: { ...en(['chevron', 'plus', 'caret']), def: 'chevron' },
    iconPosition: { ...en(['right', 'left']), def: 'right' },
    sectionIcons: { ...bool('an icon per section before its title'), def: false },
    openByDefault,
    single: { ...bool('one open at a time'), def: false },
    divider: { ...bool(), def: true },
    dividerColor: col(),
    headerSize: { ...num(12, 22), def: 15 },
    headerColor: col(),
    background: col(),
  }),
  tabs: obj({
    style: { ...en(['underline', 'pills', 'boxed']), def: 'underline' },
    activeColor: col(),
    color: col(),
  }),
  readMore: {
    ...obj({
      enabled: { ...bool(), def: false },
      lines: { ...int(2, 20), def: 4 },
      sections: contentIds('description, shortDescription (default)'),
    }),
    boolAs: 'enabled',
  },
  panels,
})

const trustBadges: CheckedGroup = obj({
  items: trustBadgeItems,
  style: { ...en(['row', 'grid', 'list']), def: 'row' },
  iconColor: col(),
  textColor: col(),
  backgroundColor: col(),
  borderColor: col(),
  radius: num(0, 24),
  iconSize: int(14, 40),
})

const recommendations: CheckedGroup = obj({
  layout: { ...en(['carousel', 'grid']), def: 'carousel' },
  columns: { ...int(2, 3), def: 2 },
  limit: int(2, 20),
})

/** Everything that the store app draws of a product page's design. */
export const PRODUCT_PAGE_RULES: CheckedGroup = obj({
  order,
  hidden,
  sections: sectionStyles,
  padding: { ...num(0, 32, 'side padding of the page body'), def: 16 },
  background: col('page background'),
  text: sameFor(
    ['title', 'price', 'comparePrice', 'sectionTitle', 'body'],
    textPart,
    'title, price, comparePrice, sectionTitle, body: { role, fontSize, fontWeight, color, letterSpacing, textAlign, textTransform }',
  ),
  images,
  price,
  badges: sameFor(['sale', 'discount', 'new'], badge),
  variations,
  quantity,
  buyBar,
  content,
  trustBadges,
  recommendations,
})

export const PAGE_KEYS: readonly string[] = Object.keys(PRODUCT_PAGE_RULES.keys)

/** What the quick view draws. The first word of each is its path. */
export const QUICK_VIEW_HONOURS: readonly string[] = [
  'images (every gallery option)',
  'hidden',
  'text.title',
  'text.price',
  'text.comparePrice',
  'price.strike',
  'content.readMore',
  'buyBar (bar, button and labels)',
  'quantity',
]

/** What the quick view does not draw yet, by path. */
export const QUICK_VIEW_IGNORES: Readonly<Record<string, string>> = {
  order: 'order',
  sections: 'per-section styles and titles',
  padding: 'padding',
  background: 'background',
  'text.sectionTitle': 'text.sectionTitle',
  'text.body': 'text.body',
  'price.layout': 'price.layout',
  'price.showDiscount': 'price.showDiscount',
  badges: 'badges',
  variations: 'variation styles',
  'content.mode': 'content mode (accordion / tabs)',
  'content.sections': 'content.sections',
  'content.accordion': 'accordion options',
  'content.tabs': 'tab options',
  'content.panels': 'info panels',
  trustBadges: 'trust badges',
  recommendations: 'recommendations',
}

const WORDS: Words = { color: NO_COLOR, locked: 'the product page design never changes them' }

/** The design as it is to be stored, and all that is wrong with it. */
export function checkProductPage(
  raw: unknown,
  { patch = true, path = 'patch' }: { patch?: boolean; path?: string } = {},
): { value: JsonRecord; errors: string[] } {
  const errors: string[] = []
  const value = checkValue(PRODUCT_PAGE_RULES, raw, path, { problems: errors, isPatch: patch, words: WORDS })
  return { value: recordOr(value), errors }
}

export function ignoredByQuickView(spec: JsonRecord): string[] {
  return Object.entries(QUICK_VIEW_IGNORES).flatMap(([path, label]) => (standsAt(spec, path) ? label : []))
}

/** Whether something stands at the dotted path; a null counts. */
export function standsAt(spec: JsonRecord, path: string): boolean {
  return path.split('.').reduce<unknown>((at, key) => (isRecord(at) ? own(at, key) : undefined), spec) !== undefined
}

function sameFor(keys: readonly string[], rule: CheckedGroup['keys'][string], note?: string): CheckedGroup {
  return obj(Object.fromEntries(keys.map((key) => [key, rule])), note)
}
