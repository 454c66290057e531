import { CARD_LAYOUT_RULES } from '#shared/looks/card-layout'
import { TYPOGRAPHY_RULES } from '#shared/looks/text'
import { BLOCK_PAGES, MAX_BLOCKS, SCREENS } from '../../operations/theme-keys'

/** Limits that the service enforces when a design is saved. The store app also clamps values to them. */
export const LIMITS = {
  maxTabs: 5,
  minColumns: CARD_LAYOUT_RULES.columns.min,
  maxColumns: CARD_LAYOUT_RULES.columns.max,
  minScale: TYPOGRAPHY_RULES.scale.min,
  maxScale: TYPOGRAPHY_RULES.scale.max,
  maxLayoutDepth: 5,
  maxBlocks: MAX_BLOCKS,
}

/** Pages that can have their own background, top bar, colours and padding. */
export const LOOK_PAGES: readonly string[] = [...new Set([...SCREENS, ...BLOCK_PAGES])].filter(
  (page) => page !== 'checkout',
)
