import { useApp } from '../app-context'
import { FestiveBand } from '../festive/festive-band'
import { getRecordAtPath, parseText } from '../look/saved-values'
import { EmptyState } from '../parts/empty-state'
import { PageSections } from '../parts/slot'
import { getVisibleSections } from '../sections/section'
import { SearchBar } from './browse/search-bar'

export function HomePage() {
  const { design, texts, theme } = useApp()
  const home = getRecordAtPath(theme, 'screens', 'home')
  const festive = getRecordAtPath(design, 'header', 'festive')
  const hasBand = parseText(festive.preset) !== '' && festive.hero !== false
  const search = getRecordAtPath(home, 'search').enabled !== false && <SearchBar />
  return (
    <>
      {hasBand ? <FestiveBand festive={festive}>{search}</FestiveBand> : search}
      {getVisibleSections(home.blocks).length === 0 && (
        <EmptyState icon="storefront-outline" title={texts('home.noContent')} body="" />
      )}
      <PageSections />
    </>
  )
}
