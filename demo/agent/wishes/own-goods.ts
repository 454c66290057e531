import { type JsonRecord, recordsIn, textOr } from '#shared/records'
import { isCalled, oneOf } from './goods'
import type { Asked, Fulfilment, Reply, Wish } from './wish'

const I = '(?:do|does|did) (?:i|we|my shop|our shop|my store)'
const SELL = '(?:sell|stock|offer|carry)'
/** A pattern that begins like this gives way to questions that are better known: "how many downloads do I have?" */
const MAYBE = '(?:^\\W*)'
const IN_SHOP = '(?: (?:in (?:the|my|our) (?:shop|store|app)|right now|at the moment|now))?\\W*$'
/** "Do I have to pay" asks for nothing to buy, and neither does "which tabs do I have". */
const NOT_SOLD =
  'in|on|at|for|with|to|yet|access|payments?|methods?|downloads?|followers?|recipients?|integrations?|search|periods?|shades?|letters?|lettering|stars|wishes|months?|years?|programs?|rent|permission|testers?|templates?|examples?|customers?|visitors?|orders?|sales|users?|people|updates?|changes?|builds?|versions?|backups?|notifications?|e-?mails?|subscribers?|subscriptions?|certificates?|keys?|accounts?|devices?|colou?rs?|fonts?|tabs?|pages?|sections?|banners?|announcements?|reviews?|questions?|badges?|pictures?|photos?|icons?|languages?|options?|choices?|plans?|trials?|credits?|messages?|files?|designs?|themes?|offers?|discounts?|coupons?|prices?|costs?|fees?|tax(?:es)?|shipping|delivery|money|time|problems?|errors?|online|products?|things?|categor(?:y|ies)|collections?'
const NO_GOODS = `(?!(?:to|an?|any|some|it|this|that|the|my|more|other|anything|something|enough|apps?|stores?|shops?)\\b|[^?]*\\b(?:${NOT_SOLD})\\b)`
const GOODS = `${NO_GOODS}([\\p{L}' &-]{3,30}?)`
const AMOUNT = '(?:[€$£] ?)?(\\d+(?:[.,]\\d+)?)(?: ?(?:€|\\$|£|euros?|dollars?|pounds?|bucks|quid|eur|usd|gbp))?'
const MOST_NAMED = 6

/** What merchants ask about the things that their shop sells. What it has in stock, and what sells best, no tool tells. */
export const ownGoodsWishes: Wish[] = [
  {
    like: ['What do I sell?', 'Which categories do I have?', 'How many categories do I have?'],
    hears: [
      /^\W*(?:what (?:do (?:i|we) sell|does my (?:shop|store) sell|kind of (?:things|products) do (?:i|we) sell)|(?:which|what|how many) (?:product )?(?:categories|collections) (?:do (?:i|we) have|are there))(?: again| exactly)?\W*$/i,
    ],
    async *fulfil({ use }) {
      const names = recordsIn((yield* use('get_catalog')).categories).map(({ name }) => textOr(name))
      return names.length > 0
        ? {
            text: `Your shop has ${names.length} categories: ${listed(names)}.`,
            options: ['How many products do I have?'],
          }
        : { text: 'Your shop has no categories yet.' }
    },
  },
  {
    like: ['How many products do I have?', 'How many products are there?'],
    hears: [
      /^\W*how many (?:different )?(?:products|things|items|articles) (?:do (?:i|we) (?:have|sell)|are there)(?: in (?:my|the) (?:shop|store|app))?(?: in total)?\W*$/i,
    ],
    async *fulfil(asked) {
      return { text: `Your shop sells ${(yield* allProducts(asked)).length} products, and your app has them all.` }
    },
  },
  {
    like: ['Which plants do I sell?', 'Do I sell lamps?'],
    hears: [
      new RegExp(
        `^\\W*(?:(?:which|what|how many) ${GOODS} ${I} ${SELL}|${I} ${SELL} (?:any |some )?${GOODS})${IN_SHOP}`,
        'iu',
      ),
    ],
    fulfil: tellGoods,
  },
  {
    like: ['How many mugs do I have?', 'Do we have tea towels?'],
    hears: [
      new RegExp(
        `${MAYBE}(?:(?:which|what|how many) ${GOODS} ${I} have|${I} have (?:any |some )?${GOODS})${IN_SHOP}`,
        'iu',
      ),
    ],
    fulfil: tellGoods,
  },
  {
    like: ['Which is my cheapest product?', 'What is the most expensive thing I sell?', 'What is my newest product?'],
    hears: [
      /^\W*(?:and )?(?:(?:what|which)(?:'s| is| are| one is| product is| of (?:them|these) is)?|show me) (?:my |our |the )?(?:(cheapest|least expensive)|(dearest|priciest|most expensive)|(?:newest|latest)(?= (?:product|thing|item)))(?: (?:one|product|thing|item)s?)?(?: (?:i|we) (?:sell|have)| in (?:my|the) (?:shop|store)| of (?:them|all))?\W*$/i,
    ],
    async *fulfil(asked) {
      const [isCheapest, isDearest] = asked.said
      if (!isCheapest && !isDearest) {
        const [newest] = recordsIn((yield* asked.use('get_catalog')).products)
        return newest
          ? { text: `The newest is ${withPrice(newest)}.`, options: ['Introduce my newest product'] }
          : NOTHING_YET
      }
      const products = (yield* allProducts(asked)).toSorted((one, other) => priceOf(one) - priceOf(other))
      const found = isCheapest ? products[0] : products.at(-1)
      if (!found) return NOTHING_YET
      const same = products.filter((product) => priceOf(product) === priceOf(found))
      return {
        text: `Of all that you sell, ${listed(same.map(quoted))} cost${same.length > 1 ? '' : 's'} the ${isCheapest ? 'least' : 'most'}: ${costOf(found)}.`,
        options: ['Let shoppers browse my products by price'],
      }
    },
  },
  {
    like: ['Do I have anything under 20?', 'Which products cost more than 100?', 'Is there anything below €10?'],
    hears: [
      new RegExp(
        `^\\W*(?:and )?(?:${I} (?:${SELL}|have)|(?:is|are) there|(?:which|what|how many)(?: of (?:them|my products))?|what (?:do (?:i|we)) (?:have|sell)) ?(?:anything|something|things?|products?|items?|any)?(?: (?:do (?:i|we) (?:have|sell)|that|is|are|costs?|for))* (?:(under|below|less than|cheaper than|up to)|over|above|more than|dearer than) ${AMOUNT}${IN_SHOP}`,
        'i',
      ),
    ],
    async *fulfil(asked) {
      const [isBelow, said = ''] = asked.said
      const limit = Number(said.replace(',', '.'))
      const found = (yield* allProducts(asked)).filter((product) =>
        isBelow ? priceOf(product) < limit : priceOf(product) > limit,
      )
      const range = `${isBelow ? 'under' : 'over'} ${said}`
      return found.length > 0
        ? {
            text: `${found.length} of your products cost${found.length === 1 ? 's' : ''} ${range}: ${named(found)}.`,
            options: ['Let shoppers browse my products by price'],
          }
        : { text: `Nothing in your shop costs ${range}.` }
    },
  },
  {
    like: ['How much is the oak stool?', 'What is the price of the fig candle?'],
    hears: [
      new RegExp(
        `^\\W*(?:how much (?:is|are)|what (?:is|are) the prices? of|(?:how much|what) (?:do|does)(?=.* cost\\W*$)) (?:the|my|our) (?!prices?\\b)${NO_GOODS}(\\S+ [\\p{L}&, ]{3,30}?|\\p{L}{3,}s)(?: cost)?\\W*$`,
        'iu',
      ),
    ],
    fulfil: tellGoods,
  },
]

const NOTHING_YET: Reply = { text: 'Your shop has no products yet.' }

/** The products with that name, or a whole category. */
async function* tellGoods(asked: Asked): Fulfilment {
  const said = asked.said.find(Boolean) ?? ''
  const { categories, products } = yield* asked.use('get_catalog', { search: oneOf(said) })
  const category = recordsIn(categories).find(({ name }) => isCalled(textOr(name), said))
  const isOne = /\S \S/.test(said)
  if (category && !isOne) {
    const name = textOr(category.name)
    const all = recordsIn((yield* asked.use('get_catalog', { search: name })).products)
    return { text: `In ${name} you sell ${named(all)}.`, options: [`Add a row of products from ${name}`] }
  }
  const found = recordsIn(products).filter(({ name }) => isCalled(textOr(name), said))
  const [first] = found
  if (!first) return { text: `I find nothing called “${said}” in your shop.`, options: ['What do I sell?'] }
  return isOne && found.length === 1
    ? { text: `${quoted(first)} costs ${costOf(first)}.` }
    : { text: `You sell ${named(found)}.`, options: [`Add a row of products from ${said}`] }
}

/** The tool shows a few products at a time, and each category has no more than these. */
async function* allProducts({ use }: Asked) {
  const all = new Map<string, JsonRecord>()
  for (const { name } of recordsIn((yield* use('get_catalog')).categories)) {
    const { products } = yield* use('get_catalog', { search: textOr(name) })
    for (const product of recordsIn(products)) all.set(textOr(product.id), product)
  }
  return [...all.values()]
}

const priceOf = ({ price }: JsonRecord) => Number(price)
const costOf = ({ price }: JsonRecord) => textOr(price).replace(/\.00$/, '')
const quoted = ({ name }: JsonRecord) => `“${textOr(name)}”`
const withPrice = (product: JsonRecord) => `${quoted(product)} for ${costOf(product)}`
const listed = (names: readonly string[]) => new Intl.ListFormat('en').format(names)
const named = (products: readonly JsonRecord[]) =>
  listed([
    ...products.slice(0, MOST_NAMED).map(withPrice),
    ...(products.length > MOST_NAMED ? [`${products.length - MOST_NAMED} more`] : []),
  ])
