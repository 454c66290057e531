import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { ensureReadableColor } from '../../look/palette'
import { parseColorString, parseNumber, recordOrEmpty } from '../../look/saved-values'
import { toRem } from '../../look/typography'
import type { Product } from '../../service'
import { getDiscountPercent, isNewProduct } from '../../shop/catalogue'
import css from './badges.module.css'

const BADGE_KINDS = ['sale', 'discount', 'new'] as const

/** Badges that mark a product as on sale, discounted or new. */
export function ProductPageBadges({ product, look }: { product: Product; look: JsonRecord }) {
  const { texts } = useApp()
  const discount = getDiscountPercent(product)
  const labels = {
    sale: discount > 0 && texts('product.sale'),
    discount: discount > 0 && texts('product.percentOffBadge', { percent: discount }),
    new: isNewProduct(product) && texts('product.new'),
  }
  const shown = BADGE_KINDS.filter((kind) => labels[kind] && recordOrEmpty(look[kind]).show !== false)
  if (shown.length === 0) return null
  return (
    <span className={css.badges}>
      {shown.map((kind) => {
        const badge = recordOrEmpty(look[kind])
        const background = parseColorString(badge.backgroundColor)
        const style = {
          backgroundColor: background,
          color: ensureReadableColor(parseColorString(badge.textColor), background),
          borderRadius: parseNumber(badge.radius),
          padding: `${parseNumber(badge.paddingY) ?? 3}px ${parseNumber(badge.paddingX) ?? 8}px`,
          fontSize: toRem(parseNumber(badge.fontSize)),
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
