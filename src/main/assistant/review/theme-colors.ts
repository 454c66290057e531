import { type JsonRecord, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { getThemeColor } from '#theme/looks/rules/readability'

/** The app's saved colours. `background`, the colour of the page, is always set. */
export type ThemeColors = JsonRecord & { background: string }

export function getThemeColors(theme: StoreTheme): ThemeColors {
  return {
    ...recordOrEmpty(recordOrEmpty(theme.theme).colors),
    background: getThemeColor(theme, 'background') ?? '#ffffff',
  }
}

/**
 * Returns the colour behind the text of a top bar, or `defaultColor` if the bar has none. Undefined for a gradient or an
 * image, which cover the bar's plain colour.
 */
export function getTopBarColor({ background, backgroundColor }: JsonRecord, defaultColor?: unknown): unknown {
  if (!background) return backgroundColor || defaultColor
  const { type, color } = recordOrEmpty(background)
  return type === 'color' ? color : undefined
}
