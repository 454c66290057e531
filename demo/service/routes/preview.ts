import { HttpError } from '../http-error'
import { type Route, type RouteRequest, RouteResponse } from '../router'
import type { Service } from '../service'
import { getShop } from '../shops/catalogue'
import { createExampleOrders } from '../shops/orders'
import { findProducts, formatCategory, formatOffers, formatProduct } from '../shops/records'
import { createReviews } from '../shops/reviews'
import type { Store } from '../stores'

/** API routes for data that the store's app reads. Anyone with the store's ID can read it, and nobody can change it. */
export function previewRoutes({ apps, designs, now, origin, releases, settingsOf, stores }: Service): Route[] {
  const createOpenRoute = (
    path: string,
    getBody: (store: Store, call: RouteRequest) => object,
    method: 'GET' | 'POST' = 'GET',
  ): Route => ({
    method,
    path: `/api/preview/:storeId${path}`,
    open: true,
    run: (call) => {
      const store = stores.find(call.params.storeId)
      if (!store) throw new HttpError(404, 'This store does not exist.', 'STORE_NOT_FOUND')
      return new RouteResponse(getBody(store, call) as Record<string, unknown>, {
        headers: { 'Access-Control-Allow-Origin': '*' },
      })
    },
  })
  /** Returns the version of the newest successful build, or else the version that the first build will have. */
  const versionOf = (store: Store): string => {
    const builds = releases.builds(apps.ofStore(store.id)?.id ?? '')
    return builds.find((build) => releases.state(build).status === 'SUCCESS')?.versionName ?? '1.0.0'
  }
  const context = () => ({ origin, now: now() })

  return [
    createOpenRoute('', (store) => {
      const { id, storeName, storeUrl, platform, currency, catalog } = store
      const { maintenanceMode, maintenanceMessage } = settingsOf(store).value
      const logo = catalog === 'samples' ? `logo~${encodeURIComponent(storeName)}` : 'logo'
      const logoUrl = `${origin}/pictures/${catalog}/brand/${logo}.png`
      const maintenance = maintenanceMode ? { message: maintenanceMessage } : null
      const appVersion = versionOf(store)
      return { store: { id, storeName, storeUrl, platform, currency, logoUrl, appVersion, maintenance } }
    }),
    createOpenRoute('/version', (store) => designs.newest(store)),
    createOpenRoute('/launch-screen', (store) => {
      const app = apps.ofStore(store.id)
      const { splashScreen, fullScreenSplash } = app?.images ?? {}
      const isFull = app?.fullScreenSplashEnabled === true && Boolean(fullScreenSplash)
      return {
        image: isFull ? fullScreenSplash : splashScreen,
        mode: isFull ? 'full' : 'logo',
        bg: app?.primaryColor,
        durationMs: isFull ? app?.fullScreenSplashMinDurationMs : null,
      }
    }),
    createOpenRoute('/theme', (store, { query }) => {
      if (query.get('version') === 'live') return designs.published(store)
      const snapshot = query.get('snapshot')
      return snapshot ? { theme: designs.snapshotTheme(store, snapshot) } : designs.current(store)
    }),
    createOpenRoute('/categories', (store) => ({
      categories: getShop(store).categories.map((category) => formatCategory(category, store, origin)),
    })),
    createOpenRoute('/offers', (store) => ({ offers: formatOffers(store) })),
    // Example orders: a shopper's own orders require a sign-in, which a preview doesn't have.
    createOpenRoute('/orders', (store) => ({ orders: createExampleOrders(store, now()) })),
    // The test login has a fixed code, which works as long as the login is enabled.
    createOpenRoute(
      '/test-login',
      (store, { json }) => {
        const { enabled, email, otp } = settingsOf(store).value.testLogin
        const isKnown = enabled && json.email === email
        return { isKnown, isRight: isKnown && json.code === otp }
      },
      'POST',
    ),
    createOpenRoute('/products', (store, { query }) => findProducts(store, query, context())),
    createOpenRoute('/products/:productId', (store, { params }) => {
      const product = getShop(store).products.find(
        ({ id, slug }) => id === params.productId || slug === params.productId,
      )
      if (!product) throw new HttpError(404, 'This product is no longer sold.', 'PRODUCT_NOT_FOUND')
      return { product: formatProduct(product, store, context()), reviews: createReviews(product, now()) }
    }),
    createOpenRoute('/settings/general', ({ currency, storeName }) => [
      { id: 'woocommerce_currency', value: currency },
      { id: 'blogname', value: storeName },
    ]),
  ]
}
