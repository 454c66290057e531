import type { CSSProperties } from 'react'
import { useApp, useShopper } from '../app-context'
import { themedColor } from '../look/palette'
import { choiceOf, colorOf, numberOf, recordAt, recordOf, weightOf } from '../look/settings'
import { rem } from '../look/typography'
import { Icon } from '../parts/icon'
import { isSamePlace, type Place } from '../places'
import { shadowOf } from '../sections/frame-style'
import { countOf } from '../shop/shopper'
import css from './tab-bar.module.css'
import type { Tab } from './tabs'

const STYLES = ['classic', 'floating', 'glass', 'native'] as const

export function TabBar({ tabs, root }: { tabs: readonly Tab[]; root: Place }) {
  const { design, isDark, navigation, theme } = useApp()
  const { cart } = useShopper()
  const look = recordOf(design.tabBar)
  // What the merchant set by hand in the Designer stands here, over the look of the whole bar.
  const own = recordOf(recordAt(theme, 'navigation', 'bottomTabBar').style)
  const style = choiceOf(look.style, STYLES) ?? 'native'
  const fill = themedColor(own.backgroundColor, isDark) ?? themedColor(look.backgroundColor, isDark)
  const borderWidth = numberOf(look.borderWidth, 0, 3)
  const labels =
    choiceOf(look.labelMode, ['always', 'selected', 'never']) ?? (own.showLabels === false ? 'never' : 'always')
  const variables = {
    '--active': colorOf(own.activeColor) ?? colorOf(look.activeColor),
    '--inactive': colorOf(own.inactiveColor) ?? colorOf(look.inactiveColor),
    '--bar': fill,
    borderColor: colorOf(own.borderColor) ?? themedColor(look.borderColor, isDark),
    borderWidth: borderWidth === undefined ? undefined : style === 'classic' ? `${borderWidth}px 0 0` : borderWidth,
    borderRadius: numberOf(look.radius, 0, 40),
    boxShadow: look.shadow === false ? 'none' : shadowOf(look.shadow),
    fontSize: rem(numberOf(look.labelSize, 8, 16)),
    fontWeight: weightOf(look.labelWeight),
  } as CSSProperties
  const badge = { backgroundColor: colorOf(look.badgeColor), color: colorOf(look.badgeTextColor) }
  return (
    <nav className={css.place} data-style={style} aria-label="Main menu">
      <div className={css.bar} style={variables}>
        {tabs.map((tab) => {
          const isActive = isSamePlace(tab.place, root)
          const count = tab.place.page === 'cart' && cart.length > 0 ? String(countOf(cart)) : tab.badge
          return (
            <button
              key={tab.id}
              type="button"
              className={`type-label ${css.tab}`}
              aria-current={isActive ? 'page' : undefined}
              aria-label={tab.label || tab.id}
              onClick={() => navigation.start(tab.place)}
            >
              <span className={css.icon}>
                {tab.image ? (
                  <img src={isActive ? tab.activeImage : tab.image} alt="" width={24} height={24} />
                ) : (
                  <Icon name={isActive ? tab.icon.replace(/-outline$/, '') : tab.icon} size={23} />
                )}
                {count && (
                  <em key={count} style={badge}>
                    {count}
                  </em>
                )}
              </span>
              {tab.label && labels !== 'never' && (labels === 'always' || isActive) && <span>{tab.label}</span>}
            </button>
          )
        })}
      </div>
    </nav>
  )
}
