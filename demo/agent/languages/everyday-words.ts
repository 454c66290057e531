import { normalizeSpelling } from '../../../src/main/assistant/gates/merchant-words'
import { isAgreement } from '../../../src/main/assistant/gates/yes-and-no'
import { findIntents } from '../intent-matching'
import { INTENTS } from '../intents/index'
import { translateSimpleRequest } from './simple-requests'
import { getWordPattern } from './words'

/**
 * Requests and small talk that occur in any conversation, with a pattern for all languages. If a message contains
 * several, the first one in this list counts.
 */
const SMALL_TALK_PATTERNS = [
  ['Undo it', getWordPattern('undo')],
  ['No, leave it', getWordPattern('no')],
  ['What can you do?', getWordPattern('help')],
  ['Thanks!', getWordPattern('thanks')],
  ['Hello', getWordPattern('hello')],
] as const

/**
 * Translates short messages such as greetings and thanks from the window's languages into English. Undefined for a
 * message that says more.
 */
export function translateSmallTalk(message: string): string | undefined {
  const text = normalizeSpelling(message)
  const [translation] = SMALL_TALK_PATTERNS.find(([, pattern]) => pattern.test(text)) ?? []
  let rest = text
  for (const [, pattern] of SMALL_TALK_PATTERNS) rest = rest.replace(new RegExp(pattern, 'giu'), ' ')
  // Rejects a message with any other words or numbers, such as "no, 45".
  return /[\p{L}\d]/u.test(rest) ? undefined : translation
}

/** Matches words that occur in almost any sentence of their language, but never in English. */
const FOREIGN_WORD_PATTERN = getWordPattern('foreign')
const ENGLISH_WORD_PATTERN =
  /\b(?:the|an?|my|our|is|are|it|to|of|and|for|with|in|on|at|make|put|show|add|hide|remove|change|can|you|i|we|please|call|say|from|by)\b/gi

/**
 * Whether a message is in a language other than English. A single foreign word in an English sentence doesn't count.
 */
export function isForeignLanguage(message: string): boolean {
  const text = normalizeSpelling(message)
  const foreignWordCount = text.match(new RegExp(FOREIGN_WORD_PATTERN, 'giu'))?.length ?? 0
  return foreignWordCount > (text.match(ENGLISH_WORD_PATTERN)?.length ?? 0) || /[\u0900-\u097f]{3}/.test(text)
}

const YES_PATTERN =
  /^(?:(?:yes|ok|okay),? )?(yes|yep|yeah|sure|ok|okay|go ahead|do it|let's do (?:it|that|this)|please do|send it|start it|publish it)\b[\s,.!]*(please|do it|thanks|thank you)?[\s.!]*$/i

/** Whether a message only says yes, even if there was no question. */
export const isYesOnly = (words: string) =>
  YES_PATTERN.test(words) ||
  (isAgreement(words) && words.search(ENGLISH_WORD_PATTERN) === -1 && words.trim().split(/\s+/).length < 4)

/**
 * Whether a message accepts an offer. "Yes, make it green" and "Send a push" are new requests. In other languages, any
 * message that contains a yes counts.
 */
export const isAcceptance = (words: string) =>
  YES_PATTERN.test(words) ||
  (!/[?？]\s*$/.test(words) &&
    words.search(ENGLISH_WORD_PATTERN) === -1 &&
    findIntents(INTENTS, words) === null &&
    !translateSimpleRequest(words) &&
    isAgreement(words))
