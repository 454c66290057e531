import type { FestivePreset } from '#shared/looks/festive'
import { getOwn, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { isOpaqueHexColor } from '../rules/colors'
import { mixHex } from '../writer'

/** The accent colour of each festival. The home background and the card borders are tinted with it. */
export const FESTIVE_ACCENT: Readonly<Record<FestivePreset, string>> = {
  diwali: '#fbbf24',
  holi: '#f43f5e',
  christmas: '#facc15',
  sparkle: '#a5b4fc',
}

/** How much of a festival's accent is mixed into the page colour, from 0 to 1. */
export const FESTIVE_TINT_AMOUNTS = { homeBackground: 0.16, cardBorder: 0.4 }

/** How much of a banner's colours is mixed into the page colour to match the home page to the banner, from 0 to 1. */
export const BANNER_TINT_AMOUNTS = { top: 0.32, upper: 0.1, panel: 0.14, cardBorder: 0.45 }

/**
 * Returns the accent colours that are allowed on the home page besides the theme's own: the current festival's accent,
 * and the colour of the selected tab, which may come from a banner. Includes their tints, which can have another hue.
 */
export function getHomeAccentColors(theme: StoreTheme): string[] {
  const { header, tabBar } = recordOrEmpty(theme?.design)
  const festivalAccent = getOwn(FESTIVE_ACCENT, stringOrEmpty(recordOrEmpty(recordOrEmpty(header).festive).preset))
  const selectedTabColor = stringOrEmpty(recordOrEmpty(tabBar).activeColor)
  const pageColor = theme?.theme?.colors?.background
  const withTints = (color: string, tints: number[]) =>
    isOpaqueHexColor(color) && isOpaqueHexColor(pageColor)
      ? [color, ...tints.map((tint) => mixHex(pageColor, color, tint))]
      : [color]
  return [
    ...(festivalAccent ? withTints(festivalAccent, Object.values(FESTIVE_TINT_AMOUNTS)) : []),
    ...(selectedTabColor ? withTints(selectedTabColor, Object.values(BANNER_TINT_AMOUNTS)) : []),
  ]
}
