import { getOwn, type JsonRecord, listOrEmpty, numberOr, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { themeMode } from '#theme/looks/rules/colors'
import { mixHex } from '#theme/looks/writer'
import {
  ANY_COLOUR_CAPTURE,
  BACKGROUND_COLOURS,
  findVisibleShade,
  formatColourName,
  getHexCode,
  getTextColour,
} from './colour-names'
import { capitalize, designOf, loadSectionSettings, type Section } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'
import { COUNT_PATTERN, parseCount } from './numbers'
import { findNamedSection, type NamedSection, SECTION_CAPTURE, truncateLine } from './section-names'
import { getNextSize } from './sizes'
import { HEADINGS } from './words'

/** Section types with a single line of text, which can have a strong colour. */
const SINGLE_LINE_TYPES = /^(?:AnnouncementBar|MarqueeText|CountdownTimer)$/
/** The default and maximum number of products in a row. */
const DEFAULT_PRODUCTS = 10
const MAX_PRODUCTS = 20
/** Captures the name of a section: "the “Kind words” section". */
const SECTION_NAME_CAPTURE = '(["“][^"”]{2,60}["”]) section'
const NAMED_OR_KIND = '(["“][^"”]{2,60}["”](?= section)|announcement|countdown|reviews|questions|promises)(?: section)?'
const COLOUR_WORDS = 'background|colou?r|section|behind'
/** Matches the heading of a single section. "The headings" are those of all sections. */
const SINGLE_HEADING_PATTERN = /^.*\b(?:heading|title|headline|name) (?:of|on|in|over|above|from)\b/i

/** Intents for a single section of the home page, usually the one that was just changed. */
export const oneSectionIntents: Intent[] = [
  {
    examples: ['Make the “Kind words” section beige', 'Make the reviews pink', 'A red countdown'],
    requiredPatterns: [ANY_COLOUR_CAPTURE, NAMED_OR_KIND],
    beside: COLOUR_WORDS,
    fulfil: changeSectionColour,
  },
  {
    examples: ['Make the text of the “Kind words” section white', 'White letters on the countdown'],
    requiredPatterns: [ANY_COLOUR_CAPTURE, '(?:text|words|letters) (?:of|on|in)', NAMED_OR_KIND],
    beside: 'colou?r',
    fulfil: changeTextColour,
  },
  {
    examples: ['Make the “Kind words” section lighter', 'Make the announcement darker'],
    requiredPatterns: ['(lighter|paler)|darker|stronger', NAMED_OR_KIND],
    beside: COLOUR_WORDS,
    async *fulfil(context) {
      const [lighter, sectionName = ''] = context.captures
      const target = yield* findNamedSection(context, sectionName)
      const { background } = recordOrEmpty((yield* designOf(context)).colors)
      const { backgroundColor, sectionStyle } = yield* loadSectionSettings(context, target.section.id)
      const candidates = [backgroundColor, recordOrEmpty(recordOrEmpty(sectionStyle).background).color, background]
      // Skips "transparent", which text sections may have as their background.
      const colour = candidates.map(stringOrEmpty).find((one) => one.startsWith('#')) ?? '#ffffff'
      yield* setSectionColour(context, target, mixHex(colour, lighter ? '#ffffff' : '#000000', lighter ? 0.5 : 0.1))
      return createColourReply(target, lighter ? 'lighter' : 'darker')
    },
  },
  {
    examples: [
      'Make the heading of the “Kind words” section bigger',
      'Make the heading of the “Kind words” section green',
      'Remove the heading of the reviews',
    ],
    requiredPatterns: [
      `big(?:ger)?|larger?|(small(?:er)?)|(remove|hide|delete)|${ANY_COLOUR_CAPTURE}`,
      SINGLE_HEADING_PATTERN,
      SECTION_CAPTURE,
    ],
    fulfil: changeHeading,
  },
  {
    examples: ['Make the “Kind words” section bold'],
    requiredPatterns: ['bold(?:er)?', SECTION_NAME_CAPTURE],
    beside: 'text|words|letters',
    fulfil: makeTextBold,
  },
  {
    examples: ['Centre the “Kind words” section', 'Centre the announcement', 'Align the “Kind words” section left'],
    requiredPatterns: ['(cent(?:re|er)(?:ed|d)?)|align(?:ed)?(?=.* (?:left|right))', SECTION_CAPTURE],
    beside: 'text|words|letters|line|left|right|align(?:ed)?',
    fulfil: alignText,
  },
  {
    examples: [
      'Show four products in the “Most loved” section',
      'Show more products in the bestsellers section',
      'Show fewer products in the products section',
    ],
    // Ignores numbers in quoted headings.
    requiredPatterns: [
      `(?<!["“][^"”]*)(?:(${COUNT_PATTERN})|(fewer|less)|more)(?: (?:products|things|items))?`,
      `${SECTION_NAME_CAPTURE}|(products|bestsellers) section`,
    ],
    beside: 'shows?|only|products',
    fulfil: changeProductCount,
  },
  {
    examples: ['Turn the row of products into a grid', 'Turn my categories into a carousel'],
    requiredPatterns: [SECTION_CAPTURE, '(?:in |into |as )?a (?:(grid)|row to swipe|carousel)'],
    beside: 'show|turn|change|row of',
    fulfil: changeProductLayout,
  },
]

/** Returns the heading of a section in quotes, such as "“Just arrived”", or its usual name if it has no heading. */
const getQuotedHeading = ({ title }: Section, called: string) =>
  title ? `“${truncateLine(title)}”` : capitalize(called)

const createColourReply = ({ displayName, isPlural }: NamedSection, how: string) => ({
  text: `${capitalize(displayName)} ${isPlural ? 'are' : 'is'} ${how} now.`,
  updated: `Colour of ${displayName}`,
})

async function* changeProductCount(context: IntentContext): Fulfilment {
  const [count, isFewer, ...names] = context.captures
  const { section, displayName } = yield* findNamedSection(context, names.find(Boolean) ?? '')
  const name = getQuotedHeading(section, displayName)
  const { productIds, limit, columns, rows } = yield* loadSectionSettings(context, section.id)
  const pickedIds = listOrEmpty(productIds)
  const perRow = numberOr(columns, 2)
  const isGrid = section.type === 'ProductGrid' && pickedIds.length === 0
  const currentCount = pickedIds.length || (isGrid ? perRow * numberOr(rows, 2) : numberOr(limit, DEFAULT_PRODUCTS))
  const changedCount = isFewer ? Math.max(currentCount - 2, 2) : Math.min(currentCount + 4, MAX_PRODUCTS)
  const newCount = count ? parseCount(count) : changedCount
  const isAutomatic = section.type === 'HandpickedProducts' && pickedIds.length === 0
  if (isAutomatic || (pickedIds.length > 0 && newCount > pickedIds.length))
    return {
      text: `${name} shows ${isAutomatic ? 'what sells best, and how much of it' : 'the products that were picked for it'}. You pick others in the Designer: press that section on the phone there.`,
      options: ['Open Designer'],
    }
  const newRows = Math.ceil(newCount / perRow)
  let data: JsonRecord = { limit: newCount }
  if (isGrid) data = { rows: newRows }
  else if (pickedIds.length > 0) data = { productIds: pickedIds.slice(0, newCount) }
  yield* context.callTool('update_block', { blockId: section.id, data })
  const shownCount = isGrid ? newRows * perRow : newCount
  const shows = `${name} shows ${shownCount} ${shownCount === 1 ? 'product' : 'products'}`
  return { text: `${shows} now.`, unchanged: `${shows} already.`, updated: `Products in ${name}` }
}

/**
 * Turns a carousel into a grid, or the other way round. They are different section types, so a new section takes over
 * the heading and the products.
 */
async function* changeProductLayout(context: IntentContext): Fulfilment {
  const [sectionName = '', isGrid] = context.captures
  const [fromType, toType] = isGrid ? ['ProductCarousel', 'ProductGrid'] : ['ProductGrid', 'ProductCarousel']
  const { section, displayName } = yield* findNamedSection(
    context,
    sectionName,
    ({ type, visible }) => visible && type === fromType,
  )
  const name = getQuotedHeading(section, displayName)
  const { displayMode, title, productIds, columns, rows, limit } = yield* loadSectionSettings(context, section.id)
  const how = isGrid ? 'a grid' : 'a row to swipe'
  const reply = {
    text: `${name} is ${how} now.`,
    unchanged: `${name} is ${how} already.`,
    updated: `${name} as ${how}`,
  }
  if (section.type === 'CategoryGrid') {
    const mode = isGrid ? 'grid' : 'carousel'
    if (displayMode === mode) return { text: reply.unchanged, isAlreadyDone: true }
    yield* context.callTool('update_block', { blockId: section.id, data: { displayMode: mode } })
    return reply
  }
  if (section.type === toType || (!isGrid && /Carousel$/.test(section.type)))
    return { text: reply.unchanged, isAlreadyDone: true }
  if (!/^(?:Product(?:Grid|Carousel)|CustomProductGrid|HandpickedProducts)$/.test(section.type))
    return { text: `${name} can’t become ${how}. Products and your categories can.` }
  const data = isGrid
    ? { columns: 2, rows: Math.ceil(numberOr(limit, DEFAULT_PRODUCTS) / 2) }
    : { limit: Math.min(numberOr(columns, 2) * numberOr(rows, DEFAULT_PRODUCTS), MAX_PRODUCTS) }
  yield* context.callTool('add_block', {
    type: toType,
    afterBlockId: section.id,
    data: { ...data, title, productIds: listOrEmpty(productIds) },
  })
  yield* context.callTool('remove_block', { blockId: section.id })
  return reply
}

/** Changes the heading of one section, without affecting the others. */
async function* changeHeading(context: IntentContext): Fulfilment {
  const [isSmaller, isRemoved, colour, sectionName = ''] = context.captures
  const { section, displayName } = yield* findNamedSection(context, sectionName)
  if (!section.title || section.titleKey === 'text') return { text: `${capitalize(displayName)} has no heading.` }
  const name = `“${truncateLine(section.title)}”`
  if (isRemoved) {
    yield* context.callTool('update_block', { blockId: section.id, data: { [section.titleKey]: '' } })
    return { text: `${name} is gone. What stood below it stays.`, updated: 'One heading fewer' }
  }
  const { colors, typography } = yield* designOf(context)
  const currentStyle = recordOrEmpty(
    recordOrEmpty((yield* loadSectionSettings(context, section.id)).sectionStyle).titleStyle,
  )
  const defaultSize = recordOrEmpty(recordOrEmpty(recordOrEmpty(typography).roles).heading).size
  const change = colour ? formatColourName(colour) : isSmaller ? 'smaller' : 'larger'
  const titleStyle: JsonRecord = colour
    ? { color: findVisibleShade(stringOrEmpty(recordOrEmpty(colors).background) || '#ffffff', colour) }
    : { fontSize: getNextSize(currentStyle.fontSize ?? defaultSize, HEADINGS, Boolean(isSmaller)) }
  if (Object.values(titleStyle).includes(undefined))
    return { text: colour ? getUnreadableMessage(colour) : `The heading ${name} can’t get any ${change}.` }
  const style = { titleStyle: { ...currentStyle, ...titleStyle } }
  yield* context.callTool('set_section_style', { blockId: section.id, style })
  return {
    text: `The heading ${name} is ${change} now, and the others stay as they are.`,
    unchanged: `The heading ${name} is ${change} already.`,
    updated: `Heading ${name}`,
  }
}

const getUnreadableMessage = (colour: string) =>
  `Nobody could read ${formatColourName(colour)} words there, so nothing was changed.`

/** Aligns the text of a section. In most section types, only the heading can be aligned. */
async function* alignText(context: IntentContext): Fulfilment {
  const [isCentred, sectionName = ''] = context.captures
  const { section } = yield* findNamedSection(context, sectionName)
  const alignment = isCentred ? 'center' : /\bright\b/i.test(context.words) ? 'right' : 'left'
  const name = `“${truncateLine(section.title) || sectionName.replace(/["“”]/g, '')}”`
  const stands = `${name} stands ${isCentred ? 'in the middle' : `on the ${alignment}`}`
  const hasOwnSetting = /^(?:TextBlock|AnnouncementBar)$/.test(section.type)
  if (hasOwnSetting && ((yield* loadSectionSettings(context, section.id)).align ?? 'center') === alignment)
    return { text: `${stands} already.` }
  if (hasOwnSetting) yield* context.callTool('update_block', { blockId: section.id, data: { align: alignment } })
  else if (section.title) {
    const { sectionStyle } = yield* loadSectionSettings(context, section.id)
    const titleStyle = { ...recordOrEmpty(recordOrEmpty(sectionStyle).titleStyle), textAlign: alignment }
    yield* context.callTool('set_section_style', { blockId: section.id, style: { titleStyle } })
  } else return { text: 'What stands in that section keeps its place.' }
  return { text: `${stands} now.`, unchanged: `${stands} already.`, updated: `Place of ${name}` }
}

/** Makes a text section bold. Only headings can be bold, so a single line is turned into the heading. */
async function* makeTextBold(context: IntentContext): Fulfilment {
  const { section, displayName } = yield* findNamedSection(context, context.captures[0] ?? '')
  const { heading, paragraphs, bodyFontSize } = yield* loadSectionSettings(context, section.id)
  const [line = '', ...others] = listOrEmpty(paragraphs).map(stringOrEmpty)
  if (section.type !== 'TextBlock' || others.length > 0)
    return {
      text: `The words in ${displayName} are as bold as all texts of your app.`,
      options: ['Make the text bold'],
    }
  const asHeading = heading ? {} : { heading: line, paragraphs: [], headingFontSize: numberOr(bodyFontSize, 16) }
  yield* context.callTool('update_block', { blockId: section.id, data: { ...asHeading, headingFontWeight: '700' } })
  return { text: `${capitalize(displayName)} is bold now.`, updated: `${capitalize(displayName)} in bold` }
}

async function* changeTextColour(context: IntentContext): Fulfilment {
  const [colour = '', sectionName = ''] = context.captures
  const { section, displayName } = yield* findNamedSection(context, sectionName)
  if (!SINGLE_LINE_TYPES.test(section.type))
    return {
      text: `The words in ${displayName} have the colour that all texts of your app have.`,
      options: [`Make the text ${colour}`],
    }
  const { backgroundColor } = yield* loadSectionSettings(context, section.id)
  const { primary } = recordOrEmpty((yield* designOf(context)).colors)
  const textColor = findVisibleShade(stringOrEmpty(backgroundColor) || stringOrEmpty(primary) || '#ffffff', colour, 4.5)
  if (!textColor) return { text: getUnreadableMessage(colour) }
  yield* context.callTool('update_block', { blockId: section.id, data: { textColor } })
  return {
    text: `The words in ${displayName} are ${formatColourName(colour)} now.`,
    updated: `Words in ${displayName}`,
  }
}

async function* changeSectionColour(context: IntentContext): Fulfilment {
  const [colour = '', sectionName = ''] = context.captures
  const target = yield* findNamedSection(context, sectionName)
  const lightColour = getOwn(BACKGROUND_COLOURS, colour.toLowerCase())
  const { background } = recordOrEmpty((yield* designOf(context)).colors)
  const pageColour = stringOrEmpty(background) || '#ffffff'
  // Uses a soft tint behind longer texts, to keep them readable.
  const hasFullColour = SINGLE_LINE_TYPES.test(target.section.type) || (lightColour && themeMode(pageColour) !== 'dark')
  yield* setSectionColour(
    context,
    target,
    mixHex(pageColour, lightColour ?? getHexCode(colour), hasFullColour ? 1 : 0.15),
  )
  return createColourReply(target, formatColourName(colour))
}

/** Changes the background colour of a section. Some types have settings for their own background and text colours. */
async function* setSectionColour({ callTool }: IntentContext, { section: { id, type } }: NamedSection, colour: string) {
  const hasOwn = SINGLE_LINE_TYPES.test(type) || type === 'Testimonials'
  if (hasOwn)
    yield* callTool('update_block', {
      blockId: id,
      data: { backgroundColor: colour, textColor: getTextColour(colour) },
    })
  else yield* callTool('set_background', { scope: { blockId: id }, background: { type: 'color', color: colour } })
}
