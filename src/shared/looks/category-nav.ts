import { bool, col, en, num, obj, type Rule, strictInt } from './rules'

export const NAV_COLOR_KEYS = [
  'background',
  'text',
  'selectedText',
  'selectedBackground',
  'indicator',
  'border',
  'imageBackground',
] as const

/** Allowed settings for the strip, grid or list in which shoppers pick a category. */
export const CATEGORY_NAV_RULES = {
  enabled: bool(),
  style: {
    ...en(
      ['tabs', 'pills', 'rounded-image', 'cards', 'grid', 'list'],
      'tabs, pills, rounded-image, cards, grid or list',
    ),
    // Alternative names that the assistant tends to use.
    alias: {
      roundedImage: 'rounded-image',
      rounded_image: 'rounded-image',
      'round-image': 'rounded-image',
      circles: 'rounded-image',
      chips: 'pills',
      pill: 'pills',
      tab: 'tabs',
      card: 'cards',
    },
  },
  shape: en(['circle', 'rounded', 'squircle']),
  size: en(['small', 'medium', 'large']),
  indicator: en(['underline', 'filled', 'outline']),
  position: {
    ...en(['top', 'aboveProducts', 'sidebar'], 'top, aboveProducts or sidebar'),
    alias: { 'above-products': 'aboveProducts', above: 'aboveProducts', left: 'sidebar', side: 'sidebar' },
  },
  animation: en(['spring', 'fade', 'none']),
  gap: num(0, 32),
  columns: strictInt(2, 5, 'for the grid style'),
  sidebarWidth: { ...num(88, 240), step: 1 },
  showImages: bool(),
  showAll: bool('an "All" chip'),
  showLabels: bool(),
  sticky: bool('stays in view while you scroll'),
  colors: obj(Object.fromEntries(NAV_COLOR_KEYS.map((name) => [name, col()]))),
}
export const CATEGORY_NAV_RULE = obj<Rule>(CATEGORY_NAV_RULES)
