import { parseSentence, type SentenceEntity, STOP_WORDS } from '../words/sentence'
import { INTERCHANGEABLE_WORDS, OPPOSITE_WORDS, SYNONYM_GROUPS } from './concepts'

/** Returns the stem of a word: "card" for "cards", "dark" for "darker". */
const getStem = (word: string) =>
  word.replace(/(?<=\w{3})(?:ies|es|s|ing|ed|er|est|e|y|ly)$/, '').replace(/([^aeiou])\1$/, '$1')

let opposites: Map<string, string> | undefined
let concepts: Map<string, string[]> | undefined

function createConceptMap(): Map<string, string[]> {
  const all = new Map<string, string[]>()
  for (const [name, row] of [
    ...SYNONYM_GROUPS.map((row) => [row.split(' ')[0] as string, row] as const),
    ...Object.entries(INTERCHANGEABLE_WORDS),
  ]) {
    for (const word of row.split(/\s+/)) {
      const root = getStem(word)
      all.set(root, [...new Set([...(all.get(root) ?? []), name])])
    }
  }
  return all
}

/** The number of following words with which each word is paired. */
const MAX_PAIR_DISTANCE = 3

/** Extracts the features by which the model classifies a sentence: word stems, concepts, and pairs of words. */
export function extractFeatures(sentence: string): string[] {
  concepts ??= createConceptMap()
  const { symbols, entities, isQuestion } = parseSentence(sentence)
  const traits = new Set<string>()
  const roots = symbols.map((symbol) => (symbol.startsWith('{') ? symbol : getStem(symbol)))
  let entityIndex = 0
  symbols.forEach((symbol, index) => {
    const root = roots[index] as string
    traits.add(root)
    if (symbol.startsWith('{')) {
      const { kind, value, writtenAs } = entities[entityIndex] as SentenceEntity
      entityIndex += 1
      if (value && kind !== 'text' && kind !== 'number' && kind !== 'percent' && kind !== 'colour')
        traits.add(`=${value}`)
      // Skips the words of a quoted heading, which don't say what to do with its section.
      if (value && kind !== 'text' && !/^["“]/.test(writtenAs))
        for (const word of writtenAs.split(' ')) traits.add(getStem(word))
    } else {
      if (symbol !== root) traits.add(`.${symbol}`)
      for (const concept of concepts?.get(root) ?? []) traits.add(`~${concept}`)
    }
    const next = roots[index + 1]
    traits.add(`${root}_${next ?? '$'}`)
    if (index === 0) traits.add(`^_${root}`)
  })
  // Replaces words with their concepts, in order: "too massive" becomes "too ~big".
  const meanings = symbols.flatMap((symbol, index) => {
    const [concept] = symbol.startsWith('{') ? [] : (concepts?.get(roots[index] as string) ?? [])
    if (concept !== undefined) return [`~${concept}`]
    return STOP_WORDS.has(symbol) ? [] : [roots[index] as string]
  })
  meanings.forEach((one, index) => {
    for (const [apart, other] of meanings.slice(index + 1, index + 1 + MAX_PAIR_DISTANCE).entries()) {
      traits.add(`${one}>${other}`)
      if (apart === 0) traits.add(`${one}>>${other}`)
    }
  })
  for (const wanted of getWantedQualities(symbols)) traits.add(wanted)
  if (isQuestion) traits.add('?')
  return [...traits]
}

const INTENSIFIERS = new Set('too so way super extremely overly'.split(' '))
const NEGATIONS = new Set('less not never no without hate stop barely hardly scarcely'.split(' '))
/** After these verbs, "small" is a complaint ("the logo is a bit small"), but "smaller" is a request. */
const LINKING_VERBS = new Set('is are was looks look feels feel seems seem'.split(' '))

/** Returns features for the qualities that a sentence asks for: "too dark" and "less dark" both ask for lighter. */
function getWantedQualities(symbols: readonly string[]): string[] {
  opposites ??= new Map(
    OPPOSITE_WORDS.map((ends) => ends.split(' | ')).flatMap(([one = '', other = ''], index) => [
      ...one.split(' ').map((word) => [word, `${index}+`] as const),
      ...other.split(' ').map((word) => [word, `${index}-`] as const),
    ]),
  )
  return symbols.flatMap((symbol, index) => {
    const quality = opposites?.get(symbol)
    if (!quality) return []
    const before = symbols.slice(Math.max(0, index - 3), index)
    const isComplaint = before.some(
      (word) => INTENSIFIERS.has(word) || (LINKING_VERBS.has(word) && !/er$/.test(symbol)),
    )
    const isOppositeWanted = isComplaint !== before.some((word) => NEGATIONS.has(word))
    const isExplicit =
      /er$/.test(symbol) || isOppositeWanted || before.some((word) => /^(?:make|more|should|want|be|in)$/.test(word))
    const wanted = isOppositeWanted ? quality.replace(/.$/, (sign) => (sign === '+' ? '-' : '+')) : quality
    return [`want${wanted}`, isExplicit ? `sure${wanted}` : `said${quality}`]
  })
}
