import { parseSentence, type SentenceEntity, STOP_WORDS } from '../words/sentence'
import { INTERCHANGEABLE_WORDS, OPPOSITE_WORDS, SYNONYM_GROUPS } from './concepts'

/** Returns the stem of a word: "card" for "cards", "dark" for "darker". */
const getStem = (word: string) =>
  word.replace(/(?<=\w{3})(?:ies|es|s|ing|ed|er|est|e|y|ly)$/, '').replace(/([^aeiou])\1$/, '$1')

let conceptsByStem: Map<string, string[]> | undefined

function createConceptMap(): Map<string, string[]> {
  const conceptMap = new Map<string, string[]>()
  const addConcept = (name: string, words: string) => {
    for (const word of words.split(/\s+/)) {
      const stem = getStem(word)
      conceptMap.set(stem, [...new Set([...(conceptMap.get(stem) ?? []), name])])
    }
  }
  // A group of synonyms is named after its first word.
  for (const words of SYNONYM_GROUPS) addConcept(words.split(' ')[0] as string, words)
  for (const [name, words] of Object.entries(INTERCHANGEABLE_WORDS)) addConcept(name, words)
  return conceptMap
}

/** The number of following words with which each word is paired. */
const MAX_PAIR_DISTANCE = 3

/**
 * Extracts the features by which the model classifies a sentence:
 *
 * - `dark`, `.darker`: the stem of a word, and the word itself
 * - `~big`: a concept, which stands for all words with a similar meaning
 * - `{part}`, `=header`: the kind of a value, and the value itself
 * - `too_dark`, `^_too`, `dark_$`: neighbouring words, the first word, the last word
 * - `too>~big`, `too>>~big`: two words in this order, and directly after each other
 * - `want1-`, `sure1-`, `said1-`: a quality that the sentence asks for, see `getWantedQualities`
 * - `?`: a question
 */
export function extractFeatures(sentence: string): string[] {
  conceptsByStem ??= createConceptMap()
  const { symbols, entities, isQuestion } = parseSentence(sentence)
  const features = new Set<string>()
  const stems = symbols.map((symbol) => (symbol.startsWith('{') ? symbol : getStem(symbol)))
  const remainingEntities = [...entities]
  symbols.forEach((symbol, index) => {
    const stem = stems[index] as string
    features.add(stem)
    if (symbol.startsWith('{')) {
      for (const feature of getEntityFeatures(remainingEntities.shift() as SentenceEntity)) features.add(feature)
    } else {
      if (symbol !== stem) features.add(`.${symbol}`)
      for (const concept of conceptsByStem?.get(stem) ?? []) features.add(`~${concept}`)
    }
    features.add(`${stem}_${stems[index + 1] ?? '$'}`)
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

function getEntityFeatures({ kind, value, writtenAs }: SentenceEntity): string[] {
  if (!value || kind === 'text') return []
  const valueFeatures = /^(?:number|percent|colour)$/.test(kind) ? [] : [`=${value}`]
  // Skips the words of a quoted heading, which don't say what to do with its section.
  return /^["“]/.test(writtenAs) ? valueFeatures : [...valueFeatures, ...writtenAs.split(' ').map(getStem)]
}

const INTENSIFIERS = new Set('too so way super extremely overly'.split(' '))
const NEGATIONS = new Set('less not never no without hate stop barely hardly scarcely'.split(' '))
/** After these verbs, "small" is a complaint ("the logo is a bit small"), but "smaller" is a request. */
const LINKING_VERBS = new Set('is are was looks look feels feel seems seem'.split(' '))

/** One of two opposite qualities: the index of the pair in `OPPOSITE_WORDS`, and whether it is the first of the two. */
interface Quality {
  pairIndex: number
  isFirst: boolean
}

let qualitiesByWord: Map<string, Quality> | undefined

function createQualityMap(): Map<string, Quality> {
  const qualityMap = new Map<string, Quality>()
  for (const [pairIndex, pair] of OPPOSITE_WORDS.entries()) {
    const [first = '', second = ''] = pair.split(' | ')
    for (const word of first.split(' ')) qualityMap.set(word, { pairIndex, isFirst: true })
    for (const word of second.split(' ')) qualityMap.set(word, { pairIndex, isFirst: false })
  }
  return qualityMap
}

/**
 * Returns features for the qualities that a sentence asks for: "too dark" and "less dark" both ask for lighter, `1-`.
 * They begin with `sure` if the sentence clearly asks for the quality, and with `said` if it may only mention it.
 */
function getWantedQualities(symbols: readonly string[]): string[] {
  qualitiesByWord ??= createQualityMap()
  return symbols.flatMap((symbol, index) => {
    const quality = qualitiesByWord?.get(symbol)
    if (!quality) return []
    const precedingWords = symbols.slice(Math.max(0, index - 3), index)
    const isComplaint = precedingWords.some(
      (word) => INTENSIFIERS.has(word) || (LINKING_VERBS.has(word) && !/er$/.test(symbol)),
    )
    const isNegated = precedingWords.some((word) => NEGATIONS.has(word))
    // "Too dark" and "not dark" ask for the opposite, but "not too dark" doesn't.
    const isOppositeWanted = isComplaint !== isNegated
    const isExplicit =
      /er$/.test(symbol) ||
      isOppositeWanted ||
      precedingWords.some((word) => /^(?:make|more|should|want|be|in)$/.test(word))
    const isFirstWanted = quality.isFirst !== isOppositeWanted
    const wanted = `${quality.pairIndex}${isFirstWanted ? '+' : '-'}`
    return [`want${wanted}`, `${isExplicit ? 'sure' : 'said'}${wanted}`]
  })
}
