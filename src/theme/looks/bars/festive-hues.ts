import type { FestivePreset } from '#shared/looks/festive'
import { own, recordOr, textOr } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { isPlainHex } from '../rules/colors'
import { mixHex } from '../writer'

/** The colour in which each festival tints what lies around its band. */
export const FESTIVE_ACCENT: Readonly<Record<FestivePreset, string>> = {
  diwali: '#fbbf24',
  holi: '#f43f5e',
  christmas: '#facc15',
  sparkle: '#a5b4fc',
}

/** How far the page colour goes towards a festival's accent. */
export const FESTIVE_TINT = { homeBackground: 0.16, cardBorder: 0.4 }

/** How far it goes towards the colours of the banner that the home page takes after. */
export const BANNER_TINT = { top: 0.32, upper: 0.1, panel: 0.14, cardBorder: 0.45 }

/**
 * The colours that the home background and the card borders may have beside the theme's own: those of the festive band,
 * and of the banner whose colour the selected tab took. Tints are among them, as a mix can have a hue of its own.
 */
export function festiveHues(theme: StoreTheme): string[] {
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
