import { own } from '#shared/records'
import { partIn, readSentence, withUsualNames } from '../learning/traits'
import type { Reply } from '../wishes/wish'
import { BESIDE, type Earlier, NOT_THE_OLD, TAKES_AWAY } from './earlier'
import { isHeard } from './other-words'

const SAME = /\bsame\b/i
/** On a card they are those of products. */
const NAMES = /\bthe names\b/i
const SAME_COLOUR = /\b(?:in )?(?:the )?(?:same|that|this) colou?r\b|\b(?:to )?match(?:ing)?\b/i
/** "And the same at the bottom" after the header has its colour. */
const AT_THE_END = /\b(?:(?:at|on|for) )?the (top|bottom)\b(?! bar)/i
const AT_OTHER_END = {
  'header bottom': 'the tab bar',
  'tab bar top': 'the header',
  'hearts on the cards top': 'the heart in the header',
  'hearts on the cards bottom': 'the wishlist tab',
}
/** "Bigger logo, same banner". */
const STAYS = /^\W*(?:and |but |the )*same (?!for|with|on|in|at|to|again|thing)/i

/** "And the throws as well" after a row of cushions, or after the pictures of cushions became larger. */
export function moreGoods(message: string, words: string): string | undefined {
  const goods = goodsBeside(message)
  if (goods && ON_CARDS.test(words)) return 'Do the others have it too?'
  return goods && /^Add the [“"].+ section$/.test(words) ? `Add a row of products from ${goods}` : undefined
}

/** "And the new labels too" after the prices under the categories were hidden. */
export function awayToo(message: string, words: string): string | undefined {
  const [, thing = ''] = TAKES_AWAY.test(words) ? (AND_THE.exec(message) ?? []) : []
  const [place = ''] = / (?:on|under|below|from) the .*$/i.exec(words) ?? []
  const alone = `Hide ${thing}`
  // Whatever "the new thing on the beans" is, it has to go.
  const ways = [alone + place, alone].flatMap((way) => [way, withUsualNames(way)])
  return thing ? (ways.find(isHeard) ?? (/\bthing\b/i.test(thing) ? alone : undefined)) : undefined
}
const AND_THE =
  /^\W*(?:(?:and|also|plus|then)\W+)+((?:the|my|our) [\p{L} ]{3,40}?)(?: (?:too|also|as well|please))*\W*$/iu

/** What a message adds to what was spoken of, when it is no part of the app but may be something to buy. */
function goodsBeside(message: string): string | undefined {
  const [, goods = ''] = GOODS_BESIDE.exec(message) ?? []
  return goods && readSentence(goods).places.length === 0 ? goods : undefined
}
const GOODS_BESIDE =
  /^\W*(?:(?:and|also|now|plus|then|ok)\W+)+(?:for |on |of )?(?:the|our|my|some) ([\p{L}'-]+(?: [\p{L}'-]+){0,2}?)(?: ones?)?(?: (?:too|also|as well|please))*\W*$/iu

/** "Now the same for the tab bar", "no, blue": the wish before with another part, colour or page. */
export function withOthers(message: string, words: string): string | undefined {
  // The reviews don't get the name that the products have now.
  if (GIVES_NAME.test(words)) return undefined
  const meant = message.replace(
    AT_THE_END,
    (at, end) => own(AT_OTHER_END, `${partIn(words)} ${end.toLowerCase()}`) ?? at,
  )
  // "The reviews" aren't to be hidden by "and in the reviews too".
  if (TAKES_AWAY.test(words) && meant === message && /\b(?:in|on|from|at) (?:the|my) /i.test(message)) return undefined
  const { symbols, places } = readSentence(
    meant.replace(NOT_THE_OLD, '').replace(SAME_COLOUR, 'same').replace(NAMES, 'the product names'),
  )
  const isOther = symbols.every((symbol) => symbol.startsWith('{') || BESIDE.has(symbol))
  // "Icons yellow" says all of it.
  if (places.length > 1 && isHeard(message)) return undefined
  // "For the bottom bar too" after two colours: a bar has one.
  const colours = readSentence(words).places.filter(({ kind }) => kind === 'colour')
  const second = colours.length === 2 && places[0]?.kind === 'part' ? ` and ${colours[1]?.said}` : ''
  // "The same colour" after a smaller logo is none that it has.
  if (SAME_COLOUR.test(message) && colours.length === 0 && !/\b(?:dark|light)/i.test(words)) return undefined
  const kinds = new Set(places.map(({ kind }) => kind))
  if (!isOther || kinds.size !== places.length || STAYS.test(message)) return undefined
  const before = readSentence(words).places
  // "The headings" were spoken of already.
  if (places.every(({ kind, value }) => before.some((place) => place.kind === kind && place.value === value)))
    return undefined
  // "Only the words" of the bar at the bottom are not those of all pages.
  if (places[0]?.value === 'text' && HAS_WORDS.test(partIn(words) ?? '')) return undefined
  let wish = words.replace(second, '')
  for (const { kind, value, said } of places) {
    const old = before.find((place) => place.kind === kind)
    // "Also the headings" after "change the green to dark blue", which names no part.
    if (!old && kind === 'part' && places.length === 1 && colours.length > 0)
      return `Make the ${value} ${colours.at(-1)?.value}`
    if (!old) return undefined
    // "The icons at the bottom" are less than the whole bar.
    wish =
      [said, value].map((name) => wish.replace(new RegExp(old.said, 'gi'), name)).find(isHeard) ??
      wish.replace(new RegExp(old.said, 'gi'), value)
  }
  if (wish === words) return undefined
  // "And the prices too" after lighter buttons wants their colour.
  const alike = `Make the ${partIn(wish)} the same colour as the ${partIn(words)}`
  return /\b(?:dark|light)er\b/i.test(words) && !isHeard(wish) && isHeard(alike) ? alike : wish
}

const HAS_WORDS = /^(?:tab bar|header|announcement|countdown|banner)$/
const GIVES_NAME = /^(?:change (?:the text|["“])|call|rename|let .+ say) /i

/** "Also on the product page" after the ratings on the cards were hidden. */
export function onThatPage(message: string, words: string): string | undefined {
  const [page] = readSentence(message).places
  if (page?.kind !== 'page' || !ALSO_THERE.test(message) || ONLY.test(message)) return undefined
  // Each of these pages has one button that matters.
  if (page.value === 'product' && /\bcheckout button\b/i.test(words))
    return words.replace(/\bcheckout button\b/i, 'buy button')
  const there = `${words.replace(/ (?:on|in|from) the (?:product )?cards$/i, '')} on the ${page.value} page`
  return isHeard(there) ? there : undefined
}

const ALSO_THERE =
  /^\W*(?:(?:and|but|no|now|please|can you|do|it|that|this|them|the same) )*(?:also |too |as well |only |just )?(?:on|in|for|at) (?:the |my )?(?:\p{L}+ ?){1,3}(?: (?:too|as well|also|please))*[\s.!]*$/iu

/** What was changed on all pages is on that one too. */
export function isThereToo(message: string, { words, isEverywhere }: Earlier): Reply | undefined {
  const page = readSentence(message).places.find(({ kind }) => kind === 'page')
  if (!page || !isEverywhere || !(SAME.test(message) || ALSO_THERE.test(message))) return undefined
  const { places } = readSentence(words)
  if (places.some(({ kind }) => kind === 'page')) return undefined
  if (ONLY.test(message))
    return { text: `I can’t do that on the ${page.value} page alone: it holds for all pages.`, options: ['Undo it'] }
  return places.some(({ value }) => ON_CARDS.test(value))
    ? {
        text: `That belongs to the product cards, wherever they stand. What else the ${page.value} page shows, I leave as it is.`,
        options: page.value === 'product' ? ['How can the product page look better?'] : [],
      }
    : { text: `The last change holds for all pages, so the ${page.value} page has it already.` }
}

const ONLY = /\b(?:only|just)\b/i
const ON_CARDS = /card|price|product (?:names|pictures)|badge/
