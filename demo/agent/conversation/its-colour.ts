import { readSentence } from '../learning/traits'
import { subjectOf, TAKES_AWAY, withoutStart } from './earlier'
import { isOwnSentence } from './other-words'

/** "In red" after the wishlist's icon is said of that, though it has no colour of its own, and paints no buttons. */
export function inItsColour(message: string, earlier: string): string | undefined {
  const { symbols, places } = readSentence(withoutStart(message))
  const part = TAKES_AWAY.test(earlier) ? undefined : subjectOf(earlier)
  const colour = COLOUR_ALONE.test(symbols.join(' ')) ? places[0]?.value : undefined
  const isOfAll = !part || IN_MAIN_COLOUR.test(part) || isOwnSentence(message)
  return colour && !isOfAll ? `Make the ${part} ${colour}` : undefined
}

const COLOUR_ALONE =
  /^(?:(?:in|make|turn|paint|can|could|should|be|with|an?|nice) )*\{colour\}(?: (?:please|pls|one|ones))*$/
/** Who speaks of them may mean the whole app. */
const IN_MAIN_COLOUR = /^(?:buttons|colours|text|background|icons|products|font|animations|corners)$/
