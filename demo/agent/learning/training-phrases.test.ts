import { expect, test } from 'vitest'
import { TAB_TITLES } from '#shared/tabs'
import { ANSWERS } from '../answers'
import { findIntents } from '../intent-matching'
import { INTENTS } from '../intents/index'
import { classifyRedesign } from '../words/redesign-requests'
import { readTrainingPhrases } from './training-phrases'

const SENTENCE_PHRASES = readTrainingPhrases()

const EXAMPLES: Readonly<Record<string, readonly string[]>> = {
  colour: ['green', 'navy'],
  part: ['banner', 'reviews', 'logo', 'product pictures', 'search bar', 'buttons', 'tab bar', 'prices'],
  page: ['cart', 'product', 'profile'],
  number: ['3'],
  text: ['“Back on Monday”', 'Back on Monday'],
  occasion: ['Diwali'],
}

const fillPlaceholders = (sentence: string, index: number) =>
  sentence.replace(/\{(\w+)\}/g, (placeholder, name) => EXAMPLES[name]?.[index % EXAMPLES[name].length] ?? placeholder)

const isRequest = (sentence: string) => findIntents(INTENTS, sentence)?.length === 1 || classifyRedesign(sentence)
const isAnswered = (sentence: string) => Object.hasOwn(ANSWERS, sentence)

test('there are training phrases for every answer, and the assistant understands each of them', () => {
  const sentences = SENTENCE_PHRASES.map(({ sentence }) => sentence)
  const unknown = sentences.filter(
    (sentence) =>
      !isAnswered(sentence) && ![0, 1, 2, 3, 4, 5, 6, 7].some((index) => isRequest(fillPlaceholders(sentence, index))),
  )
  expect(unknown).toEqual([])
  expect(Object.keys(ANSWERS).filter((question) => !sentences.includes(question))).toEqual([])
  expect(new Set(sentences).size).toBe(sentences.length)
})

test('every option offered by an answer opens a tab or is understood by the assistant', () => {
  const tabs = new Set(Object.values(TAB_TITLES).map((title) => `Open ${title}`))
  const offers = Object.values(ANSWERS).flatMap((answer) => (answer instanceof Function ? [] : (answer.options ?? [])))
  expect(offers.filter((offer) => !tabs.has(offer) && !isAnswered(offer) && !isRequest(offer))).toEqual([])
})

test('training phrases contain only known placeholders, and none is listed twice', () => {
  const seen = new Map<string, string>()
  const problems: string[] = []
  for (const { sentence, ways } of SENTENCE_PHRASES) {
    for (const way of ways) {
      const placeholders = way.match(/\{\w*\}?/g) ?? []
      if (placeholders.some((placeholder) => !/^\{(?:colour|part|page|number|text|occasion)\}$/.test(placeholder)))
        problems.push(way)
      if (seen.has(way)) problems.push(`${way}: ${seen.get(way)}, ${sentence}`)
      seen.set(way, sentence)
    }
  }
  expect(problems).toEqual([])
})
