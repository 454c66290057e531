import { straightApostrophes } from '../../src/main/assistant/gates/apostrophes'
import {
  ASKS,
  HOW_TO,
  isSmallTalk,
  LIKELY,
  looksUp,
  MAX_SHORT,
  SURE,
  type Understood,
  understandOne,
} from './certainty'
import { goingOn } from './follow-ups'
import { stemsIn, tellingWords } from './hearing'
import { readSentence, wordsIn } from './learning/traits'
import { ANY_COLOUR } from './wishes/colour-names'
import { praiseIn } from './wishes/everyday'

/** A part of a message counts only when it is much clearer than the whole. */
const MUCH = 0.25

/** What a message asks for, in sentences that wishes know. `earlier` is the last wish, which it may go on with. */
export function understand(written: string, earlier = ''): Understood | undefined {
  const message = straightApostrophes(written)
    .replace(SOMEBODY_SAYS, whoSays)
    .replace(MEND_IT, '')
    .replace(WHAT_NOW, '$1')
    .replace(NO_OTHER_COLOUR, '')
    .replace(COLOUR_OF, '$1make ')
    .replace(LETTERS_OF, 'the $2 $1')
    .replace(COLOUR_LAST, 'make the buttons $1')
  const asked = understandOne(message, earlier)
  const isAnswered = asked?.kind === 'told' || asked?.kind === 'sure' || !HOW_TO.test(message)
  const whole = isAnswered ? asked : (offeredFor(message.replace(HOW_TO, '')) ?? asked)
  // It reads the whole message for what to look up in the shop.
  if (whole?.kind === 'sure' && whole.sentences.some(looksUp)) return whole
  const clauses = clausesOf(message)
  if (clauses.length < 2) {
    // "The app is lovely but the buttons are too small": what is only kind was left out.
    const [clause = message] = clauses
    const alone = clause.length < message.length / 1.2 ? understandOne(clause, earlier) : undefined
    return alone && alone.certainty > (whole?.certainty ?? 0) ? alone : whole
  }
  const sentences: string[] = []
  const open: string[] = []
  const bare: string[] = []
  const aside: string[] = []
  const acting: string[] = []
  const firm: string[] = []
  const parts: Understood[] = []
  const guesses = new Map<string, string | undefined>()
  const isList = clauses.every(isNamed)
  let spokenOf = earlier
  for (const [at, clause] of clauses.entries()) {
    // "The logo sits on the left, I want it in the middle."
    if (
      !REQUEST.test(clause) &&
      clauses.slice(at + 1).some((later) => REQUEST.test(later) && POINTS_BACK.test(later))
    ) {
      spokenOf = clause
      continue
    }
    // "I like the colours, but the font is ugly."
    if (praiseIn(clause)) {
      aside.push(clause)
      continue
    }
    // "Make it darker, but keep the green": it stays green in any case.
    if (at > 0 && isKeptColour(clause)) {
      aside.push(clause)
      continue
    }
    // "I sell soap, it should feel calm" says first who wants it.
    if (TELLS_WHO.test(clause) && clauses.some((other) => !TELLS_WHO.test(other) && wordsIn(other).length > 2)) {
      aside.push(clause)
      continue
    }
    const onward = goingOn(clause, spokenOf)
    // "I don't like the font, something more elegant": who says how needs no question.
    if (onward && /^Change the /.test(sentences.at(-1) ?? '')) {
      const asked = sentences.pop()
      firm.splice(0, firm.length, ...firm.filter((sentence) => sentence !== asked))
    }
    const wish =
      onward ?? traitOf(clause, sentences.at(-1)) ?? (isTrait(clause) || (isNamed(clause) && !isList) ? '' : clause)
    const one = (at > 0 && LIMIT.test(clause)) || !wish ? undefined : understandOne(wish, spokenOf)
    const wanted =
      one?.kind === 'sure' && !ASKS.test(clause) ? one.sentences.filter((sentence) => !isSmallTalk(sentence)) : []
    sentences.push(...wanted)
    if (wanted.length > 0) acting.push(clause)
    if (one && one.certainty >= SURE) firm.push(...wanted)
    // "The text and the buttons in green": what is to happen to the text comes last.
    if (wanted[0])
      sentences.push(...bare.splice(0).flatMap((part) => goingOn(part.replace(MAKE, ''), wanted[0] ?? '') ?? []))
    else if (isBare(clause)) bare.push(clause)
    if (one?.kind !== 'sure' && !bare.includes(clause)) open.push(clause)
    if (one && one.kind !== 'sure') parts.push(one)
    if (one?.kind === 'likely') guesses.set(clause, one.sentences[0])
    // "The checkout button is hiding. Make it red."
    spokenOf = wanted.at(-1) ?? (readSentence(clause).places.length > 0 ? clause : spokenOf)
  }
  open.push(...bare)
  const known = inOrder(withBothColours(withoutQuestion([...new Set(sentences)])))
  const lookUps = known.filter(looksUp)
  if (lookUps.length > 0) return { kind: 'sure', sentences: lookUps, certainty: SURE }
  if (
    whole?.kind === 'sure' &&
    ((whole.certainty >= SURE && covers(whole.sentences, known)) || hasBothColours(whole.sentences, message))
  )
    return whole
  // "Add trust badges or something, so people know we are serious" asks twice for the same.
  const isSame = (clause: string) => known.includes(guesses.get(clause) ?? '')
  const rest = open.filter((clause) => !isSame(clause) && !leavesAlone(clause, known))
  if (known.length > 0 && rest.length === 0 && (known.length > 1 || open.length > 0 || aside.length > 0))
    return { kind: 'sure', sentences: known, certainty: SURE }
  // What only tells why says nothing of other parts of the app.
  const isOne = whole?.kind === 'sure' && known.every((sentence) => whole.sentences.includes(sentence))
  const unclear = rest.filter(
    (clause) => LIMIT.test(clause) || isOrder(clause) || THING.test(clause) || (!isOne && namesOthers(clause, known)),
  )
  const isTold = whole?.kind === 'told' && (known.length === 0 || whole.certainty >= SURE)
  if (unclear.length === 0 && whole?.kind === 'sure') {
    // "The text is grey, I want it black" asks for no black buttons.
    const others = whole.sentences.filter(
      (sentence) => !firm.some((one) => one !== sentence && hasSameColour(one, sentence)),
    )
    return { ...whole, sentences: [...new Set([...others, ...firm])] }
  }
  if (unclear.length === 0 && isTold) return whole
  // "My sister says the buttons are too small, can you make them bigger" asks for one thing, whatever else it tells.
  const isClear = known.length > 0 && rest.length > 0 && unclear.length === 0
  if (isClear && !CORRECTS.test(message.slice(message.indexOf(acting[0] ?? '')))) {
    return { kind: 'sure', sentences: known, certainty: SURE }
  }
  const meant = known.length > 0 ? known : whole?.kind === 'sure' ? whole.sentences : []
  if (meant.length > 0) return { kind: 'likely', sentences: meant, others: [], unclear, certainty: LIKELY }
  // In a long message one part says what it is about.
  const [clearest] = parts.sort((a, b) => b.certainty - a.certainty)
  return clearest && clearest.certainty > (whole?.certainty ?? 0) + MUCH ? clearest : whole
}

/** Whoever asks how something is done may want to have it done. */
function offeredFor(deed: string): Understood | undefined {
  const wish = understandOne(deed, '')
  return wish?.kind === 'sure' ? { ...wish, kind: 'likely', others: [], unclear: [] } : undefined
}

/** "Banner first, then the categories": each is put below the one before, or the last would stand at the top. */
function inOrder(sentences: string[]): string[] {
  const parts = sentences.map((sentence) => TO_TOP.exec(sentence)?.[1])
  return sentences.map((sentence, at) => {
    const [part, above] = [parts[at], parts[at - 1]]
    return part && above ? `Move the ${part} below the ${above}` : sentence
  })
}

/** "Not this red, make it green" has said which colour. */
const withoutQuestion = (sentences: string[]) =>
  sentences.some((sentence) => readSentence(sentence).places.some(({ kind }) => kind === 'colour'))
    ? sentences.filter((sentence) => sentence !== 'Change the colours')
    : sentences

/** "We always use green and gold": the second colour takes nothing from the first. */
function withBothColours(sentences: string[]): string[] {
  const colours = sentences.flatMap((sentence) => /^Make the buttons (?!.*er$)(.+)$/.exec(sentence)?.[1] ?? [])
  if (colours.length !== 2) return sentences
  const [first] = sentences
  return sentences.flatMap((sentence) =>
    !sentence.startsWith('Make the buttons ')
      ? sentence
      : sentence === first
        ? `Change the colours to ${colours.join(' and ')}`
        : [],
  )
}

const TO_TOP = /^Move the (.+) to the top$/

/** "Hide the banner, not the reviews", "buttons blue, not red": what was never asked for needs no answer. */
function leavesAlone(clause: string, known: readonly string[]): boolean {
  const { places, symbols } = readSentence(clause)
  if (!LEAVES.test(clause) || places.length !== 1 || symbols.length > MAX_LEFT) return false
  const [left] = places
  return known.every((sentence) => {
    const same = readSentence(sentence).places.find(({ kind }) => kind === left?.kind)
    if (!same || !left) return false
    if (left.kind === 'colour') return same.value !== left.value
    return (
      left.kind === 'part' &&
      !BROAD.test(same.value) &&
      !stemsIn(same.value).some((stem) => stemsIn(left.value).includes(stem))
    )
  })
}

function isKeptColour(clause: string): boolean {
  const { places } = readSentence(clause)
  return /^\W*(?:keep|leave) /i.test(clause) && places.length === 1 && places[0]?.kind === 'colour'
}

const LEAVES =
  /^\W*(?:but |and |just )*(?:not|(?:the )?same|keep|leave|do(?: not|n'?t) (?:touch|change))\b(?!.* (?:on|in|at|for|if|when|until)\b)/i
const MAX_LEFT = 5
/** They are in all other parts. */
const BROAD = /^(?:text|font|colours|icons|animations|corners|background)$/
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
  const part = readSentence(before).places.find(({ kind }) => kind === 'part')
  if (!part) return undefined
  const [, place] = /^\W*(?:to |in |on |at )?the (middle|cent(?:er|re)|left)\W*$/i.exec(clause) ?? []
  if (place) return `Put the ${part.value} ${place === 'left' ? 'on the left' : 'in the middle'}`
  return isTrait(clause) ? `Make the ${part.value} ${clause}` : undefined
}

/** "Our colours are purple and gold" is one wish. */
const covers = (whole: readonly string[], known: readonly string[]) =>
  known.length > 1 &&
  new Set(placesOf(known)).size > 1 &&
  placesOf(known).every((value) => placesOf(whole).includes(value))

/** "Can it all be beige and brown" names nothing else. */
function hasBothColours(whole: readonly string[], message: string): boolean {
  const { places } = readSentence(message)
  return places.length === 2 && places.every(({ kind, value }) => kind === 'colour' && placesOf(whole).includes(value))
}

function hasSameColour(one: string, other: string): boolean {
  const [a, b] = [one, other].map((text) => readSentence(text).places.find(({ kind }) => kind === 'colour')?.value)
  return a !== undefined && a === b
}

const placesOf = (sentences: readonly string[]) =>
  sentences.flatMap((sentence) => readSentence(sentence).places).map(({ value }) => value)

function namesOthers(clause: string, known: readonly string[]): boolean {
  const spokenOf = placesOf(known)
  return readSentence(clause).places.some(({ kind, value }) => kind === 'part' && !spokenOf.includes(value))
}

/** "The banner should say" is no talk of people. */
const whoSays = (said: string) => (readSentence(said).places.some(({ kind }) => kind === 'part') ? said : '')

/** "My grandson says that". */
const SOMEBODY_SAYS =
  /^\W*(?:(?:my|our|some|the|every|all|an?|one) (?!(?:build|app|phone|preview|screen|page|store|update|window|computer)\b)(?:\p{L}+ ){1,3}|(?:people|customers|clients|everybody|everyone|they) )(?:always |often |just )?(?:says?|said|tells?|told|thinks?|complains?|keeps? (?:saying|telling))(?: me| us)?(?: that)? (?=\p{L}+ \p{L}+)/iu
/** "The pictures are too small, can you fix that?" has said all before it. */
const MEND_IT =
  /[,.;!?]+\s*(?:and )?(?:please )?(?:(?:can|could|would) you (?:please )?)?(?:fix|change|mend|solve|sort|help(?: me)?(?: with)?|do something about) (?:that|this|it)(?: please| for me)?[\s.!?]*$/i
/** "I paid Apple, what now?" */
const WHAT_NOW = /(\S+ \S+)[,.;!?]+ *(?:and |so )?what (?:now|next|(?:do|should|must) i do(?: now)?)[\s.!?]*$/i
/** "White, not cream". */
const NO_OTHER_COLOUR = new RegExp(
  `(?<=\\b${ANY_COLOUR}),? (?:and |but )?not (?:so |this |that |the )?${ANY_COLOUR}\\b`,
  'gi',
)
/** "Change the colour of the prices to red" is about the prices. */
const COLOUR_OF =
  /^(\W*(?:please |can you |could you )*)(?:change|set|make|turn|switch) the colou?rs? (?:of|for) (?=.* (?:to|into|in) )/i
/** "Bigger letters for the prices". */
const LETTERS_OF =
  /\b(bigger|larger|smaller|bolder|bold) (?:letters|text|writing|words|font|print|numbers) (?:for|on|in|of) (?:the |my )?(prices|headings|titles|buttons|product names|tabs|announcement)\b/i
/** "Change the colour to match my logo, a warm terracotta". */
const COLOUR_LAST = new RegExp(
  `^(?=.*\\bcolou?rs?\\b)(?!.*\\b(?:background|header|text|prices?|headings?|bar|icons?|not)\\b)[^,.:;]*[,:;-] (?:(?:a|an|some|something|like|nice|warm|soft|kind of|maybe|it'?s|that'?s) )*(${ANY_COLOUR})[\\s.!]*$`,
  'i',
)
/** "Fire my assistant" asks for something, "people like the colour" does not. */
const ORDER =
  /^\W*(?:please )?(?!(?:i|we|you|he|she|they|it|its|that|thats|this|there|people|customers|everybody|everyone|nobody|some|most|many|because|cause|since|as|so|if|when|while|for|from|to|in|on|at|with|of|like|is|are|was|were|has|have|not|just|only|all|also|even|maybe|then|now|who|which|where|what|how|or|than|after|before|until)\b)\p{L}+ (?:the|my|our|an?)\b/iu
const TRAIT = /^\W*(?:(?:a|an|bit|little|too|so|very|quite|rather|the|my|our) )*\p{L}+\W*$/iu
const isOrder = (clause: string) => ORDER.test(clause) && wordsIn(clause).length <= MAX_SHORT
const REQUEST =
  /^\W*(?:(?:and|but|so|then|now|please|maybe) )*(?:it(?:'d| would) be (?:great|nice|good|lovely|cool|perfect)|i(?:'d| would)? (?:want|need|like|love|prefer)|can|could|would|please|should|make|put|move|take|hide|show|bring|change|give|let|write|add|send|remove|delete|use|turn|set)\b/i
/** What comes after a wish may take it back, or say when it holds. */
const CORRECTS =
  /\b(?:i mean|meant|actually|or|but|except|unless|only|instead|wait|not|no|never|one|ones|if|when|until|later|first|maybe|joking|\w+n't)\b/i
/** "The last section" at the end of a list is meant, and "the weather is nice" only told. */
const THING = /^\W*(?:the|my|our|all|both) (?:\p{L}+\W*){1,2}$/iu
const POINTS_BACK = /\b(?:it|they|them|that|those|this)\b/i
const TELLS_WHO =
  /^\W*(?:(?:most of )?(?:my|our|the) (?:\p{L}+ )?(?:customers|clients|shoppers|buyers) are (?:(?:mostly|mainly|all|rather|often|quite) )?\p{L}+\W*$|(?:hi|hello|hey|so|and|well|basically|there)\W+)*(?:(?:i|we) (?:(?:mostly|only|just|also|now) )?(?:sell|run|own|bake|make|grow|brew|do)\b|(?:i am|i'?m|we are|we'?re) (?:an?|the) |(?:i|we) have (?:an? )?(?:\p{L}+ ){0,2}(?:shop|store|business|bakery|studio|company)\b|my name is\b)/iu
/** "But not on the cart page" is a limit, and no wish. */
const LIMIT = /^\W*(?:but |and )?(?:not|never|except|only|just not)\b/i
/** "Bigger pictures smaller words" asks for two things without a word between them. */
const BETWEEN =
  /"[^"]*"|“[^”]*”|\bquestions and answers|(?<=\b(?:bigg|small|larg|dark|light|round|bright|tall|warm|calm|soft|bold|few|short)er \w+)\s(?=(?:bigg|small|larg|dark|light|round|bright|tall|warm|calm|soft|bold|few|short)er \w)|\b(?:black|white) and \w+|\b(?:between|swap|exchange|switch) (?:\S+ ){1,4}?and |\s*[,;.!?]+\s+(?:(?:and|then|but|also|plus|so|anyway)\s+)*|\s+(?:because|so (?=(?:that|please|just|can|could|i|we|you|they|people|customers|it|every\w+|make|put)\b))\s*|\s(?=(?:please|(?:can|could|would) you|i'd like|i would like) \w+ \w+)|\s+(?:and|then|plus|but|&)\s+(?:(?:then|also)\s+)?/gi
const MAX_CLAUSES = 6

function clausesOf(message: string): string[] {
  // What stands behind a colon is meant to be read as it is.
  if (/:\s/.test(message)) return []
  const clauses: string[] = []
  let from = 0
  for (const { 0: between, index } of message.matchAll(BETWEEN)) {
    if (/^(?:["“]|questions |between |swap |exchange |switch |black |white )/i.test(between)) continue
    clauses.push(message.slice(from, index))
    from = index + between.length
  }
  const all = [...clauses, message.slice(from).replace(/[\s.!?]+$/, '')].filter((one) => tellingWords(one).length > 0)
  return all.length > MAX_CLAUSES ? [] : all
}
