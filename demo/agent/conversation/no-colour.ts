import { readSentence } from '../learning/traits'
import type { Reply } from '../wishes/wish'
import { type Earlier, subjectOf, TAKES_AWAY, withoutStart } from './earlier'
import { isHeard, isOwnSentence } from './other-words'

/** "In red" after the wishlist's icon, which has no colour of its own, paints no buttons unasked. */
export function withoutColour(message: string, { words }: Earlier): Reply | undefined {
  const { symbols, places } = readSentence(withoutStart(message))
  const part = TAKES_AWAY.test(words) ? undefined : subjectOf(words)
  const colour = COLOUR_ALONE.test(symbols.join(' ')) ? places[0]?.value : undefined
  if (!part || !colour || IN_MAIN_COLOUR.test(part) || isOwnSentence(message)) return undefined
  if (isHeard(`Make the ${part} ${colour}`)) return undefined
  const whose = part.endsWith('s') ? 'their' : 'its'
  return {
    text: `I can’t give the ${part} a colour of ${whose} own. Shall the buttons and links have it?`,
    yes: `Make the buttons ${colour}`,
  }
}

const COLOUR_ALONE =
  /^(?:(?:in|make|turn|paint|it|them|that|this|can|could|should|be|with|an?|nice) )*\{colour\}(?: (?:please|pls|one|ones))*$/
/** Who speaks of them may mean the whole app. */
const IN_MAIN_COLOUR = /^(?:buttons|colours|text|background|icons|products|font|animations|corners)$/
