import { en, int, json, num, obj, type Rule } from './rules'

/** The shortcut tiles on the Profile tab, in the app's default order. */
export const PROFILE_TILES = ['orders', 'wishlist', 'contact', 'reviews']
const TILES = PROFILE_TILES.join(', ')

/** Allowed settings for the shortcut tiles on the Profile tab. */
export const TILES_RULE = obj<Rule>({
  columns: int(1, 3, '2 today'),
  shape: en(['rounded', 'square', 'pill'], 'rounded today'),
  iconShape: en(['circle', 'rounded', 'square', 'none'], 'circle today'),
  iconSize: num(14, 36),
  layout: en(['stacked', 'row'], 'stacked (icon over the label, today) or row (icon beside it)'),
  order: json(`tile ids in the order to draw them (the rest follow in today's order): ${TILES}`),
  hidden: json(`tile ids to hide: ${TILES}`),
})
