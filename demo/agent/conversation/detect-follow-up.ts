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
  { hasJustChanged = false, minConfidence = MIN_CONFIDENCE } = {},
): string | undefined {
  const { followUps, probabilities } = predictFollowUps(message)
  const undoProbability = UNDO_FOLLOW_UPS.reduce(
    (sum, followUp) => sum + (probabilities[followUps.indexOf(followUp)] ?? 0),
    0,
  )
  // A question gets an answer, even if it resembles an undo.
  if (hasJustChanged && undoProbability >= minConfidence && !QUESTION_PATTERN.test(message)) return 'Undo it'
  const confidence = Math.max(...probabilities)
  const followUp = followUps[probabilities.indexOf(confidence)]
  return confidence >= minConfidence && followUp !== 'Something new' ? followUp : undefined
}

/** Returns the probability that a message starts a new topic, from 0 to 1. */
export function getNewTopicProbability(message: string): number {
  const { followUps, probabilities } = predictFollowUps(message)
  return probabilities[followUps.indexOf('Something new')] ?? 0
}

function predictFollowUps(message: string) {
  const { acts, model } = loadTrainedModels().followUps
  return { followUps: acts, probabilities: predictProbabilities(model, extractFeatures(message)) }
}
