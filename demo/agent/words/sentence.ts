import { escapeRegExp } from '#shared/escape-reg-exp'
import { straightenApostrophes } from '../../../src/main/assistant/gates/apostrophes'
import { quoteDictatedText } from './dictated'
import { COLOUR_SYNONYMS, OCCASION_SYNONYMS, PAGE_NAMES, PART_NAMES } from './names'

/** An entity that a sentence mentions, such as the part "banner" or the colour "navy". */
export interface SentenceEntity {
  kind: string
  value: string
  /** The words of the message for this entity. */
  writtenAs: string
}

/** Matches a placeholder, such as `{part}` in "Make the {part} bigger". */
export const PLACEHOLDER = /\{(\w+)\}/

const COLOURS =
  'red burgundy coral terracotta orange amber gold yellow mustard brown caramel olive sage green mint emerald teal turquoise blue navy indigo lavender violet purple plum pink rose grey gray black white cream beige ivory sand'
const NUMBERS = 'two three four five six seven eight nine ten'
const OCCASIONS =
  'holi|diwali|deepavali|dhanteras|christmas|xmas|eid|ramadan|ramzan|navratri|durga puja|dussehra|raksha bandhan|rakhi|ganesh chaturthi|onam|pongal|lohri|new year|black friday|cyber monday|halloween|easter|thanksgiving|mothers day|fathers day|kings day|kingsday|sinterklaas|carnival|midsummer|independence day|republic day|summer sale|winter sale|spring sale|singles day|boxing day|hanukkah|st patricks day'

const toSingular = (word: string) => word.replace(/(?<=\w{2}[^s])s$/, '')

interface NamedEntity {
  kind: string
  value: string
}

let namedEntities: Map<string, NamedEntity> | undefined
const MAX_NAME_WORDS = 6
/** Words that are replaced with "the": "the photos of my products" means "the photos of the products". */
const POSSESSIVE_PATTERN = /^(?:my|our|your|their)$/
const SHADE_PATTERN = /^(?:(?:dark|light|pale|deep|soft|warm|cool)(?:er)?|neon)$/

function createNameMap(): Map<string, NamedEntity> {
  const entities = new Map<string, NamedEntity>()
  const add = (kind: string, value: string, synonyms: string) => {
    for (const phrase of synonyms.split('|')) {
      const key = tokenize(phrase).map(toSingular).join(' ')
      if (!entities.has(key)) entities.set(key, { kind, value })
    }
  }
  for (const colour of COLOURS.split(' ')) add('colour', colour, colour)
  for (const [colour, synonyms] of Object.entries(COLOUR_SYNONYMS)) add('colour', colour, synonyms)
  for (const [page, synonyms] of Object.entries(PAGE_NAMES)) add('page', page, synonyms)
  for (const [part, synonyms] of Object.entries(PART_NAMES)) add('part', part, `${part}|${synonyms}`)
  for (const number of NUMBERS.split(' ')) add('number', number, number)
  for (const occasion of OCCASIONS.split('|'))
    add(
      'occasion',
      occasion.replace(/\b[a-z]/g, (letter) => letter.toUpperCase()),
      occasion,
    )
  for (const [occasion, synonyms] of Object.entries(OCCASION_SYNONYMS)) add('occasion', occasion, synonyms)
  return entities
}

/** Splits a text into words. Quoted text counts as one word. */
export const tokenize = (text: string): string[] =>
  quoteDictatedText(straightenApostrophes(text))
    .replace(/"[^"]*"|“[^”]*”|[^"“]+/g, (part) => (/^["“]/.test(part) ? part : expandContractions(part)))
    .match(/\{\w+\}|"[^"]*"|“[^”]*”|#[\da-f]{6}\b|[\p{L}]+|\d+(?:[.,]\d+)*%?|\?/gu) ?? []

/** Normalises a text: lower case, no repeated words, and no contractions ("dont" becomes "do not"). */
const expandContractions = (text: string) =>
  text
    .toLowerCase()
    .replace(/\b(\w+)(?:\W+\1\b)+/g, '$1')
    .replace(/^\W*(?:no|nah|nope|hm+|um+|oh|ok|okay|well)[,.!]+\s/i, '')
    .replace(/\bcan'?t\b/g, 'can not')
    .replace(/\bwon'?t\b/g, 'will not')
    .replace(/\b(do|does|did|is|are|was|were|has|have|had|would|could|should)n'?t\b/g, '$1 not')
    .replace(/\bcannot\b/g, 'can not')
    .replace(
      /\b(?:wanna|gimme|gotta|gonna)\b/g,
      (word) => ({ wanna: 'want to', gimme: 'give me', gotta: 'got to' })[word] ?? 'going to',
    )
    .replace(/\b(i|you|we|they|he|she|it|that|what|where|who|there|how|let)'(?:m|re|s|ll|d|ve)\b/g, '$1')
    .replace(/'s\b/g, '')
    .replace(/\b(what|where|who|how|that|there)s\b/g, '$1')
    .replace(/'/g, '')

interface ParsedSentence {
  symbols: string[]
  entities: SentenceEntity[]
  isQuestion: boolean
  /** Whether the sentence names a thing that is not a part of the app, such as "the crane". */
  namesOther: boolean
}

/** Returns the first part of the app that a sentence names, such as "banner". */
export const findPart = (sentence: string): string | undefined =>
  parseSentence(sentence).entities.find(({ kind }) => kind === 'part')?.value

/** Replaces the names of parts with those that intents use: "hide the customer quotes" becomes "hide the reviews". */
export function replacePartNames(sentence: string): string {
  // Replaces the picture in "below the picture" with the banner.
  let result = sentence.replace(/\b(above|below|under) the (?:\p{L}+ )?(?:picture|photo|image)\b/iu, '$1 the banner')
  for (const { kind, value, writtenAs } of parseSentence(result).entities)
    if (kind === 'part') result = result.replace(new RegExp(`\\b${escapeRegExp(writtenAs)}\\b`, 'i'), () => value)
  return result
}

/**
 * Splits a sentence into words, with a placeholder such as `{part}` in place of each value. Leaves out the colour in
 * "the green buttons": it says which buttons are meant, not what colour they should get.
 */
export function parseSentence(sentence: string): ParsedSentence {
  const tokens = tokenize(sentence)
  const words = tokens.filter((word) => word !== '?')
  const symbols: string[] = []
  const entities: SentenceEntity[] = []
  for (let index = 0; index < words.length; ) {
    const entity = findEntityAt(words, index)
    const isDescribedByColour =
      entity?.kind === 'part' && symbols.at(-1) === '{colour}' && ARTICLE_PATTERN.test(symbols.at(-2) ?? '')
    if (isDescribedByColour) {
      symbols.pop()
      entities.pop()
    }
    symbols.push(entity ? `{${entity.kind}}` : (words[index] ?? ''))
    if (entity) entities.push(entity)
    index += entity?.length ?? 1
  }
  const hasUnknownNoun = symbols.some(
    (symbol, index) =>
      ARTICLE_PATTERN.test(symbols[index - 1] ?? '') && !symbol.startsWith('{') && !IGNORED_NOUN_PATTERN.test(symbol),
  )
  return {
    symbols,
    entities,
    isQuestion: tokens.length > words.length,
    namesOther: hasUnknownNoun && !entities.some(({ kind }) => kind === 'part'),
  }
}

/** Returns the value at the given position: a quote, a number, a colour code, or else the longest known name. */
function findEntityAt(words: readonly string[], index: number): (SentenceEntity & { length: number }) | undefined {
  namedEntities ??= createNameMap()
  const [word = '', next = ''] = words.slice(index)
  const previous = words[index - 1] ?? ''
  const createEntity = (kind: string, value: string, length = 1): SentenceEntity & { length: number } => {
    return { kind, value, length, writtenAs: words.slice(index, index + length).join(' ') }
  }
  if (/^\{/.test(word)) return createEntity(word.slice(1, -1), '')
  // Treats a section with a quoted name, such as 'the “Kind words” section', as a part of the app.
  const isSection = /^(?:section|line)$/.test(next) && /^(?:the|my|our)$/.test(previous)
  if (/^["“]/.test(word))
    return isSection ? createEntity('part', `${word} ${next}`, 2) : createEntity('text', word.slice(1, -1))
  if (/^#/.test(word)) return createEntity('colour', word)
  if (/^\d/.test(word)) return createEntity(word.endsWith('%') ? 'percent' : 'number', word)
  const nextEntity = SHADE_PATTERN.test(word) ? namedEntities.get(next) : undefined
  if (nextEntity?.kind === 'colour') {
    const shade = `${word} ${nextEntity.value}`
    // Drops the "light" of "light beige", as beige is always light.
    return createEntity('colour', ALWAYS_LIGHT_PATTERN.test(shade) ? nextEntity.value : shade, 2)
  }
  // "Gift boxes" are products, while "the boxes" are product cards.
  if (/^box(?:es)?$/.test(word) && previous && !STOP_WORDS.has(previous) && !namedEntities.has(previous))
    return undefined
  for (let length = Math.min(MAX_NAME_WORDS, words.length - index); length > 0; length -= 1) {
    const name = words
      .slice(index, index + length)
      .map((one, position) => (position > 0 && POSSESSIVE_PATTERN.test(one) ? 'the' : toSingular(one)))
    const found = namedEntities.get(name.join(' '))
    if (!found) continue
    // Ignores colours in the plural: "the coffees" and "my wines" are products.
    const isProduct = length === 1 && found.kind === 'colour' && found.value !== toSingular(word) && /[^s]s$/.test(word)
    // Ignores "the stars on the product page", which are not those on the product cards.
    const isElsewhere =
      found.kind === 'part' && PRODUCT_PAGE_PATTERN.test(words.slice(index, index + length + 1).join(' '))
    // Ignores the text in "add a short text", which is not in the app yet.
    const isNew = /^(?:text|headings)$/.test(found.value) && NEW_ITEM_PATTERN.test(previous)
    if (!isProduct && !isElsewhere && !isNew) return createEntity(found.kind, found.value, length)
  }
  return undefined
}

const NEW_ITEM_PATTERN = /^(?:an?|another|new|short|small|little|nicer?|friendly|friendlier|other)$/
const ALWAYS_LIGHT_PATTERN = /^(?:light|pale|soft)(?:er)? (?:white|cream|beige|ivory)$/
const PRODUCT_PAGE_PATTERN = / (?:on|in) the product page$/
const ARTICLE_PATTERN = /^(?:the|my|our|these|those|every|each)$/
const IGNORED_NOUN_PATTERN =
  /^(?:other|same|one|ones|whole|first|last|second|third|next|old|new|thing|things|left|right|top|bottom|middle|end|way|app|best|very|most|more|rest|size|page|screen|phone|customers?|people|wife|husband|son|daughter|mother|time|moment|eyes?)$/

export const STOP_WORDS = new Set(
  `a an the this that these those it its my our your i we you me us he she they them there is are be am was were been do does did has have had can could would will should may might must to of in on at for from by with as so into and also then now again please just really very quite some any bit such`.split(
    /\s+/,
  ),
)

/** Fills the placeholders of a sentence with the given values. Placeholders without a value stay. */
export function filled(sentence: string, entities: readonly SentenceEntity[]): string {
  const hasSeveralParts = entities.filter(({ kind }) => kind === 'part').length > 1
  const remaining = entities.filter(({ kind, value }) => {
    if (kind !== 'part') return true
    // Ignores the part "colours" if there is another part, as in "another colour for the header".
    if (value === 'colours' && hasSeveralParts) return false
    // "Put a picture of ours below the {part}" already mentions the picture, so the picture in the message is not the
    // {part}.
    return !sentence.includes(` ${toSingular(value).split(' ').at(-1)} of `)
  })
  // Prefers a colour code to a name: "green is our colour: #0a5c36" means that green.
  const codeIndex = remaining.findIndex(({ kind, value }) => kind === 'colour' && value.startsWith('#'))
  const hasSingleColour = sentence.split('{colour}').length === 2
  if (codeIndex > 0 && hasSingleColour) remaining.unshift(...remaining.splice(codeIndex, 1))
  const completed = sentence.replace(new RegExp(PLACEHOLDER, 'g'), (placeholder, kind) => {
    const index = remaining.findIndex((entity) => entity.kind === kind)
    const [entity] = index < 0 ? [] : remaining.splice(index, 1)
    if (!entity) return placeholder
    return kind === 'text' ? `“${entity.value}”` : entity.value
  })
  // Shortens "the ratings on the cards on the product page" to "the ratings on the product page".
  return completed.replace(/ on the cards(?= on the \p{L}+ page\b)/u, '')
}
