import { own } from '#shared/records'
import { straightApostrophes } from '../../src/main/assistant/gates/apostrophes'
import { classifyRedesign } from '../../src/main/assistant/gates/redesign-request'
import { goingOn } from './follow-ups'
import { type Heard, heardBy, tellingWords } from './hearing'
import { OPEN } from './learning/examples'
import { type Meaning, meaningsOf } from './learning/meanings'
import { readSentence, wordsIn } from './learning/traits'
import { isOpposite } from './refusals'
import { WAYS } from './ways'
import type { Answer } from './ways/ways'
import { LIGHT_WISHES, WISHES } from './wishes'
import type { Reply } from './wishes/wish'

export type Understood =
  /** Clear enough to do all of it at once. */
  | { kind: 'sure'; sentences: string[] }
  | { kind: 'told'; reply: Reply }
  /** A yes is enough. What is named beside it stays unclear. */
  | { kind: 'likely'; sentences: string[]; others: string[]; unclear: string[] }
  | { kind: 'unsure'; sentences: string[] }
  /** Only a value is missing: "Make the {part} bigger". */
  | { kind: 'open'; sentence: string }
  /** Clear, and nothing that can be done with that part of the app. */
  | { kind: 'unable'; sentence: string }

/** Measured with sentences that it had not learned: of those that are as certain, nine in ten are right. */
const SURE = 0.8
const TOLD = 0.5
const LIKELY = 0.4
const NEAR = 0.12
const MAX_SHORT = 7

/** What a message asks for, in sentences that wishes know. `earlier` is the last wish, which it may go on with. */
export function understand(written: string, earlier = ''): Understood | undefined {
  const message = straightApostrophes(written)
  const whole = inOne(message, earlier)
  const clauses = clausesOf(message)
  if (clauses.length < 2) return whole
  const sentences: string[] = []
  const open: string[] = []
  for (const clause of clauses) {
    const last = sentences.at(-1) ?? earlier
    const wish = goingOn(clause, last) ?? (WORD.test(clause) ? '' : clause)
    const one = LIMIT.test(clause) || !wish ? undefined : inOne(wish, last)
    if (one?.kind === 'sure') sentences.push(...one.sentences.filter((sentence) => !isSmallTalk(sentence)))
    else open.push(clause)
  }
  const known = [...new Set(sentences)]
  if (known.length > 1 && open.length === 0) return { kind: 'sure', sentences: known }
  // What only tells why says nothing of other parts of the app.
  const unclear = open.filter((clause) => LIMIT.test(clause) || ORDER.test(clause) || namesOthers(clause, known))
  if (unclear.length === 0 && (whole?.kind === 'sure' || whole?.kind === 'told')) return whole
  const meant = known.length > 0 ? known : whole?.kind === 'sure' ? whole.sentences : []
  return meant.length > 0 ? { kind: 'likely', sentences: meant, others: [], unclear } : whole
}

function namesOthers(clause: string, known: readonly string[]): boolean {
  const spokenOf = known.flatMap((sentence) => readSentence(sentence).places).map(({ value }) => value)
  return readSentence(clause).places.some(({ kind, value }) => kind === 'part' && !spokenOf.includes(value))
}

function inOne(message: string, earlier: string): Understood | undefined {
  const answer = answerTo(message)
  if (answer) return { kind: 'told', reply: inFull(answer, message) }
  const meanings = together(meaningsOf(message, earlier))
  const [exact] = heardIn(message)
  if (exact && isLight(message)) {
    const same = meanings.find(({ sentence }) => heardIn(sentence)[0]?.wish === exact.wish)
    return { kind: 'sure', sentences: [same?.sentence ?? message] }
  }
  const [first] = meanings
  if (!first) return undefined
  if (first.answer) {
    if (first.certainty >= TOLD) return { kind: 'told', reply: inFull(first.answer, message) }
  } else if (first.certainty >= LIKELY && OPEN.test(first.sentence)) return { kind: 'open', sentence: first.sentence }
  if (!first.answer && first.certainty >= TOLD && !isKnown(first.sentence))
    return { kind: 'unable', sentence: first.sentence }
  const isTurned = TURNS.test(message)
  const offers = meanings.filter(
    ({ sentence, answer, certainty }) =>
      !answer && certainty >= NEAR && isKnown(sentence) && !(isTurned && isOpposite(sentence, message)),
  )
  const [best, ...others] = offers.map(({ sentence }) => sentence).filter((sentence) => !isSmallTalk(sentence))
  // A kind word costs nothing, and a look neither.
  if (first.certainty >= TOLD && isKnown(first.sentence) && isAnswered(first.sentence))
    return { kind: 'sure', sentences: [first.sentence] }
  if (!best) return undefined
  if (best !== first.sentence || first.certainty < LIKELY)
    return { kind: 'unsure', sentences: [best, ...others].slice(0, 3) }
  // Who only says "a bit smaller" means what was spoken of last.
  const goesOn = earlier !== '' && wordsIn(message).length <= MAX_SHORT && readSentence(message).places.length === 0
  return first.certainty >= (goesOn ? TOLD : SURE) && isLight(best)
    ? { kind: 'sure', sentences: [best] }
    : { kind: 'likely', sentences: [best], others: others.slice(0, 2), unclear: [] }
}

/** "Make the logo bigger" and "Make my logo bigger" come to the same. */
function together(meanings: Meaning[]): Meaning[] {
  const found = new Map<string, Meaning>()
  for (const meaning of meanings) {
    const [heard] = meaning.answer ? [] : heardIn(meaning.sentence)
    const key = heard ? [WISHES.indexOf(heard.wish), ...heard.said].join() : meaning.sentence
    const same = found.get(key)
    found.set(key, same ? { ...same, certainty: same.certainty + meaning.certainty } : meaning)
  }
  return [...found.values()].sort((a, b) => b.certainty - a.certainty)
}

const heard = new Map<string, readonly Heard[]>()

/** The same few sentences are looked at again and again. */
function heardIn(sentence: string): readonly Heard[] {
  const known = heard.get(sentence) ?? (OPEN.test(sentence) ? [] : heardBy(WISHES, sentence))
  heard.set(sentence, known)
  return known
}

export const isKnown = (sentence: string) =>
  !OPEN.test(sentence) && (heardIn(sentence).length === 1 || classifyRedesign(sentence))

/** Nothing is lost when it was meant otherwise. */
const isLight = (sentence: string) =>
  sentence.endsWith('?') || heardIn(sentence).every(({ wish }) => LIGHT_WISHES.includes(wish))

/** Whoever asks or greets changes nothing by it. */
const isAnswered = (sentence: string) =>
  /\?$|^(?:Check|Write|Research|Find) /.test(sentence) || 'answer' in (heardIn(sentence)[0]?.wish ?? {})

const isSmallTalk = (sentence: string) => heardIn(sentence)[0]?.wish.isSmallTalk === true

/** What turns a wish round where it stands. */
const TURNS = /\b(?:not|never|don'?t|dont|no|without|hate|except)\b/i
/** "Fire my assistant" asks for something, "people like the colour" does not. */
const ORDER =
  /^\W*(?:please )?(?!(?:i|we|you|he|she|they|it|its|that|thats|this|there|people|customers|everybody|everyone|nobody|some|most|many|because|cause|since|as|so|if|when|while|for|from|to|in|on|at|with|of|like|is|are|was|were|has|have|not|just|only|all|also|even|maybe|then|now|who|which|where|what|how|or|than|after|before|until)\b)\p{L}+ (?:the|my|our|an?)\b/iu
/** "Dark" in a list of complaints. */
const WORD = /^\W*(?:(?:the|my|our) )?\p{L}+\W*$/u
/** "But not on the cart page" is a limit, and no wish. */
const LIMIT = /^\W*(?:but |and )?(?:not|never|except|only|just not)\b/i
const BETWEEN =
  /"[^"]*"|“[^”]*”|\b(?:black|white) and \w+|\bbetween \S+ (?:\S+ )?and |\s*[,;.!?]+\s+(?:(?:and|then|but|also|plus)\s+)*|\s+(?:and|then|plus|but|&)\s+(?:(?:then|also)\s+)?/gi
const MAX_CLAUSES = 6

function clausesOf(message: string): string[] {
  // What stands behind a colon is meant to be read as it is.
  if (/:\s/.test(message)) return []
  const clauses: string[] = []
  let from = 0
  for (const { 0: between, index } of message.matchAll(BETWEEN)) {
    if (/^(?:["“]|between |black |white )/i.test(between)) continue
    clauses.push(message.slice(from, index))
    from = index + between.length
  }
  const all = [...clauses, message.slice(from).replace(/[\s.!?]+$/, '')].filter((one) => tellingWords(one).length > 0)
  return all.length > MAX_CLAUSES ? [] : all
}

const answerTo = (question: string): Answer | undefined => {
  const said = WAYS.map((family) => own(family, question)).find(Boolean)
  return typeof said === 'object' ? said.reply : undefined
}

const inFull = (answer: Answer, message: string): Reply => (answer instanceof Function ? answer(message) : answer)
