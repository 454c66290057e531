import { type CSSProperties, Fragment } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../app-context'
import {
  filterRecords,
  lookUpByName,
  parseChoice,
  parseColorString,
  parseFontWeight,
  parseIds,
  parseMediaUrl,
  parseNumber,
  parseText,
  recordOrEmpty,
} from '../look/saved-values'
import { toRem } from '../look/typography'
import { useSurfaceStyle } from '../look/use-surface'
import { Icon } from '../parts/icon'
import { Picture } from '../parts/picture'
import { ProductGrid } from '../parts/product-grid'
import { ProductRow } from '../parts/product-row'
import type { Category } from '../service'
import { type Catalogue, sortProducts } from '../shop/catalogue'
import css from './category-sections.module.css'
import type { SectionProps } from './section-context'
import { SectionTitle } from './section-title'

/** The layouts with a grid. Any other layout is a carousel. */
const GRID_COLUMNS: Record<string, number> = { grid2: 2, grid3: 3, grid4: 4 }

/** A row or a grid of products for each category. Designs can insert other sections between them. */
export function CategorySections({ data }: SectionProps) {
  const { catalogue, sections } = useApp()
  if (!catalogue) return <ProductRow products={undefined} />
  const overrides = recordOrEmpty(data.overrides)
  const categories = getVisibleCategories(data, catalogue).filter(
    ({ id }) => recordOrEmpty(overrides[id]).hidden !== true,
  )
  return (
    <div className={css.sections} style={{ gap: parseNumber(data.sectionGap, 0, 64) ?? 24 }}>
      <SectionTitle text={data.title} />
      {categories.map((category, index) => {
        const override = recordOrEmpty(overrides[category.id])
        return (
          <Fragment key={category.id}>
            {sections(toBlockList(override.before))}
            <CategorySection
              category={category}
              data={{ ...data, ...override }}
              override={override}
              catalogue={catalogue}
            />
            {sections(toBlockList(override.after))}
            {sections(getBlocksAfterCategory(data.interleave, index + 1))}
          </Fragment>
        )
      })}
    </div>
  )
}

interface CategorySectionProps {
  category: Category
  data: JsonRecord
  /** Settings for this category only. */
  override: JsonRecord
  catalogue: Catalogue
}

function CategorySection({ category, data, override, catalogue }: CategorySectionProps) {
  const getSurfaceStyle = useSurfaceStyle()
  const { go, texts } = useApp()
  const header = recordOrEmpty(data.header)
  const more = recordOrEmpty(data.showMore)
  const gridColumns = lookUpByName(GRID_COLUMNS, data.layout)
  const sortedProducts = sortProducts(catalogue.inCategory(category.id), data.orderby, data.order)
  const products = sortedProducts.slice(0, Math.round(parseNumber(data.productsPerSection, 1, 24) ?? 6))
  const label = parseText(more.label) || texts('common.seeAll')
  const image = parseMediaUrl(override.image) ?? category.image.src
  const subtitle =
    parseText(override.subtitle) ||
    (header.showCount === true && texts('search.productCountPlural', { count: category.count }))
  const open = () => go({ page: 'category', id: category.id })
  return (
    <div>
      <header className={css.header} data-align={parseChoice(header.align, ['left', 'center'])}>
        {header.showImage === true && (
          <Picture src={image} className={css.picture} style={createPictureStyle(header)} />
        )}
        {parseText(header.icon) && <Icon name={parseText(header.icon)} color={parseColorString(header.iconColor)} />}
        <h3 className="type-heading" style={createTitleStyle(header)}>
          {parseText(override.title) || category.name}
          {subtitle && <small style={{ color: parseColorString(header.subtitleColor) }}>{subtitle}</small>}
        </h3>
        {more.enabled !== false && (
          <button
            type="button"
            className={css.more}
            data-style={parseChoice(more.style, ['link', 'button', 'pill', 'arrow-card']) ?? 'link'}
            style={{
              ...getSurfaceStyle(more.backgroundColor),
              color: parseColorString(more.color) ?? 'var(--primary)',
            }}
            aria-label={`${label}: ${category.name}`}
            onClick={open}
          >
            {label}
          </button>
        )}
      </header>
      {gridColumns ? (
        <ProductGrid products={products} columns={gridColumns} showRating={data.showRating !== false} />
      ) : (
        <ProductRow
          products={products}
          visibleCards={parseNumber(data.visibleCards, 1.3, 4.5) ?? (data.cardSize === 'compact' ? 3.2 : undefined)}
          showRating={data.showRating !== false}
        />
      )}
    </div>
  )
}

function getVisibleCategories(data: JsonRecord, { categories, category, inCategory }: Catalogue): Category[] {
  const categoryFilter = parseCategoryFilter(data.categories)
  const excluded = new Set(parseIds(categoryFilter.exclude))
  const picked = parseIds(categoryFilter.ids).flatMap((id) => category(id) ?? [])
  let all = categories
  if (categoryFilter.mode === 'list' && picked.length > 0) all = picked
  else if (categoryFilter.mode === 'top') all = categories.toSorted((a, b) => b.count - a.count)
  const limit = Math.min(parseNumber(categoryFilter.limit, 1, 40) ?? 40, parseNumber(data.maxSections, 1, 40) ?? 20)
  return all
    .filter(({ id }) => !excluded.has(id) && (data.hideEmpty === false || inCategory(id).length > 0))
    .slice(0, limit)
}

/** Parses which categories to show: saved as a mode, as a list of ids, or as an object with both and a limit. */
function parseCategoryFilter(value: unknown): JsonRecord {
  if (Array.isArray(value)) return { mode: 'list', ids: value }
  return typeof value === 'string' ? { mode: value } : recordOrEmpty(value)
}

function toBlockList(value: unknown): unknown[] {
  if (Array.isArray(value)) return value
  return value ? [value] : []
}

/** Returns the sections to insert after the category at this position, which counts from 1. */
function getBlocksAfterCategory(rules: unknown, position: number): unknown[] {
  return filterRecords(Array.isArray(rules) ? rules : [rules]).flatMap((rule) => {
    const every = Math.round(parseNumber(rule.every, 1, 20) ?? 0)
    const isDue = every > 0 && (rule.repeat === false ? position === every : position % every === 0)
    return isDue ? toBlockList(rule.blocks ?? rule.block) : []
  })
}

const createTitleStyle = (header: JsonRecord): CSSProperties => ({
  color: parseColorString(header.titleColor),
  fontSize: toRem(parseNumber(header.titleSize, 12, 32)),
  fontWeight: parseFontWeight(header.titleWeight),
  textTransform: header.uppercase === true ? 'uppercase' : undefined,
})

const PICTURE_RADII: Record<string, string> = { circle: '50%', rounded: '10px', square: '0' }

function createPictureStyle(header: JsonRecord): CSSProperties {
  const size = parseNumber(header.imageSize, 20, 64)
  return { width: size, height: size, borderRadius: lookUpByName(PICTURE_RADII, header.imageShape) }
}
