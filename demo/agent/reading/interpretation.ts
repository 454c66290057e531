import { clamp } from '#shared/designer/values'
import { getOwn } from '#shared/records'
import { ANSWERS } from '../answers'
import { findIntents, type MatchedIntent } from '../intent-matching'
import { HARMLESS_INTENTS, INTENTS } from '../intents/index'
import { parseReviewRequest } from '../intents/reviews'
import { NEXT_REQUEST_PATTERN, quoteDictatedText } from '../words/dictated'
import { findPart, PLACEHOLDER, parseSentence, replacePartNames } from '../words/sentence'
import { QUOTED_TEXT_PATTERN } from '../words/slips'
import {
  findMatchingIntents,
  findMeanings,
  isReplyOnly,
  isReplyOnlyIntent,
  isSupportedSentence,
  type PossibleMeaning,
  REMOVAL_REQUEST_PATTERN,
} from './meanings'

/** The interpretation of a message, as sentences that the assistant knows. */
export type Interpretation = { confidence: number } & (
  | {
      kind: 'clear'
      sentences: readonly string[]
      /** Other possible meanings of the message. */
      others: readonly string[]
    }
  /** A value is missing: "Make the buttons {colour}". */
  | { kind: 'open'; sentence: string }
  /** The meaning is clear, but that part of the app can't be changed like that. */
  | { kind: 'unable'; sentence: string }
  /** Several possible meanings, the most likely first, or none at all. */
  | {
      kind: 'near'
      sentences: readonly string[]
      /** The part of the message that was not understood. */
      unclear?: string
    }
)

/** Creates an interpretation that is clear enough to act on. */
export const clear = (sentences: readonly string[], confidence = 1): Interpretation => ({
  kind: 'clear',
  sentences,
  others: [],
  confidence,
})

/**
 * The minimum confidence to act without a clarifying question. Measured with messages that were not used for training:
 * 95 % of these interpretations are right.
 */
export const CLEAR_CONFIDENCE = 0.55
/** A lower confidence is as reliable if the next meaning is at least eight times less likely. */
const MIN_LONE_CONFIDENCE = 0.45
const MIN_LEAD_FACTOR = 8
/** The minimum confidence for messages that say little, and for large changes. */
export const HIGH_CONFIDENCE = 0.8
/** The confidence if an intent matches every word of a message, which can then hardly mean anything else. */
export const MATCH_CONFIDENCE = 0.95
/** The minimum confidence to interpret a message without the conversation before it. */
export const CONTEXT_FREE_CONFIDENCE = 0.9
/** The minimum confidence for an answer, which changes nothing. It is even lower if no other meaning comes close. */
const MIN_ANSWER_CONFIDENCE = 0.3
const MIN_LONE_ANSWER_CONFIDENCE = 0.15
const MIN_QUESTION_CONFIDENCE = 0.4
const MIN_OPTION_CONFIDENCE = 0.01
const MAX_OPTIONS = 3

/** Interprets a message without its context. Guesses, and results that ignore a "not" or "only", are never "clear". */
export function read(message: string): Interpretation {
  const howToReading = interpretHowToQuestion(message)
  if (howToReading) return howToReading
  // Also tries the message without "on the home page", as changes apply there unless another page is named.
  const withoutHomePage = message.replace(HOME_PAGE_PATTERN, '')
  const reading =
    interpretWithoutModel(message) ??
    (withoutHomePage === message
      ? interpretWithModel(message)
      : (interpretWithoutModel(withoutHomePage) ??
        pickClearer(interpretWithModel(message), interpretWithModel(withoutHomePage))))
  if (reading.kind !== 'clear' || reading.confidence === 1) return reading
  const { confidence, sentences, others } = reading
  const near: Interpretation = { kind: 'near', sentences: [...sentences, ...others], confidence }
  if (sentences.every(isReplyOnly)) {
    const ignoresNegation = NEGATION_PATTERN.test(message) && !NEGATION_PATTERN.test(sentences[0] ?? '')
    return ignoresNegation && confidence < HIGH_CONFIDENCE ? near : reading
  }
  if (PROHIBITION_PATTERN.test(message) && sentences.some((sentence) => REMOVAL_REQUEST_PATTERN.test(sentence)))
    return clear(['No, leave it'])
  const isClear =
    !isVagueRequest(message, sentences[0] ?? '', confidence) &&
    !QUESTION_PATTERN.test(message) &&
    sentences.every((sentence) => isSafeToCarryOut(sentence, confidence))
  return isClear ? reading : near
}

/**
 * Interprets the request in a question such as "How do I change the background?" If a value is missing, the reply asks
 * for it. Other changes are offered, but not carried out. Undefined for other messages.
 */
function interpretHowToQuestion(message: string): Interpretation | undefined {
  const [, request] = HOW_TO_PATTERN.exec(message) ?? []
  const reading = request ? read(request) : undefined
  if (reading?.kind === 'open') return reading
  if (reading?.kind !== 'clear' || reading.confidence <= CLEAR_CONFIDENCE) return undefined
  return reading.sentences.every(isReplyOnly) ? reading : { ...reading, kind: 'near' }
}

/** Whether a message says too little, or something too different, to carry out the sentence that it resembles. */
function isVagueRequest(message: string, sentence: string, confidence: number): boolean {
  const symbols = parseSentence(message).symbols.join(' ')
  if (
    INCOMPLETE_REQUEST_PATTERN.test(message) ||
    TEXT_QUOTATION_PATTERN.test(message) ||
    STATEMENT_PATTERN.test(symbols) ||
    (REMOVAL_REQUEST_PATTERN.test(sentence) && PART_DETAIL_PATTERN.test(symbols) && !/\btabs?\b/i.test(message))
  )
    return true
  if (confidence >= MATCH_CONFIDENCE) return false
  return (
    SHOP_STATEMENT_PATTERN.test(message) ||
    (/^Change the text “.+” to “/.test(sentence) && !REWORDING_PATTERN.test(message)) ||
    (ORDINAL_PATTERN.test(message) && !ORDINAL_PATTERN.test(sentence)) ||
    (UNCHANGED_PATTERN.test(message) && !UNCHANGED_PATTERN.test(sentence))
  )
}

const HOME_PAGE_PATTERN = / (?:on|to|at|in|onto) (?:the|my|our) (?:home|front|first|main|start) ?(?:page|screen)\b/i
const pickClearer = (one: Interpretation, other: Interpretation) => (getClarity(other) > getClarity(one) ? other : one)
const getClarity = ({ confidence, kind }: Interpretation) => confidence + Number(kind === 'clear')
const HOW_TO_PATTERN =
  /^\W*(?:(?:hi|hello|and|ok|so)\W+)*how (?:(?:do|can|could|would) (?:i|we)|(?:i|we) can) ((?:make|change|hide|remove|move|add|put|turn) .*?)[\s.?!]*$/i
const NEGATION_PATTERN = /\b(?:not|no|never|without|\p{L}+n['’]t)\b/iu
const PROHIBITION_PATTERN =
  /\b(?:never|do not|don['’]?t) (?:you )?(?:dare )?(?:hide|remove|delete|take)\b|^\W*(?:(?:and|but|no|please|just)\W+)*(?:keep|leave) (?:the|my|our)\b/i
/** Matches messages that don't say what to change, or how: "the last section", "the colour of wet sand", "simpler". */
const INCOMPLETE_REQUEST_PATTERN =
  /^\W*(?:(?:the|my|our) (?:(?:first|last) |colou?r of (?:\p{L}+ )*)?\p{L}+|(?!undo)\p{L}+er)\W*$/iu
/** Matches messages that quote a text without requesting a change: "it says most loved". */
export const TEXT_QUOTATION_PATTERN =
  /^\W*(?:it|(?:the|my|our) (?:heading|title|banner|text|button|bar|tab|app|page|announcement|cart)) says (?!.*\b(?:should|must|want|but|change|make)\b)/i
/** Matches statements about the shop, which request nothing yet: "we roast in small batches". */
const SHOP_STATEMENT_PATTERN =
  /^\W*we (?!(?:don\S?t )?(?:want|need|\w+ould|can|must|like|love|prefer|have to))\p{L}+[^,.;?!]*[\s.!]*$/iu
const REWORDING_PATTERN = /\b(?:to|into|should|must|instead|not|call|rename|says?|change|replace|write)\b/i
/**
 * Matches less than a whole part of the app: one of several, as in "the cushions banner", or a detail, as in "the
 * arrows next to the categories".
 */
const PART_DETAIL_PATTERN =
  /\b(?:the|my|our) (?!(?:big|large|small|little|whole|entire|old|new|top|first|main|ugly|stupid|annoying|moving|current|other|own)\b)\p{L}{4,} \{part\}|\b(?:the|those|these|that) (?:\p{L}+ ){1,3}(?:next to|beside|below|under|above|on|in|of|from|around|near) (?:the |my )?\{part\}/u
/** Matches one of several items: "the second tab" is not the whole tab bar. */
const ORDINAL_PATTERN = /\b(?:second|third|fourth|last) \p{L}/iu
/** Matches requests to leave something as it is: "the buttons must stay like they were". */
const UNCHANGED_PATTERN = /\b(?:stay|keep|leave|never)\b/i
/** Matches statements that may be praise instead of a request: "the background is white". */
const STATEMENT_PATTERN = /^(?:the|my|our) \{part\} (?:is|are) \{colour\}(?! \{)/

export const QUESTION_PATTERN =
  /^\W*(?:(?:and|so|but|ok|hi|hello|hm+|oh|um+)\W+)*(?:why(?! not)|what(?! about)|which|how (?:do|does|did|can|could|would|come|will|is|are)|who|when|where|is|are|was|were|does|do(?! (?:it|that|the|so))|did|should|explain)\b(?!.*[.,;!] (?:please|can|could|make)\b)/i

/** Matches questions about taste, such as "would green look better?" The reply suggests trying it. */
export const OPINION_QUESTION_PATTERN =
  /^\W*(?:(?:and|so|but|ok)\W+)*(?:should|would|is|are|what (?:if|happens if|would happen)|(?:what|which)(?: one)? (?:looks|is|are) (?:better|nicer|best))\b/i

/**
 * Whether a request can be carried out without a clarifying question: either “Undo it” reverts the change, or the
 * assistant asks for confirmation anyway. The second case requires a higher confidence.
 */
function isSafeToCarryOut(sentence: string, confidence: number): boolean {
  const unsafePattern = confidence < MATCH_CONFIDENCE ? EXTERNAL_ACTION_PATTERN : IMMEDIATE_ACTION_PATTERN
  return findMatchingIntents(sentence).every(
    ({ intent }) => HARMLESS_INTENTS.includes(intent) || !unsafePattern.test(intent.examples[0]),
  )
}
/** Matches requests that are carried out without asking for confirmation. */
const IMMEDIATE_ACTION_PATTERN = /^(?:yes|turn)\b/i
/** Matches all requests that “Undo it” can't revert. */
const EXTERNAL_ACTION_PATTERN =
  /^(?:yes|build|send|submit|publish|start|turn|place|set up|connect|remove the certificate)\b/i

/** Marks a result as unclear if it ignores a restriction: "hide the reviews, but only on the product page". */
export function flagIgnoredRestrictions(reading: Interpretation, message: string): Interpretation {
  const [, limit] =
    LIMITS.exec(message) ?? PRODUCT_RESTRICTION_PATTERN.exec(parseSentence(message).symbols.join(' ')) ?? []
  const isUncertainChange =
    reading.kind === 'clear' &&
    reading.confidence < 1 &&
    !reading.sentences.every((sentence) => isReplyOnly(sentence) || sentence.includes(' except '))
  return limit && isUncertainChange ? { ...reading, kind: 'near', unclear: limit } : reading
}
/** Matches a restriction to certain products: "remove the price on the sofas". */
const PRODUCT_RESTRICTION_PATTERN =
  / (on (?:the|my) (?!page|screen|phone|app|top|left|right|bottom|side|store|shop|website|home|first|front|cards?)\w+s)$/
const LIMITS =
  /(?<=\w\W+)\b(?:but )?((?<=\b(?:photo|picture) )with the (?!text|words)\w+.*?|(?:only|not) (?:on|in|at|if|when|until|for)\b.*?|(?:except|unless|i mean|or wait|wait,? no)\b.*?|(?<=\bbut )(?:only|not)\b.*?|(?<=\b(?:everything|all)\b.*)not (?:the|my)\b.*?|(?<=\b(?:everything|all) but )\S.*?)[\s.!]*$/i

/**
 * Interprets messages without the model: those that the window wrote, and those in which an intent matches every word.
 * Undefined for other messages.
 */
function interpretWithoutModel(message: string): Interpretation | undefined {
  const matches = findIntents(INTENTS, message)
  // Only the window's own messages are certain. A typed "smaller icons" may be about the tab bar that was just
  // mentioned.
  if (matches?.every(isWindowRequest)) return clear([message])
  const addRequests = splitAddRequest(message, matches?.[0])
  if (addRequests) return clear(addRequests, MATCH_CONFIDENCE)
  if (isKnownSentence(message)) return clear([message], /^[^a-z]|\bit\b/.test(message) ? 1 : MATCH_CONFIDENCE)
  const quoted = quoteDictatedText(message)
  const { entities, symbols } = parseSentence(message)
  const texts = entities.flatMap(({ kind, value }) => (kind === 'text' ? value : []))
  const rewordRequest = `Change the text “${texts[0]}” to “${texts[1]}”`
  if (texts.length === 2 && NEW_TEXT_PATTERN.test(quoted) && isSupportedSentence(rewordRequest))
    return clear([rewordRequest], MATCH_CONFIDENCE)
  const review = parseReviewRequest(message)
  if (review) return clear([review], MATCH_CONFIDENCE)
  // Combines two colours into one request: "black and neon green".
  const [one, other] = entities.map(({ value }) => value)
  const isPair = entities.length === 2 && symbols.join(' ').includes('{colour} and {colour}')
  if (isPair && !REMARK_PATTERN.test(message))
    return clear([`Change the colours to ${one} and ${other}`], MATCH_CONFIDENCE)
  const wordings = RENAME_PATTERN.test(message)
    ? [quoted, message]
    : [quoted, message, replacePartNames(quoted), replacePartNames(message)]
  const requestedWording = wordings.find((wording) => isIntentRequested(wording, message))
  if (!requestedWording) return undefined
  return clear([findBetterMeaning(message, requestedWording) ?? requestedWording], MATCH_CONFIDENCE)
}

/**
 * Splits "add a countdown below the banner" into two requests, since the matching intent only moves existing sections.
 * Undefined for other messages.
 */
function splitAddRequest(message: string, match: MatchedIntent | undefined): readonly string[] | undefined {
  const [, addRequest, position] = ADD_AT_POSITION_PATTERN.exec(message) ?? []
  if (!addRequest || !isSupportedSentence(addRequest)) return undefined
  const part = findPart(addRequest) ?? ''
  const moveRequest = `Put the ${part} ${position}`
  if (findMatchingIntents(moveRequest)[0]?.intent !== match?.intent) return undefined
  return /picture/.test(part) ? [`Put a picture of ours ${position}`] : [addRequest, moveRequest]
}

/**
 * Returns the sentence that the model prefers to a matching intent, if its confidence is high: "add a photo of my shop"
 * has all words of “Here is my picture”, but means something else. Otherwise undefined.
 */
function findBetterMeaning(message: string, wording: string): string | undefined {
  const [first, second] = findIntents(INTENTS, wording) ?? []
  const isSingleIntentWithoutValues = first && !second && first.captures.every((value) => !value)
  if (!isSingleIntentWithoutValues || IMMEDIATE_ACTION_PATTERN.test(first.intent.examples[0])) return undefined
  const [likeliest] = findMeanings(message)
  const isSure = likeliest && likeliest.confidence >= CONTEXT_FREE_CONFIDENCE && isSupportedSentence(likeliest.sentence)
  return isSure ? likeliest.sentence : undefined
}

const ADD_AT_POSITION_PATTERN =
  /^\W*(?:please |can you |could you )?(add an? .+?) ((?:above|below|under) the .+?)[\s.!?]*$/i
const RENAME_PATTERN = /\b(?:call|rename|says?|instead|change|replace)\b/i

/** Matches the words between the old and the new text in "the heading “Just arrived” should say “New in”". */
const NEW_TEXT_PATTERN = /[”"] (?:to|into|with|by|should|could|must|can) /i

/**
 * Whether the window wrote a message. Only patterns for such messages begin with `^`, as for "Fix this on my app …".
 */
const isWindowRequest = ({ intent }: MatchedIntent) =>
  intent.requiredPatterns.some((one) => one instanceof RegExp && one.source.startsWith('^'))

const isKnownSentence = (message: string) =>
  getOwn(ANSWERS, message) !== undefined ||
  KNOWN_SENTENCES.has(message.trim().toLowerCase()) ||
  SUGGESTION_PATTERN.test(message)
/** Matches the window's suggestions for the next festivals. */
const SUGGESTION_PATTERN = /^Give my app an? .+ look for the festival around /
const KNOWN_SENTENCES = new Set(INTENTS.flatMap(({ examples }) => examples).map((sentence) => sentence.toLowerCase()))

/**
 * Whether a message really requests the intents that it matches. "I love the green buttons" and "the buttons are a bit
 * big" contain the words of an intent, but don't request it.
 */
export function isIntentRequested(wording: string, message = wording): boolean {
  const intents = findIntents(INTENTS, wording)
  if (!intents) return false
  const values = intents.flatMap(({ captures }) => captures)
  if (values.some((value) => /^(?:the|it|that)$/i.test(value) || NEXT_REQUEST_PATTERN.test(value))) return false
  const colours = findColours(wording)
  const capturedText = values.join(' ').toLowerCase()
  // The captured values have to include every colour in the message: "our brand colour is burgundy" must not lead to
  // the question which colour.
  if (!colours.every(({ value }) => capturedText.includes(value.split(' ').at(-1) ?? ''))) return false
  // Questions such as "did you delete my logo?" only match intents that are questions themselves.
  if (QUESTION_PATTERN.test(message)) return intents.every(({ intent }) => intent.examples[0].endsWith('?'))
  if (intents.every(isReplyOnlyIntent)) return true
  // Rejects "change the title of it to …", which doesn't quote the old text.
  const isOldTextUnclear = intents.some(
    ({ intent, captures: [oldText = ''] }) =>
      RENAMING_INTENT_PATTERN.test(intent.examples[0]) && /\b(?:the|of|it)\b/i.test(oldText),
  )
  if (isOldTextUnclear && !/["“]/.test(wording)) return false
  // Rejects the green in "the green buttons", which is not the new colour.
  const isColourInName =
    colours.length === 0 &&
    values.some((value) => parseSentence(value).entities[0]?.kind === 'colour' && findColours(value).length > 0)
  if (isColourInName) return false
  // Rejects remarks, unless they contain an address or number, or the intent itself is worded as one: "No, that is
  // worse".
  return (
    !REMARK_PATTERN.test(message.replace(QUOTED_TEXT_PATTERN, '')) ||
    values.some((value) => /\d{4}|@|:\/\//.test(value)) ||
    intents.every(({ intent }) => intent.examples.some((sentence) => REMARK_PATTERN.test(sentence)))
  )
}
/** Returns the colours in a text, ignoring URLs: the clay in reed-and-clay.example is not a colour. */
const findColours = (text: string) =>
  parseSentence(text.replace(/\S+\.\S+/g, ' ')).entities.filter(({ kind }) => kind === 'colour')
const RENAMING_INTENT_PATTERN = /^(?:Rename |“)/
const REMARK_PATTERN =
  /\b(?:is|are|was|were|looks?|feels?|seems?|loved?|(?<=^\W*|\b(?:i|we|you|they|people|customers|really) )liked?|hate)\b(?!.* (?:should|must|please)\b)/i

/** Interprets a message with the trained model. */
function interpretWithModel(message: string): Interpretation {
  const [first, ...others] = findMeanings(message)
  if (!first) return { kind: 'near', sentences: [], confidence: 0 }
  const { sentence } = first
  // Prefers an answer for a question, even if a change is more likely: "what are those dots under the picture"
  // resembles a request to hide the dots.
  const isQuestion = QUESTION_PATTERN.test(message) && !OPINION_QUESTION_PATTERN.test(message)
  const answer = isQuestion && !isReplyOnly(sentence) ? others.find(isAnswer) : undefined
  const mayBeRequest = HOW_OR_WHERE_PATTERN.test(message)
  if (answer && (!mayBeRequest || answer.confidence * MAX_ANSWER_LAG > first.confidence))
    return clear([answer.sentence], CLEAR_CONFIDENCE)
  // Keeps the model's confidence below that of an intent that matches word for word.
  const confidence = Math.min(first.confidence, MATCH_CONFIDENCE - 0.01)
  if (confidence < getMinConfidence(sentence, others[0]))
    return { kind: 'near', sentences: getOptionSentences([first, ...others], message), confidence }
  if (isSupportedSentence(sentence))
    return {
      kind: 'clear',
      sentences: [sentence],
      others: getOptionSentences(
        others.filter((other) => other.confidence * MIN_LEAD_FACTOR > confidence),
        message,
      ),
      confidence,
    }
  // Extracts the text from a message such as "change cart to treasure chest".
  const [, text] = sentence.includes('{text}') ? (DICTATED_TEXT_PATTERN.exec(message) ?? []) : []
  const completedSentence = text && sentence.replace('{text}', () => `“${text}”`)
  if (completedSentence && isSupportedSentence(completedSentence)) return clear([completedSentence], confidence)
  return { kind: PLACEHOLDER.test(sentence) ? 'open' : 'unable', sentence, confidence }
}

const DICTATED_TEXT_PATTERN =
  /(?: to| into| say| says| saying| called|:) (?!(?:the|my|our|it|that|something|people|customers)\b)([^"“”?]{2,60}?)(?: (?:instead|please|now))*[\s.!]*$/i

const MAX_ANSWER_LAG = 10
/** Matches questions that are probably requests: "how do I undo what I did", "where do I change the app icon". */
const HOW_OR_WHERE_PATTERN = /\b(?:how|where)\b/i
const isAnswer = ({ sentence, confidence }: PossibleMeaning) =>
  confidence >= MIN_OPTION_CONFIDENCE && isReplyOnly(sentence) && isSupportedSentence(sentence)

/**
 * Returns the minimum confidence to act on a sentence. It depends on the harm that a mistake would do, and on how much
 * less likely the next meaning is.
 */
function getMinConfidence(sentence: string, next: PossibleMeaning | undefined): number {
  const nextConfidence = next?.confidence ?? 0
  // The reply only asks for the missing value, so a mistake does no harm.
  if (PLACEHOLDER.test(sentence)) return MIN_ANSWER_CONFIDENCE
  // Only real answers need so little confidence, not intents that reply with a question.
  if (sentence.endsWith('?') || getOwn(ANSWERS, sentence))
    return clamp(2 * nextConfidence, MIN_LONE_ANSWER_CONFIDENCE, MIN_ANSWER_CONFIDENCE)
  if (sentence === 'Undo everything') return HIGH_CONFIDENCE
  if (findMatchingIntents(sentence).some(isReplyOnlyIntent)) return MIN_QUESTION_CONFIDENCE
  return findMatchingIntents(sentence).every(({ intent }) => HARMLESS_INTENTS.includes(intent))
    ? clamp(MIN_LEAD_FACTOR * nextConfidence, MIN_LONE_CONFIDENCE, CLEAR_CONFIDENCE)
    : HIGH_CONFIDENCE
}

export const getOptionSentences = (meanings: readonly PossibleMeaning[], message: string) =>
  meanings
    .filter(
      ({ sentence, confidence }) =>
        confidence >= MIN_OPTION_CONFIDENCE && isSupportedSentence(sentence) && sentence !== message,
    )
    .map(({ sentence }) => sentence)
    .slice(0, MAX_OPTIONS)
