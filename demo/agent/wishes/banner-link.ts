import { recordsIn, textOr } from '#shared/records'
import { topBanner } from './artwork'
import { dataOf, designOf } from './design'
import { isCalled } from './goods'
import { absent } from './section-names'
import type { Asked, Fulfilment, Wish } from './wish'

const ASKS = '(?:please |can you |could you |i want |make |let |have )*'
const BANNER = '(?:the |my |our )(?:home |new |big |top |first )?(?:banner|poster|picture)'
const GOODS = '(?:the |my |our )?["“]?([^"“”,.;]{3,40}?)["”]?(?: (?:category|page|section|products|please|instead))*'
const LINKED = new RegExp(
  [
    `^\\W*${ASKS}(?:link|connect) ${BANNER} (?:to|with) ${GOODS}[\\s.!?]*$`,
    `^\\W*${ASKS}${BANNER} (?:should |must |to |can )?(?:opens?|(?:go|lead|link|point)s? to) ${GOODS}[\\s.!?]*$`,
  ].join('|'),
  'i',
)

/** Where a tap on the banner leads. */
export const bannerLinkWishes: Wish[] = [
  {
    like: ['Link the banner to the coffee beans', 'The banner should open the gift sets'],
    hears: [LINKED],
    fulfil: link,
  },
]

async function* link(asked: Asked): Fulfilment {
  const goods = asked.said.find(Boolean) ?? ''
  const banner = topBanner(yield* designOf(asked))
  if (!banner) return absent('banner')
  const categories = recordsIn((yield* asked.use('get_catalog')).categories)
  const category = categories.find(({ name }) => isCalled(textOr(name), goods))
  const { products } = category ? { products: [] } : yield* asked.use('get_catalog', { search: goods })
  const found = recordsIn(products).filter(({ name }) => isCalled(textOr(name), goods))
  const target = category ?? (found.length === 1 ? found[0] : undefined)
  if (!target)
    return {
      text: found.length > 0 ? 'To which one?' : `I found nothing called “${goods}” in your shop. Where shall it lead?`,
      options: (found.length > 0 ? found : categories)
        .slice(0, 3)
        .map(({ name }) => `Link the banner to ${textOr(name)}`),
      completes: 'Link the banner to …',
    }
  const to = { linkType: category ? 'category' : 'product', linkValue: textOr(target.id) }
  const { images } = yield* dataOf(asked, banner.id)
  const data = banner.type === 'ImageBanner' ? to : { images: recordsIn(images).map((image) => ({ ...image, ...to })) }
  yield* asked.use('update_block', { blockId: banner.id, data })
  return {
    text: `A tap on the banner opens ${textOr(target.name)} now.`,
    unchanged: `A tap on the banner opens ${textOr(target.name)} already.`,
    updated: 'Link of the banner',
  }
}
