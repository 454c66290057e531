import { getOwn, type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { COLOUR_PATTERN, findVisibleShade } from './colour-names'
import { capitalize, designOf } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'

/** The texts on the product page, keyed by the name that merchants use, with their default sizes in points. */
const PRODUCT_PAGE_TEXTS: Readonly<Record<string, { part: string; size: number }>> = {
  'old price': { part: 'comparePrice', size: 16 },
  price: { part: 'price', size: 22 },
  name: { part: 'title', size: 23 },
  heading: { part: 'sectionTitle', size: 17 },
  description: { part: 'body', size: 14 },
  text: { part: 'body', size: 14 },
}
const TEXT_CAPTURE = `(?:product )?(${Object.keys(PRODUCT_PAGE_TEXTS).join('|')})s?`
const TRAIT_PATTERN = `bigger|smaller|bold|thin|middle|left|${COLOUR_PATTERN}`

/** The controls with which shoppers choose a size, colour or other variant of a product. */
const CHOICE_STYLES = {
  circles: { style: 'swatches', how: 'from little circles where it is a colour' },
  buttons: { style: 'buttons', how: 'from buttons of one size' },
  list: { style: 'dropdown', how: 'from a list that opens' },
} as const
const getChoiceStyle = (style: string) => CHOICE_STYLES[style.toLowerCase() as keyof typeof CHOICE_STYLES]

/** Intents for the product page: its pictures, texts and buy button. */
export const productPageIntents: Intent[] = [
  {
    examples: ['Show the choices on the product page as circles', 'Choices on the product page in a list'],
    requiredPatterns: ['choices', 'product page', `(${Object.keys(CHOICE_STYLES).join('|')})`],
    beside: 'show|as|in',
    call: 'set_product_page',
    with: (style) => ({ target: 'productDetails', patch: { variations: { style: getChoiceStyle(style).style } } }),
    reply: (style) => `Shoppers choose a size or colour ${getChoiceStyle(style).how} now.`,
    updated: 'Choice of sizes and colours',
  },
  {
    examples: [
      'Show the product pictures as a gallery',
      'Product pictures in a grid',
      'Let the pictures on the product page fill the whole width',
    ],
    requiredPatterns: [
      'product pictures|pictures on the product page',
      '(gallery|grid|slider|stack|full screen)|fill the whole width',
    ],
    beside: 'show',
    call: 'set_product_page',
    with: (style) => ({
      target: 'productDetails',
      patch: { images: style ? { style: style.toLowerCase().replace(' ', '') } : { inset: 0, fit: 'cover' } },
    }),
    reply: (style) =>
      style
        ? 'Shoppers look at the pictures of a product in a new way.'
        : 'The pictures on the product page reach from edge to edge.',
    updated: 'Pictures on the product page',
    next: ['Fold up the product description'],
  },
  {
    examples: ['Keep the buy button in sight', 'A sticky buy button'],
    requiredPatterns: ['buy button', 'in sight|sticky'],
    beside: 'keep',
    async *fulfil(context) {
      const { productDetails } = recordOrEmpty((yield* designOf(context)).productPage)
      if (recordOrEmpty(recordOrEmpty(productDetails).buyBar).floating === true) {
        return { text: 'It floats above the foot of the product page already, however far a shopper scrolls.' }
      }
      yield* context.callTool('set_product_page', { target: 'productDetails', patch: { buyBar: { floating: true } } })
      return {
        text: 'The buy button stays at the foot of the product page, however far a shopper scrolls. Now it floats on a card of its own, so nobody misses it.',
        updated: 'Buy button that floats',
      }
    },
  },
  {
    examples: [
      'Make the price on the product page bigger',
      'Smaller product names on the product page',
      'Make the description on the product page green',
      'Put the name on the product page in the middle',
    ],
    // Only the product page has a description, so the message doesn't need to name the page.
    requiredPatterns: [
      `${TEXT_CAPTURE}(?=.* product page)|product (description)`,
      `((?:${TRAIT_PATTERN})(?: and (?:${TRAIT_PATTERN}))*)`,
    ],
    beside: 'product page',
    fulfil: styleText,
  },
  {
    examples: ['Fold up the product description', 'Put the product details into tabs'],
    requiredPatterns: ['(fold up|tabs)', 'product (?:description|details)'],
    call: 'set_product_page',
    with: (mode) => ({
      target: 'productDetails',
      patch: { content: { mode: mode.toLowerCase() === 'tabs' ? 'tabs' : 'accordion' } },
    }),
    reply: 'The product page is shorter: who wants the details opens them.',
    updated: 'Details on the product page',
  },
]

async function* styleText(context: IntentContext): Fulfilment {
  const [textName = '', description = '', traits = ''] = context.captures.map((words) => words.toLowerCase())
  const name = textName || description
  const { part, size } = getOwn(PRODUCT_PAGE_TEXTS, name) ?? { part: 'body', size: 14 }
  const { colors, productPage } = yield* designOf(context)
  const { background, text } = recordOrEmpty(recordOrEmpty(productPage).productDetails)
  const currentSize = Number(recordOrEmpty(recordOrEmpty(text)[part]).fontSize) || size
  const pageBackground = stringOrEmpty(background) || stringOrEmpty(recordOrEmpty(colors).background) || '#ffffff'
  const styleByTrait: Readonly<Record<string, JsonRecord>> = {
    bigger: { fontSize: Math.min(currentSize + 5, 40) },
    smaller: { fontSize: Math.max(currentSize - 4, 10) },
    bold: { fontWeight: '800' },
    thin: { fontWeight: '400' },
    middle: { textAlign: 'center' },
    left: { textAlign: 'left' },
  }
  const styles = traits
    .split(' and ')
    .map((trait) => getOwn(styleByTrait, trait) ?? { color: findVisibleShade(pageBackground, trait, 4.5) })
  const style: JsonRecord = Object.assign({}, ...styles)
  if ('color' in style && !style.color)
    return { text: 'Nobody could read that on the product page, so nothing was changed.' }
  yield* context.callTool('set_product_page', { target: 'productDetails', patch: { text: { [part]: style } } })
  const how = traits.replace('middle', 'in the middle').replace('left', 'on the left').replace(/#\w+/, 'in that colour')
  return { text: `The ${name} on the product page is ${how} now.`, updated: `${capitalize(name)} on the product page` }
}
