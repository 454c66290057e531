import { summarizeGroupRule } from './describe'
import { bool, col, en, https, int, num, obj, type PlainRule, type Rule, tcol, text } from './rules'
import { FONT_WEIGHT_RULE } from './text'

/** Blur effects of the iPhone's native tab bar, on iOS 18 and earlier. */
export const TAB_BLUR_EFFECTS: readonly string[] = [
  'none',
  'systemDefault',
  'extraLight',
  'light',
  'dark',
  'regular',
  'prominent',
  'systemUltraThinMaterial',
  'systemThinMaterial',
  'systemMaterial',
  'systemThickMaterial',
  'systemChromeMaterial',
  'systemUltraThinMaterialLight',
  'systemThinMaterialLight',
  'systemMaterialLight',
  'systemThickMaterialLight',
  'systemChromeMaterialLight',
  'systemUltraThinMaterialDark',
  'systemThinMaterialDark',
  'systemMaterialDark',
  'systemThickMaterialDark',
  'systemChromeMaterialDark',
]

/** Allowed settings for the tab bar, except for its surface; see `TAB_SURFACE_RULES`. */
export const TAB_BAR_RULES = {
  style: en(
    ['classic', 'floating', 'glass', 'native'],
    'native (the default when none is set, app 17.0.0+): the real iPhone tab bar, Liquid Glass on iOS 26, drawn as the glass pill on Android and the web; classic: a flat bar; floating: a rounded bar above the content; glass: our frosted pill',
  ),
  position: en(['docked', 'floating']),
  activeColor: col('the selected tab'),
  inactiveColor: col(),
  badgeColor: col(),
  badgeTextColor: col(),
  minimizeOnScroll: bool('native style: the bar shrinks while you scroll'),
  minimizeBehavior: en(
    ['never', 'onScrollDown', 'onScrollUp', 'auto'],
    'native style, iOS 26+: when the bar shrinks (wins over minimizeOnScroll)',
  ),
  sidebar: en(
    ['auto', 'tabBar', 'tabSidebar'],
    'native style, iPad: the tabs as a bar, as a sidebar, or the system decides',
  ),
  labelMode: en(
    ['always', 'selected', 'never'],
    'labels on every tab, only the selected one, or none (wins over showLabels)',
  ),
  blurEffect: en(
    // The light and dark variants of each material are accepted too, but not suggested.
    [
      'none',
      'systemDefault',
      'systemUltraThinMaterial',
      'systemThinMaterial',
      'systemMaterial',
      'systemThickMaterial',
      'systemChromeMaterial',
      'light',
      'dark',
      'regular',
      'prominent',
      'extraLight',
    ],
    'native style, iOS 18 and earlier: the blur behind the bar (iOS 26 always draws Liquid Glass)',
  ),
  shadowColor: col('native style, iOS 18 and earlier: the line above the bar'),
  indicatorColor: col('Android: the pill behind the selected tab'),
  indicatorEnabled: bool('Android: show the pill behind the selected tab'),
  rippleColor: col('Android: the touch ripple'),
  popToTopOnLeave: bool('leaving a tab takes it back to its first page'),
  glassStyle: en(
    ['regular', 'clear'],
    'glass style, iOS 26: regular is frosted Liquid Glass, clear is see-through Liquid Glass',
  ),
  glassTint: col('glass style, iOS 26: a tint colour for the Liquid Glass (a see-through colour works best)'),
  glassInteractive: bool('glass style, iOS 26: the glass reacts to touch (on unless turned off)'),
  selectedTint: en(['same', 'accent']),
  cartAccessory: bool('a cart button beside the bar'),
  searchSeparate: bool('search as its own round button'),
  recentOrderStrip: obj<Rule>({ enabled: bool('the latest order above the bar') }),
}

/** The name of an SF Symbol, such as "cart.fill": letters and digits, separated by single dots. */
const SF_SYMBOL = { ...text(60), pattern: /^[a-z\d]+(?:\.[a-z\d]+)*$/ }

/** Allowed settings for a single tab, except for its label, `icon` and action. */
export const TAB_ITEM_RULES = {
  iconImageUrl: https(),
  activeIconImageUrl: https(),
  sfSymbol: SF_SYMBOL,
  sfSymbolActive: SF_SYMBOL,
  badge: text(4),
}

export const TAB_BAR_SHADOW_RULE = obj<PlainRule>({
  color: col(),
  opacity: num(0, 1),
  radius: num(0, 30),
  offsetY: num(-20, 20),
})

/** Allowed settings for the surface of the tab bar: colours, border, shadow and labels. */
export const TAB_SURFACE_RULES: Readonly<Record<string, Rule>> = {
  backgroundColor: tcol('the bar colour (classic and floating fill; glass and native tint)'),
  radius: num(0, 40),
  shadow: {
    ...bool(),
    details: TAB_BAR_SHADOW_RULE,
    doc: "false (no shadow), true (the app's soft shadow) or { color (#hex or rgba, not a light/dark pair), opacity 0-1 (0.08), radius 0-30 (12), offsetY -20..20 (-4) }",
    brief: `false|true|{ ${summarizeGroupRule(TAB_BAR_SHADOW_RULE)} }`,
  },
  labelSize: num(8, 16),
  labelWeight: FONT_WEIGHT_RULE,
  borderColor: tcol(),
  borderWidth: num(0, 3),
  blurIntensity: int(0, 100, 'glass and native styles'),
}
export const TAB_SURFACE_KEYS = Object.keys(TAB_SURFACE_RULES)
