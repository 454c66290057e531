import { useCallback, useEffect, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react'
import { getAppLanguage } from '#shared/app-copy/overrides'
import type { StoreTheme } from '#shared/theme'
import { type App, AppContext, RouteContext } from './app-context'
import type { AppRoute, LinkTarget } from './app-routes'
import { AppLayout } from './around/frame'
import { getVisibleTabs, isTabRoute } from './around/tabs'
import { pageColors } from './look/backdrop'
import { cardLook } from './look/cards'
import { clampDesign } from './look/clamp-design'
import { isDarkColor } from './look/palette'
import { getRecordAtPath, recordOrEmpty } from './look/saved-values'
import { createTextLookup } from './look/texts'
import { ColorsContext } from './look/use-surface'
import { createNavigation } from './navigation'
import { reportRoute } from './page-hooks'
import { PAGE_COMPONENTS, titleOf } from './pages'
import { QuickView } from './pages/product/quick-view'
import { CardLookContext } from './parts/product-card'
import { Toast, useToast } from './parts/toast'
import type { PreviewOptions } from './preview-options'
import { Sections } from './sections/section'
import type { CatalogueData, Product, StoreFacts, StoreService } from './service'
import { createCatalogue } from './shop/catalogue'
import { createShopperStore } from './shop/shopper'

interface StoreAppProps {
  options: PreviewOptions
  service: StoreService
  facts: StoreFacts
  /** Products, categories and offers; null while loading. */
  goods: CatalogueData | null
  theme: StoreTheme
}

const renderSections: App['sections'] = (blocks) => <Sections blocks={blocks} />

/** A store's shopping app, rendered from its saved design. */
export function StoreApp({ options, service, facts, goods, theme }: StoreAppProps) {
  const navigation = useMemo(() => createNavigation(history, window), [])
  const shopper = useMemo(() => createShopperStore(facts.id, browserStorage()), [facts.id])
  const entries = useSyncExternalStore(navigation.subscribe, navigation.entries)
  const language = getAppLanguage(theme)
  const isDraft = options.design.kind === 'draft'
  const showsPlaceholders = useChangedPlaceholders(recordOrEmpty(theme.design).skeleton, { isDraft })
  const catalogue = useMemo(() => goods && createCatalogue(goods, facts, language), [goods, facts, language])
  const texts = useMemo(() => createTextLookup(theme), [theme])
  const tabs = useMemo(() => getVisibleTabs(theme, texts), [theme, texts])
  const design = useMemo(() => clampDesign(theme.design), [theme])
  const toast = useToast()
  const [quickView, setQuickView] = useState<{ product: Product; openedOn: AppRoute } | null>(null)

  const go = useCallback(
    (target: LinkTarget | AppRoute | null) => {
      if (!target) return
      if ('url' in target) return void window.open(target.url, '_blank', 'noopener')
      const route = 'route' in target ? target.route : target
      if (isTabRoute(tabs, route)) navigation.start(route)
      else navigation.open(route)
    },
    [navigation, tabs],
  )

  const closeQuickView = useCallback(() => setQuickView(null), [])
  const root = entries[0] ?? { page: 'home', scroll: 0 }
  const route = entries.at(-1) ?? root
  const app: App = {
    service,
    facts,
    catalogue,
    theme,
    design,
    texts,
    language,
    isDark: isDarkColor(getRecordAtPath(theme, 'theme', 'colors').background),
    isDraft: isDraft && options.pollMs > 0,
    opensOffersAutomatically: !isDraft || options.pollMs > 0,
    showsExampleOrders: isDraft,
    tabs,
    navigation,
    go,
    shopper,
    sections: renderSections,
    notify: toast.notify,
    quickView: (product) => setQuickView({ product, openedOn: route }),
  }
  const colors = useMemo(() => pageColors(theme, route.page), [theme, route.page])
  const cards = useMemo(() => cardLook(design.cards, colors, theme), [design, colors, theme])
  const title = titleOf(route, app)
  const hasProducts = catalogue !== null

  // Restores the scroll position, and repeats this once the products are loaded: until then, the page is too short.
  useLayoutEffect(() => {
    if (hasProducts || route.scroll === 0) window.scrollTo(0, route.scroll)
  }, [route, hasProducts])
  useEffect(() => reportRoute(route, title), [route, title])
  useEffect(() => {
    document.documentElement.lang = language
  }, [language])
  useEffect(() => {
    window.addEventListener('pagehide', navigation.keep)
    return () => window.removeEventListener('pagehide', navigation.keep)
  }, [navigation])

  const PageComponent = PAGE_COMPONENTS[route.page] ?? PAGE_COMPONENTS.home
  return (
    <AppContext value={app}>
      <RouteContext value={route}>
        <ColorsContext value={colors}>
          <CardLookContext value={cards}>
            <AppLayout
              insets={options.insets}
              maintenance={options.design.kind === 'live' ? facts.maintenance : null}
              title={title}
              canGoBack={entries.length > 1}
              root={root}
              toast={<Toast toast={toast.shown} onEnd={toast.end} />}
            >
              <AppContext value={showsPlaceholders ? { ...app, catalogue: null } : app}>
                <PageComponent />
              </AppContext>
              {/* The quick view is only shown on the page where it was opened. */}
              {quickView?.openedOn === route && (
                <QuickView key={quickView.product.id} product={quickView.product} onClose={closeQuickView} />
              )}
            </AppLayout>
          </CardLookContext>
        </ColorsContext>
      </RouteContext>
    </AppContext>
  )
}

const PLACEHOLDER_PREVIEW_MS = 1_800

/**
 * Returns true briefly after a design has changed its loading placeholders. Otherwise the merchant would never see
 * them, as the preview loads everything at once.
 */
function useChangedPlaceholders(skeleton: unknown, { isDraft }: { isDraft: boolean }): boolean {
  const settings = JSON.stringify(skeleton)
  const [previewedSettings, setPreviewedSettings] = useState(settings)
  useEffect(() => {
    const timer = setTimeout(() => setPreviewedSettings(settings), PLACEHOLDER_PREVIEW_MS)
    return () => clearTimeout(timer)
  }, [settings])
  return isDraft && settings !== previewedSettings
}

/** Returns `localStorage`; null when the browser blocks storage for this page. */
function browserStorage(): Storage | null {
  try {
    return localStorage
  } catch {
    return null
  }
}
