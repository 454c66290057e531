import { recordOr, recordsIn, textOr } from '#shared/records'
import { stemsIn, wishesIn } from '../hearing'
import { partIn, readSentence } from '../learning/traits'
import {
  hasTopic,
  withLinesQuoted,
  withNeighbour,
  withNthNamed,
  withTopic,
  withUnknownTopic,
  withWordOfTitle,
} from '../reading/named-sections'
import { LIGHT_WISHES, WISHES } from '../wishes'
import { bottomTabs, capital, homeSections, type Section, textsIn } from '../wishes/design'
import { isCalled } from '../wishes/goods'
import { FAVOURITES, firstCalled, inShort, isKind, PLACES, piecesOf, sectionsCalled } from '../wishes/section-names'
import { type Asking, look, withAppWords } from './app-words'
import { isLook } from './other-words'
import { ASKS, NOW, withPlacedWords, withWordsThere } from './placed-words'
import { withShownWords } from './shown-words'

const NEW_WORDS = `(?!(?:something|anything|another|different)\\b)["“]?([^"“”]{2,60}?)["”]?(?:,? (?:please|pls|instead|${NOW}))*[\\s.!?]*$`
const TO_SAY = '(?!something\\b)["“]?([^"“”]{3,80}?)["”]?[\\s.!]*$'
const LETS_SAY = [
  // "Make the free delivery bar say Free delivery over 50 euros".
  `^\\W*${ASKS}(?:make|let|have) (.+?) (?:to )?(?:say|read)s?:? ${TO_SAY}`,
  // "The search bar should say find it here".
  `^\\W*((?:the|my) [\\w ]+?) (?:should|must|could) (?:say|read):? ${TO_SAY}`,
  // "The search says find it here, change that to what do you need".
  `^\\W*(.+?) (?:says|reads) .+?(?:[,.;:]| and) *${ASKS}(?:change|make|turn|switch) (?:that|it|this|them)(?: to| into)?(?: say)? ${TO_SAY}`,
  // "The search bar text is weird, change it to Search products".
  `^\\W*(?:the |my )?([\\w ]+?) (?:text|words) (?:is|are|sounds?|looks?) [^"“”]+? change (?:it|that|them) (?:to|into):? ${TO_SAY}`,
].map((pattern) => new RegExp(pattern, 'i'))
/** "Change the banner text to fresh linen every week". A word or two may mean a colour or a font. */
const SETS_TEXT = new RegExp(
  `^\\W*${ASKS}(?:change|set) (?:the |my )?(?:(?:text|words?|wording|headline) (?:in|on|of) (?:the |my )?(?:first |top |big |main )?)?(banner|announcement|search(?: bar| box| field)?)(?: (?:text|words|wording))? (?:to|into):? ["“]?([^"“”]{3,80}?)["”]?[\\s.!]*$`,
  'i',
)
/** "And write Spring is here on it". */
const WRITES_IT_THERE = new RegExp(
  `^\\W*(?:and )?${ASKS}(?:write|put|print) (?!it\\b|that\\b|the\\b|my\\b|an?\\b)["“]?([^"“”]{3,60}?)["”]? on (?:it|there|top of it)(?: please)?[\\s.!]*$`,
  'i',
)
/** "Make the headlines say Sale instead of Just arrived". */
const SAYS_INSTEAD = /^.*?\bsay ["“]?([^"“”]{2,40}?)["”]? (?:instead of|and not|not) ["“]?([^"“”]{2,40}?)["”]?[\s.!]*$/i
/** "Can you write on it Fresh roast every Tuesday" after a banner. */
const WRITES_ON_IT = new RegExp(
  `^\\W*(?:and )?${ASKS}(?:write|put|print) (?:on (?:it|there|top of it|the banner)|in it):? ["“]?([^"“”]{3,60}?)["”]?[\\s.!]*$`,
  'i',
)
/** "Where it says “Roasted weekly” it should say roasted daily", "I don't want “Shop by corner”, call it Rooms". */
const SAYS_ANEW = new RegExp(
  `“([^”]+)”[^“”]*?\\b((?:should|must|has to|needs to|can|could) (?:it )?(?:now )?(?:say|read|be(?: called| named)?)|to (?:say|read|be called)|(?:call|name|rename|make|change|turn) (?:it|that|this|them)(?: to| into)?) ${NEW_WORDS}`,
  'i',
)
/** "Replace “Just arrived” with lamps", "show ceramics instead of “Just arrived”". */
const IN_PLACE_OF = [
  `^\\W*${ASKS}(?:replace|swap) (?:the )?(?<section>“[^”]+”)(?: section)? (?:with|for|by) (?:the |my |our )?(?<goods>[\\p{L} ]{3,30}?)[\\s.!?]*$`,
  `^\\W*${ASKS}(?:show|put|add|have) (?:the |my |our )?(?<goods>[\\p{L} ]{3,30}?) (?:instead of|in place of) (?:the )?(?<section>“[^”]+”)(?: section)?[\\s.!?]*$`,
].map((pattern) => new RegExp(pattern, 'iu'))
/** "Rename “Most loved” to our favourites and put it first". */
const RENAMES_AND =
  /^(.*\b(?:rename|change|call) (?:the )?“[^”]+”(?: (?:to|into))?) ["“]?([^"“”]{2,40}?)["”]?,? and (?:then )?(put|move|hide|make) it\b ?(.*)$/i
const AMOUNT = '((?:[€$£] ?)?\\d+(?:[.,]\\d\\d)?(?: ?(?:€|\\$|£|euros?|dollars?|pounds?|eur|usd))?)'
/** "Change free shipping to from 40 euro", "free delivery is now from 75", "free delivery from 50 euro". */
const FREE_FROM = new RegExp(
  `^(?!\\W*(?:why|what|where|who|when|how|is|are|do|does)\\b).*\\bfree (?:delivery|shipping)\\b(?=.*\\b(?:to|now|is|starts?|should|must|has|from|over|above)\\b).*?\\b${AMOUNT}(?: (?:now|please|from now on))*[\\s.!]*$`,
  'i',
)
const FREE_NOW = /\bfree (?:delivery|shipping) (?:from|over|above|on orders over) [^\s"·|,.]+/i
/** "75 not 60", "from 60 to 75". */
const OTHER_NUMBER =
  /(?<next>\d+)\S*(?: [a-z]+){0,5},? (?:and )?(?:not|instead of|rather than) \D{0,3}(?<old>\d+)|\bfrom \D{0,3}(?<from>\d+)\S* (?:to|but (?:it'?s|it is)) \D{0,3}(?<to>\d+)/i
/** "Hide saved", as the tab is called. */
const HIDES_ONE = new RegExp(`^\\W*${ASKS}(hide|remove) (?:the )?(\\p{L}+)\\W*$`, 'iu')

/** "Change add to cart to get it", "change shop now to order now". */
const REWORDS_BUTTON = /^[^"“]* to [^"“]* to |\b(?:change|replace) \p{L}+ (?:now|all|more) (?:to|with) /iu
const MAY_NAME_ONE =
  /\b(?:(?:first|second|third|fourth|last) tab|rename|replace|instead of|call|hide|remove|delete|move|put|show|swap|section with)\b/i
/** "Change delivery to shipping", where a line of the home page has the word. */
const CHANGES_WORD = new RegExp(
  `^\\W*${ASKS}(?:change|replace|swap) (?:the word )?([a-z]{4,}) (?:to|with|by|for) ([a-z][a-z ]{2,30}?)[\\s.!]*$`,
  'i',
)
/** "Hide the section with the prices". */
const SECTION_WITH =
  /(?<=\b(?:hide|remove|delete|move|put) )the (?:section|part|row|banner) (?:with|about) (?:the |my |our )?([\p{L} ]{3,30}?)(?= (?:to|at) the\b| up\b| down\b|[\s.!?]*$)/iu

/**
 * The message with quotes around what shall stand in the app, and around the headings of its sections, as wishes know
 * them. Merchants seldom write any.
 */
export async function* withQuotedWords(message: string, earlier: string): Asking<string> {
  if (NAMES_TILE.test(message)) return message
  const there = withWordsThere(message)
  if (there) return yield* besideSection(there)
  const shown = yield* withShownWords(message)
  if (shown) return shown
  // "Rename Shop by corner to Our collections" is no wish for the tab “Shop”, and "hide by price" none for the prices.
  if (wishesIn(WISHES, message)) {
    const reworded = REWORDS_BUTTON.test(message) ? yield* withAppWords(message, { tabs: [], earlier }) : undefined
    if (reworded) return reworded
    return MAY_NAME_ONE.test(message) || FREE_FROM.test(message) ? yield* asTheAppSays(message, earlier, true) : message
  }
  const written = [WRITES_ON_IT, WRITES_IT_THERE].map((pattern) => pattern.exec(message)?.[1]).find(Boolean)
  if (written && /\b(?:banner|poster|picture)\b/i.test(`${message} ${earlier}`))
    return `Let the banner say “${written}”`
  const placed = withPlacedWords(message)
  if (placed) return placed
  // "Tea first then coffee" has no heading in mind that speaks of coffee.
  const [, first = '', next = ''] = ONE_THEN_OTHER.exec(message) ?? []
  if (first && !partIn(first) && !partIn(next)) return message
  const set = SETS_TEXT.exec(message)
  const [, part = '', text] =
    (isWording(set?.[2]) ? set : LETS_SAY.map((pattern) => pattern.exec(message)).find(Boolean)) ?? []
  const [place] = readSentence(part).places
  const worded = `Let the ${place?.value} say “${capital(text ?? '')}”`
  if (text && !isLook(text) && place?.kind === 'part' && wishesIn(LIGHT_WISHES, worded)) return worded
  return yield* asTheAppSays(message, earlier, false)
}

/** A section may be called the same. */
const NAMES_TILE = /[”"] tile\b/

const ONE_THEN_OTHER =
  /^\W*(?:put |show )?(?:the )?([\p{L} ]{3,20}) first,? (?:and )?then (?:the )?([\p{L} ]{3,20})\W*$/iu

/** "Above the coffee beans" is above “Fresh beans”. */
async function* besideSection(wish: string): Asking<string> {
  const [, text, said = '', beside = ''] = /^Write (“.+”) \w+ (the “([^”]+)” section)$/.exec(wish) ?? []
  if (!said) return wish
  const sections = homeSections(recordOr((yield* look('get_app_design')).design))
  const [section] = sectionsCalled(sections, beside)
  // Where nothing is called so, the merchant is asked for another place.
  return section?.title
    ? wish.replace(said, () => `the “${inShort(section.title)}” section`)
    : `Use ${text} as a headline`
}

const isWording = (text = '') =>
  /^\p{Lu}\S* \S/u.test(text) || (/\S \S+ \S/.test(text) && readSentence(text).places.length === 0)

/** The same with the names that tabs and sections have in this app. What is a wish already can still name a heading. */
async function* asTheAppSays(written: string, earlier: string, isWish: boolean): Asking<string> {
  const design = recordOr((yield* look('get_app_design')).design)
  const sections = homeSections(design)
  const tabs = bottomTabs(design)
  const placed = withNeighbour(written, sections)
  const message = withTabNamed(isWish ? placed : withNthNamed(placed, sections), tabs)
  const [, verb, name = ''] = HIDES_ONE.exec(message) ?? []
  const tab = tabs.find(({ label }) => label.toLowerCase() === name.toLowerCase())
  if (verb && tab) return `${verb} the ${tab.label} tab`
  const titles = sections.map(({ title }) => title).filter(Boolean)
  const pieces = titles.flatMap(piecesOf).filter((piece) => !titles.includes(piece))
  const price = withOtherNumber(message, titles)
  if (price) return price
  const headed = withLinesQuoted(withLinesQuoted(message, titles, 'section'), pieces, 'line')
  const titled = withTitle(message, titles)
  const meant = titled
    ? withLinesQuoted(titled, titles, 'section')
    : withTopic(withTopic(headed, pieces, 'line'), titles, 'section')
  if (meant !== message) return byItsKind(withNewWords(withWordOfTitle(meant, titles)), sections)
  if (isWish && !hasTopic(message)) return message
  const headings: string[] = []
  const lines: string[] = []
  const isBanner = /\bthe \p{L}+ banner\b/iu.test(message)
  for (const { id, type } of sections) {
    if (isBanner && !isKind(type, 'banner')) continue
    const { block } = yield* look('get_block', { blockId: id })
    const { items, ...own } = recordOr(recordOr(block).data)
    headings.push(...textsIn(own))
    lines.push(...textsIn(items))
  }
  const named = withTopic(withLinesQuoted(message, headings, 'section'), headings, 'section')
  if (named !== message) return withNewWords(named)
  const renumbered = withOtherNumber(message, lines)
  if (renumbered) return renumbered
  const marked = withTopic(withLinesQuoted(message, lines, 'line'), lines, 'item')
  if (marked !== message) return withNewWords(marked)
  // "The strip with plastic free" is not about free delivery, as long as another line says more of it.
  const partly = withTopic(message, titles, 'section', { isPart: true })
  if (partly !== message) return withNewWords(partly)
  const reworded = yield* withAppWords(message, { tabs: tabs.map(({ label }) => label), earlier })
  if (reworded) return reworded
  const [, word = '', next = ''] = CHANGES_WORD.exec(message) ?? []
  const isThere = word && [...titles, ...headings, ...lines].some((line) => new RegExp(`\\b${word}\\b`, 'i').test(line))
  if (isThere && !isLook(next)) return `Change the text “${word}” to “${next}”`
  if (verb && !partIn(name)) {
    const { categories } = yield* look('get_catalog')
    const category = recordsIn(categories).find((one) => isCalled(textOr(one.name), name))
    if (category) return `Take the category “${textOr(category.name)}” off`
  }
  // Nobody who wants the section with the prices hidden wants all prices gone.
  const [about, topic = ''] = SECTION_WITH.exec(message) ?? []
  return about && !firstCalled(sections, partIn(topic) ?? topic)
    ? message.replace(about, () => `the “${topic}” section`)
    : withNewWords(withUnknownTopic(withWordOfTitle(message, titles)))
}

/** "Make the “Shop by corner” section round" is a wish for the categories, which that section shows. */
function byItsKind(message: string, sections: readonly Section[]): string {
  const [said = '', title = ''] = /\bthe “([^”]+)” section\b/.exec(message) ?? []
  if (!said || wishesIn(WISHES, message)) return message
  const kind = KINDS_ALONE.find((name) => firstCalled(sections, name) === firstCalled(sections, `“${title}”`))
  const named = message.replace(said, () => `the ${kind}`)
  return kind && wishesIn(LIGHT_WISHES, named) ? named : message
}
const KINDS_ALONE = ['categories', 'reviews', 'questions', 'countdown']

/** "Change the first tab to Start". */
function withTabNamed(message: string, tabs: ReturnType<typeof bottomTabs>): string {
  const shown = tabs.filter(({ visible }) => visible)
  return message.replace(NTH_TAB, (said, place) => {
    const tab = shown.at(PLACES.indexOf(place.toLowerCase()))
    return tab ? `the ${tab.label} tab` : said
  })
}
/** The last one has no place of its own, and counts from the end. */
const NTH_TAB = new RegExp(`\\bthe (${PLACES.join('|')}|last) tab\\b`, 'i')

/** What stands there now, and what shall stand there in its place. */
function withNewWords(written: string): string {
  // "Change the title of “Just arrived” to new stuff".
  const message = written.replace(
    /\b(?:the )?(?:titles?|headings?|headlines?|names?) (?:of|over|above) (?=["“])/i,
    'the text ',
  )
  const { goods, section } = IN_PLACE_OF.map((pattern) => pattern.exec(message)?.groups).find(Boolean) ?? {}
  if (goods && section) return `Show ${goods} in place of ${section} section`
  const [, renames, name, then, where] = RENAMES_AND.exec(message) ?? []
  if (renames) return `${renames} “${capital(name ?? '')}” and ${then} the “${capital(name ?? '')}” section ${where}`
  const [, next, old] = SAYS_INSTEAD.exec(message) ?? []
  if (next && old) return `Change the text “${old}” to “${next}”`
  const [, line = '', how = '', text = ''] = SAYS_ANEW.exec(message) ?? []
  // "30 days should be 60 days" is another wording, and "the questions should be folded" none.
  const isReworded =
    !/\bbe$/i.test(how) ||
    /\b(?:titles?|headings?)\b/i.test(message) ||
    stemsIn(text).some((stem) => stemsIn(line).includes(stem))
  // "Put “Kind words” in the middle and make it beige".
  return text && isReworded && !isLook(text) ? `Change the text “${line}” to “${text}”` : message
}

/** "The free delivery thing is 75 now, not 60". */
function withOtherNumber(message: string, lines: readonly string[]): string | undefined {
  const { next, old, from, to } = OTHER_NUMBER.exec(message)?.groups ?? {}
  const [before, after] = [old ?? from, next ?? to]
  if (before && after) {
    const said = new RegExp(`(?<!\\d)${before}(?!\\d)`)
    const line = lines
      .flatMap(piecesOf)
      .find(
        (piece) =>
          said.test(piece) && stemsIn(piece).some((stem) => /^\p{L}/u.test(stem) && stemsIn(message).includes(stem)),
      )
    if (line) return `Change the text “${line}” to “${line.replace(said, after)}”`
  }
  const [, amount] = FREE_FROM.exec(message) ?? []
  const [offer = ''] = lines.map((line) => FREE_NOW.exec(line)?.[0]).filter((found) => found !== undefined)
  return amount && offer
    ? `Change the text “${offer}” to “${offer.replace(/\S+$/, amountLike(offer, amount))}”`
    : undefined
}

/** "40 euro" where the text has "€60" is "€40". */
function amountLike(offer: string, amount: string): string {
  const [, sign = ''] = /([€$£])\d/.exec(offer) ?? []
  const number = amount.replace(/[^\d.,]/g, '')
  return sign && (/^\d+$/.test(amount) || SIGNS[sign]?.test(amount)) ? `${sign}${number}` : amount
}

const SIGNS: Readonly<Record<string, RegExp>> = { '€': /€|eur/i, $: /\$|dollar|usd/i, '£': /£|pound/i }

/** "Put the new arrivals above the categories", where their heading is “Just arrived”. */
function withTitle(message: string, titles: readonly string[]): string | undefined {
  const [, where = '', beside = ''] = BESIDE.exec(message) ?? []
  const both = CALLED.reduce((marked, [known, heading]) => {
    const line = titles.find((one) => heading.test(one))
    return line ? marked.replace(known, () => `“${line}” section`) : marked
  }, message)
  if (both.split('” section').length > 2 && wishesIn(WISHES, both)) return both
  const [name, called] = CALLED.find(([known]) => known.test(message)) ?? []
  const title = titles.find((one) => called?.test(one))
  // "Change the title of just arrived to new stuff" names it before the new words.
  const [named = ''] = message.split(/ to /i)
  if (name?.test(named) && title && /\b(?:rename|(?:title|heading) (?:of|over|above))\b/i.test(message))
    return message.replace(name, () => `“${title}”`)
  const [, count] = COUNTS.exec(message) ?? []
  if (name && title && count) return `Show ${count} products in the “${title}” section`
  if (name && title && (TO_A_PLACE.test(message) || (name === NEW_ONES && TO_TOP.test(message))))
    return message.replace(name, () => `“${title}” section`)
  const [, verb] = TAKES_ONE.exec(message) ?? []
  if (verb && title) return `${verb} the “${title}” section`
  const [other] = readSentence(beside).places
  const isBeside = CALLED.some(([name]) => name.test(beside))
  const moved = isBeside
    ? message.replace(beside, `the “${title}” section`)
    : `Move the “${title}” section ${where} the ${other?.value}`
  return title && wishesIn(WISHES, moved) ? moved : undefined
}

/** "Only show 4 bestsellers", "8 products in the new arrivals". */
const COUNTS = new RegExp(
  `^\\W*${ASKS}(?:(?:only|just|show|have|put|make it) )*(\\d{1,2}|two|three|four|five|six|seven|eight|nine|ten) (?:(?:products?|items|things) )?(?:(?:in|of|from|for|under) )?(?:the |my |our )?(?:best|new|latest|popular)[^,.;]*$`,
  'i',
)
/** "Delete the bestsellers". */
const TAKES_ONE = new RegExp(`^\\W*${ASKS}(hide|remove|delete) (?:the |my |our )?(?:\\p{L}+[- ]?){1,3}\\W*$`, 'iu')
/** "Put the best sellers at the very end". At the top they can be new. */
const TO_A_PLACE = new RegExp(
  `^\\W*${ASKS}(?:put|move) (?:the|my|our) [^,]*\\b(?:end|bottom|last|lower|higher|up|down)\\b[^,]*$`,
  'i',
)
/** A second row of new products would help nobody. */
const TO_TOP =
  /^\W*(?!(?:what|how|why|which|where|when|who|is|are|do|does|did)\b)[^,"“]*\b(?:first(?: thing\b[^,]*| please)?|(?:to|at|on) (?:the )?(?:very )?top(?: of the (?:home ?)?page)?)(?: please)?[\s.!?]*$/i
const BESIDE = /\b(above|below|under|before|after|over) (.+)$/i
/** "The new in stuff", "just arrived". */
const NEW_ONES =
  /\b(?:what(?:'s| is) new|(?:new(?:est)?|latest) (?:arrivals|products|items|things|stuff)|(?:new[- ]ins?|["“]?just arrived["”]?)(?: (?:stuff|things|products))?)(?! (?:and|the)\b)/i
const CALLED = [
  [NEW_ONES, /\b(?:arriv\w+|new|newest|fresh)\b/i],
  [/\b(?:best ?sellers|best[- ]selling products|popular products)\b/i, FAVOURITES],
] as const
