import type { JsonRecord } from '../../../../src/shared/records'
import type { Block, StoreTheme } from '../../../../src/shared/theme'
import type { CatalogName, Store } from '../../stores'
import { coffeeDesign } from './coffee'
import { homeDesign } from './home'
import { kidsDesign } from './kids'
import { samplesDesign } from './samples'

const DESIGNS = { home: homeDesign, coffee: coffeeDesign, kids: kidsDesign, samples: samplesDesign } satisfies Record<
  CatalogName,
  (store: Store, origin: string, now: number) => StoreTheme
>

/** The designs that a store comes with: the one that customers have on their phones, and the newest. A new one has no past. */
export function starterDesigns(store: Store, origin: string, now: number): StoreTheme[] {
  const newest = DESIGNS[store.catalog](store, origin, now)
  return store.catalog === 'samples' ? [newest] : [withoutLastWeek(newest), newest]
}

/** The design before a week's work: another accent, an old greeting in the search bar, and one section fewer. */
function withoutLastWeek(design: StoreTheme): StoreTheme {
  const older = structuredClone(design)
  const home = older.screens?.home as JsonRecord & { blocks: Block[]; search: JsonRecord }
  home.blocks = home.blocks.filter((_, index) => index !== 3)
  home.search.placeholder = 'Search products'
  if (older.theme?.colors) older.theme.colors.accent = '#8a6d3b'
  return older
}
