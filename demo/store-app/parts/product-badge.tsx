import type { ReactNode } from 'react'
import { useApp } from '../app-context'
import type { CardBadgeKind, CardDensity, CardLook } from '../look/cards'
import { parseColorString } from '../look/saved-values'
import { removeUndefinedStyles } from '../look/typography'
import type { Product } from '../service'
import { getDiscountPercent, getPriceBeforeDiscount, hasOffer, isNewProduct, isSoldOut } from '../shop/catalogue'
import css from './product-card.module.css'

export interface ProductBadgeProps {
  product: Product
  look: CardLook
  density: CardDensity
}

/** Whether the sale badge is beside the price. Four cards in a row have no room there, so it stays on the picture. */
export const isSaleBadgeInline = (look: CardLook, density: CardDensity): boolean =>
  look.discount.position === 'inline' && density !== 'tight'

/** The badge on a product's picture. Shows only the most important one: out of stock, sale, offer or new. */
export function ProductBadge({ product, look, density }: ProductBadgeProps) {
  const { catalogue, texts } = useApp()
  const renderBadge = (kind: CardBadgeKind | 'new', label: string): ReactNode => {
    // Designs have no settings for the "new" badge. It looks like the offer badge, but keeps its own text.
    const badge = look.badge(kind === 'new' ? 'offer' : kind)
    const customText = kind === 'new' ? '' : badge.text
    return badge.hidden ? null : (
      <span className={css.badge} data-kind={kind} data-right={badge.right || undefined} style={badge.style}>
        {customText || label}
      </span>
    )
  }
  if (isSoldOut(product)) return renderBadge('outOfStock', texts('common.outOfStock'))
  if (getDiscountPercent(product) > 0) {
    return isSaleBadgeInline(look, density) ? null : <DiscountBadge product={product} look={look} />
  }
  if (catalogue && hasOffer(product, catalogue)) return renderBadge('offer', texts('product.offer'))
  return isNewProduct(product) ? renderBadge('new', texts('product.new')) : null
}

/** The sale badge. Its style combines the settings for the badge with those for the discount text. */
export function DiscountBadge({
  product,
  look,
  isInline,
}: Omit<ProductBadgeProps, 'density'> & { isInline?: boolean }) {
  const { catalogue, texts } = useApp()
  const badge = look.badge('sale')
  const discountLook = look.word('discountBadge')
  if (badge.hidden || discountLook.hidden) return null
  const savings = (getPriceBeforeDiscount(product) ?? 0) - Number(product.price)
  const labels = {
    percent: texts('product.percentOffBadge', { percent: getDiscountPercent(product) }),
    amount: `-${catalogue?.shortMoney(savings)}`,
    none: texts('product.sale'),
  }
  const background = parseColorString(discountLook.settings.background)
  const isRight = look.discount.position ? look.discount.position === 'right' : badge.right
  return (
    <span
      className={css.badge}
      data-kind="sale"
      data-inline={isInline}
      data-right={isRight || undefined}
      style={{
        ...badge.style,
        ...removeUndefinedStyles(discountLook.style),
        ...(background && { backgroundColor: background }),
      }}
    >
      {badge.text || labels[look.discount.format]}
    </span>
  )
}
