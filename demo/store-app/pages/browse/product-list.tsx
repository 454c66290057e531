/*
 * Shows products with sorting, filters and an optional limit on rows. The filter lives in page
 * state: the sheet replaces it as a whole on each change, and the list derives its matches from it
 * again on the next render. Those matches are then cut to the row limit and split into groups, so
 * that design sections can stand between full rows. Count and "See all" button follow from the
 * same matches.
 */
import { useState } from 'react'
import { useApp, usePageState } from '../../app-context'
import { parseNumber, recordOrEmpty } from '../../look/saved-values'
import { Button } from '../../parts/button'
import { Icon } from '../../parts/icon'
import { ProductGrid } from '../../parts/product-grid'
import { BottomSheet } from '../../parts/sheet'
import type { Product } from '../../service'
import { getDiscountPercent, getPrice, isSoldOut, sortProducts } from '../../shop/catalogue'
import { type InlineSection, splitProductsAtSections } from './between-products'
import css from './product-list.module.css'

/**
 * The entries hold the text key of the label, then the field and the direction passed to
 * sortProducts. Their order is the order in the sheet.
 */
const SORT_OPTIONS = {
  new: ['list.newest', 'date', 'desc'],
  popular: ['list.popular', 'popularity', 'desc'],
  cheap: ['list.cheap', 'price', 'asc'],
  dear: ['list.dear', 'price', 'desc'],
  rating: ['list.rated', 'rating', 'desc'],
} as const

interface ProductFilter {
  sort: keyof typeof SORT_OPTIONS
  onSale: boolean
  inStock: boolean
  /**
   * Null means no limit, which also keeps the price out of the count of active filters.
   */
  maxPrice: number | null
}

const DEFAULT_FILTER: ProductFilter = { sort: 'new', onSale: false, inStock: false, maxPrice: null }

interface ProductListProps {
  /** Distinguishes several lists on one page, so that each keeps its own filter. */
  name?: string
  /**
   * Undefined means still loading and gives a grid without products; an empty array gives the "no
   * products" text.
   */
  products: readonly Product[] | undefined
  /** Sections shown between the rows of products. */
  between?: InlineSection[]
  columns?: number
  /** The number of rows to show before a "See all" button. */
  rows?: number
  gap?: number
  isCompact?: boolean
}

/** A product list with sorting and filters. Sections from the design can appear between the rows. */
export function ProductList({ name = '', products, between = [], columns, rows, gap, isCompact }: ProductListProps) {
  const { catalogue, design, sections, texts } = useApp()
  // The name is part of both state keys, so lists with different names on one page don't share a
  // filter or their expanded state.
  const [filter, setFilter] = usePageState(`filter ${name}`, DEFAULT_FILTER)
  const [isOpen, setOpen] = useState(false)
  const [isExpanded, setExpanded] = usePageState(`whole ${name}`, false)
  const matches = products && filterProducts(products, filter)
  // Must match the number of columns the grid really shows, because the row limit and the
  // positions of sections are both calculated from it.
  const perRow = columns ?? parseNumber(recordOrEmpty(design.cards).columns) ?? 2
  // With 3 rows of 2 products, the first 6 matches are shown until the list is expanded. Without a
  // row limit, or with 0, all matches are shown.
  const shown = rows && !isExpanded ? matches?.slice(0, rows * perRow) : matches
  // The sort order is not counted, since it hides nothing: on sale plus a price limit gives 2.
  const activeFilterCount = [filter.onSale, filter.inStock, filter.maxPrice !== null].filter(Boolean).length
  return (
    <div className={css.list}>
      <div className={css.tools}>
        <span>
          {matches &&
            texts(matches.length === 1 ? 'search.productCount' : 'search.productCountPlural', {
              count: matches.length,
            })}
        </span>
        <button type="button" onClick={() => setOpen(true)}>
          <Icon name="options-outline" size={18} />
          {texts('list.sortAndFilter')}
          {activeFilterCount > 0 && <em>{activeFilterCount}</em>}
        </button>
      </div>
      {matches?.length === 0 && <p className={css.nothing}>{texts('product.noProductsFound')}</p>}
      {shown ? (
        splitProductsAtSections(shown, between, perRow).map((part, index) => (
          <div key={index} className={css.part}>
            <ProductGrid products={part.products} columns={columns} gap={gap} isCompact={isCompact} />
            {sections(part.blocks)}
          </div>
        ))
      ) : (
        <ProductGrid products={undefined} columns={columns} gap={gap} />
      )}
      {shown && matches && shown.length < matches.length && (
        <Button kind="secondary" className={css.more} onClick={() => setExpanded(true)}>
          {texts('common.seeAll')}
        </Button>
      )}
      {isOpen && catalogue && products && (
        <FilterSheet filter={filter} products={products} onChange={setFilter} onClose={() => setOpen(false)} />
      )}
    </div>
  )
}

interface FilterSheetProps {
  filter: ProductFilter
  products: readonly Product[]
  onChange: (filter: ProductFilter) => void
  onClose: () => void
}

/**
 * Holds no draft of its own. Changes apply to the list behind the sheet at once, so the button at
 * the end just closes it.
 */
function FilterSheet({ filter, products, onChange, onClose }: FilterSheetProps) {
  const { catalogue, texts } = useApp()
  // Uses the unfiltered products, so the slider's range stays the same while filters change.
  // Rounding up keeps the dearest product within reach: 49.90 gives 50. The extra 1 keeps the
  // maximum valid for an empty list, where Math.max would otherwise return -Infinity.
  const highestPrice = Math.ceil(Math.max(...products.map(getPrice), 1))
  // No limit puts the slider at its right end. Moving it back there stores null again instead of
  // the number, so the limit no longer counts as an active filter.
  const maxPrice = filter.maxPrice ?? highestPrice
  const count = filterProducts(products, filter).length
  return (
    <BottomSheet title={texts('list.sortAndFilter')} onClose={onClose}>
      <fieldset className={css.sorts} aria-label={texts('list.sortBy')}>
        {Object.entries(SORT_OPTIONS).map(([sort, [label]]) => (
          <label key={sort}>
            <input
              type="radio"
              name="sort"
              checked={filter.sort === sort}
              onChange={() => onChange({ ...filter, sort: sort as ProductFilter['sort'] })}
            />
            {texts(label)}
          </label>
        ))}
      </fieldset>
      <label className={css.price}>
        <span>{texts('list.upTo', { amount: catalogue?.money(maxPrice) ?? '' })}</span>
        <input
          type="range"
          aria-label={texts('list.highestPrice')}
          min={1}
          max={highestPrice}
          value={maxPrice}
          onChange={({ target }) =>
            onChange({ ...filter, maxPrice: Number(target.value) === highestPrice ? null : Number(target.value) })
          }
        />
      </label>
      <label className={css.check}>
        <input
          type="checkbox"
          checked={filter.onSale}
          onChange={({ target }) => onChange({ ...filter, onSale: target.checked })}
        />
        {texts('list.onSale')}
      </label>
      <label className={css.check}>
        <input
          type="checkbox"
          checked={filter.inStock}
          onChange={({ target }) => onChange({ ...filter, inStock: target.checked })}
        />
        {texts('list.inStock')}
      </label>
      <div className={css.ends}>
        <Button kind="secondary" onClick={() => onChange(DEFAULT_FILTER)}>
          {texts('list.reset')}
        </Button>
        <Button onClick={onClose}>{texts('list.show', { count })}</Button>
      </div>
    </BottomSheet>
  )
}

/**
 * Used by both the list and the sheet, so the count on the sheet's button agrees with the list.
 */
function filterProducts(products: readonly Product[], { sort, onSale, inStock, maxPrice }: ProductFilter): Product[] {
  const [, by, order] = SORT_OPTIONS[sort]
  // A product must pass all three conditions, and a switched-off one lets everything through. The
  // price limit is inclusive: at 50, a product for exactly 50 stays.
  return sortProducts(products, by, order).filter(
    (product) =>
      (!onSale || getDiscountPercent(product) > 0) &&
      (!inStock || !isSoldOut(product)) &&
      getPrice(product) <= (maxPrice ?? Infinity),
  )
}
