import { partIn, readSentence } from '../learning/traits'
import { MOMENT, TIME } from '../wishes/until'
import { SIDES, STEPS, turned, undone, withoutStart } from './earlier'
import { isHeard, otherSite, otherWords } from './other-words'

/** The same wish in another way. */
export function otherwise(message: string, words: string): string | undefined {
  const said = withoutStart(message).replace(/[\s.!]+$/, '')
  return (
    otherSize(said, words) ??
    otherEnd(said, words) ??
    otherSide(said, words) ??
    otherWords(said, words) ??
    otherSite(said, words)
  )
}

/** "No, smaller", "stop, that's too dark". */
function otherSize(said: string, words: string): string | undefined {
  const [, size] = /^(?:not (?:that|so|as)|(?:way |far )?too) (\p{L}+)$/iu.exec(said) ?? []
  // "Too dark" after dark blue buttons wants another shade of them.
  const isShade = readSentence(words).places.some(({ kind }) => kind === 'colour')
  if (size && !isShade && new RegExp(`\\b${size}(?:\\w?er)?\\b`, 'i').test(words))
    return turned(words, STEPS) ?? undone(words)
  if (!/^\p{L}+er$/iu.test(said)) return undefined
  if (new RegExp(`\\b${said}\\b`, 'i').test(words)) return words
  return turned(words)?.includes(said.toLowerCase()) ? turned(words) : undefined
}

/** "Not midnight, 6 pm" after a countdown. */
function otherEnd(said: string, words: string): string | undefined {
  const [, time, day] = partIn(words) === 'countdown' ? (OTHER_END.exec(said) ?? []) : []
  return time ? `Let the countdown end at ${time}` : day && `Let the countdown end on ${day}`
}
const OTHER_END = new RegExp(
  `^(?:not [\\w ]+[,.;] )?(?:(?:it|that|should|must|ends?|make it|rather|but|only|at|on|until|till?|to) )*(?:(${TIME})|${MOMENT})$`,
  'i',
)

/** "No, below" after "above the questions". */
function otherSide(said: string, words: string): string | undefined {
  const [, side = ''] = /^(?:to the |on the )?(\p{L}+)(?: (?:it|them|that))?$/iu.exec(said) ?? []
  const pair = SIDES.find((sides) => sides.some((one) => one === side.toLowerCase()))
  const turnedTo = pair && turned(words, [pair])
  return turnedTo && new RegExp(`\\b${side}\\b`, 'i').test(turnedTo) && isHeard(turnedTo) ? turnedTo : undefined
}
