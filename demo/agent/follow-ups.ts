import { wishesIn } from './hearing'
import { readSentence } from './learning/traits'
import { LIGHT_WISHES } from './wishes'
import type { Reply } from './wishes/wish'

/** The last wish that changed the design. */
export interface Earlier {
  words: string
  /** It shows on all pages. */
  isEverywhere: boolean
}

const START =
  "^\\W*(?:(?:and|now|but|then|no|nah|yes|yeah|ok|okay|oh|hm+|well|please|can you|could you|even|still|just|maybe|a|an|little|tiny|bit|touch|tad|slightly|some|that is|thats|that's|it's|its|is|now)[\\s,.!]+)*"
const MORE = new RegExp(
  `${START}(?:more|again|further|once more|one more|same again|go on|keep going|continue)(?: of (?:it|that))?(?: please)?[\\s.!]*$`,
  'i',
)
const LESS = new RegExp(
  `${START}(?:less|(?:way |far )?too (?:much|far|strong)|not (?:so|that) much|half of that|(?:somewhere |something )?in between)(?: now| please)?[\\s.!]*$`,
  'i',
)
const OPPOSITES = [
  ['bigger', 'smaller'],
  ['larger', 'smaller'],
  ['taller', 'smaller'],
  ['darker', 'lighter'],
  ['rounder', 'square'],
  ['up', 'down'],
  ['more', 'less'],
] as const
const STEP = /\b\p{L}+er\b|\b(?:up|down|more|less)\b/iu

/** What may stand around the one thing that is new: "now the same for the tab bar", "no, the header". */
const BESIDE = new Set(
  `and also now the same for on in with too as well please then but no not nah other one ones thing instead it that ok okay oh my our to do of a i mean meant actually is at yes`.split(
    ' ',
  ),
)
const SAME = /\bsame\b/i
/** "Bigger logo, same banner". */
const STAYS = /^\W*(?:and |but |the )*same (?!for|with|on|in|to|again|thing)/i

/** The whole wish of a short message that goes on with the one before it. */
export function goingOn(message: string, words: string): string | undefined {
  if (!words) return MORE.test(message) ? 'bigger' : LESS.test(message) ? 'smaller' : undefined
  if (MORE.test(message)) return STEP.test(words) ? words : undefined
  if (LESS.test(message)) return turned(words) ?? 'Undo it'
  const { symbols, places } = readSentence(message)
  const part = readSentence(words).places.find(({ kind }) => kind === 'part')
  const named = part && message.replace(POINTS_BACK, `the ${part.value}`)
  if (named && named !== message && isHeard(named) && !isOffered(message)) return named
  const isOther = symbols.every((symbol) => symbol.startsWith('{') || BESIDE.has(symbol))
  const kinds = new Set(places.map(({ kind }) => kind))
  if (!isOther || kinds.size !== places.length || STAYS.test(message)) return undefined
  const before = readSentence(words).places
  let wish = words
  for (const { kind, value } of places) {
    const old = before.find((place) => place.kind === kind)
    if (!old) return undefined
    wish = wish.replace(new RegExp(old.said, 'i'), value)
  }
  return wish === words ? undefined : wish
}

const POINTS_BACK = /\b(?:it|them|that|those|these|this)\b/i
/** "Make it dark" is offered for the whole app. */
const isOffered = (message: string) => LIGHT_WISHES.some(({ like }) => like.includes(message))
const isHeard = (sentence: string) => wishesIn(LIGHT_WISHES, sentence) !== null

function turned(words: string): string | undefined {
  for (const [one, other] of OPPOSITES) {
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

/** What was changed on all pages is on that one too. */
export function isThereToo(message: string, { words, isEverywhere }: Earlier): Reply | undefined {
  const page = readSentence(message).places.find(({ kind }) => kind === 'page')
  if (!page || !isEverywhere || !SAME.test(message) || readSentence(words).places.some(({ kind }) => kind === 'page'))
    return undefined
  return { text: `The last change holds for all pages, so the ${page.value} page has it already.` }
}

const FIRST = ['first|1st|former|top|left', 'second|2nd|middle', 'third|3rd']

/** "The second one", "the header" or "number 2" after several offers. */
export function chosenOf(options: readonly string[], message: string): string | undefined {
  const said = message
    .toLowerCase()
    .replace(/[^\p{L}\p{N}\s]/gu, ' ')
    .trim()
  if (!said || said.split(/\s+/).length > 5) return undefined
  const ordinal = FIRST.findIndex((word) =>
    new RegExp(`^(?:the |number |option |take |yes )*(?:${word})(?: one| option)?(?: please)?$`).test(said),
  )
  const number = /^(?:number |option |nr |no )?([1-4])$/.exec(said)?.[1]
  const last = /^(?:the |take )*(?:last|latter)(?: one)?(?: please)?$/.test(said) ? options.length : 0
  const at = ordinal + 1 || Number(number ?? last)
  if (at > 0) return options[at - 1]
  const { symbols, places } = readSentence(message)
  if (places.length === 0 || !symbols.every((symbol) => symbol.startsWith('{') || BESIDE.has(symbol))) return undefined
  const found = options.filter((option) => {
    const there = readSentence(option).places
    return places.every(({ kind, value }) => there.some((other) => other.kind === kind && other.value === value))
  })
  return found.length === 1 ? found[0] : undefined
}
