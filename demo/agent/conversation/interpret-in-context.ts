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
import { normalizeMessage } from '../words/slips'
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
export function interpretInContext(words: string, memory: ConversationMemory): Interpretation {
  // Must come first: after a question, "yes, thank you" is a yes and not just thanks.
  if (memory.yes && isYesOnly(words)) return clear([memory.yes])
  const own = read(words)
  if (own.kind === 'clear' && own.confidence === 1) return own
  if (getOfferedOptions(memory).includes(words)) return clear([words])
  const message = [
    ...(memory.yes ? [] : [PRAISE_PATTERN]),
    WITHDRAWN_REQUEST_PATTERN,
    INTRODUCTION_PATTERN,
    PURPOSE_PATTERN,
    THANKS_PATTERN,
  ].reduce(
    (said, part) => said.replace(part, ''),
    normalizeMessage(linesToSentences(words))
      .replace(POLITE_REQUEST_PATTERN, '$1')
      .replace(OBJECT_FIRST_PATTERN, '$2 $1 ')
      .replace(PICTURE_PATTERN, (said) =>
        /\bbanner\b/.test(Object.values(memory.topic).join(' ')) ? `${said} of the banner` : said,
      ),
  )
  const clauses = splitClauses(message)
  if (memory.waiting) {
    if (isYesOnly(message)) return { kind: 'near', sentences: [], confidence: 0 }
    // Leaves out the refusal in "no festival, thanks. Just make the search bar rounder".
    const wanted = clauses.filter(
      (clause) =>
        !isRefusal(clause) && !/^(?:Undo it|No)$/.test(detectFollowUp(clause, { hasJustChanged: true }) ?? ''),
    )
    const next = read(wanted.length < clauses.length ? wanted.join(', ') : message)
    // While a redesign waits, an undo such as "take it away again" declines the redesign and reverts no earlier change.
    const isRefused = wanted.length === 0 || (next.kind === 'clear' && next.sentences[0] === 'Undo it')
    return clauses.length > 0 && isRefused ? clear(['No, leave it']) : next
  }
  const other = findReplacementOption(words, memory)
  if (other) return clear(['Undo it', other])
  const answer = answered(message, memory)
  if (answer) return answer
  // Ignores a remark before the only clause: "cute. And the hearts in the same colour".
  const [clause = message, ...more] = clauses
  const whole = interpretClause(
    more.length === 0 && message.endsWith(clause) && !/^\W*(?:no|not)\b/i.test(message) ? clause : message,
    memory,
  )
  const parts = parseSentence(message).entities.filter(({ kind }) => kind === 'part')
  const isOne = clauses.length < 2 || (hasOnlyValues(message) && parts.length < 2)
  return flagIgnoredRestrictions(isOne ? whole : interpretClauses(whole, clauses, memory), message)
}

/** Turns lines and list items into sentences, as each of them is a request. Line breaks in quoted text stay. */
const linesToSentences = (words: string) =>
  words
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
  const alone = read(message)
  const { part, sentence, wrote } = memory.topic
  const undone = getRestoreRequests(message, memory.changes)
  if (undone) return clear(undone, MATCH_CONFIDENCE)
  if ((!part && !sentence) || alone.confidence === 1) return alone
  const isCorrection = memory.hasJustChanged && applyCorrection(message, wrote) !== undefined
  if (isShopNews(message) && alone.kind !== 'clear' && !isCorrection) return alone
  if ((!isCorrection || alone.confidence >= MATCH_CONFIDENCE) && !isFollowUp(message, alone, memory)) return alone
  if (alone.confidence < MATCH_CONFIDENCE && KEEP_PATTERN.test(message)) return clear(['No, leave it'])
  const isNew = getNewTopicProbability(message) >= 0.5
  const followUp = completeFollowUp(
    message,
    memory,
    isNew && alone.kind === 'clear' && alone.confidence >= MIN_OWN_CONFIDENCE ? undefined : MIN_FOLLOW_UP_CONFIDENCE,
  )
  // Doesn't treat messages such as "a bit less snow" as an undo.
  const isUndone = followUp?.kind === 'clear' && followUp.sentences.join() === 'Undo it'
  const isLess = (alone.kind === 'clear' && alone.sentences[0] !== 'Undo it') || /\b(?:less|fewer)\b/i.test(message)
  if (followUp && !(isUndone && isLess && !hasPronoun(message))) return followUp
  const next = findNextQuestion(message, sentence)
  if (next && next.confidence >= alone.confidence) {
    if (next.confidence >= MIN_FOLLOW_UP_CONFIDENCE && isReplyOnly(next.sentence))
      return clear([next.sentence], next.confidence)
    const others = 'sentences' in alone ? alone.sentences : []
    const near = [...new Set([next.sentence, ...others])].filter(isSupportedSentence)
    return { kind: 'near', sentences: near, confidence: next.confidence }
  }
  // Offers options for "remove search from it" after a change to the tab bar: the merchant means the search tab, but
  // without the topic, the message would hide the search bar.
  const isTopicDetail =
    TOPIC_DETAIL_PATTERN.test(message) &&
    !/["“]/.test(message) &&
    !(alone.kind === 'clear' && alone.sentences.every(isReplyOnly))
  if (
    alone.kind === 'clear' &&
    part &&
    (isTopicDetail || (detectFollowUp(message) && alone.confidence < CONTEXT_FREE_CONFIDENCE))
  )
    return { kind: 'near', sentences: getOptionSentences(findMeanings(message), message), confidence: alone.confidence }
  // Doesn't add the name of a part without text, such as the buttons, to a message about "that line".
  if (alone.kind === 'clear' || !part || (TEXT_REFERENCE_PATTERN.test(message) && !PART_WITH_TEXT_PATTERN.test(part)))
    return alone
  // Adds the name of the part: in place of "it" in "put it under the reviews", otherwise at the end of the message.
  const whole = read(hasPronoun(message) ? replacePronouns(message, part) : `${message}, the ${part}`)
  const isSure = whole.kind !== 'clear' || whole.confidence >= HIGH_CONFIDENCE || whole.sentences.every(isReplyOnly)
  return isSure && whole.confidence > alone.confidence ? whole : alone
}
const KEEP_PATTERN = /^\W*(?:(?:and|but|please|no|actually|ok)\W+)*(?:keep|leave) (?:the|my|our|it|them)\b/i

/** Interprets clauses in order, each in the context of the last one: "make the header green and the icons white". */
function interpretClauses(
  whole: Interpretation,
  clauses: readonly string[],
  memory: ConversationMemory,
): Interpretation {
  const sentences: string[] = []
  let confidence: number = MATCH_CONFIDENCE
  let unclear: string | undefined
  let before = memory
  // If a question in the message has an answer, the reply is only that answer.
  const question = clauses.findLast((clause) => QUESTION_PATTERN.test(clause))
  const topic = { ...memory.topic, part: getTopicPart(clauses.join(', '), memory.topic.part) }
  const asked = question ? interpretClause(question, { ...memory, topic }) : undefined
  if (asked?.kind === 'clear' && asked.sentences.every(isReplyOnly)) return asked
  // Asks before changing anything if the message is about the last change ("not the products, the round things") or
  // ends with a question ("what are they").
  const isUnsure = REFUSED.test(clauses[0] ?? '') || clauses.at(-1) === question
  if (isUnsure && whole.kind === 'clear' && !whole.sentences.every((one) => one === 'Undo it' || isReplyOnly(one)))
    return { ...whole, kind: 'near' }
  if (whole.confidence >= MATCH_CONFIDENCE) return whole
  const wanted = clauses.filter((one) => !UNCHANGED_PATTERN.test(one))
  for (const [index, clause] of wanted.entries()) {
    // Skips clauses that only name the topic, such as the first clause of "the pictures of the sofas, can they …".
    const isTopic = hasOnlyValues(clause) && hasPronoun(wanted[index + 1] ?? '')
    const one: Interpretation = isTopic
      ? { kind: 'near', sentences: [], confidence: 0 }
      : interpretClause(clause, before)
    // In "what Jonah says is wrong, remove it", "it" refers to something that was not understood, so nothing is
    // removed.
    const subject = wanted[index - 1] ?? clause
    const isUnclearRemoval =
      !findPart(subject) &&
      !hasPronoun(subject) &&
      one.kind === 'clear' &&
      one.sentences.some((sentence) => REMOVAL_REQUEST_PATTERN.test(sentence))
    // Whether the clause requests a change. The model may mistake remarks such as "my eyes still can't manage" for
    // "Undo it".
    const isWish =
      one.kind === 'clear' &&
      !isUnclearRemoval &&
      // Removing requires a high confidence: "just the countdown" doesn't ask to remove the countdown.
      (one.confidence >= HIGH_CONFIDENCE ||
        !one.sentences.some((sentence) => REMOVAL_REQUEST_PATTERN.test(sentence))) &&
      !one.sentences.every(isReplyOnly) &&
      // Skips clauses that only give a reason, such as the first clause of "my app looks boring, make it warmer".
      (one.confidence >= MIN_CLAUSE_CONFIDENCE || !REASON_PATTERN.test(clause)) &&
      (one.sentences[0] !== 'Undo it' || read(clause).kind === 'clear')
    if (isWish) {
      // Drops earlier clauses if the message asks for an undo: "it pushes everything down, one step back".
      if (one.sentences[0] === 'Undo it') sentences.length = 0
      // Drops an earlier clause about a part that the message removes: "I don't like the banner, remove it".
      const [gone] = one.sentences
        .filter((sentence) => REMOVAL_REQUEST_PATTERN.test(sentence))
        .flatMap((sentence) => findPart(sentence) ?? [])
      if (gone && findPart(sentences.at(-1) ?? '') === gone) sentences.pop()
      sentences.push(...one.sentences)
      confidence = Math.min(confidence, one.confidence)
    } else if (isUnclearRemoval) unclear ??= subject
    else if (one.confidence < MATCH_CONFIDENCE && REQUEST_PATTERN.test(clause) && !hasSameMeaning(one, whole))
      unclear ??= clause
    const [, text] = /“([^”]+)”/.exec(clause) ?? []
    // Keeps the topic if a clause only describes it: "the menu below, where the icons are, the background of this".
    const part =
      TOPIC_DETAIL_PATTERN.test(clause) || /^\W*(?:where|which|that) /i.test(clause)
        ? undefined
        : (CATEGORY_PATTERN.exec(clause)?.[0] ?? findPart(clause) ?? (text && `“${text}” section`))
    if (part || isWish)
      before = {
        ...before,
        hasJustChanged: false,
        topic: {
          ...before.topic,
          sentence: isWish ? (one.sentences.at(-1) ?? '') : '',
          part: part ?? before.topic.part,
          wrote: '',
        },
      }
  }
  const keys = sentences.map((one) => getMeaningKey(one.replace(/^remove /i, 'Hide ')))
  const found = sentences.filter(
    (one, index) =>
      keys.indexOf(keys[index] ?? '') === index &&
      // Drops requests for unnamed colours if another clause names one: "brown and warm".
      !(/\bcolours\b/i.test(one) && !findColour(one) && sentences.some(findColour)) &&
      // Drops the opposite of an earlier request, as in "too much, halfway between this and what it was".
      !sentences.slice(0, index).some((one) => getMeaningKey(getOppositeRequest(one) ?? '') === keys[index]),
  )
  if (unclear && (found.length > 0 || whole.kind === 'clear'))
    return {
      kind: 'near',
      sentences: found.length > 0 ? found : whole.kind === 'clear' ? whole.sentences : [],
      confidence,
      unclear,
    }
  // Ignores a removal that the message doesn't request, as in "no, “Open daily”. Under the reviews".
  const said = clauses.join(' ')
  const isDictated =
    /["“]/.test(said) && !REMOVAL_PATTERN.test(said) && found.some((sentence) => REMOVAL_REQUEST_PATTERN.test(sentence))
  if (isDictated && whole.kind !== 'clear') return whole
  if (isUnsure && found.length > 0) return { kind: 'near', sentences: found, confidence }
  const isClearer =
    confidence >= MIN_CLAUSE_CONFIDENCE &&
    (found.length > 1 || whole.kind !== 'clear' || confidence > whole.confidence + MIN_LEAD)
  return found.length > 0 && isClearer ? clear(found, confidence) : whole
}

/** Whether a clause means the same as the message: "add our Instagram" in "add our Instagram, it's @reedandclay". */
const hasSameMeaning = (one: Interpretation, whole: Interpretation) =>
  'sentences' in one && 'sentences' in whole && one.sentences.some((sentence) => whole.sentences[0] === sentence)

/** Matches a single category: "we have a candles category. Put that on top". */
const CATEGORY_PATTERN = /(?<=\b(?:an?|the|our|my) )(?!new|other|whole|first|last|next|same)\p{L}{3,} category\b/iu
const REFUSED = /^\W*(?:no\W+)?not the /i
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
  const quotes: string[] = []
  const hidden = message
    .replace(/"[^"]*"|“[^”]*”/g, (quote) => `“${quotes.push(quote) - 1}”`)
    // Splits "a black header with white icons" into two clauses.
    .replace(/ with (\p{L}+ \p{L}+)(?=[\s.!]*$)/u, (said, rest) =>
      parseSentence(rest).symbols.join(' ') === '{colour} {part}' ? ` and ${rest}` : said,
    )
  return hidden
    .split(/[,;.!?]+\s+(?!something\b)|(?<!^\W*(?:oh|ok|yes|hm+)|\bbetween [^,.;]*)\s+(?:and|but|n)\s+|\s+(?=then\s)/i)
    .map((clause) => clause.replace(/“(\d+)”/g, (_, at) => quotes[Number(at)] ?? ''))
    .filter(
      (clause) =>
        tokenize(clause).length > 1 || parseSentence(clause).entities.length > 0 || /\p{L}{3}er\W*$/iu.test(clause),
    )
}
