import { useState } from 'react'
import { useApp } from '../../app-context'
import { CategoryNav, useCategoryNav } from '../../parts/category-nav'
import { Picture } from '../../parts/picture'
import { ProductGrid } from '../../parts/product-grid'
import { Skeleton } from '../../parts/skeleton'
import { PageBlocks } from '../../parts/slot'
import css from './categories-page.module.css'

/** All categories: as large tiles, or with the design's own selector above the products of the chosen one. */
export function CategoriesPage() {
  const nav = useCategoryNav('categories')
  return (
    <>
      <PageBlocks />
      {nav ? <Chooser nav={nav} /> : <Tiles />}
    </>
  )
}

function Chooser({ nav }: { nav: NonNullable<ReturnType<typeof useCategoryNav>> }) {
  const { catalogue } = useApp()
  const [chosen, setChosen] = useState<string>()
  return (
    <>
      <CategoryNav nav={nav} page="categories" chosen={chosen} onChoose={setChosen} />
      <div className={css.products}>
        <ProductGrid products={chosen ? catalogue?.inCategory(chosen) : catalogue?.products} />
      </div>
    </>
  )
}

function Tiles() {
  const { catalogue, go, texts } = useApp()
  if (!catalogue) {
    return (
      <div className={css.tiles} aria-busy="true">
        {[1, 2, 3, 4, 5, 6].map((tile) => (
          <Skeleton key={tile} style={{ aspectRatio: 1 }} />
        ))}
      </div>
    )
  }
  return (
    <div className={css.tiles}>
      {catalogue.categories.map((category) => (
        <button
          key={category.id}
          type="button"
          className={css.tile}
          onClick={() => go({ page: 'category', id: category.id })}
        >
          <Picture src={category.image.src} className={css.picture} />
          <span className="type-heading">{category.name}</span>
          <small>
            {texts(category.count === 1 ? 'search.productCount' : 'search.productCountPlural', {
              count: category.count,
            })}
          </small>
        </button>
      ))}
    </div>
  )
}
