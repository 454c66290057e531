import { SMALL_WORDS } from '../hearing'
import { WISHES } from '../wishes'
import { KNOWN_WORDS } from './traits'

/** How each word sounds. Those that are said more often come first. */
export type Vocabulary = Readonly<Record<string, string>>

/** What the assistant knows by name, and what was said more than once, as slips seldom are. */
export function vocabulary(ways: readonly string[]): Vocabulary {
  const heard = WISHES.flatMap(({ like, hears, beside = '' }) => [
    ...like,
    ...hears.map(wholeWords),
    wholeWords(beside),
  ])
  const known = [...heard, KNOWN_WORDS, ...SMALL_WORDS].flatMap(wordsIn)
  const counts = new Map<string, number>(known.map((word) => [word, 2]))
  for (const word of ways.flatMap(wordsIn)) counts.set(word, (counts.get(word) ?? 0) + 1)
  const usual = [...counts].filter(([, count]) => count > 1).sort(([, one], [, other]) => other - one)
  return Object.fromEntries(usual.map(([word]) => [word, soundOf(word)]))
}

/** "(?:butt?|wat)ons" holds "buttons", and nothing that is half a word. */
const wholeWords = (phrase: string | RegExp): string =>
  (phrase instanceof RegExp ? phrase.source : phrase)
    .replace(/\(\?<?[:!=]/g, '(')
    .replace(/\\p\{\w+\}|\\\w/g, ' ')
    .replace(/(?<=\p{L})\?/gu, '')
    .replace(/\p{L}*\([^()]*\)\p{L}+|\p{L}+\([^()]*\)/gu, ' ')

const wordsIn = (text: string): string[] => text.toLowerCase().match(/\p{L}{2,}/gu) ?? []

/** Letters that are mixed up because they sound alike. What is left is how a word sounds, more or less. */
const SOUNDS: readonly (readonly [written: RegExp, heard: string])[] = [
  [/(?:sh|t|s)(?:io|u|o)n/g, 'shn'],
  [/^wr/, 'r'],
  [/^who/, 'ho'],
  [/^kn/, 'n'],
  [/wh/g, 'w'],
  [/ph/g, 'f'],
  [/c(?=[eiy])|z/g, 's'],
  [/ck|qu?|c(?!h)/g, 'k'],
  [/ks/g, 'x'],
  [/igh(?=t)|ie|ei|y/g, 'i'],
  [/(.)\1+/g, '$1'],
]

export const soundOf = (word: string) => SOUNDS.reduce((text, [written, heard]) => text.replace(written, heard), word)
