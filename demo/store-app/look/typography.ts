import type { CSSProperties } from 'react'
import { FONT_FAMILIES } from '#shared/designer/fonts'
import { RULES_BY_TEXT_ROLE, TEXT_ANIMATIONS, TEXT_ROLE_RULES } from '#shared/looks/text'
import {
  getRecordAtPath,
  parseChoice,
  parseColorString,
  parseFontWeight,
  parseNumber,
  recordOrEmpty,
} from './saved-values'

/** The fonts bundled with the app. Any other font falls back to the first one. */
const FONTS = ['Inter Variable', ...FONT_FAMILIES]

function fontStack(family: unknown): string | undefined {
  const font = FONTS.find((name) => name === family)
  return font && `'${font}', 'Inter Variable', system-ui, sans-serif`
}

/**
 * Converts fonts and text roles to CSS variables. `createColorVariables` handles the colours of text roles, together
 * with the app's other colours.
 */
export function createTypographyVariables(saved: unknown): CSSProperties {
  const typography = recordOrEmpty(saved)
  const variables: Record<string, string | number> = {
    '--font': fontStack(typography.fontFamily) ?? (fontStack('Inter Variable') as string),
  }
  for (const role of Object.keys(RULES_BY_TEXT_ROLE)) {
    const { family, size, weight, letterSpacing, textTransform } = getRecordAtPath(typography, 'roles', role)
    const set = (name: string, value: string | number | undefined) => {
      if (value !== undefined) variables[`--${role}-${name}`] = value
    }
    set('font', fontStack(family))
    set('weight', parseFontWeight(weight))
    set('size', toRem(parseNumber(size)))
    set('spacing', px(parseNumber(letterSpacing)))
    set('case', parseChoice(textTransform, TEXT_ROLE_RULES.textTransform.values))
  }
  return variables as CSSProperties
}

/** The text roles that can be animated. Body text is excluded, so that it stays easy to read. */
const ANIMATED_ROLES = ['heading', 'price', 'label', 'button'] as const

/** Returns the animation of each text role as data attributes for the app's root element. */
export const getTextRoleAnimations = (saved: unknown): Record<string, string | undefined> =>
  Object.fromEntries(
    ANIMATED_ROLES.map((role) => [
      `data-${role}-motion`,
      parseChoice(getRecordAtPath(saved, 'roles', role).animation, TEXT_ANIMATIONS),
    ]),
  )

export const textScale = (typography: unknown): number => parseNumber(recordOrEmpty(typography).scale) ?? 1

/** Converts a text size to `rem`, so that it follows the merchant's text scale. */
export const toRem = (points: number | undefined) => (points === undefined ? undefined : `${points / 16}rem`)

/** Adds the unit that a size needs in a CSS variable. */
export const px = (points: number | undefined) => (points === undefined ? undefined : `${points}px`)

/** Converts saved text settings to CSS, omitting unset values. Accepts alternative names, such as `size`. */
export function createTextStyle(saved: unknown): CSSProperties {
  const text = recordOrEmpty(saved)
  return removeUndefinedStyles({
    color: parseColorString(text.color),
    fontFamily: fontStack(text.family ?? text.font),
    fontSize: toRem(parseNumber(text.fontSize ?? text.size, 8, 96)),
    fontWeight: parseFontWeight(text.fontWeight ?? text.weight),
    letterSpacing: px(parseNumber(text.letterSpacing, -2, 12)),
    textAlign: parseChoice(text.textAlign ?? text.align, ['left', 'center', 'right']),
    textTransform: parseChoice(text.textTransform, TEXT_ROLE_RULES.textTransform.values),
  })
}

/** Removes undefined values, which would override those of an earlier style when both are merged. */
export const removeUndefinedStyles = (style: CSSProperties): CSSProperties =>
  Object.fromEntries(Object.entries(style).filter(([, value]) => value !== undefined))
