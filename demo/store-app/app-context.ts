import { createContext, type ReactNode, useContext, useMemo, useState, useSyncExternalStore } from 'react'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import type { Tab } from './around/tabs'
import { recordAt } from './look/saved-values'
import type { Texts } from './look/texts'
import type { Navigation } from './navigation'
import type { PageName, Place, Target } from './places'
import type { Product, StoreFacts, StoreService } from './service'
import type { Catalogue } from './shop/catalogue'
import type { Shopper, ShopperState } from './shop/shopper'

/** The state and the functions that all parts of the app share. */
export interface App {
  service: StoreService
  facts: StoreFacts
  /** Null while the products are loading. */
  catalogue: Catalogue | null
  theme: StoreTheme
  /** The look settings of the design. */
  design: JsonRecord
  texts: Texts
  /** The language of the app, for dates and for the texts of its own pages. */
  language: string
  /** Whether the design has a dark background. */
  isDark: boolean
  /** Whether somebody is working on this design: sections without content then show a hint. */
  isDraft: boolean
  /** Whether offers open by themselves. They would spoil screenshots of a draft. */
  greets: boolean
  /** Whether to show example orders: a draft has no shoppers who could have ordered something. */
  showsExamples: boolean
  tabs: readonly Tab[]
  navigation: Navigation
  /** Opens the target of a tap: a page of the app or a URL. */
  go: (target: Target | Place | null) => void
  shopper: Shopper
  /** Opens the quick view of a product over the current page. */
  quickView: (product: Product) => void
  /** Renders a list of sections, for pages and sections that contain some. */
  sections: (blocks: unknown) => ReactNode
  /** Shows a toast at the bottom of the screen, which may link to a page. */
  notify: (text: string, next?: { label: string; place: Place }) => void
}

export const AppContext = createContext<App | null>(null)

export function useApp(): App {
  const app = useContext(AppContext)
  if (!app) throw new Error('This is drawn outside of the app.')
  return app
}

export function useShopper(): ShopperState {
  const { shopper } = useApp()
  return useSyncExternalStore(shopper.subscribe, shopper.state)
}

/** The current page, for settings that differ from page to page. */
export const PlaceContext = createContext<Place>({ page: 'home' })
export const usePlace = () => useContext(PlaceContext)

/** Like `useState`, but the shopper finds the value again when they come back to the page. */
export function usePageState<T>(name: string, first: T): [value: T, choose: (value: T) => void] {
  const { navigation } = useApp()
  const [value, setValue] = useState(() => (navigation.choice(name) as T | undefined) ?? first)
  const choose = (next: T) => {
    navigation.choose(name, next)
    setValue(next)
  }
  return [value, choose]
}

/** The look settings of the current page. */
export function useScreenLook(): JsonRecord {
  const { design } = useApp()
  const { page } = usePlace()
  return useMemo(() => recordAt(design, 'screens', page), [design, page])
}

/** Returns a function that tells whether the design hides a built-in part of this page, or of the named one. */
export function useIsHidden(named?: PageName): (part: string) => boolean {
  const { theme } = useApp()
  const place = usePlace()
  const page = named ?? place.page
  return useMemo(() => {
    const lists = [recordAt(theme, 'screens', page).hide, recordAt(theme, 'design', 'screens', page).hide]
    const hidden = new Set(lists.flat())
    return (part) => hidden.has(part)
  }, [theme, page])
}
