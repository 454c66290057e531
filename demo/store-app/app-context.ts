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

/** What every part of the app may ask for. */
export interface App {
  service: StoreService
  facts: StoreFacts
  /** Null while the products are on their way. */
  catalogue: Catalogue | null
  theme: StoreTheme
  /** The look settings of the design. */
  design: JsonRecord
  texts: Texts
  /** The language of the app, for dates and for the words of its own pages. */
  language: string
  /** The design has a dark page. */
  isDark: boolean
  /** Somebody is working on this design: sections without content say so in place of staying away. */
  isDraft: boolean
  /** Offers open by themselves. They would spoil the pictures that are taken of a draft. */
  greets: boolean
  /** Orders that nobody placed stand in for those of a shopper, whom a draft has not. */
  showsExamples: boolean
  tabs: readonly Tab[]
  navigation: Navigation
  /** Follows a tap. */
  go: (target: Target | Place | null) => void
  shopper: Shopper
  /** A first look at a product, over the page where it was found. */
  quickView: (product: Product) => void
  /** Draws a list of sections, for sections and pages that hold some. */
  sections: (blocks: unknown) => ReactNode
  /** A short word at the bottom of the screen, with a way to go on from it. */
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

/** The page that is being drawn, for the settings that differ from page to page. */
export const PlaceContext = createContext<Place>({ page: 'home' })
export const usePlace = () => useContext(PlaceContext)

/** Used as `useState` is, for what a shopper finds as it was when they come back to the page. */
export function useChoice<T>(name: string, first: T): [value: T, choose: (value: T) => void] {
  const { navigation } = useApp()
  const [value, setValue] = useState(() => (navigation.choice(name) as T | undefined) ?? first)
  const choose = (next: T) => {
    navigation.choose(name, next)
    setValue(next)
  }
  return [value, choose]
}

/** The look settings of the page that is being drawn. */
export function useScreenLook(): JsonRecord {
  const { design } = useApp()
  const { page } = usePlace()
  return useMemo(() => recordAt(design, 'screens', page), [design, page])
}

/** The built-in parts of this page, or of the named one, that the design switches off. */
export function useHidden(named?: PageName): (part: string) => boolean {
  const { theme } = useApp()
  const place = usePlace()
  const page = named ?? place.page
  return useMemo(() => {
    const lists = [recordAt(theme, 'screens', page).hide, recordAt(theme, 'design', 'screens', page).hide]
    const hidden = new Set(lists.flat())
    return (part) => hidden.has(part)
  }, [theme, page])
}
