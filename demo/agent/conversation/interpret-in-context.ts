import { isRefusal } from '../../../src/main/assistant/gates/yes-and-no'
import { isShopNews } from '../intents/news'
import { isYesOnly } from '../languages/everyday-words'
import { applyCorrection } from '../reading/corrections'
import {
  CONTEXT_FREE_CONFIDENCE,
  clear,
  flagIgnoredRestrictions,
  getOptionSentences,
  HIGH_CONFIDENCE,
  type Interpretation,
  MATCH_CONFIDENCE,
  QUESTION_PATTERN,
  read,
} from '../reading/interpretation'
import {
  findMeanings,
  getMeaningKey,
  isReplyOnly,
  isSupportedSentence,
  REMOVAL_REQUEST_PATTERN,
} from '../reading/meanings'
import { findPart, parseSentence, tokenize } from '../words/sentence'
import { normalizeMessage, QUOTED_TEXT_PATTERN } from '../words/slips'
import { answered, findReplacementOption, getOfferedOptions } from './answers'
import { detectFollowUp, getNewTopicProbability } from './detect-follow-up'
import { findNextQuestion, getRestoreRequests } from './earlier'
import {
  completeFollowUp,
  findColour,
  getOppositeRequest,
  hasOnlyValues,
  replacePronouns,
  TOPIC_DETAIL_PATTERN,
} from './follow-ups'
import type { ConversationMemory } from './memory'
import { hasPronoun, isFollowUp } from './needs-topic'
import { getTopicPart, PART_WITH_TEXT_PATTERN, TEXT_REFERENCE_PATTERN } from './topic'

/**
 * Interprets a message in its context: first as a response to the last reply, then as a follow-up to the last request,
 * and otherwise by itself.
 */
export function interpretInContext(originalMessage: string, memory: ConversationMemory): Interpretation {
  // Must come first: after a question, "yes, thank you" is a yes and not just thanks.
  if (memory.yes && isYesOnly(originalMessage)) return clear([memory.yes])
  const standalone = read(originalMessage)
  if (standalone.kind === 'clear' && standalone.confidence === 1) return standalone
  if (getOfferedOptions(memory).includes(originalMessage)) return clear([originalMessage])
  const message = simplifyMessage(originalMessage, memory)
  const clauses = splitClauses(message)
  if (memory.waiting) return interpretWhileWaiting(message, clauses)
  const replacementOption = findReplacementOption(originalMessage, memory)
  if (replacementOption) return clear(['Undo it', replacementOption])
  const answer = answered(message, memory)
  if (answer) return answer
  // Ignores a remark before the only clause: "cute. And the hearts in the same colour".
  const [firstClause = message, ...otherClauses] = clauses
  const hasOnlyRemarkBefore =
    otherClauses.length === 0 && message.endsWith(firstClause) && !/^\W*(?:no|not)\b/i.test(message)
  const interpretation = interpretClause(hasOnlyRemarkBefore ? firstClause : message, memory)
  const parts = parseSentence(message).entities.filter(({ kind }) => kind === 'part')
  const isSingleRequest = clauses.length < 2 || (hasOnlyValues(message) && parts.length < 2)
  return flagIgnoredRestrictions(
    isSingleRequest ? interpretation : interpretClauses(interpretation, clauses, memory),
    message,
  )
}

/**
 * Interprets a message after the question how much of the app to redesign. It may decline, or request something else.
 */
function interpretWhileWaiting(message: string, clauses: readonly string[]): Interpretation {
  if (isYesOnly(message)) return { kind: 'near', sentences: [], confidence: 0 }
  // Leaves out the refusal in "no festival, thanks. Just make the search bar rounder".
  const wanted = clauses.filter(
    (clause) => !isRefusal(clause) && !/^(?:Undo it|No)$/.test(detectFollowUp(clause, { hasJustChanged: true }) ?? ''),
  )
  if (clauses.length > 0 && wanted.length === 0) return clear(['No, leave it'])
  const newRequest = read(wanted.length < clauses.length ? wanted.join(', ') : message)
  // An undo such as "take it away again" declines the redesign and reverts no earlier change.
  const isUndo = newRequest.kind === 'clear' && newRequest.sentences[0] === 'Undo it'
  return clauses.length > 0 && isUndo ? clear(['No, leave it']) : newRequest
}

/** Normalises a message and removes what surrounds its requests, such as praise and thanks. */
function simplifyMessage(originalMessage: string, { topic, yes }: ConversationMemory): string {
  const isAboutBanner = /\bbanner\b/.test(Object.values(topic).join(' '))
  const message = normalizeMessage(linesToSentences(originalMessage))
    .replace(POLITE_REQUEST_PATTERN, '$1')
    .replace(OBJECT_FIRST_PATTERN, '$2 $1 ')
    .replace(PICTURE_PATTERN, isAboutBanner ? '$& of the banner' : '$&')
  return (yes ? message : message.replace(PRAISE_PATTERN, ''))
    .replace(WITHDRAWN_REQUEST_PATTERN, '')
    .replace(INTRODUCTION_PATTERN, '')
    .replace(PURPOSE_PATTERN, '')
    .replace(THANKS_PATTERN, '')
}

/** Turns lines and list items into sentences, as each of them is a request. Line breaks in quoted text stay. */
const linesToSentences = (message: string) =>
  message
    .replace(LINE_END_PATTERN, (quoted, end?: string) => (end === undefined ? quoted : `${end || '.'} `))
    .replace(BULLET_PATTERN, '')
const LINE_END_PATTERN = /"[^"]*"|“[^”]*”|([!?]?)[\s.,:;]*\n\s*(?:(?:[-–•*]|\d+[.)])\s*)?/g
const BULLET_PATTERN = /^\s*(?:[-–•*]|\d+[.)])\s+/

/** Matches requests that begin with the thing to change: "the third picture of the banner, can it be first". */
const OBJECT_FIRST_PATTERN = /^\W*(?:and )?(the [^,.]+), (can|could|should) (?:it|they|that|those) /i
/** Matches polite phrases around a request: "it would be lovely if the prices could be larger". */
const POLITE_REQUEST_PATTERN =
  /^\W*(?:(?:it would be|it'd be|would it be|is it) (?:so |very )?(?:lovely|nice|great|good|possible|cool|better) (?:if|to)|is there (?:a|any) way to|(?:can|could|may) (?:i|we) (?:please )?have) (.*?)[\s?]*$/is
/** Matches a picture without a description. After a message about the banner, it is the picture in the banner. */
const PICTURE_PATTERN = /\bthe (?:picture|photo|image)\b(?! (?:of|with|in|on|from|that|below|above|about)\b)/i
/** Matches praise before a request: "yes, like that. And the header too", "perfect! Now the logo". */
const PRAISE_PATTERN =
  /^\W*(?:(?:yes|yeah|ok|okay|good|great|nice|perfect|lovely|better|wonderful|super|cool|very|much|thanks?|thank you|that(?:'s| is)|it(?:'s| is)|so|now|like|this|that|one|it|fine|right|exactly|just|no \p{L}+(?=,? thank))\b[, ]*){1,6}[.!]+\s+(?=\S+ \S)/iu
const THANKS_PATTERN = /(?<=\S \S+ \S+),? (?:thank you|thanks)(?: (?:very|so) much)?[\s.!]*$/i
/** Matches a request that the same message withdraws: "Make it light? No. Can you make the writing bigger". */
const WITHDRAWN_REQUEST_PATTERN = /^[^.!?]+\?\W+no[,.!]\W+(?=\S+ \S)/i
/** Matches introductions to a request: "later. First make the buttons navy", "cool. last thing, hide the hearts". */
const INTRODUCTION_PATTERN =
  /^\W*(?:(?:later\W+)?first,? (?=(?:make|put|hide|show|add|change)\b)|(?:(?:and|ok|oh|so|cool|now)\W+)*(?:one|one more|another|last|final) (?:thing|question)\b[,:.]?\s+)/i
const PURPOSE_PATTERN =
  /,? so (?:that )?(?:they|people|customers|every(?:one|body)|one|more|there|you (?:can )?see) .*$/i

/** The minimum confidence for a follow-up if the message is not clear by itself. */
const MIN_FOLLOW_UP_CONFIDENCE = 0.4
const MIN_OWN_CONFIDENCE = 0.5

/** Interprets one clause in its context: first as a correction or follow-up, then by itself. */
function interpretClause(message: string, memory: ConversationMemory): Interpretation {
  const standalone = read(message)
  const { part, sentence, wrote } = memory.topic
  const restoreRequests = getRestoreRequests(message, memory.changes)
  if (restoreRequests) return clear(restoreRequests, MATCH_CONFIDENCE)
  if ((!part && !sentence) || standalone.confidence === 1) return standalone
  const isCorrection = memory.hasJustChanged && applyCorrection(message, wrote) !== undefined
  if (isShopNews(message) && standalone.kind !== 'clear' && !isCorrection) return standalone
  const needsTopic =
    (isCorrection && standalone.confidence < MATCH_CONFIDENCE) || isFollowUp(message, standalone, memory)
  if (!needsTopic) return standalone
  if (standalone.confidence < MATCH_CONFIDENCE && KEEP_PATTERN.test(message)) return clear(['No, leave it'])
  return (
    interpretFollowUp(message, standalone, memory) ??
    interpretNextQuestion(message, standalone, sentence) ??
    interpretWithPart(message, standalone, part)
  )
}

/** Interprets a clause as a follow-up to the last request. Undefined if it is none. */
function interpretFollowUp(
  message: string,
  standalone: Interpretation,
  memory: ConversationMemory,
): Interpretation | undefined {
  const isClearNewTopic =
    getNewTopicProbability(message) >= 0.5 && standalone.kind === 'clear' && standalone.confidence >= MIN_OWN_CONFIDENCE
  const followUp = completeFollowUp(message, memory, isClearNewTopic ? undefined : MIN_FOLLOW_UP_CONFIDENCE)
  // Doesn't treat messages such as "a bit less snow" as an undo.
  const isUndo = followUp?.kind === 'clear' && followUp.sentences.join() === 'Undo it'
  const requestsChange =
    (standalone.kind === 'clear' && standalone.sentences[0] !== 'Undo it') || /\b(?:less|fewer)\b/i.test(message)
  return isUndo && requestsChange && !hasPronoun(message) ? undefined : followUp
}

/** Interprets a clause as a question that follows the last one. Undefined if the clause is clearer by itself. */
function interpretNextQuestion(
  message: string,
  standalone: Interpretation,
  lastQuestion: string,
): Interpretation | undefined {
  const nextQuestion = findNextQuestion(message, lastQuestion)
  if (!nextQuestion || nextQuestion.confidence < standalone.confidence) return undefined
  const { confidence, sentence } = nextQuestion
  if (confidence >= MIN_FOLLOW_UP_CONFIDENCE && isReplyOnly(sentence)) return clear([sentence], confidence)
  const others = 'sentences' in standalone ? standalone.sentences : []
  return { kind: 'near', sentences: [...new Set([sentence, ...others])].filter(isSupportedSentence), confidence }
}

/**
 * Interprets a clause that refers to the current part in a way that matches no follow-up. If the clause is clear by
 * itself, the result may offer options instead. Otherwise, the name of the part is added.
 */
function interpretWithPart(message: string, standalone: Interpretation, part: string): Interpretation {
  if (!part) return standalone
  if (standalone.kind === 'clear') {
    // Offers options for "remove search from it" after a change to the tab bar: the merchant means the search tab, but
    // without the topic, the message would hide the search bar.
    const isTopicDetail =
      TOPIC_DETAIL_PATTERN.test(message) && !/["“]/.test(message) && !standalone.sentences.every(isReplyOnly)
    const mayBeFollowUp = standalone.confidence < CONTEXT_FREE_CONFIDENCE && detectFollowUp(message) !== undefined
    return isTopicDetail || mayBeFollowUp
      ? {
          kind: 'near',
          sentences: getOptionSentences(findMeanings(message), message),
          confidence: standalone.confidence,
        }
      : standalone
  }
  // Doesn't add the name of a part without text, such as the buttons, to a message about "that line".
  if (TEXT_REFERENCE_PATTERN.test(message) && !PART_WITH_TEXT_PATTERN.test(part)) return standalone
  // Adds the name of the part: in place of "it" in "put it under the reviews", otherwise at the end of the message.
  const withPart = read(hasPronoun(message) ? replacePronouns(message, part) : `${message}, the ${part}`)
  const isSure =
    withPart.kind !== 'clear' || withPart.confidence >= HIGH_CONFIDENCE || withPart.sentences.every(isReplyOnly)
  return isSure && withPart.confidence > standalone.confidence ? withPart : standalone
}
const KEEP_PATTERN = /^\W*(?:(?:and|but|please|no|actually|ok)\W+)*(?:keep|leave) (?:the|my|our|it|them)\b/i

/**
 * Interprets clauses in order, each in the context of the last one: "make the header green and the icons white".
 * Returns `fallback`, the interpretation of the whole message, unless the clauses are clearer.
 */
function interpretClauses(
  fallback: Interpretation,
  clauses: readonly string[],
  memory: ConversationMemory,
): Interpretation {
  // If a question in the message has an answer, the reply is only that answer.
  const question = clauses.findLast((clause) => QUESTION_PATTERN.test(clause))
  const topic = { ...memory.topic, part: getTopicPart(clauses.join(', '), memory.topic.part) }
  const answer = question ? interpretClause(question, { ...memory, topic }) : undefined
  if (answer?.kind === 'clear' && answer.sentences.every(isReplyOnly)) return answer
  // Asks before changing anything if the message is about the last change ("not the products, the round things") or
  // ends with a question ("what are they").
  const isUnsure = REFUSED_PART_PATTERN.test(clauses[0] ?? '') || clauses.at(-1) === question
  if (
    isUnsure &&
    fallback.kind === 'clear' &&
    !fallback.sentences.every((one) => one === 'Undo it' || isReplyOnly(one))
  )
    return { ...fallback, kind: 'near' }
  if (fallback.confidence >= MATCH_CONFIDENCE) return fallback

  const { requests, confidence, unclear } = collectRequests(fallback, clauses, memory)
  if (unclear && requests.length > 0) return { kind: 'near', sentences: requests, confidence, unclear }
  if (unclear && fallback.kind === 'clear') return { kind: 'near', sentences: fallback.sentences, confidence, unclear }
  // Ignores a removal that the message doesn't request, as in "no, “Open daily”. Under the reviews".
  const clauseText = clauses.join(' ')
  const isDictated = /["“]/.test(clauseText) && !REMOVAL_PATTERN.test(clauseText) && requests.some(isRemovalRequest)
  if (isDictated && fallback.kind !== 'clear') return fallback
  if (isUnsure && requests.length > 0) return { kind: 'near', sentences: requests, confidence }
  const isClearer =
    confidence >= MIN_CLAUSE_CONFIDENCE &&
    (requests.length > 1 || fallback.kind !== 'clear' || confidence > fallback.confidence + MIN_LEAD)
  return requests.length > 0 && isClearer ? clear(requests, confidence) : fallback
}

const isRemovalRequest = (sentence: string) => REMOVAL_REQUEST_PATTERN.test(sentence)

/**
 * Returns the changes that the clauses request, and the lowest confidence in them. `unclear` is the first clause that
 * seems to request something else. `fallback` is the interpretation of the whole message.
 */
function collectRequests(
  fallback: Interpretation,
  clauses: readonly string[],
  memory: ConversationMemory,
): { requests: readonly string[]; confidence: number; unclear: string | undefined } {
  let requests: readonly string[] = []
  let confidence: number = MATCH_CONFIDENCE
  let unclear: string | undefined
  let context = memory
  const wanted = clauses.filter((one) => !UNCHANGED_PATTERN.test(one))
  for (const [index, clause] of wanted.entries()) {
    // Skips clauses that only name the topic, such as the first clause of "the pictures of the sofas, can they …".
    const isTopic = hasOnlyValues(clause) && hasPronoun(wanted[index + 1] ?? '')
    const interpretation: Interpretation = isTopic
      ? { kind: 'near', sentences: [], confidence: 0 }
      : interpretClause(clause, context)
    // In "what Jonah says is wrong, remove it", "it" refers to something that was not understood, so nothing is
    // removed.
    const subject = wanted[index - 1] ?? clause
    const isUnclearRemoval =
      interpretation.kind === 'clear' &&
      interpretation.sentences.some(isRemovalRequest) &&
      !findPart(subject) &&
      !hasPronoun(subject)
    const newRequests = isUnclearRemoval ? [] : getRequestedChanges(interpretation, clause)
    if (newRequests.length > 0) {
      requests = addRequests(requests, newRequests)
      confidence = Math.min(confidence, interpretation.confidence)
    } else if (isUnclearRemoval) unclear ??= subject
    else if (
      interpretation.confidence < MATCH_CONFIDENCE &&
      REQUEST_PATTERN.test(clause) &&
      !hasSameMeaning(interpretation, fallback)
    )
      unclear ??= clause
    context = updateTopic(context, clause, newRequests.at(-1))
  }
  return { requests: removeRedundantRequests(requests), confidence, unclear }
}

/** Returns the sentences of a clause that requests a change; empty for remarks and questions. */
function getRequestedChanges(interpretation: Interpretation, clause: string): readonly string[] {
  if (interpretation.kind !== 'clear') return []
  const { confidence, sentences } = interpretation
  if (sentences.every(isReplyOnly)) return []
  // Removing requires a high confidence: "just the countdown" doesn't ask to remove the countdown.
  if (sentences.some(isRemovalRequest) && confidence < HIGH_CONFIDENCE) return []
  // Skips clauses that only give a reason, such as the first clause of "my app looks boring, make it warmer".
  if (REASON_PATTERN.test(clause) && confidence < MIN_CLAUSE_CONFIDENCE) return []
  // The model may mistake remarks such as "my eyes still can't manage" for "Undo it".
  if (sentences[0] === 'Undo it' && read(clause).kind !== 'clear') return []
  return sentences
}

/** Adds the requests of a clause to those of the earlier clauses, unless they replace these. */
function addRequests(requests: readonly string[], newRequests: readonly string[]): readonly string[] {
  // Drops earlier clauses if the message asks for an undo: "it pushes everything down, one step back".
  if (newRequests[0] === 'Undo it') return newRequests
  // Drops an earlier clause about a part that the message removes: "I don't like the banner, remove it".
  const [removedPart] = newRequests.filter(isRemovalRequest).flatMap((sentence) => findPart(sentence) ?? [])
  const isReplaced = removedPart !== undefined && findPart(requests.at(-1) ?? '') === removedPart
  return [...(isReplaced ? requests.slice(0, -1) : requests), ...newRequests]
}

/** Updates the topic for the next clause. `request` is the change that this clause requests, if any. */
function updateTopic(memory: ConversationMemory, clause: string, request: string | undefined): ConversationMemory {
  // Keeps the topic if a clause only describes it: "the menu below, where the icons are, the background of this".
  const isDescription = TOPIC_DETAIL_PATTERN.test(clause) || /^\W*(?:where|which|that) /i.test(clause)
  const [, text] = /“([^”]+)”/.exec(clause) ?? []
  const part = isDescription
    ? undefined
    : (CATEGORY_PATTERN.exec(clause)?.[0] ?? findPart(clause) ?? (text && `“${text}” section`))
  if (!part && !request) return memory
  return {
    ...memory,
    hasJustChanged: false,
    topic: { ...memory.topic, sentence: request ?? '', part: part ?? memory.topic.part, wrote: '' },
  }
}

/** Removes requests that repeat or contradict an earlier one, or say less than another one. */
function removeRedundantRequests(requests: readonly string[]): string[] {
  const keys = requests.map((request) => getMeaningKey(request.replace(/^remove /i, 'Hide ')))
  return requests.filter(
    (request, index) =>
      keys.indexOf(keys[index] ?? '') === index &&
      // Drops requests for unnamed colours if another clause names one: "brown and warm".
      !(/\bcolours\b/i.test(request) && !findColour(request) && requests.some(findColour)) &&
      // Drops the opposite of an earlier request, as in "too much, halfway between this and what it was".
      !requests.slice(0, index).some((earlier) => getMeaningKey(getOppositeRequest(earlier) ?? '') === keys[index]),
  )
}

/** Whether a clause means the same as the message: "add our Instagram" in "add our Instagram, it's @reedandclay". */
const hasSameMeaning = (clause: Interpretation, message: Interpretation) =>
  'sentences' in clause &&
  'sentences' in message &&
  clause.sentences.some((sentence) => message.sentences[0] === sentence)

/** Matches a single category: "we have a candles category. Put that on top". */
const CATEGORY_PATTERN = /(?<=\b(?:an?|the|our|my) )(?!new|other|whole|first|last|next|same)\p{L}{3,} category\b/iu
const REFUSED_PART_PATTERN = /^\W*(?:no\W+)?not the /i
const REMOVAL_PATTERN = /\b(?:hide|remove|delete|take|gone|away|off)\b/i
const REASON_PATTERN = /(?<!\bmake \w+ )\b(?:is|are|looks?|feels?)\b/i
const MIN_CLAUSE_CONFIDENCE = 0.55
const MIN_LEAD = 0.1

/**
 * Matches clauses about something that stays as it is: "hide the banner, not the reviews", "bigger logo, same banner".
 */
const UNCHANGED_PATTERN =
  /^\W*(?:no\W+)?(?:not|same(?! for)|keep|leave) |^\W*(?:\w+ )?(?:that|it|this)(?:'s| is|s) (?!too |so |very |way )\p{L}+\W*$/iu

/** Matches requests, known or not, such as "teleport the footer", but not reasons such as "nobody uses it". */
const REQUEST_PATTERN =
  /^\W*(?:(?:and|then|please|also|hm+|oh|ok|(?:can|could|would) you)\W+)*(?!(?:in|on|at|for|with|like|because|since|when|as|than|is|are|was|not|love|of|to|\p{L}+ly|from|by|see|all|said|says|told|thinks?)\b)\p{L}+ (?:the|my|our|all|every)\b/iu

/** Splits a message into clauses, but never within quotes. Drops single words, as they seldom mean anything. */
function splitClauses(message: string): string[] {
  const quotes: string[] = message.match(QUOTED_TEXT_PATTERN) ?? []
  const masked = message
    .replace(QUOTED_TEXT_PATTERN, (quote) => `“${quotes.indexOf(quote)}”`)
    // Splits "a black header with white icons" into two clauses.
    .replace(/ with (\p{L}+ \p{L}+)(?=[\s.!]*$)/u, (match, rest) =>
      parseSentence(rest).symbols.join(' ') === '{colour} {part}' ? ` and ${rest}` : match,
    )
  return masked
    .split(CLAUSE_SEPARATOR)
    .map((clause) => clause.replace(/“(\d+)”/g, (_, index) => quotes[Number(index)] ?? ''))
    .filter(
      (clause) =>
        tokenize(clause).length > 1 || parseSentence(clause).entities.length > 0 || /\p{L}{3}er\W*$/iu.test(clause),
    )
}
/** Matches punctuation and conjunctions, but not the "and" of "ok and …" or "between the banner and the reviews". */
const CLAUSE_SEPARATOR =
  /[,;.!?]+\s+(?!something\b)|(?<!^\W*(?:oh|ok|yes|hm+)|\bbetween [^,.;]*)\s+(?:and|but|n)\s+|\s+(?=then\s)/i
