import { own, recordOr, recordsIn } from '#shared/records'
import { ANY_COLOUR_SAID, COLOUR, hexOf, PAPERS } from './colour-names'
import { capital, dataOf, designOf, homeSections, textsIn } from './design'
import { HOME_OR_PAGE, PAGE, pageOf } from './page-names'
import { tint } from './painting'
import type { Wish } from './wish'

const SELECTORS = ['tabs', 'pills', 'cards', 'grid', 'list']

/** What stands on the pages that the app brings along, and what lies behind them. */
export const pageWishes: Wish[] = [
  {
    like: [
      'Put "Gift wrapping is free" at the top of the cart',
      'Write “We pack on Mondays” on top of the orders page',
      'Put “Thank you” at the end of the profile page',
    ],
    hears: [/["“]([^"”]{3,80})["”]/, new RegExp(`(top|end|bottom) of (?:the |my )?${PAGE}`, 'i')],
    beside: 'write|say',
    call: 'set_page_slot',
    with: (text, place, page) => ({
      page: pageOf(page),
      slot: isTop(place) ? 'top' : 'bottom',
      action: 'add',
      blocks: [{ type: 'AnnouncementBar', data: { text, icon: 'sparkles-outline' } }],
    }),
    says: (_, place, page) =>
      `Your words stand at the ${isTop(place) ? 'top' : 'end'} of the ${page.toLowerCase()} page.`,
    updated: (_, _place, page) => `${capital(page.toLowerCase())} page`,
  },
  {
    like: ['Put “Open on Sundays” on the contact page'],
    hears: [/["“]([^"”]{3,80})["”]/, 'contact page'],
    beside: 'write|say|top',
    call: 'add_block',
    with: (text) => ({ type: 'AnnouncementBar', page: 'contactUs', position: 0, data: { text } }),
    says: 'Your words stand at the top of the contact page.',
    updated: 'Contact page',
  },
  {
    like: ['Does “Open on Sundays” stand on any other page?'],
    hears: [/^does ["“]([^"”]{3,80})["”] stand on any other page\W*$/i],
    async *fulfil(asked) {
      const [text = ''] = asked.said
      for (const { id } of homeSections(yield* designOf(asked)))
        if (textsIn(yield* dataOf(asked, id)).some((line) => line.includes(text)))
          return {
            text: `“${text}” stands on your home page alone. Shall it stand on the contact page too?`,
            yes: `Put “${text}” on the contact page`,
          }
      return { text: `“${text}” stands on all pages that have that line.` }
    },
  },
  {
    like: ['Put “Free returns” below the price on the product page'],
    hears: [/["“]([^"”]{3,80})["”]/, '(?:below|under|after) (?:the |my )?(price|description|reviews)', 'product page'],
    beside: 'write|say|right|just',
    call: 'set_page_slot',
    with: (text, part) => ({
      page: 'productDetails',
      slot: own({ price: 'belowPrice', description: 'belowDescription' }, part.toLowerCase()) ?? 'afterReviews',
      action: 'add',
      blocks: [{ type: 'AnnouncementBar', data: { text, icon: 'sparkles-outline' } }],
    }),
    says: (_, part) => `Your words stand below the ${part.toLowerCase()} of each product.`,
    updated: 'Product page',
  },
  {
    like: ['Put “Safe payment” above the checkout button'],
    hears: [/["“]([^"”]{3,80})["”]/, '(?:above|near|next to|beside|by|over) (?:the )?checkout(?: button)?'],
    beside: 'write|say|right|just',
    call: 'set_page_slot',
    with: (text) => ({
      page: 'cart',
      slot: 'aboveTotals',
      action: 'add',
      blocks: [{ type: 'AnnouncementBar', data: { text, icon: 'shield-checkmark-outline' } }],
    }),
    says: 'Your words stand in the cart, right above the total and the Checkout button.',
    updated: 'Words above the Checkout button',
  },
  {
    like: ['Add a countdown to the wishlist page', 'A timer on the cart page'],
    hears: ['countdown|timer', PAGE],
    async *fulfil(asked) {
      const page = asked.said[0]?.toLowerCase() ?? ''
      const screen = pageOf(page)
      const there = recordsIn(recordOr((yield* designOf(asked)).pageBlocks)[screen])
      const countdown = there.find(({ type }) => type === 'CountdownTimer')
      const data = { targetDate: new Date(Date.now() + 3 * 86_400_000).toISOString() }
      yield* countdown
        ? asked.use('update_block', { page: screen, blockId: countdown.id, visible: true, data })
        : asked.use('edit_page_blocks', { screen, action: 'add', type: 'CountdownTimer', position: 0, data })
      return { text: `A countdown of three days runs on the ${page} page.`, updated: 'Countdown' }
    },
  },
  {
    like: ['A soft green background for the cart page', 'Give the profile page a pink background'],
    hears: [ANY_COLOUR_SAID, 'background', HOME_OR_PAGE],
    beside: 'soft',
    call: 'set_background',
    with: (colour, page) => ({
      scope: { page: pageOf(page) },
      background: { type: 'color', color: own(PAPERS, colour.toLowerCase()) ?? tint(colour) },
    }),
    says: (_, page) => `The ${page.toLowerCase()} page has a colour of its own.`,
    updated: (_, page) => `Background of the ${page.toLowerCase()} page`,
  },
  {
    like: ['Make the sign-in screen green'],
    hears: [ANY_COLOUR_SAID, '(?:sign-in|login) (?:screen|page)'],
    beside: 'colou?r',
    answer: (colour) => ({ text: '', comesTo: `A soft ${colour} background for the login page` }),
  },
  {
    like: ['More room around the cart page', 'More space on the orders page', 'Less white space on the home page'],
    hears: ['(more|less) (?:white )?(?:room|space)', HOME_OR_PAGE],
    beside: 'around',
    call: 'set_page_padding',
    with: (how, page) => ({ page: pageOf(page), padding: how.toLowerCase() === 'more' ? 20 : 4 }),
    says: (how, page) => `The ${page.toLowerCase()} page has ${how.toLowerCase()} room at its edges.`,
    updated: (_, page) => `Room on the ${page.toLowerCase()} page`,
  },
  {
    like: ['Plum buttons on the profile page', 'Make the buttons on the orders page teal'],
    hears: [COLOUR, 'buttons', PAGE],
    call: 'set_page_colors',
    with: (colour, page) => ({ page: pageOf(page), colors: { primary: hexOf(colour) } }),
    says: (_, page) => `The buttons on the ${page.toLowerCase()} page have a colour of their own.`,
    updated: (_, page) => `Buttons on the ${page.toLowerCase()} page`,
  },
  {
    like: ['Show the categories as pills', 'Categories as cards'],
    hears: ['categories', `(${SELECTORS.join('|')})`],
    beside: 'show',
    async *fulfil({ said: [words = ''], use }) {
      const style = words.toLowerCase()
      const { pages } = yield* use('get_category_nav')
      if (recordOr(recordOr(pages).categories).style === style) {
        const others = SELECTORS.filter((other) => other !== style)
        return {
          text: `Shoppers choose a category from ${style} already.`,
          options: others.map((other) => `Show the categories as ${other}`),
        }
      }
      yield* use('set_category_nav', { patch: { enabled: true, style, indicator: null, colors: null } })
      return { text: `Shoppers choose a category from ${style} now.`, updated: 'Category selector' }
    },
  },
  {
    like: ['Put "New every Friday" between the products of all categories'],
    hears: [/["“]([^"”]{3,80})["”]/, 'between the products'],
    beside: 'categor(?:y|ies)|pages|all|every',
    call: 'place_category_block',
    with: (text) => ({
      type: 'AnnouncementBar',
      data: { text, icon: 'sparkles-outline' },
      inline: { every: 6, max: 2 },
      merchantWords: true,
    }),
    says: 'Your words come up between the products of each category.',
    updated: 'Between the products',
  },
  {
    like: ['Sponsor banner for Acorn Tea: "Tea for quiet mornings"'],
    hears: [/\bsponsor banner for (.{2,40}?): ["“]([^"”]{3,80})["”]/i],
    call: 'add_sponsor_banner',
    with: (sponsor, title) => ({
      merchantProvided: true,
      page: 'home',
      position: 2,
      data: { sponsor, title, creative: { type: 'gradient', colors: ['#1f4d45', '#3f7d6b'] }, textColor: '#ffffff' },
    }),
    says: (sponsor) => `The banner of ${sponsor} stands on your home page, marked as sponsored.`,
    updated: 'Sponsor banner',
  },
  {
    like: ['Add a sponsor banner', 'I have a sponsor'],
    hears: ['sponsor(?: banner)?'],
    answer: {
      text: 'Who is the sponsor, and what do they want to say? For example: Sponsor banner for Acorn Tea: "Tea for quiet mornings"',
    },
  },
]

const isTop = (place: string) => place.toLowerCase() === 'top'
