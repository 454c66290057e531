import type { FestivePreset } from '#shared/looks/festive'
import { own, recordOr, textOr } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { isPlainHex } from '../rules/colors'
import { mixHex } from '../writer'

/** The accent colour of each festival, which tints the home background and the card borders. */
export const FESTIVE_ACCENT: Readonly<Record<FestivePreset, string>> = {
  diwali: '#fbbf24',
  holi: '#f43f5e',
  christmas: '#facc15',
  sparkle: '#a5b4fc',
}

/** The share of a festival's accent that is mixed into the page colour. */
export const FESTIVE_TINT = { homeBackground: 0.16, cardBorder: 0.4 }

/** The share of a banner's colours that is mixed into the page colour when the home page is coloured to match it. */
export const BANNER_TINT = { top: 0.32, upper: 0.1, panel: 0.14, cardBorder: 0.45 }

/**
 * Returns colours that fit the home background and card borders besides the theme's own: those of the festive band, and
 * of the banner whose colour the selected tab has. Tints are included, as a mix can have another hue.
 */
export function festiveColors(theme: StoreTheme): string[] {
  const { header, tabBar } = recordOr(theme?.design)
  const festival = own(FESTIVE_ACCENT, textOr(recordOr(recordOr(header).festive).preset))
  const selectedTab = textOr(recordOr(tabBar).activeColor)
  const page = theme?.theme?.colors?.background
  const withTints = (color: string, tints: number[]) =>
    isPlainHex(color) && isPlainHex(page) ? [color, ...tints.map((tint) => mixHex(page, color, tint))] : [color]
  return [
    ...(festival ? withTints(festival, Object.values(FESTIVE_TINT)) : []),
    ...(selectedTab ? withTints(selectedTab, Object.values(BANNER_TINT)) : []),
  ]
}
