import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { firstText, listOr, recordAt, recordOr, recordsIn, textOf } from '../look/saved-values'
import { isSamePlace, type Place, placeOfScreen } from '../places'

export interface Tab {
  id: string
  label: string
  icon: string
  /** Pictures in the place of the icon. */
  image?: string
  activeImage?: string
  badge: string
  place: Place
}

const MOST_TABS = 5

const USUAL: JsonRecord[] = [
  { id: 'home', screen: 'Home', label: 'Home', icon: 'home-outline' },
  { id: 'categories', screen: 'Categories', label: 'Shop', icon: 'grid-outline' },
  { id: 'search', screen: 'Search', label: 'Search', icon: 'search-outline' },
  { id: 'cart', screen: 'Cart', label: 'Cart', icon: 'cart-outline' },
  { id: 'account', screen: 'Profile', label: 'Account', icon: 'person-outline' },
]

/** The tabs of a design in their order. A bar that is switched off has none. */
export function tabsOf(theme: StoreTheme): Tab[] {
  const bar = recordAt(theme, 'navigation', 'bottomTabBar')
  if (bar.enabled === false) return []
  const [own, older] = [recordsIn(recordAt(theme, 'design', 'tabBar').tabs), recordsIn(bar.tabs)]
  const saved = own.length > 0 ? own : older.length > 0 ? older : USUAL
  const tabs = saved.flatMap((tab): Tab[] => {
    const id = firstText(tab.target, tab.productId, tab.categoryId, tab.value)
    const place: Place | null =
      tab.type === 'product' && id
        ? { page: 'productDetails', id }
        : tab.type === 'category' && id
          ? { page: 'category', id }
          : tab.type === 'custom'
            ? { page: 'custom' }
            : (placeOfScreen(tab.screen) ?? placeOfScreen(tab.id))
    if (!place || tab.visible === false) return []
    const image = firstText(tab.iconImageUrl)
    return [
      {
        id: textOf(tab.id) || place.page,
        label: textOf(tab.label),
        icon: textOf(tab.icon),
        ...(image && { image, activeImage: firstText(tab.activeIconImageUrl, image) }),
        badge: textOf(tab.badge).slice(0, 4),
        place,
      },
    ]
  })
  return tabs.slice(0, MOST_TABS)
}

export const isTab = (tabs: readonly Tab[], place: Place) => tabs.some((tab) => isSamePlace(tab.place, place))

/** The pages opened from others that still show the tab bar: category pages, unless the design names others. */
export function keepsTabs({ tabBar }: JsonRecord, page: string): boolean {
  const { keepOnPages } = recordOr(tabBar)
  return Array.isArray(keepOnPages) ? listOr(keepOnPages).includes(page) : page === 'category'
}
