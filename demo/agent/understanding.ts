import { own } from '#shared/records'
import { straightApostrophes } from '../../src/main/assistant/gates/apostrophes'
import { classifyRedesign } from '../../src/main/assistant/gates/redesign-request'
import { goingOn } from './follow-ups'
import { type Heard, heardBy, tellingWords, wishesIn } from './hearing'
import { OPEN } from './learning/examples'
import { type Meaning, meaningsOf } from './learning/meanings'
import { readSentence, wordsIn } from './learning/traits'
import { isOpposite } from './refusals'
import { WAYS } from './ways'
import type { Answer } from './ways/ways'
import { LIGHT_WISHES, WISHES } from './wishes'
import type { Reply } from './wishes/wish'

export type Understood = { certainty: number } /** Clear enough to do all of it at once. */ & (
  | { kind: 'sure'; sentences: string[] }
  | { kind: 'told'; reply: Reply }
  /** A yes is enough. What is named beside it stays unclear. */
  | { kind: 'likely'; sentences: string[]; others: string[]; unclear: string[] }
  | { kind: 'unsure'; sentences: string[] }
  /** Only a value is missing: "Make the {part} bigger". */
  | { kind: 'open'; sentence: string }
  /** Clear, and nothing that can be done with that part of the app. */
  | { kind: 'unable'; sentence: string }
)

/** Measured with sentences that it had not learned: of those that are as certain, nine in ten are right. */
const SURE = 0.8
const TOLD = 0.5
const AHEAD = 0.3
const LIKELY = 0.4
const NEAR = 0.12
/** Of offers that are together less certain than this, two in three are beside the point. */
const LEAST = 0.33
/** A part of a message counts only when it is much clearer than the whole. */
const MUCH = 0.25
const MAX_SHORT = 7

/** What a message asks for, in sentences that wishes know. `earlier` is the last wish, which it may go on with. */
export function understand(written: string, earlier = ''): Understood | undefined {
  const message = straightApostrophes(written).replace(SOMEBODY_SAYS, '')
  const whole = inOne(message, earlier)
  const clauses = clausesOf(message)
  if (clauses.length < 2) return whole
  const sentences: string[] = []
  const open: string[] = []
  const bare: string[] = []
  const parts: Understood[] = []
  let spokenOf = earlier
  for (const clause of clauses) {
    const wish = goingOn(clause, spokenOf) ?? (isTrait(clause) ? '' : clause)
    const one = LIMIT.test(clause) || !wish ? undefined : inOne(wish, spokenOf)
    const wanted = one?.kind === 'sure' && !ASKS.test(clause) ? one.sentences.filter(isNoSmallTalk) : []
    sentences.push(...wanted)
    // "The text and the buttons in green": what is to happen to the text comes last.
    if (wanted[0]) sentences.push(...bare.splice(0).flatMap((part) => goingOn(part, wanted[0] ?? '') ?? []))
    else if (isBare(clause)) bare.push(clause)
    if (one?.kind !== 'sure' && !bare.includes(clause)) open.push(clause)
    if (one && one.kind !== 'sure') parts.push(one)
    // "The checkout button is hiding. Make it red."
    spokenOf = wanted.at(-1) ?? (readSentence(clause).places.length > 0 ? clause : spokenOf)
  }
  open.push(...bare)
  const known = [...new Set(sentences)]
  if (known.length > 1 && open.length === 0) return { kind: 'sure', sentences: known, certainty: SURE }
  // What only tells why says nothing of other parts of the app.
  const unclear = open.filter((clause) => LIMIT.test(clause) || isOrder(clause) || namesOthers(clause, known))
  if (unclear.length === 0 && (whole?.kind === 'sure' || whole?.kind === 'told')) return whole
  const meant = known.length > 0 ? known : whole?.kind === 'sure' ? whole.sentences : []
  if (meant.length > 0) return { kind: 'likely', sentences: meant, others: [], unclear, certainty: LIKELY }
  // In a long message one part says what it is about.
  const [clearest] = parts.sort((a, b) => b.certainty - a.certainty)
  return clearest && clearest.certainty > (whole?.certainty ?? 0) + MUCH ? clearest : whole
}

/** A part of the app and nothing else. */
const isBare = (clause: string) => {
  const { symbols, places } = readSentence(clause)
  return places.length === 1 && places[0]?.kind === 'part' && symbols.length <= 3
}

/** "Dark" or "a bit cold" in a list of complaints is no wish, and "bigger" is. */
const isTrait = (clause: string) => TRAIT.test(clause) && !/er\W*$/.test(clause) && !readSentence(clause).places.length

function namesOthers(clause: string, known: readonly string[]): boolean {
  const spokenOf = known.flatMap((sentence) => readSentence(sentence).places).map(({ value }) => value)
  return readSentence(clause).places.some(({ kind, value }) => kind === 'part' && !spokenOf.includes(value))
}

function inOne(message: string, earlier: string): Understood | undefined {
  const answer = answerTo(message)
  if (answer) return { kind: 'told', reply: inFull(answer, message), certainty: 1 }
  const meanings = together(meaningsOf(message, earlier))
  const [first, second] = meanings
  const [exact] = heardIn(message)
  if (exact && isLight(message) && !ASKS.test(message) && !isOverruled(message, exact, () => first)) {
    // One wish may know how to show a thing and how to hide it.
    const same = meanings.find(({ sentence }) => comesTo(sentence) === comesTo(message))
    return { kind: 'sure', sentences: [same?.sentence ?? message], certainty: 1 }
  }
  if (!first) return undefined
  const { sentence, certainty } = first
  const isAhead = certainty >= TOLD || (certainty >= AHEAD && (second?.certainty ?? 0) < certainty / 2)
  if (first.answer && isAhead) return { kind: 'told', reply: inFull(first.answer, message), certainty }
  // A kind word costs nothing, and a look neither.
  if (isAhead && isKnown(sentence) && isAnswered(sentence)) return { kind: 'sure', sentences: [sentence], certainty }
  if (!first.answer && certainty >= LIKELY && OPEN.test(sentence)) return { kind: 'open', sentence, certainty }
  if (!first.answer && certainty >= TOLD && !isKnown(sentence)) return { kind: 'unable', sentence, certainty }
  const isForbidden = FORBIDS.test(message)
  const isRight = (meaning: Meaning) =>
    !meaning.answer &&
    meaning.certainty >= NEAR &&
    isKnown(meaning.sentence) &&
    isNoSmallTalk(meaning.sentence) &&
    !((isForbidden || (TURNS.test(message) && meaning.certainty < TOLD)) && isOpposite(meaning.sentence, message))
  const rightOnes = meanings.filter(isRight)
  const [best, ...others] = rightOnes.map((meaning) => meaning.sentence)
  if (!best) return undefined
  if (best !== sentence || certainty < LIKELY) {
    const offers = rightOnes.slice(0, 3)
    const sum = offers.reduce((total, offer) => total + offer.certainty, 0)
    return sum < LEAST ? undefined : { kind: 'unsure', sentences: offers.map((offer) => offer.sentence), certainty }
  }
  // Who only says "a bit smaller" means what was spoken of last.
  const goesOn = earlier !== '' && wordsIn(message).length <= MAX_SHORT && readSentence(message).places.length === 0
  return certainty >= (goesOn ? TOLD : SURE) && isLight(best) && !isForbidden && !ASKS.test(message)
    ? { kind: 'sure', sentences: [best], certainty }
    : { kind: 'likely', sentences: [best], others: others.slice(0, 2), unclear: [], certainty }
}

/** As it reads best, and with the part of the app that it speaks of: "I want green" is "Make the buttons green". */
export const inPlainWords = (wish: string): string =>
  meaningsOf(wish).find(({ sentence }) => comesTo(sentence) === comesTo(wish))?.sentence ?? wish

/** Whether the message is one that wishes know as it stands. */
export function isPlain(message: string): boolean {
  const wishes = wishesIn(WISHES, message)
  const [heard] = wishes ?? []
  if (!heard || wishes?.length !== 1) return heard !== undefined
  return !isOverruled(message, heard, () => together(meaningsOf(message))[0])
}

/**
 * "The countdown can go now" holds the words of a wish for one. What has the form of a wish is no accident, and neither is
 * the sentence that a yes stands for.
 */
function isOverruled(message: string, { wish }: Heard, learned: () => Meaning | undefined): boolean {
  const hasForm = wish.hears.some((phrase) => phrase instanceof RegExp && phrase.source.startsWith('^'))
  if (hasForm || message.startsWith('Yes, ') || wish.like.includes(message)) return false
  const meaning = learned()
  return meaning !== undefined && meaning.certainty >= SURE && heardIn(meaning.sentence)[0]?.wish !== wish
}

/** "Make the logo bigger" and "Make my logo bigger" come to the same. */
function together(meanings: Meaning[]): Meaning[] {
  const found = new Map<string, Meaning>()
  for (const meaning of meanings) {
    const key = meaning.answer ? meaning.sentence : comesTo(meaning.sentence)
    const same = found.get(key)
    found.set(key, same ? { ...same, certainty: same.certainty + meaning.certainty } : meaning)
  }
  return [...found.values()].sort((a, b) => b.certainty - a.certainty)
}

/** The same for all sentences that have one wish and one value. */
function comesTo(sentence: string): string {
  const [heard] = heardIn(sentence)
  return heard ? [WISHES.indexOf(heard.wish), ...heard.said].join() : sentence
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

const isNoSmallTalk = (sentence: string) => heardIn(sentence)[0]?.wish.isSmallTalk !== true

/** What turns a wish round where it stands. */
const TURNS = /\b(?:not|never|don'?t|dont|no|without|hate|except)\b/i
/** "My grandson says that". */
const SOMEBODY_SAYS =
  /^\W*(?:(?:my|our|some|the|every|all) (?:\p{L}+ ){1,3}|(?:people|customers|clients|everybody|everyone|they) )(?:always |often |just )?(?:says?|said|tells?|told|thinks?|complains?|keeps? (?:saying|telling))(?: me| us)?(?: that)? (?=\p{L}+ \p{L}+)/iu
const FORBIDS =
  /\b(?:do not|don'?t|never)(?: you)?(?: dare| ever| please)? (?:hide|remove|delete|take|change|touch|move|add|make|put|show|send|turn)\b/i
/** "Fire my assistant" asks for something, "people like the colour" does not. */
const ORDER =
  /^\W*(?:please )?(?!(?:i|we|you|he|she|they|it|its|that|thats|this|there|people|customers|everybody|everyone|nobody|some|most|many|because|cause|since|as|so|if|when|while|for|from|to|in|on|at|with|of|like|is|are|was|were|has|have|not|just|only|all|also|even|maybe|then|now|who|which|where|what|how|or|than|after|before|until)\b)\p{L}+ (?:the|my|our|an?)\b/iu
const TRAIT = /^\W*(?:(?:a|an|bit|little|too|so|very|quite|rather|the|my|our) )*\p{L}+\W*$/iu
const isOrder = (clause: string) => ORDER.test(clause) && wordsIn(clause).length <= MAX_SHORT
/** "Why have you changed the letters?" wants no other ones, and "Do you knit?" nothing at all. */
const ASKS = /^\W*(?:why|who|when|how come|you|(?:do|did|are|were|have) (?:you|i|we|they))\b/i
/** "But not on the cart page" is a limit, and no wish. */
const LIMIT = /^\W*(?:but |and )?(?:not|never|except|only|just not)\b/i
/** "Bigger pictures smaller words" asks for two things without a word between them. */
const BETWEEN =
  /"[^"]*"|“[^”]*”|(?<=\w{2}er \w+)\s(?=\w{2,}er \w)|\b(?:black|white) and \w+|\bbetween \S+ (?:\S+ )?and |\s*[,;.!?]+\s+(?:(?:and|then|but|also|plus)\s+)*|\s+(?:and|then|plus|but|&)\s+(?:(?:then|also)\s+)?/gi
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
