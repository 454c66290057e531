import { type CSSProperties, useContext } from 'react'
import { TOP_BAR_RULES } from '#shared/looks/top-bar'
import type { JsonRecord } from '#shared/records'
import { useApp, useRoute } from '../app-context'
import { getFestiveScene } from '../festive/scene'
import { createFillStyle, pageBackground } from '../look/backdrop'
import { ensureReadableColor, readableOn } from '../look/palette'
import {
  findFirstColor,
  getRecordAtPath,
  parseChoice,
  parseColorString,
  parseNumber,
  parseText,
  recordOrEmpty,
} from '../look/saved-values'
import { px } from '../look/typography'
import { ColorsContext, useSurfaceStyle } from '../look/use-surface'
import { getSignInBackgroundColor, getSignInLook } from '../pages/account/sign-in-look'

/** Returns the style of the top bar: settings of the page, else the merchant's from the Designer, else the app's. */
export function useTopBarLook() {
  const app = useApp()
  const { design, theme } = app
  const { page } = useRoute()
  const colors = useContext(ColorsContext)
  const getSurfaceStyle = useSurfaceStyle()
  const appHeader = recordOrEmpty(design.header)
  const themeColors = getRecordAtPath(theme, 'theme', 'colors')
  const pageHeader = getRecordAtPath(design, 'pages', page, 'header')
  const designerHeader =
    page === 'home'
      ? getRecordAtPath(theme, 'screens', 'home', 'header', 'style')
      : getRecordAtPath(theme, 'navigation', 'stackHeader')
  const getSetting = (key: string) =>
    pageHeader[key] ?? (parseColorString(designerHeader[key]) ? designerHeader[key] : undefined) ?? appHeader[key]
  const festive = recordOrEmpty(appHeader.festive)
  const scene =
    pageHeader.festive !== false && parseText(festive.preset) ? getFestiveScene(festive, themeColors.background) : null
  const background: JsonRecord = scene
    ? { type: 'gradient', colors: [scene.colors[0], scene.colors[0]] }
    : recordOrEmpty(pageHeader.background ?? appHeader.background)
  // Ignores a bar colour that equals the app's background colour, so that the bar adopts the background of the page.
  const barColor = getSetting('backgroundColor')
  const ownColor = findFirstColor(
    createFillStyle(background).backgroundColor,
    barColor === themeColors.background ? undefined : barColor,
  )
  const authColor = page === 'login' || page === 'register' ? getSignInBackgroundColor(getSignInLook(app, page)) : null
  const behind = pageBackground(theme, page)
  const surface = findFirstColor(ownColor, authColor, colors.background, '#ffffff') as string
  const isGlass = getSetting('glass') === true && !scene
  const textColor = scene ? scene.textColor : getSetting('textColor')
  const defaultColor = page === 'home' ? colors.primary : undefined
  const iconColor = scene
    ? scene.textColor
    : findFirstColor(getSetting('iconColor'), defaultColor, textColor, colors.text)
  const buttonFill = parseColorString(getSetting('iconBackgroundColor'))
  const badgeColor = parseColorString(getSetting('badgeColor'))
  const iconStyle = parseChoice(getSetting('iconStyle'), TOP_BAR_RULES.iconStyle.values) ?? 'none'
  const buttonSize = parseNumber(getSetting('iconSize'))
  let barFill = surface
  if (isGlass) barFill = `color-mix(in srgb, ${surface} 68%, transparent)`
  if (!ownColor && authColor) barFill = 'transparent'
  return {
    festive,
    scene,
    background,
    /** The page's background, rendered again inside the bar to hide content that scrolls behind the bar. */
    behind: ownColor || authColor || isGlass || recordOrEmpty(behind).type === 'color' ? undefined : behind,
    surface,
    isGlass,
    iconStyle,
    motion: parseChoice(getSetting('iconAnimation'), ['pulse', 'wiggle', 'bounce']),
    style: {
      ...getSurfaceStyle(surface, textColor),
      backgroundColor: barFill,
      minHeight: parseNumber(getSetting('height')),
      borderBottomWidth: parseNumber(getSetting('borderWidth')),
      borderColor: parseColorString(getSetting('borderColor')),
      '--bar-icon': ensureReadableColor(iconColor, iconStyle === 'solid' && buttonFill ? buttonFill : surface),
      '--bar-button': buttonFill,
      '--bar-button-size': px(buttonSize),
      // Icons grow with their buttons: without a background, a larger button alone would make no visible difference.
      '--bar-icon-scale': buttonSize && buttonSize / DEFAULT_BUTTON_PX,
      '--bar-badge': badgeColor,
      '--on-bar-badge': parseColorString(getSetting('badgeTextColor')) ?? (badgeColor && readableOn(badgeColor)),
    } as CSSProperties,
  }
}

/** Returns the height of a page's top bar in pixels, without the phone's status bar. */
export const getTopBarHeight = ({ header, pages }: JsonRecord, page: string): number =>
  parseNumber(getRecordAtPath(pages, page, 'header').height ?? recordOrEmpty(header).height) ?? 54

/** The button size in pixels at which icons have their default size. */
const DEFAULT_BUTTON_PX = 40
