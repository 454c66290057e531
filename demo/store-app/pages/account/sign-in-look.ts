import { parseColor } from '#shared/colors'
import type { JsonRecord } from '#shared/records'
import { blend } from '#theme/looks/rules/readability'
import type { App } from '../../app-context'
import { createFillStyle, isBackgroundSet } from '../../look/backdrop'
import { resolveThemedColor } from '../../look/palette'
import {
  findFirstText,
  getRecordAtPath,
  mergeSettings,
  parseChoice,
  parseColorString,
  parseMediaUrl,
  recordOrEmpty,
} from '../../look/saved-values'

/** The colour of a glass panel and its opacity, from 0 to 1. */
const GLASS_COLORS = { light: { color: '#ffffff', opacity: 0.66 }, dark: { color: '#121216', opacity: 0.58 } }
/** The assumed colour of a full-screen picture. Such pictures are darkened to keep the text on them readable. */
const DARKENED_PICTURE_COLOR = '#2c2c30'

/** Returns the appearance settings of the sign-in or registration page. Registration inherits the sign-in settings. */
export function getSignInLook({ design }: App, page: string): JsonRecord {
  const login = getRecordAtPath(design, 'screens', 'login')
  return page === 'register' ? mergeSettings(login, getRecordAtPath(design, 'screens', 'register')) : login
}

/** Returns the background colour that the design sets for the sign-in page; null if the app's background is used. */
export function getSignInBackgroundColor(look: JsonRecord): string | null {
  const stage = recordOrEmpty(look.stage)
  const hero = recordOrEmpty(stage.hero)
  const hasHero = hero.kind === 'wall' || parseMediaUrl(hero.uri) !== undefined
  if (hasHero && hero.position === 'behind') return DARKENED_PICTURE_COLOR
  if (!isBackgroundSet(stage.background)) return null
  const { type, overlayColor } = recordOrEmpty(stage.background)
  const fillColor = createFillStyle(stage.background).backgroundColor
  return type === 'color' || type === 'gradient'
    ? (fillColor ?? null)
    : (parseColorString(overlayColor) ?? DARKENED_PICTURE_COLOR)
}

export const SIGN_IN_PANEL_STYLES = ['card', 'glass', 'sheet'] as const

/** Returns the colour behind the text of the sign-in panel, which depends on the panel's style. */
export function getSignInPanelColor({ design, isDark, theme }: App, look: JsonRecord): string {
  const panel = getRecordAtPath(look, 'stage', 'panel')
  const { background, card } = getRecordAtPath(theme, 'theme', 'colors')
  const fill = resolveThemedColor(panel.backgroundColor, isDark)
  const kind = parseChoice(panel.style, SIGN_IN_PANEL_STYLES)
  const pageColor =
    getSignInBackgroundColor(look) ??
    findFirstText(parseColorString(recordOrEmpty(design.background).color), background, '#ffffff')
  if (kind === undefined) return pageColor
  if (fill && (parseColor(fill)?.alpha ?? 0) >= 0.5) return fill
  if (kind === 'glass') {
    const { color, opacity } = GLASS_COLORS[glassTone(panel, isDark)]
    return blend(color, pageColor, opacity) ?? color
  }
  return findFirstText(parseColorString(card), isDark ? '#1f2937' : '#ffffff')
}

export const glassTone = ({ glassTone: tone }: JsonRecord, isDark: boolean) =>
  parseChoice(tone, ['light', 'dark']) ?? (isDark ? ('dark' as const) : ('light' as const))
