import { own } from '#shared/records'
import { readSentence, surelyWanted } from '../learning/traits'

/** What says that a thing is too small or too large without naming a size. */
const SIGNS: readonly (readonly [sign: RegExp, size: string])[] = [
  [
    /\b(?:(?:is|are|looks?|seems?|feels?|gets?)(?: \p{L}+){0,3} )?(?:hard|difficult|impossible|not easy) to (?:read|see|spot|find|notice|make out|tap|hit|press)\b/giu,
    'is too small',
  ],
]

/** By the ends of what can be more or less so. */
const REMEDIES: Readonly<Record<string, string>> = {
  '0+': 'bigger',
  '0-': 'smaller',
  '1+': 'darker',
  '1-': 'lighter',
  '2+': 'rounder',
  '2-': 'square',
  '3+': 'bolder',
  '3-': 'thinner',
}
/** "Hide the big banner" says only which, and "the price in red" what else is wanted. */
const OTHER_DEED =
  /^(?:add|move|hide|remove|delete|put|bring|show|swap|replace|change|undo|write|say|call|rename|send|open|like|love|not|never|or|but|than|as|when|if|enough)$/
const HAS_LETTERS = /^(?:text|font|headings|prices|product names)$/
const LONGEST = 18
const WANTS =
  /\b(?:would|could|should|can|may|might|needs?|nicer|better|prettier|prefer|rather|want|suits?|see|imagine|think)\b/i
/** "Those hearts are useless", "the countdown makes people nervous". */
const IS_NO_USE =
  /\b(?:useless|pointless|unnecessary|superfluous|not needed|pushy|nervous|distracts?|distracting|annoy(?:s|ing)?|in the way|no use|nobody (?:uses?|needs?|wants?|looks at)|no one (?:uses?|needs?)|do (?:we|i) (?:really )?need)\b/i
const DISLIKES =
  /\b(?:not a (?:big )?fan of|tired of|sick of|hates?|awful|ugly|horrible|terrible|hideous|hurts?|(?:do not|don'?t) like|can'?t stand)\b/i
/** "People never scroll to the questions". */
const NEVER_SEEN =
  /\b(?:never|nobody|no one|hardly anyone|few people|not many)(?: \p{L}+){0,2} (?:scrolls?|gets?|comes?|sees?|notices?|finds?|reach(?:es)?)\b/iu

/** The wish of somebody who says in any words how a part of the app ought to be, or ought not: "the prices are hard to spot". */
export function remedyFor(message: string): string | undefined {
  const said = SIGNS.reduce((text, [sign, size]) => text.replace(sign, size), message)
  const { places, symbols } = readSentence(said)
  const ends = surelyWanted(said).flatMap((end) => own(REMEDIES, end) ?? [])
  // "The red badge should be bigger" only says which.
  const colour = ends.length === 0 ? places.find(({ kind }) => kind === 'colour') : undefined
  const isOther = places.some(({ kind }) => kind !== 'part' && kind !== 'colour')
  // "The corners of the pictures" are part of them.
  const [part, ...parts] = new Set(
    places.flatMap(({ kind, value }) => (kind === 'part' && value !== 'corners' ? [value] : [])),
  )
  if (!part || parts.length > 0 || isOther || symbols.length > LONGEST) return undefined
  // Thin letters are no small ones.
  if (HAS_LETTERS.test(part) && symbols.some((word) => /^thin(?:ner)?$/.test(word))) return undefined
  // "The green on the buttons is awful".
  if (colour && DISLIKES.test(said)) return `Make the ${part} {colour}`
  if (!colour && IS_NO_USE.test(said)) return `Hide the ${part}`
  if (!colour && NEVER_SEEN.test(said)) return `Move the ${part} up`
  if (symbols.some((word) => OTHER_DEED.test(word))) return undefined
  // "The header would be nicer in white".
  if (colour) return WANTS.test(said) ? `Make the ${part} ${colour.value}` : undefined
  const [remedy, ...others] = ends
  return remedy && others.length === 0 ? `Make the ${part} ${remedy}` : undefined
}
