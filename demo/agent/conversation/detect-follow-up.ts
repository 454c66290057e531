import { extractFeatures } from '../learning/features'
import { predictProbabilities } from '../learning/model'
import { loadTrainedModels } from '../learning/trained-models'
import { QUESTION_PATTERN } from '../reading/interpretation'

/** The minimum confidence. Above it, hardly one result in ten is wrong. */
const MIN_CONFIDENCE = 0.6
/** Follow-ups that ask to undo the change if they come right after it. */
const UNDO_FOLLOW_UPS = ['Undo it', 'That is wrong', 'No']

/**
 * Returns the follow-up that a message stands for, such as "Make it bigger" for "my eyes are not what they were, could
 * that be a touch larger". Undefined for a new topic, or if the model is not confident enough. The model was trained
 * with the phrases in `ways/going-on`.
 */
export function detectFollowUp(
  message: string,
  { hasJustChanged = false, least = MIN_CONFIDENCE } = {},
): string | undefined {
  const { acts, all } = predictFollowUps(message)
  const isAgainst = UNDO_FOLLOW_UPS.reduce((sum, act) => sum + (all[acts.indexOf(act)] ?? 0), 0) >= least
  // A question gets an answer, even if it resembles an undo.
  if (hasJustChanged && isAgainst && !QUESTION_PATTERN.test(message)) return 'Undo it'
  const confidence = Math.max(...all)
  const act = acts[all.indexOf(confidence)]
  return confidence >= least && act !== 'Something new' ? act : undefined
}

/** Returns the probability that a message starts a new topic, from 0 to 1. */
export function getNewTopicProbability(message: string): number {
  const { acts, all } = predictFollowUps(message)
  return all[acts.indexOf('Something new')] ?? 0
}

function predictFollowUps(message: string) {
  const { acts, model } = loadTrainedModels().followUps
  return { acts, all: predictProbabilities(model, extractFeatures(message)) }
}
