import { type JsonRecord, listOr, numberOr, recordsIn, textOr } from '#shared/records'
import { stemsIn } from '../hearing'
import { capital, dataOf, designOf, homeSections, type Section, sectionOf, topOf } from './design'
import { absent, isSame, KIND, SECTION, sectionNamed } from './section-names'
import type { Asked, Fulfilment, Reply, Wish } from './wish'

/** "Remove the prices from the “Most loved” section" names no product. */
const NO_PRODUCT =
  '(?:\\p{L}+ )?(?:prices?|names?|titles?|headings?|headlines?|stars?|ratings?|hearts?|pictures?|photos?|images?|background|arrows?|buttons?|badges?|text|words?|lines?|links?|icons?|colou?rs?|frames?|borders?|shadows?|corners|view all|section|row|products|reviews?|questions?|banner|countdown)\\b'
const NOTHING_NAMED: Reply = { text: 'Of which category?' }

/** "And now the baby category first, in the little round pictures". */
const CATEGORY_FIRST =
  /^\W*(?:(?:and|now|no|but|then|so|please|can|could|you|i want|put|move|show|bring|make)\W+)*(?:the |my |our )?(?:category ["“]?([\p{L}& ]{3,30}?)["”]?|(?!(?:first|second|third|last|each|every|one|a)\b)["“]?([\p{L}& ]{3,30}?)["”]? category) (?:(?:should|must|to|be|come|comes|stand|at|the|very) )*(?:first|top|front)(?: one)?(?:,? (?:in|of|on|among) (?:the|my) [^.;?!]*)?(?: please| then)*\W*$/iu

/** Sections of what the merchant names among the things they sell: "a section for candles", "the mugs first". */
export const goodsWishes: Wish[] = [
  {
    like: ['Add a row of products from one category'],
    hears: [/\brow of products from (.+?)[.!]?$/i],
    fulfil: (asked) => placeGoods(asked, NOTHING_NAMED),
  },
  {
    like: ['Put one product before the others'],
    hears: ['one product before the others'],
    fulfil: (asked) =>
      placeGoods(asked, {
        text: 'The order of your products comes from your shop. On the home page I can give one category a row of its own:',
      }),
  },
  {
    like: ['Put the category “Candles” first', 'The candles category should be the first one'],
    hears: [CATEGORY_FIRST],
    async *fulfil(asked) {
      const said = asked.said.find(Boolean) ?? ''
      const categories = recordsIn((yield* asked.use('get_catalog')).categories)
      const category = categories.find(({ name }) => isCalled(textOr(name), said))
      return category ? yield* putBefore(asked, categories, category) : noCategory(said)
    },
  },
  {
    like: ['Show lamps in place of the “Just arrived” section'],
    hears: [new RegExp(`^show (.+?) in place of (?:the )?${SECTION}`, 'i')],
    fulfil: replaceSection,
  },
  {
    like: ['Take the category “Lighting” off'],
    hears: [/\btake the category ["“]([^"”]{2,60})["”] off\b/i],
    fulfil: takeOff,
  },
  {
    like: ['Take the espresso cup out of the “Most loved” section', 'Add the fig candle to the “Most loved” section'],
    hears: [
      new RegExp(
        `^\\W*(?:please |can you |could you |also )*(?:(take|remove|delete|hide)|add|put) (?:the|my|our) (?!${NO_PRODUCT})([^"“”]{3,40}?) (?:out of|off|from|to|in|into) (?:the )?(["“][^"”]{2,60}["”]|bestsellers)(?: section)?\\W*$`,
        'i',
      ),
    ],
    fulfil: pickProduct,
  },
  {
    like: ['Introduce my newest product'],
    hears: ['introduce', 'newest product'],
    beside: 'picture|words|few',
    async *fulfil(asked) {
      const [product] = recordsIn((yield* asked.use('get_catalog')).products)
      return product
        ? yield* introduce(asked, product, 'New in our shop: ')
        : { text: 'Your shop has no products yet.' }
    },
  },
]

/** Some sections show the products that were picked for them. The others choose by themselves. */
async function* pickProduct(asked: Asked): Fulfilment {
  const [takesOff, said = '', name = ''] = asked.said
  const { section, called } = yield* sectionNamed(asked, name)
  const picked = listOr((yield* dataOf(asked, section.id)).productIds).map(String)
  if (picked.length === 0)
    return {
      text: `${capital(called)} chooses its products by itself.`,
      options: ['Pick four products for my home page'],
    }
  const { products } = yield* asked.use('get_catalog', { search: said })
  const product = recordsIn(products).find((one) => isCalled(textOr(one.name), said))
  if (!product) return { text: `I find no product called “${said}” in your shop.`, options: ['What do I sell?'] }
  const title = `“${textOr(product.name)}”`
  const others = picked.filter((id) => id !== String(product.id))
  const isThere = others.length < picked.length
  if (isThere !== Boolean(takesOff))
    return { text: `${title} ${isThere ? `stands in ${called} already` : `does not stand in ${called}`}.`, isSo: true }
  if (takesOff && others.length === 0)
    return { text: `Nothing else stands in ${called}. Shall I hide it?`, yes: `Hide the ${called} section` }
  yield* asked.use('update_block', {
    blockId: section.id,
    data: { productIds: takesOff ? others : [...others, String(product.id)] },
  })
  return {
    text: takesOff ? `${title} is gone from ${called}.` : `${title} stands in ${called} now.`,
    updated: `Products in ${called}`,
  }
}

/** The home page then shows those that are left, in their order. */
async function* takeOff(asked: Asked): Fulfilment {
  const grid = yield* sectionOf(asked, 'CategoryGrid')
  if (!grid) return absent('categories')
  const categories = recordsIn((yield* asked.use('get_catalog')).categories)
  const category = categories.find(({ name }) => isSame(textOr(name), asked.said[0] ?? ''))
  const shown = yield* categoriesShown(asked, grid.id, categories)
  const left = shown.filter((id) => id !== category?.id)
  const name = textOr(category?.name) || asked.said[0]
  if (left.length === shown.length || left.length === 0)
    return { text: `${name} does not stand among the categories of your home page.`, isSo: true }
  yield* asked.use('update_block', { blockId: grid.id, data: { categoryIds: left } })
  return {
    text: `${name} is gone from the categories of your home page. Shoppers still find it in the tab with all of them.`,
    updated: `Without ${name}`,
  }
}

async function* categoriesShown(asked: Asked, gridId: string, categories: readonly JsonRecord[]) {
  const { categoryIds, limit } = yield* dataOf(asked, gridId)
  const chosen = listOr(categoryIds)
  return chosen.length > 0 ? chosen : categories.slice(0, numberOr(limit, 8)).map(({ id }) => id)
}

const FIRST = /\b(?:first|top|front|before|above|beginning|start|once)\b/i

/** “Better coffee, same kitchen” is a banner, and no coffee. */
const SHOWS_GOODS = /Product|Category|PriceBand/

/** "Put cushions first" asks for no row of them. */
const ALONE_FIRST =
  /^\W*(?:(?:please|can you|could you|and)\W+)*(?:put|move|show|list) (?!.*\b(?:row|section|products?)\b).* first\W*$/i

/** "The toys first and not the boots". */
const NOT_THESE =
  /(?<=\S),? (?:(?:and|but) )?not (?:the |my |our |any )?\p{L}+(?: (?:&|and) \p{L}+)?(?=[\s.!]*$|[,.;] )/iu

/** Gives what was named a place on the home page; asks back where the shop has nothing of that name. */
async function* placeGoods(asked: Asked, question: Reply, at?: number): Fulfilment {
  const [words = ''] = asked.said
  const named = (words && words !== 'one category' ? words : asked.ownWords).replace(NOT_THESE, '')
  const categories = recordsIn((yield* asked.use('get_catalog')).categories)
  const sections = homeSections(yield* designOf(asked))
  const position = at ?? (yield* placeFor(asked, sections))
  const said = [...goodsIn(named.replace(BEFORE_GOODS, '').replace(REASON, '')), ...goodsIn(named)]
  const phrases = [...new Set([...said, ...said.map((phrase) => phrase.replace(HOLDERS, ''))])]
  const quoted = /["“]([^"”]{3,40})["”]/.exec(asked.ownWords)?.[1]
  const where = position === topOf(sections) ? 'at the top of your home page' : 'on your home page'
  const several = said.length > 1 ? yield* productsCalled(asked, [...new Set(said)]) : []
  if (several.length > 1) {
    const title = capital(quoted ?? 'Picked for you')
    const data = { title, productIds: several.map(({ id }) => id) }
    yield* asked.use('add_block', { type: 'HandpickedProducts', position, data })
    const names = new Intl.ListFormat('en').format(several.map(({ name }) => textOr(name)))
    return { text: `${names} stand under “${title}” ${where}.`, updated: title }
  }
  const called = (phrase: string): JsonRecord[] => categories.filter(({ name }) => isCalled(textOr(name), phrase))
  const wantsRow = WANTS_ROW.test(asked.ownWords)
  const isBefore = BEFORE_OTHERS.test(asked.ownWords) && !BESIDE.test(asked.ownWords) && !wantsRow
  // "Move the lamps before the ceramics": the order is that of the words.
  const inOrder = isBefore ? phrases.toSorted((one, next) => named.indexOf(one) - named.indexOf(next)) : phrases
  const wanted = [...new Set(inOrder.flatMap((phrase) => called(phrase).slice(0, 1)))]
  const [category, other] = wanted
  // "Put tea first" goes on with the categories.
  const grid = sections.find(({ type }) => type === 'CategoryGrid')?.title
  const spokenOf = `${asked.before} ${asked.ownWords}`
  const isOrder =
    !wantsRow && (isBefore || /\bcategories\b/i.test(spokenOf) || (grid && spokenOf.includes(`“${grid}”`)))
  const [first = ''] = inOrder
  if (category && isBefore && !other && !isCalled(textOr(category.name), first)) return noCategory(first)
  if (category && isOrder) return yield* putBefore(asked, categories, category, other)
  // “Fresh beans” are there already, only too far down.
  const [there] = FIRST.test(asked.ownWords)
    ? phrases.flatMap((phrase) =>
        sections.filter((one) => one.visible && SHOWS_GOODS.test(one.type) && isCalled(one.title, phrase)),
      )
    : []
  if (there) return { text: '', comesTo: `Move the “${there.title}” section to the top` }
  if (category && ALONE_FIRST.test(asked.ownWords)) return yield* putBefore(asked, categories, category)
  if (category) {
    for (const { id, name } of wanted.toReversed()) {
      const data = { title: capital(quoted ?? textOr(name)), categoryIds: [id] }
      yield* asked.use('add_block', { type: 'CategoryCarousel', position, data })
    }
    const names = new Intl.ListFormat('en').format(wanted.map(({ name }) => textOr(name)))
    return {
      text: `The products of ${names} have ${other ? 'a row each' : 'a row of their own'} ${where}.`,
      updated: `${names} in ${other ? 'rows' : 'a row'}`,
    }
  }
  for (const phrase of phrases) {
    const { products } = yield* asked.use('get_catalog', { search: oneOf(phrase) })
    const found = recordsIn(products).filter(({ name }) => isCalled(textOr(name), phrase))
    const [first] = found
    if (!first) continue
    if (found.length === 1) return yield* introduce(asked, first)
    const title = capital(phrase)
    const data = { title, productIds: found.map(({ id }) => id) }
    yield* asked.use('add_block', { type: 'HandpickedProducts', position, data })
    const has = /s$/.test(title) ? 'have a place of their' : 'has a place of its'
    return { text: `“${title}” ${has} own ${where}.`, updated: `${title} on the home page` }
  }
  const rows = categories.slice(0, 4).map(({ name }) => `Add a row of products from ${textOr(name)}`)
  // "A colection page for rugs" looked for rugs.
  const [sought = phrases[0]] = goodsIn(AFTER_FOR.exec(named)?.[1] ?? '')
  const missed = quoted ?? (FOR.test(named) || question === NOTHING_NAMED ? sought : undefined)
  if (!missed) return { ...question, options: rows }
  if (SERVICE.test(missed))
    return {
      text: 'It has no section of its own. A few words about it on your home page can lead people there.',
      options: ['Add a text to the home page', 'Let the banner say something else'],
    }
  return {
    text: `I found nothing called “${missed}” in your shop. Shall it be a category, a few words or a picture instead?`,
    options: [...rows.slice(0, 2), 'Add a text below the banner', 'Add a picture of ours'],
  }
}

/** What a shop does for its customers is found among no products. */
const SERVICE =
  /^(?:subscri(?:be|ption)s?|sign[- ]?up|newsletters?|memberships?|loyalty(?: \w+)?|workshops?|courses?|class(?:es)?|events?)$/i

const noCategory = (said: string): Reply => ({
  text: `Your shop has no category “${said}”, so nothing was changed.`,
  options: ['Where are my products?'],
})

/** The goods stand where the section did, which is only hidden. */
async function* replaceSection(asked: Asked): Fulfilment {
  const [goods = '', said = ''] = asked.said
  const { section, called, all } = yield* sectionNamed(asked, said)
  const reply = yield* placeGoods({ ...asked, said: [goods], ownWords: goods }, NOTHING_NAMED, all.indexOf(section))
  // "Fresh from the loom" is nothing to buy, but another heading.
  if (!reply.updated) return { text: '', comesTo: `Change the text “${section.title}” to “${capital(goods)}”` }
  yield* asked.use('update_block', { blockId: section.id, visible: false })
  return { ...reply, text: `${reply.text} ${capital(called)} ${/s$/.test(called) ? 'are' : 'is'} hidden.` }
}

/** "The morning mug and the fig candle": one product for each, where it has a name of its own. */
async function* productsCalled(asked: Asked, phrases: readonly string[]) {
  const named: JsonRecord[] = []
  for (const phrase of phrases.filter((one) => /\S \S/.test(one))) {
    const { products } = yield* asked.use('get_catalog', { search: phrase })
    const stems = stemsIn(phrase)
    const found = recordsIn(products).filter(({ name }) => stems.every((stem) => stemsIn(textOr(name)).includes(stem)))
    if (found.length === 1 && found[0] && !named.some(({ id }) => id === found[0]?.id)) named.push(found[0])
  }
  return named
}

/** "A row with lamps under the banner". */
const BESIDE = new RegExp(`\\b(?:(above)|under|below|after) (?:the |my |our )?${SECTION}(?!\\p{L})`, 'iu')

/** "A row with lamps under just arrived". */
const BESIDE_TITLE = /\b(?:(above|before)|under|below|after) (?:the |my |our )?["“]?([^"“”,.;]{3,40}?)["”]?[\s.!?]*$/i

async function* placeFor(asked: Asked, all: readonly Section[]) {
  const [, above, beside] = BESIDE.exec(asked.ownWords) ?? []
  if (beside) {
    const { section } = yield* sectionNamed(asked, beside)
    return all.findIndex(({ id }) => id === section.id) + (above ? 0 : 1)
  }
  const [, over, title = ''] = BESIDE_TITLE.exec(asked.ownWords) ?? []
  const at = title ? all.findIndex((section) => isSame(section.title, title)) : -1
  if (at !== -1) return at + (over ? 0 : 1)
  return FIRST.test(asked.ownWords) ? topOf(all) : 2
}

const BEFORE_OTHERS = /\b(?:before|above|over|ahead of|then)\b/i

/** "Yes, a row of candles then" wants no other order of the categories, whatever was spoken of before. */
const WANTS_ROW = /\b(?:an?|one|own|new) (?:\p{L}+ )?(?:row|section|shelf)\b|\b(?:themselves|their prices?)\b/iu

/** "Put candles before the rugs": the home page shows the categories in the order that it is given. */
async function* putBefore(
  asked: Asked,
  categories: readonly JsonRecord[],
  category: JsonRecord,
  other?: JsonRecord,
): Fulfilment {
  const grid = yield* sectionOf(asked, 'CategoryGrid')
  if (!grid) return absent('categories')
  const others = (yield* categoriesShown(asked, grid.id, categories)).filter((id) => id !== category.id)
  const at = Math.max(others.indexOf(other?.id), 0)
  yield* asked.use('update_block', { blockId: grid.id, data: { categoryIds: others.toSpliced(at, 0, category.id) } })
  return {
    text: `${textOr(category.name)} ${at > 0 ? `stands before ${textOr(other?.name)}` : 'comes first'} among the categories of your home page now.`,
    updated: 'Order of the categories',
  }
}

/** A picture with a few words. */
async function* introduce({ use }: Asked, { name, image }: JsonRecord, before = ''): Fulfilment {
  const data = { text: { value: `${before}${name}` }, image: { url: image } }
  yield* use('add_block', { type: 'TextImageBlock', position: 2, data })
  return { text: `${name} introduces itself on your home page.`, updated: before ? 'Newest product' : textOr(name) }
}

/** "Lamps" are each called lamp. */
export const oneOf = (goods: string) => goods.replace(/(?<=\w{3})(?:(?<=ss|sh|ch|x)es|s)$/, '')

/** "Tea towels" are no tea: what a thing is stands in its last word. */
export function isCalled(name: string, phrase: string): boolean {
  const [known, said] = [stemsIn(name), stemsIn(phrase)]
  const last = said.at(-1)
  return (
    last !== undefined &&
    known.includes(last) &&
    (said.every((stem) => known.includes(stem)) || said.length > known.length)
  )
}

/** What may be something to buy: words in a row that speak neither of the page nor of what shall happen. */
function goodsIn(message: string): string[] {
  const words = message.toLowerCase().match(/[\p{L}'-]+|[,.;:!?]/gu) ?? []
  const phrases: string[][] = [[]]
  for (const word of words) {
    if (stemsIn(word).length === 0 || NO_GOODS.test(word)) phrases.push([])
    else phrases.at(-1)?.push(word)
  }
  return phrases
    .filter(({ length }) => length > 0 && length < 4)
    .map((phrase) => phrase.join(' '))
    .filter((phrase) => !new RegExp(`^${KIND}$`, 'i').test(phrase))
}

/** "My daughter says I need an app, could you show the cheese boards first, because they sell best". */
const BEFORE_GOODS = /^.*\b(?:put|show|add|feature|highlight|push|want|have|make|see|find)\b/i
const REASON = /\b(?:because|cause|since|as|so that|that'?s|it'?s|they)\b.*$/i
/** "Gift boxes" are gifts. */
const HOLDERS = / (?:box|set|pack|basket|hamper|idea)(?:e?s)?$/
const AFTER_FOR = /\b(?:for|with|of|about) (.+)$/i
const FOR = /\b(?:for|with|of|just|only|about)\b/i
const NO_GOODS =
  /^(?:yes|no|but|or|if|all|every|ones?|about|called|named|sections?|rows?|parts?|blocks?|places?|lines?|strips?|corners?|shel(?:f|ves)|spots?|home|pages?|homepage|front|first|last|top|bottom|up|down|before|after|above|below|under|beneath|beside|beginning|start|end|show|only|own|separate|together|second|third|another|products?|things?|stuff|items?|categor(?:y|ies)|collections?|pictures?|photos?|images?|come|comes|sell|sells|selling|best|most|more|new|feature|highlight|push|sort|move|order|people|customers?|everybody|see|who|what|why|where|which|because|cause|since|that's|always|never|not|don't|other|others|rest|everything|special|small|big|nice|able|right|think|know|somewhere|app|also|too|themselves|itself|prices?)$/
