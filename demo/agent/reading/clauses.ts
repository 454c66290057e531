import { speakingOf, TAKES_AWAY } from '../conversation/earlier'
import { goingOn } from '../conversation/follow-ups'
import { tellingWords } from '../hearing'
import { partIn, readSentence, wordsIn } from '../learning/traits'
import { praiseIn } from '../wishes/everyday'
import {
  ASKS,
  isSmallTalk,
  LIKELY,
  MAX_SHORT,
  onlyTells,
  SURE,
  type Understood,
  understandOne,
  wishIn,
} from './certainty'

/** The parts of a message that may each hold a wish; none where it has to be read as a whole. */
export function clausesOf(message: string): string[] {
  // What stands behind a colon is meant to be read as it is.
  if (/:\s/.test(message)) return []
  const clauses: string[] = []
  let from = 0
  for (const { 0: between, index, groups } of message.matchAll(BETWEEN)) {
    if (groups?.whole || joinsColours(message.slice(from, index), message.slice(index + between.length))) continue
    clauses.push(message.slice(from, index))
    from = index + between.length
  }
  const all = [...clauses, message.slice(from).replace(/[\s.!?]+$/, '')].filter((one) => tellingWords(one).length > 0)
  return all.length > MAX_CLAUSES ? [] : all
}

/** "Our new packaging is teal and cream" names two colours of one thing. */
function joinsColours(before: string, after: string): boolean {
  const both = [before.split(' ').at(-1) ?? '', after.replace(/(?: please| pls)?[\s.!?]*$/i, '')]
  return both.every((word) => /^\p{L}+$/u.test(word) && readSentence(word).places[0]?.kind === 'colour')
}

/**
 * What stands between two wishes. What belongs together is found first, as a `whole`. "Bigger pictures smaller words" asks
 * for two things without a word between them.
 */
const BETWEEN =
  /(?<whole>"[^"]*"|“[^”]*”|\bsomething \w+ and \w+(?=\W*$)|\bquestions and answers|\b(?:instagram|facebook|pinterest) and (?:instagram|facebook|pinterest|tiktok)|\b(?:black|white) and (?!(?:the|my|make|put|an?|move|hide|show|add)\b)\w+|\b(?:between|swap|exchange|switch) (?:\S+ ){1,4}?and )|(?<=\b(?:bigg|small|larg|dark|light|round|bright|tall|warm|calm|soft|bold|few|short)er \w+)\s(?=(?:bigg|small|larg|dark|light|round|bright|tall|warm|calm|soft|bold|few|short)er \w)|\s*[,;.!?]+\s+(?:(?:and|then|but|also|plus|so|anyway)\s+)*|\s+(?:because|so (?=(?:that|please|just|maybe|perhaps|can|could|i|we|you|they|people|customers|it|every\w+|make|put)\b))\s*|\s(?=(?:please|(?:can|could|would) you|i'd like|i would like) \w+ \w+)|\s+(?:and|then|plus(?! (?:on|button|thing|sign|icon|symbol|is|should)\b)|but|&)\s+(?:(?:then|also)\s+)?/gi
const MAX_CLAUSES = 6

/** What the clauses of one message come to. */
export interface ReadClauses {
  /** What they ask for, as wishes know it. */
  sentences: string[]
  /** Those of the sentences that are beyond doubt. */
  firm: string[]
  /** The clauses that asked for something. */
  acting: string[]
  /** The clauses that are not clear. */
  open: string[]
  /** What an open clause probably asks for. */
  guesses: Map<string, string | undefined>
  /** What the open clauses may mean, each by itself. */
  maybe: Understood[]
  /** A kind word, which needs an answer of its own where nothing else is said. */
  kindWord: string
  /** Some only told something. */
  hasAside: boolean
  /** What was asked for first no longer holds. */
  isTakenBack: boolean
}

/** Reads them one after the other, as each may go on with the one before. `earlier` is what was spoken of before them. */
export function readClauses(clauses: readonly string[], earlier: string): ReadClauses {
  const read: ReadClauses = {
    sentences: [],
    firm: [],
    acting: [],
    open: [],
    guesses: new Map(),
    maybe: [],
    kindWord: '',
    hasAside: false,
    isTakenBack: false,
  }
  const { sentences, open, guesses } = read
  const isList = clauses.every(isNamed)
  /** "The text and the buttons in green": what is to happen to the text comes last. */
  const bare: string[] = []
  /** "My daughter made this app for me" asks nothing, whatever it is near to. */
  const told = new Set<string>()
  let spokenOf = earlier
  let story = ''
  for (const [at, said] of clauses.entries()) {
    const clause = said.replace(REPORTS, '')
    if (isRemedied(clause, clauses[at + 1])) {
      read.hasAside = true
      continue
    }
    if (isLeadIn(clause, clauses.slice(at + 1))) {
      // "Too much red, make it orange" names no part: what was coloured red before is meant.
      spokenOf = readSentence(clause).places.some(({ kind }) => kind !== 'colour') ? clause : spokenOf
      continue
    }
    if (sentences.length > 0 && takesBack(clause, at === clauses.length - 1)) {
      const from = LEAVES_ALL.test(clause) ? 0 : -1
      sentences.splice(from)
      read.firm.splice(from)
      read.isTakenBack = true
      read.hasAside = true
      continue
    }
    if (isAside(clause, at, clauses) || isAfterthought(clause, sentences.at(-1)) || isStory(clause)) {
      // "My daughter made the logo, but it is too small".
      spokenOf = partIn(clause) ? clause : spokenOf
      if (isStory(clause)) story = clause
      read.hasAside = true
      continue
    }
    if (at > 0 && isKeptColour(clause)) {
      open.push(clause)
      continue
    }
    const onward = goingOn(clause, speakingOf(spokenOf))
    if (onward) dropQuestion(read)
    // "Smaller, no bigger" wants the second alone.
    if (onward && sentences.length > 0 && CORRECTS.test(clause)) sentences.splice(-1)
    const isNoWish = isTrait(clause) || (isNamed(clause) && !isList)
    const wish = onward ?? traitOf(clause, sentences.at(-1)) ?? (isNoWish ? '' : clause)
    const isOfStory = story !== '' && POINTS_BACK.test(clause) && !partIn(clause) && !partIn(spokenOf)
    const alone = !wish || (at > 0 && LIMIT.test(clause)) ? undefined : understandOne(wish, spokenOf)
    const one = isOfStory && (alone?.certainty ?? 0) < LIKELY ? (wishIn(story) ?? alone) : alone
    const wanted =
      one?.kind === 'sure' && !ASKS.test(clause) ? one.sentences.filter((sentence) => !isSmallTalk(sentence)) : []
    if (!ASKS_ANYTHING.test(clause)) for (const sentence of wanted) if (sentence.endsWith('?')) told.add(sentence)
    const [first] = wanted
    sentences.push(...wanted)
    if (one && one.certainty >= SURE) read.firm.push(...wanted)
    if (one?.kind === 'sure' && one.sentences.every(isSmallTalk)) read.kindWord ||= one.sentences[0] ?? ''
    if (first) {
      read.acting.push(clause)
      sentences.push(...bare.splice(0).flatMap((part) => goingOn(part.replace(MAKE, ''), speakingOf(first)) ?? []))
    } else if (isBare(clause)) bare.push(clause)
    // "You're not listening. I want the banner gone."
    if (one?.kind === 'told' && one.reply.text.startsWith('I am sorry')) read.hasAside = true
    else if ((one?.kind !== 'sure' || isHarmlessOrder(clause, one.sentences)) && !bare.includes(clause)) {
      if ((one?.certainty ?? 0) < LIKELY && isReason(clause, clauses[at + 1])) read.hasAside = true
      else open.push(clause)
    }
    // "I just installed this. What can you do for me?"
    if (one && (one.kind !== 'sure' || one.sentences.every((sentence) => sentence.endsWith('?')))) read.maybe.push(one)
    if (one?.kind === 'likely') guesses.set(clause, one.sentences[0])
    // "The checkout button is hiding. Make it red."
    spokenOf = wanted.at(-1) ?? (readSentence(clause).places.length > 0 && !THAT_WORD.test(clause) ? clause : spokenOf)
  }
  open.push(...bare)
  if (sentences.some((sentence) => !sentence.endsWith('?'))) {
    read.hasAside ||= told.size > 0
    sentences.splice(0, sentences.length, ...sentences.filter((sentence) => !told.has(sentence)))
  }
  // "Hide the banner. No, leave it."
  if (read.acting.length > 0 && sentences.length === 0 && open.length === 0) sentences.push('No, leave it')
  return read
}

/** "Fire my assistant" is near to "that's fire", and no praise. */
const isHarmlessOrder = (clause: string, sentences: readonly string[]) =>
  isOrder(clause) && sentences.every(isSmallTalk)

const isStory = (clause: string) => !isOrder(clause) && onlyTells(clause)

/** "She was complaining that the text is too small". */
const REPORTS =
  /^\W*(?:he|she|they|people|someone|somebody|(?:my|our|the|an?|some) \p{L}+)(?: (?:is|are|was|were|has|have|always|often|just|also|all))* (?:complain|say|said|tell|told|think|thought|mention|moan|find|found)(?:s|ed|ing)?(?: (?:me|us))? (?:that )?(?=(?:the|my|our|it|they|he|she|you|there) \S+ \S)/iu

const ASKS_ANYTHING =
  /\?|^\W*(?:(?:and|so|but|also) )*(?:how|what|where|who|why|when|which|can|could|may|do|does|did|is|are|will|should|tell me)\b/i

/** "Bigger, no wait, smaller" wants the second alone. "Nicer, no?" only asks. */
const takesBack = (clause: string, isLast: boolean) =>
  LEAVES_ALL.test(clause) || (TURNS_ROUND.test(clause) && !(isLast && /^\W*no\W*$/i.test(clause)))
const TURNS_ROUND = /^\W*(?:(?:no|wait|oh|sorry|actually|hm+|stop|nah|oops)\b\W*)+$/i
const CORRECTS = /^\W*(?:no|wait|actually|sorry|i mean|i meant|or rather|rather)\b\W*\S/i
const LEAVES_ALL =
  /^\W*(?:(?:no|oh|actually|just|please)\W+)*(?:(?:leave|keep) (?:it|them|that)(?: (?:as|like) .*)?|never ?mind|forget (?:it|that))\W*$/i

/** "Wishlist? Nobody knows that word" goes on about the wishlist. */
const THAT_WORD = /\b(?:that|this) (?:word|name|text)\b/i

/** "The logo sits on the left, I want it in the middle." */
const isLeadIn = (clause: string, later: readonly string[]) =>
  !REQUEST.test(clause) && later.some((other) => REQUEST.test(other) && POINTS_BACK.test(other))

const REQUEST =
  /^\W*(?:(?:and|but|so|then|now|please|maybe) )*(?:it(?:'d| would) be (?:great|nice|good|lovely|cool|perfect)|i(?:'d| would)? (?:want|need|like|love|prefer)|can|could|would|please|should|(?:it|they) should|make|put|move|take|hide|show|bring|change|give|let|write|add|send|remove|delete|use|turn|set)\b/i
const POINTS_BACK = /\b(?:it|they|them|that|those|this)\b/i

/** "The header looks empty, put the logo in the middle": the second says what to do about the first. */
const isReason = (clause: string, next = '') => FINDS.test(clause) && REQUEST.test(next)
/** So it does in "too dark, a bit lighter please". */
const isRemedied = (clause: string, next = '') =>
  TOO_MUCH.test(clause) &&
  (/\b\p{L}+er\b/iu.test(next) ||
    (REQUEST.test(next) && readSentence(next).places.some(({ kind }) => kind === 'colour')))
const TOO_MUCH =
  /^\W*(?:(?:that|it|this|now|oh|no|way|far|much|still|a bit|is|was|it's|that's|hm+)\W+)*(?:too(?: much)?|a (?:bit|touch|little|tad)) \p{L}+\W*$/iu
const FINDS =
  /^\W*(?:the|my|our|it|this|that|they|these|those) (?:\p{L}+ ){0,3}(?:is|are|looks?|feels?|seems?|does(?:n'?t| not) look) (?:\p{L}+ ?){1,4}\W*$/iu

/** "Hide the reviews, they are old" says only why. "They are too small" asks for more. */
const isAfterthought = (clause: string, wish = '') =>
  wish !== '' &&
  SAYS_WHY.test(clause) &&
  !/^(?:Change the |Surprise me$)|\?$/.test(wish) &&
  (TAKES_AWAY.test(wish) || !/\b(?:too|so|not|still)\b|(?<!\b(?:aft|oth|ov|ev|nev|und))er\b/i.test(clause))
const SAYS_WHY =
  /^\W*(?:because |since |as )?(?:they|it|that|this|those|these)(?:'re|'?s| are| is| looks?| feels?| seems?) (?!in\b|on\b|for\b)|^\W*(?:because |since |as )?(?:nobody|no one|people never|i never|we never) \p{L}+ (?:at |on |to )?(?:it|that|them|those)\b/iu

/** Whether a clause only tells something beside the wishes. */
function isAside(clause: string, at: number, clauses: readonly string[]): boolean {
  // "Remove the reviews, we'll add some later."
  if (at > 0 && /^\W*(?:we|i)(?:'ll| will)\b/i.test(clause)) return true
  // "I like the colours, but the font is ugly."
  if (praiseIn(clause)) return true
  // "Make it darker, but keep the green": it stays green, as it would not with "make it warmer".
  if (at > 0 && isKeptColour(clause)) return !NEW_COLOURS.test(clauses.slice(0, at).join(' '))
  if (at > 0 && KEEPS_REST.test(clause)) return true
  // "Remove the countdown but keep the deals".
  if (at > 0 && KEEPS_PART.test(clause) && partIn(clause) !== partIn(clauses.slice(0, at).join(' '))) return true
  // "I sell soap, it should feel calm" says first who wants it.
  return TELLS_WHO.test(clause) && clauses.some((other) => !TELLS_WHO.test(other) && wordsIn(other).length > 2)
}

const NEW_COLOURS = /\b(?:warm|cold|cool|calm|soft|strong|playful|romantic|colou?r|fresh)/i
const KEEPS_PART = /^\W*(?:but |and |just )*(?:keep|leave) (?:the|my|our) (?:\p{L}+ ?){1,3}(?: there| alone)?\W*$/iu
const KEEPS_REST =
  /^\W*(?:but |and |just )*(?:keep|leave|not) (?:the rest|everything else|all the rest|the others?|anything else)(?: (?:as|like) .*| alone)?\W*$/i

function isKeptColour(clause: string): boolean {
  const { places } = readSentence(clause)
  return /^\W*(?:keep|leave) /i.test(clause) && places.length === 1 && places[0]?.kind === 'colour'
}

const TELLS_WHO =
  /^\W*(?:(?:most of )?(?:my|our|the) (?:\p{L}+ )?(?:customers|clients|shoppers|buyers) are (?:(?:mostly|mainly|all|rather|often|quite) )?\p{L}+\W*$|(?:hi|hello|hey|so|and|well|basically|there)\W+)*(?:(?:i|we) (?:(?:mostly|only|just|also|now) )?(?:sell|run|own|bake|make|grow|brew|do)\b|(?:i am|i'?m|we are|we'?re) (?:an?|the) |(?:i|we) have (?:an? )?(?:\p{L}+ ){0,2}(?:shop|store|business|bakery|studio|company)\b|my name is\b)/iu

/** "I don't like the font, something more elegant": who says how needs no question. */
function dropQuestion(read: ReadClauses): void {
  const { sentences, firm } = read
  if (!/^Change the /.test(sentences.at(-1) ?? '')) return
  read.hasAside = true
  const asked = sentences.pop()
  firm.splice(0, firm.length, ...firm.filter((sentence) => sentence !== asked))
}

const MAKE = /^\W*(?:please )?(?:make|turn|colou?r|paint) /i
/** "The snow" in "everything but the snow" asks for none. */
const isNamed = (clause: string) => {
  const { symbols } = readSentence(clause)
  const isOne = symbols.filter((symbol) => symbol === '{part}').length === 1
  return isOne && symbols.every((symbol) => /^(?:\{part\}|the|my|our|an?|this|that)$/.test(symbol))
}

/** A part of the app and nothing else. */
const isBare = (clause: string) => {
  const { symbols, places } = readSentence(clause)
  return places.length === 1 && places[0]?.kind === 'part' && symbols.length <= 3
}

/** "Dark" or "a bit cold" in a list of complaints is no wish, and "bigger" is. */
const isTrait = (clause: string) =>
  TRAIT.test(clause) && !/er\W*$/.test(clause) && readSentence(clause).places.every(({ kind }) => kind === 'colour')

/** "Make the buttons square and white": both are said of the buttons. */
function traitOf(clause: string, before = ''): string | undefined {
  const part = partIn(before)
  if (!part) return undefined
  const [, place] = /^\W*(?:to |in |on |at )?the (middle|cent(?:er|re)|left)\W*$/i.exec(clause) ?? []
  if (place) return `Put the ${part} ${place === 'left' ? 'on the left' : 'in the middle'}`
  return isTrait(clause) ? `Make the ${part} ${clause}` : undefined
}

const TRAIT = /^\W*(?:(?:a|an|bit|little|too|so|very|quite|rather|the|my|our) )*\p{L}+\W*$/iu
/** "But not on the cart page" is a limit, and no wish. */
export const LIMIT = /^\W*(?:but |and )?(?:not|never|except|only|just not)\b/i

/** "Fire my assistant" asks for something, "people like the colour" does not. */
const ORDER =
  /^\W*(?:please )?(?!(?:i|we|you|he|she|they|it|its|that|thats|this|there|people|customers|everybody|everyone|nobody|some|most|many|because|cause|since|as|so|if|when|while|for|from|to|in|on|at|with|of|like|is|are|was|were|has|have|not|just|only|all|also|even|maybe|then|now|who|which|where|what|how|or|than|after|before|until)\b)\p{L}+ (?:the|my|our|an?)\b/iu
export const isOrder = (clause: string) => ORDER.test(clause) && wordsIn(clause).length <= MAX_SHORT
