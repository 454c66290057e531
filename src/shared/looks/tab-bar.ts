import { summarizeGroupRule } from './describe'
import { bool, boolOnByDefault, col, en, https, int, num, obj, type PlainRule, type Rule, tcol, text } from './rules'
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
  style: en(['classic', 'floating', 'glass', 'native'], {
    tool: 'native (the default when none is set, app 17.0.0+): the real iPhone tab bar, Liquid Glass on iOS 26, drawn as the glass pill on Android and the web; classic: a flat bar; floating: a rounded bar above the content; glass: our frosted pill',
    form: 'Native: the standard iPhone tab bar. Classic: a flat bar. Floating: a rounded bar above the content. Glass: a floating bar of frosted glass.',
  }),
  position: en(['docked', 'floating']),
  activeColor: col('the selected tab'),
  inactiveColor: col(),
  badgeColor: col(),
  badgeTextColor: col(),
  minimizeOnScroll: bool({
    tool: 'native style: the bar shrinks while you scroll',
    form: 'The bar shrinks as you scroll (Native style only)',
  }),
  minimizeBehavior: en(['never', 'onScrollDown', 'onScrollUp', 'auto'], {
    tool: 'native style, iOS 26+: when the bar shrinks (wins over minimizeOnScroll)',
    form: 'When the bar shrinks (Native style on iOS 26 or later)',
  }),
  sidebar: en(['auto', 'tabBar', 'tabSidebar'], {
    tool: 'native style, iPad: show the tabs as a bar or a sidebar, or let the system decide',
    form: 'Show the tabs as a bar or a sidebar, or let the system decide (Native style on iPad)',
  }),
  labelMode: en(['always', 'selected', 'never'], {
    tool: 'labels on every tab, only the selected one, or none (wins over showLabels)',
    form: 'Which tabs show a label',
  }),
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
    {
      tool: 'native style, iOS 18 and earlier: the blur behind the bar (iOS 26 always uses Liquid Glass)',
      form: 'The blur behind the bar (Native style on iOS 18 and earlier). iOS 26 always uses Liquid Glass.',
    },
  ),
  shadowColor: col({
    tool: 'native style, iOS 18 and earlier: the line above the bar',
    form: 'The line above the bar (Native style on iOS 18 and earlier)',
  }),
  indicatorColor: col('Android: the pill behind the selected tab'),
  indicatorEnabled: boolOnByDefault('Android: show the pill behind the selected tab'),
  rippleColor: col('Android: the touch ripple'),
  popToTopOnLeave: bool('leaving a tab takes it back to its first page'),
  glassStyle: en(['regular', 'clear'], {
    tool: 'glass style, iOS 26: regular is frosted Liquid Glass, clear is see-through Liquid Glass',
    form: 'Frosted or clear Liquid Glass (Glass style on iOS 26)',
  }),
  glassTint: col({
    tool: 'glass style, iOS 26: a tint colour for Liquid Glass (see-through colours work best)',
    form: 'Adds a tint to Liquid Glass (Glass style on iOS 26). See-through colours work best.',
  }),
  glassInteractive: boolOnByDefault({
    tool: 'glass style, iOS 26: the glass reacts to touch (on unless turned off)',
    form: 'The glass reacts to touch (Glass style on iOS 26)',
  }),
  selectedTint: en(['same', 'accent']),
  cartAccessory: bool({
    tool: 'a cart button beside the bar',
    form: 'Shows the cart total above the bar while the cart has items (iOS 26).',
  }),
  searchSeparate: bool('show search as a separate round button'),
  recentOrderStrip: obj<Rule>({ enabled: bool('show the latest order above the bar') }),
}

/** The name of an SF Symbol, such as "cart.fill": letters and digits, separated by single dots. */
const SYMBOL = { ...text(60), pattern: /^[a-z\d]+(?:\.[a-z\d]+)*$/ }

/** Allowed settings for a single tab, except for its label, `icon` and action. */
export const TAB_ITEM_RULES = {
  iconImageUrl: https(),
  activeIconImageUrl: https(),
  sfSymbol: SYMBOL,
  sfSymbolActive: SYMBOL,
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
  backgroundColor: tcol({
    tool: 'the bar colour (classic and floating fill; glass and native tint)',
    form: 'The colour of the bar. Glass bars are only lightly tinted.',
  }),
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
  blurIntensity: int(0, 100, { tool: 'glass and native styles', form: 'For the Glass and Native styles only' }),
}
export const TAB_SURFACE_KEYS = Object.keys(TAB_SURFACE_RULES)
