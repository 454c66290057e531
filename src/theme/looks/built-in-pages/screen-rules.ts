import { FONT_FAMILIES } from '#shared/designer/fonts'
import { isOneOf } from '#shared/designer/values'
import { inBrief } from '#shared/looks/describe'
import { bool, col, en, https, int, num, obj, onUnlessOff, tcol, text } from '#shared/looks/rules'
import { FONT_WEIGHT, FONT_WEIGHTS, TEXT_ANIMATIONS } from '#shared/looks/text'
import { isRecord, isReservedName, type JsonRecord } from '#shared/records'
import { isCategoryId } from '../../operations/places'
import { checkBackground } from '../app/backgrounds'
import { type Check, type CheckedCustomRule, type CheckedRule, checkValue } from '../rules/check'
import { checkEffects } from '../sections/section-effects'

/*
 * What the store app's own screens take for their looks. Nothing here has a default to be saved: an unset key keeps the
 * app's own look, and the notes say what that is where it matters.
 */

const BUTTON_STYLES = ['filled', 'outline', 'soft', 'pill']
/** In the order in which the app draws them. */
export const PROFILE_TILES = ['orders', 'wishlist', 'contact', 'reviews']
/** The pages that show something of their own when they have nothing to show. */
export const EMPTY_PAGES = ['wishlist', 'cart', 'orders', 'search', 'category']
/** The usual ones; a store may use others. */
export const COMMON_STATUSES = [
  'pending',
  'processing',
  'on-hold',
  'completed',
  'cancelled',
  'refunded',
  'failed',
  'shipped',
  'delivered',
  'out-for-delivery',
  'ready-to-ship',
  'pending-payment',
]
export const MAX_STATUSES = 40

const icon = custom(
  'an Ionicons name such as checkmark-circle-outline (lower case words joined by -, up to 40)',
  (value, path, { problems }) => {
    if (typeof value === 'string' && value.length <= 40 && /^[a-z\d]+(-[a-z\d]+)*$/.test(value)) return value
    problems.push(`${path} must be an Ionicons name like "checkmark-circle-outline".`)
  },
  '(Ionicons name)',
)

const tileIds = (purpose: string) =>
  custom(`${purpose}: ${PROFILE_TILES.join(', ')}`, (value, path, { problems }) => {
    const tiles = PROFILE_TILES.join(', ')
    if (!Array.isArray(value)) {
      problems.push(`${path} must be a list of tile ids (${tiles}).`)
      return undefined
    }
    for (const id of value) {
      if (!isOneOf(id, PROFILE_TILES)) problems.push(`${path}: "${id}" is not a Profile tile. Tiles: ${tiles}.`)
    }
    return [...new Set(value)].filter((id) => isOneOf(id, PROFILE_TILES))
  })

const SHADOW = obj<CheckedRule>({ color: col(), opacity: num(0, 1), radius: num(0, 30), offsetY: num(-20, 20) })

const shadow = custom(
  "false (no shadow), true (the app's soft shadow) or { color (#hex or rgba, not a light/dark pair), opacity 0-1 (0.08), radius 0-30 (12), offsetY -20..20 (-4) }",
  (value, path, check) => {
    if (typeof value === 'boolean') return value
    if (isRecord(value)) return checkValue(SHADOW, value, path, check)
    check.problems.push(`${path} must be true, false or { ${inBrief(SHADOW)} }.`)
  },
  `false|true|{ ${inBrief(SHADOW)} }`,
)

const categoryId = custom('a category id from get_catalog (only its products)', (value, path, { problems }) => {
  if (isCategoryId(value)) return value
  problems.push(`${path} must be a category id from get_catalog.`)
})

const font = custom(
  `a font the app has (get_design_options fonts: ${FONT_FAMILIES.join(', ')})`,
  (value, path, { problems }) => {
    if (isOneOf(value, FONT_FAMILIES)) return value
    problems.push(`${path} must be one of ${FONT_FAMILIES.join(', ')}.`)
  },
  '(get_design_options)',
)

const background = byCheck(
  'a page background { type color|gradient|image|gif|video, color, gradient { angle, stops [{ color, at }] }, uri (https), poster, fit cover|contain|fill, overlayColor, overlayOpacity 0-1 }',
  checkBackground,
)

const effects = byCheck('motion graphics on the panel, exactly as set_section_style effects', checkEffects)

export const BUTTON_RULE = obj<CheckedRule>({
  style: en(
    BUTTON_STYLES,
    'filled (solid fill), outline (transparent with a border and accent text), soft (a light wash of the accent), pill (filled and fully rounded)',
  ),
  backgroundColor: tcol('the fill (filled, pill) or the accent (outline border and text, soft wash)'),
  textColor: tcol('the label; the app keeps it readable (4.5:1) on what is behind it'),
  borderColor: tcol(),
  borderWidth: num(0, 4, 'outline default 1.5'),
  radius: num(0, 32, 'pill ignores it (always round)'),
  height: num(36, 64),
  fontSize: num(11, 22),
  fontWeight: FONT_WEIGHT,
})

/** The buttons of the whole app. */
export const BUTTONS_RULE = obj(
  { primary: BUTTON_RULE, secondary: BUTTON_RULE },
  'primary: the main button of a screen (Save, Sign in, Register, Retry, empty-state buttons, the product page Add to Cart unless set_product_page buyBar.button is set); secondary: the second one where a screen has two (Login / Register). Never checkout or payment.',
)

/** The look of one order status. */
export const STATUS_ONE = obj<CheckedRule>({
  color: tcol('the chip / banner colour; the app keeps the hue and darkens or lightens it to 3:1 on the card'),
  icon,
})

/** The looks of order statuses, by their names. */
export const STATUSES_RULE = custom(
  `{ <status>: { color, icon } } (up to ${MAX_STATUSES}; keys like the store's statuses: ${COMMON_STATUSES.join(', ')}; "On Hold", "wc-on-hold" and "on_hold" all mean on-hold; null clears one)`,
  checkStatuses,
)

/** What the tab bar looks like, beside the rest of its settings. */
export const TAB_SURFACE_RULES: Readonly<Record<string, CheckedRule>> = {
  backgroundColor: tcol('the bar colour (classic and floating fill; glass and native tint)'),
  radius: num(0, 40),
  shadow,
  labelSize: num(8, 16),
  labelWeight: FONT_WEIGHT,
  borderColor: tcol(),
  borderWidth: num(0, 3),
  blurIntensity: int(0, 100, 'glass and native styles'),
}
export const TAB_SURFACE_KEYS = Object.keys(TAB_SURFACE_RULES)

/** What is shown while a screen loads. */
export const SKELETON_RULE = obj({
  baseColor: tcol('the placeholder block'),
  highlightColor: tcol('the moving shine'),
})

/** The quick tiles of the Profile tab. */
export const TILES_RULE = obj<CheckedRule>({
  columns: int(1, 3, '2 today'),
  shape: en(['rounded', 'square', 'pill'], 'rounded today'),
  iconShape: en(['circle', 'rounded', 'square', 'none'], 'circle today'),
  iconSize: num(14, 36),
  layout: en(['stacked', 'row'], 'stacked (icon over the label, today) or row (icon beside it)'),
  order: tileIds("tile ids in the order to draw them (the rest follow in today's order)"),
  hidden: tileIds('tile ids to hide'),
})

/** Tiles of product pictures that glide for ever. */
export const WALL_RULE = obj<CheckedRule>({
  rows: int(2, 6),
  tilt: num(-25, 25, 'degrees'),
  size: num(44, 120, 'tile size'),
  gap: num(4, 24),
  radius: num(0, 40),
  speed: en(['slow', 'normal', 'fast']),
  opacity: num(0.2, 1),
  twinkle: onUnlessOff('tiles fade in and out (default true)'),
  categoryId,
})

export const HERO_RULE = obj<CheckedRule>({
  kind: en(
    ['media', 'wall'],
    "media (default): one picture, GIF or video from uri; wall: the shop's own product pictures as small tiles in tilted rows gliding for ever and fading in and out (no uri needed)",
  ),
  wall: WALL_RULE,
  uri: https('a picture, GIF/WebP or a short muted .mp4 (create_poster, list_media, the shop photos)'),
  type: en(['image', 'video']),
  position: en(['top', 'behind'], 'top: a band above the form; behind: full screen under it, darkened'),
  height: num(120, 520),
  fit: en(['cover', 'contain']),
  radius: num(0, 40),
  fade: onUnlessOff('the band melts into the page (default true)'),
  overlayColor: col(),
  overlayOpacity: num(0, 1),
})

/** The whole sign-in screen as a designed stage. */
export const STAGE_RULE = obj<CheckedRule>(
  {
    background,
    hero: HERO_RULE,
    formPosition: en(['top', 'center', 'bottom']),
    panel: obj<CheckedRule>({
      style: en(
        ['none', 'card', 'glass', 'sheet'],
        'card: a rounded panel; glass: frosted over the background; sheet: a bottom sheet edge to edge; none: effects only',
      ),
      backgroundColor: tcol(),
      borderColor: tcol(),
      radius: num(0, 40),
      padding: num(12, 36),
      borderWidth: num(0, 3),
      shadow: bool(),
      marginX: num(0, 32),
      glassTone: en(['light', 'dark']),
    }),
    heading: obj<CheckedRule>({
      color: tcol('kept readable on what is behind it'),
      size: num(18, 56),
      weight: FONT_WEIGHT,
      font,
      letterSpacing: num(-1, 6),
      animation: en(TEXT_ANIMATIONS),
    }),
    subtitle: obj<CheckedRule>({ color: tcol(), size: num(12, 22), weight: FONT_WEIGHT, font }),
    inputs: obj<CheckedRule>({
      style: en(['filled', 'outline', 'underline', 'glass']),
      backgroundColor: tcol(),
      borderColor: tcol(),
      textColor: tcol(),
      placeholderColor: tcol(),
      height: num(40, 64),
      radius: num(0, 28),
      borderWidth: num(0, 3),
    }),
    effects,
  },
  'the whole sign-in screen as a designed stage',
)

/** The login and the register screen. */
export const AUTH_RULE = obj<CheckedRule>({
  logo: obj<CheckedRule>({ width: num(40, 320), height: num(24, 160), align: en(['left', 'center', 'right']) }),
  align: en(['left', 'center'], 'the heading and form'),
  headingSize: num(18, 40),
  inputRadius: num(0, 28),
  buttonRadius: num(0, 32),
  social: obj<CheckedRule>({
    style: en(['filled', 'outline']),
    radius: num(0, 32),
    apple: en(
      ['black', 'white', 'whiteOutline', 'auto'],
      "Sign in with Apple: black, white, whiteOutline or auto (follows the theme); Apple's own button, never hidden",
    ),
  }),
  stage: STAGE_RULE,
})
export const AUTH_KEYS = Object.keys(AUTH_RULE.keys)

/** The rows of the cart's items. */
export const ITEM_CARD_RULE = obj<CheckedRule>({
  radius: num(0, 28),
  imageSize: num(44, 120),
  imageRadius: num(0, 24),
  borderWidth: num(0, 3),
  borderColor: tcol(),
  backgroundColor: tcol(),
  spacing: num(0, 24, 'the gap between items'),
})

/** How the rows of products under the cart's items look. */
export const CART_LOOK = obj<CheckedRule>(
  {
    background: tcol('a panel behind the rail (unset: none)'),
    padding: num(0, 24),
    radius: num(0, 32, 'the panel corners'),
    heading: obj<CheckedRule>({
      color: tcol(),
      size: num(12, 26),
      weight: en(FONT_WEIGHTS),
      font: text(60, 'a font the app has (get_design_options)'),
      align: en(['left', 'center']),
      icon: onUnlessOff('false hides the small icon'),
    }),
    card: obj<CheckedRule>({
      width: num(110, 220),
      radius: num(0, 28),
      backgroundColor: tcol(),
      borderColor: tcol(),
      borderWidth: num(0, 3),
      shadow: bool(),
      imageHeight: num(70, 200),
      imageFit: en(['cover', 'contain']),
    }),
    name: obj<CheckedRule>({ color: tcol(), size: num(10, 16), weight: en(FONT_WEIGHTS.slice(0, 5)) }),
    price: obj<CheckedRule>({ color: tcol(), size: num(10, 20) }),
    badge: obj({ backgroundColor: tcol(), textColor: tcol() }, 'the "Save ₹…" pill on deals'),
    button: obj<CheckedRule>({
      style: en(['filled', 'outline', 'soft']),
      color: tcol(),
      textColor: tcol(),
      radius: num(0, 24),
      show: onUnlessOff('false hides the Add button'),
    }),
  },
  "a rail's look: unset keys keep the app's own",
)

export const DEALS_RULE = rail(
  ['offers', 'sale'],
  "offers: products of the store's own discount offers (Shopify), falling back to products on sale when there are none; sale: products on sale",
)

export const RECOMMENDED_RULE = rail(
  ['auto', 'linked'],
  "auto: the merchant's linked cross-sells and upsells, then products from the same categories as the cart (never empty); linked: only the linked ones",
)

export const WISHLIST_RULE = obj<CheckedRule>({ show: onUnlessOff(), title: text(40), look: CART_LOOK })

/** The offers and rows of products under the cart's items. */
export const CART_SECTIONS_RULE = obj<CheckedRule>(
  {
    offers: onUnlessOff('the store\'s discount offers panel ("2 offers available") and See all offers'),
    offerProgress: onUnlessOff('"Add ₹500 more to unlock…" above the offers'),
    deals: DEALS_RULE,
    recommended: RECOMMENDED_RULE,
    wishlist: WISHLIST_RULE,
    look: CART_LOOK,
  },
  "the cart's selling sections; every one is ON unless switched off; look applies to every rail and each rail's own look wins",
)

/** The cards of the Orders page, and those of one order's page. */
export const ORDER_CARD_RULE = obj<CheckedRule>(
  { radius: num(0, 28), shadow: bool(), borderWidth: num(0, 3), borderColor: tcol(), backgroundColor: tcol() },
  'the order cards on Orders and the cards on Order detail',
)

/** What a page shows when it has nothing to show. */
export const EMPTY_RULE = obj<CheckedRule>({
  image: https('an https picture (from create_poster, the Media library or the merchant) instead of the icon'),
  imageSize: num(48, 280, '160 for a picture when unset'),
  title: text(60),
  body: text(160),
  button: obj<CheckedRule>({
    label: text(30),
    show: onUnlessOff('false hides it; true brings a button a page hides by default'),
  }),
})

/** An order status as the app keys it: "On Hold", "wc-on-hold" and "on_hold" are all on-hold. */
export function statusKey(name: unknown): string {
  if (typeof name !== 'string') return ''
  return name
    .trim()
    .toLowerCase()
    .replace(/^wc-/, '')
    .replace(/[\s_]+/g, '-')
}

function custom(doc: string, checkValue: CheckedCustomRule['check'], brief?: string): CheckedCustomRule {
  return { k: 'custom', doc, check: checkValue, brief }
}

/** For a setting that has a check of its own. The check may bring the value into its stored form, so it gets a copy. */
function byCheck(doc: string, refuse: (value: unknown, path: string) => void): CheckedCustomRule {
  return custom(doc, (value, path, { problems }) => {
    const stored = structuredClone(value)
    try {
      refuse(stored, path)
      return stored
    } catch (refusal) {
      problems.push((refusal as Error).message)
    }
  })
}

function rail(sources: string[], note: string) {
  return obj<CheckedRule>(
    {
      show: onUnlessOff(),
      title: text(40, "the rail's heading; unset: the app's own words"),
      source: en(sources),
      limit: num(2, 12, 'products in the rail (10 when unset)'),
      look: CART_LOOK,
    },
    note,
  )
}

function checkStatuses(value: unknown, path: string, check: Check): JsonRecord | undefined {
  const { problems, isPatch } = check
  if (!isRecord(value)) {
    problems.push(`${path} must be { <status>: { color, icon } }.`)
    return undefined
  }
  const stored: JsonRecord = {}
  for (const [name, look] of Object.entries(value)) {
    const at = `${path}.${name}`
    const key = statusKey(name)
    if (!/^[a-z\d][a-z\d-]{0,39}$/.test(key) || isReservedName(key)) {
      problems.push(`${at}: "${name}" is not a status name (letters, digits and dashes, up to 40).`)
    } else if (look !== null) {
      const checked = checkValue(STATUS_ONE, look, at, check)
      if (isRecord(checked) && Object.keys(checked).length > 0) stored[key] = checked
      else if (checked !== undefined) problems.push(`${at} needs color and/or icon.`)
    } else if (isPatch) stored[key] = null
    else problems.push(`${at} is null.`)
  }
  if (Object.values(stored).filter((look) => look !== null).length > MAX_STATUSES) {
    problems.push(`${path} takes at most ${MAX_STATUSES} statuses (the app drops the rest).`)
  }
  return stored
}
