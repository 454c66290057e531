import { useRef } from 'react'
import { CARD_LAYOUT_RULES } from '#shared/looks/card-layout'
import type { JsonRecord } from '#shared/records'
import { useApp, useRoute, useShopperState } from '../app-context'
import { CARD_LAYOUTS, type CardLayout } from '../look/cards'
import {
  filterRecords,
  parseChoice,
  parseIds,
  parseNumber,
  parseNumberByRule,
  parseText,
  recordOrEmpty,
} from '../look/saved-values'
import type { GetAppText } from '../look/texts'
import { ProductGrid as Grid } from '../parts/product-grid'
import { ProductRow } from '../parts/product-row'
import type { ScrollRowControls } from '../parts/scroll-row'
import type { Product } from '../service'
import { type Catalogue, createPriceBands, getPrice, isSoldOut, sortProducts } from '../shop/catalogue'
import css from './products.module.css'
import type { SectionProps } from './section-context'
import { SectionTitle } from './section-title'

/** A carousel of the products chosen in the design, else of the newest products. */
export function ProductCarousel({ data }: SectionProps) {
  const { catalogue } = useApp()
  const { page } = useRoute()
  const { cart } = useShopperState()
  const picked = catalogue && getChosenProducts(catalogue, data.productIds)
  // On the cart page, leaves out products that are already in the cart.
  const isSuggested = ({ id }: Product) => page !== 'cart' || !cart.some(({ productId }) => productId === id)
  const products = picked ?? catalogue?.products.filter(isSuggested)
  return <Carousel data={data} title={data.title} products={products} isPicked={Boolean(picked)} />
}

/** A carousel of the products in one category, whose name is the default title. */
export function CategoryCarousel({ data }: SectionProps) {
  const { catalogue, go, texts } = useApp()
  const id = parseIds(data.categoryIds)[0]
  const category = id ? catalogue?.category(id) : catalogue?.categories[0]
  if (catalogue && !category) return null
  return (
    <Carousel
      data={data}
      title={parseText(data.title) || category?.name}
      products={category && catalogue?.inCategory(category.id)}
      more={category && { label: texts('common.seeAll'), open: () => go({ page: 'category', id: category.id }) }}
    />
  )
}

interface CarouselProps {
  data: JsonRecord
  title: unknown
  products: readonly Product[] | undefined
  isPicked?: boolean
  more?: { label: string; open: () => void }
}

function Carousel({ data, title, products, isPicked, more }: CarouselProps) {
  const rowControls = useRef<ScrollRowControls>(null)
  const limit = isPicked ? undefined : (parseNumber(data.limit, 1, 50) ?? 10)
  return (
    <div className={css.section}>
      <SectionTitle
        text={title}
        more={more}
        rowControls={!more && data.showArrows !== false ? rowControls : undefined}
      />
      <ProductRow
        products={products?.slice(0, limit)}
        showRating={data.showRating !== false}
        controls={rowControls}
        {...getRowProps(data)}
      />
    </div>
  )
}

/** New rows are saved with this padding. It counts as not set, so that rows line up with their titles. */
const DEFAULT_EDGE_PADDING = 12

/** Converts the saved settings of a product carousel to props for `ProductRow`. */
const getRowProps = (data: JsonRecord) => ({
  visibleCards: parseNumber(data.visibleCards, 1.3, 4.5),
  edge: data.edgePadding === DEFAULT_EDGE_PADDING ? undefined : parseNumber(data.edgePadding, 0, 32),
  gap: parseNumber(data.cardGap, 0, 24),
  autoMs: data.autoScroll === true ? parseNumber(data.autoScrollInterval, 800, 20_000) : undefined,
})

/** A grid of the products chosen in the design, else of all products. Without `rows`, there is no limit. */
export function ProductGrid({ data }: SectionProps) {
  const { catalogue, design } = useApp()
  const picked = catalogue && getChosenProducts(catalogue, data.productIds)
  // The number of columns set for the whole app applies, unless this section has its own.
  const appColumns = recordOrEmpty(design.cards).columns ?? data.columns
  const columns = parseColumns(data.ownColumns === true ? data.columns : appColumns)
  const rows = parseNumber(data.rows, 1, 20)
  const limit = rows && Math.round(rows) * (columns ?? 2)
  const all = picked ?? (catalogue && sortProducts(catalogue.products, data.orderby, data.order))
  return (
    <div className={css.section}>
      <SectionTitle text={data.title} />
      <Grid
        products={all?.slice(0, limit)}
        columns={columns}
        layout={parseCardLayout(data.cardStyle)}
        showRating={data.showRating !== false}
      />
    </div>
  )
}

/** New grids are saved with this number of columns. It counts as not set, so that the app's own number applies. */
const DEFAULT_COLUMNS = 2

export function HandpickedProducts({ data }: SectionProps) {
  const { catalogue, design } = useApp()
  const picked = catalogue && getChosenProducts(catalogue, data.productIds)
  // Shows the most popular products until the merchant has chosen some.
  const products = picked ?? (catalogue && sortProducts(catalogue.products, 'popularity', 'desc').slice(0, 4))
  const appColumns = recordOrEmpty(design.cards).columns ?? DEFAULT_COLUMNS
  return (
    <div className={css.section}>
      <SectionTitle text={data.title} />
      <Grid
        products={products ?? undefined}
        columns={parseColumns(data.columns === DEFAULT_COLUMNS ? appColumns : data.columns)}
        layout={parseCardLayout(data.cardStyle)}
        showRating={data.showRating !== false}
      />
    </div>
  )
}

/** A row of products for each price band. Without saved bands, the products are split into three. */
export function PriceBandRows({ data }: SectionProps) {
  const { catalogue, texts } = useApp()
  if (!catalogue) return <Carousel data={data} title={data.title} products={undefined} />
  const savedBands = filterRecords(data.bands)
  const limit = parseNumber(data.limit, 1, 20) ?? 10
  const bands = (savedBands.length > 0 ? savedBands : createPriceBands(catalogue.products))
    .slice(0, 4)
    .map((band: JsonRecord) => {
      const min = parseNumber(band.min, 0, 1e9)
      const max = parseNumber(band.max, 0, 1e9)
      const products = sortProducts(catalogue.products, 'price', 'asc').filter(
        (product) => getPrice(product) >= (min ?? 0) && getPrice(product) < (max ?? Infinity),
      )
      const title = parseText(band.title) || formatBandTitle({ min, max }, catalogue, texts)
      return { title, products: products.slice(0, limit) }
    })
    .filter(({ products }) => products.length > 0)
  return (
    <div className={css.section}>
      <SectionTitle text={data.title} />
      <div className={css.bands}>
        {bands.map(({ title, products }) => (
          <div key={title}>
            <h3 className={css.band}>{title}</h3>
            <ProductRow products={products} {...getRowProps(data)} />
          </div>
        ))}
      </div>
    </div>
  )
}

function formatBandTitle(
  { min, max }: { min?: number; max?: number },
  { shortMoney }: Catalogue,
  texts: GetAppText,
): string {
  if (min && max) return `${shortMoney(min)} – ${shortMoney(max)}`
  return max
    ? texts('price.under', { amount: shortMoney(max) })
    : texts('price.above', { amount: shortMoney(min ?? 0) })
}

/** Returns the products chosen in a section, with those in stock first; null if none are chosen. */
function getChosenProducts(catalogue: Catalogue, ids: unknown): Product[] | null {
  const picked = parseIds(ids).flatMap((id) => catalogue.product(id) ?? [])
  if (picked.length === 0) return null
  return [...picked.filter((product) => !isSoldOut(product)), ...picked.filter(isSoldOut)]
}

const parseCardLayout = (value: unknown): CardLayout | undefined => parseChoice(value, CARD_LAYOUTS)

function parseColumns(value: unknown): number | undefined {
  const columns = parseNumberByRule(value, CARD_LAYOUT_RULES.columns)
  return columns && Math.round(columns)
}
