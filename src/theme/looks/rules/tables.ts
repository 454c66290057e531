import { CARD_LAYOUT } from '#shared/looks/card-layout'
import { TYPOGRAPHY } from '#shared/looks/text'
import { BLOCK_PAGES, MAX_BLOCKS, SCREENS } from '../../operations/theme-keys'

/** What the service takes when a design is saved, and the store app normalises to. */
export const LIMITS = {
  maxTabs: 5,
  minColumns: CARD_LAYOUT.columns.min,
  maxColumns: CARD_LAYOUT.columns.max,
  minScale: TYPOGRAPHY.scale.min,
  maxScale: TYPOGRAPHY.scale.max,
  maxLayoutDepth: 5,
  maxBlocks: MAX_BLOCKS,
}

/** The pages that can have a background, a top bar, colours and a padding of their own. */
export const LOOK_PAGES: readonly string[] = [...new Set([...SCREENS, ...BLOCK_PAGES])].filter(
  (page) => page !== 'checkout',
)

/** The festive drawings that are built into the store app. */
export const FESTIVE_ART_NAMES: readonly string[] = [
  'holi.pichkari',
  'holi.cloud',
  'holi.bowl',
  'holi.splash',
  'holi.rangoli',
  'holi.petal',
  'diwali.diya',
  'diwali.lantern',
  'diwali.rangoli',
  'diwali.firework',
  'diwali.marigold',
  'diwali.toran',
  'diwali.sparkler',
  'diwali.coin',
  'diwali.lights',
  'christmas.tree',
  'christmas.gift',
  'christmas.bauble',
  'christmas.star',
  'christmas.snowflake',
  'christmas.candycane',
]
