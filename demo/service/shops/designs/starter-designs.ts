import type { JsonRecord } from '#shared/records'
import type { Block, StoreTheme } from '#shared/theme'
import type { CatalogName, Store } from '../../stores'
import { createCoffeeDesign } from './coffee'
import { createHomeDesign } from './home'
import { createKidsDesign } from './kids'
import { createSampleDesign } from './samples'

const DESIGNS = {
  home: createHomeDesign,
  coffee: createCoffeeDesign,
  kids: createKidsDesign,
  samples: createSampleDesign,
} satisfies Record<CatalogName, (store: Store, origin: string, now: number) => StoreTheme>

/**
 * Returns the designs that a store starts with, newest last. The second newest is the published one. A store that a
 * merchant has added has only one design.
 */
export function createStarterDesigns(store: Store, origin: string, now: number): StoreTheme[] {
  const newest = DESIGNS[store.catalog](store, origin, now)
  if (store.catalog === 'samples') return [newest]
  const lastWeeksDesign = createLastWeeksDesign(newest)
  return [createFirstDesign(lastWeeksDesign), createDarkDesign(lastWeeksDesign), lastWeeksDesign, newest]
}

/** Returns last week's design: with another accent colour, an old search placeholder, and one section fewer. */
function createLastWeeksDesign(design: StoreTheme): StoreTheme {
  const copy = withColors(design, { accent: '#8a6d3b' })
  const home = getHomePage(copy)
  home.blocks = home.blocks.filter((_, index) => index !== 3)
  home.search.placeholder = 'Search products'
  return copy
}

/** Returns the store's first design, which has no banners and starts with the products. */
function createFirstDesign(design: StoreTheme): StoreTheme {
  const copy = withColors(design, { background: '#ffffff', accent: '#5b6b7a' })
  const home = getHomePage(copy)
  home.blocks = home.blocks.filter(({ type }) => !/Banner|Announcement|Marquee|Countdown/.test(type))
  return copy
}

/** Returns a dark design, which the store tried and then abandoned. */
function createDarkDesign(design: StoreTheme): StoreTheme {
  return withColors(design, {
    background: '#16181a',
    card: '#202326',
    text: '#f2f0ec',
    muted: '#a5a9a6',
    border: '#33373a',
    primary: '#9ec5b4',
  })
}

function withColors(design: StoreTheme, colors: Record<string, string>): StoreTheme {
  const copy = structuredClone(design)
  if (copy.theme) copy.theme.colors = { ...copy.theme.colors, ...colors }
  return copy
}

const getHomePage = ({ screens }: StoreTheme) => screens?.home as JsonRecord & { blocks: Block[]; search: JsonRecord }
