import { filterRecords, listOrEmpty, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { ICON_SET_NAMES, ICON_SETS } from '../../../src/main/assistant/media/icons'
import { readableOn } from '../../../src/main/assistant/media/showcase-layouts'
import { designOf, findSectionByType } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'

const ICON_CAPTURE =
  /\b(?:an? |some |the )?([\p{L}-]+(?: [\p{L}-]+)?) icons?\b(?: (?:that says|with the words) ["“]([^"”]{2,40})["”])?/iu
const PHOTO_CAPTURE =
  /\b(?:photo|picture)s? of (?!our\b|my\b|us\b)(?:an? |the |some )?([\p{L}-]+(?: (?!(?:on|at|to|please)\b)[\p{L}-]+){0,2})(?:(?: please)?[.!]?$|(?= (?:on|at|to)\b))/iu

/** Intents for icons and photos from libraries, which the assistant finds instead of drawing them. */
export const libraryIntents: Intent[] = [
  {
    examples: ['Find a truck icon', 'Find me some gift icons'],
    requiredPatterns: ['find', ICON_CAPTURE],
    async *fulfil({ captures: [subject = ''], callTool }) {
      const { icons } = yield* callTool('search_icons', { query: subject })
      const ids = listOrEmpty(icons).map(stringOrEmpty)
      const packs = ICON_SET_NAMES.filter((name) => ids.some((id) => id.startsWith(`${name}:`)))
      if (packs.length === 0) return { text: `My icon packs have no “${subject}”. A simpler word may help.` }
      return {
        text: `I found “${subject}” in ${packs.map((name) => ICON_SETS[name].label).join(', ')}. They can be drawn in your colours.`,
        options: [`Put a ${subject} icon on my home page`],
      }
    },
  },
  {
    examples: ['Put a truck icon on my home page', 'Add a gift icon that says "Wrapped for free" to the home page'],
    requiredPatterns: ['put|add|place|draw', ICON_CAPTURE, 'home(?: page)?'],
    fulfil: placeIcon,
  },
  {
    examples: ['Find a free photo of coffee', 'Find a photo of a table'],
    requiredPatterns: ['find', PHOTO_CAPTURE],
    beside: 'free',
    async *fulfil(context) {
      const [subject = ''] = context.captures
      const photo = yield* findPhoto(context, subject)
      if (!photo) return createMissingPhotoReply(subject)
      return {
        text: `“${photo.title}” by ${photo.creator} would do. Its licence, ${photo.license}, lets a shop use it.`,
        options: [`Open the home page with a free photo of ${subject}`],
      }
    },
  },
  {
    examples: ['Open the home page with a free photo of coffee', 'Begin the home page with a photo of linen'],
    requiredPatterns: [PHOTO_CAPTURE, 'home(?: page)?'],
    beside: 'free|open|begin|show|top',
    async *fulfil(context) {
      const [subject = ''] = context.captures
      const photo = yield* findPhoto(context, subject)
      if (!photo) return createMissingPhotoReply(subject)
      const { title, creator, license, needsCredit, url } = photo
      const credit = `Photo: ${title}, ${creator}, ${license}`
      const children = [
        { type: 'Image', uri: url, aspectRatio: 2, radius: 16 },
        ...(needsCredit ? [{ type: 'Text', text: credit, size: 10, opacity: 0.65, align: 'right' }] : []),
      ]
      const root = { type: 'Container', gap: 4, padding: 16, children }
      yield* context.callTool('add_layout_block', { screen: 'home', root, position: 0 })
      return {
        text: `“${title}” opens your home page.${needsCredit ? ' Its licence asks for the small line below it.' : ''}`,
        updated: 'Banner with a free photo',
      }
    },
  },
  {
    examples: ['Remove the background from my product photos'],
    requiredPatterns: ['remove|cut|white', 'background', 'product (?:photos|pictures|images)'],
    beside: 'from|white',
    fulfil: cutOutProducts,
  },
]

async function* placeIcon(context: IntentContext): Fulfilment {
  const { callTool } = context
  const [subject = '', text] = context.captures
  const { icons } = yield* callTool('search_icons', { query: subject, sets: ['lucide', 'tabler'] })
  const [icon] = listOrEmpty(icons)
  if (!icon) return { text: `My icon packs have no “${subject}”. A simpler word may help.` }
  const colors = recordOrEmpty((yield* designOf(context)).colors)
  const color = readableOn(stringOrEmpty(colors.background), stringOrEmpty(colors.primary))
  const { url } = yield* callTool('use_icon', { icon, color, strokeWidth: 1.5 })
  const children = [
    { type: 'Image', uri: url, width: 56, height: 56, fit: 'contain' },
    ...(text ? [{ type: 'Text', text, role: 'heading', size: 18, weight: '700', align: 'center' }] : []),
  ]
  const root = { type: 'Container', align: 'center', gap: 8, padding: 20, children }
  yield* callTool('add_layout_block', { screen: 'home', root, position: 1 })
  return {
    text: `A ${subject} in your colours stands near the top of your home page.`,
    updated: `Icon of a ${subject}`,
  }
}

async function* findPhoto({ callTool }: IntentContext, subject: string) {
  const { photos } = yield* callTool('search_photos', { query: subject, orientation: 'landscape' })
  const [photo] = filterRecords(photos)
  if (!photo) return null
  return {
    url: stringOrEmpty(photo.url),
    title: stringOrEmpty(photo.title),
    creator: stringOrEmpty(photo.creator),
    license: stringOrEmpty(photo.license),
    needsCredit: photo.needsCredit === true,
  }
}

const createMissingPhotoReply = (subject: string) => ({
  text: `I found no free photo of “${subject}”. A simpler word may help.`,
})

async function* cutOutProducts(context: IntentContext): Fulfilment {
  const { callTool } = context
  const { categories } = yield* callTool('get_catalog')
  const categoryIds = filterRecords(categories)
    .slice(0, 4)
    .map(({ id }) => id)
  const { images, heroImages } = yield* callTool('cut_out_product_photos', { categoryIds, topSale: 5 })
  const deals = yield* findSectionByType(context, 'CategoryDeals')
  if (deals) yield* callTool('update_block', { blockId: deals.id, data: { images, heroImages } })
  else
    yield* callTool('add_block', { type: 'CategoryDeals', position: 1, data: { title: 'Deals', images, heroImages } })
  return { text: 'Your deals show the products alone, without a background.', updated: 'Products without background' }
}
