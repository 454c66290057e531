import { classifyRedesign, mentionsScope, modeIn } from '../../../src/main/assistant/gates/redesign-request'
import { isOpinion } from '../asking-back'
import type { Talk } from '../fulfil'
import { SURE } from '../reading/certainty'
import { isNews, WANTS_NOTE } from '../wishes/news'
import { occasionIn } from '../wishes/redesign'

/** Whether it wants another look for whole pages, which begins with a question. */
export function asksForNewLook(said: string, { words, understood }: Pick<Talk, 'words' | 'understood'>): boolean {
  if (
    [ASKS_WHY, WANTS_NOTE, IS_OVER, ENDS_ON, NO_NEW_LOOK].some((other) => other.test(said)) ||
    isNews(said) ||
    isOpinion(said)
  )
    return false
  // "The Easter thing is still on" asks for no new look.
  if (understood?.kind === 'likely' && !understood.sentences.some(classifyRedesign)) return false
  const isAnswered = understood?.kind === 'told'
  if (isAnswered && (understood.certainty >= SURE || ASKS_ABOUT.test(said) || IS_LETTER.test(said))) return false
  // What shall stand in the app is no wish for its look.
  return classifyRedesign(words.replace(/“[^”]*”/g, ''))
}

/** A push for Black Friday changes no design, and a Christmas gift guide is no Christmas look. */
const IS_LETTER =
  /\bbutton\b.*\b(?:goes|leads?|links?|opens?)\b|\b(?:push|notification|e-?mail|newsletter|gift (?:guide|ideas?))\b|\b(?:links?|leads?) to\b/i
/** "Let the countdown end on New Year's Eve" */
const ENDS_ON = /\bcountdown ends? \S/i
/** "I don't want a redesign" */
const NO_NEW_LOOK = /\b(?:no|not|don'?t|never|without)\b[^,.;]*\b(?:redesign|new (?:look|design))\b/i
/** Nobody dresses up for a sale that has ended. */
const IS_OVER =
  /^\W*(?:please |can you |could you )*take (?:the|my|all|this|that|these|those)\b.* (?:off|away|out|down)\b|\b(?:stuff|things?|look|decorations?|everything) (?:gone|away|off|out|down)\W*$|\b(?:is|are|was|has|have) (?:already |now |finally )?(?:over|ended|finished|done)(?:\W*$|[,.;!] )/i
/** "Can I plan the sale for Friday?" */
const ASKS_ABOUT = /^\W*(?:(?:can|could|may|should|do|must) (?:i|we)|how|what|where|who|will|does|is|are)\b/i
const ASKS_WHY =
  /^\W*(?:and |so |but )*(?:why|(?:is|are|was|were|does|did|has|have) (?:the|my|our|there|dark|light)\b|when(?:'?s| is| are| does)|what (?:can|could|should) (?:i|we) do)\b/i

/** Whether it may be meant for the question how far a redesign goes. "What is the weather?" is not. */
export const mayAnswer = (words: string) =>
  mentionsScope(words) || modeIn(words) !== null || occasionIn(words) !== '' || UNSURE.test(words)

const UNSURE =
  /^\W*\S+(?:\s+\S+)?\W*$|\b(?:not sure|(?:don't|dont|do not) (?:know|mind|care)|no idea|you (?:choose|decide|pick)|up to you|whatever|which one|what do you mean)\b/i

/** "A Christmas theme for the whole app, dark" leaves no question open. One page alone has no light or dark of its own. */
export function saysAll(message: string): boolean {
  // "The dark theme is ugly on all pages" asks for none.
  const mode = /\b(?:is|are|was|looks?)\b|'s\b/i.test(message) ? null : modeIn(message)
  return EVERY_PAGE.test(message) ? mode !== null : mode === 'keep' && HOME_PAGE.test(message)
}
const EVERY_PAGE = /\b(?:everywhere|(?:all|every|whole|entire) (?:\w+ )?(?:app|pages?|screens?|tabs?))\b/i
const HOME_PAGE = /\bhome (?:page|screen|tab)\b/i
