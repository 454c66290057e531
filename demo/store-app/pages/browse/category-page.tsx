import { useContext, useMemo } from 'react'
import { GRID_RULE } from '#shared/looks/card-look'
import { resolveCategoryGrid } from '#theme/looks/cards/category-grid'
import { useApp, usePlace, useScreenLook } from '../../app-context'
import { cardLook, withOwnCards } from '../../look/cards'
import { CARDS_SCHEMA, clampSettings } from '../../look/clamp-design'
import { numberOf, recordAt, recordOr } from '../../look/saved-values'
import { ColorsContext } from '../../look/use-surface'
import { CategoryNav, PLAIN_NAV, useCategoryNav } from '../../parts/category-nav'
import { EmptyState } from '../../parts/empty-state'
import { CardLookContext } from '../../parts/product-card'
import { splitBlocks } from './between-products'
import { ProductList } from './product-list'

/** The page of a category: category selector, sections and products. */
export function CategoryPage() {
  const { catalogue, design, go, navigation, sections, texts, theme } = useApp()
  const { id = '' } = usePlace()
  const own = recordAt(useScreenLook(), 'byCategory', id)
  const colors = useContext(ColorsContext)
  const cards = useMemo(
    () => cardLook(withOwnCards(design.cards, clampSettings(CARDS_SCHEMA, recordOr(own.cards))), colors, theme),
    [design.cards, own.cards, colors, theme],
  )
  const nav = useCategoryNav('category') ?? PLAIN_NAV
  const screen = recordAt(theme, 'screens', 'category')
  const { above, between } = splitBlocks(screen.blocks, recordAt(screen, 'byCategory', id).blocks)
  const grid = clampSettings(GRID_RULE, recordOr(resolveCategoryGrid(theme, id)))
  const category = catalogue?.category(id)
  const products = catalogue?.inCategory(category?.id ?? id)
  const selector = (
    <CategoryNav
      nav={nav}
      page="category"
      chosen={category?.id}
      onChoose={(next) => navigation.replace(next ? { page: 'category', id: next } : { page: 'categories' })}
    />
  )
  return (
    <CardLookContext value={cards}>
      {nav.position === 'top' && selector}
      {sections(above)}
      {nav.position !== 'top' && selector}
      {products?.length === 0 ? (
        <EmptyState
          icon="pricetags-outline"
          title={texts('product.noProductsFound')}
          body={texts('search.prompt')}
          action={{ label: texts('common.continueShopping'), onClick: () => go({ page: 'home' }) }}
        />
      ) : (
        <ProductList
          key={id}
          products={products}
          between={between}
          columns={numberOf(grid.columns)}
          rows={numberOf(grid.rows)}
          gap={numberOf(grid.gap)}
          isCompact={grid.cardSize === 'compact'}
        />
      )}
    </CardLookContext>
  )
}
