import { findMeanings, isReplyOnly, isSupportedSentence, type PossibleMeaning } from '../reading/meanings'
import { findPart, PLACEHOLDER } from '../words/sentence'
import type { ReportedChange } from './memory'
import { BACK_REFERENCE_PATTERN } from './topic'

/**
 * Returns the requests that restore the earlier look of a part. "I liked the headings before" undoes all changes back
 * to the last change of the headings, then repeats the changes that came after it. Undefined for other messages.
 */
export function getRestoreRequests(message: string, changes: readonly ReportedChange[]): readonly string[] | undefined {
  const part = EARLIER_LOOK_PATTERN.test(message) ? findPart(message) : undefined
  if (!part) return undefined
  const index = changes.findLastIndex(({ words }) => findPart(words) === part)
  if (index < 0) return UNDO_PATTERN.test(message) ? ['How do I get an older design back?'] : undefined
  const laterChanges = changes.slice(index + 1)
  return laterChanges.length === 0
    ? ['Undo it']
    : [`Undo the last ${laterChanges.length + 1} changes`, ...laterChanges.map(({ words }) => words)]
}
const UNDO_PATTERN = /\bundo the\b/i
const EARLIER_LOOK_PATTERN =
  /\b(?:(?:liked?|preferred|want) .*\b(?:before|old)|(?:was|were) (?:better|nicer)|undo the|old (?:size|colou?r|look) again)\b/i

/**
 * Returns the question that a follow-up asks, such as "ok and on Android?" after "How do I publish my app?" It is the
 * most likely meaning of both messages together, apart from the first question itself.
 */
export function findNextQuestion(message: string, lastQuestion: string): PossibleMeaning | undefined {
  if (!BACK_REFERENCE_PATTERN.test(message) || CHANGE_REQUEST_PATTERN.test(message) || !isReplyOnly(lastQuestion))
    return undefined
  const meanings = findMeanings(`${lastQuestion} ${message}`).filter(
    ({ sentence }) => sentence !== lastQuestion && isSupportedSentence(sentence) && !PLACEHOLDER.test(sentence),
  )
  const [likeliest] = meanings
  const totalConfidence = meanings.reduce((sum, { confidence }) => sum + confidence, 0)
  return (
    likeliest && { ...likeliest, confidence: likeliest.confidence / Math.max(totalConfidence, MIN_TOTAL_CONFIDENCE) }
  )
}
const MIN_TOTAL_CONFIDENCE = 0.2
const CHANGE_REQUEST_PATTERN = /\b(?:add|change|hide|make|move|put|remove|show)\b/i
