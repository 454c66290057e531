/*
 * Declares as plain data which product page settings are allowed, within which limits and with
 * which defaults. Smaller rules for the gallery, price, buy bar and other parts are built as
 * constants and then joined in PRODUCT_PAGE_RULES, so they must be initialised above it. All of
 * this is evaluated once, when the module loads, and no value is checked here. Settings that hold
 * lists or free maps are custom rules, whose limits appear only as words, partly assembled from
 * the constants at the top.
 */
import { bool, col, en, type GroupRule, int, json, num, obj, type Rule, text } from './rules'
import { FONT_WEIGHT_RULE } from './text'

/** Sections of the product page that can be shown in an accordion or in tabs. */
export const CONTENT_SECTIONS: readonly string[] = [
  'description',
  'shortDescription',
  'variationDescription',
  'attributes',
  'productMeta',
  'reviews',
  'purchaseNote',
  'tags',
  'categories',
]

/**
 * Inserted in both descriptions of the panels setting, so changing the number changes the wording
 * too. The custom rule itself carries no countable limit.
 */
export const MAX_INFO_PANELS = 6
export const MAX_TRUST_BADGES = 6
/**
 * `badge` limits the text of a trust badge, not the sale, discount and new badges, which have no
 * text setting. The two panel limits are for plain text.
 */
export const MAX_PRODUCT_TEXT_LENGTHS = { badge: 40, panelTitle: 60, panelBody: 2000 }
/**
 * Quoted in the description of the trust badge items as the icon that applies when an item names
 * none.
 */
export const DEFAULT_TRUST_BADGE_ICON = 'shield-checkmark-outline'

/**
 * The `sections` setting below describes the same shape in words, including the 60 characters, so
 * a new limit here has to be repeated there by hand.
 */
export const SECTION_HEADING_RULE = obj<Rule>({ show: bool(), text: text(60) })

/**
 * Section ids are described in words because they can include panel:<id>, which a fixed list of
 * choices could not cover. The default brief suits a plain list; `hidden` passes its own to keep
 * its exception visible.
 */
const sectionIds = (doc: string, brief = '[section ids]') => json(doc, brief)
/**
 * The note of the gallery's `style` explains these words one by one by hand, so a new style needs
 * an explanation there as well.
 */
const GALLERY_STYLES = ['slider', 'autoSlider', 'gallery', 'grid', 'stack', 'fullscreen', 'single']
const LABEL_KEYS = ['addToCart', 'goToCart', 'selectOptions', 'notifyMe', 'outOfStock', 'buyOnSite']
/**
 * Used just to state the default in the description of `content.sections`. Panels are not listed
 * because they join the accordion or tabs regardless.
 */
const DEFAULT_CONTENT = ['description', 'attributes', 'productMeta', 'reviews']
/**
 * Shared by the gallery's badges and the wishlist heart, so both accept the same four positions.
 */
const CORNERS = ['top-left', 'top-right', 'bottom-left', 'bottom-right']

/**
 * Shared by the page texts and the buy button so that their range stays equal. The button spreads
 * it into a new object to add its default of 0.5, which leaves this one without a default.
 */
const letterSpacing = num(-1, 8)

/**
 * The alias map is added after the group is built, since `obj` takes only keys and a note. It lets
 * a shorter name stand for the real key, so { size: 18 } means { fontSize: 18 }. An alias must
 * point to a key declared above it.
 */
const textStyle = {
  ...obj<Rule>({
    role: en(
      ['heading', 'price', 'label', 'button', 'body'],
      'the typography role whose font, size and weight it starts from (set_typography roles)',
    ),
    fontSize: num(10, 40),
    fontWeight: FONT_WEIGHT_RULE,
    color: col(),
    letterSpacing,
    textAlign: en(['left', 'center', 'right']),
    textTransform: en(['none', 'uppercase', 'lowercase', 'capitalize']),
  }),
  alias: { size: 'fontSize', weight: 'fontWeight', align: 'textAlign', transform: 'textTransform' },
}

/**
 * Defaults that depend on the chosen style are written as words, such as `loop`, while fixed ones
 * are real values. `aspectRatio` is width divided by height and wins over `height`: at ratio 2, a
 * gallery 390 wide is 195 high even if `height` says 320. With `boolAs`, a plain true or false for
 * `arrows` or `dots` sets their `show` key, so the other keys there keep their defaults.
 */
const images = obj<Rule>({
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
  inset: {
    ...num(0, 32, 'side margin around the gallery'),
    def: 0,
  },
  backgroundColor: col(),
  loop: { ...bool(), def: 'true for autoSlider, else false' },
  swipe: { ...bool(), def: true },
  intervalMs: { ...int(1500, 15000), def: 4000 },
  pauseOnTouch: { ...bool(), def: true },
  videoFirst: { ...bool(), def: true },
  zoom: {
    ...bool('pinch / double-tap in the full-screen viewer'),
    def: true,
  },
  maxZoom: { ...num(1.5, 6), def: 3 },
  lightbox: {
    ...bool('tap opens the full-screen viewer'),
    def: 'true for fullscreen, grid and stack, else false',
  },
  arrows: {
    ...obj<Rule>({
      show: { ...bool(), def: false },
      style: { ...en(['circle', 'square', 'minimal']), def: 'circle' },
      color: { ...col(), def: '#111827' },
      backgroundColor: { ...col(), def: 'rgba(255,255,255,0.9)' },
      size: { ...int(24, 56), def: 36 },
    }),
    boolAs: 'show',
  },
  dots: {
    ...obj<Rule>({
      show: { ...bool(), def: 'true for slider, autoSlider and fullscreen' },
      style: { ...en(['pill', 'dots', 'bars', 'numbers']), def: 'pill' },
      position: { ...en(['overlay', 'below', 'top']), def: 'overlay' },
      color: { ...col(), def: 'rgba(255,255,255,0.55)' },
      activeColor: { ...col(), def: '#ffffff' },
      backgroundColor: { ...col(), def: 'rgba(0,0,0,0.5)' },
    }),
    boolAs: 'show',
  },
  thumbnails: obj<Rule>(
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
  counter: {
    ...bool('an "n / total" chip, bottom right'),
    def: false,
  },
  badges: obj<Rule>({ position: en(CORNERS) }, 'where the sale / discount badges sit over the image (off unless set)'),
  wishlist: obj<Rule>({ position: en(CORNERS) }, "the quick view's heart (top-right)"),
})

/**
 * `showDiscount` has no `def`, so no default is described for it, unlike its two neighbours.
 */
const price = obj<Rule>({
  layout: { ...en(['inline', 'stacked']), def: 'inline' },
  strike: { ...bool('strike the compare-at price'), def: true },
  showDiscount: bool(),
})

/**
 * One rule for the sale, discount and new badges alike. A setting meant for just one of them would
 * need a rule of its own, because `sameFor` hands this same object to all three.
 */
const badge = obj<Rule>({
  show: { ...bool(), def: true },
  backgroundColor: col(),
  textColor: col(),
  radius: num(0, 20),
  fontSize: num(8, 18),
  paddingX: { ...num(0, 16), def: 8 },
  paddingY: { ...num(0, 10), def: 3 },
  uppercase: { ...bool(), def: false },
})

/**
 * `borderWidth` uses `num` because its default of 1.5 is a fraction, which `int` would round. The
 * swatch settings concern the swatches style, and `swatchSize` is limited to whole numbers.
 */
const variations = obj<Rule>({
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

/**
 * The largest radius, 28, is half the largest size, 56, which is enough to round a square of that
 * size into a circle.
 */
const quantity = obj<Rule>({
  style: { ...en(['stepper', 'pill', 'minimal']), def: 'stepper' },
  size: { ...int(28, 56), def: 38 },
  radius: num(0, 28),
  backgroundColor: col(),
  buttonColor: col(),
  buttonBorderColor: col(),
  textColor: col(),
  iconColor: col(),
})

/**
 * There are two radius settings: the outer one shapes the bar and depends on `floating`, the one
 * in `button` shapes the button. The button's maximum of 36 is half its greatest height of 72, so
 * even the tallest button can have fully round ends. Label texts share one limit of 40 characters,
 * whichever state of the button they belong to.
 */
const buyBar = obj<Rule>({
  backgroundColor: col(),
  borderColor: col(),
  borderWidth: { ...num(0, 4), def: 1 },
  paddingX: { ...num(0, 32), def: 16 },
  paddingY: { ...num(4, 32), def: 12 },
  shadow: { ...bool(), def: true },
  floating: {
    ...bool('an inset card with rounded corners above the bottom edge'),
    def: false,
  },
  radius: { ...num(0, 32), def: '0, or 16 when floating' },
  button: obj<Rule>({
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
    fontWeight: FONT_WEIGHT_RULE,
    uppercase: { ...bool(), def: false },
    letterSpacing: { ...letterSpacing, def: 0.5 },
    icon: { ...bool('a bag icon before the label'), def: false },
  }),
  labels: sameFor(LABEL_KEYS, text(40), "the buy button's words (40 characters each; else the app's own)"),
})

/**
 * The allowed section names and the defaults are inserted from the lists above, so the description
 * follows when those change. `accordion` and `tabs` are separate groups, each for the mode of that
 * name. A plain true for `readMore` sets `enabled`, leaving `lines` at its default of 4.
 */
const content = obj<Rule>({
  mode: {
    ...en(['full', 'accordion', 'tabs'], 'full: every section open, one under the other (today)'),
    def: 'full',
  },
  sections: sectionIds(
    `which sections join the accordion / tabs: ${CONTENT_SECTIONS.join(', ')} or panel:<id> (default ${DEFAULT_CONTENT.join(', ')}; panels always join)`,
  ),
  accordion: obj<Rule>({
    icon: { ...en(['chevron', 'plus', 'caret']), def: 'chevron' },
    iconPosition: { ...en(['right', 'left']), def: 'right' },
    sectionIcons: {
      ...bool('an icon per section before its title'),
      def: false,
    },
    openByDefault: json('first | all | none | [section ids] (first)', 'first|all|none|[section ids]'),
    single: { ...bool('one open at a time'), def: false },
    divider: { ...bool(), def: true },
    dividerColor: col(),
    headerSize: { ...num(12, 22), def: 15 },
    headerColor: col(),
    background: col(),
  }),
  tabs: obj<Rule>({
    style: { ...en(['underline', 'pills', 'boxed']), def: 'underline' },
    activeColor: col(),
    color: col(),
  }),
  readMore: {
    ...obj<Rule>({
      enabled: { ...bool(), def: false },
      lines: { ...int(2, 20), def: 4 },
      sections: sectionIds('description, shortDescription (default)'),
    }),
    boolAs: 'enabled',
  },
  panels: json(
    `up to ${MAX_INFO_PANELS} info panels [{ id (letters, digits, - or _, up to 40), title (${MAX_PRODUCT_TEXT_LENGTHS.panelTitle}), body (${MAX_PRODUCT_TEXT_LENGTHS.panelBody}, plain text), icon (an Ionicons name such as car-outline) }], shown after the description as sections panel:<id>; the merchant's own words only`,
    `up to ${MAX_INFO_PANELS} [{ id, title ${MAX_PRODUCT_TEXT_LENGTHS.panelTitle}, body ${MAX_PRODUCT_TEXT_LENGTHS.panelBody}, icon }]`,
  ),
})

/**
 * The items have a long description and a brief one, both built from the same constants so that
 * their limits of 6 badges and 40 characters agree.
 */
const trustBadges = obj<Rule>({
  items: json(
    `up to ${MAX_TRUST_BADGES} [{ icon (Ionicons name, default ${DEFAULT_TRUST_BADGE_ICON}), text (${MAX_PRODUCT_TEXT_LENGTHS.badge}) }]: ONLY words the merchant gave`,
    `up to ${MAX_TRUST_BADGES} [{ icon, text ${MAX_PRODUCT_TEXT_LENGTHS.badge} }]`,
  ),
  style: { ...en(['row', 'grid', 'list']), def: 'row' },
  iconColor: col(),
  textColor: col(),
  backgroundColor: col(),
  borderColor: col(),
  radius: num(0, 24),
  iconSize: int(14, 40),
})

/**
 * `limit` has a range but no stated default, whereas `layout` and `columns` have both.
 */
const recommendations = obj<Rule>({
  layout: { ...en(['carousel', 'grid']), def: 'carousel' },
  columns: { ...int(2, 3), def: 2 },
  limit: int(2, 20),
})

/** All settings of the product page that the store app supports. */
export const PRODUCT_PAGE_RULES = obj<Rule>({
  order: sectionIds('section ids in the order to draw them; sections left out keep their place after the listed ones'),
  hidden: sectionIds(
    'section ids to switch off (never variations or groupedProducts: they are how shoppers buy)',
    '[section ids] (never variations or groupedProducts)',
  ),
  sections: json(
    '{ <sectionId>: { style?: a section style (as set_section_style: padding, margin, radius, border, shadow, background colour or gradient, titleStyle...), title?: { show?: bool, text?: 60 } } } (null for a section or key clears it)',
    '{ <sectionId>: { style (as set_section_style), title { show, text 60 } } }',
  ),
  padding: { ...num(0, 32, 'side padding of the page body'), def: 16 },
  background: col('page background'),
  text: sameFor(
    ['title', 'price', 'comparePrice', 'sectionTitle', 'body'],
    textStyle,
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

/**
 * Must stay a function declaration: the constants above call it while the module loads, which
 * works because declarations are hoisted. As a `const` arrow function it would throw a
 * ReferenceError there.
 */
function sameFor(keys: readonly string[], rule: Rule, note?: string): GroupRule<Rule> {
  // Keys share the same rule object rather than copies, so ['sale', 'new'] gives { sale: rule,
  // new: rule }, and mutating one would alter the other. A repeated key collapses into one
  // setting.
  return obj<Rule>(Object.fromEntries(keys.map((key) => [key, rule])), note)
}
