import { type CSSProperties, useRef } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp, useRoute } from '../app-context'
import { parseChoice, parseColorString, parseIds, parseNumber, recordOrEmpty } from '../look/saved-values'
import type { GetAppText } from '../look/texts'
import { toRem } from '../look/typography'
import { useSurfaceStyle } from '../look/use-surface'
import { CategoryNav, useCategoryNav } from '../parts/category-nav'
import { Picture } from '../parts/picture'
import { ScrollRow, type ScrollRowControls } from '../parts/scroll-row'
import { Skeleton } from '../parts/skeleton'
import type { Category } from '../service'
import { type Catalogue, getBiggestDiscount, getLowestPrice, isNewProduct } from '../shop/catalogue'
import css from './category-grid.module.css'
import type { SectionProps } from './section-context'
import { SectionTitle } from './section-title'

/** The store's categories as tiles. On the home page, the design's category selector replaces them if there is one. */
export function CategoryGrid(props: SectionProps) {
  const { page } = useRoute()
  const nav = useCategoryNav('home')
  return page === 'home' && nav ? <CategorySelector {...props} nav={nav} /> : <CategoryTiles {...props} />
}

function CategorySelector({ data, nav }: SectionProps & { nav: NonNullable<ReturnType<typeof useCategoryNav>> }) {
  const { go } = useApp()
  return (
    <div className={css.section}>
      {data.showTitle !== false && (
        <SectionTitle text={data.title} style={{ color: parseColorString(data.blockTitleColor) }} />
      )}
      <CategoryNav
        nav={nav}
        page="home"
        onSelect={(id) => go(id ? { page: 'category', id } : { page: 'categories' })}
      />
    </div>
  )
}

/** Category tiles with current prices and discounts. Shows the categories chosen in the design, else the first ones. */
function CategoryTiles({ data }: SectionProps) {
  const getSurfaceStyle = useSurfaceStyle()
  const { catalogue, go, texts } = useApp()
  const rowControls = useRef<ScrollRowControls>(null)
  const isLarge = data.size === 'large'
  const isCarousel = data.displayMode === 'carousel'
  const columns = Math.min(Math.round(parseNumber(data.columns, 2, 4) ?? 4), isLarge ? 3 : 4)
  const iconSize = parseNumber(data.iconSize, 32, 120)
  // These widths leave part of the next tile visible, as a hint that the row scrolls.
  const defaultTileWidth = isLarge ? 104 : 76
  const tileWidth = iconSize ? iconSize + 16 : defaultTileWidth
  const style = {
    '--columns': columns,
    '--tile': `${tileWidth}px`,
    '--picture': iconSize && `${iconSize}px`,
    columnGap: parseNumber(data.horizontalGap, 0, 40),
    rowGap: parseNumber(data.verticalGap, 0, 40),
  } as CSSProperties
  const tiles = catalogue ? (
    getTileCategories(data, catalogue).map((category) => (
      <CategoryTile
        key={category.id}
        category={category}
        data={data}
        onOpen={() => go({ page: 'category', id: category.id })}
      />
    ))
  ) : (
    <TileSkeletons count={columns * 2} />
  )
  return (
    <div className={css.section} style={getSurfaceStyle(data.backgroundColor)} aria-busy={!catalogue}>
      {data.showTitle !== false && (
        <SectionTitle
          text={data.title}
          style={{ color: parseColorString(data.blockTitleColor) }}
          more={
            data.showViewAll === false
              ? undefined
              : { label: texts('blocks.viewAll'), open: () => go({ page: 'categories' }) }
          }
          rowControls={isCarousel && data.showArrows !== false ? rowControls : undefined}
        />
      )}
      {isCarousel ? (
        <ScrollRow className={css.row} style={style} controls={rowControls}>
          {tiles}
        </ScrollRow>
      ) : (
        <div className={css.grid} style={style}>
          {tiles}
        </div>
      )}
    </div>
  )
}

const TileSkeletons = ({ count }: { count: number }) =>
  Array.from({ length: count }, (_, index) => (
    <div key={index} className={css.tile}>
      <Skeleton style={{ aspectRatio: 1, width: '100%', borderRadius: '50%' }} />
    </div>
  ))

function getTileCategories(data: JsonRecord, { categories, category }: Catalogue): Category[] {
  const picked = parseIds(data.categoryIds).flatMap((id) => category(id) ?? [])
  return picked.length > 0 ? picked : categories.slice(0, parseNumber(data.limit, 1, 50) ?? 8)
}

function CategoryTile({ category, data, onOpen }: { category: Category; data: JsonRecord; onOpen: () => void }) {
  const getSurfaceStyle = useSurfaceStyle()
  const { catalogue, texts } = useApp()
  const shape = parseChoice(data.imageShape, ['circle', 'rounded', 'square']) ?? 'circle'
  const info = catalogue && getTileInfo(category, recordOrEmpty(data.tileInfo), catalogue, texts)
  return (
    <button
      type="button"
      className={css.tile}
      data-card={parseColorString(data.cardBackgroundColor) ? '' : undefined}
      style={getSurfaceStyle(data.cardBackgroundColor)}
      onClick={onOpen}
    >
      <span className={css.frame}>
        <Picture
          src={category.image.src}
          className={css.picture}
          style={{
            borderRadius: shape === 'circle' ? (parseNumber(data.borderRadius, 0, 60) ?? '50%') : PICTURE_RADII[shape],
          }}
        />
        {info?.newBadge && <em>{info.newBadge}</em>}
      </span>
      <span
        className={css.name}
        style={{ color: parseColorString(data.titleColor), fontSize: toRem(parseNumber(data.titleFontSize, 8, 24)) }}
      >
        {category.name}
      </span>
      {info?.lines.map((line) => (
        <small key={line}>{line}</small>
      ))}
    </button>
  )
}

const PICTURE_RADII = { rounded: 'var(--radius)', square: 0 }

function getTileInfo(category: Category, shownInfo: JsonRecord, catalogue: Catalogue, texts: GetAppText) {
  const products = catalogue.inCategory(category.id)
  const discount = getBiggestDiscount(products)
  return {
    newBadge: shownInfo.new === true && products.some(isNewProduct) ? texts('product.new') : null,
    lines: [
      shownInfo.price === true &&
        products.length > 0 &&
        texts('price.from', { amount: catalogue.money(getLowestPrice(products)) }),
      shownInfo.sale === true && discount > 0 && texts('price.upToOff', { percent: discount }),
      shownInfo.count === true &&
        texts(category.count === 1 ? 'search.productCount' : 'search.productCountPlural', { count: category.count }),
    ].filter((line) => typeof line === 'string'),
  }
}
