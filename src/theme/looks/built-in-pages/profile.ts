import { DesignError } from '#shared/design-error'
import { PROFILE_TILES, TILES_RULE } from '#shared/looks/profile'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { done, withNotes } from '../writer'
import { hiddenTileNotes } from './hidden-elements'
import { changePart, keysOf, type LookChange } from './look-change'

/** Changes the shortcut tiles on the Profile tab. */
export function setProfileTiles(theme: StoreTheme, request: LookChange): DesignResult {
  const { next, change, merged } = changePart(theme, request, 'profile', 'tiles', TILES_RULE)
  const { hidden, layout, columns = 2, iconShape, iconSize } = merged
  if (Array.isArray(hidden) && PROFILE_TILES.every((tile) => hidden.includes(tile))) {
    throw new DesignError(
      'Nothing saved. Hiding all four Profile tiles leaves shoppers no way to their orders, wishlist and contact: keep at least one (orders).',
    )
  }
  const notes = [
    layout === 'row' &&
      columns === 3 &&
      'row tiles in 3 columns are narrow: the labels may wrap; 1 or 2 columns read better.',
    iconShape === 'none' && Number(iconSize) < 18 && 'small icons with no backdrop are hard to see.',
    ...hiddenTileNotes(next, change),
  ].filter((note) => note !== false)
  const summary = request.clear
    ? "Profile tiles are back to the app's own look"
    : withNotes(`Updated the Profile tiles (${keysOf(change)})`, notes)
  return done(next, 'Profile tiles', summary, 'screen', 'profile')
}
