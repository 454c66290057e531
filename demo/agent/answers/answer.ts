import type { Reply } from '../intents/intent'

/** Replies to questions that no intent covers, keyed by the question. Its other phrasings are in `ways`. */
export type AnswersByQuestion = Readonly<Record<string, Answer>>

type Answer = Reply | ((words: string) => Reply)

/**
 * Returns a function that chooses the reply by the wording of the question, so that a yes-or-no question gets a yes or
 * no first, and a question about one of several things gets the reply about that thing.
 */
export const answerByWording =
  (...cases: readonly (readonly [asked: RegExp, reply: Reply])[]) =>
  (otherwise: Reply): Answer =>
  (words) =>
    cases.find(([asked]) => asked.test(words))?.[1] ?? otherwise
