import { partIn, readSentence } from '../learning/traits'
import { isHeard } from './other-words'

/** The last wish that changed the design, or the part of the app that was spoken of since. */
export interface Earlier {
  words: string
  /** It shows on all pages. */
  isEverywhere: boolean
  /** The heading of the section that it added or changed. */
  section: string
  /** What it has written where shoppers read it. */
  wrote: string
  /** What was spoken of before that, as wishes call it. */
  former: string
}

/** After a wish or a part of the app of which nothing else is known. */
export const speakingOf = (words: string): Earlier => ({
  words,
  isEverywhere: false,
  section: '',
  wrote: '',
  former: '',
})

export const START =
  "^[^\\w\"“]*(?:(?:not (?:there|like that|this one)(?=[,.])|how about|and|or|n|also|now|but|then|no|nah|stop(?=[,.!])|yes|yeah|ok|okay|oh|hm+|well|wait|actually|rather|please|can you|could you|even|still|just|maybe|a|an|little|tiny|bit|touch|tad|slightly|some|that is|that was|it was|thats|that's|it's|its|is|now)[\\s,.!]+)*"
/** What goes step by step, so that one step back is where it was. */
export const STEPS = [
  ['bigger', 'smaller'],
  ['larger', 'smaller'],
  ['taller', 'smaller'],
  ['darker', 'lighter'],
  ['buttons rounder', 'buttons less round'],
  ['up', 'down'],
  ['more', 'less'],
] as const
export const OPPOSITES = [...STEPS, ['rounder', 'square']] as const
export const SIDES = [
  ['above', 'below'],
  ['under', 'above'],
  ['over', 'below'],
  ['before', 'after'],
  ['first', 'last'],
  ['top', 'end'],
  ['left', 'right'],
] as const

/** What may stand around the one thing that is new: "now the same for the tab bar", "no, the header". */
export const BESIDE = new Set(
  `and or also now use take be more rather like something maybe bit the same for on in with too as well please then but no not nah one ones thing instead it that ok okay oh my our to do of a i mean meant actually sorry is at yes again can you could was were best better nicer after all forgot missed you look`.split(
    ' ',
  ),
)
/** "Not green actually, black", "green was wrong, blue", and "no, two. Three is too tight". */
export const NOT_THE_OLD =
  /^\W*(?:no\W+)?(?:not (?:\p{L}+ ?){1,3}|(?:the )?\p{L}+ (?:is|was|are|were) (?:wrong|ugly|bad|not (?:good|nice|right)))[,.;] *|[.,;] *(?:the |a |an )?\p{L}+ (?:is|was|are|were|looks?) (?:too|so|not|a bit)\b.*$/giu

export const undone = (words: string) => (isHeard(words) ? 'Undo it' : undefined)

/** What was spoken of: "the buttons". */
export function subjectOf(words: string): string | undefined {
  if (OF_BORDERS.test(words)) return 'borders of the product cards'
  if (OF_LINE.test(words)) return 'line below the header'
  return partIn(ofWhole(words)) ?? (/^Announce /.test(words) ? 'announcement' : undefined)
}

/** "Put the lamps above the reviews" speaks of the lamps. */
export const withoutPlace = (words: string) => words.replace(BESIDE_OTHER, ' ')
/** "The prices below the categories" are no prices elsewhere. */
const BESIDE_OTHER =
  /(?<!\b(?:dots|lines|prices|number|badge) )\b(?:below|above|under|over|before|after|beside|next to|between) (?:the|my|our) .*$/i

const OF_LINE = /\b(?:line|border) (?:below|under) (?:the )?(?:header|top bar)\b/i
/** "Put a frame around the products". */
const OF_BORDERS = /\b(?:borders?|frames?)\b.*\b(?:cards|products)\b|\b(?:cards|products)\b.*\b(?:borders?|frames?)\b/i
/** "Make the text on the header white" speaks of the header, and "the corners of the buttons" of these. */
export const ofWhole = (words: string) =>
  words.replace(
    /\b(?:(?:texts?|letters|words|writing|corners) (?:on|in|of) (?=the (?!buttons\b))|(?:pictures|prices) of (?=the [“"]))/i,
    '',
  )

export const withoutStart = (message: string) =>
  message.replace(new RegExp(START, 'i'), '').replace(/,? (?:sorry|thanks|thank you)[\s.!]*$/i, '')

/** "Make it round". What stands in quotes or after a colon is for customers, and "this week" names a time. */
export const POINTS_BACK =
  /^((?:"[^"]*"|“[^”]*”|:(?=\S)|[^"“:])*?)\b(?:(?:their|its) (?:names?|titles?|words?|texts?|letters)|it|they|them|that|those|these|this(?! (?:week|month|year|weekend|season|spring|summer|autumn|winter|christmas|morning|evening|time)\b))\b(?!'| (?:questions?|reviews?|pictures?|photos?)\b)(?: (?:new |little )?(?:line|bar|row|part|section|strip|note|sign|thing|one)\b)?/i

export function turned(words: string, pairs: readonly (readonly [string, string])[] = OPPOSITES): string | undefined {
  for (const [one, other] of pairs) {
    for (const [from, to] of [
      [one, other],
      [other, one],
    ] as const) {
      const said = new RegExp(`\\b${from}\\b`, 'i')
      if (said.test(words)) return words.replace(said, to)
    }
  }
  return undefined
}

export const TAKES_AWAY = /^(?:hide|remove) /i

/** "No hearts" is a wish of its own, and "no, the hearts" goes on. */
export const refusesPart = (message: string) =>
  /^(?:(?:and|but|also|ok|then|so|please) )*no \{part\}/.test(readSentence(message).symbols.join(' ')) &&
  !/\bno\W{2,}/i.test(message)
