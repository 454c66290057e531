import { partIn, readSentence } from '../learning/traits'
import { ANY_COLOUR } from '../wishes/colour-names'
import { inShort } from '../wishes/section-names'
import { type Earlier, POINTS_BACK, withoutStart } from './earlier'
import { NEXT } from './other-places'
import { isHeard } from './other-words'

/** "Move it up" and "call it Green friends" after a section was added. */
export function aboutSection(message: string, { words, section, other, wrote }: Earlier): string | undefined {
  if (section && other && SWAPS.test(message))
    return `Swap the “${inShort(section)}” section and the “${inShort(other)}” section`
  const name = inShort(wrote || section)
  const called = `the “${name}” ${wrote && GOES.test(message) ? 'line' : 'section'}`
  const [, place] = wrote ? (PLACE_ALONE.exec(message) ?? []) : []
  if (place) return `Move ${called} ${/^\w+er$/.test(place) ? place : `to the ${place}`}`
  const [, size] = section && !wrote ? (PICTURES.exec(withoutStart(message)) ?? []) : []
  if (size) return `Make ${called} ${/^small/i.test(size) ? 'smaller' : 'bigger'}`
  const pointed = message.replace(POINTS_BACK, (_, before) => `${before}${called}`)
  const isOfColour = NAMES_INK.test(message) && readSentence(message).places.some(({ kind }) => kind === 'colour')
  const itsText = isOfColour ? `the text of ${called}` : called
  const [, ink = ''] = wrote ? (INK.exec(withoutStart(message)) ?? []) : []
  if (ink) return `Make the text of ${called} ${ink}`
  const named = wrote && pointed === message ? message.replace(THE_TEXT, itsText) : pointed
  // "And after that the categories" puts those below it, or below what was put there since.
  const next = partIn(NEXT.exec(message)?.slice(1).find(Boolean) ?? '')
  const below = `Put the ${next} below ${called}`
  if (name && next && isHeard(below)) return /^(?:Move|Put) /.test(words) ? undefined : below
  if (!name || named === message) return undefined
  if (isHeard(named)) return named
  // "Move it below the big picture" names the banner, and "below the coffee beans" can only be another section.
  const beside = named.replace(BESIDE_ONE, (_, moved, other) => `${moved} the ${partIn(other) ?? `“${other}” section`}`)
  return beside !== named && isHeard(beside) ? beside : undefined
}

/** After two were added. */
const SWAPS =
  /^\W*(?:(?:no|now|ok|and|please|actually|can you)\W+)*(?:swap|switch) (?:them|those|these|the two|both)(?: round| around| please)*\W*$/i
/** "As big pictures" after a row of products was added. */
const PICTURES =
  /^(?:(?:as|with|in|make|the|its|their) )*(?=\p{L}+ \p{L}+\W*$)(?:pictures |photos |images )?(bigger|big|larger|large|smaller|small)(?: pictures| photos| images)?\W*$/iu
/** Of several lines in a section only the one that is spoken of goes. */
const GOES = /\b(?:hide|remove|delete|take)\b/i
const NAMES_INK = /\b(?:texts?|letters|words|writing)\b/i
/** "With white letters" after an announcement. */
const INK = new RegExp(`^(?:with |in )?(${ANY_COLOUR}) (?:letters|text|words|writing)(?: please)?\\W*$`, 'i')
/** "On top please" after a text was written. */
const PLACE_ALONE =
  /^\W*(?:(?:no|and|actually|maybe|please|rather|a bit|a little|further|right)\W+)*(?:(?:to|at|on)(?: the)?(?: very)? )?(top|bottom|end|higher|lower)(?: of (?:the|my) (?:home ?)?page| please| instead)*\W*$/i
/** "Center the text" after one was written. */
const THE_TEXT = /(?<!["“][^"”]*)\bthe (?:new )?(?:text|line|words|sentence|writing)\b/i
const BESIDE_ONE =
  /^(\W*(?:move|put) .+? (?:above|below|under|over|before|after)) (?:the |my |our )?(?!.*\bsection\b)([\p{L} ]{3,40}?)(?: please)?\W*$/iu
