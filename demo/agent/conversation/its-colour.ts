import { readSentence } from '../learning/traits'
import { subjectOf, TAKES_AWAY, withoutStart } from './earlier'
import { isOwnSentence } from './other-words'

/** "In red" after the wishlist's icon is said of that, though it has no colour of its own, and paints no buttons. */
export function inItsColour(message: string, earlier: string): string | undefined {
  const { symbols, places } = readSentence(withoutStart(message))
  const [place, old] = places
  const [colour] = readSentence(earlier).places.filter(({ kind }) => kind === 'colour')
  // "The message at the top is still orange" after other things became green.
  if (colour && place?.kind === 'part' && colour.value !== old?.value && STILL_OLD.test(symbols.join(' ')))
    return `Make the ${place.value} ${colour.value}`
  const part = TAKES_AWAY.test(earlier) ? undefined : subjectOf(earlier)
  if (!part || IN_MAIN_COLOUR.test(part) || isOwnSentence(message)) return undefined
  if (ANOTHER.test(symbols.join(' ')) && places[0]?.value === 'colours') return `Another colour for the ${part}`
  return COLOUR_ALONE.test(symbols.join(' ')) ? `Make the ${part} ${places[0]?.value}` : undefined
}

const COLOUR_ALONE =
  /^(?:(?:in|make|turn|paint|can|could|should|be|with|an?|nice) )*\{colour\}(?: (?:please|pls|one|ones))*$/
const STILL_OLD = /^(?:the|my|our) \{part\} (?:is|are) still \{colour\}$/
const ANOTHER =
  /^(?:(?:in|make|try|maybe|can|could|i|we|it|have|want|with|an?) )*(?:other|another|different|new) \{part\}(?: (?:please|pls|then|maybe))*$/
/** Who speaks of them may mean the whole app. */
const IN_MAIN_COLOUR = /^(?:buttons|colours|text|background|icons|products|font|animations|corners)$/
