/*
 * Turns requests about the content and look of built-in pages into tool calls. An intent with a
 * fixed tool names it in "call" and builds the arguments in "with"; its reply functions get the
 * same captures. The countdown and the category selector use "fulfil" instead, because they read
 * what is saved before they decide what to do. Page names become ids through getPageId, while
 * replies keep the merchants' own words in lower case.
 */
import { DAY_MS } from '#shared/durations'
import { filterRecords, getOwn, recordOrEmpty } from '#shared/records'
import { ANY_COLOUR_CAPTURE, COLOUR_CAPTURE, getHexCode } from './colour-names'
import { capitalize, designOf } from './design'
import type { Intent } from './intent'
import { getPageId, HOME_OR_PAGE_CAPTURE, PAGE } from './page-names'
import { tint } from './painting'

/**
 * These words serve as alternatives in the pattern, as values for the tool and as wording of the
 * options. They have to be lower case, because the captured word is lowered before it is compared.
 */
const SELECTOR_STYLES = ['tabs', 'pills', 'cards', 'grid', 'list']

/**
 * Accepts 3 to 80 characters between straight or curly quotes, so a two-letter text such as "Hi"
 * doesn't match. The quotes stay outside the capture.
 */
const QUOTED = /["“]([^"”]{3,80})["”]/
/**
 * Merchants say "top" or "end", in any case; whatever isn't "top" counts as the end.
 */
const isTop = (place: string) => place.toLowerCase() === 'top'
const createAnnouncementBlocks = (text: string) => [
  { type: 'AnnouncementBar', data: { text, icon: 'sparkles-outline' } },
]
/** Positions within a page where sections can be added. */
const SLOT_POSITIONS: Readonly<Record<string, { page: string; slot: string }>> = {
  'below the price': { page: 'productDetails', slot: 'belowPrice' },
  'below the description': { page: 'productDetails', slot: 'belowDescription' },
  'below the reviews': { page: 'productDetails', slot: 'afterReviews' },
  'above the checkout button': { page: 'cart', slot: 'aboveTotals' },
}

/** Intents for the content, backgrounds and colours of the app's built-in pages. */
export const pageIntents: Intent[] = [
  {
    examples: ['Put "Gift wrapping is free" at the top of the cart', 'Put “Thank you” at the end of the profile page'],
    requiredPatterns: [QUOTED, new RegExp(`(top|end) of (?:the |my )?${PAGE}`, 'i')],
    call: 'set_page_slot',
    // What merchants call the end of a page is the slot "bottom" for the tool.
    with: (text, place, page) => ({
      page: getPageId(page),
      slot: isTop(place) ? 'top' : 'bottom',
      action: 'add',
      blocks: createAnnouncementBlocks(text),
    }),
    // PAGE leaves an optional " page" or " screen" outside its capture, so the reply has to add
    // the word "page" itself.
    reply: (_, place, page) =>
      `Your words stand at the ${isTop(place) ? 'top' : 'end'} of the ${page.toLowerCase()} page.`,
    updated: (_, _place, page) => `${capitalize(page.toLowerCase())} page`,
  },
  {
    examples: [
      'Put “Free returns” below the price on the product page',
      'Put “Safe payment” above the checkout button',
    ],
    requiredPatterns: [QUOTED, `(${Object.keys(SLOT_POSITIONS).join('|')})`],
    beside: 'product page',
    call: 'set_page_slot',
    // The pattern is built from the keys of SLOT_POSITIONS, so a matched place has an entry once
    // it is in lower case. A new position needs only a new lower-case key there; the entry
    // supplies both page and slot.
    with: (text, place) => ({
      ...getOwn(SLOT_POSITIONS, place.toLowerCase()),
      action: 'add',
      blocks: createAnnouncementBlocks(text),
    }),
    reply: (_, place) => `Your words stand right ${place.toLowerCase()}.`,
    updated: 'Words on a page',
  },
  {
    examples: ['Add a countdown to the wishlist page', 'A timer on the cart page'],
    requiredPatterns: ['countdown|timer', PAGE],
    // Looks for a countdown on the page first, so that a repeated request restarts the one that
    // exists instead of adding a second.
    async *fulfil(context) {
      const page = context.captures[0]?.toLowerCase() ?? ''
      const screen = getPageId(page)
      const blocks = filterRecords(recordOrEmpty((yield* designOf(context)).pageBlocks)[screen])
      const countdown = blocks.find(({ type }) => type === 'CountdownTimer')
      // Counts three days from the moment of the request and writes the date in UTC. The reply
      // names the same three days, so both have to change together.
      const data = { targetDate: new Date(Date.now() + 3 * DAY_MS).toISOString() }
      // The yield* applies to the whole conditional, so exactly one of the two tools runs. An
      // existing block is also made visible, in case it was hidden; a new one goes to position 0.
      yield* countdown
        ? context.callTool('update_block', { page: screen, blockId: countdown.id, visible: true, data })
        : context.callTool('edit_page_blocks', { screen, action: 'add', type: 'CountdownTimer', position: 0, data })
      return { text: `A countdown of three days runs on the ${page} page.`, updated: 'Countdown' }
    },
  },
  {
    examples: ['A soft green background for the cart page', 'Give the profile page a pink background'],
    requiredPatterns: [ANY_COLOUR_CAPTURE, 'background', HOME_OR_PAGE_CAPTURE],
    beside: 'soft',
    call: 'set_background',
    // The scope limits the background to this page, unlike the scope "app" in painting.ts. PAGES
    // has no "home", so getPageId hands that name back as it is. tint softens strong colours,
    // because the page's text lies on them.
    with: (colour, page) => ({
      scope: { page: getPageId(page) },
      background: { type: 'color', color: tint(colour) },
    }),
    reply: (_, page) => `The ${page.toLowerCase()} page has a colour of its own.`,
    updated: (_, page) => `Background of the ${page.toLowerCase()} page`,
  },
  {
    examples: ['More room around the cart page', 'More space on the orders page', 'Less white space on the home page'],
    requiredPatterns: ['(more|less) (?:white )?(?:room|space)', HOME_OR_PAGE_CAPTURE],
    beside: 'around',
    call: 'set_page_padding',
    // Both paddings are fixed rather than steps from the saved one: asking for more twice still
    // gives 20.
    with: (amount, page) => ({ page: getPageId(page), padding: amount.toLowerCase() === 'more' ? 20 : 4 }),
    reply: (amount, page) => `The ${page.toLowerCase()} page has ${amount.toLowerCase()} room at its edges.`,
    updated: (_, page) => `Room on the ${page.toLowerCase()} page`,
  },
  {
    examples: ['Plum buttons on the profile page', 'Make the buttons on the orders page teal'],
    requiredPatterns: [COLOUR_CAPTURE, 'buttons', PAGE],
    call: 'set_page_colors',
    // Captures follow the order of the patterns, not of the message: "Make the buttons on the
    // orders page teal" still gives teal first and orders second. Buttons get the full colour,
    // without the softening that backgrounds need.
    with: (colour, page) => ({ page: getPageId(page), colors: { primary: getHexCode(colour) } }),
    reply: (_, page) => `The buttons on the ${page.toLowerCase()} page have a colour of their own.`,
    updated: (_, page) => `Buttons on the ${page.toLowerCase()} page`,
  },
  {
    examples: ['Show the categories as pills', 'Categories as cards'],
    requiredPatterns: ['categories', `(${SELECTOR_STYLES.join('|')})`],
    beside: 'show',
    // Reads the saved style first, so that a request for the present one changes nothing and
    // offers the four others instead.
    async *fulfil({ captures: [styleName = ''], callTool }) {
      const style = styleName.toLowerCase()
      const { pages } = yield* callTool('get_category_nav')
      if (recordOrEmpty(recordOrEmpty(pages).categories).style === style) {
        // The options are worded like the first example, so that a chosen one is matched by this
        // same intent.
        const others = SELECTOR_STYLES.filter((other) => other !== style)
        return {
          text: `Shoppers choose a category from ${style} already.`,
          options: others.map((other) => `Show the categories as ${other}`),
        }
      }
      // Sets enabled along with the style, since a selector that is off would not show the new
      // style.
      yield* callTool('set_category_nav', { patch: { enabled: true, style, indicator: null, colors: null } })
      return { text: `Shoppers choose a category from ${style} now.`, updated: 'Category selector' }
    },
  },
  {
    examples: ['Put "New every Friday" between the products of all categories'],
    requiredPatterns: [QUOTED, 'between the products'],
    beside: 'categor(?:y|ies)|pages|all|every',
    call: 'place_category_block',
    // No category is passed, as the words are meant for all of them. The text is the merchant's
    // own quote, which merchantWords tells the tool.
    with: (text) => ({
      type: 'AnnouncementBar',
      data: { text, icon: 'sparkles-outline' },
      inline: { every: 6, max: 2 },
      merchantWords: true,
    }),
    reply: 'Your words come up between the products of each category.',
    updated: 'Between the products',
  },
  {
    examples: ['Sponsor banner for Acorn Tea: "Tea for quiet mornings"'],
    requiredPatterns: [/\bsponsor banner for (.{2,40}?): ["“]([^"”]{3,80})["”]/i],
    call: 'add_sponsor_banner',
    // One pattern captures both values: the shortest text of 2 to 40 characters before the colon,
    // then the quoted title. The example gives "Acorn Tea" and "Tea for quiet mornings". A message
    // without these is left to the next intent, which asks for them. The white text relies on the
    // dark gradient, so change them together.
    with: (sponsor, title) => ({
      merchantProvided: true,
      page: 'home',
      position: 2,
      data: { sponsor, title, creative: { type: 'gradient', colors: ['#1f4d45', '#3f7d6b'] }, textColor: '#ffffff' },
    }),
    reply: (sponsor) => `The banner of ${sponsor} stands on your home page, marked as sponsored.`,
    updated: 'Sponsor banner',
  },
  {
    examples: ['Add a sponsor banner', 'I have a sponsor'],
    requiredPatterns: ['sponsor(?: banner)?'],
    answer: {
      text: 'Who is the sponsor, and what do they want to say? For example: Sponsor banner for Acorn Tea: "Tea for quiet mornings"',
    },
  },
]
