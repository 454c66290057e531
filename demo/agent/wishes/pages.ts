import { listOr, own, recordOr, recordsIn, textOr } from '#shared/records'
import {
  NOT_HIDEABLE,
  PAGE_ELEMENTS,
  PAGE_SECTIONS,
} from '../../../src/main/assistant/looks/page-extras/built-in-pages'
import { ANY_COLOUR_SAID, COLOUR, hexOf, inkOn, inWords, PAPERS, seenOn } from './colour-names'
import { capital, designOf } from './design'
import { tint } from './painting'
import type { Asked, Fulfilment, Wish } from './wish'

/** What merchants call the pages of the app. */
const PAGES: Readonly<Record<string, string>> = {
  product: 'productDetails',
  cart: 'cart',
  wishlist: 'wishlist',
  profile: 'profile',
  orders: 'orders',
  order: 'orderDetail',
  search: 'search',
  'sign-in': 'login',
  login: 'login',
}
const PAGE = `(${Object.keys(PAGES).join('|')})(?: page| screen)?`
const BUY_BUTTON = '(?:buy|add[- ]to[- ](?:cart|basket|bag)|order)(?: now)? (?:button|bar)'
/** "Put the reviews above the description on the product page". */
const PART_BESIDE_PART =
  /(?:\b(?:put|move|show|can|should) )?(?:\b(?:the|my) )?(?:product )?\b([a-z]+(?: [a-z]+)??) (?:should )?(?:(?:come|go|stand|be) )?(above|before|over|below|under|after) (?:the |my )?(?:product )?([a-z]+(?: [a-z]+)?) on (?:the |my )?product page\b/i
const SELECTORS = ['tabs', 'pills', 'cards', 'grid', 'list']

const pageOf = (name: string) => own(PAGES, name.toLowerCase()) ?? name

/** The pages that the app brings along: the parts on them, and what stands between these. */
export const pageWishes: Wish[] = [
  {
    like: ['Hide the rating on the product page', 'Remove the related products from the product page'],
    hears: [
      new RegExp(
        `\\b(?:hide|remove) (?!(?:the )?suggestions )(?:the )?((?:(?! (?:but|not|only) )[^,.])+?) (?:on|from|in) (?:the |my )?${PAGE}`,
        'i',
      ),
    ],
    fulfil: (asked) => hidePart(asked, true),
  },
  {
    like: ['Show the rating on the product page again', 'Bring the tags back on the product page'],
    hears: [
      new RegExp(
        `\\b(?:show|bring) (?!(?:the )?suggestions )(?:the )?((?:(?! (?:above|below|under|before|after|but|not|only) )[^,.])+?)(?: back)? (?:on|to|in) (?:the |my )?${PAGE}`,
        'i',
      ),
    ],
    fulfil: (asked) => hidePart(asked, false),
  },
  {
    like: ['Hide the sku', 'Show the article numbers again'],
    hears: ['(hide|remove|show|bring)', 'skus?|article numbers?'],
    beside: 'back|products?|page|cards?',
    call: 'set_page_hide',
    with: (verb) => ({ page: 'productDetails', ids: ['productMeta'], hidden: /hide|remove/i.test(verb) }),
    says: (verb) =>
      `The details of a product are ${/hide|remove/i.test(verb) ? 'hidden' : 'back'}: its number, brand, weight and size stand there together.`,
    updated: 'Details on the product page',
  },
  {
    // They stand on no other page, so nobody has to name it.
    like: ['Remove the related products', 'Show the tags again'],
    hears: ['(hide|remove|show|bring)', '(tags|short description|related products|attributes)'],
    beside: 'back',
    fulfil: ({ said: [verb = '', part = ''], ...asked }) =>
      hidePart({ ...asked, said: [part, 'product'] }, /hide|remove/i.test(verb)),
  },
  {
    like: ['Let the pictures on the product page fill the whole width'],
    hears: [
      'pictures|photos|images',
      'product page',
      '(?:fill|whole|full|entire)(?: the)?(?: (?:whole|full|entire))? width|edge to edge',
    ],
    beside: 'show',
    call: 'set_product_page',
    with: { target: 'productDetails', patch: { images: { inset: 0, fit: 'cover' } } },
    says: 'The pictures on the product page reach from edge to edge.',
    updated: 'Pictures on the product page',
  },
  {
    like: ['Show the product pictures as a gallery', 'Product pictures in a grid'],
    hears: ['product pictures|pictures on the product page', '(gallery|grid|slider|stack)'],
    beside: 'show',
    call: 'set_product_page',
    with: (style) => ({ target: 'productDetails', patch: { images: { style: style.toLowerCase() } } }),
    says: 'Shoppers look at the pictures of a product in a new way.',
    updated: 'Pictures on the product page',
    next: ['Fold up the product description'],
  },
  {
    like: [
      'Put the reviews above the description on the product page',
      'The price should come before the title on the product page',
    ],
    hears: [PART_BESIDE_PART],
    fulfil: movePart,
  },
  {
    like: ['Keep the buy button in sight', 'A sticky buy button', 'The add-to-cart button should always be visible'],
    hears: [BUY_BUTTON, 'sticky|sticks?|floats?|floating|in sight|stays?|fixed|always|visible|disappears?'],
    beside:
      'keep|visible|in view|screen|(?:at|to) the bottom|when|while|scroll(?:ing|s)?|down|product|page|customers|shoppers',
    async *fulfil(asked) {
      const { productDetails } = recordOr((yield* designOf(asked)).productPage)
      if (recordOr(recordOr(productDetails).buyBar).floating === true) {
        return { text: 'It floats above the foot of the product page already, however far a shopper scrolls.' }
      }
      yield* asked.use('set_product_page', { target: 'productDetails', patch: { buyBar: { floating: true } } })
      return {
        text: 'The buy button stays at the foot of the product page, however far a shopper scrolls. Now it floats on a card of its own, so nobody misses it.',
        updated: 'Buy button that floats',
      }
    },
  },
  {
    like: ['Make the buy button green', 'A navy add to cart button'],
    hears: [BUY_BUTTON, COLOUR],
    beside: 'product|page|colou?r',
    call: 'set_product_page',
    with: (colour) => {
      const button = { backgroundColor: hexOf(colour), textColor: inkOn(hexOf(colour)) }
      return { target: 'productDetails', patch: { buyBar: { button } } }
    },
    says: (colour) => `The buy button on the product page is ${inWords(colour)} now.`,
    updated: 'Colour of the buy button',
    next: ['Make the buttons green'],
  },
  {
    like: ['Make the text on the buy button white'],
    hears: [ANY_COLOUR_SAID, `(?:texts?|letters|words|writing) (?:on|in|of) (?:the |my )?${BUY_BUTTON}`],
    async *fulfil(asked) {
      const [colour = ''] = asked.said
      const { colors, productPage } = yield* designOf(asked)
      const { button } = recordOr(recordOr(recordOr(productPage).productDetails).buyBar)
      const ground = textOr(recordOr(button).backgroundColor) || textOr(recordOr(colors).primary) || '#3451b2'
      const textColor = seenOn(ground, colour, 4.5)
      if (!textColor) return { text: 'Nobody could read that on the button, so nothing was changed.' }
      yield* asked.use('set_product_page', { target: 'productDetails', patch: { buyBar: { button: { textColor } } } })
      return { text: `The words on the buy button are ${inWords(colour)} now.`, updated: 'Words on the buy button' }
    },
  },
  {
    like: ['Let the buy button say “Get it”'],
    hears: [/\bbuy button says? ["“]([^"”]{2,30})["”]/i],
    beside: 'let',
    answer: (text) => ({ text: '', comesTo: `Change the text “Add to Cart” to “${text}”` }),
  },
  {
    like: ['A bigger buy button'],
    hears: [BUY_BUTTON, 'big(?:ger)?|larger?|tall(?:er)?'],
    beside: 'product|page',
    call: 'set_product_page',
    with: { target: 'productDetails', patch: { buyBar: { button: { height: 60, fontSize: 18 } } } },
    says: 'The buy button on the product page is taller, with larger words.',
    updated: 'Larger buy button',
  },
  {
    like: ['A smaller buy button'],
    hears: [BUY_BUTTON, 'small(?:er)?|flat(?:ter)?'],
    beside: 'product|page',
    call: 'set_product_page',
    with: { target: 'productDetails', patch: { buyBar: { button: { height: 50, fontSize: 15 } } } },
    says: 'The buy button on the product page is flatter, with smaller words.',
    updated: 'Smaller buy button',
  },
  {
    like: ['Make the price on the product page bigger'],
    hears: ['prices?', 'product page', 'big(?:ger)?|larger?'],
    call: 'set_product_page',
    with: { target: 'productDetails', patch: { text: { price: { fontSize: 28 } } } },
    says: 'The price catches the eye on the product page.',
    updated: 'Larger price',
  },
  {
    like: ['Make the price on the product page green'],
    hears: [COLOUR, 'prices?', 'product page'],
    beside: 'colou?r',
    call: 'set_product_page',
    with: (colour) => ({ target: 'productDetails', patch: { text: { price: { color: hexOf(colour) } } } }),
    says: (colour) => `The price on the product page is ${inWords(colour)} now.`,
    updated: 'Colour of the price',
  },
  {
    like: ['Fold up the product description', 'Put the product details into tabs'],
    hears: ['(fold up|tabs)', 'product (?:description|details)'],
    call: 'set_product_page',
    with: (mode) => ({
      target: 'productDetails',
      patch: { content: { mode: mode.toLowerCase() === 'tabs' ? 'tabs' : 'accordion' } },
    }),
    says: 'The product page is shorter: who wants the details opens them.',
    updated: 'Details on the product page',
  },
  {
    like: [
      'Put "Gift wrapping is free" at the top of the cart',
      'Write “We pack on Mondays” on top of the orders page',
    ],
    hears: [/["“]([^"”]{3,80})["”]/, new RegExp(`top of (?:the |my )?${PAGE}`, 'i')],
    beside: 'write|say',
    call: 'set_page_slot',
    with: (text, page) => ({
      page: pageOf(page),
      slot: 'top',
      action: 'add',
      blocks: [{ type: 'AnnouncementBar', data: { text, icon: 'sparkles-outline' } }],
    }),
    says: (_, page) => `Your words stand at the top of the ${page.toLowerCase()} page.`,
    updated: (_, page) => `${capital(page.toLowerCase())} page`,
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
    hears: [ANY_COLOUR_SAID, 'background', `(${['home', ...Object.keys(PAGES)].join('|')})(?: page| screen)?`],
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
    like: ['More room around the cart page', 'More space on the orders page', 'Less white space on the home page'],
    hears: [
      '(more|less) (?:white )?(?:room|space)',
      `(${['home', ...Object.keys(PAGES)].join('|')})(?: page| screen)?`,
    ],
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

async function* hidePart({ said: [part = '', page = ''], use }: Asked, hidden: boolean): Fulfilment {
  const screen = pageOf(page)
  const id = idOf(part, own(PAGE_ELEMENTS, screen) ?? [])
  if (!id) {
    const kept = own(NOT_HIDEABLE, screen) ?? {}
    const reason = own(kept, idOf(part, Object.keys(kept)) ?? '')
    const known = own(PAGE_ELEMENTS, screen)?.slice(0, 3) ?? []
    return {
      text: reason
        ? `That has to stay: ${reason}.`
        : `I find no “${part}” among what the ${page.toLowerCase()} page can show or hide. These it can:`,
      options: known.map((name) => `Hide the ${wordsOf(name)} on the ${page} page`),
    }
  }
  yield* use('set_page_hide', { page: screen, ids: [id], hidden })
  const place = `on the ${page.toLowerCase()} page`
  return {
    text: `The ${wordsOf(id)} ${place} ${id.endsWith('s') ? 'are' : 'is'} ${hidden ? 'hidden' : 'back'}.`,
    updated: `${capital(wordsOf(id))} ${hidden ? 'hidden' : 'shown'}`,
    options: [hidden ? `Show the ${wordsOf(id)} ${place} again` : `Hide the ${wordsOf(id)} ${place}`],
  }
}

async function* movePart(asked: Asked): Fulfilment {
  const [part = '', place = '', other = ''] = asked.said.map((said) => said.toLowerCase())
  const { productDetails } = recordOr((yield* designOf(asked)).productPage)
  const saved = listOr(recordOr(productDetails).order).map(textOr)
  const order = [...new Set([...saved, ...(PAGE_SECTIONS.productDetails ?? [])])]
  const [id, otherId] = [part, other].map((name) => idOf(own(OTHER_NAMES, name) ?? name, order))
  if (!id || !otherId || id === otherId) {
    return { text: `I know no “${id ? other : part}” on the product page that could be moved.` }
  }
  const others = order.filter((one) => one !== id)
  const isAbove = /above|before|over/.test(place)
  const next = others.toSpliced(others.indexOf(otherId) + (isAbove ? 0 : 1), 0, id)
  yield* asked.use('set_product_page', { target: 'productDetails', patch: { order: next } })
  return {
    text: `The ${wordsOf(id)} ${id.endsWith('s') ? 'come' : 'comes'} ${isAbove ? 'before' : 'after'} the ${wordsOf(otherId)} on the product page.`,
    updated: 'Order of the product page',
  }
}

const OTHER_NAMES = {
  pictures: 'images',
  picture: 'images',
  photos: 'images',
  photo: 'images',
  name: 'title',
  stars: 'rating',
  ratings: 'rating',
}

/** "relatedProducts" is called "related products". */
const wordsOf = (id: string) => id.replace(/\p{Lu}/gu, (letter) => ` ${letter.toLowerCase()}`)

const idOf = (words: string, ids: readonly string[]) =>
  ids.find((id) => wordsOf(id).replace(/s$/, '') === words.toLowerCase().replace(/s$/, ''))
