import { getOwn, type JsonRecord } from '#shared/records'
import { COLOUR_CAPTURE, formatColourName, getHexCode, getTextColour } from './colour-names'
import { capitalize } from './design'
import type { Intent } from './intent'

const CARDS = '(?:product )?cards?|products?|pictures'

/**
 * The elements that product cards can show or hide, keyed by the name that merchants use. The value is a key of
 * `showFields`, or a function that returns a patch for `set_card_look`.
 */
const CARD_ELEMENTS: Readonly<Record<string, string | ((show: boolean) => JsonRecord)>> = {
  prices: 'price',
  ratings: 'rating',
  badges: 'badge',
  'discount badges': 'badge',
  'colour swatches': 'variations',
  'sizes and colours': 'variations',
  plus: 'addButton',
  hearts: (show) => ({ wishlist: { show } }),
  'new badges': (show) => ({ badges: { offer: { show } } }),
  'old price': (show) => ({ regularPrice: { show, ...(show && { strike: true }) } }),
  description: (show) => ({ description: { show } }),
  brand: (show) => ({ label: { show, ...(show && { source: 'brand' }) } }),
  'category names': (show) => ({ label: { show, ...(show && { source: 'category' }) } }),
}
/** Elements that only product cards have, so the message doesn't need to mention the cards. */
const CARD_ONLY_ELEMENTS = 'prices|ratings|badges|discount badges|hearts|new badges|old price|colour swatches'

/** An element on the product pictures, with functions that return the patches for its colour and position. */
interface PictureElement {
  colour?: (colour: string, ink: string) => JsonRecord
  place?: (side: 'left' | 'right') => JsonRecord
}
const PICTURE_ELEMENTS: Readonly<Record<string, PictureElement>> = {
  plus: {
    colour: (fill, iconColor) => ({ addButton: { fill, iconColor } }),
    place: (side) => ({ addButton: { position: `image-bottom-${side}` } }),
  },
  hearts: {
    colour: (colour) => ({ wishlist: { show: true, iconColor: colour, activeColor: colour } }),
    place: (side) => ({ wishlist: { position: `top-${side}` } }),
  },
  'new badges': { colour: (background, color) => ({ badges: { offer: { background, color } } }) },
  'sold-out badges': { colour: (background, color) => ({ badges: { outOfStock: { background, color } } }) },
  'discount badges': { place: (side) => ({ discountBadge: { position: `image-top-${side}` } }) },
}
const createElementCapture = (property: keyof PictureElement) =>
  `(${Object.keys(PICTURE_ELEMENTS)
    .filter((name) => PICTURE_ELEMENTS[name]?.[property])
    .join('|')})`
const getVerb = (name: string) => (name.endsWith('hearts') || name.endsWith('badges') ? 'are' : 'is')

/** Intents for the elements of a product card: its buttons, badges, hearts and lines of text. */
export const cardDetailIntents: Intent[] = [
  {
    examples: [
      'Hide the ratings on the cards',
      'Show the brand on the cards',
      'Hide the hearts on the cards',
      'Hide the old price',
      'Show the plus on the cards again',
    ],
    requiredPatterns: [
      'hide|remove|delete|(show)',
      `(${CARD_ONLY_ELEMENTS}|(?:${Object.keys(CARD_ELEMENTS).join('|')})(?= (?:on|from) the (?:product )?cards))`,
    ],
    beside: CARDS,
    async *fulfil({ captures: [showWord, element = ''], callTool }) {
      const show = Boolean(showWord)
      const name = element.toLowerCase()
      const field = getOwn(CARD_ELEMENTS, name) ?? name
      yield* field instanceof Function
        ? callTool('set_card_look', { patch: field(show) })
        : callTool('set_cards', { patch: { showFields: { [field]: show } } })
      return {
        text: `The product cards ${show ? 'show' : 'do without'} the ${name}.`,
        updated: `${capitalize(name)} on the cards`,
      }
    },
  },
  {
    examples: [
      'Make the plus on the cards orange',
      'Make the hearts on the cards pink',
      'Make the new badges red',
      'Make the sold-out badges black',
    ],
    requiredPatterns: [COLOUR_CAPTURE, createElementCapture('colour')],
    beside: CARDS,
    call: 'set_card_look',
    with: (colour, name) => ({
      patch: getOwn(PICTURE_ELEMENTS, name.toLowerCase())?.colour?.(
        getHexCode(colour),
        getTextColour(getHexCode(colour)),
      ),
    }),
    reply: (colour, name) =>
      `The ${name.toLowerCase()} on the product cards ${getVerb(name)} ${formatColourName(colour)} now.`,
    updated: (_, name) => `Colour of the ${name.toLowerCase()}`,
  },
  {
    examples: [
      'Put the discount badges on the right',
      'Put the plus on the cards on the left',
      'Put the hearts on the cards on the left',
    ],
    requiredPatterns: [createElementCapture('place'), '(left)|right'],
    beside: CARDS,
    call: 'set_card_look',
    with: (name, left) => ({ patch: getOwn(PICTURE_ELEMENTS, name.toLowerCase())?.place?.(left ? 'left' : 'right') }),
    reply: (name, left) =>
      `The ${name.toLowerCase()} ${getVerb(name)} in the ${left ? 'left' : 'right'} corner of the pictures now.`,
    updated: (name) => `Place of the ${name.toLowerCase()}`,
  },
  {
    examples: ['Put the discount badges beside the price'],
    requiredPatterns: ['discount badges', '(?:beside|below) the price'],
    call: 'set_card_look',
    with: { patch: { discountBadge: { position: 'inline' } } },
    reply: 'The discount stands beside the price now, and the pictures are free.',
    updated: 'Place of the discount badges',
    next: ['Put the discount badges on the right'],
  },
  {
    examples: ['Show discounts in percent', 'Show discounts as an amount'],
    requiredPatterns: ['discounts', '(percent)(?:ages)?|amount'],
    beside: `show|${CARDS}`,
    call: 'set_card_look',
    with: (percent) => ({ patch: { discountBadge: { format: percent ? 'percent' : 'amount' } } }),
    reply: (percent) => `Products on sale say ${percent ? 'by how many percent' : 'how much people save'}.`,
    updated: (percent) => `Discounts ${percent ? 'in percent' : 'as an amount'}`,
  },
  {
    examples: ['Change the discount badges'],
    requiredPatterns: [/^change the discount badges$/i],
    answer: {
      text: 'They can have another colour or corner, stand beside the price, or say how much is off.',
      options: [
        'Make the discount badges green',
        'Put the discount badges on the right',
        'Put the discount badges beside the price',
        'Hide the badges on the cards',
      ],
    },
  },
  {
    examples: [
      'Change the product cards to use a small round + add button on the bottom-right of the image, and hide the variation swatches.',
      'A small plus button on the cards',
    ],
    requiredPatterns: ['small (?:round )?(?:\\+|plus)(?: add)? button', CARDS],
    beside: 'the bottom-right of the image, and hide the variation swatches',
    call: 'set_cards',
    with: { patch: { addButton: 'icon', showFields: { variations: false } } },
    reply: 'One tap on the small plus adds a product, and the cards are shorter.',
    updated: 'Plus button on the cards',
    next: ['A wide buy button on the cards'],
  },
  {
    examples: ['A wide buy button on the cards'],
    requiredPatterns: ['wide', 'buy button', CARDS],
    call: 'set_cards',
    with: { patch: { addButton: 'full' } },
    reply: 'Each product card has a wide button with words below it.',
    updated: 'Wide button on the cards',
    next: ['A small plus button on the cards'],
  },
]
