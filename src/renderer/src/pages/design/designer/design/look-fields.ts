import { color, type FieldSpec, num, select, toggle } from '#shared/designer/fields'
import { FONT_FAMILIES } from '#shared/designer/fonts'
import { BACKGROUND_RULES } from '#shared/looks/background'
import { CARD_LAYOUT_RULES } from '#shared/looks/card-layout'
import type { NumberRule } from '#shared/looks/rules'
import { TAB_BAR_RULES } from '#shared/looks/tab-bar'
import { TYPOGRAPHY_RULES } from '#shared/looks/text'
import { SEARCH_BAR_RULES, TOP_BAR_RULES } from '#shared/looks/top-bar'

export const BACKGROUND_TYPES = createOptions(BACKGROUND_RULES.type, [
  ['color', 'Colour'],
  ['gradient', 'Gradient'],
  ['image', 'Image'],
  ['gif', 'GIF'],
  ['video', 'Video'],
])

export const TAB_BAR_STYLE_FIELDS: readonly FieldSpec[] = [
  select(
    'style',
    'Style',
    filterAllowedChoices(TAB_BAR_RULES.style, [
      ['classic', 'Classic'],
      ['floating', 'Floating'],
      ['glass', 'Glass'],
      ['native', 'iPhone native'],
    ]),
  ),
]

export const GLASS_TAB_BAR_FIELDS: readonly FieldSpec[] = [
  select(
    'glassStyle',
    'Liquid Glass',
    filterAllowedChoices(TAB_BAR_RULES.glassStyle, [
      ['regular', 'Frosted'],
      ['clear', 'Clear'],
    ]),
  ),
  color('glassTint', 'Glass tint', 'primary'),
  toggle('glassInteractive', 'Reacts to touch'),
]

export const TAB_BAR_MINIMIZE_OPTIONS = createOptions(TAB_BAR_RULES.minimizeBehavior, [
  ['never', 'Never'],
  ['onScrollDown', 'Scrolling down'],
  ['onScrollUp', 'Scrolling up'],
  ['auto', 'Automatic'],
])

export const NATIVE_TAB_BAR_FIELDS: readonly FieldSpec[] = [
  {
    ...toggle('searchSeparate', 'Search as its own circle'),
    hint: 'Search sits in its own glass circle beside the bar (iOS 26).',
  },
  {
    ...toggle('cartAccessory', 'Cart button above the bar'),
    hint: 'Shows the cart total above the bar while the cart has items (iOS 26).',
  },
  select(
    'selectedTint',
    'Selected tab',
    filterAllowedChoices(TAB_BAR_RULES.selectedTint, [
      ['same', 'Glass highlight'],
      ['accent', 'Accent colour'],
    ]),
  ),
  color('activeColor', 'Selected tab colour', 'primary'),
  select(
    'sidebar',
    'On iPad',
    filterAllowedChoices(TAB_BAR_RULES.sidebar, [
      ['auto', 'Automatic'],
      ['tabBar', 'Tab bar'],
      ['tabSidebar', 'Sidebar'],
    ]),
  ),
  {
    ...select(
      'blurEffect',
      'Blur on older iPhones',
      filterAllowedChoices(TAB_BAR_RULES.blurEffect, [
        ['systemDefault', 'System default'],
        ['systemUltraThinMaterial', 'Ultra thin'],
        ['systemThinMaterial', 'Thin'],
        ['systemMaterial', 'Regular'],
        ['systemThickMaterial', 'Thick'],
        ['none', 'No blur'],
      ]),
    ),
    hint: 'iOS 18 and earlier. iOS 26 always uses Liquid Glass.',
  },
]

export const COMMON_TAB_BAR_FIELDS: readonly FieldSpec[] = [
  select(
    'labelMode',
    'Labels',
    filterAllowedChoices(TAB_BAR_RULES.labelMode, [
      ['always', 'Always'],
      ['selected', 'Selected tab only'],
      ['never', 'Hidden'],
    ]),
  ),
  {
    ...toggle('popToTopOnLeave', 'Back to the first page'),
    hint: 'Leaving a tab takes it back to its first page.',
  },
  color('indicatorColor', 'Selected tab pill on Android', 'primary'),
  {
    ...toggle('recentOrderStrip.enabled', 'Recent order strip'),
    hint: 'Shows the latest order above the tab bar.',
  },
]

export const PRODUCT_CARD_FIELDS: readonly FieldSpec[] = [
  select('columns', 'Cards per row', [
    [1, '1'],
    [2, '2'],
    [3, '3'],
    [4, '4'],
  ]),
  num('radius', 'Corner radius', ...getRange(CARD_LAYOUT_RULES.radius), 1, { unit: 'px' }),
  toggle('shadow', 'Shadow'),
]

export const FONT_FIELDS: readonly FieldSpec[] = [
  select('fontFamily', 'Font', [['', 'System font'], ...FONT_FAMILIES.map((font) => [font, font] as const)]),
  num('scale', 'Text size', ...getRange(TYPOGRAPHY_RULES.scale), 0.1),
]

export const SEARCH_AND_HEADER_FIELDS: readonly FieldSpec[] = [
  select(
    'search.style',
    'Search bar',
    filterAllowedChoices(SEARCH_BAR_RULES.style, [
      ['normal', 'Normal'],
      ['glass', 'Glass'],
    ]),
  ),
  {
    ...toggle('search.voiceIcon.enabled', 'Animated voice icon'),
    hint: 'A moving mic icon. It does not listen yet.',
  },
  toggle('header.glass', 'Glass header'),
  color('header.backgroundColor', 'Top bar colour', 'background'),
  color('header.textColor', 'Top bar text', 'text'),
  color('header.iconColor', 'Top bar icons', 'text'),
  select(
    'header.iconStyle',
    'Icon buttons',
    filterAllowedChoices(TOP_BAR_RULES.iconStyle, [
      ['glass', 'Glass'],
      ['solid', 'Solid'],
      ['none', 'None'],
    ]),
  ),
  color('header.iconBackgroundColor', 'Icon button colour', 'primary', {
    key: 'header.iconStyle',
    value: 'none',
    not: true,
  }),
  num('header.iconSize', 'Icon button size', ...getRange(TOP_BAR_RULES.iconSize), 1, { unit: 'px' }),
]

/** Returns only the labelled choices that the setting's rule allows. */
function filterAllowedChoices<Value extends string>(
  { values }: { values: readonly Value[] },
  labels: readonly (readonly [Value, string])[],
) {
  return labels.filter(([value]) => values.includes(value))
}

/** Returns the allowed choices as `{ value, label }` objects, the format of a control's `options`. */
function createOptions<Value extends string>(
  rule: { values: readonly Value[] },
  labels: readonly (readonly [Value, string])[],
) {
  return filterAllowedChoices(rule, labels).map(([value, label]) => ({ value, label }))
}

function getRange({ min, max }: NumberRule): [number, number] {
  return [min, max]
}
