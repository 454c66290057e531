import { straightApostrophes } from '../../src/main/assistant/gates/apostrophes'
import { withoutReasons } from './other-words'
import { COLOUR_NAME } from './wishes/colour-names'

const DOES =
  'make|put|add|show|hide|remove|take|move|change|use|bring|give|turn|set|get|let|write|announce|delete|replace|swap'
const ASKS = `(?:(?:can|could|would|will|may) (?:you|we|i|it|they|that|this|the|my|our)|please|let'?s|(?:i|we)(?:'d| would) (?:\\p{L}+ )?(?:like|love|prefer)|(?:i|we) (?:\\p{L}+ )?(?:want|need)|(?:${DOES}))(?!\\p{L})`
const REQUEST = new RegExp(
  `(?:^|[,;.!?:]\\s*|\\s(?=(?:and|but|so)\\s))(?:(?:and|but|so|now|then|well|honestly|maybe|also)[\\s,]+)*(${ASKS}[\\s\\S]*)$`,
  'iu',
)

/** "The header looks odd" tells what "can it be centred" is about. */
const SUBJECT =
  /(?<!\p{L})(?:the|my|our|these|those|your) ((?:(?!and |is |are |in |on |at |of )\p{L}+ ){0,2}?\p{L}+)(?=(?: (?:at|on|in|under|over|of) (?:the|our|my) \p{L}+)? (?:is|are|looks?|feels?|seems?|has|have|gets?|takes?|feel|don't|doesn't|isn't|aren't)(?!\p{L}))/giu
const COLOUR_SAID = new RegExp(`(?<!\\p{L})${COLOUR_NAME}(?!\\p{L})`, 'giu')
const POINTS_BACK = /(?<!\p{L})(?:it|them|they|that|those|this)(?!\p{L})/iu

/** What is asked for after a word about how things are; its "it" is named. None where it stays open what that means. */
export function requestsIn(message: string): string[] {
  const words = straightApostrophes(message)
  const found = REQUEST.exec(words)
  const context = words.slice(0, found?.index)
  const request = withoutReasons(found?.[1] ?? '')
  if (!request || !context.trim()) return []
  if (!POINTS_BACK.test(request)) return [request]
  const subject = [...context.matchAll(SUBJECT)].at(-1)?.[1]
  const colours = /colou?r$/i.test(subject ?? '') ? (context.match(COLOUR_SAID) ?? []) : []
  // "A dusty pink, #D8A7B1 to be exact".
  const colour = colours.find((said) => said.startsWith('#')) ?? colours.at(-1)
  const meant = colour || (subject && `the ${subject}`)
  return meant ? [request.replace(POINTS_BACK, meant)] : []
}
