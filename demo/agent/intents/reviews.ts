import { filterRecords, type JsonRecord, stringOrEmpty } from '#shared/records'
import { getWordStems } from '../intent-matching'
import { findPart } from '../words/sentence'
import { addSectionItem, capitalize, findSectionByType, loadSectionSettings } from './design'
import type { Intent, IntentContext } from './intent'
import { toDisplayText } from './named-days'
import { getItemAtPosition, POSITION_PATTERN } from './numbers'

const REVIEW_QUESTION =
  'What did they say, and who was it? Write it as you would tell me: “Anna said: Lovely candles”. I never make reviews up.'
const NO_QUESTION_REPLY = {
  text: 'Your home page has no such question.',
  options: ['Change the first answer', 'Add an answer to a common question'],
}

/** Intents for customer reviews and frequently asked questions, which are used word for word. */
export const reviewIntents: Intent[] = [
  {
    examples: [
      'Add a review from a customer',
      'Add a review',
      'Add a trust section (customer reviews or trust badges) to the home page, using only real text I give you; ask me for it.',
    ],
    requiredPatterns: ['add', 'reviews?'],
    beside: 'customers?|gave|trust section|or trust badges|home|page|using only real text I give you|ask me',
    answer: { text: REVIEW_QUESTION, completes: 'Review by …' },
  },
  {
    examples: [
      'Review by Ines: My kitchen finally looks the way it feels on Sundays.',
      'Review by Tom, 4 stars: Perfect',
    ],
    requiredPatterns: [/^review by ([^:,]{2,40}?)(?:, ([1-5]) stars?)?: ?["“]?([^"”]{3,300})["”]?/i],
    async *fulfil(context) {
      const [author = '', stars, words = ''] = context.captures
      const name = capitalize(author)
      const text = capitalize(words)
      const review = { id: Date.now(), name, text, ...(stars && { rating: Number(stars) }) }
      // Adds new reviews at the front, as the carousel shows its first items.
      const options = { isFirst: true, data: { title: 'Kind words', showAvatar: false } }
      // Replaces the same review without stars, if the merchant repeats it with stars.
      const isSame = (other: JsonRecord) => other.name === name && other.text === text
      yield* addSectionItem(context, 'Testimonials', review, isSame, options)
      return {
        text: `“${text}”, says ${name} on your home page${stars ? `, with ${stars} stars` : ''}.`,
        updated: 'A review',
        writtenText: text,
        // The next message may add the stars: "and 5 stars".
        ...(!stars && { completes: `Review by ${name}, … stars: ${text}` }),
      }
    },
  },
  {
    examples: ['Put the review by Ines first'],
    requiredPatterns: [
      /\breview (?:by|from) (\p{L}+) (?:should be )?first\b|^(\p{L}+)['’]s review (?:should be )?first\b/iu,
    ],
    async *fulfil(context) {
      const { section, items, item } = yield* findItem(context, 'review', '', context.captures.find(Boolean))
      if (!section || !item) return { text: 'Your home page has no such review.' }
      const others = items.filter((one) => one !== item)
      yield* context.callTool('update_block', { blockId: section.id, data: { items: [item, ...others] } })
      return { text: `The review by ${stringOrEmpty(item.name)} comes first now.`, updated: 'Order of the reviews' }
    },
  },
  {
    examples: ['Add an answer to a common question', 'Add frequently asked questions'],
    requiredPatterns: ['answer a question|answer to a common question|frequently asked questions'],
    beside: 'ask|that|customers|add',
    answer: {
      text: 'Which question, and what is your answer? For example “Do you ship abroad? To all of Europe.”',
      completes: 'Question: …',
    },
  },
  {
    examples: ['Question: Do you wrap gifts? Yes, tell us in the note of your order.', 'Question: Do you wrap gifts'],
    requiredPatterns: [/^(?:add a )?question: ?["“]?([^?"“]{3,150})(?:\?["”]? ?["“]?([\s\S]{2,500}?)?["”]?)?$/i],
    async *fulfil(context) {
      const [questionText = '', answer = ''] = context.captures.map(toDisplayText)
      const question = `${questionText}?`
      if (!answer) return { text: 'And what is your answer?', completes: `Question: ${question} “…”` }
      // Replaces the item with the same question, or one that has no answer yet.
      const isSame = (other: JsonRecord) => !stringOrEmpty(other.answer) || other.question === question
      const replacedItem = yield* addSectionItem(context, 'FAQBlock', { question, answer }, isSame)
      return replacedItem?.question === question
        ? { text: `“${question}” has its new answer.`, updated: 'An answer', writtenText: answer }
        : { text: 'The question and your answer stand on your home page.', updated: 'A question', writtenText: answer }
    },
  },
  {
    examples: ['Change the first answer', 'Change the answer about shipping'],
    requiredPatterns: [
      new RegExp(`\\bchange the (?:(${POSITION_PATTERN}) answer|answer about (?:the )?([\\p{L} ]{3,40}))`, 'iu'),
    ],
    async *fulfil(context) {
      const { item } = yield* findItem(context, 'question', ...context.captures)
      if (!item) return NO_QUESTION_REPLY
      return {
        text: `“${stringOrEmpty(item.question)}” has the answer “${stringOrEmpty(item.answer)}” now. What should it be?`,
        completes: `Question: ${stringOrEmpty(item.question)} “…”`,
      }
    },
  },
  {
    examples: [
      'Remove the first question',
      'Delete the last review',
      'Delete the question about shipping',
      'Remove the review by Ines',
    ],
    requiredPatterns: [
      new RegExp(
        `^\\W*(?:remove|delete|hide) the (?:(${POSITION_PATTERN}) )?(question|review)(?: (?:about|on|by|from) (?:the |my |our )?([\\p{L} ]+?))?\\W*$`,
        'iu',
      ),
    ],
    async *fulfil(context) {
      const [position, kind = '', topic] = context.captures
      const { section, items, item } = yield* findItem(context, kind.toLowerCase(), position, topic)
      if (!section || !item) return { text: `Your home page has no such ${kind.toLowerCase()}.` }
      const remainingItems = items.filter((one) => one !== item)
      // Hides an empty section, which would still show its heading.
      yield* context.callTool('update_block', {
        blockId: section.id,
        ...(remainingItems.length > 0 ? { data: { items: remainingItems } } : { visible: false }),
      })
      return {
        text: `“${stringOrEmpty(item.question) || stringOrEmpty(item.text)}” is gone.`,
        updated: `One ${kind.toLowerCase()} fewer`,
      }
    },
  },
]

/** Finds a question or review by its position, or by a word in its text. */
async function* findItem(context: IntentContext, kind: string, position = '', topic = '') {
  const section = yield* findSectionByType(context, kind === 'question' ? 'FAQBlock' : 'Testimonials')
  const items = section ? filterRecords((yield* loadSectionSettings(context, section.id)).items) : []
  const containsTopic = (one: JsonRecord) =>
    getWordStems(topic).every((stem) => getWordStems(JSON.stringify(one)).includes(stem))
  return { section, items, item: topic ? items.find(containsTopic) : getItemAtPosition(items, position) }
}

const NAME_CAPTURE = String.raw`(?!(?:i|we|he|she|it|they|you|my|our|the|an?|this|that|people|customers?|who|what|which|everybody|everyone|somebody|nobody|header|text|it)\b)(\p{L}[\p{L}'’-]+(?: \p{L}\.?)?)`
const SPEECH_VERB_PATTERN = '(?:,? (?:he|she|they))? (?:said|says|wrote|writes)(?: that)?:?'
/** Matches a quoted review: "Anna said: lovely candles", "and one from Tom, he said great bowls". */
const QUOTED_REVIEW_PATTERN = new RegExp(
  `^(?:.*\\b(?:reviews?|testimonials?|one|and) (?:from|by) |\\W*(?:and |also )?)${NAME_CAPTURE}(?:${SPEECH_VERB_PATTERN}|(?<=(?:from|by) [^:]*):) ["“]?([^"”]{3,300}?)["”]?$`,
  'iu',
)
/** Matches a review before its author: "Lovely candles! from Anna". Only used if the assistant asked for a review. */
const SIGNED_REVIEW_PATTERN = new RegExp(
  `^["“]?([^"”]{3,300}?)["”]?,? (?:-|–|from|by|says|said) ${NAME_CAPTURE}[\\s.!]*$`,
  'iu',
)

/** Turns a quoted review into the request to add it. Undefined for "Anna said: make the banner smaller". */
export function parseReviewRequest(message: string, isAsked = false): string | undefined {
  let [, name = '', text = ''] = QUOTED_REVIEW_PATTERN.exec(message) ?? []
  if (isAsked && !text) [, text = '', name = ''] = SIGNED_REVIEW_PATTERN.exec(message) ?? []
  return name && !findPart(text) ? `Review by ${capitalize(name)}: ${capitalize(text)}` : undefined
}
