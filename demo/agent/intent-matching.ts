import { straightenApostrophes } from '../../src/main/assistant/gates/apostrophes'
import type { Intent } from './intents/intent'
import { findPart } from './words/sentence'
import { QUOTED_TEXT_PATTERN, rewriteComplaints } from './words/slips'

export interface MatchedIntent {
  intent: Intent
  captures: string[]
}

/** Words that any request may contain without a change of meaning. "No" and "not" are not among them. */
const COMMON_WORDS = new Set(
  `a an the this that these those it its it's my our your i i'd i'm i've we we're we've you me us he she they them there there's
  is are be been am was has have had do does did can could would will should shall may might must let let's
  to of in on at for from by with as so into onto over and also then now again please pls plz thanks thank hey hi hello ok okay
  want need like love wish give get make made turn set put switch change use add try go bring take
  some any little bit just really very quite nice nicely lovely good great here
  app apps store store's shop shop's`.split(/\s+/),
)

/** Returns all intents that match the whole sentence. There should be at most one. */
export function matchIntents(intents: readonly Intent[], sentence: string): MatchedIntent[] {
  const normalized = normalizeSentence(sentence)
  return intents.flatMap((intent): MatchedIntent[] => {
    // Tests only the first pattern here: compiling the patterns of all intents would take longer than the rest of the
    // first reply.
    if (!getPhrasePattern(intent.requiredPatterns[0] ?? '').test(normalized)) return []
    const captures = matchIntent(intent, sentence)
    return captures ? [{ intent, captures }] : []
  })
}

/** Returns the intents in a message, in order; null if any part of the message matches none. */
export function findIntents(intents: readonly Intent[], message: string): MatchedIntent[] | null {
  if (message.length > MAX_LENGTH) return null
  const [whole] = matchIntents(intents, message)
  if (whole) return [whole]
  const separators = [...message.matchAll(REQUEST_SEPARATOR)].filter(([text]) => !/^["“]/.test(text))
  if (separators.length > MAX_SEPARATORS) return null
  // Starts with the longest first half, since "purple and gold" is a single intent.
  for (const separator of separators.reverse()) {
    const after = message.slice(separator.index + separator[0].length)
    // Doesn't cut before a single last word: in "smaller and darker", both words are about the same part.
    if (/^\s(?:and|then)\s$/i.test(separator[0]) && /^\s*\p{L}+[\s.!?]*$/u.test(after)) continue
    const before = message.slice(0, separator.index)
    // Doesn't cut "make the banner and the logo bigger": its first half doesn't say what to do with the banner.
    if (UNFINISHED_REQUEST_PATTERN.test(before)) continue
    // Doesn't cut "delete the countdown and the pop-up": its second half alone would add a pop-up.
    if (REMOVAL_PATTERN.test(before) && !ACTION_PATTERN.test(after)) continue
    const [first] = matchIntents(intents, before)
    const rest = first && findIntents(intents, replacePronoun(before, after, intents))
    if (rest) return [first, ...rest]
  }
  return null
}

/**
 * Replaces a pronoun in the second half of a message with the part named in the first: "it" in "add a countdown and
 * make it green". "The icons" after the tab bar become "the icons in the tab bar". Returns `after` unchanged if no
 * intent matches the result.
 */
function replacePronoun(before: string, after: string, intents: readonly Intent[]): string {
  const part = findPart(before)
  const rewritten = after
    .replace(/\b(?:it|them)\b/i, () => `the ${part}`)
    .replace(/\bthe icons(?! (?:in|on|at|of) )/i, (icons) => `${icons} in the ${part}`)
  return part && rewritten !== after && matchIntents(intents, rewritten).length > 0 ? rewritten : after
}

/** Matches the separators between two requests. Quoted text matches as a whole, so that it is never cut. */
const REQUEST_SEPARATOR =
  /"[^"]*"|“[^”]*”|[,;]\s*(?:(?:and|then)\s)*|[.!]\s+|\s(?:and then|and|then)\s(?!(?:in|with|on|for)\s)/gi
const MAX_SEPARATORS = 8
const REMOVAL_PATTERN = /^\W*(?:please |can you |could you )*(?:hide|remove|delete|turn off|get rid of|take away)\b/i
const ACTION_PATTERN =
  /\b(?:make|put|add|show|hide|remove|delete|take|move|change|use|bring|give|turn|set|build|send|publish|write|call|let|\p{L}+er)\b/iu
const UNFINISHED_REQUEST_PATTERN = /^\W*(?:please |can you |could you )*make (?:the|my|our) \p{L}+(?: \p{L}+)?$/iu
/** Longer messages are not matched. The longest request that the application itself sends has 800 characters. */
const MAX_LENGTH = 3_000

/**
 * Returns the values that an intent captures from a sentence; null if one of its patterns is missing, or if other words
 * are left over.
 */
function matchIntent({ requiredPatterns, beside: ignoredWords }: Intent, sentence: string): string[] | null {
  let rest = normalizeSentence(sentence)
  const captures: string[] = []
  for (const phrase of requiredPatterns) {
    const pattern = getPhrasePattern(phrase)
    // Prefers a match outside of quoted text, unless the pattern itself contains quotes.
    const mayMatchQuotes = typeof phrase !== 'string' || /["“]/.test(phrase)
    const unquotedMatch = mayMatchQuotes ? null : pattern.exec(maskQuotedText(rest))
    const match = unquotedMatch ?? pattern.exec(rest)
    if (!match) return null
    captures.push(...match.slice(1).map((group = '') => group.trim()))
    rest = removeMatch(rest, match)
  }
  if (ignoredWords) rest = rest.replace(getPhrasePattern(ignoredWords, 'g'), ' ')
  return getContentWords(rest).length === 0 ? captures : null
}

/** Masks quoted text without changing its length, so that the "small" in “Small wonders” is not matched. */
const maskQuotedText = (text: string) =>
  text.replace(QUOTED_TEXT_PATTERN, (quoted) => `“${'·'.repeat(quoted.length - 2)}”`)

/**
 * Normalises a sentence for matching. Removes a final "too" that means "as well", but not the "too" of "too big", which
 * asks for the opposite.
 */
const normalizeSentence = (sentence: string) =>
  rewriteComplaints(straightenApostrophes(sentence)).replace(/\s(?:too|as well)(?=(?:\splease)?[\s.!?]*$)/i, '')

/** A character within a word. Latin letters only: patterns for all scripts take several times as long to compile. */
const WORD_CHARACTER = '[a-z\\u00c0-\\u024f\\d]'

/** Returns a pattern that matches the phrase as whole words. */
const createWordPattern = (phrase: string, flags = '') =>
  new RegExp(
    `(?<!${WORD_CHARACTER})(?:${phrase})(?!${WORD_CHARACTER})`,
    `${phrase.includes('\\p{') ? 'iu' : 'i'}${flags}`,
  )

const patternCache = new Map<string, RegExp>()

/** Returns the compiled pattern of a phrase, from a cache. */
function getPhrasePattern(phrase: string | RegExp, flags = ''): RegExp {
  if (typeof phrase !== 'string') return phrase
  const key = `${flags}:${phrase}`
  const pattern = patternCache.get(key) ?? createWordPattern(phrase, flags)
  patternCache.set(key, pattern)
  return pattern
}

const removeMatch = (text: string, { index, 0: match }: RegExpExecArray) =>
  `${text.slice(0, index)} ${text.slice(index + match.length)}`

export function getContentWords(text: string): string[] {
  // Treats "App Store" as one word. As "app" and "store" it would be ignored, and "the reviews in the App Store" would
  // mean those in the app.
  return (
    text
      .toLowerCase()
      .replace(/\bapp stores?\b/g, 'appstore')
      .match(/[\p{L}\p{N}'%]+/gu) ?? []
  ).filter((word) => !COMMON_WORDS.has(word))
}

/** Returns the word stems of a text without common words: "card" for "cards", "animat" for "animated". */
export const getWordStems = (text: string) => [
  ...new Set(
    getContentWords(text).map((word) =>
      word.replace(/(?<=\p{L}{3})(?:ies|es|s|ing|ed|er|e|y)$/u, '').replace(/(\p{L})\1$/u, '$1'),
    ),
  ),
]
