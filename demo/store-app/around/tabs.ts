import { getOwn, type JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { type AppRoute, isSameRoute, type PageName, parseScreenRoute } from '../app-routes'
import {
  filterRecords,
  findFirstText,
  getRecordAtPath,
  listOrEmpty,
  parseText,
  recordOrEmpty,
} from '../look/saved-values'
import { type AppTextKey, type GetAppText, getCustomText } from '../look/texts'

export interface TabBarItem {
  id: string
  label: string
  icon: string
  /** Image URLs that replace the icon. */
  image?: string
  activeImage?: string
  badge: string
  route: AppRoute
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
export function getVisibleTabs(theme: StoreTheme, texts: GetAppText): TabBarItem[] {
  const bar = getRecordAtPath(theme, 'navigation', 'bottomTabBar')
  if (bar.enabled === false) return []
  // Older designs save their tabs in `navigation`.
  const savedTabs = [getRecordAtPath(theme, 'design', 'tabBar').tabs, bar.tabs]
    .map((tabs) => filterRecords(tabs))
    .find((tabs) => tabs.length > 0)
  const visibleTabs = (savedTabs ?? DEFAULT_TABS).flatMap((tab): TabBarItem[] => {
    const route = parseTabRoute(tab)
    if (!route || tab.visible === false) return []
    const image = findFirstText(tab.iconImageUrl)
    return [
      {
        id: parseText(tab.id) || route.page,
        label: getTabLabel(parseText(tab.label), route, theme, texts),
        icon: parseText(tab.icon),
        ...(image && { image, activeImage: findFirstText(tab.activeIconImageUrl, image) }),
        badge: parseText(tab.badge).slice(0, 4),
        route,
      },
    ]
  })
  return visibleTabs.slice(0, MAX_TABS)
}

function parseTabRoute({ type, target, productId, categoryId, value, screen, id }: JsonRecord): AppRoute | null {
  const targetId = findFirstText(target, productId, categoryId, value)
  if (type === 'product' && targetId) return { page: 'productDetails', id: targetId }
  if (type === 'category' && targetId) return { page: 'category', id: targetId }
  return type === 'custom' ? { page: 'custom' } : (parseScreenRoute(screen) ?? parseScreenRoute(id))
}

/** The default tab labels of each page, with their text keys. A custom text for the first key replaces all of them. */
const DEFAULT_LABELS: Partial<Record<PageName, Readonly<Record<string, AppTextKey>>>> = {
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
function getTabLabel(savedLabel: string, { page }: AppRoute, theme: StoreTheme, texts: GetAppText): string {
  const defaultLabels = DEFAULT_LABELS[page] ?? {}
  const [mainKey] = Object.values(defaultLabels)
  const key = getOwn(defaultLabels, savedLabel)
  if (!key || !mainKey) return savedLabel
  return getCustomText(theme, mainKey) || texts(key)
}

export const isTabRoute = (tabs: readonly TabBarItem[], route: AppRoute) =>
  tabs.some((tab) => isSameRoute(tab.route, route))

/** Whether the tab bar stays visible on a page opened from another page. By default, only on category pages. */
export function hasTabBarOnSubpage({ tabBar }: JsonRecord, page: string): boolean {
  const { keepOnPages } = recordOrEmpty(tabBar)
  return Array.isArray(keepOnPages) ? listOrEmpty(keepOnPages).includes(page) : page === 'category'
}
