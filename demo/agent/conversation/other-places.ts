import { partIn, readSentence } from '../learning/traits'
import { MOMENT, TIME } from '../wishes/until'
import { SIDES, STEPS, turned, undone, withoutPlace, withoutStart } from './earlier'
import { isHeard, otherSite, otherWords } from './other-words'

/** The same wish in another way. */
export function otherwise(message: string, words: string): string | undefined {
  const said = withoutStart(message).replace(/[\s.!]+$/, '')
  return (
    otherSize(said, words) ??
    otherEnd(said, words) ??
    otherSide(said, words) ??
    nextInOrder(message, words) ??
    otherPlace(said, words) ??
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

/** "Then the products" after "reviews first". */
function nextInOrder(message: string, words: string): string | undefined {
  const next = NEXT.exec(message)?.slice(1).find(Boolean) ?? ''
  const below = `Put the ${partIn(next)} below the ${partIn(words)}`
  return next && /^(?:move|put) /i.test(words) && partIn(next) && isHeard(below) ? below : undefined
}
export const NEXT =
  /^\W*(?:and )?(?:then|next|after that|below that|followed by) (.+)$|^\W*(?:and |then )*(.+?) (?:after|below|under) (?:it|that|them|those)(?: please)?\W*$/i

/** "Actually to the bottom", "a bit higher". */
function otherPlace(said: string, words: string): string | undefined {
  const [, place = ''] = AT_PLACE.exec(said.replace(/\bon top\b/i, 'at the top')) ?? []
  const there = `Move the ${partIn(words)} to the ${place.toLowerCase() === 'bottom' ? 'end' : place.toLowerCase()}`
  if (place && partIn(words) && isHeard(there)) return there
  const [, where, beside = ''] =
    /^((?:right |just )?(?:under|below|above|over|before|after)) (.+?)(?: please)?$/i.exec(said) ?? []
  const besideIt = `Put the ${partIn(words)} ${where} the ${partIn(beside)}`
  if (where && partIn(words) && partIn(beside) && isHeard(besideIt)) return besideIt
  const [, step] = A_STEP.exec(said) ?? []
  const moved = `Move the ${partIn(words)} ${/^(?:lower|down)$/i.test(step ?? '') ? 'down' : 'up'}`
  return partIn(words) && step && !/er\b/i.test(words) && isHeard(moved) ? moved : undefined
}

const AT_PLACE =
  /^(?:i said |back |right |all the way |with it |put it |move it )*(?:to|at|in) the (?:very )?(top|bottom|end|middle)(?: of (?:the|my) (?:home ?)?(?:page|screen|app))?(?: with (?:it|that|them)| please| again)*$/i
const A_STEP =
  /^(?:(?:not (?:there|so high|so low))\W+)?(?:a bit |a little |one |further )*(lower|down|higher|up)(?: up| down)?(?: please)?$/i

/** "Only four of them" after a section with products. */
export function otherCount(message: string, words: string): string | undefined {
  const [, count = ''] = COUNT_ALONE.exec(message) ?? []
  const part = partIn(words) ?? ''
  // They have no number that could be set.
  if (count && part === 'reviews') return 'Delete a review'
  const counted =
    part === 'categories'
      ? `Show only ${count.toLowerCase()} categories`
      : `Show ${count.toLowerCase()} products in the ${part}${/ section$/.test(part) ? '' : ' section'}`
  return count && isHeard(counted) ? counted : undefined
}

/** "And show more of them" after the categories. */
export function moreOfThem(message: string, words: string): string | undefined {
  if (!MORE_OF_THEM.test(message)) return undefined
  // "Show three products in the bestsellers section" names the section last.
  const part = readSentence(withoutPlace(words)).places.findLast(({ kind }) => kind === 'part')?.value ?? ''
  const wish =
    part === 'categories'
      ? 'Show more categories'
      : `Show more products in the ${part}${/ section$/.test(part) ? '' : ' section'}`
  return isHeard(wish) ? wish : undefined
}
const MORE_OF_THEM =
  /^\W*(?:(?:and|but|also|now|please|can you|can it|i want|i need)\W+)*(?:(?:show|add|have|put|see|display) )?more (?:of (?:them|those|these)|products|items|things)(?: there| in it| please)*\W*$/i

const COUNT_ALONE =
  /^\W*(?:(?:and|but|only|just|max(?:imum)?|no more than|rather|please|show|with|make it|make that) )*(\d{1,2}|one|two|three|four|five|six|seven|eight|nine|ten)(?: (?:of (?:them|those|these)|products|pieces|things|items)\b)?(?:,? (?:please|pls|is enough|are enough|only|max|will do))*\W*$/i
