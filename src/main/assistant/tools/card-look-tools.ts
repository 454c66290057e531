import { z } from 'zod'
import { CARD_FIELDS, CARD_LAYOUT_RULES, CARDS_RULE } from '#shared/looks/card-layout'
import {
  BADGE_KINDS,
  BADGE_RULE,
  CARD_RULE,
  CARD_TEXT_RULES,
  EXTRA_CARD_TEXT_RULES,
  GRID_RULE,
  TEXT_ELEMENTS,
} from '#shared/looks/card-look'
import { summarizeGroupRule, summarizeRule, summarizeSettings } from '#shared/looks/describe'
import type { Rule } from '#shared/looks/rules'
import { RULES_BY_TEXT_ROLE, TEXT_ANIMATIONS, TYPOGRAPHY_RULE } from '#shared/looks/text'
import { setTypography } from '#theme/looks/app/typography'
import { setCards } from '#theme/looks/cards/card-layout'
import { setCardLook } from '#theme/looks/cards/card-look'
import { setCategoryGrid } from '#theme/looks/cards/category-grid'
import { catalogItemIdField, designTool, settingsField } from './agent-tool'

const or = (values: readonly string[]) => values.join('|')

const CARDS_GUIDE = [
  'The product cards of the whole app (design.cards); changes only the keys you send.',
  `layout ${or(CARD_LAYOUT_RULES.layout.values)} sets the whole look of every card, in grids and carousels: classic is a bordered card; minimal has no border, image and text only; bold has a big rounded image with a shadow; horizontal is a list row with the image on the left; overlay is a tall image with the title, price and button on a soft panel over it.`,
  `${summarizeGroupRule(CARDS_RULE, 'columns', 'radius', 'shadow', 'borderWidth', 'borderColor', 'backgroundColor')}.`,
  `${summarizeGroupRule(CARDS_RULE, 'animation')}; stagger is in ms between cards.`,
  `${summarizeGroupRule(CARDS_RULE, 'imageFit', 'aspectRatio', 'buttonStyle')}: contain shows the whole product, cover fills the box and may crop; the ratio is image width / height.`,
  "addButton full (the Add to Cart button under the details) or icon (a small round + on the image's bottom-right corner, which becomes a − n + pill once the item is in the cart; a product with options opens its option picker).",
  `showFields {${CARD_FIELDS.join(', ')}}, each false to hide it: variations are the colour and size swatches and collection chips; quantity is the − n + stepper (without it an item in the cart shows a go-to-cart button).`,
  "Use set_card_look for the card's text, sale price, badges, wishlist heart, button look and corner add button, and set_category_grid for the grid of category pages.",
].join(' ')

const TYPOGRAPHY_GUIDE = [
  'The fonts of the whole app (design.typography); changes only the keys you send.',
  `fontFamily (a font from get_design_options), ${summarizeGroupRule(TYPOGRAPHY_RULE, 'scale')} (multiplies every text size),`,
  `and roles {${Object.keys(RULES_BY_TEXT_ROLE).join(', ')}}, each {family, ${summarizeGroupRule(RULES_BY_TEXT_ROLE.body, 'size', 'weight', 'color', 'letterSpacing', 'textTransform')}, animation ${or(TEXT_ANIMATIONS)} (never for body; null for none)}, or null for no look of its own.`,
  'The roles reach every screen: heading the section and page titles and the top bar, price the prices, label the tab labels and small labels, button the buttons, body the rest.',
  "A section's or page's own palette wins over a role's colour inside it.",
  'Keep looping animations (shimmer, pulse) for one role at most, never on prices in a dense grid.',
].join(' ')

const describeSetting = (key: string, note?: string) => `${key} ${summarizeRule(CARD_RULE.keys[key] as Rule, note)}`

const KEY_DESCRIPTIONS = [
  describeSetting('textScale'),
  describeSetting('autoShrink', 'default true: at 3-4 columns text shrinks and description/label/rating hide'),
  `${TEXT_ELEMENTS.join(', ')}, each { ${summarizeSettings(CARD_TEXT_RULES)} }`,
  ...Object.entries(EXTRA_CARD_TEXT_RULES).map(([element, keys]) => `${element} also { ${summarizeSettings(keys)} }`),
  describeSetting('wishlist'),
  `badges { ${BADGE_KINDS.join(', ')} }, each ${summarizeRule(BADGE_RULE)}`,
  describeSetting('button', 'Add to Cart under the details'),
  describeSetting('buttonStyle'),
  describeSetting('shadow'),
  describeSetting('aspectRatio', 'image width / height'),
  describeSetting('placeholder'),
  describeSetting(
    'addButton',
    'the corner button grows into the − n + quantity pill with the same size and fill; hide the pill with set_cards showFields.quantity false',
  ),
]

const CARD_LOOK_GUIDE = [
  "The product card's text, details and add button, app-wide (design.cards) or for one category's page (categoryId: byCategory[id].cards, over the app-wide keys).",
  'Colours are plain #hex / rgba() / transparent. Out-of-range, wrong-type and unknown keys are refused; text, badge words and icons that would not read are refused. Columns, layout, radius, border, background, animation, showFields and imageFit are set_cards. null clears a key; clear: true resets the scope. Checkout is never changed.',
].join(' ')

const scopeFields = {
  categoryId: catalogItemIdField
    .optional()
    .describe(
      "A category id from get_catalog: only that category's page (design.screens.category.byCategory[id]); leave out for app-wide",
    ),
  clear: z.boolean().optional().describe("true: back to the app's own (or, with categoryId, to the app-wide) look"),
}

export const cardLookTools = [
  designTool({
    name: 'set_cards',
    description: CARDS_GUIDE,
    input: { patch: settingsField },
    settings: { patch: CARDS_RULE },
    run: (theme, { patch }) => setCards(theme, patch),
  }),
  designTool({
    name: 'set_typography',
    description: TYPOGRAPHY_GUIDE,
    input: { patch: settingsField },
    settings: { patch: TYPOGRAPHY_RULE },
    run: (theme, { patch }) => setTypography(theme, patch),
  }),
  designTool({
    name: 'set_card_look',
    description: CARD_LOOK_GUIDE,
    input: {
      patch: settingsField.optional().describe(`Card keys to change; null clears one: ${KEY_DESCRIPTIONS.join('; ')}.`),
      ...scopeFields,
    },
    settings: { patch: CARD_RULE },
    run: (theme, change) => setCardLook(theme, change),
  }),
  designTool({
    name: 'set_category_grid',
    description:
      'The product grid on category pages: every category (design.screens.category.grid) or one (categoryId: byCategory[id].grid; most specific wins key by key). grid { columns 1-4, rows 1-6 (show only columns x rows products, then See all), cardSize compact|normal (default compact at 4 columns, normal below), gap 0-32 (px between cards) }. Whole numbers for columns and rows; out-of-range or unknown keys are refused. null clears a key; clear: true resets the scope. App-wide cards on other pages keep set_cards columns.',
    input: { grid: settingsField.optional(), ...scopeFields },
    settings: { grid: GRID_RULE },
    run: (theme, change) => setCategoryGrid(theme, change),
  }),
]
