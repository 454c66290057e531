import { type CSSProperties, useContext } from 'react'
import { type CardLayout, getCardDensity } from '../look/cards'
import type { Product } from '../service'
import { CardLookContext, ProductCard } from './product-card'
import css from './product-grid.module.css'
import { CardSkeleton } from './skeleton'

interface ProductGridProps {
  /** Undefined while loading. */
  products: readonly Product[] | undefined
  columns?: number
  layout?: CardLayout
  showRating?: boolean
  gap?: number
  /** Uses smaller cards than the number of columns requires. */
  isCompact?: boolean
}

export function ProductGrid({ products, columns, layout, showRating, gap, isCompact }: ProductGridProps) {
  const look = useContext(CardLookContext)
  const isList = (layout ?? look.layout) === 'horizontal'
  const columnCount = isList ? 1 : (columns ?? look.columns)
  const density = isCompact && columnCount < 3 ? 'dense' : getCardDensity(columnCount)
  const style = { '--columns': columnCount, gap } as CSSProperties
  return (
    <div className={css.grid} data-narrow={columnCount > 2 || undefined} style={style} aria-busy={!products}>
      {products?.map((product, index) => (
        <ProductCard
          key={product.id}
          product={product}
          layout={layout}
          density={density}
          showRating={showRating}
          index={index}
        />
      )) ?? Array.from({ length: columnCount * 2 }, (_, index) => <CardSkeleton key={index} />)}
    </div>
  )
}
