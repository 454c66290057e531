import { classifyRedesign } from '../../../src/main/assistant/gates/redesign-request'
import { partIn, readSentence } from '../learning/traits'
import { capital } from '../wishes/design'
import { asShown } from '../wishes/named-days'
import { isNews } from '../wishes/news'
import { isLook } from './other-words'

/** Merchants seldom say "Announce": they name the place, and what they want to read there. */
export function withPlacedWords(message: string): string | undefined {
  // "Make the banner smaller and add a line that says Free gift wrapping" asks for two things.
  const [, first = '', rest = ''] = ALSO_WRITES.exec(message) ?? []
  const placed = partIn(first) ? withPlacedWords(rest) : undefined
  return placed ? `${first} and ${placed.charAt(0).toLowerCase()}${placed.slice(1)}` : placedWords(message)
}

function placedWords(message: string): string | undefined {
  if (ONLY_ASKS.test(message) || TAKES_OFF.test(message)) return undefined
  const [, title, picture = ''] = ON_PICTURE.exec(message) ?? []
  if (title && partIn(picture) === 'banner') return `Let the banner say “${capital(title)}”`
  const [, isLast, story = ''] = ON_HOME.exec(message) ?? []
  if (story && !isNews(story)) return `Write “${capital(story)}” ${isLast ? 'at the end of' : 'on'} the home page`
  const [kind] = ALONE.find(([, value]) => value.test(message)) ?? []
  if (kind) return `${kind}: ${message.trim()}`
  const [, told] = OUR_STORY.exec(message) ?? []
  if (told) return `Write “${capital(told)}” on the home page`
  const [, above, beneath = ''] = PICTURE_BESIDE.exec(message) ?? []
  if (above) return `Put a picture of ours ${ABOVE.test(above) ? 'above' : 'below'} ${namedPart(beneath)}`
  const [, headline = ''] = HEADLINE.exec(message) ?? []
  if (headline && !isLook(headline)) return `Use “${headline}” as a headline`
  const [, news = ''] = SAYS_NEWS.exec(message) ?? []
  const inBar = textIn(IN_BAR, message)
  if (inBar) return `Let the announcement ${ALSO.test(message) ? 'also say' : 'say'} “${capital(inBar)}”`
  const onTop = (isNews(news) || SALE_IS.test(news) ? news : undefined) ?? textIn(ON_TOP, message)
  // The tools take “Merry Christmas” for a new look, and add nothing until they know how far it goes.
  return onTop && `${classifyRedesign(onTop) ? 'Let the announcement also say' : 'Announce'} “${capital(onTop)}”`
}

/** "Put the search in the top bar" names only parts of the app. */
const textIn = (patterns: readonly RegExp[], message: string) =>
  patterns
    .map((pattern) => pattern.exec(message)?.[1])
    .find((text) => text && readSentence(text).symbols.some((symbol) => !symbol.startsWith('{')))

const ALSO_WRITES =
  /^(\W*(?:please |can you |could you )*(?:make|move|hide|remove|change|show|put|colou?r)\b[^"“:]{5,60}?)(?:,? and |[,.;] )(?:then |also |please )*((?:add|write|put|let|say|announce)\b.*)$/is

/** "Add a line that says made in Portugal under the reviews" is no news for the top. */
export function withWordsThere(message: string): string | undefined {
  const { place = '', written = '' } = WRITTEN.map((pattern) => pattern.exec(message)?.groups).find(Boolean) ?? {}
  return written ? writtenAt(place, capital(written)) : undefined
}

/** Words in their place: "on the cart page", "at the bottom", "under the reviews". */
function writtenAt(place: string, text: string): string | undefined {
  const [, page] = /\b(product|cart|orders|profile|search|wishlist)\b/i.exec(place) ?? []
  if (page) return `Put “${text}” at the top of the ${page.toLowerCase()} page`
  if (/\b(?:end|bottom)\b/i.test(place)) return `Write “${text}” at the end of the home page`
  const [, beside = ''] = / (?:the|my|our) (.+)$/i.exec(place) ?? []
  // Words stand beside the one picture of the home page, and not beside those of the products.
  const part = partIn(place)?.replace('product pictures', 'banner')
  return `Write “${text}” ${ABOVE.test(place) ? 'above' : 'below'} the ${part ?? `“${beside}” section`}`
}

const ABOVE = /\b(?:above|over|before)\b/i
const namedPart = (said: string) => (partIn(said) ? `the ${partIn(said)}` : said)

/** Where the news shall stand that the assistant has offered to announce: "in the green bar", "put it under the photos". */
export function placeForNews(offer: string, message: string): string | undefined {
  const [, news] = /^(?:Announce|Let the announcement (?:also )?say) ["“](.+)["”]$/.exec(offer) ?? []
  if (!news) return undefined
  if (THERE_IN_BAR.test(message)) return `Let the announcement say “${news}”`
  const onPage = newsOnPage(news, message)
  if (onPage) return onPage
  const [, where, beside = ''] = BESIDE_PART.exec(message) ?? []
  const part = partIn(beside)?.replace(/^product (?:pictures|cards|names)$/, 'products')
  return where && part ? `${offer} and move the announcement ${where} the ${part}` : undefined
}

/** "The box should be yellow" speaks of the words that were just put on the page. */
export function ofWritten(wrote: string, message: string): string {
  if (!wrote) return message
  const [, anew] = SHOULD_SAY.exec(message) ?? []
  return anew ? `Change the text “${wrote}” to “${asShown(anew)}”` : message.replace(WRITTEN_THERE, 'it')
}
const SHOULD_SAY =
  /^\W*(?:(?:no|oh|sorry|actually|now)\W+)*the (?:text ?)?(?:box|sign|board|notice|message) (?:should|must|has to|needs to) (?:now |rather )?(?:say|read):? ["“]?(?!something\b)([^"“”]{3,80}?)["”]?(?: instead| now| please)*[\s.!]*$/i
const WRITTEN_THERE =
  /(?<=^[^"“:]*)\bthe (?:text ?)?(?:box|sign|board|notice|message)\b(?!.*\bsays?\b)(?! (?:\p{L}+ )?(?:at|on|in|with|that|about|says?|to|for)\b)/iu

/** "And put it on the cart page too". */
export function newsOnPage(news: string, message: string): string | undefined {
  const [, page] = news ? (ON_PAGE.exec(message) ?? []) : []
  return page && `Put "${news}" at the top of the ${page.toLowerCase()} page`
}

export const ASKS =
  "(?:please |pls |plz |just |can i |could i |can you |can we |could you |could we |i want to |i want you to |i want |i'd like to |i'd like |let's )*"

/** What merchants call the bar with their news. */
const BAR =
  '(?:the |my |our |that |a )?(?:[\\w-]+ )?(?<!(?:tab|search|menu|bottom|navigation|lower|info|progress) )(?:bar|strip|stripe|band|ribbon|ticker|(?:scrolling|moving|running) text|announcement|notice|line|(?:text|message|note|words)(?= (?:at|on) (?:the )?top\\b))(?: (?:at|on) (?:the )?(?:very )?top(?: of (?:the|my|our) (?:app|home ?page|page|screen|shop))?| up there| on the (?:home ?page|first page))?'
const AT_TOP = '(?:at|on|to) (?:the )?(?:very )?top(?: of (?:the|my|our) (?:app|home ?page|page|screen|shop))?'
const WORDS = '(?:texts?|words|message|line|note|notice|sign|sentence)'
const SHOULD = '(?:should|must|could|can|to|needs to|has to)'
const WRITE = '(?:write|put|print|show|add|have)(?: the (?:text|words?))?'
const TEXT = '(?!something\\b)["“]?([^"“”]{3,80}?)["”]?'
/** "The sale banner" and "something nice" are no words to write. */
const NEW_TEXT = `(?!["“]?(?:the|my|our|an?|some|this|that|it|them|more|another|something|in|on|at)\\b)${TEXT}`
const WANTS_IT =
  "(?:,? (?:and )?(?:i|we) (?:want|need|would like|'d like) (?:that|one|it|this|the same)(?: too| as well)?)?"
/** "Order now" ends with a word of its own, and "closed on Monday now" does not. */
export const NOW = '(?<!\\b(?:buy|order|shop|book|call|join|try|start|open) )now'
const END = `(?:,? (?:instead|${NOW}|please|pls))*${WANTS_IT}[\\s.!?]*$`
/** "The bar at the top should say Free shipping over 75 euro", and other ways to say so. */
const IN_BAR = [
  `^.*?\\b(?:${BAR}|the top)(?:,? (?:and )?(?:${SHOULD} )?(?:it|which|that))?(?: ${SHOULD})?(?: also)? (?:says?|saying|reads?|reading)(?: that)?:? ${TEXT}${END}`,
  `^\\W*${ASKS}${WRITE} (?:in|on|at|into|onto) ${BAR}:? (?:that )?${NEW_TEXT}${END}`,
  `^\\W*${ASKS}(?:change|replace|update|switch|set|swap) (?:the (?:text|words?|message) (?:of|in|on) )?${BAR} (?:to|with|into|for):? (?:say )?${TEXT}${END}`,
  `^\\W*${ASKS}${WRITE} ${NEW_TEXT} (?:in|on|to|into|onto|inside) ${BAR}${END}`,
  `^\\W*${NEW_TEXT} (?:should|must|has to|needs to) (?:stand|be|go) in ${BAR}${END}`,
  `^\\W*${BAR}: ?${TEXT}${END}`,
  `^\\W*${ASKS}(?:an? |the )?(?:new|other|another) (?:text|words|line) (?:for|in|on) (?:${BAR}|(?:the |my )?free (?:delivery|shipping) (?:thing|text)): ?${TEXT}${END}`,
].map((pattern) => new RegExp(pattern, 'i'))
/** "Say we are closed on Monday", "write sale ends Sunday". */
const SAYS_NEWS = new RegExp(`^\\W*${ASKS}(?:say|write|mention) ${NEW_TEXT}${END}`, 'i')
const SALE_IS = /^(?:\w+ )?sale (?:ends|starts|is|until|till)\b/i
/** "Change the headline to home is where the heart is". */
const HEADLINE = new RegExp(
  `^\\W*(?:${ASKS}(?:change|set|make|update) )?(?:the |my |our |a |new )*(?:main )?(?:headline|welcome (?:text|words|message|line)|(?:text|title|words)(?= say\\b| on (?:the|my) (?:home|first|front)))(?: (?:on|of) (?:the|my) (?:home ?page|first page|front page|app))?(?: ${SHOULD})?(?: (?:to|into|say|read|be)| (?:that |which )?says|:) ${TEXT}${END}`,
  'i',
)
/** Who names no bar wants to lose nothing of what one says. */
const ON_TOP = [
  `^\\W*${ASKS}(?:write|print) ${NEW_TEXT} ${AT_TOP}${END}`,
  `^\\W*${ASKS}(?:(?:make|let|have) (?:it|the app) say|(?:(?:can|could) (?:it|the app)|it should) say) ${TEXT} ${AT_TOP}${END}`,
  // "Put sale items at the top" is about the goods.
  `^\\W*${ASKS}(?:put|add) (?=.*\\b(?:\\w+day|\\d+|from|until|clos(?:ed|ing)|free)\\b)${NEW_TEXT} ${AT_TOP}${END}`,
  // "Put new candles are here on the front page".
  `^\\W*${ASKS}(?:put|write|add|show) (?!.*\\b(?:that|which|what|who)\\b)(?=.*\\b(?:is|are|has|have)\\b)${NEW_TEXT} (?:on (?:the |my )?(?:home|front|first|main|start) ?page|in (?:the|my) app)${END}`,
  // "Write hello", "put welcome on the home page".
  `^\\W*${ASKS}(?:write|put|add|say) (?!.*\\b(?:messages?|texts?|pop-?ups?|screens?|notes?|banners?|sections?|to)\\b)((?:hello|hi|welcome|thanks|thank you)(?: \\S+){0,5}?)(?: on (?:the |my )?(?:home|front|first|main|start) ?page)?${END}`,
  // "Add free delivery text on top", "put a text free delivery at the top".
  `^\\W*${ASKS}(?:add|put|write|show|have|make) (?:an? |the |some )?((?:free|new|welcome|closed|open|\\d{1,2} ?%)\\b[^"“”]{0,50}?) ${WORDS} ${AT_TOP}${END}`,
  `^\\W*${ASKS}(?:add|put|write|show|have|make) (?:an? |the |some )?${WORDS} (?!(?:about|for|to|with|under|below|above|bar|box)\\b)${NEW_TEXT} ${AT_TOP}${END}`,
  // "Merry Christmas at the top please".
  `^\\W*${ASKS}(?:(?:write|put|add|say) )?((?:merry|happy|welcome|thank you|hello)\\b[^"“”]{3,60}?) ${AT_TOP}${END}`,
].map((pattern) => new RegExp(pattern, 'i'))
const THERE_IN_BAR = new RegExp(`^\\W*${ASKS}(?:(?:put|write|show) (?:it|that|this) )?(?:in|on|into) ${BAR}${END}`, 'i')
const ON_PAGE =
  /^\W*(?:(?:and|also|can you|please) )*(?:(?:put|write|show) (?:it|that|this) )?(?:also )?(?:at the top of|on|in) the (product|cart|orders|profile|search|wishlist)(?: pages?)?(?: please| then| too| also| as well)*[\s.!?]*$/i
const BESIDE_PART = new RegExp(
  `^\\W*${ASKS}(?:(?:put|write|show) (?:it|that|this) )?(?:right |just )?(under|below|above) ([\\w ]+?)${END}`,
  'i',
)
const A_TEXT = '(?:an?|some|the|our|my) (?:\\w+ )?(?:text|line|sentence|words|title|note|notice|message|slogan|motto)'
const SAYING = '(?:: ?|,? (?:(?:that|which) (?:says?|reads?)|saying(?: that)?|reading|with the words?):? | that )'
const ON_OTHER_PAGE =
  '(?:on|to|in|at the (?:top|bottom|end) of) (?:the |my |our )?(?:product|cart|orders|profile|search|wishlist)(?: pages?)?'
const SOMEWHERE = `(?:${ON_OTHER_PAGE}|at the (?:very )?(?:bottom|end)(?: of (?:the|my|our) (?:home ?)?page)?|(?:right |just )?(?:under|below|above|over|after|before) (?:the|my|our) [\\w ]+?)`
const WRITTEN = [
  // "Write under the reviews: thank you for ten years", "add a text at the bottom that says see you soon".
  `^\\W*${ASKS}(?:write|put|add|say|show)(?: ${A_TEXT})? (?<place>${SOMEWHERE})${SAYING}(?<written>${TEXT})${END}`,
  `^\\W*${ASKS}(?:write|put|add|show) ${A_TEXT}${SAYING}(?<written>${TEXT}) (?<place>${SOMEWHERE})${END}`,
  // "Add the text Freshly roasted above the reviews".
  `^\\W*${ASKS}(?:write|put|add|show) (?:the )?(?:text|words|line|sentence) (?<written>${NEW_TEXT}) (?<place>(?:right |just )?(?:under|below|above) (?:the|my|our) [\\w ]+?)${END}`,
  // "Write we ship worldwide under the banner".
  `^\\W*${ASKS}(?:write|print) (?!["“])(?<written>${NEW_TEXT}) (?<place>(?:right |just )?(?:under|below|above) (?:the|my|our) [\\w ]+?)${END}`,
  // "Write ships in two days on the product page".
  `^\\W*${ASKS}(?:write|print|say) (?<written>${NEW_TEXT}) (?<place>${ON_OTHER_PAGE})${END}`,
  `^\\W*(?<place>(?:on )?the (?:product|cart|orders|profile|search|wishlist) page) ${SHOULD} (?:also )?say (?:that )?(?<written>${TEXT})(?: ${AT_TOP})?${END}`,
].map((pattern) => new RegExp(pattern, 'i'))
/** "Add a photo above it", "put a picture of our team under the reviews". Others are looked for. */
const PICTURE_BESIDE = new RegExp(
  `^\\W*(?:and )?${ASKS}(?:add|put|show|place|have) (?:an?|another|one) (?:new )?(?:photo|picture|image|pic|foto)(?: of (?:us|(?:my|our) [\\w ]+?))? (?:right |just )?(above|over|before|under|below|beneath|after) (it|that|this|them|(?:the|my|our) [\\w ]+?)${END}`,
  'i',
)
/** "Put our story on the page: we began with one loom", "write on the front page that we began with one loom". */
const ON_HOME = new RegExp(
  `^\\W*${ASKS}(?:write|put|add|show|say|tell)(?: (?:our|my|a|an|the|some|this|these) (?:\\w+ )?(?:story|history|texts?|words|sentences?|lines?))? (?:on|to|in|at the (end|bottom) of) (?:the |my |our )?(?:(?:home|first|front|main|start) ?)?page(?:: ?| that (?=(?:we|i|our|my)\\b))["“]?([^"“”]{8,300}?)["”]?[\\s.!]*$`,
  'i',
)
/** "Mon-Sat 10-18" can be nothing else. */
const ALONE = [
  [
    'Opening hours',
    /^\W*(?:mon|tue|wed|thu|fri|sat|sun)[a-z]*\b(?: ?(?:-|–|to|till?|until|and|&|,) ?(?:mon|tue|wed|thu|fri|sat|sun)[a-z]*)*,? (?:from )?\d{1,2}(?:[:.]\d\d)? ?(?:am|pm)? ?(?:-|–|to|till?|until) ?\d{1,2}\b[^?"“]*$/i,
  ],
  ['Phone', /^\W*(?=(?:\D*\d){8})\+?[\d ()/-]{9,20}$/],
  [
    'Address',
    /^\W*\d{1,4}[a-z]? (?:\p{L}+ ){1,3}(?:street|st|road|rd|lane|avenue|ave|square|way|place|drive|court|quay)\b(?:,? [\p{L}\d ]{2,30})?[\s.]*$/iu,
  ],
] as const
/** "Write our story, we started in 2014 in a garage", "write in Dutch: welkom". */
const OUR_STORY = new RegExp(
  `^\\W*${ASKS}(?:(?:can|could) i |i(?: want|'d like) to )?(?:(?:write|tell|add|put)(?: down)? (?:our|my) (?:story|history)[,.:;?] ?(?=(?:we|i|it|our|my)\\b)|write in [a-z]+: )["“]?([^"“”]{8,300}?)["”]?[\\s.!]*$`,
  'i',
)
/** "Remove the line that says 30 days to return" writes nothing. */
const TAKES_OFF = new RegExp(`^\\W*${ASKS}(?:remove|delete|hide|take|get rid|lose|drop)\\b`, 'i')
/** "The moving text should also say open on Sundays". */
const ALSO = /\b(?:also|too|as well)\b(?! as\b)|^\W*(?:please |can you )*add\b/i
const ONLY_ASKS = /^\W*(?:do|does|did|is|are|was|why|what|when|where|who|how)\b/i
/** "Can you write Spring is here on the big picture". */
const ON_PICTURE = new RegExp(
  `^\\W*${ASKS}(?:write|put|print) ${NEW_TEXT} (?:on|over|across|onto|into|in) ((?:the|my|our) [\\w ]+?)${END}`,
  'i',
)
