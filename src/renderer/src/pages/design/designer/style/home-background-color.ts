import { listOrEmpty, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { DesignDocument } from '#shared/theme'

/**
 * Returns the colour of the home page's own background, or its first gradient colour. Returns an empty string if the
 * home page has no background, so that the app's background is visible.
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
  return candidates.map(stringOrEmpty).find(Boolean) ?? (homeBackground.type ? 'transparent' : '')
}
