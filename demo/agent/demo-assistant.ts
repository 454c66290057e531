import { REDESIGN_SCOPE_OPTIONS } from '../../src/main/assistant/gates/redesign-gates'
import { mentionsScope } from '../../src/main/assistant/gates/redesign-request'
import { answerQuestion, joinRequests, replyToUnclearMessage } from './asking-back'
import { openPageOnPhone } from './changed-page'
import { findOptionByPosition, getOfferedOptions } from './conversation/answers'
import { interpretInContext } from './conversation/interpret-in-context'
import { type ConversationMemory, type ConversationTopic, EMPTY_MEMORY, type MemoryStore } from './conversation/memory'
import { BACK_REFERENCE_PATTERN, getTopicPart } from './conversation/topic'
import { findAnsweredIntent, fulfilIntents, type MessageContext, redesign } from './fulfil'
import { findIntents } from './intent-matching'
import { askAboutEmail, askAboutLink } from './intents/addresses'
import { replyToPraise } from './intents/everyday'
import { INTENTS } from './intents/index'
import { type Fulfilment, type Reply, UnfulfilledError } from './intents/intent'
import { isShopNews, replyToNews } from './intents/news'
import { ATTACHMENT_ONLY_MESSAGE, PICTURE_PURPOSE_QUESTION } from './intents/pictures'
import {
  createScopeQuestion,
  rephraseScopeQuestion,
  replyToGreeting,
  UNDECIDED_ANSWER_PATTERN,
} from './intents/redesign'
import { truncateLine } from './intents/section-names'
import { isForeignLanguage, translateSmallTalk } from './languages/everyday-words'
import { translateSimpleRequest } from './languages/simple-requests'
import { removeMissingTabOptions } from './missing-tabs'
import { addAlternativeOption, removeAppliedOptions } from './offers'
import { adaptReplyForViewer } from './only-views'
import {
  CLEAR_CONFIDENCE,
  clear,
  HIGH_CONFIDENCE,
  type Interpretation,
  MATCH_CONFIDENCE,
  QUESTION_PATTERN,
  read,
} from './reading/interpretation'
import { getMeaningKey, isReplyOnly } from './reading/meanings'
import { replaceVisibleNames } from './reading/visible-names'
import type { ConversationHandler } from './session'
import { classifyRedesign, classifyScopeReply, modeIn } from './words/redesign-requests'
import { findPart, tokenize } from './words/sentence'
import { translateWindowText } from './words/window-texts'
import { formatReply } from './written-reply'

const UNDO_REQUEST = 'Undo it'
/** The number of changes to remember, so that the reply to an undo can name them. */
const MAX_REMEMBERED_CHANGES = 20
/** Identifies replies that introduce the demo's assistant, as it introduces itself only once. */
const INTRODUCTION = 'demo’s assistant'

/**
 * The demo's assistant, used when no test has scripted the agent. It maps each message, in the context of the
 * conversation, to intents and answers that it knows. Intents are carried out with the application's real tools. If
 * nothing matches, the assistant asks a clarifying question.
 */
export function createDemoAssistant(memory: MemoryStore): ConversationHandler {
  return {
    async *reply(message) {
      // Sent by "Clear chat" in the window.
      if (message.words === '/compact') return memory.write(EMPTY_MEMORY)
      const remembered = memory.read()
      // After the question how much to redesign, "the last one" chooses the last option.
      const chosenOption = remembered.waiting ? findOptionByPosition(message.words, remembered.options) : undefined
      const messageContext: MessageContext = {
        ...message,
        words: chosenOption ?? (await translateToEnglish(message.words)),
        ownWords: message.words,
        before: remembered.topic.sentence,
        files: message.files.length > 0 ? message.files : remembered.files,
        waiting: remembered.waiting,
        keepsColours: false,
        keptColours: remembered.keptColours,
        saveResults: [],
        done: remembered.done,
        changes: remembered.changes,
        isHomePageLeft: remembered.isAway,
      }
      if (message.hasStore && !isWrittenByWindow(messageContext.words, remembered))
        messageContext.words = yield* replaceVisibleNames(messageContext.words)
      const isRequestedPicture =
        message.files.length > 0 && remembered.sent !== '' && messageContext.words === ATTACHMENT_ONLY_MESSAGE
      const interpretation = isRequestedPicture
        ? clear([remembered.sent])
        : interpretInContext(messageContext.words, remembered)
      // Asks what a picture is for if the message leaves that open, as in "put this somewhere".
      const isUnclearPicture = message.files.length > 0 && interpretation.kind !== 'clear'
      let reply = isUnclearPicture
        ? PICTURE_PURPOSE_QUESTION
        : yield* handleMessage(interpretation, messageContext, !remembered.hasTold)
      reply = yield* adaptReplyForViewer(reply, messageContext)
      reply = yield* removeMissingTabOptions(reply, messageContext)
      reply = yield* removeAppliedOptions(reply, messageContext.done)
      const [alternative] = interpretation.kind === 'clear' ? interpretation.others : []
      reply = addAlternativeOption(reply, alternative)
      // Opens the changed page on the phone, so that the merchant sees the change.
      const { page } = messageContext
      if (page && (messageContext.isHomePageLeft || page !== 'home')) yield* openPageOnPhone(page)
      // Remembers only the files of this message: `messageContext` may also contain earlier ones.
      memory.write({ ...getNextMemory(remembered, interpretation, reply, messageContext), files: message.files })
      if (reply.text) yield { say: formatReply(reply, message.tab) }
    },
    async *continueReply(reason) {
      yield { call: 'see_preview', with: { page: reason.includes("page 'home'") ? 'home' : 'all' } }
    },
  }
}

/** Translates a message into English. A message that matches an intent is English already. */
async function translateToEnglish(message: string): Promise<string> {
  if (findIntents(INTENTS, message)) return message
  const english = translateSmallTalk(message) ?? (await translateWindowText(message))
  return english === message ? (translateSimpleRequest(message) ?? message) : english
}

/**
 * Whether the window wrote a message, or a reply offered it as an option. Such messages contain no names to look up on
 * the phone, and not every tab has the tools for that.
 */
const isWrittenByWindow = (message: string, memory: ConversationMemory) =>
  read(message).confidence === 1 || getOfferedOptions(memory).includes(message)

/** Returns the options from which the merchant chose a change; empty if the change was not among them. */
function getChosenOptions(memory: ConversationMemory, requests: readonly string[]): readonly string[] {
  const offered = getOfferedOptions(memory)
  return requests.some((sentence) => offered.includes(sentence)) ? offered : []
}

async function* handleMessage(
  interpretation: Interpretation,
  messageContext: MessageContext,
  isFirstMiss: boolean,
): Fulfilment {
  const { ownWords, waiting, words } = messageContext
  const smallTalkReply =
    waiting || interpretation.confidence === 1 ? undefined : (replyToGreeting(ownWords) ?? replyToPraise(ownWords))
  if (smallTalkReply) return smallTalkReply
  try {
    if (waiting) {
      const namesScope = mentionsScope(words) || modeIn(words) !== null || UNDECIDED_ANSWER_PATTERN.test(words)
      const replyKind = classifyScopeReply(ownWords)
      if (replyKind === 'answer' && namesScope) return yield* redesign(messageContext)
      // A longer message is about something else, so don't ask a third time how much to redesign.
      const isLongMessage = tokenize(ownWords).length > MAX_ANSWER_WORDS
      if (replyKind === 'answer' && interpretation.kind !== 'clear' && !isLongMessage)
        return rephraseScopeQuestion(waiting)
      if (replyKind !== 'answer' || isLongMessage) messageContext.waiting = ''
    }
    const isRedesignRequest = classifyRedesign(ownWords) && !/\b(?:is|are|looks?|feels?)\b|\?/i.test(ownWords)
    // Ignores the "night" of "till Sunday night", which doesn't ask for dark colours.
    if (!waiting && isRedesignRequest && mentionsScope(ownWords) && modeIn(ownWords.replace(/day night\b/i, ''))) {
      messageContext.waiting = ownWords
      return yield* redesign(messageContext)
    }
    // Treats messages such as "a Black Friday thing on the first page" as redesign requests, unless another intent
    // clearly matches.
    const isAnswered =
      interpretation.confidence >= CLEAR_CONFIDENCE ||
      ('sentences' in interpretation && !interpretation.sentences.every(isReplyOnly))
    const isClearlyOther =
      interpretation.kind === 'clear' && (mentionsScope(ownWords) ? read(ownWords).confidence === 1 : isAnswered)
    if (
      !isClearlyOther &&
      !waiting &&
      classifyRedesign(ownWords) &&
      !ownWords.includes('?') &&
      !QUESTION_PATTERN.test(ownWords)
    ) {
      messageContext.waiting = ownWords
      return createScopeQuestion(ownWords)
    }
    const isUnclear = interpretation.kind !== 'clear' || interpretation.confidence < HIGH_CONFIDENCE
    const addressQuestion =
      interpretation.confidence < MATCH_CONFIDENCE ? (askAboutLink(words) ?? askAboutEmail(words)) : undefined
    const question = addressQuestion ?? (isUnclear && isShopNews(ownWords) ? replyToNews(ownWords) : undefined)
    if (question && !waiting) return question
    if (interpretation.kind !== 'clear') {
      const clarifyingReply =
        offerAnnouncement(interpretation, ownWords) ?? replyToUnclearMessage(interpretation, words, isFirstMiss)
      const answeredIntent =
        QUESTION_PATTERN.test(ownWords) || clarifyingReply.misses
          ? undefined
          : findAnsweredIntent(clarifyingReply, ownWords)
      return answeredIntent ? yield* fulfilIntents([answeredIntent], messageContext) : clarifyingReply
    }
    const { sentences } = interpretation
    // The model was trained in English only, so its result for "ein Weihnachtsdesign" is ignored.
    if (isForeignLanguage(words) && interpretation.confidence < 1) {
      messageContext.waiting = classifyRedesign(ownWords) ? ownWords : ''
      return messageContext.waiting
        ? createScopeQuestion(ownWords)
        : replyToUnclearMessage({ kind: 'near', sentences: [], confidence: 0 }, words, isFirstMiss)
    }
    messageContext.words = joinRequests(sentences)
    const intents = sentences.flatMap((sentence) => findIntents(INTENTS, sentence) ?? [])
    if (intents.length > 0) return yield* fulfilIntents(intents, messageContext)
    const [reply] = sentences.flatMap((sentence) => answerQuestion(sentence, ownWords) ?? [])
    // Offers other questions that the merchant may have meant.
    const otherQuestions = reply?.completes ? [] : interpretation.others.filter(isReplyOnly)
    if (reply && classifyRedesign(ownWords)) messageContext.waiting = ownWords
    if (reply)
      return {
        ...reply,
        options: [...(reply.options ?? []), ...otherQuestions].map((one) => addRedesignScope(one, messageContext)),
      }
    messageContext.waiting = sentences.some(classifyRedesign) ? ownWords : ''
    return messageContext.waiting
      ? createScopeQuestion(ownWords)
      : replyToUnclearMessage({ kind: 'near', sentences: [], confidence: 0 }, words, isFirstMiss)
  } catch (error) {
    if (error instanceof UnfulfilledError) return error.reply
    throw error
  }
}

const MAX_ANSWER_WORDS = 4

/**
 * While the assistant waits to learn how much to redesign, replaces the option "Make it dark" with one that also says
 * how much: without this answer, tools reject new colours.
 */
const addRedesignScope = (option: string, { waiting }: MessageContext) =>
  waiting && option === 'Make it dark' ? REDESIGN_SCOPE_OPTIONS[0] : option

/**
 * Offers to tell customers the news if a message may be an announcement. Otherwise undefined, as for "we have a new
 * logo, where do I put it".
 */
function offerAnnouncement(interpretation: Interpretation, message: string): Reply | undefined {
  const suggestions = interpretation.kind === 'near' ? interpretation.sentences : []
  return suggestions.some((one) => /^(?:News for |Announce )/.test(one)) ? replyToNews(message) : undefined
}

/** Returns the memory for the next message, except for the files. */
function getNextMemory(
  lastMemory: ConversationMemory,
  interpretation: Interpretation,
  reply: Reply,
  messageContext: MessageContext,
): Omit<ConversationMemory, 'files'> {
  const { added = '', changes, isHomePageLeft, ownWords, page, words } = messageContext
  const { options = [], text, updated } = reply
  // If a reply reports a change and then asks a question such as "Only a countdown?", a "yes" chooses the first option.
  const firstOption = updated && text.endsWith('?') ? options[0] : undefined
  // After an unclear message, the requested text can still follow, unless the message began with "no" or "not".
  const isTextStillExpected = reply.misses && !/^\W*not?\b/i.test(ownWords)
  const newChange = updated && { what: updated, at: Date.now(), section: added, words }
  return {
    topic: getNextTopic(lastMemory.topic, interpretation, reply, messageContext),
    options,
    choice:
      updated && interpretation.kind === 'clear'
        ? getChosenOptions(lastMemory, interpretation.sentences)
        : lastMemory.choice,
    yes: reply.yes ?? firstOption ?? '',
    completes: reply.completes ?? (isTextStillExpected ? lastMemory.completes : ''),
    sent: reply.sent ?? '',
    waiting: updated ? '' : messageContext.waiting,
    keptColours: messageContext.keptColours,
    hasTold: lastMemory.hasTold || text.includes(INTRODUCTION),
    isAway: page ? page !== 'home' : isHomePageLeft,
    hasJustChanged: Boolean(updated),
    done: messageContext.done,
    changes: newChange ? [...changes, newChange].slice(-MAX_REMEMBERED_CHANGES) : changes,
  }
}

/** Returns the topic that the next message may refer to. */
function getNextTopic(
  lastTopic: ConversationTopic,
  interpretation: Interpretation,
  reply: Reply,
  { ownWords, part, saveResults, section }: MessageContext,
): ConversationTopic {
  if (interpretation.kind !== 'clear') return getTopicAfterUnclearMessage(lastTopic, interpretation, ownWords)
  const sentence =
    interpretation.sentences.findLast((one) => getMeaningKey(one) !== getMeaningKey(UNDO_REQUEST)) ?? lastTopic.sentence
  // Keeps the topic while questions refer to it: "can I choose who gets it?" is still about the push.
  if (
    isReplyOnly(sentence) &&
    isReplyOnly(lastTopic.sentence) &&
    BACK_REFERENCE_PATTERN.test(ownWords) &&
    !findPart(ownWords)
  )
    return lastTopic
  // After a text was reworded, the topic is named after the new text.
  const [, oldText, newText] = /^Change the text “(.+)” to “(.+)”$/.exec(sentence) ?? []
  if (oldText && newText && saveResults.length > 0) {
    const isSameTopic = lastTopic.part.includes(oldText) || lastTopic.wrote === oldText || !section
    const partName = isSameTopic ? lastTopic.part.replace(oldText, () => newText) : `“${newText}” section`
    return { sentence, part: partName, section: partName, wrote: newText }
  }
  // The topic is the line that was written. If nothing was saved, it is the section that the options are about.
  const writtenLine = reply.writtenText && `“${truncateLine(reply.writtenText)}” line`
  const [offeredSection] = /“[^”]+” section/.exec((reply.options ?? []).join(' ')) ?? []
  const lineOrSection = saveResults.length > 0 ? writtenLine : offeredSection
  const nextPart = part ?? (lineOrSection || getTopicPart(sentence, getTopicPart(ownWords, lastTopic.part)))
  const [, heading] = /^“(.+)” (?:section|line)$/.exec(nextPart) ?? []
  return {
    sentence,
    part: nextPart,
    section: / section$/.test(nextPart) ? nextPart : lastTopic.section,
    wrote:
      reply.writtenText ??
      (saveResults.length > 0 ? section : undefined) ??
      heading ??
      (nextPart === lastTopic.part ? lastTopic.wrote : ''),
  }
}

/** Returns the topic after an unclear message, which keeps most of the last topic. */
function getTopicAfterUnclearMessage(
  lastTopic: ConversationTopic,
  interpretation: Exclude<Interpretation, { kind: 'clear' }>,
  message: string,
): ConversationTopic {
  const part = getTopicPart('sentence' in interpretation ? interpretation.sentence : message, lastTopic.part)
  // Remembers a question such as "how do I make the header smaller?", since "no, the logo" may follow.
  const askedRequest =
    interpretation.kind === 'near' && QUESTION_PATTERN.test(message) ? interpretation.sentences[0] : undefined
  return { ...lastTopic, sentence: askedRequest ?? (part === lastTopic.part ? lastTopic.sentence : ''), part }
}
