import { partIn, readSentence } from '../learning/traits'
import {
  type Earlier,
  OPPOSITES,
  POINTS_BACK,
  refusesPart,
  SIDES,
  START,
  STEPS,
  subjectOf,
  TAKES_AWAY,
  turned,
  undone,
  withoutStart,
} from './earlier'
import { saidInFull } from './in-full'
import { moreOfReview } from './more-of-review'
import { lessOfColour, matching, ofThatPart, strongerShade, worse } from './other-looks'
import { otherwise } from './other-places'
import { isHeard } from './other-words'
import { awayToo, moreGoods, onThatPage, withOthers } from './same-again'

const MORE = new RegExp(
  `${START}(?:(?:(?:i|he|she|they|we|people) )?still (?:not enough|not (?:big|large|small|dark|light) enough|can(?:'?t| ?not) (?:read|see) (?:it|them|that)|(?:too )?hard to read)|more|again|further|once more|one more(?: (?:up|down|time|step|notch))?|same again|go on|keep going|continue)(?: of (?:it|that))?(?: please)?[\\s.!]*$`,
  'i',
)
const LESS = new RegExp(
  `${START}(?:less|(?:way |far )?too (?:much|many|far|strong)|not (?:so|that|as) (?:much|many)|half of that|(?:somewhere |something )?in between)(?: now| please)?[\\s.!]*$`,
  'i',
)
const TOO_MUCH_OF_IT = /\btoo (?:much|many)\b/i
/** What "the other way round" turns beside those. */
const REVERSED = [...SIDES, ['round', 'square'], ['hide', 'show'], ...OPPOSITES] as const
const OTHER_WAY = new RegExp(
  `${START}(?:(?:i mean(?:t)? )?(?:(?:do|make|put|turn) (?:it|that|them) )?(?:(?:the )?other way(?: a?round)?|(?:exactly )?the (?:opposite|reverse)|vice versa|reversed?)|(?:above|below|under|before|after)(?: (?:it|that|them))?)(?: please)?[\\s.!]*$`,
  'i',
)
const STEP = /\b\p{L}+er\b|\b(?:up|down|more|less)\b/iu

const THINKS_AGAIN =
  /^\W*(?:(?:no|oh|ok|hm+|well|sorry)\W+)*(?:wait|actually|rather|i mean|i meant)\b|^\W*(?:no|nah|nope)(?:[,.!]+ | (?=(?:just|only|simply|please|make|i) ))/i

const ALSO_A =
  /^\W*(?:and|also|plus|then)\W+(?:also )?(?:an?|some) [\p{L}-]+(?: [\p{L}-]+)?(?: too| please| pls)*[\s.!]*$/iu

/** After the last change was taken back. */
const DO_AGAIN =
  /^\W*(?:(?:ok|no|oh|sorry|actually|please|wait|and|hm+)\W+)*(?:do (?:it|that) again|redo(?: it| that)?)(?: please)?\W*$/i
/** "And one with ceramics" after a row with cushions. */
const ONE_MORE =
  /^\W*(?:(?:and|also|plus|now|then)\W+)+(?:another )?one (?:with|for|of|about) (?:the |my |our )?\p{L}/iu
const IS_DONE =
  /^\W*(?:and |so )?(?:did (?:you do (?:it|that)|it work|that work)|is (?:it|that) done)(?: now| already| yet)?\W*$/i
/** The app may have been live for long, and the last change is not. */
const IS_LIVE =
  /^\W*(?:and |so |ok )*(?:is|are) (?:this|it|that|they|these) (?:already |now )?(?:live|online|visible)(?: now| already| yet)*\W*$/i
const STEP_BACK = /^\W*(?:(?:no|ok|now|make it|a|bit|little|please)\W+)*(\p{L}+er) again\W*$/iu
/** "Is that the largest?" after bigger text. */
const IS_MOST =
  /^\W*(?:so |and )?(?:is (?:that|this|it) (?:the (?:\p{L}+est|max(?:imum)?|limit|most)|as \p{L}+ as)|(?:does|will) (?:it|they|that) (?:go|get) (?:any |even |still )*(?:further|\p{L}+er))\b[^,.;]{0,25}$/iu
const NEIGHBOUR =
  /^\W*(?:and |also |then )*the (?:one|section|part) (?:before|above|after|below|next)(?: (?:it|that))?(?: (?:too|also|as well|please))*\W*$/i
const TURNS_OFF = /^\W*(?:(?:no|ok|please|can you|and)\W+)*(?:turn|switch) (?:it|that|them) off\b/i
const ON_AGAIN =
  /^\W*(?:(?:and|now|ok|no|please|then)\W+)*(?:(?:turn|switch) (?:it|them|that) )?(?:back )?on(?: again| please)*\W*$/i
const BACK_TO = /^\W*(?:no\W+)?(?:go )?back to (?:the |being )?(?!home|start|shop|main|top)(?:\p{L}+ ?){1,2}[\s.!]*$/iu

/** The whole wish of a short message that goes on with the one before it. */
export function goingOn(message: string, before: Earlier): string | undefined {
  const { words } = before
  if (refusesPart(message) || FINDS_PHOTO.test(message)) return undefined
  const picture = pictureOfBanner(message, words)
  if (picture) return picture
  const review = moreOfReview(message, words)
  if (review) return review
  const inFull = blackApp(message, words) ?? namedInFull(message)
  if (inFull) return inFull
  if (/^(?:question: |(?:add )?the questions$)/i.test(words)) {
    if (ANOTHER.test(message)) return 'Answer a question that customers ask'
    // "And do you ship abroad? No".
    const [, question] = /^\W*and (\S[^?]+\? \S.*)$/is.exec(message) ?? []
    if (question) return `Question: ${question}`
  }
  // "It's too much" speaks of the whole page then.
  if (!words)
    return MORE.test(message) ? 'bigger' : LESS.test(message) && !TOO_MUCH_OF_IT.test(message) ? 'smaller' : undefined
  // "And one more" after the last section was hidden.
  if (MORE.test(message))
    return STEP.test(words) || /\blast section\b/i.test(words) ? words : strongerShade(subjectOf(words), words)
  if (DO_AGAIN.test(message) && isHeard(words)) return words
  if (ONE_MORE.test(message) && /^Add the [“"]/.test(words)) return 'Add a row of products from one category'
  if (IS_DONE.test(message)) return 'What did you change?'
  if (IS_LIVE.test(message)) return 'Do my customers see my changes at once?'
  if (IS_MOST.test(message) && STEP.test(words)) return 'Does it go any further?'
  // "And the one before" after the last section was hidden.
  if (NEIGHBOUR.test(message) && TAKES_AWAY.test(words) && /\b(?:first|last) section\b/i.test(words)) return words
  // "Turn it off again" after "let it snow", "back to cart" after "rename cart to basket".
  const isBack = BACK_TO.test(message) && !readSentence(message).places.some(({ kind }) => kind === 'colour')
  if ((TURNS_OFF.test(message) || isBack) && isHeard(words)) return 'Undo it'
  if (ON_AGAIN.test(message) && /^(?:hide|remove) | off\W*$/i.test(words) && partIn(words))
    return `Show the ${partIn(words)} again`
  // "Less" after less room between the sections wants still less of it.
  if (/^\W*(?:even |still |an? (?:bit|little) )?less\W*$/i.test(message) && /\b(?:less|smaller)\b/i.test(words))
    return words
  if (LESS.test(message)) return turned(words, STEPS) ?? undone(words)
  // "A bit thicker again" after the header was made slim: the way back leads to where it was.
  const [, how = ''] = STEP_BACK.exec(message) ?? []
  if (how && STEP.test(words) && !turned(words, STEPS) && !words.toLowerCase().includes(how)) return undone(words)
  if (CHANGED_MIND.test(message) && (!partIn(message) || partIn(message) === partIn(words))) return undone(words)
  // "Hmm, keep the questions" after several things were hidden.
  const kept = TAKES_AWAY.test(words) && KEEPS_ONE.test(message) ? `Show the ${partIn(message)} again` : ''
  if (isHeard(kept)) return partIn(message) === partIn(words) ? undone(words) : kept
  // "Not the text!" after the text was made smaller.
  if (NOT_THAT.test(message)) {
    if (partIn(message) === partIn(words)) return undone(words)
    // "But not the buttons" after larger text.
    const back = partIn(words) === 'text' ? turned(words, STEPS)?.replace('text', partIn(message) ?? '') : undefined
    if (back && isHeard(back)) return back
  }
  const isOfLast = ONLY_BUTTONS.test(message) && !readSentence(message).places.some(({ kind }) => kind === 'colour')
  const colours = isOfLast ? readSentence(words).places.filter(({ kind }) => kind === 'colour') : []
  const colour = colours.at(-1)
  if (colour && (partIn(words) === 'buttons' || /^Change the \S+ to /.test(words)))
    return `Make only the buttons ${colour.value}`
  if (OTHER_WAY.test(message)) {
    const reversed = turned(words, REVERSED)
    return reversed && isHeard(reversed) ? reversed : undone(words)
  }
  // "Make the background cream" after brown buttons says which. They have none of their own.
  const whole = withoutStart(message)
  const isOfPages = partIn(words) === 'buttons' && partIn(whole) === 'background'
  if (isOfPages && readSentence(whole).places.some(({ kind }) => kind === 'colour') && isHeard(whole)) return whole
  return (
    lessOfColour(message, words) ??
    worse(message, words) ??
    otherwise(message, words) ??
    onThatPage(message, words) ??
    saidInFull(message, before) ??
    ofThatPart(message, words) ??
    matching(message, words) ??
    awayToo(message, words) ??
    withOthers(message, words) ??
    moreGoods(message, words)
  )
}

/** "Find a free photo of coffee" says what it shall show, whatever was spoken of. */
const FINDS_PHOTO = /\bfind (?:\p{L}+ ){0,4}(?:photo|picture)s? of (?!(?:it|them|that|this|those)\b)/iu

/** "Show the third one first" and "remove the second" after the banner: no section of the page is meant. */
function pictureOfBanner(message: string, words: string): string | undefined {
  const isOfBanner = subjectOf(words) === 'banner' || / picture (?:out )?of the banner\b/.test(words)
  const [, which = '', isFirst] = isOfBanner ? (ONE_BY_PLACE.exec(message) ?? []) : []
  if (!which) return undefined
  if (isFirst) return `Show the ${which} picture of the banner first`
  return TAKES_ONE.test(message) ? `Take the ${which} picture out of the banner` : undefined
}
const ONE_BY_PLACE =
  /^\W*(?:\p{L}+ ){0,4}the (second|third|last)(?: (?:one|picture|banner|slide))?(?: (?:come |go |be )?(first))?(?: (?:out|away|please))*\W*$/iu
const TAKES_ONE = /\b(?:hide|remove|delete|take)\b/i

/** "And another one" after a question and its answer. */
const ANOTHER =
  /^\W*(?:(?:and|now|ok|add|can i add)\W+)*(?:another|one more|a second)(?: one| question)?(?: please)?\W*$/i
const CHANGED_MIND = /\bchanged (?:my|our) minds?\b(?!.*,)/i
const KEEPS_ONE =
  /^\W*(?:(?:hm+|no|oh|ok|but|great|wait|please|actually)\W+)*(?:(?:keep|leave|except|not|but not|i want|i need) the|(?:the|my) (?=.*\b(?:stays?|can stay)\b)) ?(?:\p{L}+ ?){1,3}(?:back|though|please)?\W*$/iu
const NOT_THAT = /^\W*(?:(?:no|sorry|oh|oops|wait|hm+|ok|okay|but|and|just)\W+)*not the (?:\p{L}+ ?){1,2}\W*$/iu
/** "Now everything is orange, I only wanted the buttons". */
const ONLY_BUTTONS =
  /\b(?:only|just)(?: (?:i|wanted|want|meant|mean|for|on|in|the|my))* buttons\b|\bbuttons (?:only|alone)\b/i

/** "No, just green" is said of what was spoken of. */
const isColour = (said: string) => readSentence(said).symbols.join(' ') === '{colour}'

/** "I want it black and gold" is said of the whole app, unless a part was spoken of that can have both colours. */
function blackApp(message: string, words: string): string | undefined {
  const { symbols, places } = readSentence(withoutStart(message))
  const colours = places.map(({ value }) => value)
  const isMeant = BLACK_AND_OTHER.test(symbols.join(' ')) && colours.includes('black')
  return isMeant && IN_ALL.test(subjectOf(words) ?? 'colours')
    ? `Change the colours to ${colours.join(' and ')}`
    : undefined
}
const BLACK_AND_OTHER =
  /^(?:(?:nah|no|i|we|want|need|like|would|please|make|can|could|you|be|have|now|then|ok) )*it (?:(?:be|to|in|all) )*\{colour\} (?:and|with) \{colour\}(?: (?:please|then|now|instead))*$/
/** They are on all pages. */
const IN_ALL = /^(?:buttons|colours|text|headings|background|icons|products|font|animations|corners)$/

/** "No wait, light" and "and a countdown" need nothing of what was said before. */
function namedInFull(message: string): string | undefined {
  const isOther = THINKS_AGAIN.test(message) && !POINTS_BACK.test(message) && !isColour(withoutStart(message))
  if (isOther && isHeard(withoutStart(message))) return withoutStart(message)
  const [added] = ALSO_A.test(message) ? readSentence(message).places : []
  return added && isHeard(`Add a ${added.value}`) ? `Add a ${added.value}` : undefined
}
