import { useState } from 'react'
import { useApp, useHidden, usePlace, useShopper } from '../../app-context'
import { recordAt, recordsOf } from '../../look/settings'
import { EmptyState } from '../../parts/empty-state'
import { Icon } from '../../parts/icon'
import { ProductGrid } from '../../parts/product-grid'
import { PageBlocks, Slot } from '../../parts/slot'
import { searchProducts, sorted } from '../../shop/catalogue'
import { ProductList } from './product-list'
import { useSearchLook } from './search-bar'
import css from './search-page.module.css'

export function SearchPage() {
  const { catalogue, go, shopper, texts, theme } = useApp()
  const { searches } = useShopper()
  const isHidden = useHidden()
  const { style, isGlass } = useSearchLook()
  const [query, setQuery] = useState(usePlace().query ?? '')
  const words = query.trim()
  const found = catalogue && words ? searchProducts(catalogue.products, words) : undefined
  const between = recordsOf(recordAt(theme, 'screens', 'search', 'slots', 'betweenProducts').blocks)
  return (
    <>
      <search className={css.form}>
        <form
          onSubmit={(event) => {
            event.preventDefault()
            if (words) shopper.rememberSearch(words)
          }}
        >
          <label className={css.field} style={style} data-glass={isGlass || undefined}>
            <Icon name="search-outline" size={19} />
            <input
              type="search"
              enterKeyHint="search"
              aria-label="Search"
              placeholder={texts('search.searchProducts')}
              value={query}
              onChange={({ target }) => setQuery(target.value)}
            />
            {query && (
              <button type="button" aria-label="Clear" onClick={() => setQuery('')}>
                <Icon name="close-circle" size={19} />
              </button>
            )}
          </label>
        </form>
      </search>
      <Slot name="top" />
      {!words && (
        <>
          {searches.length > 0 && (
            <Words title={texts('categories.recent')} icon="time-outline" words={searches} onChoose={setQuery} />
          )}
          {catalogue && (
            <div className={css.categories}>
              {catalogue.categories.map(({ id, name }) => (
                <button key={id} type="button" onClick={() => go({ page: 'category', id })}>
                  {name}
                </button>
              ))}
            </div>
          )}
          {!isHidden('trending') && (
            <section className={css.trending}>
              <h2 className="type-heading">{texts('search.trendingProducts')}</h2>
              <ProductGrid
                products={catalogue ? sorted(catalogue.products, 'popularity', 'desc').slice(0, 6) : undefined}
              />
            </section>
          )}
          <PageBlocks />
        </>
      )}
      {found && found.length > 0 && (
        <>
          <Slot name="aboveResults" />
          <ProductList products={found} between={between} />
        </>
      )}
      {found?.length === 0 && (
        <>
          <EmptyState
            icon="search-outline"
            title={texts('search.noProductsFor', { query: words })}
            body={texts('search.prompt')}
            action={{ label: texts('wishlist.browseProducts'), act: () => go({ page: 'categories' }) }}
          />
          <Slot name="empty" />
        </>
      )}
      <Slot name="bottom" />
    </>
  )
}

interface WordsProps {
  title: string
  icon: string
  words: string[]
  onChoose: (word: string) => void
}

const Words = ({ title, icon, words, onChoose }: WordsProps) => (
  <section className={css.words}>
    <h2 className="type-heading">{title}</h2>
    {words.map((word) => (
      <button key={word} type="button" onClick={() => onChoose(word)}>
        <Icon name={icon} size={15} />
        {word}
      </button>
    ))}
  </section>
)
