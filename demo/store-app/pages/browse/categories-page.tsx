import { useApp, usePageState } from '../../app-context'
import { recordAt } from '../../look/saved-values'
import { CategoryNav, useCategoryNav } from '../../parts/category-nav'
import { Picture } from '../../parts/picture'
import { Skeleton } from '../../parts/skeleton'
import { PageBlocks } from '../../parts/slot'
import { splitBlocks } from './between-products'
import css from './categories-page.module.css'
import { ProductList } from './product-list'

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

/** The products of the chosen category, with the sections that every category has between its products. */
function Chooser({ nav }: { nav: NonNullable<ReturnType<typeof useCategoryNav>> }) {
  const { catalogue, theme } = useApp()
  const [tapped, setTapped] = usePageState<string | undefined>('category', undefined)
  // Without a button for all products, the first category is chosen.
  const chosen = tapped ?? (nav.showAll ? undefined : catalogue?.categories[0]?.id)
  const { between } = splitBlocks(recordAt(theme, 'screens', 'category').blocks)
  return (
    <>
      <CategoryNav nav={nav} page="categories" chosen={chosen} onChoose={setTapped} />
      <ProductList
        key={chosen}
        name={chosen}
        products={chosen ? catalogue?.inCategory(chosen) : catalogue?.products}
        between={between}
      />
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
