import { own } from '#shared/records'
import { tellingWords } from '../hearing'
import { partIn, readSentence, withUsualNames } from '../learning/traits'
import { inPlainWords, isKindWord } from '../reading/certainty'
import { LIGHT_WISHES } from '../wishes'
import { PAPERS } from '../wishes/colour-names'
import { capital } from '../wishes/design'
import { inShort } from '../wishes/section-names'
import type { Reply } from '../wishes/wish'
import { type Earlier, NOT_THE_OLD, POINTS_BACK, subjectOf, TAKES_AWAY, withoutStart } from './earlier'
import { isHeard } from './other-words'

/**
 * A message with what it leaves out: "it", "there" and "the text" are those of what is spoken of, and "bigger" is said of
 * that too. Of all ways to say so the first one counts that a wish hears.
 */
export const saidInFull = (message: string, before: Earlier): string | undefined =>
  waysInFull(message, before)
    .flatMap((way) => [way, withUsualNames(way)])
    .find(isHeard)

/** All that a message may mean after what was said before it, the likeliest first. */
export function waysInFull(message: string, before: Earlier): string[] {
  if (isOffered(message) || isKindWord(message) || message.startsWith('Undo it')) return []
  const said = withoutStart(message.replace(NOT_THE_OLD, '')).replace(ON_HOME, '').replace(WOULD_HELP, '')
  // "The prices under them" after the names of the categories stand under these, and "it" is the banner after its dots.
  const names = namesOf(before).flatMap((name) =>
    OF_IT.test(said) || (IT.test(said) && MANY.test(name)) ? [name, ...wholeOf(name)] : name,
  )
  const isNews = [subjectOf(before.words), before.former].includes('announcement')
  return names.flatMap((name) => [
    ...besideIt(name, message),
    ...pointingAt(name, message, isNews),
    // What was only just hidden has nothing to be changed.
    ...(TAKES_AWAY.test(before.words) ? [] : partOf(name, said)),
    ...saidOf(name, said),
  ])
}

/** "Make it dark" is offered for the whole app. */
const isOffered = (message: string) => LIGHT_WISHES.some(({ like }) => like.includes(message))

/** "Bigger would help too". */
const WOULD_HELP =
  /(?: (?:would|might|could) (?:help|be (?:good|great|nice|better|fine)))?(?:,? (?:too|also|as well|maybe|please))*[\s.!]*$/i
/** "On the home page, under the banner". */
const ON_HOME = /^on the home ?page,? (?=\S)/i
const IT = /\bit\b/i
const MANY = /^\p{L}+s\b/u
const wholeOf = (name: string) => / (?:of|on|in|below) the (.+)$/.exec(name)?.slice(1) ?? []
const OF_IT = /\b(?:under|below|on|in) (?:it|them|those)\W*$/i

/** What wishes call that which is spoken of, the closest first: the line just written, its section, the part of the app. */
export function namesOf({ words, section, wrote, former }: Earlier): string[] {
  // What was written in no section, such as the words of the buy button, has no look of its own.
  const [heading, line] = [wrote || section, wrote].map((text) => section && text && `“${inShort(text)}”`)
  const part = subjectOf(words)
  const names = [
    section && former.endsWith('section') && `${heading} section and the ${former}`,
    line && `${line} line`,
    heading && `${heading} section`,
    part,
    // "Can it go first" after smaller prices is said of the row that was added before.
    part && OF_ALL.test(part) && former,
  ]
  return [...new Set(names.flatMap((name) => name || []))]
}

/** Whether wishes speak of nothing else than what was spoken of. */
export function staysWith(before: Earlier, wishes: readonly string[]): boolean {
  const names = namesOf(before).flatMap((name) => [partIn(`the ${name}`) ?? name, ...wholeOf(name)])
  return wishes.every((wish) =>
    readSentence(wish).places.some(({ value }) => names.some((name) => value === name || value.endsWith(` ${name}`))),
  )
}

/** "And then the reviews". */
function besideIt(name: string, message: string): string[] {
  const { symbols, places } = readSentence(message)
  return COMES_NEXT.test(symbols.join(' ')) ? [`Put the ${places[0]?.value} below the ${name}`] : []
}
const COMES_NEXT =
  /^(?:and )?(?:then|next|after that|below that|followed by) (?:(?:the|my|our) )?\{part\}$|^(?:(?:and|then|put) )*(?:(?:the|my|our) )?\{part\} (?:after|below|under) (?:it|that|them|those)(?: please)?$/

/** "Make it round", "remove the prices there". */
function pointingAt(name: string, message: string, isNews: boolean): string[] {
  const there = OF.map((of) => message.replace(THERE, ` ${of} the ${name}`))
  // "Put the reviews first and make it pink" has named what it means.
  const its = OF.map((of) => message.replace(ITS, (_, thing) => `the ${thing} ${of} the ${name}`))
  // "Those hearts" and "that announcement" are named, and "that text" is one of what was spoken of.
  const [, thing = ''] = DETERMINED.exec(message) ?? []
  const isNamed = thing.endsWith('s') ? partIn(thing) !== undefined : !OWNED.test(partIn(thing) ?? 'text')
  const it = message.replace(POINTS_BACK, (said, before) =>
    isNamed || (NEXT_CLAUSE.test(before) && partIn(before)) ? said : `${before}the ${name}`,
  )
  const item = message.replace(ONE_OF_THEM, (_, which) => `the ${which} ${own(ITEMS, name)}`)
  const kind = message.replace(isNews ? BAR_ON_TOP : ONLY_ITS_KIND, `the ${name}`)
  return [...its, ...there, kind, ...(own(ITEMS, name) ? [item] : []), it].filter((way) => way !== message)
}
const DETERMINED = /\b(?:this|that|these|those) (\p{L}+)\b/iu
/** "Its colour is boring". */
const ITS = /\b(?:its|their) (?!on\b|in\b|too\b|so\b|a\b|the\b|not\b|very\b)(\p{L}+)/iu
/** "Can the bar be blue". */
const ONLY_ITS_KIND =
  /\bthe (?:bar|strip|row|section|part|block|line|thing)\b(?! (?:at|on|of|with|about|below|above|under|in|from|that|for|where|i|people|customers|they)\b)/i
/** After an announcement it is that one, and not the header. */
const BAR_ON_TOP =
  /\bthe (?:top )?(?:bar|strip|row|line|thing)\b(?: (?:at|on) (?:the )?top\b)?(?! (?:at|on|of|with|about|below|above|under|in|from|that|for|where|i|people|customers|they)\b)/i
/** "And hide the last one" after the reviews. */
const ONE_OF_THEM = /\bthe (first|second|third|last)(?: one)?(?= (?:away|out|off|first|please)\b|[\s.!?]*$)/i
const ITEMS: Readonly<Record<string, string>> = { reviews: 'review', questions: 'question' }
const NEXT_CLAUSE = /\S(?:[,.;]| and| then) /i
const THERE = / (?:up |down |on |in )?there(?= (?:please|is|are|should|must|can)\b|[\s.!?]*$)/i
const OF = ['of', 'on', 'in', 'for', 'under', 'from', 'around'] as const

/** "The text" after an announcement is that on it. */
function partOf(name: string, said: string): string[] {
  const part =
    readSentence(said).places.find(
      ({ kind, value, said }) => kind === 'part' && (OWNED.test(value) || LARGE.test(said)),
    )?.said ?? DETAIL.exec(said)?.[0]
  const { places } = readSentence(said)
  // Prices stand beside the names of the products, and not on them. Neither has a background.
  if (part && ON_CARDS.test(name) && (part === 'background' || ON_CARDS.test(partIn(part) ?? ''))) return []
  // "Bigger letters on the product page" has said where.
  if (!part || OF_WHOLE_APP.test(name) || ASKS.test(said) || places.some(({ kind }) => kind === 'page')) return []
  // On light pages nobody could read white letters elsewhere. Others may be meant for all texts.
  if (name === 'buttons' && !PALE.test(said)) return []
  const colour = places.find(({ kind }) => kind === 'colour')
  const paper = part === 'background' && colour ? [`Make the ${name} ${colour.value}`] : []
  const [, look = ''] = LOOK_OF_TEXT.exec(said) ?? []
  const ink = own(INKS, look.toLowerCase())
  const texts = ink ? [`Make the text on the ${name} ${ink}`] : look ? [`Make the ${name} ${look}`] : []
  const owned = new RegExp(`\\b${part}\\b`, 'i')
  return [...paper, ...texts, ...OF.map((of) => said.replace(owned, () => `${part} ${of} the ${name}`))]
}
export const OWNED =
  /^(?:text|headings|icons|icons in the header|prices|product names|product pictures|corners|background|buttons|labels|colours)$/
/** "Is green a good colour" speaks of all. */
const ASKS = /^(?:is|are|what|which|why|how|does|do|\S+ or)\b/i
/** "With dark text", "bigger letters". */
const LOOK_OF_TEXT =
  /^(?:with |in |and |make )*(?:the )?(dark|light|bigger|larger|smaller) (?:texts?|letters|words|writing)\W*$/i
const INKS: Readonly<Record<string, string>> = { dark: 'black', light: 'white' }
/** They have no name of their own. */
const DETAIL = /\b(?:borders?|frame|numbers|lines?|dots)\b/i
/** One of them is the banner. */
const LARGE = /^big (?:pictures|photos|images)$/
const PALE = new RegExp(`\\b(?:${Object.keys(PAPERS).join('|')})\\b`, 'i')
const ON_CARDS = /^(?:prices|sale prices|old price|product names|product pictures|ratings on the cards)$/
const OF_WHOLE_APP = /^(?:colours|corners|background|text|font|headings|labels)$/

/** "Bigger", "to the end" and "only four" name nothing. */
function saidOf(name: string, said: string): string[] {
  const { places } = readSentence(said)
  const isOther = places.some(({ kind }) => !/^(?:colour|number)$/.test(kind)) && !BESIDE.test(said)
  const [, amount = ''] = places.length < 2 ? (HOW_MANY.exec(said) ?? []) : []
  const count = amount ? [`Show ${amount} products in the ${name}`, `Show ${amount} ${name}`] : []
  // "Nice" asks for nothing.
  if (tellingWords(said).length === 0 || isOther || SAYS_WHAT_TO_DO.test(said)) return isOther ? [] : count
  const [, words] = WITH_WORDS.exec(said) ?? []
  if (words) return [`Let the ${name} say “${words}”`]
  const [made, moved] = [`Make the ${name} ${said}`, `Move the ${name} ${said}`]
  return [...(/\b(?:high|low)er\b/i.test(said) && !HAS_HEIGHT.test(name) ? [moved, made] : [made, moved]), ...count]
}
/** "With the words last chance" after a countdown. */
const WITH_WORDS =
  /^with (?:the )?(?:words?|text|title) (?:saying )?["“]?([^"“”]{3,60}?)["”]?(?: on it| please)*[\s.!]*$/i
/** "A bit lower" makes the others no flatter. */
const HAS_HEIGHT = /^(?:banner|header|buttons?|buy button|product pictures|(?:search|tab) bar)$/
/** "Show only four", "a bit less of them". */
const HOW_MANY =
  /^(?:(?:show|have|only|just|with|max|maximum|bit|little|a|put|make it) )*(\d{1,2}|two|three|four|five|six|seven|eight|nine|ten|more(?= )|less(?= )|fewer)(?: (?:of (?:them|those|these)|products|pieces|things|items|is (?:fine|enough|ok(?:ay)?)|are (?:fine|enough)|only|max))*$/i
const SAYS_WHAT_TO_DO =
  /^(?:add|bring|can|change|could|delete|do|drop|give|hide|how|i|let|make|move|my|put|remove|show|take|the|turn|use|we|what|where|who|why|write|you)\b/i
const BESIDE = /^(?:right |just )?(?:under|below|above|over|before|after) /i

/** "Remove the prices there", where they can only go from all cards. */
export function onlyEverywhere(message: string, before: Earlier): Reply | undefined {
  const wish = message.replace(IN_ONE_PLACE, '')
  // "There" is a small word, and wishes hear past it.
  const isOfSection = /“/.test(message) ? !isHeard(message) : namesOf(before).some((name) => name.endsWith(' section'))
  if (wish === message || !isOfSection || !OF_ALL.test(partIn(wish) ?? '') || !isHeard(wish)) return undefined
  return {
    text: 'That is the same wherever it stands in your app, so I can’t change it in one place alone. Shall I do it everywhere?',
    yes: capital(inPlainWords(wish)),
    options: ['No, leave it'],
  }
}
const IN_ONE_PLACE =
  / (?:(?:up |down |on |in )?there|(?:in|on|of|from|for) (?:it|them|that one|the “[^”]+” (?:section|line)))(?= please|[\s.!?]*$)/i
const OF_ALL =
  /^(?:text|font|headings|prices|sale prices|product (?:names|pictures|cards)|.+ on the cards|discount badges|new badges)$/
