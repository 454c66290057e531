import type { CSSProperties } from 'react'
import { useApp } from '../app-context'
import { colorOf } from '../look/saved-values'
import { oldPriceOf } from '../shop/catalogue'
import { DiscountBadge, type PartProps } from './product-badge'
import css from './product-card.module.css'

/** The price of a product, with the regular price beside it during a sale. */
export function Price({ product, look, density }: PartProps) {
  const { catalogue } = useApp()
  const before = oldPriceOf(product)
  const price = look.word(before ? 'salePrice' : 'price')
  const struck = look.word('regularPrice')
  if (!catalogue || price.hidden) return null
  const { strike } = struck.settings
  const panel = before === undefined ? undefined : price.settings.style
  const { textAlign, ...style } = price.style
  return (
    <span className={`type-price ${css.price}`} style={{ justifyContent: textAlign }}>
      <span
        data-sale={before !== undefined || undefined}
        data-panel={panel === 'highlight' || panel === 'pill' ? panel : undefined}
        style={{ ...style, '--panel': colorOf(price.settings.background) } as CSSProperties}
      >
        {catalogue.money(product.price)}
      </span>
      {before !== undefined && strike !== 'hide' && !struck.hidden && (
        <s style={{ ...struck.style, textDecoration: strike === false ? 'none' : undefined }}>
          {catalogue.money(before)}
        </s>
      )}
      {before !== undefined && look.discount.place === 'inline' && density !== 'tight' && look.shows('badge') && (
        <DiscountBadge product={product} look={look} isInline />
      )}
    </span>
  )
}
