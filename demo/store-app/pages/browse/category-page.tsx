import { useMemo } from 'react'
import { isRecord, type JsonRecord } from '../../../../src/shared/records'
import { useApp, usePlace, useScreenLook } from '../../app-context'
import { cardLook } from '../../look/cards'
import { numberOf, recordAt, recordOf } from '../../look/settings'
import { CardLookContext } from '../../parts/product-card'
import { CategoryNav, useCategoryNav } from './category-nav'
import { ProductList, splitBlocks } from './product-list'

/** One category: the way to the others, the design's sections, and the products. */
export function CategoryPage() {
  const { catalogue, design, navigation, sections, theme } = useApp()
  const { id = '' } = usePlace()
  const look = useScreenLook()
  const own = recordAt(look, 'byCategory', id)
  const cards = useMemo(
    () => cardLook(laidOver(recordOf(design.cards), recordOf(own.cards))),
    [design.cards, own.cards],
  )
  const nav = useCategoryNav() ?? { style: 'pills', showAll: false, sticky: false }
  const screen = recordAt(theme, 'screens', 'category')
  const { above, between } = splitBlocks(screen.blocks, recordAt(screen, 'byCategory', id).blocks)
  const grid = { ...recordOf(look.grid), ...recordOf(own.grid) }
  return (
    <CardLookContext value={cards}>
      <CategoryNav
        nav={nav}
        chosen={catalogue?.category(id)?.id}
        onChoose={(next) => navigation.replace(next ? { page: 'category', id: next } : { page: 'categories' })}
      />
      {sections(above)}
      <ProductList
        key={id}
        products={catalogue?.inCategory(catalogue.category(id)?.id ?? id)}
        between={between}
        columns={wholeOf(grid.columns, 4)}
        rows={wholeOf(grid.rows, 6)}
        gap={numberOf(grid.gap, 0, 32)}
      />
    </CardLookContext>
  )
}

function wholeOf(value: unknown, most: number): number | undefined {
  const number = numberOf(value, 1, most)
  return number && Math.round(number)
}

/** A category's own card settings over those of the app; groups of settings merge key by key. */
function laidOver(app: JsonRecord, own: JsonRecord): JsonRecord {
  const merged = Object.entries(own).map(([key, value]) => {
    const below = app[key]
    return [key, isRecord(value) && isRecord(below) ? { ...below, ...value } : value]
  })
  return { ...app, ...Object.fromEntries(merged) }
}
