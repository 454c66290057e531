/*
 * Searches products and categories as the shopper types. The page component owns the query and the
 * selected tab in page state; the field, the voice button and the recent searches all change the
 * same query, and the results are calculated from its trimmed form on each render. An empty query
 * shows suggestions on the products tab. Submitting the form does not start a search but stores
 * the text among the recent ones.
 */
import { useApp, useIsElementHidden, usePageState, useRoute, useShopperState } from '../../app-context'
import { EmptyState } from '../../parts/empty-state'
import { Icon } from '../../parts/icon'
import { Picture } from '../../parts/picture'
import { ProductGrid } from '../../parts/product-grid'
import { getSlotSections, PageSections, SectionSlot } from '../../parts/slot'
import type { Category } from '../../service'
import { searchProducts, sortProducts } from '../../shop/catalogue'
import { getSectionsBetweenResults } from './between-products'
import { ProductList } from './product-list'
import { useSearchBarLook } from './search-bar'
import css from './search-page.module.css'
import { VoiceSearchButton } from './voice-search'

type Tab = 'products' | 'categories'

export function SearchPage() {
  const { texts } = useApp()
  const isHidden = useIsElementHidden()
  // The route supplies the initial query; typing then changes the page state and not the route.
  const [query, setQuery] = usePageState('query', useRoute().query ?? '')
  const [tab, setTab] = usePageState<Tab>('tab', 'products')
  // The field keeps the untrimmed text, because trimming it there would swallow the space typed
  // between two words.
  const searchText = query.trim()
  // Hiding the tabs also forces the product results, even if the page state still says
  // "categories".
  const hasTabs = !isHidden('tabs')
  return (
    <>
      <SearchField query={query} onChange={setQuery} />
      <SectionSlot name="top" />
      {hasTabs && (
        <div className={css.tabs} role="tablist">
          {(['products', 'categories'] as const).map((id) => (
            <button key={id} type="button" role="tab" aria-selected={tab === id} onClick={() => setTab(id)}>
              {texts(`search.${id}`)}
            </button>
          ))}
        </div>
      )}
      {hasTabs && tab === 'categories' ? (
        <Categories searchText={searchText} />
      ) : (
        <ProductResults searchText={searchText} onSearch={setQuery} />
      )}
      <SectionSlot name="bottom" />
    </>
  )
}

function SearchField({ query, onChange }: { query: string; onChange: (query: string) => void }) {
  const { shopper, texts } = useApp()
  const { style, isGlass, placeholder, voice } = useSearchBarLook()
  // Requires an empty string in the route, which is what the home page's search bar passes. A
  // route without a query, or a field that already has text, does not take the focus.
  const shouldFocus = useRoute().query === '' && query === ''
  return (
    <search className={css.form}>
      <form
        onSubmit={(event) => {
          // Keeps the browser from submitting the form itself, which would reload the page.
          event.preventDefault()
          // Stores the trimmed text and ignores blank input. Typing alone is not remembered, so
          // half-finished words stay out of the recent searches.
          if (query.trim()) shopper.rememberSearch(query.trim())
        }}
      >
        <label className={css.field} style={style} data-glass={isGlass || undefined}>
          <Icon name="search-outline" size={19} />
          <input
            type="search"
            // biome-ignore lint/a11y/noAutofocus: the shopper has just tapped the search bar of another page
            autoFocus={shouldFocus}
            enterKeyHint="search"
            aria-label={texts('common.search')}
            placeholder={placeholder}
            value={query}
            onChange={({ target }) => onChange(target.value)}
          />
          {query && (
            <button type="button" aria-label={texts('search.clear')} onClick={() => onChange('')}>
              <Icon name="close-circle" size={19} />
            </button>
          )}
          {!query && voice.enabled === true && <VoiceSearchButton onSearch={onChange} />}
        </label>
      </form>
    </search>
  )
}

interface ProductResultsProps {
  searchText: string
  onSearch: (query: string) => void
}

/** The search results, or suggestions while the search field is empty. */
function ProductResults({ searchText, onSearch }: ProductResultsProps) {
  const { catalogue, go, texts, theme } = useApp()
  const isHidden = useIsElementHidden()
  // Suggestions also stand in while the catalogue is loading, even if there is a query; the
  // results replace them once it arrives.
  if (!catalogue || !searchText) return <SearchSuggestions onSearch={onSearch} />
  // Passed on in full; sorting and filtering happen in the product list, which starts with its own
  // default order.
  const results = searchProducts(catalogue.products, searchText)
  return (
    <>
      {!isHidden('searchSummary') && <p className={css.summary}>{texts('search.showingFor', { text: searchText })}</p>}
      {results.length > 0 ? (
        <>
          <SectionSlot name="aboveResults" />
          <ProductList
            products={results}
            between={getSectionsBetweenResults(getSlotSections(theme, 'search', 'betweenProducts'))}
          />
        </>
      ) : (
        <>
          <EmptyState
            icon="search-outline"
            title={texts('search.noProductsFor', { query: searchText })}
            body={texts('search.prompt')}
            action={{ label: texts('wishlist.browseProducts'), onClick: () => go({ page: 'categories' }) }}
          />
          <SectionSlot name="empty" />
        </>
      )}
    </>
  )
}

/**
 * Shows recent searches and popular products. Tapping a recent search puts its text into the
 * field, and the results then take the place of the suggestions.
 */
function SearchSuggestions({ onSearch }: Pick<ProductResultsProps, 'onSearch'>) {
  const { catalogue, texts } = useApp()
  // The text of a search is also its React key below, so the list relies on holding no duplicates.
  const { searches } = useShopperState()
  const isHidden = useIsElementHidden()
  return (
    <>
      {searches.length > 0 && (
        <section className={css.words}>
          <h2 className="type-heading">{texts('categories.recent')}</h2>
          {searches.map((search) => (
            <button key={search} type="button" onClick={() => onSearch(search)}>
              <Icon name="time-outline" size={15} />
              {search}
            </button>
          ))}
        </section>
      )}
      {!isHidden('trending') && (
        <section className={css.trending}>
          <h2 className="type-heading">{texts('search.trendingProducts')}</h2>
          <p>{texts('search.trendingSubtitle')}</p>
          <ProductGrid
            products={catalogue ? sortProducts(catalogue.products, 'popularity', 'desc').slice(0, 6) : undefined}
          />
        </section>
      )}
      <PageSections />
    </>
  )
}

/**
 * Lists the categories whose name contains the search text, with a button that opens the category.
 */
function Categories({ searchText }: { searchText: string }) {
  const { catalogue, go, texts } = useApp()
  // Ignores case and matches anywhere in the name, so "sho" finds both "Shoes" and "Workshop". An
  // empty text matches every name, which makes this tab a full list of categories before anything
  // is typed.
  const isMatch = ({ name }: Category) => name.toLowerCase().includes(searchText.toLowerCase())
  const results = (catalogue?.categories ?? []).filter(isMatch)
  if (results.length === 0) {
    return <p className={css.nothing}>{texts('search.noCategoriesFound', { query: searchText })}</p>
  }
  return (
    <ul className={css.categories}>
      {results.map(({ id, name, count, image }) => (
        <li key={id}>
          <button type="button" onClick={() => go({ page: 'category', id })}>
            <Picture src={image.src} />
            <span>
              {name}
              <small>{texts(count === 1 ? 'search.productCount' : 'search.productCountPlural', { count })}</small>
            </span>
            <Icon name="chevron-forward" size={16} />
          </button>
        </li>
      ))}
    </ul>
  )
}
