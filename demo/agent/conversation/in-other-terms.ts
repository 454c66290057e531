import { partIn, readSentence } from '../learning/traits'
import { ANY_COLOUR } from '../wishes/colour-names'
import type { Earlier } from './earlier'
import { isHeard } from './other-words'

/** The wish or the question behind what is said in terms that none has: "like 4px", "rather gloomy", "one step lighter". */
export function inOtherTerms(message: string, { words, wrote }: Earlier): string | undefined {
  if (wrote && ASKS_WHERE_ELSE.test(message)) return `Does “${wrote}” stand on any other page?`
  // After bolder prices that wants thinner ones.
  if (OF_WEIGHT.test(words) && LIGHTER.test(message)) return message.replace(LIGHTER, 'thinner')
  // "Could the round pictures carry their names underneath?"
  if (NAMES_BELOW.test(message) && !CHANGES_LOOK.test(message) && partIn(message) === 'categories')
    return 'Have the categories names below them?'
  if (MORE_AT_ONCE.test(message)) return 'How do I get people to buy more at once?'
  return (
    likeThing(message) ??
    ofHeavyLetters(message) ??
    inPixels(message) ??
    ofBanner(message) ??
    withPartNamedFirst(message)
  )
}

/** "Does it show on the contact page too?", "where else do people see my hours" after these were written. */
const ASKS_WHERE_ELSE =
  /\b(?:does|do|is|are|will) (?:it|that|this|they|those) (?:also )?(?:show|stand|appear|there|visible|seen)\b.*\bpages?\b|\bwhere else (?:do|does|can|will|is|are)\b/i
const OF_WEIGHT = /\b(?:bold\w*|thick\w*|thin\w*)\b/i
const LIGHTER = /\blighter\b/i
const NAMES_BELOW = /\bnames?\b.*\b(?:underneath|beneath|below|under)\b/i
const CHANGES_LOOK = /\b(?:bigger|larger|smaller|bold\w*|thinn?er|hide|remove|without|colou?r)\b/i

/** "What's the best way to get people to buy more per order?" */
const MORE_AT_ONCE =
  /\b(?:buy|spend|order|sell|take|add) (?:\p{L}+ )?more (?:things |stuff |products )?(?:per|each|every|in (?:one|each|every|an)|at once|with (?:one|each|every))(?: (?:order|cart|basket|purchase|time))?\b|\b(?:bigger|larger|higher) (?:orders|baskets|carts|order value)\b/iu

/** "The letters look as before. Would you be so kind as to make them larger?", "the red bubble on the cart, make it green". */
function withPartNamedFirst(message: string): string | undefined {
  const [, told = '', how = ''] = MAKES_IT.exec(message) ?? NAMED_ONLY.exec(message) ?? []
  const parts = readSentence(told).places.filter(({ kind }) => kind === 'part')
  const [part] = parts
  const wish = `Make the ${part?.value} ${how}`
  return part && parts.every(({ value }) => value === part.value) && isHeard(wish) ? wish : undefined
}
const HOW = `((?:bigg|larg|small|bold|thinn|dark|light|round|tall)er|(?:(?:dark|light) )?${ANY_COLOUR})(?: please)?[\\s.!?]*$`
const MAKES_IT = new RegExp(
  `^([^"“”:]+)[.!?;] (?:[^"“”:.!?;]*\\bmake (?:it|them|those|that)|(?:could|can|might|should) (?:it|they|those|that) (?:perhaps |please |maybe )?(?:be|become)) (?:(?:a (?:little|bit|touch)|slightly|somewhat|much) )?${HOW}`,
  'i',
)
const NAMED_ONLY = new RegExp(
  `^(?![^,]*\\b(?:is|are|looks?|has|have|says?)\\b)\\W*((?:the|my|our|that|those) [^"“”:,.;!?]+), (?:please |can you |could you )?make (?:it|them) ${HOW}`,
  'i',
)

/** "Make the app look more like coffee, browns". */
function likeThing(message: string): string | undefined {
  if (!LIKE_THING.test(message)) return undefined
  const { places } = readSentence(message)
  const [colour, other] = new Set(places.map(({ kind, value }) => (kind === 'colour' ? value : '')))
  return colour && other === undefined ? `Make the app ${colour}` : undefined
}
const LIKE_THING =
  /^[^"“”:.!?]*\b(?:app|shop|store|everything)\b (?:(?:should|could|to|look|feel|be|a|bit|little|more) )*like (?:the |a )?\p{L}+(?:[,. ]+\p{L}+){0,3}[\s.!]*$/iu

/** "Perhaps the headings could be a little less heavy". */
function ofHeavyLetters(message: string): string | undefined {
  const parts = readSentence(message).places.filter(({ kind }) => kind === 'part')
  const [part] = parts
  return part && parts.length === 1 && IN_LETTERS.test(part.value) && TOO_HEAVY.test(message)
    ? `Make the ${part.value} thinner`
    : undefined
}
const IN_LETTERS = /^(?:headings|text|prices|product names)$/
const TOO_HEAVY = /\b(?:less|too|so|rather|quite|a (?:little|bit)) (?:heavy|fat)\b/i

/** "Just a tiny bit rounder, like 4px". */
function inPixels(message: string): string | undefined {
  const [, size] = PIXELS.exec(message) ?? []
  const part = partIn(message)
  return size && ROUND.test(message) && (!part || part === 'corners') ? `Round all corners by ${size} px` : undefined
}
const PIXELS = /\b(\d{1,2}) ?(?:px|pixels?|points?|pt)\b/i
const ROUND = /\b(?:round\w*|corners?|radius)\b/i

/** What a photo shows can't be made friendlier, but another one can be. */
function ofBanner(message: string): string | undefined {
  const { places } = readSentence(message.replace(/\b(?:very|large|big) (?=top\b|picture\b|photo\b)/gi, ''))
  if (TOO_DARK.test(message) || LIGHTENS.test(message)) return 'Can a photo be made brighter?'
  return HAS_MOOD.test(message) && places.some(({ value }) => value === 'banner') && !OF_TEXT.test(message)
    ? 'Replace the picture of the banner'
    : undefined
}
/** "The big picture on top is too dark I think". */
const TOO_DARK =
  /^[^"“”:]*\b(?:picture|photo|image|pic)s?(?: (?:at|on|in|of) (?:the |my )?(?:very )?(?:top|banner))? (?:is|are|looks?|seems?) (?:(?:a|bit|little|far|way|much|so|rather|very|quite) )*(?:too )?dark\b(?!.*\b(?:texts?|words?|writing|letters|read)\b)/i
const LIGHTENS =
  /\b(?:make|have|get) (?:the|that|this|my) (?:(?:big|large|top|banner) )*(?:picture|photo|image) (?:(?:at|on|in) (?:the )?(?:top|banner) )?(?:(?:a|bit|little|much) )*(?:light|bright|dark)er\b/i
const HAS_MOOD =
  /\b(?:gloomy|gloomier|dreary|drab|dull|grim|sad|depressing|lifeless|friendlier|happier|livelier|more (?:friendly|cheerful|lively|inviting))\b|\b(?:so|too|rather|very|quite|a bit) dark\b/i
const OF_TEXT = /\b(?:texts?|words?|writing|letters|says?)\b/i
