import type { CSSProperties } from 'react'
import { useApp } from '../app-context'
import { parseColorString } from '../look/saved-values'
import { getPriceBeforeDiscount } from '../shop/catalogue'
import { DiscountBadge, type ProductBadgeProps } from './product-badge'
import css from './product-card.module.css'

/** The price of a product, with the regular price beside it during a sale. */
export function ProductCardPrice({ product, look, density }: ProductBadgeProps) {
  const { catalogue } = useApp()
  const regularPrice = getPriceBeforeDiscount(product)
  const price = look.word(regularPrice ? 'salePrice' : 'price')
  const struck = look.word('regularPrice')
  if (!catalogue || price.hidden) return null
  const { strike } = struck.settings
  const panel = regularPrice === undefined ? undefined : price.settings.style
  const { textAlign, ...style } = price.style
  return (
    <span className={`type-price ${css.price}`} style={{ justifyContent: textAlign }}>
      <span
        data-sale={regularPrice !== undefined || undefined}
        data-panel={panel === 'highlight' || panel === 'pill' ? panel : undefined}
        style={{ ...style, '--panel': parseColorString(price.settings.background) } as CSSProperties}
      >
        {catalogue.money(product.price)}
      </span>
      {regularPrice !== undefined && strike !== 'hide' && !struck.hidden && (
        <s style={{ ...struck.style, textDecoration: strike === false ? 'none' : undefined }}>
          {catalogue.money(regularPrice)}
        </s>
      )}
      {regularPrice !== undefined &&
        look.discount.position === 'inline' &&
        density !== 'tight' &&
        look.shows('badge') && <DiscountBadge product={product} look={look} isInline />}
    </span>
  )
}
