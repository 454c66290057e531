/*
 * Renders the overview of categories in one of two forms, depending on whether a category selector
 * is configured. With a selector, the tapped category is kept in page state and decides which
 * products the list below receives. Without one, tiles lead to the separate page of a category.
 */
import { useApp, usePageState } from '../../app-context'
import { getRecordAtPath } from '../../look/saved-values'
import { CategoryNav, useCategoryNav } from '../../parts/category-nav'
import { Picture } from '../../parts/picture'
import { Skeleton } from '../../parts/skeleton'
import { PageSections } from '../../parts/slot'
import { splitCategorySections } from './between-products'
import css from './categories-page.module.css'
import { ProductList } from './product-list'

/** Shows all categories: as large tiles, or in the design's category selector with the selected category's products. */
export function CategoriesPage() {
  const nav = useCategoryNav('categories')
  return (
    <>
      <PageSections />
      {nav ? <CategoryBrowser nav={nav} /> : <CategoryTiles />}
    </>
  )
}

/** The category selector and the products of the selected category, with sections between them. */
function CategoryBrowser({ nav }: { nav: NonNullable<ReturnType<typeof useCategoryNav>> }) {
  const { catalogue, theme } = useApp()
  // Undefined stands for no choice. If the selector has an "All" entry, that means all products;
  // otherwise the first category takes its place as soon as the catalogue is loaded.
  const [tappedId, setTappedId] = usePageState<string | undefined>('category', undefined)
  // Selects the first category if there is no "All" button.
  const selectedId = tappedId ?? (nav.showAll ? undefined : catalogue?.categories[0]?.id)
  // Takes the sections from the settings of the category page, so both pages share them. Sections
  // without an inline placement are not used here.
  const { between } = splitCategorySections(getRecordAtPath(theme, 'screens', 'category').blocks)
  return (
    <>
      <CategoryNav nav={nav} page="categories" selectedId={selectedId} onSelect={setTappedId} />
      <ProductList
        key={selectedId}
        name={selectedId}
        products={selectedId ? catalogue?.inCategory(selectedId) : catalogue?.products}
        between={between}
      />
    </>
  )
}

/**
 * Draws the categories as tiles that open the category page, with the number of products under the
 * name.
 */
function CategoryTiles() {
  const { catalogue, go, texts } = useApp()
  // Six square placeholders fill the grid until the catalogue arrives.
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
