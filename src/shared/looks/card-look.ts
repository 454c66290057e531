import { CARD_LAYOUT_RULES } from './card-layout'
import { summarizeRule } from './describe'
import { bool, type ColorRule, col, en, json, num, obj, type Rule, strictInt, text } from './rules'

/**
 * Allowed settings for product cards, and for the product grid on category pages. The assistant reads the settings in
 * the order of their keys.
 */

/** Creates the rule for a colour on a card, which can't be a pair `{ light, dark }`. */
const color = (note?: string): ColorRule => ({ ...col(note), css: true })

/** The texts on a product card. */
export const TEXT_ELEMENTS = [
  'title',
  'price',
  'salePrice',
  'regularPrice',
  'discountBadge',
  'rating',
  'label',
  'description',
] as const
export type CardTextElement = (typeof TEXT_ELEMENTS)[number]

/** Default font sizes for the texts on a card, in points. */
export const DEFAULT_SIZE = {
  title: 13,
  price: 14,
  salePrice: 14,
  regularPrice: 10,
  discountBadge: 10,
  rating: 12,
  label: 10,
  description: 11,
} satisfies Record<CardTextElement, number>

export const BADGE_KINDS = ['sale', 'offer', 'outOfStock'] as const

/** Styles of the Add to Cart button. */
const BUTTON_STYLES = CARD_LAYOUT_RULES.buttonStyle.values

export const CARD_FONT_WEIGHTS = ['300', '400', '500', '600', '700', '800', '900']
export const WEIGHT_ALIASES: Readonly<Record<string, string>> = {
  light: '300',
  normal: '400',
  regular: '400',
  medium: '500',
  semibold: '600',
  bold: '700',
  heavy: '800',
  black: '900',
}

const weight = json(`one of ${CARD_FONT_WEIGHTS.join(', ')} or ${Object.keys(WEIGHT_ALIASES).join(', ')}`, '300-900')

const strike = json('true (struck through, the default), false (plain) or "hide" (no regular price)', 'true|false|hide')

const shadow = json(
  "true (soft), false (none), soft or strong (the card's own drop shadow; unset = none)",
  'true|false|soft|strong',
)

const ADD_POSITIONS = [
  'image-bottom-right',
  'image-bottom-left',
  'image-top-right',
  'card-bottom-right',
  'card-bottom-left',
]
const ADD_POSITION_ALIASES: Readonly<Record<string, string>> = {
  corner: 'image-bottom-right',
  overlay: 'image-bottom-right',
  'bottom-right': 'card-bottom-right',
  'bottom-left': 'card-bottom-left',
}

const addButtonPosition = {
  ...en(ADD_POSITIONS),
  alias: ADD_POSITION_ALIASES,
  doc: `one of ${ADD_POSITIONS.join(', ')} (also ${Object.keys(ADD_POSITION_ALIASES).join(', ')})`,
}

/** Allowed settings for the add button in a corner of the card. A design can also contain just "full" or "icon". */
export const ADD_BUTTON_OBJ = obj<Rule>({
  mode: en(
    ['full', 'icon'],
    'icon (the corner button, default for an object) or full (the Add to Cart button under the details)',
  ),
  size: strictInt(20, 48, 'auto 34 / 30 / 26 by density; never more than a third of the card'),
  shape: en(['circle', 'rounded', 'pill'], 'circle (default), rounded, pill (default when it has a label)'),
  icon: en(
    ['plus', 'plus-circle', 'bag-add', 'bag-add-solid', 'bag', 'cart', 'cart-solid', 'basket', 'sparkles', 'arrow'],
    'bag-add by default',
  ),
  fill: color('the button colour (theme primary by default)'),
  border: color(),
  iconColor: color('kept readable on the fill (3:1)'),
  borderWidth: num(0, 3),
  shadow: en(['none', 'soft', 'strong'], 'soft by default'),
  glass: bool('a frosted translucent fill (fill is then ignored)'),
  position: addButtonPosition,
  label: text(12, 'words beside the icon (dropped at 4 columns)'),
  animate: bool('default true: the button grows into the − n + quantity pill'),
})

const addButton = json(
  `"full" | "icon" | { ${Object.keys(ADD_BUTTON_OBJ.keys).join(', ')} }`,
  `full|icon|${summarizeRule(ADD_BUTTON_OBJ)}`,
)

/** Settings that all texts on a card have. */
export const CARD_TEXT_RULES: Readonly<Record<string, Rule>> = {
  show: bool(),
  size: {
    ...num(8, 24, 'points, in half steps; at 3-4 columns autoShrink scales it down, never under the readable minimum'),
    step: 0.5,
  },
  weight,
  lines: strictInt(1, 3),
  color: color('kept readable on the card (4.5:1; 3:1 for the struck regular price and text of 18+)'),
  letterSpacing: num(-1, 4),
  case: en(['none', 'upper', 'lower', 'title'], 'title = Capitalised Words'),
  align: en(['left', 'center', 'right']),
}

/** Settings that only some texts on a card have. */
export const EXTRA_CARD_TEXT_RULES: Readonly<Partial<Record<CardTextElement, Readonly<Record<string, Rule>>>>> = {
  salePrice: {
    style: en(['bold', 'highlight', 'pill'], 'bold (default), highlight (a soft panel) or pill'),
    background: color('the highlight / pill colour'),
  },
  regularPrice: { strike },
  discountBadge: {
    format: en(['percent', 'amount', 'none'], 'percent "-25%", amount "-Rs 500", none = plain "Sale" (default)'),
    position: en(
      ['image-top-left', 'image-top-right', 'inline'],
      'inline = beside the price (moves onto the image at 4 columns)',
    ),
    background: color(),
  },
  rating: {
    emptyColor: color('the empty stars'),
  },
  label: {
    source: en(
      ['category', 'brand'],
      'the small label over the title: the category (default) or the brand; hidden unless show true',
    ),
  },
}

export const BADGE_RULE = obj<Rule>({
  show: bool(),
  background: color(),
  color: color('the badge text; kept readable on its background (4.5:1)'),
  radius: num(0, 20),
  position: en(['top-left', 'top-right']),
  text: text(16, "the badge words (the merchant's)"),
})

export const CARD_RULE = obj<Rule>({
  textScale: num(0.7, 1.3, 'multiplies every text size on the card'),
  autoShrink: bool('default true: at 3+ columns sizes scale down and secondary fields hide'),
  ...Object.fromEntries(
    TEXT_ELEMENTS.map((element) => [element, obj<Rule>({ ...CARD_TEXT_RULES, ...EXTRA_CARD_TEXT_RULES[element] })]),
  ),
  wishlist: obj<Rule>({
    show: bool(),
    size: num(24, 44),
    shape: en(['circle', 'rounded', 'none']),
    background: color(),
    iconColor: color(),
    activeColor: color(),
    position: en(['top-right', 'top-left', 'bottom-left', 'bottom-right']),
  }),
  badges: obj<Rule>(Object.fromEntries(BADGE_KINDS.map((kind) => [kind, BADGE_RULE]))),
  button: obj<Rule>(
    {
      height: num(28, 52),
      radius: num(0, 26),
      fontSize: num(10, 18),
      weight,
      background: color(),
      textColor: color(),
      style: en(BUTTON_STYLES),
    },
    'the Add to Cart / View Product button under the details',
  ),
  buttonStyle: en(BUTTON_STYLES, 'same as button.style'),
  shadow,
  aspectRatio: num(0.5, 2, 'image width / height on grid and rail cards'),
  placeholder: obj<Rule>({ background: color(), iconColor: color() }, 'a product with no picture'),
  addButton,
})

/** The keys of `design.cards` that define the appearance of a single card. */
export const CARD_LOOK_KEYS: readonly string[] = Object.keys(CARD_RULE.keys)

/** The keys of `design.cards` that the store app only uses for the whole app, never for a single category. */
export const SET_CARDS_KEYS: readonly string[] = [
  'columns',
  'layout',
  'radius',
  'borderWidth',
  'borderColor',
  'backgroundColor',
  'animation',
  'showFields',
  'imageFit',
]

/** Allowed settings for the product grid of category pages. */
export const GRID_RULE = obj<Rule>({
  columns: strictInt(1, 4),
  rows: strictInt(1, 6, 'show only columns x rows products, then a "See all" button'),
  cardSize: en(['compact', 'normal'], 'compact by default at 4 columns, normal below'),
  gap: num(0, 32, 'px between cards, both ways'),
})
