import { CATALOG } from '#theme/operations/block-types'
import { stemsIn } from '../hearing'
import { partIn, readSentence, withUsualNames } from '../learning/traits'
import { ANY_COLOUR } from '../wishes/colour-names'
import type { Section } from '../wishes/design'
import { inShort, KIND, nameOf, PLACES, sectionsCalled } from '../wishes/section-names'
import { nearlySpelled } from './spelling'

/** Who names a section has one of these before it. "The vase just arrived" speaks of none. */
const BEFORE_NAME =
  /(?:^\W*|[,.:;(?!]\s*|\b(?:the|my|our|and|or|with|to|of|from|than|over|above|below|under|before|after|behind|beside|between|hide|remove|delete|drop|move|turn|put|show|make|give|let|take|keep|swap|switch|exchange|in|call|rename|change|replace|like|want|need|have|see|first|then|out|off|up|down|where(?:'s| is)|is|can|does|section|title|heading|headline|button|line|words?|text|says?)\s+)$/i
const AFTER_NAME =
  /^ (?:(?:section|row|part|thing|bit|block|list|strip|line|picture|banner|text|heading|headline|title)s?|stuff|shel(?:f|ves))\b/i
/** Some speak of the words, and not of the section that has them. */
const OF_WORDS =
  /\b(?:call(?:ed)?|renamed?|named?|says?|said|reads?|words?|text|titles?|headings?|headlines?|typo|spell\w*|change|replace|instead|reword|written|wrong)\b/i

const TAKES_OFF = /\b(?:remove|delete|hide|take (?:out|away|off|down))\b/i
const QUOTED = /"[^"]*"|“[^”]*”/g
const isOfWords = (message: string) => OF_WORDS.test(message.replace(QUOTED, ' '))

/** A whole section is named by its heading, and by what else it says when "strip" or "part" is said of that. */
type Kind = 'section' | 'line'
const PICTURES = /^the (?:picture|photo|banner)\b/i
const OF_SECTION = /\b(?:sections?|rows?|parts?|strips?|blocks?|picture|photo|banner)\b/i

/**
 * The message with the lines of the home page marked as wishes know them: "put the “Kind words” section higher up", "remove
 * the “Ask a barista” line", "change “Kind words” to …". Merchants seldom write quotes.
 */
export function withLinesQuoted(message: string, lines: readonly string[], kind: Kind): string {
  return [...new Set(lines)]
    .toSorted((one, other) => other.length - one.length)
    .reduce((marked, line) => {
      const found = spoken(line)?.exec(marked)
      if (!found) return marked
      const [said] = found
      const before = marked.slice(0, found.index)
      const after = marked.slice(found.index + said.length)
      const isInQuotes = (before.match(/["“”]/g)?.length ?? 0) % 2 === 1
      const isNamed = /^["“']/.test(said) || BEFORE_NAME.test(before) || AFTER_NAME.test(after)
      if (!isNamed || isInQuotes) return marked
      // "Make the heading of most loved bigger" changes no words.
      if ((HEADING_OF.test(before) || HAS_HEADING.test(after)) && LOOKS.test(`${before}${after}`))
        return `${before.replace(HEADING_OF, '').replace(/\bthe $/i, '')}the heading of ${called(line, 'section')}${after.replace(HAS_HEADING, '')}`
      const where = `${WHERE_IT_STANDS.exec(before)?.[0]} ${AFTER_NAME.exec(after)?.[0]}`
      const name =
        !TAKES_OFF.test(before) && isOfWords(`${before.replace(WHERE_IT_STANDS, '')} ${after}`)
          ? `“${line}”`
          : called(line, OF_SECTION.test(where) ? 'section' : kind)
      return `${before.replace(WHERE_IT_STANDS, '')}${name}${after.replace(AFTER_NAME, '')}`
    }, message)
}

/** Which section or line a merchant speaks of by a word for what it says. */
interface Topic {
  said: string
  /** "The section with the prices". */
  about: string
  /** "The spring thing". */
  named: string
}

function topicIn(message: string): Topic | undefined {
  const [said = '', about = '', named = ''] = TOPIC.exec(message) ?? []
  // "The picture with the text" is what such a section is called, and no page is one.
  const isKnown = TOPIC_KNOWN.test(said) || ORDINAL.test(said) || isPart(said) || /\b(?:page|screen)\b/i.test(about)
  return said && !isKnown ? { said, about, named: named.trim() } : undefined
}

export const hasTopic = (message: string) => topicIn(message) !== undefined
/** "The first product row" goes by its place. */
const ORDINAL = /^the (?:first|second|third|fourth|last|next) /i
const isPart = (said: string) => /^(?:the|that|this)? ?\{part\}$/.test(readSentence(said).symbols.join(' '))
/** "The big banner" says nothing of what it shows. */
const TOPIC_KNOWN =
  /\bthe (?:(?:big|small|main|top|first|second|third|fourth|fifth|sixth|last|new|old|home|whole|real|right|wrong|only|other|same|next|lower|upper|moving|large|huge|little) )+(?:banner|picture|section|row|thing|bit|strip|stuff)\b/i

const HEADING_OF = /\b(?:the )?(?:heading|title|headline) (?:of|over|above|on) (?:the )?$/i
const HAS_HEADING = /^ (?:section )?(?:heading|title|headline)\b/i
const LOOKS = new RegExp(`\\b(?:(?:bigg|larg|small)er|${ANY_COLOUR})\\b`, 'i')

/** "The section with the prices", "the text about our workshops", "the spring thing": the one line that has such a word. */
export function withTopic(
  message: string,
  lines: readonly string[],
  kind: Kind | 'item',
  { isPart = false } = {},
): string {
  const { said, about, named } = topicIn(message) ?? { said: '', about: '', named: '' }
  const isSection = /^the (?:section|row)\b| (?:section|row)$/i.test(said)
  // "The search thing" is the search, and "the prices section" may be called “By price”.
  if (!said || (!isSection && partIn(about || named))) return message
  // A review that mentions a lamp makes no lamps section, and no photo of lamps.
  if (kind === 'item' && (named ? OF_SECTION : PICTURES).test(said)) return message
  const stems = stemsIn((about || named).replace(SAYS_NOTHING, ''))
  const found = lines.filter((line) => {
    const isSaid = (stem: string) => stemsIn(line).includes(stem)
    // "With you by Friday" makes no Black Friday strip.
    return stems.length > 0 && (isPart && !named ? stems.some(isSaid) : stems.every(isSaid))
  })
  // "Shop by price" is the section with the prices, and not "These prices end in".
  const line = found.find((one) => /\bby \p{L}+$/iu.test(one)) ?? (found.length === 1 ? found[0] : undefined)
  const isWhole = kind === 'section' || OF_SECTION.test(said)
  return line ? message.replace(said, () => called(line, isWhole ? 'section' : 'line')) : message
}

/** "The thing under the banner", "the one above the beans", "the multi banner": by its place, or as the Designer calls it. */
export function withNeighbour(written: string, sections: readonly Section[]): string {
  const message = withDesignerName(written, sections)
  const [said = '', above, beside = ''] = NEIGHBOUR.exec(message) ?? []
  const shown = sections.filter(({ visible }) => visible)
  const [other] = said ? sectionsCalled(shown, beside) : []
  const there = other && shown[shown.indexOf(other) + (above ? -1 : 1)]
  if (!there) return message
  const place = PLACES[shown.indexOf(there)]
  return there.title || place
    ? message.replace(said, () => (there.title ? called(there.title, 'section') : `the ${place} section`))
    : message
}
const NEIGHBOUR =
  /\bthe (?:one|section|thing|part|row|strip|block|bit|stuff) (?:that (?:is|stands) )?(?:right |directly )?(?:(above|over|before)|below|under|after) ((?:(?:the|my) )?[\p{L} ]+?)(?=[\s.!?]*$| (?:up|down|away|off|out|to|can|should|is)\b|,)/iu

const KIND_LABELS = [
  ...Object.entries(CATALOG).map(([kind, { label }]) => [kind, label] as const),
  // As the assistant calls them.
  ['PriceBandRows', 'Price Rows'] as const,
]

/** The Designer names sections by their kind: "Handpicked Products", "Text + Image". */
function withDesignerName(message: string, sections: readonly Section[]): string {
  for (const [kind, label] of KIND_LABELS) {
    const found = spoken(label)?.exec(message)
    const [said = ''] = found ?? []
    const before = message.slice(0, found?.index)
    // "Show all products" names no section.
    if (!/^the /i.test(said) && (!OWN_BEFORE.test(before) || /^all /i.test(said))) continue
    if (isPart(`the ${said.replace(/^the /i, '')}`)) continue
    const ofKind = sections.filter(({ type }) => type === kind)
    const section = ofKind.find(({ visible }) => visible) ?? ofKind[0]
    const title = section ? section.title : label.toLowerCase()
    const name = section && !title ? withUsualNames(nameOf(section)) : called(title, 'section')
    const after = message.slice(before.length + said.length)
    return `${before.replace(OWN_BEFORE, '')}${name}${after.replace(AFTER_NAME, '')}`
  }
  return message
}
const OWN_BEFORE = /\b(?:my|our) $/i

/** "Make the first section smaller" is clearer with its name. */
export function withNthNamed(message: string, sections: readonly Section[]): string {
  const shown = sections.filter(({ visible }) => visible)
  return message.replace(NTH_SECTION, (said, place) => {
    const title = shown.at(PLACES.indexOf(place.toLowerCase()))?.title
    return title ? called(title, 'section') : said
  })
}

/** The last one has no place of its own, and counts from the end. */
const NTH_SECTION = new RegExp(`\\bthe (${PLACES.join('|')}|last) (?:section|part|row|block)\\b`, 'i')

/** "Swap beans and deals", where one section alone is about beans. What shall come first may be goods. */
export function withWordOfTitle(message: string, titles: readonly string[]): string {
  if (!MOVES_ONE.test(message)) return message
  return (message.match(TELLING_WORD) ?? []).reduce((marked, word) => {
    const found = titles.filter((title) => stemsIn(word).some((stem) => stemsIn(title).includes(stem)))
    const [title] = found
    return title && found.length === 1 && readSentence(word).places.length === 0
      ? marked.replace(new RegExp(`(?:\\b(?:the|my) )?\\b${word}\\b(?![^“]*”)`, 'iu'), () => called(title, 'section'))
      : marked
  }, message)
}
/** "What are the dots" does not speak of “What are you after?”. */
const TELLING_WORD = /\b(?!(?:after|before|above|below|under|whats?|which|wheres?|when)\b)\p{L}{4,}/giu
/** "The beans should be above the deals" speaks of sections too, and "put candles before the lamps" of categories. */
const MOVES_ONE = new RegExp(
  `^\\W*(?:(?:please|can you|could you|and|now)\\W+)*(?:hide|remove|delete|move|swap)\\b|\\b${KIND} (?:(?:should|must|can|could|come|go|stand|be|right) )+(?:above|below|under|before|after)\\b|\\b(?:above|below|under|before|after) the ${KIND}\\b|\\b(?:put|place) (?:it|that|this|them|the ${KIND}) (?:right )?(?:above|below|under|before|after)\\b`,
  'i',
)

const SAYS_NOTHING = /\b(?:about|ugly|stupid|silly|boring|annoying|old)\b/gi

/** "Hide the lamps section" where nothing speaks of lamps: it is named, so that no other one goes in its place. */
export function withUnknownTopic(message: string): string {
  const { said, about, named } = topicIn(message) ?? { said: '', about: '', named: '' }
  if (about && LINE_ABOUT.test(said) && TAKES_OFF.test(message))
    return message.replace(said, () => called(about, 'line'))
  // "The instagramm section" is there.
  const isThing =
    named !== '' &&
    !isPart(nearlySpelled(said)) &&
    readSentence(named).symbols.some((symbol) => !symbol.startsWith('{'))
  return isThing && / (?:section|row|strip)$/i.test(said) && CHANGES_ONE.test(message) && !/\bsale\b/i.test(named)
    ? message.replace(said, () => called(named, 'section'))
    : message
}
const LINE_ABOUT = /^(?:the|that|this) (?:line|text|bit) about /i
const CHANGES_ONE = /\b(?:hide|remove|delete|get rid of|move|put)\b/i

const called = (line: string, kind: Kind) => `the “${inShort(line)}” ${kind}`

const TOPIC =
  /\b(?:(?:the|that|this) (?:section|part|row|text|thing|bit|line|strip|questions?|promise|picture|photo|banner) (?:with|about|on|of|that says|saying)|(?:everything|anything) (?:about|that has to do with|to do with)) (?:the |my |our )?(?:(?:text|words|line) (?:about|with|on|that says) (?:the |my |our )?)?(\p{L}{4,}(?:-\p{L}+)?(?: (?!\p{L}+er\b)\p{L}{4,})?)|\bthe ((?:\p{L}+ ){1,2}?)(?:section|row|part|thing|bit|strip|stuff|banner)\b/iu

/** "The photo with “Better coffee, same kitchen”" is that section. */
const WHERE_IT_STANDS =
  /\b(?:the|that|my|our) (?:(?:\p{L}+ )?(?:section|row|part|thing|bit|strip|line|picture|photo|banner|text) (?:with|called|named|that says|about|saying|where it says) (?:the )?)?$/iu

const MOST_WORDS = 10

/** Finds a line as people write it: without its article and its commas. One word alone needs quotes. */
function spoken(line: string): RegExp | undefined {
  const words = line.replace(/^(?:an?|the) (?=\S+ \S)/i, '').match(/[\p{L}\p{N}]+/gu) ?? []
  if (words.length === 0 || words.length > MOST_WORDS) return undefined
  const said = `(?:(?:an?|the) )?${words.join('[^\\p{L}\\p{N}]{1,3}(?:and )?')}`
  const inQuotes = `["“']${said}[?.!]?["”']`
  return new RegExp(
    words.length === 1 ? inQuotes : `${inQuotes}|(?<![\\p{L}\\p{N}])${said}(?![\\p{L}\\p{N}])[?]?`,
    'iu',
  )
}

/** "The ribbon" and, when it shall go, "the bar at the top": by their looks. */
export function withNamesForLooks(message: string): string {
  if (/["“”]/.test(message)) return message
  const named = message.replace(STRIP, '$1 announcement')
  return GOES.test(named) ? named.replace(BAR_ABOVE, '$1 announcement').replace(COLOURED, '$1 ') : named
}

const ITS = '\\b(the|that|this|my|our)'
const COLOUR_FIRST = `(?: (?:(?:dark|light|pale|bright|ugly|little|thin) )*${ANY_COLOUR})`
const ON_TOP = '(?: (?:at the (?:very )?top|on top|up there|(?:under|below) the (?:header|logo)))'
/** "The strip with the icons" and "the strip at the bottom" are others. */
const STRIP = new RegExp(
  `${ITS}(?: top)? (?:stripe?|ribbon)\\b${ON_TOP}?(?! (?:with|of|at|in|under|below|about|that|saying|where)\\b)`,
  'gi',
)
/** Else the bar at the top is the header, which no app is without. The line under that is its border. */
const BAR_ABOVE = new RegExp(`${ITS} (?:bar|band|line(?! (?:under|below) the header))${ON_TOP}`, 'gi')
const COLOURED = new RegExp(`${ITS}${COLOUR_FIRST} (?=(?:banner|announcement|countdown|timer|pop-?up)\\b)`, 'gi')
const GOES =
  /\b(?:hide|remove|delete|get rid of|lose|drop|(?:take|put|turn|switch)\b.* (?:off|away|out|down)|(?:can|must|should|has to|needs to) (?:go|disappear)|gone)\b/i
