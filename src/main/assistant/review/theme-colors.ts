import { type JsonRecord, recordOr } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { themeColor } from '#theme/looks/rules/readability'

/** The app's saved colours. `background`, the colour of the page, is always set. */
export type ThemeColors = JsonRecord & { background: string }

export function colorsOf(theme: StoreTheme): ThemeColors {
  return { ...recordOr(recordOr(theme.theme).colors), background: themeColor(theme, 'background') ?? '#ffffff' }
}
