import { parseSentence, type SentenceEntity, STOP_WORDS } from '../words/sentence'
import { INTERCHANGEABLE_WORDS, OPPOSITE_WORDS, SYNONYM_GROUPS } from './concepts'

/** Returns the stem of a word: "card" for "cards", "dark" for "darker". */
const getStem = (word: string) =>
  word.replace(/(?<=\w{3})(?:ies|es|s|ing|ed|er|est|e|y|ly)$/, '').replace(/([^aeiou])\1$/, '$1')

let qualitiesByWord: Map<string, string> | undefined
let conceptsByStem: Map<string, string[]> | undefined

function createConceptMap(): Map<string, string[]> {
  const conceptMap = new Map<string, string[]>()
  for (const [name, words] of [
    ...SYNONYM_GROUPS.map((words) => [words.split(' ')[0] as string, words] as const),
    ...Object.entries(INTERCHANGEABLE_WORDS),
  ]) {
    for (const word of words.split(/\s+/)) {
      const stem = getStem(word)
      conceptMap.set(stem, [...new Set([...(conceptMap.get(stem) ?? []), name])])
    }
  }
  return conceptMap
}

/** The number of following words with which each word is paired. */
const MAX_PAIR_DISTANCE = 3

/** Extracts the features by which the model classifies a sentence: word stems, concepts, and pairs of words. */
export function extractFeatures(sentence: string): string[] {
  conceptsByStem ??= createConceptMap()
  const { symbols, entities, isQuestion } = parseSentence(sentence)
  const features = new Set<string>()
  const stems = symbols.map((symbol) => (symbol.startsWith('{') ? symbol : getStem(symbol)))
  let entityIndex = 0
  symbols.forEach((symbol, index) => {
    const stem = stems[index] as string
    features.add(stem)
    if (symbol.startsWith('{')) {
      const { kind, value, writtenAs } = entities[entityIndex] as SentenceEntity
      entityIndex += 1
      if (value && kind !== 'text' && kind !== 'number' && kind !== 'percent' && kind !== 'colour')
        features.add(`=${value}`)
      // Skips the words of a quoted heading, which don't say what to do with its section.
      if (value && kind !== 'text' && !/^["“]/.test(writtenAs))
        for (const word of writtenAs.split(' ')) features.add(getStem(word))
    } else {
      if (symbol !== stem) features.add(`.${symbol}`)
      for (const concept of conceptsByStem?.get(stem) ?? []) features.add(`~${concept}`)
    }
    const next = stems[index + 1]
    features.add(`${stem}_${next ?? '$'}`)
    if (index === 0) features.add(`^_${stem}`)
  })
  // Replaces words with their concepts, in order: "too massive" becomes "too ~big".
  const terms = symbols.flatMap((symbol, index) => {
    const [concept] = symbol.startsWith('{') ? [] : (conceptsByStem?.get(stems[index] as string) ?? [])
    if (concept !== undefined) return [`~${concept}`]
    return STOP_WORDS.has(symbol) ? [] : [stems[index] as string]
  })
  terms.forEach((term, index) => {
    for (const [gap, laterTerm] of terms.slice(index + 1, index + 1 + MAX_PAIR_DISTANCE).entries()) {
      features.add(`${term}>${laterTerm}`)
      if (gap === 0) features.add(`${term}>>${laterTerm}`)
    }
  })
  for (const wanted of getWantedQualities(symbols)) features.add(wanted)
  if (isQuestion) features.add('?')
  return [...features]
}

const INTENSIFIERS = new Set('too so way super extremely overly'.split(' '))
const NEGATIONS = new Set('less not never no without hate stop barely hardly scarcely'.split(' '))
/** After these verbs, "small" is a complaint ("the logo is a bit small"), but "smaller" is a request. */
const LINKING_VERBS = new Set('is are was looks look feels feel seems seem'.split(' '))

/** Returns features for the qualities that a sentence asks for: "too dark" and "less dark" both ask for lighter. */
function getWantedQualities(symbols: readonly string[]): string[] {
  qualitiesByWord ??= new Map(
    OPPOSITE_WORDS.map((ends) => ends.split(' | ')).flatMap(([one = '', other = ''], index) => [
      ...one.split(' ').map((word) => [word, `${index}+`] as const),
      ...other.split(' ').map((word) => [word, `${index}-`] as const),
    ]),
  )
  return symbols.flatMap((symbol, index) => {
    const quality = qualitiesByWord?.get(symbol)
    if (!quality) return []
    const precedingWords = symbols.slice(Math.max(0, index - 3), index)
    const isComplaint = precedingWords.some(
      (word) => INTENSIFIERS.has(word) || (LINKING_VERBS.has(word) && !/er$/.test(symbol)),
    )
    const isOppositeWanted = isComplaint !== precedingWords.some((word) => NEGATIONS.has(word))
    const isExplicit =
      /er$/.test(symbol) ||
      isOppositeWanted ||
      precedingWords.some((word) => /^(?:make|more|should|want|be|in)$/.test(word))
    const wanted = isOppositeWanted ? quality.replace(/.$/, (sign) => (sign === '+' ? '-' : '+')) : quality
    return [`want${wanted}`, isExplicit ? `sure${wanted}` : `said${quality}`]
  })
}
