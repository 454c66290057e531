import { DesignError } from '#shared/design-error'
import { filterRecords, isRecord, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { homeBlocks } from '../../operations/places'
import { appLuma, isOpaqueHexColor } from '../rules/colors'
import { design, done, ensureRecord, mixHex, updateLegacyRecord } from '../writer'
import { BANNER_TINT_AMOUNTS } from './festive-colors'

/** A colour of an image, with its saturation and lightness from 0 to 1. */
export interface Swatch {
  color: string
  s: number
  l: number
}

export interface BannerPalette {
  dominant: string
  accent: string
  swatches: Swatch[]
}

/** Types of sections that get a background panel in the banner's colours. */
const TINTED_SECTIONS: readonly string[] = [
  'CategoryGrid',
  'CustomCategoryGrid',
  'CategoryCarousel',
  'ProductCarousel',
  'HandpickedProducts',
  'InfoStrip',
  'SocialProof',
  'Testimonials',
  'TextImageBlock',
]

const MIN_SATURATION = 0.35
const MIN_LUMA_DIFFERENCE = 0.25

/** Recolours the home page, the card borders and the selected tab to match the banner at the top of the page. */
export function themeFromBanner(theme: StoreTheme, palette: BannerPalette): DesignResult {
  if (!isRecord(palette) || !isOpaqueHexColor(palette.dominant) || !isOpaqueHexColor(palette.accent)) {
    throw new DesignError('The banner palette is not usable.')
  }
  const next = design(theme)
  const savedPageColor = next.theme?.colors?.background
  const page = isOpaqueHexColor(savedPageColor) ? savedPageColor : '#ffffff'
  const { main, second, stands } = pickBannerColors(palette, page)
  if (!stands) {
    throw new DesignError(
      `The banner's colours (${palette.dominant}, ${palette.accent}) are too close to the page colour ${page} to show. Nothing was changed: pick colours with set_section_style, or use a brighter banner.`,
    )
  }
  const stops = [
    { color: mixHex(page, main, BANNER_TINT_AMOUNTS.top), at: 0 },
    { color: mixHex(page, main, BANNER_TINT_AMOUNTS.upper), at: 0.3 },
    { color: page, at: 0.6 },
  ]
  const background = { type: 'gradient', gradient: { angle: 180, stops } }
  ensureRecord(ensureRecord(next.design, 'pages'), 'home').background = background

  const sections = filterRecords(homeBlocks(next)).filter(({ type }) => TINTED_SECTIONS.includes(String(type)))
  for (const [index, section] of sections.entries()) {
    const color = mixHex(page, index % 2 === 0 ? main : second, BANNER_TINT_AMOUNTS.panel)
    const panel = { background: { type: 'color', color }, radius: 20, padding: 12 }
    Object.assign(ensureRecord(ensureRecord(section, 'data'), 'sectionStyle'), panel)
  }
  const cards = ensureRecord(next.design, 'cards')
  cards.borderColor = mixHex(page, main, BANNER_TINT_AMOUNTS.cardBorder)
  cards.borderWidth ??= 1
  const tabBar = ensureRecord(next.design, 'tabBar')
  tabBar.activeColor = tabColor(main, page)
  updateLegacyRecord(recordOrEmpty(next.navigation?.bottomTabBar).style, tabBar, ['activeColor'])

  const count = `${sections.length} section${sections.length === 1 ? '' : 's'}`
  return done(
    next,
    'Banner colours',
    `Coloured the home page from its banner (${main} and ${second}): ${count} on tinted panels, the page fading from the banner colour, card borders and the selected tab`,
  )
}

/**
 * Returns two colours of a banner that stand out from the page; when there are none, `stands` is false. Prefers vivid
 * colours, since the dominant colour of an image is often just its background.
 */
export function pickBannerColors(
  { dominant, accent, swatches }: BannerPalette,
  page: string,
): { main: string; second: string; stands: boolean } {
  const standsOut = (color: string) => Math.abs(luma(color) - luma(page)) >= MIN_LUMA_DIFFERENCE
  const vivid = swatches
    .filter(({ color, s }) => isOpaqueHexColor(color) && s >= MIN_SATURATION && standsOut(color))
    .sort((a, b) => b.s - a.s)
    .map(({ color }) => color)
  const main = vivid[0] ?? [dominant, accent].find(standsOut)
  if (main === undefined) return { main: dominant, second: accent, stands: false }
  const others = standsOut(accent) ? [...vivid, accent] : vivid
  return { main, second: others.find((color) => color !== main) ?? main, stands: true }
}

/** Returns the colour of the selected tab, darkened or lightened if it would not be visible on the bar. */
function tabColor(color: string, page: string): string {
  const isLightPage = luma(page) >= 0.5
  if (isLightPage && luma(color) > 0.72) return mixHex(color, '#000000', 0.4)
  return !isLightPage && luma(color) < 0.18 ? mixHex(color, '#ffffff', 0.4) : color
}

const luma = (color: string) => appLuma(color) ?? 0
