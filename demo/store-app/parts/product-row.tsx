import { type Ref, useContext } from 'react'
import { getCardDensity } from '../look/cards'
import type { Product } from '../service'
import { CardLookContext, ProductCard } from './product-card'
import css from './product-row.module.css'
import { ScrollRow, type ScrollRowControls } from './scroll-row'
import { CardSkeleton } from './skeleton'

interface ProductRowProps {
  /** Undefined while loading. */
  products: readonly Product[] | undefined
  /** The number of cards on screen. With 2.4, part of the third card is visible. */
  visibleCards?: number
  edge?: number
  gap?: number
  autoMs?: number
  showRating?: boolean
  controls?: Ref<ScrollRowControls>
}

/** A row of product cards that scrolls sideways. */
export function ProductRow({
  products,
  visibleCards = 2.4,
  edge,
  gap = 10,
  autoMs,
  showRating,
  controls,
}: ProductRowProps) {
  const { layout } = useContext(CardLookContext)
  const cardsOnScreen = layout === 'horizontal' ? Math.min(visibleCards, 1.3) : visibleCards
  const sidePadding = edge === undefined ? 'var(--edge)' : `${edge}px`
  // The visible cards share the width up to the edge of the screen: the last of them continues into the padding.
  const width = `calc((100% + ${sidePadding} - ${Math.floor(cardsOnScreen) * gap}px) / ${cardsOnScreen})`
  const style = { gap, padding: `2px ${sidePadding} 4px`, scrollPadding: `0 ${sidePadding}` }
  return (
    <div aria-busy={!products}>
      <ScrollRow style={style} autoMs={autoMs} controls={controls}>
        {products?.map((product, index) => (
          <div key={product.id} className={css.place} style={{ width }}>
            <ProductCard
              product={product}
              density={getCardDensity(Math.floor(cardsOnScreen))}
              showRating={showRating}
              index={index}
            />
          </div>
        )) ??
          [1, 2, 3].map((index) => (
            <div key={index} className={css.place} style={{ width }}>
              <CardSkeleton />
            </div>
          ))}
      </ScrollRow>
    </div>
  )
}
