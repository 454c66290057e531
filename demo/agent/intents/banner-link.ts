import { filterRecords, stringOrEmpty } from '#shared/records'
import { designOf, findTopBanner, loadSectionSettings } from './design'
import { isProductNamed, toSingular } from './goods'
import type { Fulfilment, Intent, IntentContext } from './intent'
import { findNamedSection, missingSectionReply } from './section-names'

const BANNER_CAPTURE = '(?:the |my )(?:banner|(["“][^"”]{2,60}["”]) section)'
const GOODS_CAPTURE = '(?:the |my )?["“]?([^"“”,.;]{3,40}?)["”]?(?: (?:category|page|products))?(?=[\\s.!?]*$)'

/** Intents for the page that opens when a shopper taps the banner. */
export const bannerLinkIntents: Intent[] = [
  {
    examples: [
      'Link the banner to the coffee beans',
      'The banner should open the gift sets',
      'Link the “A corner of your own” section to the furniture',
    ],
    requiredPatterns: [
      new RegExp(`\\b(?:link ${BANNER_CAPTURE} to|${BANNER_CAPTURE} should open) ${GOODS_CAPTURE}`, 'i'),
    ],
    fulfil: linkBanner,
  },
]

const isQuoted = (text: string) => /^["“]/.test(text)

async function* linkBanner(context: IntentContext): Fulfilment {
  const goods = context.captures.find((capture) => capture && !isQuoted(capture)) ?? ''
  const quotedName = context.captures.find(isQuoted)
  const banner = quotedName
    ? (yield* findNamedSection(context, quotedName)).section
    : findTopBanner(yield* designOf(context))
  if (!banner) return missingSectionReply('banner')
  if (!/^(?:ImageBanner|BannerCarousel)$/.test(banner.type))
    return banner.type === 'TextBlock'
      ? {
          text: 'A text opens nothing when it is tapped. A button can. Which page of your website shall it open? Write its address.',
          completes: 'A button that opens …',
        }
      : { text: `${quotedName} is no banner: a tap on it opens what stands there.` }
  const bannerName = quotedName ?? 'the banner'
  const nameInRequest = quotedName ? `the ${quotedName} section` : bannerName
  const categories = filterRecords((yield* context.callTool('get_catalog')).categories)
  const category = categories.find(({ name }) => isProductNamed(stringOrEmpty(name), goods))
  const { products } = category
    ? { products: [] }
    : yield* context.callTool('get_catalog', { search: toSingular(goods) })
  const matches = filterRecords(products).filter(({ name }) => isProductNamed(stringOrEmpty(name), goods))
  const target = category ?? (matches.length === 1 ? matches[0] : undefined)
  if (!target)
    return {
      text:
        matches.length > 0 ? 'To which one?' : `I found nothing called “${goods}” in your shop. Where shall it lead?`,
      options: (matches.length > 0 ? matches : categories)
        .slice(0, 3)
        .map(({ name }) => `Link ${nameInRequest} to ${stringOrEmpty(name)}`),
      completes: `Link ${nameInRequest} to …`,
    }
  const link = { linkType: category ? 'category' : 'product', linkValue: stringOrEmpty(target.id) }
  const { images } = yield* loadSectionSettings(context, banner.id)
  const data =
    banner.type === 'ImageBanner' ? link : { images: filterRecords(images).map((image) => ({ ...image, ...link })) }
  yield* context.callTool('update_block', { blockId: banner.id, data })
  return {
    text: `A tap on ${bannerName} opens ${stringOrEmpty(target.name)} now.`,
    unchanged: `A tap on ${bannerName} opens ${stringOrEmpty(target.name)} already.`,
    updated: 'Link of the banner',
  }
}
