import { getPath } from '#shared/designer/schema'
import type { FestivePreset } from '#shared/looks/festive'
import { filterRecords, getOwn, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { homeBlocks } from '../../operations/places'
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

/** The corners and padding of the panels that sections get to match a banner. */
export const BANNER_PANEL = { radius: 20, padding: 12 }

/**
 * Returns the tints that match the home page to a banner, each with the share of the banner's colour, from 0 to 1. The
 * selected tab has the banner's main colour. `pageColor` is the page colour that the tints were mixed with.
 */
export function getBannerTints(theme: StoreTheme, pageColor: unknown): ReadonlyMap<unknown, number> {
  const bannerColor = getPath(theme.design, 'tabBar.activeColor')
  if (!isOpaqueHexColor(pageColor) || !isOpaqueHexColor(bannerColor)) return new Map()
  const shares = Object.values(BANNER_TINT_AMOUNTS)
  const tints = new Map<unknown, number>(shares.map((share) => [mixHex(pageColor, bannerColor, share), share]))
  const panelColors = filterRecords(homeBlocks(theme)).flatMap(({ data }) => {
    const { background, radius, padding } = recordOrEmpty(recordOrEmpty(data).sectionStyle)
    const isPanel = radius === BANNER_PANEL.radius && padding === BANNER_PANEL.padding
    return isPanel ? [recordOrEmpty(background).color] : []
  })
  // Every other panel has a tint of the banner's second colour.
  if (panelColors.some((color) => tints.has(color))) {
    for (const color of panelColors) tints.set(color, BANNER_TINT_AMOUNTS.panel)
  }
  return tints
}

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
