import { createContext, type ReactNode, useContext, useMemo, useState, useSyncExternalStore } from 'react'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import type { AppRoute, LinkTarget, PageName } from './app-routes'
import type { TabBarItem } from './around/tabs'
import { getRecordAtPath } from './look/saved-values'
import type { GetAppText } from './look/texts'
import type { Navigation } from './navigation'
import type { Product, StoreFacts, StoreService } from './service'
import type { Catalogue } from './shop/catalogue'
import type { ShopperState, ShopperStore } from './shop/shopper'

/** Shared state and functions, which components get from `useApp`. */
export interface App {
  service: StoreService
  facts: StoreFacts
  /** Null while the products are loading. */
  catalogue: Catalogue | null
  theme: StoreTheme
  /** The design's appearance settings, with each number within its allowed range. */
  design: JsonRecord
  texts: GetAppText
  /** The code of the app's language, such as "de", for texts and dates. */
  language: string
  /** Whether the design has a dark background. */
  isDark: boolean
  /** Whether the merchant is editing this design. Sections without content then show a hint. */
  isDraft: boolean
  /** Whether pop-ups and offer banners open automatically. Off in screenshots of a draft, which they would cover. */
  opensOffersAutomatically: boolean
  /** Whether to show example orders, since a draft has no customers yet. */
  showsExampleOrders: boolean
  tabs: readonly TabBarItem[]
  navigation: Navigation
  /** Opens a page of the app or a URL. Does nothing for null. */
  go: (target: LinkTarget | AppRoute | null) => void
  shopper: ShopperStore
  /** Opens the quick view of a product over the current page. */
  quickView: (product: Product) => void
  /** Renders a list of sections from the design. */
  sections: (blocks: unknown) => ReactNode
  /** Shows a toast, with an optional link to a page. */
  notify: (text: string, next?: { label: string; route: AppRoute }) => void
}

export const AppContext = createContext<App | null>(null)

export function useApp(): App {
  const app = useContext(AppContext)
  if (!app) throw new Error('This component must be rendered inside the app.')
  return app
}

export function useShopperState(): ShopperState {
  const { shopper } = useApp()
  return useSyncExternalStore(shopper.subscribe, shopper.state)
}

/** The page on screen, with the id of its product, category or order. */
export const RouteContext = createContext<AppRoute>({ page: 'home' })
export const useRoute = () => useContext(RouteContext)

/** Like `useState`, but the value is restored when the shopper navigates back to the page. */
export function usePageState<T>(name: string, initialValue: T): [value: T, choose: (value: T) => void] {
  const { navigation } = useApp()
  const [value, setValue] = useState(() => (navigation.choice(name) as T | undefined) ?? initialValue)
  const choose = (next: T) => {
    navigation.choose(name, next)
    setValue(next)
  }
  return [value, choose]
}

/** Returns the appearance settings of the current page. */
export function useScreenLook(): JsonRecord {
  const { design } = useApp()
  const { page } = useRoute()
  return useMemo(() => getRecordAtPath(design, 'screens', page), [design, page])
}

/**
 * Returns a function that checks whether the design hides a built-in element, such as "writeReview", on the current or
 * the given page.
 */
export function useIsElementHidden(pageName?: PageName): (part: string) => boolean {
  const { theme } = useApp()
  const route = useRoute()
  const page = pageName ?? route.page
  return useMemo(() => {
    const lists = [getRecordAtPath(theme, 'screens', page).hide, getRecordAtPath(theme, 'design', 'screens', page).hide]
    const hidden = new Set(lists.flat())
    return (part) => hidden.has(part)
  }, [theme, page])
}
