import { SCREENSHOT_DEVICES, type ScreenshotDeviceId } from '#shared/screenshots'

/** A phone for which an app store requires screenshots. */
export interface ShotDevice {
  id: ScreenshotDeviceId
  label: string
  /** Size of the phone's screen in CSS pixels. Each CSS pixel becomes `scale` × `scale` pixels of the screenshot. */
  view: { width: number; height: number; scale: number }
  width: number
  height: number
  /** Safe area insets at the top and bottom in CSS pixels, such as "62,34", for a phone with a camera in its screen. */
  covered?: string
}

const SIZES: Record<ScreenshotDeviceId, Omit<ShotDevice, 'id'>> = {
  ios: {
    label: 'iPhone (App Store)',
    view: { width: 440, height: 956, scale: 3 },
    width: 1320,
    height: 2868,
    covered: '62,34',
  },
  android: {
    label: 'Android (Google Play)',
    view: { width: 360, height: 640, scale: 3 },
    width: 1080,
    height: 1920,
  },
}

/** The phones for which store screenshots are made. */
export const DEVICES: readonly ShotDevice[] = SCREENSHOT_DEVICES.map((id) => ({ id, ...SIZES[id] }))

interface Item {
  id: string
  name: string
}

/** The store data that the screenshots need. Categories and products are in the shop's order. */
export interface StoreFacts {
  name: string
  categories: Item[]
  products: Item[]
}

/** A screen of the store app that is captured for the app stores. */
export interface PlanRow {
  page: 'home' | 'categories' | 'categoryPage' | 'productDetails' | 'search'
  label: string
  /** Set if the screen shows a category or product. `pick` is its index in the store's list, 0 by default. */
  needs?: 'category' | 'product'
  pick?: number
  /** Id of the category or product on the screen. */
  id?: string
  name?: string
}

const SCREEN_PLAN: readonly PlanRow[] = [
  { page: 'home', label: 'Home' },
  { page: 'categories', label: 'Categories' },
  { page: 'categoryPage', label: 'A category', needs: 'category' },
  { page: 'productDetails', label: 'A product', needs: 'product' },
  { page: 'productDetails', label: 'Another product', needs: 'product', pick: 1 },
  { page: 'search', label: 'Search' },
]

/** Returns the screens to capture, except those whose category or product doesn't exist in the store. */
export function planFor({ categories, products }: StoreFacts): PlanRow[] {
  return SCREEN_PLAN.flatMap((row) => {
    if (!row.needs) return [row]
    const item = (row.needs === 'category' ? categories : products)[row.pick ?? 0]
    return item ? [{ ...row, id: item.id, name: item.name }] : []
  })
}
