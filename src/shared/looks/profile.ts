import { en, int, json, num, obj, type Rule } from './rules'

/** The shortcut tiles on the Profile tab, in the app's default order. */
export const PROFILE_TILES = ['orders', 'wishlist', 'contact', 'reviews']
const TILES = PROFILE_TILES.join(', ')

/** Allowed settings for the shortcut tiles on the Profile tab. */
export const TILES_RULE = obj<Rule>({
  columns: int(1, 3, { tool: '2 today', form: '' }),
  shape: en(['rounded', 'square', 'pill'], { tool: 'rounded today', form: '' }),
  iconShape: en(['circle', 'rounded', 'square', 'none'], { tool: 'circle today', form: '' }),
  iconSize: num(14, 36),
  layout: en(['stacked', 'row'], {
    tool: 'stacked (icon over the label, today) or row (icon beside it)',
    form: 'Stacked: icon above the text. Row: icon beside the text.',
  }),
  order: {
    ...json({
      tool: `tile ids in the order to draw them (the rest follow in today's order): ${TILES}`,
      form: 'Choose the tiles in the order you want',
    }),
    control: { t: 'some', values: PROFILE_TILES, inOrder: true } as const,
  },
  hidden: {
    ...json({ tool: `tile ids to hide: ${TILES}`, form: 'The tiles to hide' }),
    control: { t: 'some', values: PROFILE_TILES } as const,
  },
})
