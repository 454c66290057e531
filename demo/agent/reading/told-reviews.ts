import { partIn } from '../learning/traits'
import { capital } from '../wishes/design'
import { countStars, STARS } from './stars'
import { understand } from './understanding'

const NAME = "(\\p{Lu}[\\p{L}'’-]*(?: \\p{Lu}[\\p{L}'’.-]*){0,2})"
const ANY_NAME = "([\\p{L}'’-]{2,20}(?: \\p{L}[\\p{L}'’.-]{0,20})?)"
const FROM = '(?:,? (?:from|in) \\p{Lu}\\p{L}+)?,?'
const REVIEW = '[Rr]eview|[Tt]estimonial|[Ff]eedback|[Cc]omment'
const SAID = 'said|says|wrote|writes|told (?:us|me)|commented|loves? it and said'
const LEFT = `(?:left|gave|sent|wrote) (?:us |me )?(?:(?:an?|this|the) )?(?:\\p{L}+ )?(?:${REVIEW}|${STARS})(?: (?:and|saying) (?:${SAID}|that))?`

/** Who said it comes first, then their words. */
const TOLD = [
  new RegExp(
    `(?:^|[\\s,])${NAME}${FROM} (?:${SAID}|${LEFT})\\b([^:"“]{0,40}?[:"“]|,?(?: (?:us|me|yesterday|today|last \\p{L}+|in an? \\p{L}+))*(?: that)?) *(.{3,})$`,
    'su',
  ),
  new RegExp(`^\\W*${ANY_NAME}${FROM} (?:${LEFT}) ?([:,"“-]) *(.{3,})$`, 'su'),
  // "Tom said: great cups".
  new RegExp(`^\\W*${ANY_NAME}${FROM} (?:${SAID}) ?([:"“]) *(.{3,})$`, 'su'),
  // "Add a review. Tom from Leeds: “Best beans in the north”".
  new RegExp(`(?:${REVIEW})[.,:!] +(?:by |from )?${ANY_NAME}(?:,? (?:from|in) \\p{L}+)? ?([:,]) *(.{3,})$`, 'su'),
  // "And one from tom, he said great beans".
  new RegExp(`\\b[Oo]ne (?:by|from) ${ANY_NAME}${FROM} (?:(?:he|she|they) )?(?:${SAID})()[:,]? *(.{3,})$`, 'su'),
  new RegExp(`(?:${REVIEW}) (?:by|from|of) ${ANY_NAME}${FROM} ?(?:\\(?(?:${STARS})\\)?)? ?([:,"“-]) *(.{3,})$`, 'su'),
]
const QUOTED_FIRST = new RegExp(
  `^([^"“”]*)["“]([^"”]{3,300})["”][\\s,.–—-]*(?:(?:by|from|${SAID}) )?${NAME}[\\s.!]*$`,
  'u',
)

/** The same with a name in small letters, where a review is spoken of. */
const REVIEW_QUOTED = new RegExp(
  `^([^"“”]*\\b(?:${REVIEW})\\b[^"“”]*)["“]([^"”]{3,300})["”][\\s,.–—-]*(?:(?:by|from|${SAID}) )?${ANY_NAME}[\\s.!]*$`,
  'u',
)

/** "Add this one: Love the mugs! - Petra". */
const SIGNED = new RegExp(`^([^:"“]*): *([^:"“]{3,300}?) +[-–—] *${NAME}[\\s.!]*$`, 'u')

/** "A new review from Maria, she says best espresso in town". */
const SAYS_AGAIN = new RegExp(`^\\W*(?:(?:he|she|they|it) )?(?:${SAID})(?: that)?[:,]? `, 'i')

const NOBODY =
  /^(?:i|we|he|she|they|it|you|my|our|the|an?|some|people|customers?|everyone|everybody|somebody|someone|nobody|apple|google|tessaly|one|who|which|what|this|that)\b/i
const ABOUT_REVIEWS = new RegExp(
  `\\b(?:customers?|clients?|guests?|regulars?|buyers?|shoppers?|${REVIEW})\\b|${STARS}`,
  'u',
)
const ONE_MORE = /\bone (?:by|from) /i

const ADDS_ONE = /\b(?:add|put|show|here is|take) (?:this|that|another)(?: one)?\W*$/i

/** "Add one, Sam said: fast delivery". */
const ADDS_ONE_FIRST =
  /^\W*(?:(?:and|also|please)\W+)*add (?:one|another|this)(?: one)?[,:.]? (?=\p{L}+ (?:said|says|wrote)\b)/iu

interface Told {
  /** As the wish for a review has it. */
  sentence: string
  /** Whether it can be nothing else. */
  isSure: boolean
}

/** A customer's words as the merchant tells them. "Anna said: make the banner smaller" holds a wish, and no review. */
export function toldReview(written: string): Told | undefined {
  const message = written.replace(ADDS_ONE_FIRST, '')
  const quoted = QUOTED_FIRST.exec(message) ?? REVIEW_QUOTED.exec(message) ?? SIGNED.exec(message)
  // Other things have words in quotes too.
  const quotedFirst =
    quoted && (!/\p{L}/u.test(quoted[1] ?? '') || ABOUT_REVIEWS.test(message) || ADDS_ONE.test(quoted[1] ?? ''))
      ? quoted
      : null
  const told = TOLD.map((pattern) => pattern.exec(message)).find((found) => found && !NOBODY.test(found[1] ?? ''))
  const [name = '', mark = '', words = ''] = quotedFirst
    ? [quotedFirst[3], '"', quotedFirst[2]]
    : (told?.slice(1) ?? [])
  if (!name || NOBODY.test(name) || namesPart(name)) return undefined
  const [stars] = new RegExp(STARS, 'u').exec(message) ?? []
  const text = words
    .replace(new RegExp(`[\\s,.(]*(?:${STARS})[\\s).!]*$`, 'u'), '')
    .replace(SAYS_AGAIN, '')
    .replace(/^[\s"“,:]+|[\s"”]+$/g, '')
  const isSure = /[:"“]/.test(mark) || ABOUT_REVIEWS.test(message) || ONE_MORE.test(message)
  if (text.length < 3 || asksForChange(text) || (!isSure && namesPart(text))) return undefined
  const rating = stars ? countStars(stars) : 0
  const by = capital(name.trim())
  return { sentence: `Review by ${by}${rating ? `, ${rating} stars` : ''}: ${capital(text)}`, isSure }
}

/** "Anna says best coffee", "lovely shop, from tom": after the question for one, a name needs no capital. */
export function answeredReview(message: string): string | undefined {
  const { by = '', text = '' } = ANSWERS.map((pattern) => pattern.exec(message)?.groups).find(Boolean) ?? {}
  const told = toldReview(message)?.sentence
  return (
    told ??
    (text && !NOBODY.test(by) && !asksForChange(text) ? `Review by ${capital(by)}: ${capital(text)}` : undefined)
  )
}
const ANSWERS = [
  `^\\W*(?:from |by )?(?<by>${ANY_NAME})(?:,? (?:${SAID})(?: that)?[:,]?|:| -) *["“]?(?<text>[^"”]{3,300}?)["”]?$`,
  `^\\W*(?<text>[^"”]{3,300}?)["”]?[,.]?(?: -| –| from| by| ${SAID.replaceAll('|', '| ')}) *(?<by>${ANY_NAME})[\\s.!]*$`,
].map((pattern) => new RegExp(pattern, 'iu'))

/** "Make the banner smaller" is no review. */
const asksForChange = (text: string) => {
  const understood = understand(text)
  return understood?.kind === 'sure' && namesPart(text)
}

const namesPart = (text: string) => partIn(text) !== undefined
