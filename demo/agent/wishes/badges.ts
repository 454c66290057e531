import { COLOUR, hexOf, inkOn, inWords } from './colour-names'
import type { Wish } from './wish'

const CARDS = '(?:on |from )?(?:the )?(?:product )?(?:cards?|pictures|photos)|products?'
const DISCOUNT_BADGES = '(?:discount|sale|offer|percent) (?:badges?|labels?|stickers?|tags?)'
const isShown = (verb: string) => /show|bring/i.test(verb)

/** The little labels on product cards: what is new, and what is cheaper. */
export const badgeWishes: Wish[] = [
  {
    like: ['Show discounts in percent', 'Percent badges on the cards'],
    hears: ['percent(?:age)?|%', 'discounts?|badges?|sales?'],
    beside: `show|on sale|products?|${CARDS}`,
    call: 'set_card_look',
    with: { patch: { discountBadge: { format: 'percent' } } },
    says: 'Products on sale say by how many percent.',
    updated: 'Discounts in percent',
  },
  {
    like: ['Show discounts as an amount', 'Show the discounts in money'],
    hears: ['(?:as an|the) amounts?|in (?:money|euros?|dollars?|pounds?)', 'discounts?|sales?'],
    beside: `show|saved?|${CARDS}`,
    call: 'set_card_look',
    with: { patch: { discountBadge: { format: 'amount' } } },
    says: 'Products on sale say how much people save.',
    updated: 'Discounts as an amount',
    next: ['Show discounts in percent'],
  },
  {
    like: ['Make the new badges red', 'Red labels on what is new', 'Black sold-out badges'],
    hears: [COLOUR, '(sold[- ]?out) badges?|new badges?|labels? on what is new'],
    beside: `colou?r|${CARDS}`,
    call: 'set_card_look',
    with: (colour, soldOut) => ({
      patch: {
        badges: { [soldOut ? 'outOfStock' : 'offer']: { background: hexOf(colour), color: inkOn(hexOf(colour)) } },
      },
    }),
    says: (colour, soldOut) =>
      `The badge of what is ${soldOut ? 'sold out' : 'new or on offer'} is ${inWords(colour)} now.`,
    updated: (_, soldOut) => (soldOut ? 'Sold-out badges' : 'New badges'),
  },
  {
    like: ['Hide the new badges', 'Show the new badges again'],
    hears: ['(hide|remove|show|bring)', 'new badges?'],
    beside: `back|${CARDS}`,
    call: 'set_card_look',
    with: (verb) => ({ patch: { badges: { offer: { show: isShown(verb) } } } }),
    says: (verb) => `Products that are new or on offer ${isShown(verb) ? 'have their badge' : 'have no badge now'}.`,
    updated: 'New badges',
  },
  {
    like: ['Put the discount badges on the right', 'Move the discount badges to the left'],
    hears: [DISCOUNT_BADGES, '(left)|right|other (?:side|corner)'],
    beside: `put|move|side|corner|top|upper|${CARDS}`,
    call: 'set_card_look',
    with: (left) => ({ patch: { discountBadge: { position: left ? 'image-top-left' : 'image-top-right' } } }),
    says: (left) => `The discount badges stand in the ${left ? 'left' : 'right'} corner of the pictures now.`,
    updated: 'Place of the discount badges',
    next: ['Put the discount badges beside the price'],
  },
  {
    like: ['Put the discount badges beside the price'],
    hears: [
      DISCOUNT_BADGES,
      '(?:beside|next to|below|under|by|near) (?:the )?(?:prices?|pictures?|photos?|names?)|off the (?:pictures?|photos?)',
    ],
    beside: 'put|move|show',
    call: 'set_card_look',
    with: { patch: { discountBadge: { position: 'inline' } } },
    says: 'The discount stands beside the price now, and the pictures are free.',
    updated: 'Place of the discount badges',
    next: ['Put the discount badges on the right'],
  },
  {
    like: ['Change the discount badges', 'Another look for the sale badges'],
    hears: ['change|another look', DISCOUNT_BADGES],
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
]
