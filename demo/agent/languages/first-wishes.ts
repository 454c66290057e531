import { asHeard, spoken } from '../../../src/main/assistant/gates/merchant-words'
import { COLOURS, DEEDS, PARTS, QUESTIONS } from './first-words'

/** Who says "not" may mean anything, and who asks "why" wants none of it done. */
const TURNED = spoken({
  es: 'no|sin|nunca|por qué|cuánto|cómo',
  fr: 'ne|pas|sans|jamais|pourquoi|combien|comment',
  de: 'nicht|kein\\w*|ohne|nie|warum|wieso|wie',
  pt: 'não|nao|sem|nunca|por que|quanto|como',
  it: 'non|senza|mai|perché|quanto|come',
  nl: 'niet|geen|zonder|nooit|waarom|hoeveel|hoe',
  hi: 'नहीं|मत|बिना|क्यों|कैसे|कितना|nahi|mat|kyon|kaise',
  ar: 'لا|ليس|بدون|لماذا|كيف|كم',
  ja: 'ない|なぜ|どう|いくら',
  zh: '不|没|别|为什么|怎么|多少',
  ro: 'nu|fără|de ce|cât|cum',
  tr: 'değil|olmasın|neden|nasıl|kaç',
})
/** Who writes one of these words writes English. That saves most messages a search that takes its time. */
const ENGLISH =
  /\b(?:the|my|our|make|please|with|and|are|want|would|could|you|show|hide|add|dark|light|this|that|we|they|have|has|does|should|need|from|theme|day|look|shop|what|how|why|where|when|which|who|there|next|about|get|got|someone|somebody|hate|love|like|not|less|too|much|did|change|something|anything|else|more|it|for|pictures?|bigger|smaller|buy|pay|cart|icons?|cards?|checkout|home (?:page|screen))\b/i
const MOST_LETTERS = 70

/** "Mach die Knöpfe grün" is "Make the buttons green"; nothing for a message that says less, or more than that. */
export function firstWishIn(message: string): string | undefined {
  const text = asHeard(message)
  if (text.length > MOST_LETTERS || ENGLISH.test(text)) return undefined
  const [question] = QUESTIONS.find(([, said]) => said.test(text)) ?? []
  if (question) return question
  if (TURNED.test(text)) return undefined
  const [parts = [], colours = [], deeds = []] = [PARTS, COLOURS, DEEDS].map((table) =>
    table.flatMap(([english, said]) => (said.test(text) ? english : [])),
  )
  if (parts.length > 1 || colours.length > 1 || deeds.length > 1) return undefined
  const [[part], [colour], [deed]] = [parts, colours, deeds]
  if (colour) return deed ? undefined : `Make the ${part ?? 'buttons'} ${colour}`
  if (deed === 'add') return part === 'countdown' ? 'Add a countdown' : undefined
  if (deed === 'dark' || deed === 'light') {
    return part ? `Make the ${part} ${deed}er` : deed === 'dark' ? 'Make it dark' : 'Make it light again'
  }
  if (!part || !deed) return undefined
  return deed === 'hide' ? `Hide the ${part}` : deed === 'show' ? `Show the ${part} again` : `Make the ${part} ${deed}`
}
