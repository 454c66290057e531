import { listOrEmpty, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { getHomeAccentColors } from '#theme/looks/bars/festive-colors'
import { backgroundColors, hueChroma, offPalette } from '#theme/looks/rules/colors'
import {
  createFinding,
  createWarningFinding,
  type FindingLocation,
  type ReviewFinding,
} from '#theme/looks/rules/finding'
import { getSavedPages } from './saved-sections'
import { getThemeColors, type ThemeColors } from './theme-colors'

const HEADER_KEYS = ['backgroundColor', 'textColor', 'iconColor', 'iconBackgroundColor', 'borderColor']
const SEARCH_KEYS = ['backgroundColor', 'textColor', 'borderColor', 'iconColor', 'placeholderColor']

/** Finds colours left over from an older palette, with a separate finding for each colour. */
export function paletteLeftoverFindings(theme: StoreTheme): ReviewFinding[] {
  const colors = getThemeColors(theme)
  const design = recordOrEmpty(theme.design)
  const header = recordOrEmpty(design.header)
  const search = recordOrEmpty(design.search)
  const cards = recordOrEmpty(design.cards)
  // The colours of the festive header and the banners also fit the home page and the card borders.
  const homeAccents = getHomeAccentColors(theme)

  const findLeftovers = (
    severity: ReviewFinding['severity'],
    location: FindingLocation,
    saved: unknown,
    { name, fix, alsoFitting }: { name: string; fix: string; alsoFitting?: readonly string[] },
  ) =>
    backgroundColors(saved)
      .filter((color) => offPalette(color, colors, alsoFitting))
      .map((color) =>
        createFinding(
          severity,
          location,
          `${name} ${color} is left over from an older palette: its hue is not in the current theme.`,
          fix,
        ),
      )

  return [
    ...findLeftovers('error', 'all', design.background, {
      name: 'The app-wide background',
      fix: `set_background scope 'app' with ${colors.background} (or a 4 percent tint of the accent).`,
    }),
    ...Object.entries(recordOrEmpty(design.pages)).flatMap(([page, settings]) =>
      findLeftovers('error', page, recordOrEmpty(settings).background, {
        name: `The ${page} page background`,
        fix: `set_background {page: '${page}'} with ${colors.background} or a soft tint of the accent.`,
        alsoFitting: page === 'home' ? homeAccents : [],
      }),
    ),
    ...getSavedPages(theme).flatMap(([page, { backgroundColor }]) =>
      findLeftovers('warn', page, backgroundColor, {
        name: `The ${page} screen colour`,
        fix: `update_screen ${page} backgroundColor ${colors.background}.`,
      }),
    ),
    ...HEADER_KEYS.flatMap((key) =>
      findLeftovers('warn', 'all', header[key], {
        name: `The top bar ${key}`,
        fix: `set_header_search header ${key} from the new palette (set_app_theme sets it).`,
      }),
    ),
    ...SEARCH_KEYS.flatMap((key) =>
      findLeftovers('warn', 'all', search[key], {
        name: `The search bar ${key}`,
        fix: `set_header_search search ${key} from the new palette (text: the theme text colour).`,
      }),
    ),
    ...['backgroundColor', 'borderColor'].flatMap((key) =>
      findLeftovers('warn', 'all', cards[key], {
        name: `The product cards ${key}`,
        fix: `set_cards ${key} from the new palette.`,
        alsoFitting: key === 'borderColor' ? homeAccents : [],
      }),
    ),
    ...successColorFindings(colors),
    ...listOrEmpty(recordOrEmpty(header.festive).colors).flatMap((color) =>
      findLeftovers('warn', 'home', color, {
        name: 'The festive band colour',
        fix: 'set_festive_header again without colors (it follows the theme) or with colours of the new palette.',
      }),
    ),
  ]
}

const VIVID_CHROMA = 60

/** Checks the app's success colour, which is used for the main button of the cart. */
function successColorFindings(colors: ThemeColors): ReviewFinding[] {
  const { success } = colors
  if (!offPalette(success, colors) || (hueChroma(success)?.chroma ?? 0) < VIVID_CHROMA) return []
  return [
    createWarningFinding(
      'cart',
      `The cart's Checkout button uses the theme success colour ${success}, which is not in this palette.`,
      'set_app_theme with success set to the primary colour (or a deep tone of the accent) so the main button of the cart belongs to the theme; white must read on it.',
    ),
  ]
}
