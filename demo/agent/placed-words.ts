import { partIn, readSentence } from './learning/traits'
import { capital } from './wishes/design'
import { isNews } from './wishes/news'

/** Merchants seldom say "Announce": they name the place, and what they want to read there. */
export function withPlacedWords(message: string): string | undefined {
  if (ONLY_ASKS.test(message) || TAKES_OFF.test(message)) return undefined
  const [, title, picture = ''] = ON_PICTURE.exec(message) ?? []
  if (title && partIn(picture) === 'banner') return `Let the banner say “${capital(title)}”`
  const [, isLast, story = ''] = ON_HOME.exec(message) ?? []
  if (story && !isNews(story)) return `Write “${capital(story)}” ${isLast ? 'at the end of' : 'on'} the home page`
  const [, under, beside = '', written] = BESIDE_WRITTEN.exec(message) ?? []
  const part = partIn(beside)
  if (under && part && written) return `Write “${written}” ${/above|over/i.test(under) ? 'above' : 'below'} the ${part}`
  const text = IN_BAR.map((pattern) => pattern.exec(message)?.[1]).find(Boolean)
  // "Put the search in the top bar" names only parts of the app.
  const isText = text && readSentence(text).symbols.some((symbol) => !symbol.startsWith('{'))
  const how = ALSO.test(message) ? 'also say' : 'say'
  return isText ? `Let the announcement ${how} “${capital(text)}”` : undefined
}

/** Where the news shall stand that the assistant has offered to announce: "in the green bar", "put it under the photos". */
export function placeForNews(offer: string, message: string): string | undefined {
  const [, news] = /^(?:Announce|Let the announcement say) ["“](.+)["”]$/.exec(offer) ?? []
  if (!news) return undefined
  if (THERE_IN_BAR.test(message)) return `Let the announcement say “${news}”`
  const [, page] = ON_PAGE.exec(message) ?? []
  if (page) return `Put "${news}" at the top of the ${page.toLowerCase()} page`
  const [, where, beside = ''] = BESIDE_PART.exec(message) ?? []
  const part = partIn(beside)?.replace(/^product (?:pictures|cards|names)$/, 'products')
  return where && part ? `${offer} and move the announcement ${where} the ${part}` : undefined
}

export const ASKS =
  "(?:please |can you |can we |could you |could we |i want to |i want you to |i want |i'd like to |i'd like |let's )*"

/** What merchants call the bar with their news. */
const BAR =
  '(?:the |my |our |that |a )?(?:[\\w-]+ )?(?<!(?:tab|search|menu|bottom|navigation|lower|info|progress) )(?:bar|strip|stripe|band|ribbon|ticker|(?:scrolling|moving|running) text|announcement|notice|line)(?: (?:at|on) (?:the )?(?:very )?top(?: of (?:the|my|our) (?:app|home ?page|page|screen|shop))?| up there| on the (?:home ?page|first page))?'
const AT_TOP = '(?:at|on) (?:the )?(?:very )?top(?: of (?:the|my|our) (?:app|home ?page|page|screen|shop))?'
const SHOULD = '(?:should|must|could|can|to|needs to|has to)'
const WRITE = '(?:write|put|print|show|add|have)(?: the (?:text|words?))?'
const TEXT = '(?!something\\b)["“]?([^"“”]{3,80}?)["”]?'
/** "The sale banner" and "something nice" are no words to write. */
const NEW_TEXT = `(?!["“]?(?:the|my|our|an?|some|this|that|it|them|more|another|something|in|on|at)\\b)${TEXT}`
const WANTS_IT =
  "(?:,? (?:and )?(?:i|we) (?:want|need|would like|'d like) (?:that|one|it|this|the same)(?: too| as well)?)?"
const END = `(?:,? (?:instead|now|please|pls))*${WANTS_IT}[\\s.!?]*$`
/** "The bar at the top should say Free shipping over 75 euro", and other ways to say so. */
const IN_BAR = [
  `^.*?\\b(?:${BAR}|the top)(?:,? (?:and )?(?:${SHOULD} )?(?:it|which|that))?(?: ${SHOULD})?(?: also)? (?:says?|saying|reads?|reading)(?: that)?:? ${TEXT}${END}`,
  `^\\W*${ASKS}${WRITE} (?:in|on|at|into|onto) ${BAR}:? (?:that )?${NEW_TEXT}${END}`,
  `^\\W*${ASKS}(?:change|replace|update|switch|set|swap) (?:the (?:text|words?|message) (?:of|in|on) )?${BAR} (?:to|with|into|for):? (?:say )?${TEXT}${END}`,
  `^\\W*${ASKS}${WRITE} ${NEW_TEXT} (?:in|on|to|into|onto|inside) ${BAR}${END}`,
  `^\\W*${ASKS}(?:write|print) ${NEW_TEXT} ${AT_TOP}${END}`,
  `^\\W*${ASKS}(?:make|let|have) (?:it|the app) say ${TEXT} ${AT_TOP}${END}`,
  // "Put sale items at the top" is about the goods.
  `^\\W*${ASKS}put (?=.*\\b(?:\\w+day|\\d+|from|until|clos(?:ed|ing)|free)\\b)${NEW_TEXT} ${AT_TOP}${END}`,
  `^\\W*${NEW_TEXT} (?:should|must|has to|needs to) (?:stand|be|go) in ${BAR}${END}`,
  `^\\W*${BAR}: ?${TEXT}${END}`,
  // "Merry Christmas at the top please".
  `^\\W*${ASKS}(?:(?:write|put|add|say) )?((?:merry|happy|welcome|thank you|hello)\\b[^"“”]{3,60}?) ${AT_TOP}${END}`,
].map((pattern) => new RegExp(pattern, 'i'))
const THERE_IN_BAR = new RegExp(`^\\W*${ASKS}(?:(?:put|write|show) (?:it|that|this) )?(?:in|on|into) ${BAR}${END}`, 'i')
const ON_PAGE =
  /^\W*(?:(?:put|write|show) (?:it|that|this) )?(?:at the top of|on|in) the (product|cart|orders|profile|search|wishlist)(?: pages?)?(?: please| then)?[\s.!]*$/i
const BESIDE_PART = new RegExp(
  `^\\W*${ASKS}(?:(?:put|write|show) (?:it|that|this) )?(?:right |just )?(under|below|above) ([\\w ]+?)${END}`,
  'i',
)
/** "Write under the reviews: thank you for ten years". */
const BESIDE_WRITTEN = new RegExp(
  `^\\W*${ASKS}(?:write|put|add|say)(?: (?:an?|some|the) (?:\\w+ )?(?:text|line|sentence|words|title))? (under|below|above|over) ((?:the|my|our) [\\w ]+?)(?:: ?| that ) ?${TEXT}${END}`,
  'i',
)
/** "Put our story on the page: we began with one loom", "write on the front page that we began with one loom". */
const ON_HOME = new RegExp(
  `^\\W*${ASKS}(?:write|put|add|show|say|tell)(?: (?:our|my|a|an|the|some|this|these) (?:\\w+ )?(?:story|history|texts?|words|sentences?|lines?))? (?:on|to|in|at the (end|bottom) of) (?:the |my |our )?(?:(?:home|first|front|main|start) ?)?page(?:: ?| that (?=(?:we|i|our|my)\\b))["“]?([^"“”]{8,300}?)["”]?[\\s.!]*$`,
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
