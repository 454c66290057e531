import type { CSSProperties } from 'react'
import { useApp } from '../app-context'
import { parseColorString } from '../look/saved-values'
import { getPriceBeforeDiscount } from '../shop/catalogue'
import { DiscountBadge, isSaleBadgeInline, type ProductBadgeProps } from './product-badge'
import css from './product-card.module.css'

/** The price of a product, with the regular price beside it during a sale. */
export function ProductCardPrice({ product, look, density }: ProductBadgeProps) {
  const { catalogue } = useApp()
  const regularPrice = getPriceBeforeDiscount(product)
  const priceLook = look.word(regularPrice ? 'salePrice' : 'price')
  const regularPriceLook = look.word('regularPrice')
  if (!catalogue || priceLook.hidden) return null
  const { strike } = regularPriceLook.settings
  const panelStyle = regularPrice === undefined ? undefined : priceLook.settings.style
  const { textAlign, ...style } = priceLook.style
  return (
    <span className={`type-price ${css.price}`} style={{ justifyContent: textAlign }}>
      <span
        data-sale={regularPrice !== undefined || undefined}
        data-panel={panelStyle === 'highlight' || panelStyle === 'pill' ? panelStyle : undefined}
        style={{ ...style, '--panel': parseColorString(priceLook.settings.background) } as CSSProperties}
      >
        {catalogue.money(product.price)}
      </span>
      {regularPrice !== undefined && strike !== 'hide' && !regularPriceLook.hidden && (
        <s style={{ ...regularPriceLook.style, textDecoration: strike === false ? 'none' : undefined }}>
          {catalogue.money(regularPrice)}
        </s>
      )}
      {regularPrice !== undefined && isSaleBadgeInline(look, density) && look.shows('badge') && (
        <DiscountBadge product={product} look={look} isInline />
      )}
    </span>
  )
}
