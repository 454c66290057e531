import type { CSSProperties, ReactNode } from 'react'
import { TOP_BAR } from '#shared/looks/top-bar'
import type { JsonRecord } from '#shared/records'
import { useApp, usePlace, useShopper } from '../app-context'
import { Particles } from '../festive/particles'
import { festiveScene } from '../festive/scene'
import { Backdrop, fillStyle, hasBackground, pageBackground } from '../look/backdrop'
import { keptReadable, readableOn } from '../look/palette'
import {
  choiceOf,
  colorOf,
  firstColor,
  mediaOf,
  numberOf,
  recordAt,
  recordOr,
  recordsIn,
  rowOf,
  textOf,
} from '../look/saved-values'
import { signInLook, stageGround } from '../pages/account/stage'
import { Icon } from '../parts/icon'
import { Logo } from '../parts/logo'
import { type Place, placeOfScreen } from '../places'
import { countOf } from '../shop/shopper'
import css from './top-bar.module.css'

const ICONS: Record<string, string> = {
  cart: 'bag-outline',
  wishlist: 'heart-outline',
  search: 'search-outline',
  profile: 'person-outline',
  orders: 'receipt-outline',
  categories: 'grid-outline',
}
const ICONS_BY_LAYOUT = { default: 1, logoLeftIcons: 3, profileCenter: 2 }

interface TopBarProps {
  title: string
  /** There is a page below this one. */
  canGoBack: boolean
}

export function TopBar({ title, canGoBack }: TopBarProps) {
  const { navigation, texts } = useApp()
  const { page } = usePlace()
  const look = useTopBarLook()
  return (
    <header
      className={css.bar}
      style={look.style}
      data-glass={look.isGlass || undefined}
      data-icons={look.iconStyle}
      data-motion={look.motion}
    >
      {hasBackground(look.background) && <Backdrop background={look.background} />}
      {hasBackground(look.behind) && (
        <span className={css.behind}>
          <Backdrop background={look.behind} fixed />
        </span>
      )}
      {look.scene && (
        <span className={css.lights} aria-hidden="true">
          <Particles festive={look.festive} usual={look.scene.preset.particles} tone={look.scene.tone} most={7} />
        </span>
      )}
      {page === 'home' && !canGoBack ? (
        <HomeBar ground={look.surface} />
      ) : (
        <>
          {canGoBack && (
            <IconButton label={texts('common.back')} icon="chevron-back" onClick={navigation.back} isFirst />
          )}
          {/* A product's page says its name in its own place. */}
          <h1 className={`type-heading ${css.title}`} data-large={!canGoBack || undefined}>
            {page === 'productDetails' ? '' : title}
          </h1>
          {page !== 'search' && (
            <ScreenButton place={{ page: 'search', query: '' }} icon="search-outline" label={texts('common.search')} />
          )}
          {page !== 'cart' && page !== 'checkout' && (
            <ScreenButton place={{ page: 'cart' }} icon="bag-outline" label={texts('common.cart')} />
          )}
        </>
      )}
    </header>
  )
}

/** The home page's own bar: account, logo or name, and up to three icons. */
function HomeBar({ ground }: { ground: string }) {
  const { facts, texts, theme } = useApp()
  const header = recordAt(theme, 'screens', 'home', 'header')
  const layout = choiceOf(header.layout, ['default', 'logoLeftIcons', 'profileCenter']) ?? 'default'
  const icons = (Array.isArray(header.rightIcons) ? recordsIn(header.rightIcons) : [{ icon: 'cart', target: 'Cart' }])
    .flatMap((entry) => {
      const place = placeOfScreen(entry.target) ?? placeOfScreen(entry.icon)
      const name = textOf(entry.icon)
      return place && name ? [{ place, name }] : []
    })
    .slice(0, ICONS_BY_LAYOUT[layout])
  const logo = header.showLogo === true ? (mediaOf(header.logoUrl) ?? facts.logoUrl) : undefined
  const name = textOf(header.title) || facts.storeName
  return (
    <>
      {layout !== 'logoLeftIcons' && (
        <ScreenButton place={{ page: 'profile' }} icon="person-outline" label={texts('tab.account')} isFirst />
      )}
      <span className={css.name} data-centre={layout === 'profileCenter' || undefined}>
        {logo ? (
          <Logo
            src={logo}
            name={name}
            ground={ground}
            style={{
              width: numberOf(header.logoWidth, 20, 240) ?? 150,
              height: numberOf(header.logoHeight, 16, 120) ?? 38,
            }}
          />
        ) : (
          <h1 className={`type-heading ${css.title}`}>{name}</h1>
        )}
      </span>
      {icons.map(({ place, name }) => (
        <ScreenButton
          key={name}
          place={place}
          icon={rowOf(ICONS, name) ?? name}
          label={name.charAt(0).toUpperCase() + name.slice(1)}
        />
      ))}
    </>
  )
}

function ScreenButton({ place, ...button }: Omit<IconButtonProps, 'onClick'> & { place: Place }) {
  const { go } = useApp()
  const { cart } = useShopper()
  return (
    <IconButton {...button} onClick={() => go(place)}>
      {place.page === 'cart' && cart.length > 0 && <em key={countOf(cart)}>{countOf(cart)}</em>}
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

/** A page's own bar goes before what the merchant set by hand for home, and that before the bar of the whole app. */
function useTopBarLook() {
  const app = useApp()
  const { design, theme } = app
  const { page } = usePlace()
  const all = recordOr(design.header)
  const usual = recordAt(theme, 'theme', 'colors')
  const own = recordAt(design, 'pages', page, 'header')
  const byHand =
    page === 'home'
      ? recordAt(theme, 'screens', 'home', 'header', 'style')
      : recordAt(theme, 'navigation', 'stackHeader')
  const pick = (key: string) => own[key] ?? (colorOf(byHand[key]) ? byHand[key] : undefined) ?? all[key]
  const festive = recordOr(all.festive)
  const scene = own.festive !== false && textOf(festive.preset) ? festiveScene(festive, usual.background) : null
  const background: JsonRecord = scene
    ? { type: 'gradient', colors: [scene.colors[0], scene.colors[0]] }
    : recordOr(own.background ?? all.background)
  // A bar in the usual colour of the pages is no bar of its own: it goes on with what this page has behind it.
  const plain = pick('backgroundColor')
  const ownColor = firstColor(fillStyle(background).backgroundColor, plain === usual.background ? undefined : plain)
  const stage = page === 'login' || page === 'register' ? stageGround(signInLook(app, page)) : null
  // Without a colour of its own the bar goes on with what the page begins with.
  const behind = pageBackground(theme, page)
  const below = fillStyle(behind).backgroundColor
  const surface = firstColor(ownColor, stage, below, usual.background, '#ffffff') as string
  const isGlass = pick('glass') === true && !scene
  const words = scene ? scene.words : keptReadable(firstColor(pick('textColor'), usual.text), surface)
  const usualIcons = page === 'home' ? colorOf(usual.primary) : undefined
  const icons = scene ? scene.words : firstColor(pick('iconColor'), usualIcons, words)
  const buttonFill = colorOf(pick('iconBackgroundColor'))
  const badge = colorOf(pick('badgeColor'))
  const iconStyle = choiceOf(pick('iconStyle'), TOP_BAR.iconStyle.values) ?? 'none'
  const buttonSize = numberOf(pick('iconSize'))
  return {
    festive,
    scene,
    background,
    /** The page's own background shows through, but what is scrolled below the bar does not. */
    behind: ownColor || stage || isGlass || recordOr(behind).type === 'color' ? undefined : behind,
    surface,
    isGlass,
    iconStyle,
    motion: choiceOf(pick('iconAnimation'), ['pulse', 'wiggle', 'bounce']),
    style: {
      backgroundColor:
        !ownColor && stage ? 'transparent' : isGlass ? `color-mix(in srgb, ${surface} 68%, transparent)` : surface,
      color: words,
      minHeight: numberOf(pick('height')),
      borderBottomWidth: numberOf(pick('borderWidth')),
      borderColor: colorOf(pick('borderColor')),
      '--bar-icon': keptReadable(icons, iconStyle === 'solid' && buttonFill ? buttonFill : surface),
      '--bar-button': buttonFill,
      '--bar-button-size': pxOf(buttonSize),
      // The icons grow with their buttons, as those can't be seen without a background.
      '--bar-icon-scale': buttonSize && buttonSize / USUAL_BUTTON,
      '--bar-badge': badge,
      '--on-bar-badge': colorOf(pick('badgeTextColor')) ?? (badge && readableOn(badge)),
    } as CSSProperties,
  }
}

/** The height of a page's top bar below the status strip. */
export const barHeight = ({ header, pages }: JsonRecord, page: string): number =>
  numberOf(recordAt(pages, page, 'header').height ?? recordOr(header).height) ?? 54

/** The button that an icon of the usual size stands in. */
const USUAL_BUTTON = 40

const pxOf = (points: number | undefined) => (points === undefined ? undefined : `${points}px`)
