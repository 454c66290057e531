import type { ReactNode } from 'react'
import { useApp } from '../app-context'
import type { BadgeKind, CardLook, Density } from '../look/cards'
import { colorOf } from '../look/saved-values'
import { withoutUndefined } from '../look/typography'
import type { Product } from '../service'
import { discountOf, hasOffer, isNew, isSoldOut, oldPriceOf } from '../shop/catalogue'
import css from './product-card.module.css'

export interface PartProps {
  product: Product
  look: CardLook
  density: Density
}

/** The badge on a product's picture. Shows only the most important one: out of stock, sale, offer or new. */
export function Badge({ product, look, density }: PartProps) {
  const { catalogue, texts } = useApp()
  const plain = (kind: BadgeKind | 'new', label: string): ReactNode => {
    const badge = look.badge(kind === 'new' ? 'offer' : kind)
    return badge.hidden ? null : (
      <span className={css.badge} data-kind={kind} data-right={badge.right || undefined} style={badge.style}>
        {(kind !== 'new' && badge.text) || label}
      </span>
    )
  }
  if (isSoldOut(product)) return plain('outOfStock', texts('common.outOfStock'))
  if (discountOf(product) > 0) {
    // Four cards in a row have no room for a badge beside the price, so it stays on the picture.
    return look.discount.position === 'inline' && density !== 'tight' ? null : (
      <DiscountBadge product={product} look={look} />
    )
  }
  if (catalogue && hasOffer(product, catalogue)) return plain('offer', texts('product.offer'))
  return isNew(product) ? plain('new', texts('product.new')) : null
}

/** The sale badge. Its style combines the settings for the badge with those for the discount text. */
export function DiscountBadge({ product, look, isInline }: Omit<PartProps, 'density'> & { isInline?: boolean }) {
  const { catalogue, texts } = useApp()
  const badge = look.badge('sale')
  const word = look.word('discountBadge')
  if (badge.hidden || word.hidden) return null
  const saved = (oldPriceOf(product) ?? 0) - Number(product.price)
  const labels = {
    percent: texts('product.percentOffBadge', { percent: discountOf(product) }),
    amount: `-${catalogue?.money(saved).replace(/\D00$/, '')}`,
    none: texts('product.sale'),
  }
  const background = colorOf(word.settings.background)
  const isRight = look.discount.position ? look.discount.position === 'right' : badge.right
  return (
    <span
      className={css.badge}
      data-kind="sale"
      data-inline={isInline}
      data-right={isRight || undefined}
      style={{ ...badge.style, ...withoutUndefined(word.style), ...(background && { backgroundColor: background }) }}
    >
      {badge.text || labels[look.discount.format]}
    </span>
  )
}
