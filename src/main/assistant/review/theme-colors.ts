import { isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { getPanelColor } from '#theme/looks/rules/colors'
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
  if (!isRecord(background)) return backgroundColor || defaultColor
  return background.type === 'color' ? background.color : undefined
}

/** Returns the colour behind a section; null for a gradient or an image, on which no text can be measured. */
export function getSectionBackdrop(data: JsonRecord, pageColor: string): string | null {
  const panel = recordOrEmpty(data.sectionStyle).background
  return getPanelColor(data) ?? (isRecord(panel) && panel.type !== 'color' ? null : pageColor)
}

/** Returns the colour behind the text of a section; null if the text is on a gradient or an image. */
export function getColorBehindText(data: JsonRecord, pageColor: string): string | null {
  if (typeof data.backgroundColor === 'string') return data.backgroundColor
  return isTextOnImage(data) ? null : getSectionBackdrop(data, pageColor)
}

/** Whether a section's text is on its own image, as in a banner. */
export const isTextOnImage = ({ imageUrl, creative }: JsonRecord) => Boolean(imageUrl || creative)
