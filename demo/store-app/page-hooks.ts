import { type AppRoute, getScreenName, PAGES } from './app-routes'
import type { DesignSync, DesignSyncState } from './design-sync'
import type { Catalogue } from './shop/catalogue'

/** Features that the desktop application has to detect, since older builds of this app don't have them. */
const FEATURES = ['festiveMedia', 'previewShow']

export type OverlayName = 'popup' | 'dropBanner' | 'splash'
export type OverlayResult = { ok: true } | { ok: false; reason: string }

/** The interface for the desktop application: functions that control this page, and the state that it reports. */
declare global {
  interface Window {
    __tslGoTo?: (page: unknown, params?: unknown) => boolean
    __tslFeatures?: string[]
    __tslShow?: (what: unknown, splash?: unknown, context?: unknown) => OverlayResult
    __tslConfigSync?: { state: () => DesignSyncState; check: () => Promise<DesignSyncState> }
    __tslRoute?: { page: string; route: string; params: Record<string, string> }
  }
}

export function exposeDesignSync({ state, check }: DesignSync): void {
  window.__tslConfigSync = { state, check }
  window.__tslFeatures = FEATURES
}

interface PageControls {
  catalogue: Catalogue
  open: (route: AppRoute) => void
  show: (overlay: OverlayName, splash: unknown) => OverlayResult
  hasCart: () => boolean
}

/**
 * Exposes functions with which the desktop application opens pages and banners. Returns a function that removes them,
 * since they must only exist while the app can respond.
 */
export function exposePageControls({ catalogue, open, show, hasCart }: PageControls): () => void {
  window.__tslGoTo = (page, params) => {
    if (page === 'saleBanner') return show('popup', null).ok
    const route = findRequestedRoute(page, params, catalogue)
    if (!route || (route.page === 'checkout' && !hasCart())) return false
    open(route)
    return true
  }
  window.__tslShow = (what, splash) => {
    if (what === 'popup' || what === 'dropBanner' || what === 'splash') return show(what, splash)
    return { ok: false, reason: 'This is nothing that the app can show.' }
  }
  return () => {
    delete window.__tslGoTo
    delete window.__tslShow
  }
}

/** Returns the requested page with the id it needs; null when there is no such page, product or category. */
function findRequestedRoute(page: unknown, params: unknown, catalogue: Catalogue): AppRoute | null {
  const { categoryId, productId } = (params ?? {}) as Record<string, unknown>
  if (page === 'category' || page === 'categoryPage') {
    const requestedId = categoryId ?? (page === 'category' ? catalogue.categories[0]?.id : undefined)
    const category = catalogue.category(String(requestedId))
    return category ? { page: 'category', id: category.id } : null
  }
  if (page === 'productDetails') {
    const product = catalogue.product(String(productId ?? catalogue.products[0]?.id))
    return product ? { page, id: product.id } : null
  }
  const pageName = PAGES.find((name) => name === page)
  return pageName ? { page: pageName } : null
}

/** Reports the current page to the desktop application, and sets the document title. */
export function reportRoute(route: AppRoute, title: string): void {
  const params: Record<string, string> = { title }
  if (route.page === 'productDetails' && route.id) params.productId = route.id
  if (route.page === 'category' && route.id) params.categoryId = route.id
  window.__tslRoute = { page: route.page, route: getScreenName(route), params }
  document.title = title
}
