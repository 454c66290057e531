import type { Reply } from '../intents/intent'

/** Replies to questions that no intent covers, keyed by the question. Its other phrasings are in `ways`. */
export type AnswersByQuestion = Readonly<Record<string, Answer>>

type Answer = Reply | ((message: string) => Reply)

/**
 * Returns a function that chooses the reply by the wording of the question, so that a yes-or-no question gets a yes or
 * no first, and a question about one of several things gets the reply about that thing.
 */
export const answerByWording =
  (...cases: readonly (readonly [pattern: RegExp, reply: Reply])[]) =>
  (defaultReply: Reply): Answer =>
  (message) =>
    cases.find(([pattern]) => pattern.test(message))?.[1] ?? defaultReply
