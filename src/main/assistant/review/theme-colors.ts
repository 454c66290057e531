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
