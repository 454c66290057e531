import { straightApostrophes } from '../../../src/main/assistant/gates/apostrophes'
import { doubleQuoted } from '../reading/slips'
import { CONCEPTS, ENDS, KINDS } from './concepts'
import { OPEN } from './examples'
import { OTHER_COLOURS, OTHER_OCCASIONS, PAGE_NAMES, PART_NAMES } from './names'

/** What a word or a few of them stand for, such as the part "banner". */
export interface Place {
  kind: string
  value: string
  /** As it was said. */
  said: string
}

const COLOURS =
  'red burgundy coral terracotta orange amber gold yellow mustard brown caramel olive sage green mint emerald teal turquoise blue navy indigo lavender violet purple plum pink rose grey gray black white cream beige ivory sand'
const NUMBERS = 'two three four five six seven eight nine ten'
const OCCASIONS =
  'holi|diwali|deepavali|dhanteras|christmas|xmas|eid|ramadan|ramzan|navratri|durga puja|dussehra|raksha bandhan|rakhi|ganesh chaturthi|onam|pongal|lohri|new year|black friday|cyber monday|halloween|easter|thanksgiving|mothers day|fathers day|kings day|kingsday|sinterklaas|carnival|midsummer|independence day|republic day|summer sale|winter sale|spring sale|singles day|boxing day|hanukkah|st patricks day'

/** The beginning that forms of a word share: "cards" and "card", "darker" and "dark". */
const rootOf = (word: string) =>
  word.replace(/(?<=\w{3})(?:ies|es|s|ing|ed|er|est|e|y|ly)$/, '').replace(/([^aeiou])\1$/, '$1')

const plural = (word: string) => word.replace(/(?<=\w{2}[^s])s$/, '')

interface Named {
  kind: string
  value: string
}

let names: Map<string, Named> | undefined
let ends: Map<string, string> | undefined
let concepts: Map<string, string[]> | undefined
const MOST_WORDS = 6
const SHADE = /^(?:(?:dark|light|pale|deep|soft|warm|cool)(?:er)?|neon)$/

function allNames(): Map<string, Named> {
  const all = new Map<string, Named>()
  const add = (kind: string, value: string, said: string) => {
    for (const phrase of said.split('|')) {
      const key = wordsIn(phrase).map(plural).join(' ')
      if (!all.has(key)) all.set(key, { kind, value })
    }
  }
  for (const colour of COLOURS.split(' ')) add('colour', colour, colour)
  for (const [colour, said] of Object.entries(OTHER_COLOURS)) add('colour', colour, said)
  for (const [page, said] of Object.entries(PAGE_NAMES)) add('page', page, said)
  for (const [part, said] of Object.entries(PART_NAMES)) add('part', part, `${part}|${said}`)
  for (const number of NUMBERS.split(' ')) add('number', number, number)
  for (const occasion of OCCASIONS.split('|'))
    add(
      'occasion',
      occasion.replace(/\b[a-z]/g, (letter) => letter.toUpperCase()),
      occasion,
    )
  for (const [occasion, said] of Object.entries(OTHER_OCCASIONS)) add('occasion', occasion, said)
  return all
}

function allConcepts(): Map<string, string[]> {
  const all = new Map<string, string[]>()
  for (const [name, row] of [
    ...CONCEPTS.map((row) => [row.split(' ')[0] as string, row] as const),
    ...Object.entries(KINDS),
  ]) {
    for (const word of row.split(/\s+/)) {
      const root = rootOf(word)
      all.set(root, [...new Set([...(all.get(root) ?? []), name])])
    }
  }
  return all
}

/** What is to stand in the app, said without quotes: "a line saying back on monday", "call it Friday Fresh". */
const TEXT_SAID =
  /\b(saying|that says|which says|banner say|banner says|picture say|poster say|should say|could say|must say|to say|with the words?|with the text|called|named|name it|call it) (?:that )?(?!(?:something|how|what|when|where|why|if|whether|which)\b|.*\bwhy\W*$)([^"“”.,!?]{3,80})(?=[.,!?]|$)/i
/** "The banner says summer but it's winter" tells what stands there, and asks for no such words. */
export const SAYS_WRONG =
  /\b(?:banner|poster|pop-?up|announcement|countdown|button|header|heading|title|text|tab|cart|page|app) says .*\b(?:but|although|though)\b(?!.*\b(?:make|change|should|want)\b)/i
/** "Call it bag, not cart". */
const CALLS = /^(?:called|named?|call)/i
const OLD_NAME = /,? (?:and )?(?:not|instead of|rather than) (?:the |a )?\p{L}+$/iu
const TEXTS_SAID =
  /^(\W*(?:please )?(?:change|swap|replace) )(\p{Lu}[^"“”]{2,40}) (to|for|with|by|into) ([^"“”]{2,40}?)([.!]*)$/u

/** "Change the words on the banner to Handmade with love". */
const OTHER_WORDS =
  /^([^"“”]*\b(?:change|replace|swap|make|set) (?:the |my )?(?:words?|text|title|writing)\b[^"“”]*? (?:to|with|by|into)) (?!something\b)([^"“”]{3,60}?)([.!]*)$/iu

/** "Write Merry Christmas on top". */
const WRITTEN_THERE = /^(\W*(?:please )?[Ww]rite) (\p{Lu}[^"“”]{2,60}?) (on top|at the top|in the|on the)\b/u

/** "Put in the bar above: order before noon". */
const AFTER_COLON = /^([^:"“]*\b(?!said|says|wrote)\p{L}+): +([^"“”]{3,120}?)[.!]*$/iu

/** "Put a line that we only sell to adults", "add that delivery is free". */
const SAID_THAT =
  /\b((?:add|announce|write|say|mention|note|text|line|sign|notice|sentence|message)(?: somewhere| at the top| on top)?) that ((?:we|our|the|it|all|every|no|orders|parcels|returns|delivery|shipping)\b[^"“”.,!?]{3,80})(?=[.,!?]|$)/i

const withQuotes = (given: string) => {
  const text = doubleQuoted(given)
  return /["“]/.test(text)
    ? text
    : text
        .replace(OTHER_WORDS, '$1 “$2”$3')
        .replace(WRITTEN_THERE, '$1 “$2” $3')
        .replace(AFTER_COLON, '$1 “$2”')
        .replace(TEXTS_SAID, '$1“$2” $3 “$4”$5')
        .replace(SAID_THAT, '$1 “$2”')
        .replace(TEXT_SAID, (said, cue, words) =>
          SAYS_WRONG.test(said) ? said : `${cue} “${CALLS.test(cue) ? words.replace(OLD_NAME, '') : words}”`,
        )
}

/** What stands in quotes is one word. */
export const wordsIn = (text: string): string[] =>
  withQuotes(straightApostrophes(text))
    .replace(/"[^"]*"|“[^”]*”|[^"“]+/g, (part) => (/^["“]/.test(part) ? part : inFull(part)))
    .match(/\{\w+\}|"[^"]*"|“[^”]*”|#[\da-f]{6}\b|[\p{L}]+|\d+(?:[.,]\d+)*%?|\?/gu) ?? []

/** Without what contractions hide: "don't" and "dont" are "do not". */
const inFull = (text: string) =>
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

interface Reading {
  symbols: string[]
  places: Place[]
  asks: boolean
  /** It speaks of something that is no part of the app, such as "the crane". */
  namesOther: boolean
}

/** The first part of the app that a sentence names. */
export const partIn = (sentence: string): string | undefined =>
  readSentence(sentence).places.find(({ kind }) => kind === 'part')?.value

/** "Get rid of the customer quotes" with the names that wishes know: "get rid of the reviews". */
export const withUsualNames = (sentence: string): string =>
  readSentence(sentence)
    .places.filter(({ kind }) => kind === 'part')
    .reduce((named, { value, said }) => named.replace(new RegExp(`\\b${said}\\b`, 'i'), () => value), sentence)

/** A sentence as words and the places among them. */
export function readSentence(sentence: string): Reading {
  names ??= allNames()
  const words = wordsIn(sentence)
  const asks = words.includes('?')
  const said = words.filter((word) => word !== '?')
  const symbols: string[] = []
  const places: Place[] = []
  const take = (kind: string, value: string, written: string) => {
    symbols.push(`{${kind}}`)
    places.push({ kind, value, said: written })
  }
  for (let at = 0; at < said.length; ) {
    const word = said[at] as string
    if (/^\{/.test(word)) {
      take(word.slice(1, -1), '', word)
      at += 1
      continue
    }
    // 'The “Kind words” section' is a part of the app as "the reviews" are.
    const kind = said[at + 1] ?? ''
    if (/^["“]/.test(word) && /^(?:section|line)$/.test(kind) && /^(?:the|my|our)$/.test(said[at - 1] ?? '')) {
      take('part', `${word} ${kind}`, `${word} ${kind}`)
      at += 2
      continue
    }
    if (/^["“]/.test(word)) {
      take('text', word.slice(1, -1), word)
      at += 1
      continue
    }
    if (/^#/.test(word)) {
      take('colour', word, word)
      at += 1
      continue
    }
    const colour = SHADE.test(word) ? names.get(said[at + 1] ?? '') : undefined
    if (colour?.kind === 'colour') {
      take('colour', `${word} ${colour.value}`, `${word} ${said[at + 1]}`)
      at += 2
      continue
    }
    if (/^\d/.test(word)) {
      take(word.endsWith('%') ? 'percent' : 'number', word, word)
      at += 1
      continue
    }
    // "Gift boxes" are goods, and "the boxes" are cards.
    if (
      /^box(?:es)?$/.test(word) &&
      at > 0 &&
      !SMALL.has(said[at - 1] as string) &&
      !names.has(said[at - 1] as string)
    ) {
      symbols.push(word)
      at += 1
      continue
    }
    let length = Math.min(MOST_WORDS, said.length - at)
    let found: Named | undefined
    for (; length > 0; length -= 1) {
      found = names.get(
        said
          .slice(at, at + length)
          .map(plural)
          .join(' '),
      )
      // "The coffees" and "my wines" are goods, though "coffee" and "wine" are colours too.
      if (length === 1 && found?.kind === 'colour' && found.value !== plural(word) && /[^s]s$/.test(word))
        found = undefined
      // "The stars on the product page" are not those on the products.
      if (found && !(found.kind === 'part' && ON_PAGE.test(`${said.slice(at, at + length + 1).join(' ')}`))) break
      found = undefined
    }
    if (found) {
      take(found.kind, found.value, said.slice(at, at + length).join(' '))
      at += length
    } else {
      symbols.push(word)
      at += 1
    }
  }
  const namesOther =
    !places.some(({ kind }) => kind === 'part') &&
    symbols.some(
      (symbol, at) => ARTICLE.test(symbols[at - 1] ?? '') && !symbol.startsWith('{') && !NO_THING.test(symbol),
    )
  return { symbols, places, asks, namesOther }
}

const ON_PAGE = / (?:on|in) the product page$/
const ARTICLE = /^(?:the|my|our|these|those|every|each)$/
const NO_THING =
  /^(?:other|same|one|ones|whole|first|last|second|third|next|old|new|thing|things|left|right|top|bottom|middle|end|way|app|best|very|most|more|rest|size|page|screen|phone|customers?|people|wife|husband|son|daughter|mother|time|moment|eyes?)$/

const SMALL = new Set(
  `a an the this that these those it its my our your i we you me us he she they them there is are be am was were been do does did has have had can could would will should may might must to of in on at for from by with as so into and also then now again please just really very quite some any bit such`.split(
    /\s+/,
  ),
)

/** How many telling words may stand between two that belong together. */
const REACH = 3

/** What a sentence is recognised by. */
export function traitsOf(sentence: string): string[] {
  concepts ??= allConcepts()
  const { symbols, places, asks } = readSentence(sentence)
  const traits = new Set<string>()
  const roots = symbols.map((symbol) => (symbol.startsWith('{') ? symbol : rootOf(symbol)))
  let place = 0
  symbols.forEach((symbol, at) => {
    const root = roots[at] as string
    traits.add(root)
    if (symbol.startsWith('{')) {
      const { kind, value, said } = places[place] as Place
      place += 1
      if (value && kind !== 'text' && kind !== 'number' && kind !== 'percent' && kind !== 'colour')
        traits.add(`=${value}`)
      // What a heading says tells nothing of what is to happen to its section.
      if (value && kind !== 'text' && !/^["“]/.test(said)) for (const word of said.split(' ')) traits.add(rootOf(word))
    } else {
      if (symbol !== root) traits.add(`.${symbol}`)
      for (const concept of concepts?.get(root) ?? []) traits.add(`~${concept}`)
    }
    const next = roots[at + 1]
    traits.add(`${root}_${next ?? '$'}`)
    if (at === 0) traits.add(`^_${root}`)
  })
  // What words mean, in their order: "way too massive" is "too ~big".
  const meanings = symbols.flatMap((symbol, at) => {
    const [concept] = symbol.startsWith('{') ? [] : (concepts?.get(roots[at] as string) ?? [])
    if (concept !== undefined) return [`~${concept}`]
    return SMALL.has(symbol) ? [] : [roots[at] as string]
  })
  meanings.forEach((one, at) => {
    for (const [apart, other] of meanings.slice(at + 1, at + 1 + REACH).entries()) {
      traits.add(`${one}>${other}`)
      if (apart === 0) traits.add(`${one}>>${other}`)
    }
  })
  for (const wanted of endsWanted(symbols)) traits.add(wanted)
  if (asks) traits.add('?')
  return [...traits]
}

/** What a sentence speaks of: its parts, colours and deeds, in whichever words. */
export const tellingTraits = (sentence: string): string[] => {
  const { symbols, places } = readSentence(sentence)
  concepts ??= allConcepts()
  return [
    ...places.map(({ value }) => value),
    ...symbols
      .filter((symbol) => !symbol.startsWith('{') && !SMALL.has(symbol) && !SAYS_LITTLE.test(symbol))
      .flatMap((symbol) => [rootOf(symbol), ...(concepts?.get(rootOf(symbol)) ?? []).map((concept) => `~${concept}`)]),
  ]
}
const SAYS_LITTLE =
  /^(?:make|do|put|get|give|take|let|set|turn|want|need|like|look|looks|thing|things|app|shop|store|more|my|how|what|whats|why|where|when|which)$/

/** The ends of `ENDS` that a sentence surely wants: "0-" is smaller. */
export const surelyWanted = (sentence: string): string[] => [
  ...new Set(endsWanted(readSentence(sentence).symbols).flatMap((end) => /^sure(.+)$/.exec(end)?.[1] ?? [])),
]

const TOO = new Set('too so way super extremely overly'.split(' '))
const AGAINST = new Set('less not never no without hate stop barely hardly scarcely'.split(' '))
/** "The logo is a bit small" is a complaint, and "smaller" a wish. */
const IS = new Set('is are was looks look feels feel seems seem'.split(' '))

/** "Too dark" and "less dark" want the other end of it. */
function endsWanted(symbols: readonly string[]): string[] {
  ends ??= new Map(
    ENDS.flatMap(([one, other], at) => [
      ...one.split(' ').map((word) => [word, `${at}+`] as const),
      ...other.split(' ').map((word) => [word, `${at}-`] as const),
    ]),
  )
  return symbols.flatMap((symbol, at) => {
    const end = ends?.get(symbol)
    if (!end) return []
    const before = symbols.slice(Math.max(0, at - 3), at)
    const isComplaint = before.some((word) => TOO.has(word) || (IS.has(word) && !/er$/.test(symbol)))
    const isTurned = isComplaint !== before.some((word) => AGAINST.has(word))
    const isSaid =
      /er$/.test(symbol) || isTurned || before.some((word) => /^(?:make|more|should|want|be|in)$/.test(word))
    const turned = isTurned ? end.replace(/.$/, (sign) => (sign === '+' ? '-' : '+')) : end
    return [`want${turned}`, isSaid ? `sure${turned}` : `said${end}`]
  })
}

/** For whoever wants to know which words are right. */
export const KNOWN_WORDS = [
  ...CONCEPTS,
  ...Object.values(KINDS),
  ...[OTHER_COLOURS, PAGE_NAMES, PART_NAMES].flatMap((names) => Object.values(names)),
].join(' ')

/** With the values that were said. What they leave open stays in braces. */
export function filled(sentence: string, places: readonly Place[]): string {
  // "Put a picture of ours below the {part}" has the picture of the message already.
  const parts = places.filter(({ kind }) => kind === 'part')
  const left = places.filter(
    ({ kind, value }) =>
      kind !== 'part' ||
      (!sentence.includes(` ${plural(value).split(' ').at(-1)} of `) &&
        // "Another colour for the header" is about the header.
        (value !== 'colours' || parts.length === 1)),
  )
  // "Green is our colour: #0a5c36" means the one with the code.
  const code = left.findIndex(({ kind, value }) => kind === 'colour' && value.startsWith('#'))
  if (code > 0 && sentence.split('{colour}').length === 2) left.unshift(...left.splice(code, 1))
  const whole = sentence.replace(new RegExp(OPEN, 'g'), (open, kind) => {
    const at = left.findIndex((place) => place.kind === kind)
    const [place] = at < 0 ? [] : left.splice(at, 1)
    return place ? (kind === 'text' ? `“${place.value}”` : place.value) : open
  })
  // "The ratings on the cards" are only ratings where another page is named.
  return whole.replace(/ on the cards(?= on the \p{L}+ page\b)/u, '')
}
