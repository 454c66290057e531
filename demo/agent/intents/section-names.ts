import { truncateAtWord } from '#shared/truncate-text'
import { straightenApostrophes } from '../../../src/main/assistant/gates/apostrophes'
import { getWordStems } from '../intent-matching'
import type { AgentStep, ToolResult } from '../script'
import { findPart } from '../words/sentence'
import { designOf, getHomeSections, getVisibleTexts, loadSectionSettings, type Section } from './design'
import { type IntentContext, type Reply, UnfulfilledError } from './intent'
import { getItemAtPosition, POSITION_PATTERN } from './numbers'

/** Names that merchants use for kinds of sections, with the matching section types. */
const SECTION_KINDS = [
  ['banners?', /Banner/],
  ['countdown|timer', /Countdown/],
  ['announcement', /Announcement|Marquee/],
  ['rows of categories', /^CategorySections/],
  ['categories', /^Category(?:Grid|Sections)/],
  ['products', /Product|PriceBand|CategoryCarousel/],
  ['reviews|testimonials', /Testimonials/],
  ['questions(?: and answers)?|faqs?', /FAQ/],
  ['moving text|ticker', /Marquee/],
  ['social links', /SocialMedia/],
  ['deal tiles|deals', /CategoryDeals/],
  ['trust badges|promises', /SocialProof|InfoStrip/],
  ['picture with a text', /^TextImageBlock/],
  ['coloured tiles|custom section', /^LayoutBlock/],
  ['text section', /^Text/],
  ['video', /Video/],
  ['thin line|divider', /^Divider/],
  ['spacer', /^Spacer/],
] as const
const KIND_WORDS = SECTION_KINDS.map(([words]) => words).join('|')
const PART = '(?:one|section|part|row|block)s?'

/** Captures a kind of section, such as "reviews". */
export const SECTION_KIND_CAPTURE = `(${KIND_WORDS})`
/** Captures a section by its kind, position or text: "reviews", "the third section", "the “Kind words” section". */
export const SECTION_CAPTURE = `(${KIND_WORDS}|${POSITION_PATTERN}(?= (?:${PART}|and|with)\\b)|["“][^"”]{2,60}["”](?= (?:${PART}|line)\\b))(?: ${PART})?`

/** Matches the headings of bestseller sections, such as "Most loved". */
const BESTSELLERS_PATTERN = /\b(?:best|loved|popular|favou?rites?)/i

/** A section that the merchant has named, together with all sections of the page. */
export interface NamedSection {
  section: Section
  /** The name of the section for use in a sentence: "the reviews", "“Kind words”". */
  displayName: string
  isPlural: boolean
  all: readonly Section[]
}

/**
 * Finds the section for a match of `SECTION_CAPTURE`. If there are several, prefers one for which `isMeant` returns
 * true. Throws `UnfulfilledError` if there is none.
 */
export async function* findNamedSection(
  context: IntentContext,
  said: string,
  isMeant: (section: Section) => boolean = ({ visible }) => visible,
): AsyncGenerator<AgentStep, NamedSection, ToolResult | undefined> {
  const all = getHomeSections(yield* designOf(context))
  const name = said.toLowerCase()
  const words = /^["“](.+)["”]$/.exec(said)?.[1]
  if (words) {
    const section =
      all.find(({ title }) =>
        [title, ...splitNewsItems(title)].some((one) => isSameText(truncateLine(one), truncateLine(words))),
      ) ?? (yield* sectionSaying(context, all, words))
    if (!section) throw new UnfulfilledError(missingSectionReply(`section “${words}”`))
    const isPromises = !section.title && isSectionKind(section.type, 'promises') && !/[”"] line\b/.test(context.words)
    return isPromises
      ? { section, displayName: 'the promises', isPlural: true, all }
      : { section, displayName: `“${truncateLine(section.title || words)}”`, isPlural: false, all }
  }
  if (new RegExp(`^${POSITION_PATTERN}$`).test(name)) {
    const shown = all.filter(({ visible }) => visible)
    const section = getItemAtPosition(shown, name)
    if (!section)
      throw new UnfulfilledError({ text: `Your home page has ${shown.length} sections, and no ${name} one.` })
    const displayName = getHomeSectionName(section)
    return { section, displayName, isPlural: /^the .*s$/.test(displayName), all }
  }
  const alike = all.filter(
    (section) => isSectionKind(section.type, name) || (name === 'bestsellers' && findSectionByName([section], name)),
  )
  const section = alike.find(isMeant) ?? alike[0]
  if (!section) throw new UnfulfilledError(missingSectionReply(name))
  // Most home pages have several sections with products, so the reply uses the heading of the one that was found.
  const isOneOfMany = name === 'products' && section.title && alike.length > 1
  if (isOneOfMany) return { section, displayName: `“${truncateLine(section.title)}”`, isPlural: false, all }
  return { section, displayName: `the ${name}`, isPlural: name.endsWith('s'), all }
}

/** Splits a text with several news items: "Roasted on Tuesday · Free delivery from $45". */
export const splitNewsItems = (text: string): string[] => text.split(/ [·|] /)

/** Returns the name of a section for use in a sentence: its heading, or else its kind, such as "the banner". */
export function getHomeSectionName({ type, title }: Section): string {
  const [words = 'section'] = SECTION_KINDS.find(([, types]) => types.test(type)) ?? []
  return title ? `“${truncateLine(title)}”` : `the ${NAME_BY_SECTION_TYPE[type] ?? /^[\w ]+/.exec(words)?.[0]}`
}

/** Names for sections without a heading whose type has no usual name. */
const NAME_BY_SECTION_TYPE: Readonly<Record<string, string>> = {
  BannerCarousel: 'banner',
  ImageBanner: 'picture',
  TextImageBlock: 'picture with a text',
  TextBlock: 'text',
  InfoStrip: 'strip of facts',
  SocialProof: 'promises',
  CategorySections: 'rows of categories',
  SocialMediaBlock: 'social links',
  VideoBlock: 'video',
  LayoutBlock: 'custom section',
  Spacer: 'empty space',
  Divider: 'thin line',
}

/** Finds a section by any of its texts, not only its heading. */
async function* sectionSaying(context: IntentContext, sections: readonly Section[], words: string) {
  for (const section of sections) {
    if (
      getVisibleTexts(yield* loadSectionSettings(context, section.id)).some((text) =>
        isSameText(truncateLine(text), truncateLine(words)),
      )
    )
      return section
  }
  return undefined
}

const MAX_LINE_LENGTH = 40
/** Truncates a long line at a word: "Everything here is made in small…". */
export const truncateLine = (line: string) =>
  line.length > MAX_LINE_LENGTH ? `${truncateAtWord(line, MAX_LINE_LENGTH)}…` : line

export const isSameText = (one: string, other: string) => plain(one) === plain(other)
const plain = (text: string) =>
  straightenApostrophes(text)
    .toLowerCase()
    .replace(/[?.!]$/, '')

/** Returns the first section for a name such as "reviews", or for a heading in quotes. */
export const findSectionByName = (sections: readonly Section[], name: string) =>
  sections.find(({ type, title }) =>
    /^best ?sellers?$/i.test(name)
      ? BESTSELLERS_PATTERN.test(title)
      : /^["“]/.test(name)
        ? isSameText(title, name.slice(1, -1))
        : isSectionKind(type, name.toLowerCase()) || isSectionKind(type, name.toLowerCase().replace(/y$/, 'ies')),
  )

/** Returns all sections that a merchant may mean by a name, such as "products", or "the beans" for “Fresh beans”. */
export function findSectionsByName(sections: readonly Section[], said: string): Section[] {
  const name = said.replace(/^(?:the|my|our) | section$|["“”]/gi, '')
  const kind = findPart(name) ?? name
  const stems = getWordStems(name)
  const [titled = [], alike = [], about = []] = [
    sections.filter(({ title }) => isSameText(title, name)),
    sections.filter((section) => isSectionKind(section.type, kind.toLowerCase()) || findSectionByName([section], kind)),
    sections.filter(({ title }) => stems.length > 0 && stems.every((stem) => getWordStems(title).includes(stem))),
  ]
  const found = [titled, alike, about].find(({ length }) => length > 0)
  // Tries again with the last word: "the coffee beans" are those in “Fresh beans”.
  const [lastWord = '', ...otherWords] = name.split(' ').toReversed()
  return found ?? (otherWords.length > 0 ? findSectionsByName(sections, lastWord) : [])
}

export const isSectionKind = (type: string, name: string) =>
  SECTION_KINDS.some(([words, types]) => new RegExp(`^(${words})$`).test(name) && types.test(type))

export const missingSectionReply = (name: string): Reply => ({
  text: `Your home page has no ${name}.`,
  options: ['How is my app designed right now?', 'Which sections can I add?'],
})
