import { useApp } from '../app-context'
import { FestiveBand } from '../festive/festive-band'
import { recordAt, textOf } from '../look/saved-values'
import { EmptyState } from '../parts/empty-state'
import { PageBlocks } from '../parts/slot'
import { sectionsOnShow } from '../sections/section'
import { SearchBar } from './browse/search-bar'

export function HomePage() {
  const { design, texts, theme } = useApp()
  const home = recordAt(theme, 'screens', 'home')
  const festive = recordAt(design, 'header', 'festive')
  const hasBand = textOf(festive.preset) !== '' && festive.hero !== false
  const search = recordAt(home, 'search').enabled !== false && <SearchBar />
  return (
    <>
      {hasBand ? <FestiveBand festive={festive}>{search}</FestiveBand> : search}
      {sectionsOnShow(home.blocks).length === 0 && (
        <EmptyState icon="storefront-outline" title={texts('home.noContent')} body="" />
      )}
      <PageBlocks />
    </>
  )
}
