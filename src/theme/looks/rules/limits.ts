import { CARD_LAYOUT } from '#shared/looks/card-layout'
import { TYPOGRAPHY } from '#shared/looks/text'
import { BLOCK_PAGES, MAX_BLOCKS, SCREENS } from '../../operations/theme-keys'

/** The limits that the service enforces when a design is saved. The store app clamps values to them. */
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
