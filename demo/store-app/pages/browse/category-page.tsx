/*
 * Renders one category, chosen by the id in the route. Settings for all categories are combined
 * with those for this id, which affects the cards, the sections and the grid. The card look
 * reaches the product cards through context, while the grid values go to the product list as
 * props. The list is keyed by id, so moving to another category mounts a new one.
 */
import { useContext, useMemo } from 'react'
import { GRID_RULE } from '#shared/looks/card-look'
import { resolveCategoryGrid } from '#theme/looks/cards/category-grid'
import { useApp, useRoute, useScreenLook } from '../../app-context'
import { cardLook, mergeCategoryCardSettings } from '../../look/cards'
import { clampSettings, PRODUCT_CARD_SCHEMA } from '../../look/clamp-design'
import { getRecordAtPath, parseNumber, recordOrEmpty } from '../../look/saved-values'
import { ColorsContext } from '../../look/use-surface'
import { CategoryNav, DEFAULT_CATEGORY_NAV, useCategoryNav } from '../../parts/category-nav'
import { EmptyState } from '../../parts/empty-state'
import { CardLookContext } from '../../parts/product-card'
import { splitCategorySections } from './between-products'
import { ProductList } from './product-list'

/** The page of a category: category selector, sections and products. */
export function CategoryPage() {
  const { catalogue, design, go, navigation, sections, texts, theme } = useApp()
  const { id = '' } = useRoute()
  const categoryLook = getRecordAtPath(useScreenLook(), 'byCategory', id)
  const colors = useContext(ColorsContext)
  // Memoized because the result is a context value: a new object on each render would make all
  // consumers of the context render again.
  const cards = useMemo(
    () =>
      cardLook(
        mergeCategoryCardSettings(design.cards, clampSettings(PRODUCT_CARD_SCHEMA, recordOrEmpty(categoryLook.cards))),
        colors,
        theme,
      ),
    [design.cards, categoryLook.cards, colors, theme],
  )
  // Unlike the categories page, this page shows a selector even if none is configured.
  const nav = useCategoryNav('category') ?? DEFAULT_CATEGORY_NAV
  const screen = getRecordAtPath(theme, 'screens', 'category')
  // Shared sections come before those of this category, and the limit on sections between products
  // applies to both lists together.
  const { above, between } = splitCategorySections(screen.blocks, getRecordAtPath(screen, 'byCategory', id).blocks)
  const grid = clampSettings(GRID_RULE, recordOrEmpty(resolveCategoryGrid(theme, id)))
  const category = catalogue?.category(id)
  // Falls back to the id from the route if the catalogue has no category for it.
  const products = catalogue?.inCategory(category?.id ?? id)
  // Built once and placed above or below the sections, depending on nav.position. An empty choice
  // leads to the categories page.
  const selector = (
    <CategoryNav
      nav={nav}
      page="category"
      selectedId={category?.id}
      onSelect={(next) => navigation.replace(next ? { page: 'category', id: next } : { page: 'categories' })}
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
          columns={parseNumber(grid.columns)}
          rows={parseNumber(grid.rows)}
          gap={parseNumber(grid.gap)}
          isCompact={grid.cardSize === 'compact'}
        />
      )}
    </CardLookContext>
  )
}
