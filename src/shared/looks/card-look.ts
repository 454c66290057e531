import { CARD_LAYOUT_RULES } from './card-layout'
import { summarizeRule } from './describe'
import {
  bool,
  boolOnByDefault,
  type ColorRule,
  col,
  en,
  json,
  num,
  obj,
  type Rule,
  type RuleNote,
  strictInt,
  text,
} from './rules'

/**
 * Allowed settings for product cards, and for the product grid on category pages. The assistant reads the settings in
 * the order of their keys.
 */

/** Creates the rule for a colour on a card, which can't be a pair `{ light, dark }`. */
const color = (note?: RuleNote): ColorRule => ({ ...col(note), css: true })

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
export const FONT_WEIGHT_BY_NAME: Readonly<Record<string, string>> = {
  light: '300',
  normal: '400',
  regular: '400',
  medium: '500',
  semibold: '600',
  bold: '700',
  heavy: '800',
  black: '900',
}

const weight = {
  ...json(`one of ${CARD_FONT_WEIGHTS.join(', ')} or ${Object.keys(FONT_WEIGHT_BY_NAME).join(', ')}`, '300-900'),
  control: en(CARD_FONT_WEIGHTS),
}

const strike = {
  ...json('true (struck through, the default), false (plain) or "hide" (no regular price)', 'true|false|hide'),
  control: boolOnByDefault(),
}

const shadow = {
  ...json(
    "true (soft), false (none), soft or strong (the card's own drop shadow; unset = none)",
    'true|false|soft|strong',
  ),
  control: en(['soft', 'strong']),
}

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
  mode: en(['full', 'icon'], {
    tool: 'icon (the corner button, default for an object) or full (the Add to Cart button under the details)',
    form: 'Icon: a small button in a corner. Full: a button below the details.',
  }),
  size: strictInt(20, 48, {
    tool: 'auto 34 / 30 / 26 by density; never more than a third of the card',
    form: 'The button is never larger than a third of the card',
  }),
  shape: en(['circle', 'rounded', 'pill'], {
    tool: 'circle (default), rounded, pill (default when it has a label)',
    form: '',
  }),
  icon: en(
    ['plus', 'plus-circle', 'bag-add', 'bag-add-solid', 'bag', 'cart', 'cart-solid', 'basket', 'sparkles', 'arrow'],
    { tool: 'bag-add by default', form: '' },
  ),
  fill: color({ tool: 'the button colour (theme primary by default)', form: 'The colour of the button' }),
  border: color(),
  iconColor: color({
    tool: 'kept readable on the fill (3:1)',
    form: 'Choose a colour that’s easy to see on the button',
  }),
  borderWidth: num(0, 3),
  shadow: en(['none', 'soft', 'strong'], { tool: 'soft by default', form: '' }),
  glass: bool({
    tool: 'a frosted translucent fill (fill is then ignored)',
    form: 'Frosted glass instead of a solid colour',
  }),
  position: addButtonPosition,
  label: text(12, {
    tool: 'words beside the icon (dropped at 4 columns)',
    form: 'Text beside the icon. Hidden when there are four cards in a row.',
  }),
  animate: boolOnByDefault({
    tool: 'default true: the button grows into the − n + quantity pill',
    form: 'The button expands when tapped, so shoppers can choose a quantity',
  }),
})

const addButton = json(
  `"full" | "icon" | { ${Object.keys(ADD_BUTTON_OBJ.keys).join(', ')} }`,
  `full|icon|${summarizeRule(ADD_BUTTON_OBJ)}`,
)

/** Settings that all texts on a card have. */
export const CARD_TEXT_RULES: Readonly<Record<string, Rule>> = {
  show: boolOnByDefault(),
  size: {
    ...num(8, 24, {
      tool: 'points, in half steps; at 3-4 columns autoShrink scales it down, never under the readable minimum',
      form: 'The text gets smaller when there are three or more cards in a row',
    }),
    step: 0.5,
  },
  weight,
  lines: strictInt(1, 3),
  color: color({
    tool: 'kept readable on the card (4.5:1; 3:1 for the struck regular price and text of 18+)',
    form: 'Choose a colour that’s easy to read on the card',
  }),
  letterSpacing: num(-1, 4),
  case: en(['none', 'upper', 'lower', 'title'], {
    tool: 'title = Capitalised Words',
    form: '“Title” capitalises the first letter of each word',
  }),
  align: en(['left', 'center', 'right']),
}

/** Settings that only some texts on a card have. */
export const EXTRA_CARD_TEXT_RULES: Readonly<Partial<Record<CardTextElement, Readonly<Record<string, Rule>>>>> = {
  salePrice: {
    style: en(['bold', 'highlight', 'pill'], {
      tool: 'bold (default), highlight (a soft panel) or pill',
      form: 'Bold: bold text only. Highlight: a coloured panel behind the price. Pill: a panel with fully rounded ends.',
    }),
    background: color({ tool: 'the highlight / pill colour', form: 'The colour behind the price' }),
  },
  regularPrice: { strike },
  discountBadge: {
    format: en(['percent', 'amount', 'none'], {
      tool: 'percent "-25%", amount "-Rs 500", none = plain "Sale" (default)',
      form: 'Percent: “-25%”. Amount: how much shoppers save. None: just the word “Sale”.',
    }),
    position: en(['image-top-left', 'image-top-right', 'inline'], {
      tool: 'inline = beside the price (moves onto the image at 4 columns)',
      form: 'Inline: beside the price. With four cards in a row, the badge moves onto the image.',
    }),
    background: color(),
  },
  rating: {
    emptyColor: color('the empty stars'),
  },
  label: {
    show: bool(),
    source: en(['category', 'brand'], {
      tool: 'the small label over the title: the category (default) or the brand; hidden unless show true',
      form: 'What to show in the small label above the title',
    }),
  },
  description: { show: bool() },
}

export const BADGE_RULE = obj<Rule>({
  show: boolOnByDefault(),
  background: color(),
  color: color({
    tool: 'the badge text; kept readable on its background (4.5:1)',
    form: 'Choose a text colour that’s easy to read on the badge',
  }),
  radius: num(0, 20),
  position: en(['top-left', 'top-right']),
  text: text(16, { tool: "the badge words (the merchant's)", form: 'Your own text for the badge' }),
})

export const CARD_RULE = obj<Rule>({
  textScale: num(0.7, 1.3, {
    tool: 'multiplies every text size on the card',
    form: 'Makes all text on the card larger or smaller. 1 is the normal size.',
  }),
  autoShrink: boolOnByDefault({
    tool: 'default true: at 3+ columns sizes scale down and secondary fields hide',
    form: 'Makes text smaller and hides less important details when there are three or more cards in a row',
  }),
  ...Object.fromEntries(
    TEXT_ELEMENTS.map((element) => [element, obj<Rule>({ ...CARD_TEXT_RULES, ...EXTRA_CARD_TEXT_RULES[element] })]),
  ),
  wishlist: obj<Rule>({
    show: boolOnByDefault(),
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
    {
      tool: 'the Add to Cart / View Product button under the details',
      form: 'The button below the details, such as “Add to Cart”',
    },
  ),
  buttonStyle: en(BUTTON_STYLES, { tool: 'same as button.style', form: '' }),
  shadow,
  aspectRatio: num(0.5, 2, {
    tool: 'image width / height on grid and rail cards',
    form: 'Width divided by height, such as 1.5',
  }),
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
  rows: strictInt(1, 6, {
    tool: 'show only columns x rows products, then a "See all" button',
    form: 'How many rows to show before the “See all” button',
  }),
  cardSize: en(['compact', 'normal'], { tool: 'compact by default at 4 columns, normal below', form: '' }),
  gap: num(0, 32, { tool: 'px between cards, both ways', form: 'The space between cards' }),
})
