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

/** Shared state and functions, which components get from `useApp`. */
export interface App {
  service: StoreService
  facts: StoreFacts
  /** Null while the products are loading. */
  catalogue: Catalogue | null
  theme: StoreTheme
  /** The design's appearance settings, with each number within its allowed range. */
  design: JsonRecord
  texts: Texts
  /** The code of the app's language, such as "de", for texts and dates. */
  language: string
  /** Whether the design has a dark background. */
  isDark: boolean
  /** Whether the merchant is editing this design. Sections without content then show a hint. */
  isDraft: boolean
  /** Whether pop-ups and offer banners open automatically. Off in screenshots of a draft, which they would cover. */
  greets: boolean
  /** Whether to show example orders, since a draft has no customers yet. */
  showsExamples: boolean
  tabs: readonly Tab[]
  navigation: Navigation
  /** Opens a page of the app or a URL. Does nothing for null. */
  go: (target: Target | Place | null) => void
  shopper: Shopper
  /** Opens the quick view of a product over the current page. */
  quickView: (product: Product) => void
  /** Renders a list of sections from the design. */
  sections: (blocks: unknown) => ReactNode
  /** Shows a toast, with an optional link to a page. */
  notify: (text: string, next?: { label: string; route: Place }) => void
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

/** The page on screen, with the id of its product, category or order. */
export const PlaceContext = createContext<Place>({ page: 'home' })
export const usePlace = () => useContext(PlaceContext)

/** Like `useState`, but the value is restored when the shopper navigates back to the page. */
export function usePageState<T>(name: string, first: T): [value: T, choose: (value: T) => void] {
  const { navigation } = useApp()
  const [value, setValue] = useState(() => (navigation.choice(name) as T | undefined) ?? first)
  const choose = (next: T) => {
    navigation.choose(name, next)
    setValue(next)
  }
  return [value, choose]
}

/** Returns the appearance settings of the current page. */
export function useScreenLook(): JsonRecord {
  const { design } = useApp()
  const { page } = usePlace()
  return useMemo(() => recordAt(design, 'screens', page), [design, page])
}

/**
 * Returns a function that checks whether the design hides a built-in element, such as "writeReview", on the current or
 * the given page.
 */
export function useIsHidden(pageName?: PageName): (part: string) => boolean {
  const { theme } = useApp()
  const route = usePlace()
  const page = pageName ?? route.page
  return useMemo(() => {
    const lists = [recordAt(theme, 'screens', page).hide, recordAt(theme, 'design', 'screens', page).hide]
    const hidden = new Set(lists.flat())
    return (part) => hidden.has(part)
  }, [theme, page])
}
