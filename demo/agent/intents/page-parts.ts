/*
 * Answers merchants' questions about what a built-in page shows, and hides, shows or moves its
 * parts. The intents capture the words for a page and a part; getPageId and findPartId turn these
 * into ids, and nothing is saved if a part can't be found. The present state comes from designOf
 * and changes go out through callTool. Labels from getPartLabel are used both to recognise a part
 * and to write replies and options, so a change of wording affects both directions.
 */
import { getOwn, listOrEmpty, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { NOT_HIDEABLE, PAGE_ELEMENTS, PAGE_SECTIONS } from '#theme/looks/built-in-pages/pages'
import { capitalize, designOf, listed } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'
import { getPageId, PAGE } from './page-names'

/** The parts of each built-in page, from the top. Parts that can be hidden or moved have their id as key. */
const PART_DESCRIPTIONS: Readonly<Record<string, Readonly<Record<string, string>>>> = {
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
}

/**
 * Captures a part's name without a leading "the" or "my". The lookahead stops the name before
 * words such as " above " or " last ", so that in "the reviews above the description" only
 * "reviews" is captured and the position is left for the rest of the pattern.
 */
const PART_CAPTURE = '(?:the |my )?((?:(?! (?:but|not|only|first|last|above|below) )[^,."“])+?)'

/** Intents that list, hide or reorder the parts of the app's built-in pages. */
export const pagePartIntents: Intent[] = [
  {
    examples: ['What does the product page show?', 'What does the cart page show?'],
    requiredPatterns: [/^\W*what does the (home|product|cart|wishlist|profile|orders) page show\W*$/i],
    fulfil: describePage,
  },
  {
    examples: ['Hide the rating on the product page', 'Show the rating on the product page again'],
    requiredPatterns: [
      new RegExp(
        `\\b(?:hide|remove|(show)) (?!(?:the )?(?:suggestions|whole) )${PART_CAPTURE} (?:on|from) (?:the |my )?${PAGE}`,
        'i',
      ),
    ],
    fulfil: setPartVisibility,
  },
  {
    // Only the product page has these parts, so the message doesn't need to name the page.
    examples: ['Remove the related products', 'Hide the sku', 'Show the tags again'],
    requiredPatterns: [
      'hide|remove|(show)',
      '(?:product )?(skus?|article numbers|tags|description|related products|quantity selector)',
    ],
    // These patterns yield only the "show" capture and the part, while setPartVisibility expects
    // the page as its third capture, so it is appended here. It is the merchants' name "product",
    // since getPageId turns it into the id later.
    fulfil: (context) => setPartVisibility({ ...context, captures: [...context.captures, 'product'] }),
  },
  {
    examples: [
      'Put the reviews above the description on the product page',
      'Put the reviews last on the product page',
      'Show the description first on the product page',
    ],
    requiredPatterns: [
      new RegExp(
        `\\b(?:put|move|show) ${PART_CAPTURE} (?:(first|last)|(above|below) (?:the )?([a-z ]+?)) on (?:the |my )?product page\\b`,
        'i',
      ),
    ],
    fulfil: movePart,
  },
]

/** Lists the parts that a page can show. For a product without reviews, for example, the phone leaves them out. */
async function* describePage(context: IntentContext): Fulfilment {
  const [pageName = ''] = context.captures.map((name) => name.toLowerCase())
  // The home page has no entry in PART_DESCRIPTIONS, so the question is handed on as one about the
  // whole design.
  if (pageName === 'home') return { text: '', redirectsTo: 'How is my app designed right now?' }
  const page = getPageId(pageName)
  const { pageExtras, productPage } = yield* designOf(context)
  const { hide, slots } = recordOrEmpty(pageExtras)
  // Only the product page keeps an order and a hidden list of its own. For other pages both stay
  // undefined, which leaves their parts in the order of PART_DESCRIPTIONS.
  const { hidden, order } = page === 'productDetails' ? recordOrEmpty(recordOrEmpty(productPage).productDetails) : {}
  // A part can be hidden through either list, so both are merged before anything is called
  // visible.
  const hiddenIds = [...listOrEmpty(recordOrEmpty(hide)[page]), ...listOrEmpty(hidden)].map(stringOrEmpty)
  const savedOrder = listOrEmpty(order).map(stringOrEmpty)
  // Parts missing from the saved order all get the position after its end, and the stable sort
  // keeps them in their described order. With "reviews, title" saved, reviews gets 0, title 1 and
  // each other part 2. A bare indexOf would give them -1 and put them first.
  const getPosition = (id: string) => (savedOrder.includes(id) ? savedOrder.indexOf(id) : savedOrder.length)
  const parts = Object.entries(getOwn(PART_DESCRIPTIONS, page) ?? {}).toSorted(
    ([one], [other]) => getPosition(one) - getPosition(other),
  )
  // Both sentences of the reply use the same sorted parts: false selects the visible ones, true
  // the hidden ones.
  const formatParts = (isHidden: boolean) =>
    listed(parts.flatMap(([id, description]) => (hiddenIds.includes(id) === isHidden ? description : [])))
  // Each slot of the page holds a list of its own, so the lists are flattened to count sections
  // rather than slots.
  const ownSectionCount = Object.values(recordOrEmpty(recordOrEmpty(slots)[page])).flatMap(listOrEmpty).length
  return {
    text: [
      `The ${pageName} page shows, from the top: ${formatParts(false)}.`,
      ownSectionCount > 0 &&
        `There ${ownSectionCount === 1 ? 'is a section' : `are ${ownSectionCount} sections`} of yours too.`,
      formatParts(true) && `Hidden: ${formatParts(true)}.`,
    ]
      .filter(Boolean)
      .join(' '),
    options: getOwn(PAGE_OPTIONS, page) ?? [`Show me the ${pageName} page`],
  }
}

/**
 * Suggestions by page id. The wishlist and the orders page have no entry here, so describePage
 * offers to show the page instead.
 */
const PAGE_OPTIONS: Readonly<Record<string, readonly string[]>> = {
  productDetails: ['How can the product page look better?', 'Can the product page have another order?'],
  cart: ['How can the cart look better?', 'Turn off the suggestions in the cart'],
  profile: ['How can the profile look better?'],
}

/**
 * Shared by two intents, which both have to deliver the captures in this order. It must stay a
 * function declaration: pagePartIntents refers to it while the module is still loading, before a
 * constant down here would have a value.
 */
async function* setPartVisibility({ captures: [shown, part = '', page = ''], callTool }: IntentContext): Fulfilment {
  // Only the word "show" is captured, so "hide" and "remove" both end up as hidden.
  const hidden = !shown
  const pageId = getPageId(page)
  const id = findPartId(part, getOwn(PAGE_ELEMENTS, pageId) ?? [])
  if (!id) {
    const notHideable = getOwn(NOT_HIDEABLE, pageId) ?? {}
    // The names of parts that must stay go through findPartId as well, so plurals and synonyms
    // also lead to the reason.
    const reason = getOwn(notHideable, findPartId(part, Object.keys(notHideable)) ?? '')
    const suggestedIds = getOwn(PAGE_ELEMENTS, pageId)?.slice(0, 3) ?? []
    return {
      text: reason
        ? `That has to stay: ${reason}.`
        : `I find no “${part}” among what the ${page.toLowerCase()} page can show or hide, such as the ${listed(suggestedIds.map(getPartLabel))}:`,
      options: suggestedIds.map((name) => `Hide the ${getPartLabel(name)} on the ${page} page`),
    }
  }
  // Reached only with an id from PAGE_ELEMENTS of this page, so unknown parts and those that have
  // to stay never get to the tool.
  yield* callTool('set_page_hide', { page: pageId, ids: [id], hidden })
  const place = `on the ${page.toLowerCase()} page`
  return {
    text: `The ${getPartLabel(id)} ${place} ${getPartLabel(id).endsWith('s') ? 'are' : 'is'} ${hidden ? 'hidden' : 'back'}.`,
    updated: `${capitalize(getPartLabel(id))} ${hidden ? 'hidden' : 'shown'}`,
    options: [hidden ? `Show the ${getPartLabel(id)} ${place} again` : `Hide the ${getPartLabel(id)} ${place}`],
  }
}

/**
 * Moves one part by rebuilding the full order of the product page. The pattern captures either
 * "first" or "last", or a direction with a second part, never both.
 */
async function* movePart(context: IntentContext): Fulfilment {
  const [part = '', firstOrLast = '', aboveOrBelow = '', otherPart = ''] = context.captures.map((said) =>
    said.toLowerCase(),
  )
  const order = yield* loadPartOrder(context)
  // Both names are looked up in the loaded order, so that whatever is found also has a position
  // there.
  const [id, otherId] = [part, otherPart].map((name) => findPartId(name, order))
  // Stops for an unknown part, an unknown neighbour, or a part that would be placed next to
  // itself.
  if (!id || (otherPart && !otherId) || id === otherId)
    return { text: `I know no “${id ? otherPart : part}” on the product page that could be moved.` }
  // The part is taken out first, so that the index below counts positions in the list it is
  // inserted into.
  const others = order.filter((one) => one !== id)
  // With title, price, description and reviews, moving reviews above description leaves three
  // others and gives index 2, between price and description; "below" gives 3, the end. For "first"
  // and "last" the next line replaces the result.
  let index = others.indexOf(otherId ?? '') + (aboveOrBelow === 'below' ? 1 : 0)
  if (firstOrLast) index = firstOrLast === 'first' ? 0 : others.length
  yield* context.callTool('set_product_page', {
    target: 'productDetails',
    patch: { order: others.toSpliced(index, 0, id) },
  })
  const where = firstOrLast || `${aboveOrBelow === 'above' ? 'before' : 'after'} the ${getPartLabel(otherId ?? '')}`
  return {
    text: `The ${getPartLabel(id)} ${getPartLabel(id).endsWith('s') ? 'come' : 'comes'} ${where} on the product page.`,
    updated: 'Order of the product page',
  }
}

/** Returns the ids of the product page's parts, from the top. */
async function* loadPartOrder(context: IntentContext) {
  const { productDetails } = recordOrEmpty((yield* designOf(context)).productPage)
  const saved = listOrEmpty(recordOrEmpty(productDetails).order).map(stringOrEmpty)
  // The saved order leads, followed by sections that it lacks. A Set keeps the first occurrence,
  // so saved positions win: "reviews, title" with the built-in "title, price, reviews" becomes
  // "reviews, title, price".
  return [...new Set([...saved, ...(PAGE_SECTIONS.productDetails ?? [])])]
}

/** Other names that merchants use for parts of a page, each with the possible ids of the part. */
const PART_SYNONYMS: Readonly<Record<string, readonly string[]>> = {
  picture: ['images'],
  'product description': ['description'],
  'product picture': ['images'],
  name: ['title'],
  'product name': ['title'],
  star: ['rating'],
  'discount badge': ['saleBadge'],
  brand: ['productMeta'],
  sku: ['productMeta'],
  'article number': ['productMeta'],
  logo: ['brandMark'],
  'search bar': ['search'],
  'wishlist tab': ['quickWishlist', 'moveToWishlist'],
  heart: ['moveToWishlist', 'quickWishlist'],
  suggestion: ['relatedProducts', 'recommended'],
}

/**
 * Labels for ids whose own words would read badly. As findPartId compares names with labels, an
 * entry here also changes which words find the part.
 */
const PART_LABELS: Readonly<Record<string, string>> = {
  images: 'pictures',
  writeReview: 'review button',
  quickActions: 'buttons',
  quickOrders: 'button to the orders',
  quickWishlist: 'button to the wishlist',
  quickContact: 'button to contact you',
  quickReviews: 'button to the reviews',
  productMeta: 'product details',
}

/** Formats a part's id for a sentence: "related products" for "relatedProducts". */
const getPartLabel = (id: string) =>
  getOwn(PART_LABELS, id) ?? id.replace(/\p{Lu}/gu, (letter) => ` ${letter.toLowerCase()}`)

/**
 * Returns the first match in the order of the given ids, not that of the synonyms. The caller's
 * list thus settles ambiguous words: "suggestions" can mean relatedProducts on one page and
 * recommended on another.
 */
function findPartId(partName: string, ids: readonly string[]): string | undefined {
  // The name is made lower case and singular before the lookup, so the keys of PART_SYNONYMS have
  // to be both. "SKUs" becomes "sku" and finds productMeta.
  const name = toSingular(partName.toLowerCase())
  const synonymIds = getOwn(PART_SYNONYMS, name) ?? []
  return ids.find((id) => toSingular(getPartLabel(id)) === name || synonymIds.includes(id))
}

/**
 * Works on the end of the last word only. The result needn't be a real word, since both sides of
 * the comparison are shortened alike.
 */
const toSingular = (words: string) => words.replace(/ies$/, 'y').replace(/s$/, '')
