/*
 * Turns wishes about named products and categories into changes of the home page, and counts what
 * the shop sells. Names are found by cutting a message into phrases and comparing their word stems
 * with the names in the catalog; categories take precedence over products. The generators then add
 * a row, reorder the category section or replace its list of ids, and answer with a question and
 * ready-made requests when no name fits. Reordering and removing both start from the ids that the
 * section shows at present, so they change one part of the list and keep the rest.
 */
import { filterRecords, type JsonRecord, listOrEmpty, numberOr, stringOrEmpty } from '#shared/records'
import { getWordStems } from '../intent-matching'
import {
  capitalize,
  designOf,
  findSectionByType,
  getHomeSections,
  getPositionBelowAnnouncements,
  listed,
  loadSectionSettings,
} from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'
import { findNamedSection, SECTION_CAPTURE, SECTION_KIND_CAPTURE } from './section-names'

/** Intents for products and categories that the merchant names: "a row of candles", "the mugs first". */
export const goodsIntents: Intent[] = [
  {
    examples: ['Add a row of products from one category'],
    requiredPatterns: [/\brow of products from (.+?)[.!]?$/i],
    fulfil: (context) => addRow(context, context.captures[0]),
  },
  {
    examples: ['Put one product before the others', 'Put the category “Candles” first'],
    requiredPatterns: [
      /\bone product before the others\b|\bcategory ["“]?([^"”]{3,30}?)["”]? first\b|^([\p{L} ]{3,40}) category (?:first|on top|(?:at|to) the top)\W*$/iu,
    ],
    fulfil: putFirst,
  },
  {
    examples: ['Show only the categories I choose', 'Show only the products I choose'],
    requiredPatterns: [/\bshow only the (categories|products) (.+?)[.!]?$/i],
    fulfil: showChosenGoods,
  },
  {
    examples: ['Take ceramics out of the categories', 'Remove the lighting from the categories'],
    requiredPatterns: [
      /^(?:hide|remove|take) (?:the |my )?([\p{L} &]+?) (?:from|out of) (?:the |my )?categories[.!]*$/iu,
    ],
    // Puts the kind in front, as showChosenGoods reads the kind first and the words second. "Take
    // ceramics out of the categories" arrives there as "categories" and "ceramics"; that it is a
    // removal shows only in the message itself.
    fulfil: (context) => showChosenGoods({ ...context, captures: ['categories', ...context.captures] }),
  },
  {
    examples: ['Take the espresso cup out of the “Most loved” section', 'Add the fig candle to the bestsellers'],
    requiredPatterns: [
      /^(?:take|remove|add|put) (?:the|my) (?!.*\b(?:prices?|pictures?|heading|title|stars)\b)[\p{L} ]{3,40} (?:out of|from|to|in) the (?:["“][^"”]+["”] section|bestsellers)\W*$/iu,
    ],
    answer: {
      text: 'Which products stand there is chosen in the Designer: press that section on the phone there.',
      options: ['Open Designer'],
    },
  },
  {
    examples: ['Introduce my newest product'],
    requiredPatterns: ['introduce', 'newest product'],
    beside: 'picture|words|few',
    async *fulfil({ callTool }) {
      // Takes the first product of the catalog as the newest, so the reply depends on the order in
      // which the tool returns them.
      const [product] = filterRecords((yield* callTool('get_catalog')).products)
      if (!product) return { text: 'Your shop has no products yet.' }
      const data = { text: { value: `New in our shop: ${product.name}` }, image: { url: product.image } }
      yield* callTool('add_block', { type: 'TextImageBlock', position: 2, data })
      return { text: `${product.name} introduces itself on your home page.`, updated: 'Newest product' }
    },
  },
  {
    examples: ['What do I sell?', 'Which categories do I have?', 'How many products do I have?', 'Do I sell lamps?'],
    requiredPatterns: [
      /^\W*(?:(?:what|(?:which|what|how many) \p{L}+) do (?:i|we) sell|(?:which|what|how many) (?:categories|products) do (?:i|we) have|do (?:i|we) sell (?:any )?\p{L}+)\W*$/iu,
    ],
    async *fulfil({ callTool }) {
      const categories = filterRecords((yield* callTool('get_catalog')).categories)
      // Collects ids in a set, because a product that turns up under several categories must count
      // once.
      const products = new Set<unknown>()
      // Searches each category, as the tool returns only a few products at a time. No category has more than that.
      for (const { name } of categories)
        for (const { id } of filterRecords((yield* callTool('get_catalog', { search: stringOrEmpty(name) })).products))
          products.add(id)
      return products.size > 0
        ? {
            text: `Your shop sells ${products.size} products in ${categories.length} categories: ${formatNames(categories)}.`,
          }
        : { text: 'Your shop has no products yet.' }
    },
  },
]

const formatNames = (records: readonly JsonRecord[]) => listed(records.map(({ name }) => stringOrEmpty(name)))

/** Returns the categories that a message names, or else the products with such a name. */
async function* findNamedGoods(context: IntentContext, text: string) {
  const categories = filterRecords((yield* context.callTool('get_catalog')).categories)
  const phrases = getProductPhrases(text)
  // Keeps the categories in the order of the message, which putFirst relies on to tell the one to
  // move from the one it goes before. Naming a category twice adds it once, since both finds give
  // the same object.
  const named = new Set<JsonRecord>()
  for (const phrase of phrases) {
    const category = categories.find(({ name }) => isProductNamed(stringOrEmpty(name), phrase))
    if (category) named.add(category)
  }
  // Products are searched only if no phrase named a category; otherwise the loop runs over an
  // empty list and calls no tool. The first phrase with fitting products ends the search, and
  // later phrases are not looked at.
  for (const phrase of named.size > 0 ? [] : phrases) {
    const found = filterRecords((yield* context.callTool('get_catalog', { search: toSingular(phrase) })).products)
    // The search may return more than was meant, so the names are checked once more against the
    // whole phrase.
    const products = found.filter(({ name }) => isProductNamed(stringOrEmpty(name), phrase))
    if (products.length > 0) return { categories, named: [], products, title: capitalize(phrase) }
  }
  return { categories, named: [...named], products: [], title: '' }
}

/** Adds a row with the named products or categories to the home page. If the shop has none, asks which to use. */
async function* addRow(context: IntentContext, goods = '', question = 'Of which category?'): Fulfilment {
  const text = !goods || goods === 'one category' ? context.ownWords : goods
  const { categories, named, products, title } = yield* findNamedGoods(context, text)
  const position = yield* getInsertPosition(context)
  // Each row goes to the same position and pushes the earlier ones down. Adding them backwards
  // therefore leaves them in the order of the message: for candles and rugs, rugs go to 2 first,
  // then candles to 2.
  for (const { id, name } of named.toReversed())
    yield* context.callTool('add_block', {
      type: 'CategoryCarousel',
      position,
      data: { title: name, categoryIds: [id] },
    })
  if (named.length > 0) {
    const rows = named.length > 1 ? 'a row each' : 'a row of their own'
    return {
      text: `The products of ${formatNames(named)} have ${rows} on your home page.`,
      updated: `${formatNames(named)} in a row`,
    }
  }
  if (products.length > 0) {
    const data = { title, productIds: products.map(({ id }) => id) }
    yield* context.callTool('add_block', { type: 'HandpickedProducts', position, data })
    // A title that ends in s is treated as a plural: “Mugs” have a place of their own, a “Teapot”
    // has a place of its own.
    const predicate = /s$/.test(title) ? 'have a place of their' : 'has a place of its'
    return { text: `“${title}” ${predicate} own on your home page.`, updated: `${title} on the home page` }
  }
  // Nothing was found, so nothing is added. Each option is worded so that the first intent above
  // recognizes it and reads the category from it.
  const options = categories.slice(0, 4).map(({ name }) => `Add a row of products from ${stringOrEmpty(name)}`)
  return { text: question, options }
}

/** Moves a category to the front of the home page's category section, or before another one in the message. */
async function* putFirst(context: IntentContext): Fulfilment {
  // The pattern has two alternatives with a capture each, so at most one is filled. "One product
  // before the others" fills neither, and the merchant's own words are searched instead.
  const text = context.captures.find(Boolean) || context.ownWords
  const { categories, named } = yield* findNamedGoods(context, text)
  const [category, other] = named
  const grid = yield* findSectionByType(context, 'CategoryGrid')
  // Only a category can move, and only within an existing section. Otherwise the same text goes to
  // addRow, which gives the goods a row or asks.
  if (!category || !grid)
    return yield* addRow(
      context,
      text,
      'The order of your products comes from your shop. On the home page I can give one category a row of its own:',
    )
  // Takes the category out first, so that it can't appear twice. With A, B, C shown, moving C
  // before B leaves A, B, finds index 1 and gives A, C, B. If there is no second category, or it
  // isn't shown, indexOf gives -1, which becomes 0: the front.
  const otherIds = (yield* getShownCategoryIds(context, grid.id, categories)).filter((id) => id !== category.id)
  // Moves the category before another one if the message names two: "put candles before the rugs".
  const index = Math.max(otherIds.indexOf(other?.id), 0)
  yield* context.callTool('update_block', {
    blockId: grid.id,
    data: { categoryIds: otherIds.toSpliced(index, 0, category.id) },
  })
  return {
    text: `${stringOrEmpty(category.name)} ${index > 0 ? `stands before ${stringOrEmpty(other?.name)}` : 'comes first'} among the categories of your home page now.`,
    updated: 'Order of the categories',
  }
}

async function* showChosenGoods(context: IntentContext): Fulfilment {
  const [kind = '', words = ''] = context.captures
  const isProducts = kind.toLowerCase() === 'products'
  const goods = filterRecords((yield* context.callTool('get_catalog'))[isProducts ? 'products' : 'categories'])
  const stems = getWordStems(/that I choose/i.test(words) ? context.ownWords : words)
  // Matches single words, so that "tea and coffee" finds the categories Tea and Coffee beans.
  const chosen = goods.filter(({ name }) => getWordStems(stringOrEmpty(name)).some((stem) => stems.includes(stem)))
  if (chosen.length === 0) {
    // Offers up to four names in pairs: Tea, Mugs, Rugs, Lamps give "Tea and Mugs" and "Rugs and
    // Lamps" as two requests.
    const names = goods.slice(0, 4).map(({ name }) => stringOrEmpty(name))
    return {
      text: `Which ones? There are ${listed(names)}, for example.`,
      options: [names.slice(0, 2), names.slice(2)].map((pair) => `Show only the ${kind} ${pair.join(' and ')}`),
      completes: `Show only the ${kind} …`,
    }
  }
  const [type, key] = isProducts ? ['ProductGrid', 'productIds'] : ['CategoryGrid', 'categoryIds']
  const section = yield* findSectionByType(context, type)
  const ids = chosen.map(({ id }) => id)
  // Removes the named categories and keeps the others: "hide ceramics".
  const isRemoval = !isProducts && section && REMOVAL_PATTERN.test(context.ownWords)
  // A removal filters what is shown now, so 1, 2, 3 without 2 leaves 1, 3. A choice replaces the
  // list altogether.
  const newIds = isRemoval
    ? (yield* getShownCategoryIds(context, section.id, goods)).filter((id) => !ids.includes(id))
    : ids
  // An empty list must not be saved: getShownCategoryIds reads it as "nothing chosen" and falls
  // back to the first categories of the shop.
  if (newIds.length === 0) return { text: 'No category would be left then, so nothing was changed.' }
  // Also makes the section visible, since a choice in a hidden one would change nothing on the
  // page.
  if (section) yield* context.callTool('update_block', { blockId: section.id, visible: true, data: { [key]: newIds } })
  else yield* context.callTool('add_block', { type, position: 2, data: { [key]: newIds } })
  return isRemoval
    ? {
        text: `The categories of your home page do without ${formatNames(chosen)}.`,
        updated: `Without ${formatNames(chosen)}`,
      }
    : { text: `Your home page shows the ${kind} that you chose.`, updated: `Chosen ${kind}` }
}
/**
 * Applied to the merchant's whole message, because the captured names no longer contain the verb.
 */
const REMOVAL_PATTERN = /\b(?:hide|remove|delete|take|leave|without|except|not|don'?t|shouldn'?t)\b/i

async function* getShownCategoryIds(context: IntentContext, gridId: string, categories: readonly JsonRecord[]) {
  const { categoryIds, limit } = yield* loadSectionSettings(context, gridId)
  const chosen = listOrEmpty(categoryIds)
  // Without a chosen list, the section counts as showing the first categories of the catalog, up
  // to its limit or 8. Writing such a list back fixes these categories as the choice.
  return chosen.length > 0 ? chosen : categories.slice(0, numberOr(limit, 8)).map(({ id }) => id)
}

const FIRST_POSITION_PATTERN = /\b(?:first|top|front|start)\b/i
/** Matches a position next to another section: "a row with lamps under the banner". */
const NEIGHBOUR_PATTERN = new RegExp(
  `\\b(?:(above)|under|below|after) (?:the |my |our )?${SECTION_CAPTURE}(?!\\p{L})`,
  'iu',
)

async function* getInsertPosition(context: IntentContext) {
  const sections = getHomeSections(yield* designOf(context))
  const [, above, neighbour] = NEIGHBOUR_PATTERN.exec(context.ownWords) ?? []
  // Without a neighbour the row goes to index 2, or right below the announcements if the message
  // asks for the top.
  if (!neighbour) return FIRST_POSITION_PATTERN.test(context.ownWords) ? getPositionBelowAnnouncements(sections) : 2
  const { section } = yield* findNamedSection(context, neighbour)
  // With the banner at index 1, "above the banner" gives 1 and "under the banner" gives 2.
  return sections.findIndex(({ id }) => id === section.id) + (above ? 0 : 1)
}

/** Returns the singular of a word: "lamp" for "lamps". */
export const toSingular = (goods: string) => goods.replace(/(?<=\w{3})(?:(?<=ss|sh|ch|x)es|s)$/, '')

/** Whether a phrase means the product or category with this name. The last word decides: "tea towels" are not tea. */
export function isProductNamed(name: string, phrase: string): boolean {
  const [nameStems, phraseStems] = [getWordStems(name), getWordStems(phrase)]
  // A phrase without any stems names nothing. "Towels" and "tea towels" both mean “Tea towels”,
  // but "blue towels" doesn't: it has as many words as the name, and "blue" is not among them.
  const lastStem = phraseStems.at(-1)
  if (lastStem === undefined || !nameStems.includes(lastStem)) return false
  // A phrase may describe the product in more words than its name: "the striped tea towels" are the “Tea towels”.
  return phraseStems.length > nameStems.length || phraseStems.every((stem) => nameStems.includes(stem))
}

/** Returns phrases that may name products: consecutive words that are neither about the page nor about the change. */
const getProductPhrases = (message: string): string[] =>
  (message.toLowerCase().match(/[\p{L}'-]+|[,.;:!?]/gu) ?? [])
    .map((word) => (getWordStems(word).length === 0 || IGNORED_WORD_PATTERN.test(word) ? '|' : word))
    .join(' ')
    .split('|')
    .map((phrase) => phrase.trim())
    .filter((phrase) => phrase && !new RegExp(`^${SECTION_KIND_CAPTURE}$`, 'i').test(phrase))

/**
 * These words become separators between phrases, so "mugs before candles" yields "mugs" and
 * "candles". The pattern compares whole words and only lower case, as the message is lowered
 * beforehand.
 */
const IGNORED_WORD_PATTERN =
  /^(?:yes|no|not|but|or|all|every|ones?|before|after|above|below|under|first|top|front|start|last|end|show|move|see|only|own|another|sections?|rows?|home|pages?|homepage|products?|things?|categor(?:y|ies)|more|new|people|customers?|because|sells?|best|most|big|somewhere)$/
