import { listOr, own, recordOr, textOr } from '#shared/records'
import { NOT_HIDEABLE, PAGE_ELEMENTS, PAGE_SECTIONS } from '#theme/looks/built-in-pages/pages'
import { capital, designOf } from './design'
import { PAGE, pageOf } from './page-names'
import type { Asked, Fulfilment, Wish } from './wish'

/** What stands on a page, from the top, by the names that a design has for it where it can be hidden or moved. */
const SHOWN: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  productDetails: {
    images: 'the pictures',
    title: 'the name',
    rating: 'the stars',
    price: 'the price',
    variations: 'sizes or colours to choose from',
    description: 'the description',
    productMeta: 'details such as its number and weight',
    reviews: 'the reviews',
    relatedProducts: 'related products',
    buyBar: 'the button to buy',
  },
  cart: {
    items: 'what a shopper has chosen',
    recommended: 'suggestions',
    totals: 'the total',
    checkoutButton: 'the Checkout button',
  },
  wishlist: {
    itemCount: 'how many products were saved',
    backInStock: 'what is awaited until it is back in stock',
    items: 'the products themselves',
  },
  profile: {
    account: 'the shopper’s name or a way to sign in',
    quickActions: 'buttons to orders, wishlist, contact and reviews',
    aboutCompany: 'the way to the page about your shop',
    appVersion: 'the version of the app',
  },
  orders: {
    search: 'a search among the orders',
    statusFilters: 'buttons to see those of one status',
    items: 'the orders themselves',
  },
  orderDetail: {
    orderStatus: 'how far the order is',
    lineItems: 'what was bought',
    orderTotal: 'the total',
    paymentMethod: 'how it was paid',
    shippingAddress: 'where it goes',
    needHelp: 'a way to ask you about it',
  },
  search: {
    field: 'the search field',
    tabs: 'a choice between products and categories',
    trending: 'what sells best, until somebody types',
  },
  login: {
    brandMark: 'your logo',
    form: 'a field for the e-mail address',
    signUpLink: 'the way to a new account',
    guestBrowse: 'a way to look around without one',
  },
  category: { products: 'its products', sorting: 'buttons to sort and filter them' },
  checkout: { address: 'the address', payment: 'the ways to pay', total: 'the total' },
}

const OTHER_PAGES: Readonly<Record<string, string>> = { categories: 'category' }

/** "Put the reviews above the description on the product page". */
const PART_BESIDE_PART =
  /(?:\b(?:put|move|show|can|should) )?(?:\b(?:the|my) )?(?:product )?\b([a-z]+(?: [a-z]+)??) (?:should )?(?:(?:come|go|stand|be) )?(above|before|over|below|under|after) (?:the |my )?(?:product )?([a-z]+(?: [a-z]+)?) on (?:the |my )?product page\b/i

/** What the app's own pages are made of: to hear of, to hide and to put in another order. */
export const pagePartWishes: Wish[] = [
  {
    like: ['What does the product page show?', 'What is on the cart page?'],
    hears: [
      /^\W*what (?:does|is (?:on|in)) (?:the |my )?(home|category|categories|checkout|product|cart|wishlist|profile|orders?|search|sign-in|login)(?: page| screen)?(?: show| have)?\W*$/i,
    ],
    fulfil: tellParts,
  },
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
        `\\b(?:show|bring) (?!(?:the )?(?:suggestions|whole) |.+ first on )(?:the )?((?:(?! (?:above|below|under|before|after|but|not|only) )[^,.])+?)(?: back)? (?:on|to|in) (?:the |my )?${PAGE}`,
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
    hears: [
      '(hide|remove|show|bring)',
      '(?:product )?(tags|short description|description|related products|attributes|quantity selector)',
    ],
    beside: 'back',
    fulfil: ({ said: [verb = '', part = ''], ...asked }) =>
      hidePart({ ...asked, said: [part, 'product'] }, /hide|remove/i.test(verb)),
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
    like: ['Put the reviews last on the product page', 'Show the description first on the product page'],
    hears: [/\b(?:put|move|show) (?:the |my )?([a-z]+(?: [a-z]+)*?) (first|last) on (?:the |my )?product page\b/i],
    fulfil: moveToEnd,
  },
]

/** As far as the shop has anything of it: what a product lacks, its page leaves out. */
async function* tellParts(asked: Asked): Fulfilment {
  const [said = ''] = asked.said.map((name) => name.toLowerCase())
  if (said === 'home') return { text: '', comesTo: 'How is my app designed right now?' }
  const page = own(OTHER_PAGES, said) ?? pageOf(said)
  const { pageExtras, productPage } = yield* designOf(asked)
  const { hide, slots } = recordOr(pageExtras)
  const { hidden, order } = page === 'productDetails' ? recordOr(recordOr(productPage).productDetails) : {}
  const off = [...listOr(recordOr(hide)[page]), ...listOr(hidden)].map(textOr)
  const places = listOr(order).map(textOr)
  const placeOf = (id: string) => (places.includes(id) ? places.indexOf(id) : places.length)
  const parts = Object.entries(own(SHOWN, page) ?? {}).toSorted(([one], [other]) => placeOf(one) - placeOf(other))
  const named = (isOff: boolean) => listed(parts.flatMap(([id, words]) => (off.includes(id) === isOff ? words : [])))
  const added = Object.values(recordOr(recordOr(slots)[page])).flatMap(listOr).length
  const name = own(OTHER_PAGES, said) ?? said
  return {
    text: [
      `The ${name} page shows, from the top: ${named(false)}.`,
      added > 0 && `There ${added === 1 ? 'is a section' : `are ${added} sections`} of yours too.`,
      named(true) && `Hidden: ${named(true)}.`,
    ]
      .filter(Boolean)
      .join(' '),
    options: own(MORE, page) ?? [`Show me the ${name} page`],
  }
}

const MORE: Readonly<Record<string, readonly string[]>> = {
  productDetails: ['How can the product page look better?', 'Can the product page have another order?'],
  cart: ['How can the cart look better?', 'Turn off the suggestions in the cart'],
  profile: ['How can the profile look better?'],
  checkout: ['Can I change the checkout?'],
}

const listed = (words: readonly string[]) => new Intl.ListFormat('en').format(words)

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
        : `I find no “${part}” among what the ${page.toLowerCase()} page can show or hide, such as the ${listed(known.map(wordsOf))}:`,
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
  const order = yield* orderOf(asked)
  const [id, otherId] = [part, other].map((name) => idOf(name, order))
  if (!id || !otherId || id === otherId) return notThere(id ? other : part)
  const others = order.filter((one) => one !== id)
  const isAbove = /above|before|over/.test(place)
  yield* inOrder(asked, others.toSpliced(others.indexOf(otherId) + (isAbove ? 0 : 1), 0, id))
  return {
    text: `The ${wordsOf(id)} ${id.endsWith('s') ? 'come' : 'comes'} ${isAbove ? 'before' : 'after'} the ${wordsOf(otherId)} on the product page.`,
    updated: 'Order of the product page',
  }
}

async function* moveToEnd(asked: Asked): Fulfilment {
  const [part = '', end = ''] = asked.said.map((said) => said.toLowerCase())
  const order = yield* orderOf(asked)
  const id = idOf(part, order)
  if (!id) return notThere(part)
  const others = order.filter((one) => one !== id)
  const next = end === 'first' ? [id, ...others] : [...others, id]
  if (next.join() === order.join()) return { text: `The ${wordsOf(id)} come ${end} on the product page already.` }
  yield* inOrder(asked, next)
  return {
    text: `The ${wordsOf(id)} ${id.endsWith('s') ? 'come' : 'comes'} ${end} on the product page.`,
    updated: 'Order of the product page',
  }
}

const notThere = (part: string) => ({ text: `I know no “${part}” on the product page that could be moved.` })

/** The parts of the product page, from the top. */
async function* orderOf(asked: Asked) {
  const { productDetails } = recordOr((yield* designOf(asked)).productPage)
  const saved = listOr(recordOr(productDetails).order).map(textOr)
  return [...new Set([...saved, ...(PAGE_SECTIONS.productDetails ?? [])])]
}

const inOrder = ({ use }: Asked, order: readonly string[]) =>
  use('set_product_page', { target: 'productDetails', patch: { order } })

/** What merchants call the parts of a page, and what the pages that have them call these. */
const OTHER_NAMES: Readonly<Record<string, readonly string[]>> = {
  picture: ['images'],
  'product description': ['description'],
  photo: ['images'],
  'product picture': ['images'],
  name: ['title'],
  'product name': ['title'],
  star: ['rating'],
  'discount badge': ['saleBadge'],
  brand: ['productMeta'],
  category: ['categories', 'tabs'],
  bestseller: ['trending'],
  logo: ['brandMark'],
  'search bar': ['search'],
  'wishlist tab': ['quickWishlist', 'moveToWishlist'],
  heart: ['moveToWishlist', 'quickWishlist'],
  version: ['appVersion'],
  button: ['quickActions'],
  tracking: ['fulfillment'],
  'reviews button': ['quickReviews', 'writeReview'],
  'orders button': ['quickOrders'],
  'wishlist button': ['quickWishlist', 'moveToWishlist'],
  'contact button': ['quickContact'],
  'related stuff': ['relatedProducts'],
  'similar product': ['relatedProducts'],
  recommendation: ['relatedProducts', 'recommended'],
  suggestion: ['relatedProducts', 'recommended'],
}

const PLAIN_NAMES: Readonly<Record<string, string>> = {
  images: 'pictures',
  writeReview: 'review button',
  quickActions: 'buttons',
  quickOrders: 'button to the orders',
  quickWishlist: 'button to the wishlist',
  quickContact: 'button to contact you',
  quickReviews: 'button to the reviews',
  productMeta: 'product details',
}

/** "relatedProducts" is called "related products". */
const wordsOf = (id: string) => own(PLAIN_NAMES, id) ?? id.replace(/\p{Lu}/gu, (letter) => ` ${letter.toLowerCase()}`)

function idOf(said: string, ids: readonly string[]): string | undefined {
  const name = one(said.toLowerCase())
  const called = own(OTHER_NAMES, name) ?? []
  return ids.find((id) => one(wordsOf(id)) === name || called.includes(id))
}

const one = (words: string) => words.replace(/ies$/, 'y').replace(/s$/, '')
