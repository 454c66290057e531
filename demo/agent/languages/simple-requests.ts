import { normalizeSpelling } from '../../../src/main/assistant/gates/merchant-words'
import { getWordPattern } from './words'

const createPatterns = (names: string) => names.split(', ').map((name) => [name, getWordPattern(name)] as const)

const PARTS = createPatterns(
  'buttons, banner, logo, text, background, product pictures, prices, reviews, categories, search bar, countdown, headings',
)
const COLOURS = createPatterns('red, green, blue, orange, pink, purple, black, white, yellow, brown, grey, beige')
const ACTIONS = createPatterns('bigger, smaller, hide, show, add, dark, light')
const QUESTIONS = [
  ['What does Tessaly cost?', getWordPattern('cost')],
  ['How do I publish my app?', getWordPattern('publish')],
  ['Is my app live yet?', getWordPattern('live')],
  ['How do my customers pay?', getWordPattern('pay')],
] as const

/** Matches words that prevent a translation: "not" may reverse the meaning, and "why" asks for no change. */
const NOT_TRANSLATABLE_PATTERN = getWordPattern('turned')
/** Matches English words. Messages with one of them skip the slow translation. */
const ENGLISH_WORD_PATTERN =
  /\b(?:the|my|our|make|please|with|and|are|want|would|could|you|show|hide|add|dark|light|this|that|we|they|have|has|does|should|need|from|theme|day|look|shop|what|how|why|where|when|which|who|there|next|about|get|got|someone|somebody|hate|love|like|not|less|too|much|did|wrong|change|something|anything|else|more|it|for|pictures?|bigger|smaller|buy|pay|cart|icons?|cards?|checkout|home (?:page|screen))\b/i
const MAX_LENGTH = 70

/**
 * Translates a simple request into English: "Mach die Knöpfe grün" becomes "Make the buttons green". Undefined for
 * messages that say less or more.
 */
export function translateSimpleRequest(message: string): string | undefined {
  const text = normalizeSpelling(message)
  if (text.length > MAX_LENGTH || ENGLISH_WORD_PATTERN.test(text)) return undefined
  const [question] = QUESTIONS.find(([, pattern]) => pattern.test(text)) ?? []
  if (question) return question
  if (NOT_TRANSLATABLE_PATTERN.test(text)) return undefined
  const [part, otherPart] = findNames(PARTS, text)
  const [colour, otherColour] = findNames(COLOURS, text)
  const [action, otherAction] = findNames(ACTIONS, text)
  if (otherPart || otherColour || otherAction) return undefined
  if (colour) return action ? undefined : `Make the ${part ?? 'buttons'} ${colour}`
  if (action === 'add') return part === 'countdown' ? 'Add a countdown' : undefined
  if (action === 'dark') return part ? `Make the ${part} darker` : 'Make it dark'
  if (action === 'light') return part ? `Make the ${part} lighter` : 'Make it light again'
  if (!part || !action) return undefined
  if (action === 'hide') return `Hide the ${part}`
  return action === 'show' ? `Show the ${part} again` : `Make the ${part} ${action}`
}

/** Returns the English names of the parts, colours or actions that a text mentions. */
const findNames = (patterns: typeof PARTS, text: string) =>
  patterns.filter(([, pattern]) => pattern.test(text)).map(([name]) => name)
