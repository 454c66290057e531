import type { ReactNode } from 'react'
import { useApp, useRoute, useShopperState } from '../app-context'
import { type AppRoute, parseScreenRoute } from '../app-routes'
import { FestiveParticles } from '../festive/particles'
import { BackgroundLayer, isBackgroundSet } from '../look/backdrop'
import {
  filterRecords,
  getRecordAtPath,
  lookUpByName,
  parseChoice,
  parseMediaUrl,
  parseNumber,
  parseText,
} from '../look/saved-values'
import { Icon } from '../parts/icon'
import { Logo } from '../parts/logo'
import { countCartItems } from '../shop/shopper'
import css from './top-bar.module.css'
import { useTopBarLook } from './top-bar-look'

const ICONS: Record<string, string> = {
  cart: 'bag-outline',
  wishlist: 'heart-outline',
  search: 'search-outline',
  profile: 'person-outline',
  orders: 'receipt-outline',
  categories: 'grid-outline',
}
const MAX_ICONS_BY_LAYOUT = { default: 1, logoLeftIcons: 3, profileCenter: 2 }

interface TopBarProps {
  title: string
  canGoBack: boolean
}

export function TopBar({ title, canGoBack }: TopBarProps) {
  const { navigation, texts } = useApp()
  const { page } = useRoute()
  const look = useTopBarLook()
  return (
    <header
      className={css.bar}
      style={look.style}
      data-glass={look.isGlass || undefined}
      data-icons={look.iconStyle}
      data-motion={look.motion}
    >
      {isBackgroundSet(look.background) && <BackgroundLayer background={look.background} />}
      {isBackgroundSet(look.behind) && (
        <span className={css.behind}>
          <BackgroundLayer background={look.behind} fixed />
        </span>
      )}
      {look.scene && (
        <span className={css.lights} aria-hidden="true">
          <FestiveParticles
            festive={look.festive}
            defaultKind={look.scene.preset.particles}
            tone={look.scene.tone}
            maxCount={7}
          />
        </span>
      )}
      {page === 'home' && !canGoBack ? (
        <HomeBar surfaceColor={look.surface} />
      ) : (
        <>
          {canGoBack && (
            <IconButton label={texts('common.back')} icon="chevron-back" onClick={navigation.back} isFirst />
          )}
          {/* The product page shows the product's name in its content. */}
          <h1 className={`type-heading ${css.title}`} data-large={!canGoBack || undefined}>
            {page === 'productDetails' ? '' : title}
          </h1>
          {page !== 'search' && (
            <PageButton route={{ page: 'search', query: '' }} icon="search-outline" label={texts('common.search')} />
          )}
          {page !== 'cart' && page !== 'checkout' && (
            <PageButton route={{ page: 'cart' }} icon="bag-outline" label={texts('common.cart')} />
          )}
        </>
      )}
    </header>
  )
}

/** The home page's top bar: account button, logo or store name, and up to three icons. */
function HomeBar({ surfaceColor }: { surfaceColor: string }) {
  const { facts, texts, theme } = useApp()
  const header = getRecordAtPath(theme, 'screens', 'home', 'header')
  const layout = parseChoice(header.layout, ['default', 'logoLeftIcons', 'profileCenter']) ?? 'default'
  const savedIcons = Array.isArray(header.rightIcons) ? header.rightIcons : [{ icon: 'cart', target: 'Cart' }]
  const icons = filterRecords(savedIcons)
    .flatMap((entry) => {
      const route = parseScreenRoute(entry.target) ?? parseScreenRoute(entry.icon)
      const name = parseText(entry.icon)
      return route && name ? [{ route, name }] : []
    })
    .slice(0, MAX_ICONS_BY_LAYOUT[layout])
  const logoUrl = header.showLogo === true ? (parseMediaUrl(header.logoUrl) ?? facts.logoUrl) : undefined
  const storeName = parseText(header.title) || facts.storeName
  return (
    <>
      {layout !== 'logoLeftIcons' && (
        <PageButton route={{ page: 'profile' }} icon="person-outline" label={texts('tab.account')} isFirst />
      )}
      <span className={css.name} data-centre={layout === 'profileCenter' || undefined}>
        {logoUrl ? (
          <Logo
            src={logoUrl}
            name={storeName}
            surfaceColor={surfaceColor}
            style={{
              width: parseNumber(header.logoWidth, 20, 240) ?? 150,
              height: parseNumber(header.logoHeight, 16, 120) ?? 38,
            }}
          />
        ) : (
          <h1 className={`type-heading ${css.title}`}>{storeName}</h1>
        )}
      </span>
      {icons.map(({ route, name }) => (
        <PageButton
          key={name}
          route={route}
          icon={lookUpByName(ICONS, name) ?? name}
          label={name.charAt(0).toUpperCase() + name.slice(1)}
        />
      ))}
    </>
  )
}

function PageButton({ route, ...button }: Omit<IconButtonProps, 'onClick'> & { route: AppRoute }) {
  const { go } = useApp()
  const { cart } = useShopperState()
  return (
    <IconButton {...button} onClick={() => go(route)}>
      {route.page === 'cart' && cart.length > 0 && <em key={countCartItems(cart)}>{countCartItems(cart)}</em>}
    </IconButton>
  )
}

interface IconButtonProps {
  label: string
  icon: string
  onClick: () => void
  isFirst?: boolean
  children?: ReactNode
}

const IconButton = ({ label, icon, onClick, isFirst, children }: IconButtonProps) => (
  <button type="button" className={css.button} data-first={isFirst || undefined} aria-label={label} onClick={onClick}>
    <Icon name={icon} size={22} tag="div" />
    {children}
  </button>
)
