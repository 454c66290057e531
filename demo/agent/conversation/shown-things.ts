import { recordOr, recordsIn, textOr } from '#shared/records'
import { stemsIn } from '../hearing'
import { partIn, readSentence } from '../learning/traits'
import { withoutFrame } from '../reading/courtesy'
import { inUsualOrder } from '../reading/word-order'
import { homeSections, type Section, textsIn } from '../wishes/design'
import { inShort, isSame } from '../wishes/section-names'
import { type Asking, look } from './app-words'
import { withDictatedWords } from './dictated-words'
import { inOtherTerms } from './in-other-terms'
import type { Memory } from './memory'

/**
 * A message with the names of what it calls by the heading above or by what is sold there: "it says Shop by corner, make it
 * bigger", "the corner pictures", "the wooden toys tile", "leave out the one for lighting".
 */
export async function* withThingsNamed(written: string, { before, completes, told, waiting }: Memory): Asking<string> {
  if (waiting) return written
  const dictated = withDictatedWords(written, before, completes)
  if (dictated) return dictated
  const message = withoutFrame(inUsualOrder(withBannerNamed(written, before.words)))
  // What answers a question is seldom said of anything else.
  if (completes) return (yield* withChatButton(message)) ?? written
  return (
    askedOfOne(message, told.question) ??
    inOtherTerms(message, before) ??
    (yield* withChatButton(message)) ??
    (yield* withHeadingSaid(message)) ??
    withThingTold(message) ??
    withOneOfMany(message) ??
    (yield* withPicturesBelow(message)) ??
    (yield* withTilesInOrder(message)) ??
    (yield* withLooksNamed(message)) ??
    (yield* withChosenCategories(message, partIn(before.words) === 'categories')) ??
    message
  )
}

/** "The large picture" is the banner, and so is "the picture" once the banner was spoken of. */
const withBannerNamed = (message: string, earlier: string): string =>
  /["“”:]/.test(message)
    ? message
    : message
        .replace(LARGE_PICTURE, 'the banner')
        .replace(MOVED_PICTURE, 'the banner')
        .replace(/\bbanner\b/i.test(earlier) ? ONE_PICTURE : /$^/, 'the banner')
const NO_OTHER = '(?! (?:of|on|in|with|from|for|below|under|above|size|that|which)\\b)'
const LARGE_PICTURE = new RegExp(
  `\\b(?:the|that|this|my|our) (?:very )?(?:large|huge|enormous) (?:picture|photo|image)(?: (?:right )?(?:at|on) (?:the )?(?:very )?top)?\\b${NO_OTHER}`,
  'gi',
)
/** "Put the large picture below the reviews". */
const MOVED_PICTURE =
  /(?<=\b(?:put|move|bring|place) )the (?:large|huge|enormous) (?:picture|photo|image)(?= (?:below|under|above|on|in)\b)/i
const ONE_PICTURE = new RegExp(`(?<!\\bbesides? )\\b(?:the|that|this) (?:picture|photo|image)\\b${NO_OTHER}`, 'gi')

/** "It's for the guji only, not all" after a question about the guji asks that again. */
function askedOfOne(message: string, question: string): string | undefined {
  const [, thing = ''] = FOR_ONE.exec(message) ?? []
  return thing && message !== question && question.toLowerCase().includes(thing.toLowerCase()) ? question : undefined
}
const FOR_ONE =
  /^\W*(?:(?:no|but|i mean|it['’]?s|its|only|just)\W+)+(?:for|on) (?:the |my )?([\p{L} ]{3,30}?)(?: only| alone)?(?:,? (?:and )?not (?:for |on )?(?:the )?(?:all|others?|rest|everything)\b.*)?\W*$/iu

/** "Put whatsapp next to instagram": the button says “Chat on WhatsApp”. */
async function* withChatButton(message: string): Asking<string | undefined> {
  const [, next] = SAYS.exec(message) ?? []
  if (!CHAT.test(message) || !(next || (PLACES_IT.test(message) && !/["“”]/.test(message)))) return undefined
  for (const { id, type } of homeSections(recordOr((yield* look('get_app_design')).design))) {
    if (type !== 'LayoutBlock') continue
    const label = textsIn(recordOr((yield* look('get_block', { blockId: id })).block)).find((text) => CHAT.test(text))
    if (!label) continue
    if (next) return `Change the text “${label}” to “${next}”`
    return BESIDE_LINKS.test(message)
      ? `Move the “${label}” section below the social links`
      : message.replace(CHAT, () => `the “${label}” section`)
  }
  return undefined
}
const CHAT = /\b(?:(?:the|my|our) )?whats ?app(?: (?:button|thing|link|one|chat))?\b/i
/** 'The WhatsApp button must say "Write to us"'. */
const SAYS = /\b(?:say|read|be called|to) ["“]([^"“”]{2,40})["”]\W*$/i
const PLACES_IT = /\b(?:move|put|place|hide|remove|delete|bring)\b/i
const BESIDE_LINKS = /\b(?:next to|beside|by|near|to|with|below|under) (?:the |my |our )?insta(?:gram)?\b/i

/** "It says Shop by corner. Make those bigger". */
async function* withHeadingSaid(message: string): Asking<string | undefined> {
  const [, heading = '', wish = ''] = SAYS_THERE.exec(message.replace(NOW_ANOTHER, 'it says $1, make it $2')) ?? []
  if (NUMBER_ALONE.test(wish)) return `it says ${heading}, ${wish}`
  if (!THAT.test(wish) || REWORDS.test(wish)) return undefined
  const stems = stemsIn(heading)
  const isMeant = (text: string) =>
    isSame(text, heading) || (stems.length > 1 && stems.every((stem) => stemsIn(text).includes(stem)))
  const sections = yield* sectionsShown()
  const section = sections.find(({ title }) => isMeant(title))
  if (section) return wish.replace(THAT, () => nameOf(section))
  for (const { id } of sections) {
    const line = textsIn((yield* look('get_block', { blockId: id })).block).find(isMeant)
    // Of several lines only one goes, and all of them move.
    if (line) return wish.replace(THAT, () => `the “${inShort(line)}” ${LEAVES_OUT.test(wish) ? 'line' : 'section'}`)
  }
  return undefined
}
/** "The running line says free delivery from 45, we have 50 now". */
const NOW_ANOTHER =
  /^.*\bsays ([^"“”:.,;!?]*\d[^"“”:.,;!?]*),? (?:but |and )?(?:we have|we do|it['’]?s|it is) (?:now |from )?[€$£]?(\d+)(?: now)?\W*$/i
const NUMBER_ALONE = /^make it \d+$/i
const SAYS_THERE =
  /(?:^|[\s,.;])(?:it|that|there|the (?:one|part|section|thing)(?: where it)?) (?:says|reads|is called) ["“]?([^"“”.,;!?]+)["”]?[.,;!]+\s*(?:(?:and|so|now|please)\s)?(.+)$/iu
const THAT =
  /\b(?:it|them|(?:that|this|those|these)(?=\W*$| (?:be|go|stand|come|a|up|down|to|away|off|out|above|below|under|\p{L}+er)\b))\b/iu
/** "It says Just arrived, change that to New in". */
const REWORDS = /\b(?:to|into|say|call|name|rename|instead|wrong|spell\w*|typo)\b/i

/** "We have a section with kind words. Could that be closer to the top?" */
function withThingTold(message: string): string | undefined {
  const [, thing, wish = ''] = TELLS_OF.exec(message) ?? []
  return thing && THAT.test(wish) ? wish.replace(THAT, () => `the ${thing}`) : undefined
}
const TELLS_OF =
  /^\W*(?:there (?:is|are)|there['’]s|we have|i have|i see|you have) (?:an?|the|some) ((?:section|row|part|strip|line|text|picture|photo|bar|thing|button)s? (?:with|about|of|that says|saying|called) [^"“”:.,;!?]+)[.,;!] (?:and |so )?((?:could|can|would|might|please|make|move|put|hide|remove)\b[^"“”:]+)$/i

/** "The review by Priya is old, remove it", "the saved tab, call it Favourites": no other one is meant. */
function withOneOfMany(message: string): string | undefined {
  const named = message.replace(WHAT_SAID, 'the review by $1')
  const [, thing = '', wish = '', after = ''] = ONE_FIRST.exec(named) ?? []
  if (thing) return `${wish.replace(/^away with/i, 'remove')} ${thing}${after}`
  return named !== message && LEAVES_OUT.test(message) ? named : undefined
}
const ONE_FIRST =
  /^\W*(?:i (?:do not|don['’]?t|hate) (?:like )?)?((?:the|that|my|our) (?:[^"“”:,.;!?]{2,30} )?(?:tab|tile)|(?:the|that|my|our) (?:review|question|quote|promise) (?:by|from|of|about|with) [^"“”:,.;!?]{2,30}?)(?: (?:is|are|looks?|sounds?) [^"“”:,.;!?]{2,30})?[,.;!] (?:(?:and|so|please|can you|could you|just)\s)*((?:hide|remove|delete|call|rename|move|put|take|swap|away with)\b[^"“”:,.;!?]*?) (?:it|that|them)\b([^"“”:;!?]*)$/i
/** "What oskar says there". */
const WHAT_SAID =
  /\bwhat (?!(?:it|he|she|they|i|we|you|customers|people|everybody|everyone|that)\b)(\p{L}+) (?:says|said|wrote)(?: there)?/iu

/** "The corner pictures" are those below “Shop by corner”. */
async function* withPicturesBelow(message: string): Asking<string | undefined> {
  const named = [...message.matchAll(PICTURES)]
    .map(([said, words = '']) => ({ said, stems: stemsIn(words.replace(LOOKS, ' ')) }))
    .filter(({ said, stems }) => stems.length > 0 && !isPartItself(said) && CHANGES.test(message.replace(said, '')))
  if (named.length === 0 || /["“”]/.test(message)) return undefined
  const sections = (yield* sectionsShown()).filter(({ type }) => HAS_PICTURES.test(type))
  const meant = named.reduce((words, { said, stems }) => {
    const section = sections.find(({ title }) => stems.every((stem) => stemsIn(title).includes(stem)))
    return section ? words.replace(said, () => nameOf(section)) : words
  }, message)
  return meant === message ? undefined : meant.replace(AND_SO_ON, '')
}
/** "The product pictures" need no heading. */
const isPartItself = (said: string) =>
  readSentence(said).places.some((place) => place.kind === 'part' && / \p{L}+$/u.test(place.said))
const PICTURES =
  /\b(?:the|my|our|those|these) ((?:\p{L}+ ){1,3}?)(?:pictures|photos|images|pics|things|tiles|boxes|squares|circles|icons)\b/giu
const LOOKS = /\b(?:round|square|little|small|big|large|tiny|first|last|other|same|old|four|three|two)\b/gi
const CHANGES = /\b(?:\p{L}{3,}er|hide|remove|delete|move|put|swap|away|off|gone|round|square|not)\b/iu
const HAS_PICTURES = /^(?:Category|Product|HandpickedProducts|MultiBanner)/
/** "The corner things, ceramics and so on". */
const AND_SO_ON = /, [\p{L} &]+ (?:and so on|and such|and the rest|etc)(?=\W*$)/iu

/** "Move the wooden toys tile to the front", "swap tops and wooden toys". */
async function* withTilesInOrder(message: string): Asking<string | undefined> {
  // "Can the tops tile be red".
  const [, painted = ''] = ONE_TILE.exec(message) ?? []
  const colour = painted && readSentence(message.replace(painted, '')).places.find(({ kind }) => kind === 'colour')
  if (colour) {
    const name = (yield* categoryNames()).find((one) => isSame(one, painted))
    return name && `Make the “${name}” tile ${colour.value}`
  }
  const { one = '', other = '' } = SWAPS.exec(message)?.groups ?? {}
  const among = message.replace(AMONG, '')
  const { tile = '', before = '' } = (among === message ? TO_FRONT : PUT_FIRST).exec(among)?.groups ?? {}
  if (!one && !tile) return undefined
  const names = yield* categoryNames()
  const [first, second] = [one || tile, other || before].map((said) =>
    names.find((name) => isSame(name, said.replace(/^(?:the|my|our) /i, ''))),
  )
  if (one) return first && second && `Swap the “${first}” tile and the “${second}” tile`
  if (before) return first && second && `Put the “${first}” tile before the “${second}” tile`
  return first && `Put the “${first}” tile first`
}
const TILE = '(?:tile|box|square|circle|picture|category)'
const ONE_TILE = /\bthe (\p{L}+(?: (?:& |and )?\p{L}+){0,2}?) (?:tile|box|square)\b/iu
const SWAPS = new RegExp(
  `\\b(?:swap|switch|exchange) (?<one>[\\p{L} &]+?)(?: ${TILE})? (?:and|with|for) (?<other>[\\p{L} &]+?)(?: ${TILE}s?)?(?: please)?\\W*$`,
  'iu',
)
const putFirst = (tile: string) =>
  new RegExp(
    `\\b(?:move|put|bring|show|place) (?<tile>[\\p{L} &]+?)${tile} (?:first|to the (?:front|start|beginning)|(?:before|in front of) (?<before>[\\p{L} &]+?)(?: ${TILE})?)(?: please)?\\W*$`,
    'iu',
  )
const TO_FRONT = putFirst(` ${TILE}`)
/** "Put lighting first in the categories". */
const PUT_FIRST = putFirst(`(?: ${TILE})?`)
const AMONG = / (?:in|of|on|among) (?:the|my) (?:categories|tiles|boxes|squares|circles)\b/i

/** "Hide the four coloured boxes", "the dashed line can go": sections without a heading go by their looks. */
async function* withLooksNamed(message: string): Asking<string | undefined> {
  const [looks, type, name = ''] = BY_LOOKS.find(([like]) => like.test(message)) ?? []
  if (!looks || /["“”]/.test(message)) return undefined
  const isThere = (yield* sectionsShown()).some((section) => section.type === type)
  if (!isThere) return undefined
  return GOES.test(message) ? `Hide ${name}` : message.replace(looks, name)
}
const GOES =
  /\b(?:hide|remove|delete|get rid of|(?:can|could|must|should|has to) (?:go|disappear)|gone|away|take .* off)\b/i
const BY_LOOKS = [
  [
    /\b(?:the|those|these|my) (?!coloured tiles)(?:(?:\d|two|three|four|five|six|little|small|big|large) )*(?:colou?red|colou?rful|pastel) (?:boxes|tiles|squares|things|cards|fields)\b/i,
    'LayoutBlock',
    'the coloured tiles',
  ],
  [/\b(?:the|that|this) (?:little )?(?:dashed|dotted|broken|dividing) line\b/i, 'Divider', 'the thin line'],
] as const

/** "Leave out one of them, the one for lighting" after the categories, or "only ceramics and candles". */
async function* withChosenCategories(message: string, isSpokenOf: boolean): Asking<string | undefined> {
  const isChoice = isSpokenOf && ONLY_THESE.test(message)
  const isOfThese = NAMES_CATEGORY.test(message) || (isSpokenOf && ONE_OF_THEM.test(message))
  if (!(isChoice || (LEAVES_OUT.test(message) && isOfThese)) || /["“”]/.test(message)) return undefined
  const said = inWords(message)
  const names = (yield* categoryNames()).filter((name) => name.split(' & ').some((one) => said.includes(inWords(one))))
  const [name] = names
  const part = partIn(message)
  if (!name || (part && part !== 'categories')) return undefined
  if (isChoice) return names.length > 1 ? `Show only the categories ${names.join(' and ')}` : undefined
  return names.length === 1 ? `Take the category “${name}” off` : undefined
}
const ONLY_THESE =
  /\b(?:show|see|have|want|keep) (?:only|just)\b(?!.*\b(?:before|after|above|below|first|row|section)\b)/i
const LEAVES_OUT =
  /\b(?:leave out|leave .* out|take .* (?:out|off|away)|drop|skip|lose|hide|remove|delete|get rid of|without|(?:all|everything|all of them) (?:but|except)|not (?:be )?(?:show|shown|there|listed))\b/i
const NAMES_CATEGORY = /\bcategor(?:y|ies)\b/i
const ONE_OF_THEM = /\b(?:(?:one|all) of them|the one (?:for|with))\b/i

const inWords = (text: string) =>
  ` ${text
    .toLowerCase()
    .match(/[\p{L}\p{N}]+/gu)
    ?.join(' ')} `

async function* categoryNames(): Asking<string[]> {
  return recordsIn((yield* look('get_catalog')).categories).map(({ name }) => textOr(name))
}

async function* sectionsShown(): Asking<Section[]> {
  return homeSections(recordOr((yield* look('get_app_design')).design)).filter(({ visible }) => visible)
}

/** Wishes know more to do with "the categories" than with a section by its heading. */
const nameOf = (section: Section) =>
  section.type === 'CategoryGrid' ? 'the categories' : `the “${inShort(section.title)}” section`
