import { own } from '#shared/records'
import { ANSWERS } from '../answers'
import type { Answer } from '../answers/answer'
import { meaningByHeart } from './by-heart'
import { certainties, speaksFor } from './model'
import { whatItLearned } from './taught'
import { filled, readSentence, traitsOf } from './traits'

/** What a message may mean. */
export interface Meaning {
  /** As the assistant knows it, with the values of the message. */
  sentence: string
  /** From 0 to 1. */
  certainty: number
  /** What nobody can do is answered. */
  answer?: Answer
  /** The message names a part of the app, or has a "not", with which nobody says this. */
  leavesOut: boolean
}

const MOST = 8
const LEAST_LEFT = 0.3
/** What is said word for word as it was learned is hardly meant otherwise. */
const KNOWN_WELL = 0.9

/** The likeliest first. */
export function meaningsOf(message: string, earlier = '', { isKnownByHeart = true } = {}): Meaning[] {
  const { places, namesOther } = readSentence(message)
  // "It" is what was spoken of last. "The crane" is something else.
  const spoken = namesOther ? [] : readSentence(earlier.replace(NEW_WORDS, '$1 ')).places
  // "Change the announcement" wants other words than those that were just written.
  const before = spoken.filter(({ kind }) => kind !== 'text')
  const { byHeart, model, sentences } = whatItLearned()
  const known = isKnownByHeart ? meaningByHeart(byHeart, message) : undefined
  const meanings = [...certainties(model, traitsOf(message))]
    .map((certainty, at) =>
      known === undefined ? certainty : certainty * (1 - KNOWN_WELL) + (at === known ? KNOWN_WELL : 0),
    )
    .map((certainty, at) => ({ certainty, at }))
    .sort((a, b) => b.certainty - a.certainty)
    .slice(0, MOST)
    .map(({ at, certainty }) => {
      const general = sentences[at] ?? ''
      const sentence = filled(filled(general, places), before)
      const answer = own(ANSWERS, general)
      return { sentence, certainty, ...(answer && { answer }), leavesOut: leavesOut(message, sentence, at) }
    })
  const others = meanings.filter(({ sentence }) => !sentence.includes('{part}'))
  const [first] = meanings
  // "Too dark" is said of the whole app, unless a part is named or nothing else can be meant.
  const isOpen = first !== others[0] && (others[0]?.certainty ?? 0) < (first?.certainty ?? 0) / 2
  if (isOpen && !namesOther) return meanings
  const lost = meanings.reduce((sum, meaning) => sum + (others.includes(meaning) ? 0 : meaning.certainty), 0)
  return others.map((meaning) => ({ ...meaning, certainty: meaning.certainty / Math.max(1 - lost, LEAST_LEFT) }))
}

/** "The heading says new arrivals, but those are old" is near to a question about old products, and no such question. */
function leavesOut(message: string, sentence: string, meaning: number): boolean {
  const { model } = whatItLearned()
  const { places, symbols } = readSentence(message)
  const spokenOf = readSentence(sentence).places.map(({ value }) => value)
  const parts = places.filter(({ kind, value }) => kind === 'part' && !spokenOf.includes(value))
  return (
    parts.some(({ value }) => !speaksFor(model, `=${value}`, meaning)) ||
    (MAY_NOT.test(symbols.join(' ')) && !speaksFor(model, 'not', meaning))
  )
}

/** Who has changed a text speaks of what it says, and not of all texts. */
const NEW_WORDS = /^(Change the) text (?=["“])/
const MAY_NOT = /\b(?:should|must|may|shall) not\b/
