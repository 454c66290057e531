import { type JsonRecord, numberOr, own, recordOr } from '#shared/records'
import { capital, dataOf, designOf, sectionOf } from './design'
import { sectionNamed } from './section-names'
import { reshape } from './sections'
import type { Asked, Fulfilment, Wish } from './wish'

const SIZE =
  '(small(?:er)?|flat(?:ter)?|slim(?:mer)?|thin(?:ner)?|low(?:er)?|short(?:er)?)|big(?:ger)?|larger?|tall(?:er)?|high(?:er)?|wider|thick(?:er)?'

/** In points: how large it is where nothing was set, and how far it goes. */
interface Range {
  usual: number
  least: number
  most: number
}

interface Sized {
  said: string
  name: string
  type: string
  sizes: Readonly<Record<string, Range>>
}

/** Sections whose words and pictures have a size of their own. */
const SECTIONS: readonly Sized[] = [
  {
    said: 'categor(?:y|ies)(?: pictures)?',
    name: 'categories',
    type: 'CategoryGrid',
    sizes: { titleFontSize: { usual: 12, least: 10, most: 15 } },
  },
  {
    said: 'names of the categories|category names',
    name: 'category names',
    type: 'CategoryGrid',
    sizes: { titleFontSize: { usual: 12, least: 10, most: 15 } },
  },
  {
    said: 'announcement(?: bar| text)?',
    name: 'announcement',
    type: 'AnnouncementBar',
    sizes: { fontSize: { usual: 13, least: 10, most: 20 } },
  },
  {
    said: '(?:the )?(?:questions|faqs?)(?: section)?',
    name: 'questions',
    type: 'FAQBlock',
    sizes: {
      questionFontSize: { usual: 15, least: 12, most: 20 },
      answerFontSize: { usual: 13.5, least: 11, most: 18 },
    },
  },
  {
    said: '(?:trust )?badges|promises',
    name: 'promises',
    type: 'SocialProof',
    sizes: { titleFontSize: { usual: 14, least: 11, most: 20 }, subtitleFontSize: { usual: 12, least: 10, most: 17 } },
  },
]

/** Texts of the merchant's own have no name that all of them share. */
const OWN_TEXT = {
  bodyFontSize: { usual: 14, least: 11, most: 22 },
  headingFontSize: { usual: 20, least: 15, most: 32 },
}
/** Promises of one line each, beside their icons. */
const STRIP = {
  textSize: { usual: 12, least: 10, most: 17 },
  iconSize: { usual: 22, least: 18, most: 34 },
}
const SIZES_IN: Readonly<Record<string, Sized['sizes']>> = {
  TextBlock: OWN_TEXT,
  InfoStrip: STRIP,
  ...Object.fromEntries(SECTIONS.toReversed().map(({ type, sizes }) => [type, sizes])),
}

const BUTTONS: Readonly<Record<'height' | 'fontSize', Range>> = {
  height: { usual: 48, least: 38, most: 64 },
  fontSize: { usual: 15, least: 12, most: 20 },
}
const LABELS: Range = { usual: 10.5, least: 8, most: 14 }
const TOP_BAR: Range = { usual: 56, least: 46, most: 80 }
/** How tall the pictures of products are, in percent of their width. */
const PICTURES: Range = { usual: 100, least: 66, most: 144 }

/** A little larger or smaller, for what has a size. */
export const sizeWishes: Wish[] = [
  ...SECTIONS.map(
    (section): Wish => ({
      like: [`Make the ${section.name} bigger`, `Make the ${section.name} smaller`],
      hears: [SIZE, section.said],
      beside: 'home|page|pictures|text',
      fulfil: (asked) => resizeSection(asked, section),
    }),
  ),
  {
    like: ['Have the categories names below them?'],
    hears: [/^have the categories names below them\W*$/i],
    answer: {
      text: 'Yes, each category has its name below its picture. The letters can be larger.',
      options: ['Make the names of the categories bigger', 'Make the categories bigger'],
    },
  },
  {
    like: ['Make the “Kind words” section bigger'],
    hears: [SIZE, /(["“][^"”]{2,60}["”]) (?:section|line)/i],
    beside: 'text|words|letters|pictures|photos|images',
    fulfil: resizeNamed,
  },
  {
    like: ['Bigger buttons', 'Make the buttons easier to tap', 'Smaller buttons'],
    hears: [`${SIZE}|easier to (?:tap|press|hit)`, 'buttons'],
    beside: 'all|everywhere|text|words',
    async *fulfil(asked) {
      const isSmaller = Boolean(asked.said[0])
      const { primary } = recordOr(recordOr((yield* designOf(asked)).screenLook).buttons)
      const size = steppedIn(recordOr(primary), BUTTONS, isSmaller)
      if (!size) return { text: `Your buttons are as ${isSmaller ? 'small' : 'large'} as they can be.` }
      yield* asked.use('set_buttons', { patch: { primary: size, secondary: size } })
      return {
        text: isSmaller
          ? 'Your buttons are flatter, with smaller words.'
          : 'Your buttons are taller, with larger words.',
        updated: 'Size of the buttons',
      }
    },
  },
  {
    like: ['Make the tab bar bigger', 'A smaller tab bar'],
    hears: [SIZE, '(?:tab|bottom) bar|tabs'],
    beside: 'text|words|names|in',
    async *fulfil(asked) {
      const isSmaller = Boolean(asked.said[0])
      const { tabBarSurface } = recordOr((yield* designOf(asked)).screenLook)
      const labelSize = stepped(recordOr(tabBarSurface).labelSize, LABELS, isSmaller)
      if (labelSize === undefined) return { text: `The tabs are as ${isSmaller ? 'small' : 'large'} as they can be.` }
      yield* asked.use('set_tab_bar', { patch: { labelSize } })
      return {
        text: `The words on your tabs are ${isSmaller ? 'smaller' : 'larger'} now. The bar keeps its height, so that a thumb always finds it.`,
        updated: 'Size of the tabs',
        options: ['Floating tab bar', 'Show only icons in the bottom bar'],
      }
    },
  },
  {
    like: ['Make the icons in the tab bar bigger'],
    hears: [SIZE, 'icons', 'tab bar|tabs|bottom bar'],
    answer: {
      text: 'The icons in the bar at the bottom have one size on every phone. The words below them can change.',
      options: ['Make the tab bar bigger', 'A smaller tab bar', 'Show only icons in the bottom bar'],
    },
  },
  {
    like: ['Make the countdown bigger', 'Make the reviews smaller'],
    hears: [SIZE, '(countdown|reviews)'],
    answer: (_, name = '') => ({
      text: `The ${name.toLowerCase()} always ${name.endsWith('s') ? 'keep their' : 'keeps its'} size. Another place may help:`,
      options: [`Move the ${name.toLowerCase()} to the top`, `Move the ${name.toLowerCase()} to the end`],
    }),
  },
  {
    like: ['Make the header bigger', 'Slimmer header', 'Make the top bar smaller'],
    hears: [SIZE, 'header|top bar'],
    async *fulfil(asked) {
      const isSmaller = Boolean(asked.said[0])
      const { header } = recordOr((yield* designOf(asked)).bars)
      const height = stepped(recordOr(header).height, TOP_BAR, isSmaller)
      if (height === undefined) return { text: `Your top bar is as ${isSmaller ? 'slim' : 'tall'} as it should be.` }
      yield* asked.use('set_header_search', { header: { height } })
      return {
        text: isSmaller
          ? 'The top bar is slimmer now, so shoppers see more of your products.'
          : 'The top bar is taller now, with more room for your logo.',
        updated: `${isSmaller ? 'Slimmer' : 'Taller'} top bar`,
        options: ['Glass header'],
      }
    },
  },
  {
    like: [
      'Bigger product pictures',
      'Make the product images taller',
      'Smaller product pictures',
      'Make the product images smaller',
    ],
    hears: [SIZE, '(?:product )?(?:pictures|images|photos)'],
    beside: 'products?',
    async *fulfil(asked) {
      const isSmaller = Boolean(asked.said[0])
      const { cards } = recordOr((yield* designOf(asked)).cardLook)
      const height = stepped(100 / Number(recordOr(cards).aspectRatio), PICTURES, isSmaller)
      if (height === undefined) {
        return { text: `Your product pictures are as ${isSmaller ? 'flat' : 'tall'} as they should be.` }
      }
      yield* asked.use('set_cards', { patch: { aspectRatio: Number((100 / height).toFixed(2)), imageFit: 'cover' } })
      return isSmaller
        ? {
            text: 'Product pictures are flatter, so more products fit on a screen.',
            updated: 'Flatter product pictures',
          }
        : { text: 'Product pictures are taller and fill their cards.', updated: 'Taller product pictures' }
    },
  },
  {
    like: ['Make the product cards bigger', 'Smaller product cards'],
    hears: ['(small(?:er)?)|big(?:ger)?|larger?', '(?:product )?cards|products'],
    answer: (small) => ({
      text: `The cards share the width of the phone: ${small ? 'more' : 'fewer'} of them in a row are ${small ? 'smaller' : 'bigger'}.`,
      options: small
        ? ['Three products in a row', 'Smaller product pictures']
        : ['Two products in a row', 'Bigger product pictures'],
    }),
  },
]

async function* resizeSection(asked: Asked, { said, name, type, sizes }: Sized): Fulfilment {
  const isSmaller = Boolean(asked.said[0])
  const section = yield* sectionOf(asked, type)
  // Merchants call them an announcement too.
  if (!section && name === 'announcement' && (yield* sectionOf(asked, 'MarqueeText')))
    return { text: 'Words that run by always keep their size.', options: ['Another colour for the announcement'] }
  if (!section && name === 'promises' && (yield* sectionOf(asked, 'InfoStrip')))
    return yield* resizeSection(asked, { said, name, type: 'InfoStrip', sizes: STRIP })
  if (!section) return { text: `Your home page has no ${name}.` }
  const now = yield* dataOf(asked, section.id)
  const data = name === 'category names' ? steppedIn(now, sizes, isSmaller) : resized(now, type, sizes, isSmaller)
  const are = name.endsWith('s') ? 'are' : 'is'
  if (!data) {
    return { text: `Your ${name} ${are} as ${isSmaller ? 'small' : 'large'} as can be.` }
  }
  yield* asked.use('update_block', { blockId: section.id, data })
  return { text: `Your ${name} ${are} ${isSmaller ? 'smaller' : 'larger'} now.`, updated: `Size of the ${name}` }
}

const ROWS = /^(?:Product|Category)Carousel$/
const GRIDS = /^(?:HandpickedProducts|ProductGrid)$/

async function* resizeNamed(asked: Asked): Fulfilment {
  const [isSmaller, said = ''] = asked.said
  const { section, called } = yield* sectionNamed(asked, said)
  if (ROWS.test(section.type) || GRIDS.test(section.type)) {
    const how = isSmaller ? 'smaller' : 'larger'
    const data = ROWS.test(section.type) ? { visibleCards: isSmaller ? 3.2 : 1.6 } : { columns: isSmaller ? 3 : 1 }
    yield* asked.use('update_block', { blockId: section.id, data })
    return {
      text: `The products in ${called} are ${how} now, and ${isSmaller ? 'more' : 'fewer'} of them stand side by side.`,
      unchanged: `The products in ${called} are as ${isSmaller ? 'small' : 'large'} as they should be.`,
      updated: `Size of ${called}`,
    }
  }
  if (section.type === 'ImageBanner') return yield* reshape(asked, section, isSmaller ? -1 : 1, called)
  const sizes = own(SIZES_IN, section.type)
  if (!sizes) {
    return {
      text: `What in ${called} shall be ${isSmaller ? 'smaller' : 'bigger'}? It holds for the whole app.`,
      options: isSmaller ? ['Smaller product pictures', 'Smaller text'] : ['Bigger product pictures', 'Bigger text'],
    }
  }
  const data = resized(yield* dataOf(asked, section.id), section.type, sizes, Boolean(isSmaller))
  if (!data) return { text: `${capital(called)} is as ${isSmaller ? 'small' : 'large'} as can be.` }
  yield* asked.use('update_block', { blockId: section.id, data })
  return { text: `${capital(called)} is ${isSmaller ? 'smaller' : 'larger'} now.`, updated: `Size of ${called}` }
}

function resized(now: JsonRecord, type: string, sizes: Sized['sizes'], isSmaller: boolean): JsonRecord | undefined {
  const data = steppedIn(now, sizes, isSmaller)
  if (type !== 'CategoryGrid') return data
  const pictures = resizedPictures(now, isSmaller)
  return pictures && { ...data, ...pictures }
}

/** Pictures of categories without a size of their own fill their column: larger ones need fewer columns. */
function resizedPictures(now: JsonRecord, isSmaller: boolean): JsonRecord | undefined {
  const isRow = now.displayMode === 'carousel'
  const columns = Math.min(numberOr(now.columns, 4), now.size === 'large' ? 3 : 4)
  const gap = numberOr(now.horizontalGap, 12)
  const full = isRow
    ? ROW_PICTURES[now.size === 'large' ? 'large' : 'normal']
    : Math.floor((PAGE_WIDTH - gap * (columns - 1)) / columns)
  const most = isRow ? LARGEST_PICTURE : Math.min(full, LARGEST_PICTURE)
  const iconSize = stepped(now.iconSize, { usual: full, least: 44, most }, isSmaller)
  if (iconSize !== undefined) return { iconSize }
  return isSmaller || isRow || columns <= 2 ? undefined : { columns: columns - 1, iconSize: null }
}
/** In points: between the edges of a usual phone, and what the app takes. */
const PAGE_WIDTH = 358
const ROW_PICTURES = { normal: 76, large: 104 }
const LARGEST_PICTURE = 120

function steppedIn(
  now: JsonRecord,
  sizes: Readonly<Record<string, Range>>,
  isSmaller: boolean,
): JsonRecord | undefined {
  const steps = Object.entries(sizes).map(([key, range]) => [key, stepped(now[key], range, isSmaller)] as const)
  const taken = steps.filter(([, size]) => size !== undefined)
  return taken.length > 0 ? Object.fromEntries(taken) : undefined
}

/** One step further; nothing where it has come to its end. */
export function stepped(now: unknown, { usual, least, most }: Range, isSmaller: boolean): number | undefined {
  const size = Number(now) || usual
  const next = Math.round(Math.min(Math.max(size * (isSmaller ? 0.85 : 1.2), least), most))
  return (isSmaller ? next < size : next > size) ? next : undefined
}
