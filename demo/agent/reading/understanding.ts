import { STEPS, turned } from '../conversation/earlier'
import { stemsIn } from '../hearing'
import { readSentence, SAYS_WRONG } from '../learning/traits'
import {
  EASILY_UNDONE,
  FORBIDS,
  HOW_TO,
  isAnswered,
  isClear,
  LIKELY,
  looksUp,
  onlyTells,
  SURE,
  type Understood,
  understandOne,
} from './certainty'
import { clausesOf, isOrder, LIMIT, type ReadClauses, readClauses } from './clauses'
import { isDisliked } from './refusals'
import { reworded } from './rewording'

/** A part of a message counts only when it is much clearer than the whole. */
const MUCH = 0.25

/** What a message asks for, in sentences that wishes know. `earlier` is the last wish, which it may go on with. */
export function understand(written: string, earlier = ''): Understood | undefined {
  const message = isClear(written) ? written : reworded(written)
  const understood = askedFor(message, earlier)
  if (understood?.kind !== 'sure' && understood?.kind !== 'likely') return understood
  const sentences = withNewColour(
    message,
    withoutQuestion(goneOnce(understood.sentences.filter((sentence) => !isDisliked(sentence, message)))),
  )
  // "The headings are now a little too big, I find" must not make them smaller and bigger.
  const both = sentences.filter((one) => sentences.some((other) => other === turned(one, STEPS)))
  if (both.length > 0) return { kind: 'unsure', sentences: both, certainty: understood.certainty }
  if (sentences.length > 0) return { ...understood, sentences }
  // "The links are green too, I don't want that" wants any other colour.
  return readSentence(message).places.some(({ kind }) => kind === 'colour') ? sure(['Change the colours']) : undefined
}

function askedFor(message: string, earlier: string): Understood | undefined {
  const whole = asWhole(message, earlier)
  // It reads the whole message for what to look up in the shop.
  if (whole?.kind === 'sure' && whole.sentences.some(looksUp)) return whole
  const clauses = SAYS_WRONG.test(message) ? [message] : clausesOf(message)
  if (clauses.length > 1) {
    // A long story says little of the wish at its end.
    const read = readClauses(clauses, earlier)
    return inParts(message, onlyTells(message) || read.open.some(limitsPlace) ? undefined : whole, read) ?? whole
  }
  // "The app is lovely but the buttons are too small": what is only kind was left out.
  const [clause = message] = clauses
  const alone = clause.length < message.length / 1.2 ? understandOne(clause, earlier) : undefined
  return alone && alone.certainty > (whole?.certainty ?? 0) ? alone : whole
}

function asWhole(message: string, earlier: string): Understood | undefined {
  const asked = understandOne(message, earlier)
  if (asked?.kind === 'told' || asked?.kind === 'sure') return asked
  const goods = BESIDE.test(message) ? understandOne(message.replace(BESIDE, ''), '') : undefined
  if (goods?.kind === 'sure' && goods.sentences.every(looksUp)) return goods
  if (!HOW_TO.test(message)) return asked
  // Whoever asks how something is done may want to have it done.
  const wish = understandOne(message.replace(HOW_TO, ''), '')
  // A question back costs nothing.
  if (wish?.kind !== 'sure' || wish.sentences.every(isAnswered)) return wish?.kind === 'sure' ? wish : (asked ?? wish)
  return { ...wish, kind: 'likely', others: [], unclear: [] }
}

/** "A section with cups under the reviews" is about the cups. */
const BESIDE =
  /(?<=\S \S+) (?:right |just )?(?:under|below|beneath|above|after|before) (?:the|my|our) [\p{L} “”]+?(?=\W*$| (?:with|for) )/iu

/** What a message of several clauses asks for: they and the whole can each be the clearer. */
function inParts(message: string, whole: Understood | undefined, read: ReadClauses): Understood | undefined {
  const { acting, firm, guesses, hasAside, maybe, open } = read
  const known = inOrder(withBothColours(withoutQuestion([...new Set(read.sentences)])))
  if (read.isTakenBack && known.length === 0) return undefined
  // "I want to thank you, you helped me more than my son".
  if (read.kindWord && known.length === 0 && open.length === 0 && !whole) return sure([read.kindWord])
  const asked = whole?.kind === 'sure' ? whole.sentences : []
  if (whole && saysItAll(whole, asked, { firm, open, message })) return whole
  // "French and Dutch customers, half half": a part that is not clear says less than all of them together.
  const isClearer =
    whole && whole.certainty >= (whole.kind === 'told' ? EASILY_UNDONE : SURE) && whole.kind !== 'likely'
  if (isClearer && firm.length === 0 && !known.some((sentence) => asked.includes(sentence))) return whole
  const lookUps = known.filter(looksUp)
  if (lookUps.length > 0) return sure(lookUps)
  if (whole?.kind === 'sure' && ((whole.certainty >= SURE && covers(asked, known)) || hasBothColours(asked, message)))
    return whole
  // "I pressed build but nothing happens" is one question, and not two.
  if (whole && isAnswer(whole) && whole.certainty >= SURE && known.every(isQuestion)) return whole
  // "Add trust badges or something, so people know we are serious" asks twice for the same.
  const isSame = (clause: string) => known.includes(guesses.get(clause) ?? '')
  const rest = open.filter((clause) => !isSame(clause) && !leavesAlone(clause, known))
  if (known.length > 0 && rest.length === 0 && (known.length > 1 || open.length > 0 || hasAside)) return sure(known)
  const unclear = rest.filter((clause) => needsAnswer(clause, known, asked))
  if (unclear.length === 0) {
    if (whole?.kind === 'sure') return { ...whole, sentences: withFirm(asked, firm) }
    if (whole?.kind === 'told' && (known.length === 0 || whole.certainty >= SURE)) return whole
    // "My sister says the buttons are too small, can you make them bigger" asks for one thing, whatever else it tells.
    const isCorrected = CORRECTS.test(message.slice(message.indexOf(acting[0] ?? '')))
    // So is what the whole message and its parts agree on.
    const isAgreed = whole?.kind === 'likely' && known.length === 1 && whole.sentences.includes(known[0] ?? '')
    if (known.length > 0 && (rest.length > 0 || isAgreed) && !isCorrected) return sure(known)
  }
  // "The stars below the names, I have no reviews yet": the first part alone could ask for the stars.
  const saysOther = asked.length > 0 && known.every((sentence) => !asked.includes(sentence))
  if (whole && whole.certainty >= SURE && saysOther) return whole
  const meant = known.length > 0 ? known : asked
  if (meant.length > 0) {
    // What a part of it probably asks for is asked about with the rest.
    const guessed = unclear.flatMap((clause) =>
      FORBIDS.test(clause) || LIMIT.test(clause) ? [] : (guesses.get(clause) ?? []),
    )
    const left = unclear.filter((clause) => !guessed.includes(guesses.get(clause) ?? ''))
    const sentences = withoutQuestion([...new Set([...meant, ...guessed])])
    return { kind: 'likely', sentences, others: [], unclear: left, certainty: LIKELY }
  }
  // In a long message one part says what it is about.
  const [clearest] = maybe.toSorted((a, b) => b.certainty - a.certainty)
  return clearest && clearest.certainty > (whole?.certainty ?? 0) + MUCH ? clearest : whole
}

/** "Hide the banner, but not on the product page" is near to a wish for that page. */
const limitsPlace = (clause: string) => LIMIT.test(clause) && placesOf([clause]).length > 0

/** "Yellow like honey, the buttons": where the whole is clear and has all that is named, no part of it needs an answer. */
const saysItAll = (
  whole: Understood,
  asked: readonly string[],
  { firm, open, message }: { firm: readonly string[]; open: readonly string[]; message: string },
) =>
  whole.certainty >= SURE &&
  asked.length > 0 &&
  firm.every((sentence) => asked.includes(sentence)) &&
  !open.some((clause) => FORBIDS.test(clause) || isOrder(clause)) &&
  placesOf([message]).every((value) => placesOf(asked).includes(value))

const isQuestion = (sentence: string) => sentence.endsWith('?')
const isAnswer = (asked: Understood) =>
  asked.kind === 'told' || (asked.kind === 'sure' && asked.sentences.every(isQuestion))

const sure = (sentences: string[]): Understood => ({
  kind: 'sure',
  sentences: inLastPlace(sentences),
  certainty: SURE,
})

/** Whether a clause that isn't clear may ask for something beside what is known. */
function needsAnswer(clause: string, known: readonly string[], asked: readonly string[]): boolean {
  if (LIMIT.test(clause) || isOrder(clause) || THING.test(clause)) return true
  // What only tells why says nothing of other parts of the app.
  const isOne = asked.length > 0 && known.every((sentence) => asked.includes(sentence))
  return !isOne && namesOthers(clause, known)
}

/** "The text is grey, I want it black" asks for no black buttons. */
function withFirm(asked: readonly string[], firm: readonly string[]): string[] {
  const others = asked.filter((sentence) => !firm.some((one) => one !== sentence && hasSameColour(one, sentence)))
  return [...new Set([...others, ...firm])]
}

/** "Banner first, then the categories": each is put below the one before, or the last would stand at the top. */
function inOrder(sentences: string[]): string[] {
  const parts = sentences.map((sentence) => TO_TOP.exec(sentence)?.[1])
  return sentences.map((sentence, at) => {
    const [part, above] = [parts[at], parts[at - 1]]
    return part && above ? `Move the ${part} below the ${above}` : sentence
  })
}

/** "Put the reviews higher, right below the banner" names one place. */
const inLastPlace = (sentences: string[]) =>
  sentences.filter((sentence, at) => {
    const part = PLACED.exec(sentence)?.[1]
    return !part || !sentences.slice(at + 1).some((later) => PLACED.exec(later)?.[1] === part)
  })
const PLACED = /^(?:Move|Put) the (.+?) (?:to the|up$|down$|above|below|in )/

/** "Not this red, make it green" has said which colour, and "the green is sad, make it summery" too. */
const withoutQuestion = (all: string[]) => {
  // "We sell coffee, make it look nice" has said how.
  const sentences = all.length > 1 ? all.filter((sentence) => sentence !== 'Surprise me') : all
  const others = sentences.filter((sentence) => !ASKS_COLOUR.test(sentence))
  return others.some(
    (one) => BRINGS_COLOURS.test(one) || readSentence(one).places.some(({ kind }) => kind === 'colour'),
  )
    ? others
    : sentences
}
const ASKS_COLOUR = /^(?:Change the colours$|Another colour than )/
const BRINGS_COLOURS = /\b(?:colours|feeling|mood|look like)\b/

/** "That blue is for girls, gimme navy" has said what shall take its place. */
function withNewColour(message: string, sentences: string[]): string[] {
  const [, old] = /^Another colour than the (.+)$/.exec(sentences.length === 1 ? (sentences[0] ?? '') : '') ?? []
  const colours = readSentence(message).places.flatMap(({ kind, value }) => (kind === 'colour' ? value : []))
  const next = old && WANTS.test(message) ? colours.findLast((colour) => colour !== old) : undefined
  return next ? [`Change the ${old} to ${next}`] : sentences
}
const WANTS = /\b(?:want|gimme|give|make|rather|better|nicer|prefer|try|use|instead|please)\b/i

/** "We always use green and gold": the second colour takes nothing from the first. */
function withBothColours(sentences: string[]): string[] {
  const colours = sentences.flatMap((sentence) => /^Make the buttons (?!.*er$)(.+)$/.exec(sentence)?.[1] ?? [])
  if (colours.length !== 2) return sentences
  // "Everything pink, but soft pink" names one.
  const [plain = '', exact = ''] = colours
  if (exact.endsWith(` ${plain}`)) return sentences.filter((sentence) => sentence !== `Make the buttons ${plain}`)
  const [first] = sentences
  return sentences.flatMap((sentence) =>
    !sentence.startsWith('Make the buttons ')
      ? sentence
      : sentence === first
        ? `Change the colours to ${colours.join(' and ')}`
        : [],
  )
}

/** "I don't like the banner, remove it" wants one gone, and not the next banner too. */
function goneOnce(sentences: string[]): string[] {
  const gone = sentences.map((sentence) => /^(?:hide|remove) (.+)$/i.exec(sentence)?.[1]?.toLowerCase())
  return sentences.filter((_, at) => !gone[at] || gone.indexOf(gone[at]) === at)
}

const TO_TOP = /^Move the (.+) to the top$/

/** "Hide the banner, not the reviews", "buttons blue, not red": what was never asked for needs no answer. */
function leavesAlone(clause: string, known: readonly string[]): boolean {
  // "Bigger prices, but not bold".
  const [, trait] = NOT_SO.exec(clause) ?? []
  if (trait && !known.some((sentence) => sentence.toLowerCase().includes(trait.toLowerCase()))) return true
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

const NOT_SO = /^\W*(?:but )?not (?:too |so )?(bold|round|square|dark|light|bright|big|small|wide|thin)\W*$/i
const LEAVES =
  /^\W*(?:but |and |just )*(?:not|(?:the )?same|keep|leave|do(?: not|n'?t) (?:touch|change))\b(?!.* (?:on|in|at|for|if|when|until)\b)/i
const MAX_LEFT = 5
/** They are in all other parts. */
const BROAD = /^(?:text|font|colours|icons|animations|corners|background)$/

/** "Our colours are purple and gold" is one wish. */
const covers = (whole: readonly string[], known: readonly string[]) =>
  known.length > 1 &&
  new Set(placesOf(known)).size > 1 &&
  placesOf(known).every((value) => placesOf(whole).includes(value))

/** "Can it all be beige and brown", "my logo is navy and gold, so the app should be too": both are said of one thing. */
function hasBothColours(whole: readonly string[], message: string): boolean {
  const { places } = readSentence(message)
  const colours = places.filter(({ kind }) => kind === 'colour')
  return colours.length === 2 && places.length <= 3 && colours.every(({ value }) => placesOf(whole).includes(value))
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

/** What comes after a wish may take it back, or say when it holds. */
const CORRECTS =
  /\b(?:i mean|meant|actually|or|but|except|unless|only|instead|wait|not|no|never|one|ones|if|when|until|later|first|maybe|joking|\w+n't)\b/i
/** "The last section" at the end of a list is meant, and "the weather is nice" only told. */
const THING = /^\W*(?:the|my|our|all|both) (?:\p{L}+\W*){1,2}$/iu
