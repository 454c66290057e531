import { SMALL_WORDS } from '../hearing'
import { WISHES } from '../wishes'
import { KNOWN_WORDS } from './traits'

/** How each word sounds. Those that are said more often come first. */
export type Vocabulary = Readonly<Record<string, string>>

/** All that the assistant listens for or has as an example. */
export function vocabulary(ways: readonly string[]): Vocabulary {
  const phrases = [
    ...WISHES.flatMap(({ like, hears, beside = '' }) => [
      ...like,
      ...hears.map((phrase) => (phrase instanceof RegExp ? phrase.source : phrase)),
      beside,
    ]),
    KNOWN_WORDS,
    ...ways,
    ...SMALL_WORDS,
  ]
  const counts = new Map<string, number>()
  for (const word of phrases.flatMap(wordsIn)) counts.set(word, (counts.get(word) ?? 0) + 1)
  return Object.fromEntries([...counts].sort((a, b) => b[1] - a[1]).map(([word]) => [word, soundOf(word)]))
}

/** "larger?" holds "large" and "larger", "categor(?:y|ies)" holds "category". */
function wordsIn(phrase: string): string[] {
  const plain = phrase
    .replace(/\(\?<?[:!=]/g, '')
    .replace(/\\p\{\w+\}|\\\w/g, ' ')
    .toLowerCase()
  const both = `${plain.replace(/(\p{L})\?/gu, '$1')} ${plain.replace(/\p{L}\?/gu, '')}`
  return both.match(/\p{L}{2,}/gu) ?? []
}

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
