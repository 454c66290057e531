import type { CSSProperties } from 'react'
import { TAB_BAR_RULES } from '#shared/looks/tab-bar'
import type { JsonRecord } from '#shared/records'
import { type App, useApp, useRoute, useShopperState } from '../app-context'
import { type AppRoute, isSameRoute } from '../app-routes'
import { getAppColors } from '../look/backdrop'
import { ensureReadableColor, resolveThemedColor } from '../look/palette'
import {
  getRecordAtPath,
  parseChoice,
  parseColorString,
  parseFontWeight,
  parseNumber,
  recordOrEmpty,
} from '../look/saved-values'
import { px, toRem } from '../look/typography'
import { createSurfaceTextStyle } from '../look/use-surface'
import { Icon } from '../parts/icon'
import { createBoxShadow } from '../sections/section-css'
import { countCartItems } from '../shop/shopper'
import { CartStrip, hasCartStrip } from './cart-strip'
import { hasOrderStrip, OrderStrip } from './order-strip'
import css from './tab-bar.module.css'
import type { TabBarItem } from './tabs'
import { useScrollDirection } from './use-scroll-direction'

/** Returns the style of the tab bar. "classic" with the position "floating" counts as "floating". */
export function getTabBarStyle({ position, style }: JsonRecord): (typeof TAB_BAR_RULES.style.values)[number] {
  const chosen = parseChoice(style, TAB_BAR_RULES.style.values) ?? 'native'
  return chosen === 'classic' && position === 'floating' ? 'floating' : chosen
}

export function TabBar({ tabs, root }: { tabs: readonly TabBarItem[]; root: AppRoute }) {
  const app = useApp()
  const { design, theme } = app
  const route = useRoute()
  const { cart } = useShopperState()
  const look = recordOrEmpty(design.tabBar)
  // The merchant's settings from the Designer, which override those in `look`.
  const designerStyle = recordOrEmpty(getRecordAtPath(theme, 'navigation', 'bottomTabBar').style)
  const style = getTabBarStyle(look)
  const hidesLabels = (designerStyle.showLabels ?? look.showLabels) === false
  const labelMode = parseChoice(look.labelMode, TAB_BAR_RULES.labelMode.values) ?? (hidesLabels ? 'never' : 'always')
  const isMinimized = useIsMinimized(look, style)
  const barStyle = createTabBarStyle(look, designerStyle, app)
  const badgeStyle = {
    backgroundColor: parseColorString(look.badgeColor),
    color: parseColorString(look.badgeTextColor),
  }
  const searchTab = look.searchSeparate === true ? tabs.find((tab) => tab.route.page === 'search') : undefined
  const renderTab = (tab: TabBarItem) => (
    <TabButton
      key={tab.id}
      tab={tab}
      isActive={isSameRoute(tab.route, root)}
      labelMode={tab === searchTab || isMinimized ? 'never' : labelMode}
      badgeStyle={badgeStyle}
      iconSize={parseNumber(look.iconSize, 16, 32) ?? 23}
    />
  )
  return (
    <nav
      className={css.place}
      data-style={style}
      data-clear={(style === 'glass' && look.glassStyle === 'clear') || undefined}
      data-still={look.glassInteractive === false || undefined}
      data-small={isMinimized || undefined}
      style={{ '--side': px(parseNumber(look.margin, 0, 48)) } as CSSProperties}
      aria-label={app.texts('tab.menu')}
    >
      {hasOrderStrip(app, route) && <OrderStrip />}
      {hasCartStrip(app, route, cart) && <CartStrip />}
      <div className={css.row}>
        <div className={css.bar} style={barStyle}>
          {tabs.filter((tab) => tab !== searchTab).map(renderTab)}
        </div>
        {searchTab && (
          <div className={`${css.bar} ${css.alone}`} style={barStyle}>
            {renderTab(searchTab)}
          </div>
        )}
      </div>
    </nav>
  )
}

/** Returns the CSS of the bar itself. The merchant's settings from the Designer (`designerStyle`) override `look`. */
function createTabBarStyle(look: JsonRecord, designerStyle: JsonRecord, { isDark, theme }: App): CSSProperties {
  const style = getTabBarStyle(look)
  const surface =
    resolveThemedColor(designerStyle.backgroundColor, isDark) ?? resolveThemedColor(look.backgroundColor, isDark)
  const tint = style === 'glass' ? parseColorString(look.glassTint) : undefined
  const colors = getAppColors(theme)
  /** Adjusts a saved colour that is unreadable on the bar, for example because only the bar's colour was changed. */
  const toReadable = (color: unknown) =>
    parseColorString(color) &&
    ensureReadableColor(parseColorString(color), tint ?? surface ?? parseColorString(colors.card))
  const isClassic = style === 'classic'
  const borderWidth = parseNumber(look.borderWidth)
  const blur = parseNumber(look.blurIntensity)
  // The native bar marks the selected tab with a pill, and also colours the tab if `selectedTint` is "accent".
  const isMarkedByPill = style === 'native' && look.selectedTint !== 'accent'
  return {
    ...createSurfaceTextStyle(tint ?? surface, colors),
    '--active':
      toReadable(designerStyle.activeColor) ?? (isMarkedByPill ? 'var(--text)' : toReadable(look.activeColor)),
    '--inactive': toReadable(designerStyle.inactiveColor) ?? toReadable(look.inactiveColor),
    '--bar': surface,
    '--tint-glass': tint,
    '--blur': blur === undefined ? undefined : `${blur / 2.5}px`,
    '--pill': look.indicatorEnabled === false ? 'transparent' : parseColorString(look.indicatorColor),
    '--ripple': parseColorString(look.rippleColor),
    '--round': `${parseNumber(look.radius) ?? (isClassic ? 0 : 30)}px`,
    borderColor: parseColorString(designerStyle.borderColor) ?? resolveThemedColor(look.borderColor, isDark),
    borderWidth: isClassic && borderWidth !== undefined ? `${borderWidth}px 0 0` : borderWidth,
    boxShadow: look.shadow === false ? 'none' : createBoxShadow(look.shadow),
    fontSize: toRem(parseNumber(look.labelSize)),
    fontWeight: parseFontWeight(look.labelWeight),
  } as CSSProperties
}

/** Whether the native tab bar is currently minimised, which depends on the scroll direction. */
function useIsMinimized(look: JsonRecord, style: string): boolean {
  const scrollDirection = useScrollDirection()
  const behaviour = look.minimizeBehavior ?? (look.minimizeOnScroll === true ? 'onScrollDown' : 'never')
  if (style !== 'native' || behaviour === 'never') return false
  return behaviour === 'onScrollUp' ? scrollDirection === 'up' && window.scrollY > 0 : scrollDirection === 'down'
}

interface TabButtonProps {
  tab: TabBarItem
  isActive: boolean
  labelMode: 'always' | 'selected' | 'never'
  badgeStyle: CSSProperties
  iconSize: number
}

function TabButton({ tab, isActive, labelMode, badgeStyle, iconSize }: TabButtonProps) {
  const { design, navigation } = useApp()
  const { cart } = useShopperState()
  const resets = recordOrEmpty(design.tabBar).popToTopOnLeave === true
  const count = tab.route.page === 'cart' && cart.length > 0 ? String(countCartItems(cart)) : tab.badge
  return (
    <button
      type="button"
      className={`type-label ${css.tab}`}
      aria-current={isActive ? 'page' : undefined}
      aria-label={tab.label || tab.id}
      onClick={() => navigation.openTab(tab.route, { resets })}
    >
      <span className={css.icon}>
        {tab.image ? (
          <img src={isActive ? tab.activeImage : tab.image} alt="" width={iconSize} height={iconSize} />
        ) : (
          <Icon name={isActive ? tab.icon.replace(/-outline$/, '') : tab.icon} size={iconSize} />
        )}
        {count && (
          <em key={count} style={badgeStyle}>
            {count}
          </em>
        )}
      </span>
      {tab.label && (labelMode === 'always' || (labelMode === 'selected' && isActive)) && <span>{tab.label}</span>}
    </button>
  )
}
