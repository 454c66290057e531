import { DesignError } from '#shared/design-error'
import { PROFILE_TILES, TILES_RULE } from '#shared/looks/profile'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { appendNotes, done } from '../writer'
import { type AppearanceChange, changePagePart, listKeys } from './look-change'

/** Changes the look of the shortcut tiles on the Profile tab. Throws if all of them would be hidden. */
export function setProfileTiles(theme: StoreTheme, request: AppearanceChange): DesignResult {
  const { next, change, merged } = changePagePart(theme, request, 'profile', 'tiles', TILES_RULE)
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
  ].filter((note) => note !== false)
  const summary = request.clear
    ? "Profile tiles are back to the app's own look"
    : appendNotes(`Updated the Profile tiles (${listKeys(change)})`, notes)
  return done(next, 'Profile tiles', summary, 'screen', 'profile')
}
