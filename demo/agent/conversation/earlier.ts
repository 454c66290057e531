import { isKnown, isReplyOnly, type Meaning, meaningsOf } from '../reading/meanings'
import { PLACEHOLDER, partIn } from '../words/sentence'
import type { Change } from './memory'
import { POINTS_BACK } from './topic'

/**
 * Returns the requests that restore the earlier look of a part. "I liked the headings before" undoes all changes back
 * to the last one of the headings, then repeats the later ones. Undefined for other messages.
 */
export function requestsToRestore(message: string, changes: readonly Change[]): readonly string[] | undefined {
  const part = EARLIER_LOOK_PATTERN.test(message) ? partIn(message) : undefined
  if (!part) return undefined
  const index = changes.findLastIndex(({ words }) => partIn(words) === part)
  const after = changes.slice(index + 1)
  if (index < 0) return UNDO_PATTERN.test(message) ? ['How do I get an older design back?'] : undefined
  return after.length === 0
    ? ['Undo it']
    : [`Undo the last ${after.length + 1} changes`, ...after.map(({ words }) => words)]
}
const UNDO_PATTERN = /\bundo the\b/i
const EARLIER_LOOK_PATTERN =
  /\b(?:(?:liked?|preferred|want) .*\b(?:before|old)|(?:was|were) (?:better|nicer)|undo the|old (?:size|colou?r|look) again)\b/i

/**
 * Returns the question that a follow-up asks, such as "ok and on Android?" after "How do I publish my app?" It is the
 * most likely meaning of both messages together, apart from the first question itself.
 */
export function nextQuestion(message: string, before: string): Meaning | undefined {
  if (!POINTS_BACK.test(message) || CHANGE_REQUEST_PATTERN.test(message) || !isReplyOnly(before)) return undefined
  const all = meaningsOf(`${before} ${message}`)
  const others = all.filter(({ sentence }) => sentence !== before && isKnown(sentence) && !PLACEHOLDER.test(sentence))
  const rest = others.reduce((sum, { certainty: confidence }) => sum + confidence, 0)
  return others[0] && { ...others[0], certainty: others[0].certainty / Math.max(rest, MIN_PROBABILITY) }
}
const MIN_PROBABILITY = 0.2
const CHANGE_REQUEST_PATTERN = /\b(?:add|change|hide|make|move|put|remove|show)\b/i
