import { SMALL_WORDS, tellingWords } from './hearing'
import { ownWordsOf } from './other-words'
import { withoutUsualSlips } from './slips'
import { WAYS } from './ways'
import type { Ways } from './ways/ways'
import { WISHES } from './wishes'
import { ELSEWHERE } from './wishes/elsewhere'
import { HINTS } from './wishes/hints'
import { QUESTIONS } from './wishes/questions'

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

/** "Rownd" is "round". */
const VOWEL = /[aeiouw]/
/** Longer words have room for more slips, and are like fewer others. */
const SLIPS_PER_LETTER = 0.21
/** One letter is missing, too many or swapped. */
const ONE_SLIP = 1.01
const LEAST_LETTERS = 4
/** Words that stand in any sentence are meant more often than others. */
const USUAL = 0.2

interface Known {
  words: ReadonlySet<string>
  /** How the words sound, by their first sound. */
  sounds: ReadonlyMap<string, readonly (readonly [sound: string, word: string])[]>
}

let known: Known | undefined

/** Puts slips of the finger right, and words that are written as they sound. What stands in quotes stays as it is. */
export function spelled(message: string): string {
  known ??= vocabulary()
  const { words, sounds } = known
  if (!isEnglish(message, words)) return message
  const inWords = withoutUsualSlips(message).replace(
    /"[^"]*"|“[^”]*”|\S*[@/.]\p{L}\S*|\p{L}+(?:['’]\p{L}+)?/gu,
    (written) => {
      const word = written.toLowerCase()
      if (!/^\p{L}+$/u.test(word) || word.length < LEAST_LETTERS || words.has(word)) return written
      const sound = soundOf(word)
      // "Shipped" is as right as "ship", and "shiping" is not.
      let least = isForm(word, words) ? 0.1 : Math.max(ONE_SLIP, word.length * SLIPS_PER_LETTER)
      let meant = written
      for (const [other, candidate] of sounds.get(sound.charAt(0)) ?? []) {
        const slips = slipsBetween(sound, other, least) - (SMALL_WORDS.has(candidate) ? USUAL : 0)
        if (slips < least) [least, meant] = [slips, candidate]
      }
      return meant
    },
  )
  // "To smal" can be told from "to" only now.
  return withoutUsualSlips(inWords)
}

/** Whether any word of a message is one that the assistant listens for. */
export function hasKnownWord(message: string): boolean {
  known ??= vocabulary()
  const { words } = known
  return tellingWords(message).some((word) => words.has(word) || isForm(word, words))
}

/** All that the assistant listens for or gives as an example. */
function vocabulary(): Known {
  // Names of brands and places stand among these, and nobody means one by a word that is like it.
  const elsewhere = ELSEWHERE.map(({ about }) => about).flatMap(wordsIn)
  const phrases = [
    ...WISHES.flatMap(({ like, hears, beside = '' }) => [
      ...like,
      ...hears.map((phrase) => (phrase instanceof RegExp ? phrase.source : phrase)),
      beside,
    ]),
    ...[...QUESTIONS, ...HINTS].map(({ about }) => about),
    ...ownWordsOf,
    ...WAYS.flatMap(Object.values<Ways[string]>).map((said) => (typeof said === 'string' ? said : said.ways)),
    ...SMALL_WORDS,
  ]
  const counts = new Map<string, number>()
  for (const word of phrases.flatMap(wordsIn)) counts.set(word, (counts.get(word) ?? 0) + 1)
  // Of two that are as near, the one that is said more often.
  const words = [...counts].sort((a, b) => b[1] - a[1]).map(([word]) => word)
  const sounds = new Map<string, (readonly [string, string])[]>()
  for (const word of words.filter(({ length }) => length >= LEAST_LETTERS)) {
    const sound = soundOf(word)
    const first = sound.charAt(0)
    if (!sounds.has(first)) sounds.set(first, [])
    sounds.get(first)?.push([sound, word])
  }
  return { words: new Set([...words, ...elsewhere]), sounds }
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

/** Another language is no misspelled English. */
function isEnglish(message: string, words: ReadonlySet<string>): boolean {
  const written = message.toLowerCase().match(/\p{L}+/gu) ?? []
  return written.filter((word) => words.has(word) || SMALL_WORDS.has(word)).length * 4 >= written.length
}

const isForm = (word: string, words: ReadonlySet<string>) =>
  words.has(word.replace(/(?:e?s|ed|ing|er|ly)$/, '')) || words.has(word.replace(/[dr]$/, '')) || words.has(`${word}s`)

const soundOf = (word: string) => SOUNDS.reduce((text, [written, heard]) => text.replace(written, heard), word)

/** How many letters are missing, too many, swapped or wrong. A wrong vowel counts less than a wrong consonant. */
function slipsBetween(written: string, meant: string, most: number): number {
  if (Math.abs(written.length - meant.length) > most) return Number.POSITIVE_INFINITY
  let [before, last]: [number[], number[]] = [[], Array.from({ length: meant.length + 1 }, (_, at) => at)]
  for (let row = 1; row <= written.length; row += 1) {
    const next = [row]
    for (let at = 1; at <= meant.length; at += 1) {
      const [one = '', other = ''] = [written[row - 1], meant[at - 1]]
      const isVowel = written.length > 4 && VOWEL.test(one) && VOWEL.test(other)
      const wrong = one === other ? 0 : isVowel ? 0.9 : 1.3
      const isSwapped = row > 1 && at > 1 && one === meant[at - 2] && written[row - 2] === other
      next[at] = Math.min(
        (last[at] ?? 0) + 1,
        (next[at - 1] ?? 0) + 1,
        (last[at - 1] ?? 0) + wrong,
        isSwapped ? (before[at - 2] ?? 0) + 1 : Number.POSITIVE_INFINITY,
      )
    }
    ;[before, last] = [last, next]
  }
  return last[meant.length] ?? Number.POSITIVE_INFINITY
}
