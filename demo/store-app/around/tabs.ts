import { type JsonRecord, own } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { firstText, listOr, recordAt, recordOr, recordsIn, textOf } from '../look/saved-values'
import { changedText, type TextKey, type Texts } from '../look/texts'
import { isSamePlace, type PageName, type Place, placeOfScreen } from '../places'

export interface Tab {
  id: string
  label: string
  icon: string
  /** Image URLs that replace the icon. */
  image?: string
  activeImage?: string
  badge: string
  route: Place
}

const MAX_TABS = 5

const DEFAULT_TABS: JsonRecord[] = [
  { id: 'home', screen: 'Home', label: 'Home', icon: 'home-outline' },
  { id: 'categories', screen: 'Categories', label: 'Shop', icon: 'grid-outline' },
  { id: 'search', screen: 'Search', label: 'Search', icon: 'search-outline' },
  { id: 'cart', screen: 'Cart', label: 'Cart', icon: 'cart-outline' },
  { id: 'account', screen: 'Profile', label: 'Account', icon: 'person-outline' },
]

/** Returns the design's visible tabs in order; an empty list when the tab bar is turned off. */
export function tabsOf(theme: StoreTheme, texts: Texts): Tab[] {
  const bar = recordAt(theme, 'navigation', 'bottomTabBar')
  if (bar.enabled === false) return []
  const [newer, older] = [recordsIn(recordAt(theme, 'design', 'tabBar').tabs), recordsIn(bar.tabs)]
  const saved = newer.length > 0 ? newer : older.length > 0 ? older : DEFAULT_TABS
  const tabs = saved.flatMap((tab): Tab[] => {
    const route = parseTabRoute(tab)
    if (!route || tab.visible === false) return []
    const image = firstText(tab.iconImageUrl)
    return [
      {
        id: textOf(tab.id) || route.page,
        label: labelOf(textOf(tab.label), route, theme, texts),
        icon: textOf(tab.icon),
        ...(image && { image, activeImage: firstText(tab.activeIconImageUrl, image) }),
        badge: textOf(tab.badge).slice(0, 4),
        route,
      },
    ]
  })
  return tabs.slice(0, MAX_TABS)
}

function parseTabRoute({ type, target, productId, categoryId, value, screen, id }: JsonRecord): Place | null {
  const targetId = firstText(target, productId, categoryId, value)
  if (type === 'product' && targetId) return { page: 'productDetails', id: targetId }
  if (type === 'category' && targetId) return { page: 'category', id: targetId }
  return type === 'custom' ? { page: 'custom' } : (placeOfScreen(screen) ?? placeOfScreen(id))
}

/** The default tab labels of each page, with their text keys. A custom text for the first key replaces all of them. */
const DEFAULT_LABELS: Partial<Record<PageName, Readonly<Record<string, TextKey>>>> = {
  home: { Home: 'tabs.home' },
  categories: { Categories: 'tabs.categories', Shop: 'header.shop' },
  search: { Search: 'tabs.search' },
  cart: { Cart: 'tabs.cart' },
  wishlist: { Wishlist: 'tabs.wishlist' },
  profile: { Profile: 'tabs.profile', Account: 'tab.account' },
  orders: { Orders: 'tabs.orders' },
  aboutCompany: { 'About Us': 'tabs.about' },
}

/** Returns the label of a tab. A default label, such as "Shop", is replaced by the current text in the app language. */
function labelOf(saved: string, { page }: Place, theme: StoreTheme, texts: Texts): string {
  const defaultLabels = DEFAULT_LABELS[page] ?? {}
  const [main] = Object.values(defaultLabels)
  const key = own(defaultLabels, saved)
  if (!key || !main) return saved
  return changedText(theme, main) || texts(key)
}

export const isTab = (tabs: readonly Tab[], route: Place) => tabs.some((tab) => isSamePlace(tab.route, route))

/** Whether the tab bar stays visible on a page opened from another page. By default, only on category pages. */
export function keepsTabBar({ tabBar }: JsonRecord, page: string): boolean {
  const { keepOnPages } = recordOr(tabBar)
  return Array.isArray(keepOnPages) ? listOr(keepOnPages).includes(page) : page === 'category'
}
