import { listOrEmpty, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { DesignDocument } from '#shared/theme'

/**
 * Returns the colour of the home page's own background, or its first gradient colour; "transparent" for a background
 * without a colour, such as an image. Returns an empty string if the home page has no background, so that the app's
 * background is visible.
 */
export function getHomeBackgroundColor({ home, design }: DesignDocument): string {
  const { background, colors } = recordOrEmpty(recordOrEmpty(design.pages).home)
  const homeBackground = recordOrEmpty(background)
  const [firstStop] = listOrEmpty(recordOrEmpty(homeBackground.gradient).stops)
  const candidates = [
    homeBackground.color,
    recordOrEmpty(firstStop).color,
    recordOrEmpty(colors).background,
    home.backgroundColor,
  ]
  const color = candidates.map(stringOrEmpty).find(Boolean)
  return color ?? (homeBackground.type ? 'transparent' : '')
}
