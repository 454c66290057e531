import { goingOn } from './follow-ups'
import { guessedIn, type Heard, tellingWords, wishesIn } from './hearing'
import { inOtherWords } from './other-words'
import { changeIn, clearlySaid, partIn, plainlySaid } from './parts'
import { LIGHT_WISHES } from './wishes'

/** One part of a message that asks for more than one thing. */
type Clause =
  | { kind: 'heard'; sentence: string; heard: Heard[] }
  | { kind: 'guessed'; sentence: string }
  | { kind: 'unclear'; sentence: string }

const BETWEEN =
  /"[^"]*"|\b(?:black|white) and \w+|\bbetween \S+ (?:\S+ )?and |“[^”]*”|\s*[,;.!?]+\s+(?:(?:and|then|but|also|plus)\s+)*|\s+(?:and|then|plus|but|&)\s+(?:(?:then|also)\s+)?/gi
const COURTESY = /^\W*(?:(?:please|pls|(?:can|could|would) (?:you|u|we|i)|i want to|i'd like to|now|also)\s+)*/i
const VERB =
  /^\W*(?:(?:please|pls|(?:can|could) (?:you|u|we)|i want to|i'd like to|now|also)\s+)*(hide|remove|delete|turn off|switch off|show|add|move|bring back|get rid of|take away|make)\b/i
const PRAISE = /\b(?:lovely|nice|great|good|beautiful|perfect|fine|love|like|thanks?)\b(?! to\b)/i
const OPINION = /^\W*i (?:find|think|feel|guess|believe)\b|\b(?:feels?|looks?|seems?)\b/i
/** A thing and nothing else, such as "the bar with free delivery". */
const THING = /^\W*(?:the|my|our|all|that|those|these|any)\b|^\W*[\p{L}-]+\W*$/iu
const POINTS_BACK = /\b(?:it|them|they|those)\b/i
/** "In the middle and big": the second word is about the same thing. */
const TRAIT = /^\W*(?:big|small|bold|round|square|dark|light)\W*$/i
/** "But only slightly". */
const HEDGE = /^\W*(?:only|just)?\W*$/i
/** "But keep the ratings". */
const STAYS = /^\W*(?:keep|leave)\b/i
const MAX_CLAUSES = 5

/** The wishes of a message clause by clause: "Remove the search bar and the reviews" asks twice to remove something. */
export function severalIn(message: string, ownWords = message): Clause[] {
  // What stands behind a colon is meant to be read as it is.
  if (/:\s/.test(message)) return []
  const pieces = cut(message)
  if (pieces.length < 2 || pieces.length > MAX_CLAUSES) return []
  // What stays unclear is told in the merchant's own spelling.
  const written = cut(ownWords)
  const named = written.length === pieces.length ? written : pieces
  const clauses: Clause[] = []
  let before = ''
  for (const [at, piece] of pieces.entries()) {
    if (STAYS.test(piece) && !changeIn(piece)) continue
    const sentence = completed(piece, before, pieces.slice(at + 1))
    const clause = understood(sentence)
    // What is well as it is, and what somebody thinks of it, asks for nothing.
    if (!(PRAISE.test(piece) && !changeIn(piece)) && !(OPINION.test(piece) && clause.kind === 'unclear')) {
      clauses.push(clause.kind === 'unclear' ? { ...clause, sentence: named[at] ?? piece } : clause)
    }
    before = sentence
  }
  return clauses
}

function cut(message: string): string[] {
  const pieces: string[] = []
  let from = 0
  for (const { 0: between, index } of message.matchAll(BETWEEN)) {
    if (/^(?:["“]|between |black |white )/i.test(between)) continue
    pieces.push(message.slice(from, index))
    from = index + between.length
  }
  return [...pieces, message.slice(from).replace(/[\s.!?]+$/, '')].filter(
    (piece) => tellingWords(piece).length > 0 && !HEDGE.test(inOtherWords(piece)),
  )
}

/** With what it shares with its neighbours: the verb before it, the part that was named, or the change that follows. */
function completed(piece: string, before: string, after: readonly string[]): string {
  // "But not on the cart page" is a limit, and no wish.
  if (/^\W*not\b/i.test(piece)) return piece
  // "More big" is "bigger".
  const plain = inOtherWords(piece)
  if ((partIn(piece) || THING.test(piece)) && !changeIn(piece)) {
    const verb = VERB.exec(before)?.[1]
    const change = changeIn(after.find((other) => changeIn(other)) ?? '')
    if (verb && !/^make$/i.test(verb) && !VERB.test(piece)) return `${verb} ${piece}`
    if (change && /\bmake\b/i.test(`${before} ${piece}`))
      return `${VERB.test(piece) ? '' : 'make '}${piece} ${change.said}`
  }
  const part = partIn(piece) ? undefined : partIn(before)
  if (part && TRAIT.test(plain)) return `make the ${part.said} ${plain}`
  const named = part && piece.replace(POINTS_BACK, `the ${part.said}`)
  return goingOn(plain, { words: before, isEverywhere: false }) ?? named ?? piece
}

function understood(sentence: string): Clause {
  const isWord = /^\W*not\b|^\W*(?:(?:the|my|our) )?\p{L}+\W*$/iu.test(sentence)
  const heard = isWord ? null : (guessedIn(LIGHT_WISHES, sentence) ?? clearlySaid(sentence))
  if (heard) {
    // What is offered reads best in the words that wishes know.
    const plain = inOtherWords(sentence)
      .replace(COURTESY, '')
      .replace(/\bplease\b/gi, '')
      .replace(/\s+/g, ' ')
      .trim()
    return { kind: 'heard', sentence: wishesIn(LIGHT_WISHES, plain) ? plain : sentence, heard }
  }
  const [guess] = plainlySaid(sentence).sentences
  return guess ? { kind: 'guessed', sentence: guess } : { kind: 'unclear', sentence }
}
