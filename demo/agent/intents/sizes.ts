import { clamp } from '#shared/designer/values'
import { getOwn, type JsonRecord, numberOr, recordOrEmpty } from '#shared/records'
import { capitalize, designOf, findSectionByType, loadSectionSettings } from './design'
import type { Fulfilment, Intent, IntentContext, Reply, ToolCallTuple } from './intent'
import { findNamedSection, missingSectionReply } from './section-names'
import { resizeBanner } from './sections'

const SMALLER = '(?:small|flatt|slimm|low|thinn)er'
const BIGGER = '(?:bigg|larg|tall|(?<!\\b(?:put|move) .*)high)er|easier to tap|stand out'
const SMALLER_OR_BIGGER = `(${SMALLER})|${BIGGER}`

/** The default value and the limits of a size, in points. */
interface SizeRange {
  usual: number
  least: number
  most: number
}
type SizeRanges = Readonly<Record<string, SizeRange>>

/** A part of the app with adjustable sizes, and functions that read and save them. */
interface ResizablePart {
  replySubject: string
  larger?: string
  smaller?: string
  sizes: SizeRanges
  getSettings(design: JsonRecord): unknown
  getSaveCall(size: JsonRecord, settings: JsonRecord): ToolCallTuple
}

const createProductPageCall = (patch: JsonRecord): ToolCallTuple => [
  'set_product_page',
  { target: 'productDetails', patch },
]
const getProductPageSettings = ({ productPage: page }: JsonRecord) => recordOrEmpty(recordOrEmpty(page).productDetails)
const getCardSettings = ({ cardLook }: JsonRecord) => recordOrEmpty(recordOrEmpty(cardLook).cards)

const RESIZABLE_PARTS: Readonly<Record<string, ResizablePart>> = {
  buttons: {
    replySubject: 'Your buttons are',
    larger: 'taller, with larger words',
    smaller: 'flatter, with smaller words',
    sizes: { height: { usual: 48, least: 38, most: 64 }, fontSize: { usual: 15, least: 12, most: 20 } },
    getSettings: ({ screenLook }) => recordOrEmpty(recordOrEmpty(screenLook).buttons).primary,
    getSaveCall: (size) => ['set_buttons', { patch: { primary: size, secondary: size } }],
  },
  'buy button': {
    replySubject: 'The buy button on the product page is',
    larger: 'taller, with larger words',
    smaller: 'flatter, with smaller words',
    sizes: { height: { usual: 50, least: 42, most: 64 }, fontSize: { usual: 15, least: 13, most: 20 } },
    getSettings: (design) => recordOrEmpty(getProductPageSettings(design).buyBar).button,
    getSaveCall: (button) => createProductPageCall({ buyBar: { button } }),
  },
  'quantity selector': {
    replySubject: 'The buttons for the quantity are',
    sizes: { size: { usual: 38, least: 28, most: 56 } },
    getSettings: (design) => getProductPageSettings(design).quantity,
    getSaveCall: (quantity) => createProductPageCall({ quantity }),
  },
  'pictures on the product page': {
    replySubject: 'The pictures on the product page are',
    sizes: { height: { usual: 320, least: 200, most: 560 } },
    getSettings: (design) => getProductPageSettings(design).images,
    getSaveCall: (size) => createProductPageCall({ images: { ...size, aspectRatio: null } }),
  },
  'product pictures': {
    replySubject: 'Product pictures are',
    larger: 'taller and fill their cards',
    smaller: 'flatter, so more products fit on a screen',
    // The height in percent of the width.
    sizes: { height: { usual: 100, least: 66, most: 144 } },
    getSettings: (design) => ({ height: 100 / Number(getCardSettings(design).aspectRatio) }),
    getSaveCall: ({ height }) => [
      'set_cards',
      { patch: { aspectRatio: Number((100 / Number(height)).toFixed(2)), imageFit: 'cover' } },
    ],
  },
  'plus on the cards': {
    replySubject: 'The plus on the cards is',
    sizes: { size: { usual: 34, least: 22, most: 48 } },
    getSettings: (design) => getCardSettings(design).addButton,
    getSaveCall: (addButton) => ['set_card_look', { patch: { addButton } }],
  },
  'hearts on the cards': {
    replySubject: 'The hearts are',
    sizes: { size: { usual: 32, least: 24, most: 44 } },
    getSettings: (design) => getCardSettings(design).wishlist,
    getSaveCall: (wishlist) => ['set_card_look', { patch: { wishlist } }],
  },
  'tab bar': {
    replySubject: 'The words on your tabs are',
    sizes: { labelSize: { usual: 10.5, least: 8, most: 14 } },
    getSettings: ({ screenLook }) => recordOrEmpty(screenLook).tabBarSurface,
    getSaveCall: (patch) => ['set_tab_bar', { patch }],
  },
  'icons in the header': {
    replySubject: 'The icons at the top are',
    sizes: { iconSize: { usual: 40, least: 32, most: 52 } },
    getSettings: ({ bars }) => recordOrEmpty(bars).header,
    getSaveCall: (header) => ['set_header_search', { header }],
  },
  header: {
    replySubject: 'The top bar is',
    larger: 'taller, with more room for your logo',
    smaller: 'slimmer, so shoppers see more of your products',
    sizes: { height: { usual: 56, least: 46, most: 80 } },
    getSettings: ({ bars }) => recordOrEmpty(bars).header,
    getSaveCall: (header) => ['set_header_search', { header }],
  },
  'search bar': {
    replySubject: 'The search bar is',
    larger: 'taller, so nobody misses it',
    smaller: 'flatter, so your products begin higher up',
    sizes: { height: { usual: 48, least: 38, most: 60 } },
    getSettings: ({ bars }) => recordOrEmpty(bars).search,
    getSaveCall: (search) => ['set_header_search', { search }],
  },
  logo: {
    replySubject: 'Your logo is',
    sizes: { logoHeight: { usual: 50, least: 20, most: 56 } },
    getSettings: ({ home }) => recordOrEmpty(home).header,
    getSaveCall: ({ logoHeight }, { logoHeight: height = 50, logoWidth: width = 200 }) => {
      const logoWidth = Math.round((Number(width) * Number(logoHeight)) / Number(height))
      return ['update_screen', { screen: 'home', settings: { header: { logoHeight, logoWidth } } }]
    },
  },
}

/** Replies for parts with a fixed size, which offer something else. */
const FIXED_SIZE_REPLIES: Readonly<Record<string, Reply>> = {
  'icons in the tab bar': {
    text: 'The icons in the bar at the bottom have one size on every phone. The words below them can change.',
    options: ['Make the tab bar bigger', 'Make the tab bar smaller', 'Show only icons in the bottom bar'],
  },
  'checkout button': {
    text: 'Its size always stays as it is. Another colour makes it stand out:',
    options: ['Make the checkout button orange', 'Make the checkout button green'],
  },
  'product cards': {
    text: 'The cards share the width of the phone: the fewer there are in a row, the bigger they are.',
    options: ['Two products in a row', 'Three products in a row', 'Bigger product pictures'],
  },
  countdown: { text: 'The countdown always keeps its size.', options: ['Move the countdown to the top'] },
  reviews: { text: 'The reviews always keep their size.', options: ['Move the reviews to the top'] },
}

const CATEGORY_NAME_SIZES = { titleFontSize: { usual: 12, least: 10, most: 15 } }
/** The adjustable sizes in each type of section. */
const SIZES_BY_SECTION_TYPE: Readonly<Record<string, SizeRanges>> = {
  CategoryGrid: CATEGORY_NAME_SIZES,
  AnnouncementBar: { fontSize: { usual: 13, least: 10, most: 20 } },
  FAQBlock: {
    questionFontSize: { usual: 15, least: 12, most: 20 },
    answerFontSize: { usual: 13.5, least: 11, most: 18 },
  },
  SocialProof: {
    titleFontSize: { usual: 14, least: 11, most: 20 },
    subtitleFontSize: { usual: 12, least: 10, most: 17 },
  },
  TextBlock: {
    bodyFontSize: { usual: 14, least: 11, most: 22 },
    headingFontSize: { usual: 20, least: 15, most: 32 },
  },
  // Promises of one line each, next to their icons.
  InfoStrip: { textSize: { usual: 12, least: 10, most: 17 }, iconSize: { usual: 22, least: 18, most: 34 } },
}
const SECTION_TYPES_BY_NAME: Readonly<Record<string, readonly string[]>> = {
  'names of the categories': ['CategoryGrid'],
  categories: ['CategoryGrid'],
  announcement: ['AnnouncementBar'],
  questions: ['FAQBlock'],
  promises: ['SocialProof', 'InfoStrip'],
}

const createNameCapture = (table: Readonly<Record<string, unknown>>) => `(${Object.keys(table).join('|')})`

/** Intents that make parts of the app larger or smaller. */
export const sizeIntents: Intent[] = [
  {
    examples: [
      'Bigger buttons',
      'Slimmer header',
      'Bigger product pictures',
      'Smaller product pictures',
      'Make my logo bigger',
      'Make the search bar stand out',
      'Make the tab bar smaller',
      'Bigger pictures on the product page',
      'Make the hearts on the cards bigger',
    ],
    requiredPatterns: [SMALLER_OR_BIGGER, createNameCapture(RESIZABLE_PARTS)],
    async *fulfil(context) {
      const [isSmaller, name = ''] = context.captures
      const {
        replySubject,
        larger = 'larger now',
        smaller = 'smaller now',
        sizes,
        getSettings,
        getSaveCall,
      } = getOwn(RESIZABLE_PARTS, name.toLowerCase()) ?? (RESIZABLE_PARTS.logo as ResizablePart)
      const settings = recordOrEmpty(getSettings(yield* designOf(context)))
      const size = getNextSizes(settings, sizes, Boolean(isSmaller))
      if (!size) return { text: `${replySubject} as ${isSmaller ? 'small' : 'large'} as can be.` }
      yield* context.callTool(...getSaveCall(size, settings))
      return { text: `${replySubject} ${isSmaller ? smaller : larger}.`, updated: `Size of the ${name.toLowerCase()}` }
    },
  },
  {
    examples: ['Make the icons in the tab bar bigger', 'Make the countdown bigger', 'Smaller product cards'],
    requiredPatterns: [SMALLER_OR_BIGGER, createNameCapture(FIXED_SIZE_REPLIES)],
    answer: (_, name = '') => getOwn(FIXED_SIZE_REPLIES, name.toLowerCase()) ?? { text: 'It always keeps its size.' },
  },
  {
    examples: [
      'Make the categories bigger',
      'Make the announcement smaller',
      'Make the names of the categories bigger',
    ],
    requiredPatterns: [SMALLER_OR_BIGGER, createNameCapture(SECTION_TYPES_BY_NAME)],
    fulfil: resizeSection,
  },
  {
    examples: ['Make the “Kind words” section bigger'],
    requiredPatterns: [SMALLER_OR_BIGGER, /(["“][^"”]{2,60}["”]) (?:section|line)/i],
    beside: 'text|words|letters|pictures',
    fulfil: resizeNamedSection,
  },
]

async function* resizeSection(context: IntentContext): Fulfilment {
  const [isSmaller, name = ''] = context.captures.map((said) => said.toLowerCase())
  const replySubject = name.startsWith('names') ? 'The names of your categories' : `Your ${name}`
  const verb = name.endsWith('s') ? 'are' : 'is'
  for (const type of getOwn(SECTION_TYPES_BY_NAME, name) ?? []) {
    const section = yield* findSectionByType(context, type)
    if (!section) continue
    const settings = yield* loadSectionSettings(context, section.id)
    const data = name.startsWith('names')
      ? getNextSizes(settings, CATEGORY_NAME_SIZES, Boolean(isSmaller))
      : getResizedSettings(settings, type, Boolean(isSmaller))
    if (!data) return { text: `${replySubject} ${verb} as ${isSmaller ? 'small' : 'large'} as can be.` }
    yield* context.callTool('update_block', { blockId: section.id, data })
    return { text: `${replySubject} ${verb} ${isSmaller ? 'smaller' : 'larger'} now.`, updated: `Size of the ${name}` }
  }
  return missingSectionReply(name.replace('names of the ', ''))
}

const ROW_TYPE_PATTERN = /^(?:Product|Category)Carousel$/
const GRID_TYPE_PATTERN = /^(?:HandpickedProducts|ProductGrid)$/

async function* resizeNamedSection(context: IntentContext): Fulfilment {
  const [isSmaller, quotedText = ''] = context.captures
  const { section, displayName } = yield* findNamedSection(context, quotedText)
  if (ROW_TYPE_PATTERN.test(section.type) || GRID_TYPE_PATTERN.test(section.type)) {
    const how = isSmaller ? 'smaller' : 'larger'
    const data = ROW_TYPE_PATTERN.test(section.type)
      ? { visibleCards: isSmaller ? 3.2 : 1.6 }
      : { columns: isSmaller ? 3 : 1 }
    yield* context.callTool('update_block', { blockId: section.id, data })
    return {
      text: `The products in ${displayName} are ${how} now, and ${isSmaller ? 'more' : 'fewer'} of them stand side by side.`,
      unchanged: `The products in ${displayName} are as ${isSmaller ? 'small' : 'large'} as they should be.`,
      updated: `Size of ${displayName}`,
    }
  }
  if (section.type === 'ImageBanner') return yield* resizeBanner(context, section, isSmaller ? -1 : 1, displayName)
  if (!getOwn(SIZES_BY_SECTION_TYPE, section.type)) {
    return {
      text: `What in ${displayName} shall be ${isSmaller ? 'smaller' : 'bigger'}? It holds for the whole app.`,
      options: isSmaller ? ['Smaller product pictures', 'Smaller text'] : ['Bigger product pictures', 'Bigger text'],
    }
  }
  const data = getResizedSettings(yield* loadSectionSettings(context, section.id), section.type, Boolean(isSmaller))
  if (!data) return { text: `${capitalize(displayName)} is as ${isSmaller ? 'small' : 'large'} as can be.` }
  yield* context.callTool('update_block', { blockId: section.id, data })
  return {
    text: `${capitalize(displayName)} is ${isSmaller ? 'smaller' : 'larger'} now.`,
    updated: `Size of ${displayName}`,
  }
}

function getResizedSettings(settings: JsonRecord, type: string, isSmaller: boolean): JsonRecord | undefined {
  const data = getNextSizes(settings, getOwn(SIZES_BY_SECTION_TYPE, type) ?? {}, isSmaller)
  if (type !== 'CategoryGrid') return data
  const pictures = getResizedPictures(settings, isSmaller)
  return pictures && { ...data, ...pictures }
}

/**
 * Returns the settings for larger or smaller category pictures. By default, pictures fill their column, so larger ones
 * require fewer columns. Undefined at the limit.
 */
function getResizedPictures(settings: JsonRecord, isSmaller: boolean): JsonRecord | undefined {
  const isLarge = settings.size === 'large'
  if (settings.displayMode === 'carousel') {
    const range = { usual: isLarge ? 104 : 76, least: MIN_PICTURE_SIZE, most: MAX_PICTURE_SIZE }
    const iconSize = getNextSize(settings.iconSize, range, isSmaller)
    return iconSize === undefined ? undefined : { iconSize }
  }
  const columns = Math.min(numberOr(settings.columns, 4), isLarge ? 3 : 4)
  const gap = numberOr(settings.horizontalGap, 12)
  const columnWidth = Math.floor((PAGE_WIDTH - gap * (columns - 1)) / columns)
  const range = { usual: columnWidth, least: MIN_PICTURE_SIZE, most: Math.min(columnWidth, MAX_PICTURE_SIZE) }
  const iconSize = getNextSize(settings.iconSize, range, isSmaller)
  if (iconSize !== undefined) return { iconSize }
  return isSmaller || columns <= 2 ? undefined : { columns: columns - 1, iconSize: null }
}
/** In points: the usual width of a page, and the limits for category pictures. */
const PAGE_WIDTH = 358
const MIN_PICTURE_SIZE = 44
const MAX_PICTURE_SIZE = 120

function getNextSizes(settings: JsonRecord, sizes: SizeRanges, isSmaller: boolean): JsonRecord | undefined {
  const newSizes = Object.entries(sizes).map(
    ([key, range]) => [key, getNextSize(settings[key], range, isSmaller)] as const,
  )
  const changedSizes = newSizes.filter(([, size]) => size !== undefined)
  return changedSizes.length > 0 ? Object.fromEntries(changedSizes) : undefined
}

/** Returns the next larger or smaller size; undefined at the limit. */
export function getNextSize(
  current: unknown,
  { usual, least, most }: SizeRange,
  isSmaller: boolean,
): number | undefined {
  const size = Number(current) || usual
  const next = Math.round(clamp(size * (isSmaller ? 0.85 : 1.2), least, most))
  return (isSmaller ? next < size : next > size) ? next : undefined
}
