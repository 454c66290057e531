import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { keptReadable } from '../../look/palette'
import { colorOf, numberOf, recordOr } from '../../look/saved-values'
import { rem } from '../../look/typography'
import type { Product } from '../../service'
import { discountOf, isNew } from '../../shop/catalogue'
import css from './badges.module.css'

const BADGE_KINDS = ['sale', 'discount', 'new'] as const

/** Badges that mark a product as on sale, discounted or new. */
export function Badges({ product, look }: { product: Product; look: JsonRecord }) {
  const { texts } = useApp()
  const discount = discountOf(product)
  const labels = {
    sale: discount > 0 && texts('product.sale'),
    discount: discount > 0 && texts('product.percentOffBadge', { percent: discount }),
    new: isNew(product) && texts('product.new'),
  }
  const shown = BADGE_KINDS.filter((kind) => labels[kind] && recordOr(look[kind]).show !== false)
  if (shown.length === 0) return null
  return (
    <span className={css.badges}>
      {shown.map((kind) => {
        const badge = recordOr(look[kind])
        const background = colorOf(badge.backgroundColor)
        const style = {
          backgroundColor: background,
          color: keptReadable(colorOf(badge.textColor), background),
          borderRadius: numberOf(badge.radius),
          padding: `${numberOf(badge.paddingY) ?? 3}px ${numberOf(badge.paddingX) ?? 8}px`,
          fontSize: rem(numberOf(badge.fontSize)),
          textTransform: badge.uppercase === true ? ('uppercase' as const) : undefined,
        }
        return (
          <span key={kind} data-kind={kind} style={style}>
            {labels[kind]}
          </span>
        )
      })}
    </span>
  )
}
