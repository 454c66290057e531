import { DAY_MS } from '#shared/durations'
import { own, recordOr, recordsIn } from '#shared/records'
import { ANY_COLOUR_SAID, COLOUR, hexOf } from './colour-names'
import { capital, designOf } from './design'
import { HOME_OR_PAGE, PAGE, pageOf } from './page-names'
import { tint } from './painting'
import type { Wish } from './wish'

const SELECTORS = ['tabs', 'pills', 'cards', 'grid', 'list']

const QUOTED = /["“]([^"”]{3,80})["”]/
const isTop = (place: string) => place.toLowerCase() === 'top'
const news = (text: string) => [{ type: 'AnnouncementBar', data: { text, icon: 'sparkles-outline' } }]
/** Positions within a page where sections can be added. */
const SLOT_POSITIONS: Readonly<Record<string, { page: string; slot: string }>> = {
  'below the price': { page: 'productDetails', slot: 'belowPrice' },
  'below the description': { page: 'productDetails', slot: 'belowDescription' },
  'below the reviews': { page: 'productDetails', slot: 'afterReviews' },
  'above the checkout button': { page: 'cart', slot: 'aboveTotals' },
}

/** Intents for the content, backgrounds and colours of the app's built-in pages. */
export const pageWishes: Wish[] = [
  {
    like: ['Put "Gift wrapping is free" at the top of the cart', 'Put “Thank you” at the end of the profile page'],
    hears: [QUOTED, new RegExp(`(top|end) of (?:the |my )?${PAGE}`, 'i')],
    call: 'set_page_slot',
    with: (text, place, page) => ({
      page: pageOf(page),
      slot: isTop(place) ? 'top' : 'bottom',
      action: 'add',
      blocks: news(text),
    }),
    says: (_, place, page) =>
      `Your words stand at the ${isTop(place) ? 'top' : 'end'} of the ${page.toLowerCase()} page.`,
    updated: (_, _place, page) => `${capital(page.toLowerCase())} page`,
  },
  {
    like: ['Put “Free returns” below the price on the product page', 'Put “Safe payment” above the checkout button'],
    hears: [QUOTED, `(${Object.keys(SLOT_POSITIONS).join('|')})`],
    beside: 'product page',
    call: 'set_page_slot',
    with: (text, place) => ({ ...own(SLOT_POSITIONS, place.toLowerCase()), action: 'add', blocks: news(text) }),
    says: (_, place) => `Your words stand right ${place.toLowerCase()}.`,
    updated: 'Words on a page',
  },
  {
    like: ['Add a countdown to the wishlist page', 'A timer on the cart page'],
    hears: ['countdown|timer', PAGE],
    async *fulfil(context) {
      const page = context.said[0]?.toLowerCase() ?? ''
      const screen = pageOf(page)
      const there = recordsIn(recordOr((yield* designOf(context)).pageBlocks)[screen])
      const countdown = there.find(({ type }) => type === 'CountdownTimer')
      const data = { targetDate: new Date(Date.now() + 3 * DAY_MS).toISOString() }
      yield* countdown
        ? context.use('update_block', { page: screen, blockId: countdown.id, visible: true, data })
        : context.use('edit_page_blocks', { screen, action: 'add', type: 'CountdownTimer', position: 0, data })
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
      background: { type: 'color', color: tint(colour) },
    }),
    says: (_, page) => `The ${page.toLowerCase()} page has a colour of its own.`,
    updated: (_, page) => `Background of the ${page.toLowerCase()} page`,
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
    async *fulfil({ said: [words = ''], use: callTool }) {
      const style = words.toLowerCase()
      const { pages } = yield* callTool('get_category_nav')
      if (recordOr(recordOr(pages).categories).style === style) {
        const others = SELECTORS.filter((other) => other !== style)
        return {
          text: `Shoppers choose a category from ${style} already.`,
          options: others.map((other) => `Show the categories as ${other}`),
        }
      }
      yield* callTool('set_category_nav', { patch: { enabled: true, style, indicator: null, colors: null } })
      return { text: `Shoppers choose a category from ${style} now.`, updated: 'Category selector' }
    },
  },
  {
    like: ['Put "New every Friday" between the products of all categories'],
    hears: [QUOTED, 'between the products'],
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
