import { truncateText } from '#shared/truncate-text'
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
const SECTION_NOUN_PATTERN = '(?:one|section|part|row|block)s?'

/** Captures a kind of section, such as "reviews". */
export const SECTION_KIND_CAPTURE = `(${KIND_WORDS})`
/** Captures a section by its kind, position or text: "reviews", "the third section", "the “Kind words” section". */
export const SECTION_CAPTURE = `(${KIND_WORDS}|${POSITION_PATTERN}(?= (?:${SECTION_NOUN_PATTERN}|and|with)\\b)|["“][^"”]{2,60}["”](?= (?:${SECTION_NOUN_PATTERN}|line)\\b))(?: ${SECTION_NOUN_PATTERN})?`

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
 * Finds the section for a match of `SECTION_CAPTURE`. If there are several, prefers one for which `isPreferred` returns
 * true. Throws `UnfulfilledError` if there is none.
 */
export async function* findNamedSection(
  context: IntentContext,
  sectionName: string,
  isPreferred: (section: Section) => boolean = ({ visible }) => visible,
): AsyncGenerator<AgentStep, NamedSection, ToolResult | undefined> {
  const all = getHomeSections(yield* designOf(context))
  const name = sectionName.toLowerCase()
  const quotedText = /^["“](.+)["”]$/.exec(sectionName)?.[1]
  if (quotedText) {
    const section =
      all.find(({ title }) =>
        [title, ...splitNewsItems(title)].some((one) => isSameText(truncateLine(one), truncateLine(quotedText))),
      ) ?? (yield* findSectionByText(context, all, quotedText))
    if (!section) throw new UnfulfilledError(missingSectionReply(`section “${quotedText}”`))
    const isPromises = !section.title && isSectionKind(section.type, 'promises') && !/[”"] line\b/.test(context.words)
    return isPromises
      ? { section, displayName: 'the promises', isPlural: true, all }
      : { section, displayName: `“${truncateLine(section.title || quotedText)}”`, isPlural: false, all }
  }
  if (new RegExp(`^${POSITION_PATTERN}$`).test(name)) {
    const visibleSections = all.filter(({ visible }) => visible)
    const section = getItemAtPosition(visibleSections, name)
    if (!section)
      throw new UnfulfilledError({ text: `Your home page has ${visibleSections.length} sections, and no ${name} one.` })
    const displayName = getHomeSectionName(section)
    return { section, displayName, isPlural: /^the .*s$/.test(displayName), all }
  }
  const candidates = all.filter(
    (section) => isSectionKind(section.type, name) || (name === 'bestsellers' && findSectionByName([section], name)),
  )
  const section = candidates.find(isPreferred) ?? candidates[0]
  if (!section) throw new UnfulfilledError(missingSectionReply(name))
  // Most home pages have several sections with products, so the reply uses the heading of the one that was found.
  const isOneOfMany = name === 'products' && section.title && candidates.length > 1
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
async function* findSectionByText(context: IntentContext, sections: readonly Section[], quotedText: string) {
  for (const section of sections) {
    if (
      getVisibleTexts(yield* loadSectionSettings(context, section.id)).some((text) =>
        isSameText(truncateLine(text), truncateLine(quotedText)),
      )
    )
      return section
  }
  return undefined
}

const MAX_LINE_LENGTH = 40
/**
 * Truncates a long line at a word: "Everything here is made in small…". Uses a segmenter, since Japanese has no spaces
 * between words.
 */
export function truncateLine(line: string): string {
  if (line.length <= MAX_LINE_LENGTH) return line
  const parts = [...new Intl.Segmenter(undefined, { granularity: 'word' }).segment(line)]
  const last = parts.findLast(
    ({ isWordLike, index, segment }) => isWordLike && index + segment.length <= MAX_LINE_LENGTH,
  )
  return `${last ? line.slice(0, last.index + last.segment.length) : truncateText(line, MAX_LINE_LENGTH)}…`
}

export const isSameText = (one: string, other: string) => normalizeText(one) === normalizeText(other)
const normalizeText = (text: string) =>
  straightenApostrophes(text)
    .toLowerCase()
    .replace(/[?.!]$/, '')

/** Returns the first section for a name such as "reviews", or for a heading in quotes. */
export function findSectionByName(sections: readonly Section[], name: string): Section | undefined {
  if (/^best ?sellers?$/i.test(name)) return sections.find(({ title }) => BESTSELLERS_PATTERN.test(title))
  if (/^["“]/.test(name)) return sections.find(({ title }) => isSameText(title, name.slice(1, -1)))
  const kinds = [name.toLowerCase(), name.toLowerCase().replace(/y$/, 'ies')]
  return sections.find(({ type }) => kinds.some((kind) => isSectionKind(type, kind)))
}

/** Returns all sections that a merchant may mean by a name, such as "products", or "the beans" for “Fresh beans”. */
export function findSectionsByName(sections: readonly Section[], description: string): Section[] {
  const name = description.replace(/^(?:the|my|our) | section$|["“”]/gi, '')
  const kind = findPart(name) ?? name
  const stems = getWordStems(name)
  const matches = [
    sections.filter(({ title }) => isSameText(title, name)),
    sections.filter((section) => isSectionKind(section.type, kind.toLowerCase()) || findSectionByName([section], kind)),
    sections.filter(({ title }) => stems.length > 0 && stems.every((stem) => getWordStems(title).includes(stem))),
  ].find(({ length }) => length > 0)
  if (matches) return matches
  // Tries again with the last word: "the coffee beans" are those in “Fresh beans”.
  const [lastWord = '', ...otherWords] = name.split(' ').toReversed()
  return otherWords.length > 0 ? findSectionsByName(sections, lastWord) : []
}

export const isSectionKind = (type: string, name: string) =>
  SECTION_KINDS.some(([words, types]) => new RegExp(`^(${words})$`).test(name) && types.test(type))

export const missingSectionReply = (name: string): Reply => ({
  text: `Your home page has no ${name}.`,
  options: ['How is my app designed right now?', 'Which sections can I add?'],
})
