/*
 * Checks the tables of phrasings in WAYS against the code that has to understand them.
 * Placeholders in a sentence are filled with examples, and the result must come out as exactly one
 * wish or pass as a redesign request. The options of fixed replies must lead to such a sentence,
 * to another key of the tables or to a tab. The ways themselves are checked as plain text, for
 * their placeholders and for doubles.
 */
import { expect, test } from 'vitest'
import { TAB_TITLES } from '#shared/tabs'
import { classifyRedesign } from '../../../src/main/assistant/gates/redesign-request'
import { wishesIn } from '../hearing'
import { WISHES } from '../wishes'
import { WAYS } from '.'
import type { Ways } from './ways'

const EXAMPLES: Readonly<Record<string, readonly string[]>> = {
  colour: ['green', 'navy'],
  part: ['banner', 'reviews', 'logo', 'product pictures', 'search bar', 'buttons', 'tab bar', 'prices'],
  page: ['cart', 'product', 'profile'],
  number: ['3'],
  text: ['“Back on Monday”', 'Back on Monday'],
  occasion: ['Diwali'],
}

/**
 * Shorter lists wrap round: with `at` 3, {part} becomes "product pictures" and {text}, which has
 * two examples, "Back on Monday" without quotes. A name without examples keeps its braces.
 */
const filled = (sentence: string, at: number) =>
  sentence.replace(/\{(\w+)\}/g, (place, name) => EXAMPLES[name]?.[at % EXAMPLES[name].length] ?? place)

const isKnown = (sentence: string) => wishesIn(WISHES, sentence)?.length === 1 || classifyRedesign(sentence)

test('each sentence that has ways to say it is one that the assistant knows', () => {
  const sentences = WAYS.flatMap((family) =>
    Object.entries(family).flatMap(([sentence, said]) => (typeof said === 'string' ? [sentence] : [])),
  )
  // One known filling out of eight is enough. The longest list, `part`, has eight examples, so 0
  // to 7 reaches them all; a ninth would go untried.
  const unknown = sentences.filter((sentence) => ![0, 1, 2, 3, 4, 5, 6, 7].some((at) => isKnown(filled(sentence, at))))
  expect(unknown).toEqual([])
})

test('whatever an answer offers leads somewhere', () => {
  const questions = new Set(WAYS.flatMap(Object.keys))
  const tabs = new Set(Object.values(TAB_TITLES).map((title) => `Open ${title}`))
  // Replies computed from the words have no options until they run, so this check passes over
  // them.
  const offers = WAYS.flatMap(Object.values<Ways[string]>).flatMap((said) =>
    typeof said === 'string' || said.reply instanceof Function ? [] : (said.reply.options ?? []),
  )
  expect(offers.filter((offer) => !tabs.has(offer) && !questions.has(offer) && !isKnown(offer))).toEqual([])
})

test('no place stands in a way that its sentence has no use for, and no way stands twice', () => {
  const seen = new Map<string, string>()
  const problems: string[] = []
  for (const [sentence, said] of WAYS.flatMap(Object.entries<Ways[string]>)) {
    const ways = typeof said === 'string' ? said : said.ways
    // `flatMap` drops the empty array that a blank line turns into, so the indentation and line
    // breaks of the template strings don't count as ways.
    for (const way of ways.split('\n').flatMap((line) => line.trim() || [])) {
      // The closing brace is optional here so that an unclosed "{text" is found too, and then
      // fails the strict pattern below.
      const places = way.match(/\{\w*\}?/g) ?? []
      if (places.some((place) => !/^\{(?:colour|part|page|number|text|occasion)\}$/.test(place))) problems.push(way)
      if (seen.has(way)) problems.push(`${way}: ${seen.get(way)}, ${sentence}`)
      seen.set(way, sentence)
    }
  }
  expect(problems).toEqual([])
})
