import { own } from '#shared/records'
import { partIn, readSentence } from '../learning/traits'
import { PLAIN_COLOUR, valuesOf } from '../reading/said-colours'
import { ANY_COLOUR, PAPERS } from '../wishes/colour-names'
import { namesOf } from './in-full'
import type { Memory } from './memory'
import { isHeard } from './other-words'

/** Another shade of a colour, in whatever words: "the green is so dark. Can it be something friendlier?" */
export const wishedShade = (memory: Memory, message: string): string | undefined =>
  darkLike(message) ??
  notSo(message) ??
  duller(memory, message) ??
  softerThan(memory, message) ??
  another(memory, message) ??
  ofThatColour(memory, message)

/** "Make the app darker, like espresso". */
function darkLike(message: string): string | undefined {
  const [, thing = ''] = partIn(message) ? [] : (DARK_THING.exec(message) ?? [])
  const [colour = 'brown'] = valuesOf(readSentence(thing).places, 'colour')
  return thing ? `Make the background dark ${colour}` : undefined
}
const DARK_THING =
  /\bdark(?:er)?\b[^.!?]*\blike (?:an? |some |my |the )?(espresso|mocha|coffee|chocolate|wood|wine|forest|moss|plums?|aubergine)\b/i

/** "That's light. I want it dark". */
function notSo(message: string): string | undefined {
  const [, how] = IS_NOT_SO.exec(message) ?? []
  return how && `Make it ${how.toLowerCase()}`
}
const IS_NOT_SO =
  /^\W*(?:that|it|this)(?:['’]?s| is| looks?) (?:\p{L}+ )?(?:light|dark|bright)[,.;!]+ (?:but )?i (?:want|wanted|need|said|meant) (?:it )?(light|dark)\W*$/iu

function ofThatColour({ hasJustChanged: isTold }: Memory, message: string): string | undefined {
  const { places, symbols } = readSentence(message.replace(MORE_OF_IT, ''))
  const [colour, other] = new Set(valuesOf(places, 'colour'))
  const isNamed = places.every(({ kind, said }) => kind === 'colour' && A_COLOUR.test(said))
  // "A softer green, please" at first is said of the green that is there.
  const [, name] = /^softer (.+)$/.exec(colour ?? '') ?? []
  if (name && !other && !isTold && isNamed) return `Make the ${name} softer`
  if (!colour || other || !isNamed || !THE_COLOUR.test(symbols.join(' '))) return undefined
  const how = symbols.findLast((symbol) => own(SHADES, symbol))
  return how && [`Make the ${colour} ${own(SHADES, how)}`].find(isHeard)
}
/** "The ink" is black, and no colour that is meant. */
const A_COLOUR = new RegExp(`\\b${ANY_COLOUR}$`, 'i')
/** "The green bar" is no green. */
const THE_COLOUR =
  /\b(?:the|that|this|my|our) \{colour\}(?! (?:bar|strip|stripe|band|line|ribbon|box|thing|part|one)\b)/
/** "Warmer, like more green in it". */
const MORE_OF_IT = /,? (?:like |with )?(?:a (?:bit|little) )?more \p{L}+ in it\b/iu
const SHADES: Readonly<Record<string, string>> = {
  warmer: 'warmer',
  cooler: 'cooler',
  colder: 'cooler',
  softer: 'softer',
  gentler: 'softer',
  calmer: 'softer',
  quieter: 'softer',
  friendlier: 'lighter',
  fresher: 'lighter',
  happier: 'lighter',
  lighter: 'lighter',
  darker: 'darker',
}

/** "Could the orange be more like a terracotta?" After a part got that colour, it is said of this one. */
function another({ before, hasJustChanged }: Memory, message: string): string | undefined {
  const { places, symbols } = readSentence(message)
  const [old, next, ...others] = places.map(({ kind, value }) => (kind === 'colour' ? value : ''))
  const isOfLast = hasJustChanged && readSentence(before.words).places.some(({ value }) => value === old)
  if (!old || !next || old === next || others.length > 0 || isOfLast) return undefined
  return FOR_ANOTHER.test(symbols.join(' ')) ? [`Change the ${old} to ${next}`].find(isHeard) : undefined
}
const FOR_ANOTHER =
  /\b(?:the|that|this|my|our) \{colour\} (?:\S+ )*(?:more like|rather|what about|how about|be|become) (?:an? )?\{colour\}/

/** "More dusty, less barbie", and "the pink is too bright, more like old rose" after it became so. */
function duller({ before, hasJustChanged }: Memory, message: string): string | undefined {
  const { places } = readSentence(message)
  const [named, other = ''] = valuesOf(places, 'colour')
  const painted = valuesOf(readSentence(before.words).places, 'colour').filter((colour) => !own(PAPERS, colour))
  const colour = named ?? (painted.length === 1 ? painted[0] : undefined)
  const isDuller = LESS_LOUD.test(message) || (TOO_STRONG.test(message) && other.startsWith('soft '))
  if (!hasJustChanged || !colour || !isDuller || places.some(({ kind }) => kind !== 'colour')) return undefined
  return [`Make the ${colour.replace(/^(?:soft|light|dark) /, '')} softer`].find(isHeard)
}
const LESS_LOUD =
  /\b(?:more (?:dusty|muted|faded|subtle|powdery|greyish)|(?:dusti|dull|grey)er|less (?:barbie|candy|bubblegum|neon|garish|loud|shiny|screaming))\b/i

/** "Could it be softer?" and "the red is too strong" after a part got its colour. */
function softerThan({ before, hasJustChanged }: Memory, message: string): string | undefined {
  const { places, symbols } = readSentence(message)
  const [colour] = hasJustChanged ? valuesOf(readSentence(before.words).places, 'colour') : []
  const isTooStrong = TOO_STRONG.test(message) && places.every(({ value }) => value === colour)
  const isSofter = symbols.some((symbol) => own(SHADES, symbol) === 'softer')
  if (!colour || !(isSofter || isTooStrong) || places.some(({ kind }) => kind !== 'colour')) return undefined
  return namesOf(before)
    .flatMap((name) => [
      ...(PLAIN_COLOUR.test(colour) ? [`Make the ${name} soft ${colour}`] : []),
      ...(colour.startsWith('soft ') ? [`Make the ${colour.slice('soft '.length)} softer`] : []),
      `Make the ${name} lighter`,
      `Make the ${name} a little lighter`,
    ])
    .find(isHeard)
}
const TOO_STRONG = /\b(?:too|so|rather|quite) (?:strong|loud|harsh|aggressive|bright|intense)\b/i
