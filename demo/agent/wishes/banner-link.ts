import { recordsIn, textOr } from '#shared/records'
import { dataOf, designOf, topBanner } from './design'
import { isGoodsNamed, singularOf } from './goods'
import { missingSectionReply, sectionNamed } from './section-names'
import type { Fulfilment, Wish, WishContext } from './wish'

const BANNER = '(?:the |my )(?:banner|(["“][^"”]{2,60}["”]) section)'
const GOODS = '(?:the |my )?["“]?([^"“”,.;]{3,40}?)["”]?(?: (?:category|page|products))?(?=[\\s.!?]*$)'

/** Intents for the page that opens when a shopper taps the banner. */
export const bannerLinkWishes: Wish[] = [
  {
    like: [
      'Link the banner to the coffee beans',
      'The banner should open the gift sets',
      'Link the “A corner of your own” section to the furniture',
    ],
    hears: [new RegExp(`\\b(?:link ${BANNER} to|${BANNER} should open) ${GOODS}`, 'i')],
    fulfil: link,
  },
]

const isNamed = (said: string) => /^["“]/.test(said)

async function* link(context: WishContext): Fulfilment {
  const goods = context.said.find((said) => said && !isNamed(said)) ?? ''
  const named = context.said.find(isNamed)
  const banner = named ? (yield* sectionNamed(context, named)).section : topBanner(yield* designOf(context))
  if (!banner) return missingSectionReply('banner')
  if (!/^(?:ImageBanner|BannerCarousel)$/.test(banner.type))
    return banner.type === 'TextBlock'
      ? {
          text: 'A text opens nothing when it is tapped. A button can. Which page of your website shall it open? Write its address.',
          completes: 'A button that opens …',
        }
      : { text: `${named} is no banner: a tap on it opens what stands there.` }
  const called = named ?? 'the banner'
  const asWish = named ? `the ${named} section` : called
  const categories = recordsIn((yield* context.use('get_catalog')).categories)
  const category = categories.find(({ name }) => isGoodsNamed(textOr(name), goods))
  const { products } = category ? { products: [] } : yield* context.use('get_catalog', { search: singularOf(goods) })
  const found = recordsIn(products).filter(({ name }) => isGoodsNamed(textOr(name), goods))
  const target = category ?? (found.length === 1 ? found[0] : undefined)
  if (!target)
    return {
      text: found.length > 0 ? 'To which one?' : `I found nothing called “${goods}” in your shop. Where shall it lead?`,
      options: (found.length > 0 ? found : categories)
        .slice(0, 3)
        .map(({ name }) => `Link ${asWish} to ${textOr(name)}`),
      completes: `Link ${asWish} to …`,
    }
  const to = { linkType: category ? 'category' : 'product', linkValue: textOr(target.id) }
  const { images } = yield* dataOf(context, banner.id)
  const data = banner.type === 'ImageBanner' ? to : { images: recordsIn(images).map((image) => ({ ...image, ...to })) }
  yield* context.use('update_block', { blockId: banner.id, data })
  return {
    text: `A tap on ${called} opens ${textOr(target.name)} now.`,
    unchanged: `A tap on ${called} opens ${textOr(target.name)} already.`,
    updated: 'Link of the banner',
  }
}
