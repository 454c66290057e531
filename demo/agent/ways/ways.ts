import type { Reply } from '../wishes/wish'

/**
 * How shop owners say what they want, by a sentence that the assistant knows to mean just that. Each line of the text is
 * one way to say it. What changes from one message to the next stands in braces, in the sentence as in its ways:
 *
 * - `{colour}`: "green", "#15803d"
 * - `{part}`: whatever part of the app can be meant there, "banner" or "product pictures"
 * - `{page}`: "cart", "product", "profile"
 * - `{number}`: "3", "three"
 * - `{text}`: words that shall stand in the app as they are
 * - `{occasion}`: "Diwali", "Black Friday"
 *
 * What no wish answers brings its `reply` along.
 */
export type Ways = Readonly<Record<string, string | { ways: string; reply: Answer }>>

export type Answer = Reply | ((words: string) => Reply)

/** Who asks whether, reads yes or no first; who asks for one thing of several, reads about that one. */
export const byWords =
  (...cases: readonly (readonly [asked: RegExp, reply: Reply])[]) =>
  (otherwise: Reply): Answer =>
  (words) =>
    cases.find(([asked]) => asked.test(words))?.[1] ?? otherwise
