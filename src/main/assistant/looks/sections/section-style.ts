import { DesignError } from '#shared/design-error'
import { inRange, isOneOf } from '#shared/designer/values'
import { FONT_WEIGHTS, TEXT_ANIMATION, TEXT_ANIMATIONS } from '#shared/looks/text'
import { isRecord, type JsonRecord } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { checkBackground, checkScopeColors, findAnywhere } from '../app/backgrounds'
import {
  choiceProblem,
  colorProblem,
  firstProblem,
  type Problem,
  rangeProblem,
  settingProblem,
} from '../rules/problems'
import { copyOf, copyWithDesign, done, recordIn } from '../writer'
import { checkEffects, EFFECTS_SHAPE } from './section-effects'

/** What a section's own style may hold. */
const SECTION_STYLE_KEYS: readonly string[] = [
  'padding',
  'paddingX',
  'paddingY',
  'paddingTop',
  'paddingRight',
  'paddingBottom',
  'paddingLeft',
  'margin',
  'marginX',
  'marginY',
  'marginTop',
  'marginRight',
  'marginBottom',
  'marginLeft',
  'radius',
  'radii',
  'borderWidth',
  'borderTopWidth',
  'borderBottomWidth',
  'borderColor',
  'borderStyle',
  'shadow',
  'opacity',
  'minHeight',
  'width',
  'alignSelf',
  'aspectRatio',
  'rotate',
  'scale',
  'glass',
  'titleStyle',
  'animation',
  'background',
  'effects',
  'colors',
]

const TITLE_STYLE_KEYS = ['color', 'fontSize', 'fontWeight', 'textAlign', 'letterSpacing', 'textTransform', 'animation']

/** How a section can come in. */
export const SECTION_ANIMATIONS: readonly string[] = ['fade', 'slide-up', 'slide-left', 'zoom']

/** How a title can come in. The style `none` removes the animation and never reaches the check. */

/** Lays the given settings over those that the section has; each one replaces its old value whole. */
export function setSectionStyle(theme: StoreTheme, blockId: string, style: JsonRecord): DesignResult {
  checkSectionStyle(style)
  const next = copyOf(theme)
  const { block, screen } = findAnywhere(next, blockId)
  Object.assign(recordIn(recordIn(block as unknown as JsonRecord, 'data'), 'sectionStyle'), style)
  return {
    theme: next,
    target: { screen, blockId, area: 'block', label: 'Section style' },
    summary: "Updated a section's style",
    blockId,
  }
}

/** Gives all section titles one animation, or removes it. */
export function setTextAnimation(theme: StoreTheme, animation: JsonRecord): DesignResult {
  const next = copyWithDesign(theme)
  if (isRecord(animation) && animation.style === 'none') {
    delete next.design.textAnimation
    return done(next, 'Text animation', 'Removed the text animation')
  }
  checkTextAnimation(animation)
  const { style, durationMs, delayMs } = animation
  next.design.textAnimation = {
    style,
    ...(durationMs !== undefined && { durationMs }),
    ...(delayMs !== undefined && { delayMs }),
  }
  return done(next, 'Text animation', 'Updated the text animation')
}

/** Refuses a style that the store app would not draw as written; a gradient in it gets its stored form. */
export function checkSectionStyle(style: unknown): void {
  const keys = SECTION_STYLE_KEYS.join(', ')
  if (!isRecord(style) || Object.keys(style).length === 0) throw new DesignError(`style must be an object of ${keys}.`)
  const problem =
    unknownKeyProblem(style) ??
    spacingProblem(style) ??
    radiiProblem(style.radii) ??
    borderProblem(style) ??
    shadowProblem(style.shadow) ??
    shapeProblem(style) ??
    titleStyleProblem(style.titleStyle) ??
    rangeProblem(style, 'opacity', 0, 1, 'sectionStyle') ??
    rangeProblem(style, 'minHeight', 0, 600, 'sectionStyle') ??
    entranceProblem(style.animation)
  if (problem !== null) throw new DesignError(problem)
  if (style.background !== undefined) checkBackground(style.background, 'sectionStyle.background')
  if (style.effects !== undefined) checkEffects(style.effects)
  if (style.colors !== undefined) checkScopeColors(style.colors, 'sectionStyle.colors')
}

export function checkTextAnimation(animation: unknown, path = 'textAnimation'): void {
  const problem = textAnimationProblem(animation, path)
  if (problem !== null) throw new DesignError(problem)
}

function textAnimationProblem(animation: unknown, path: string): Problem {
  if (!isRecord(animation) || !isOneOf(animation.style, TEXT_ANIMATIONS)) {
    return `${path}.style must be one of ${TEXT_ANIMATIONS.join(', ')} (or "none" to remove it).`
  }
  return firstProblem(['durationMs', 'delayMs'], (key) => settingProblem(TEXT_ANIMATION, animation, key, path))
}

function unknownKeyProblem(style: JsonRecord): Problem {
  const key = Object.keys(style).find((one) => !SECTION_STYLE_KEYS.includes(one))
  if (key === undefined) return null
  const keys = SECTION_STYLE_KEYS.join(', ')
  const problem = `sectionStyle.${key} is not a section setting. Settings: ${keys}.`
  // These are the names that the assistant guesses for live effects.
  const meansEffects = /^(?:effect|motion|animations?Loop|fx|graphics)$/i.test(key)
  return meansEffects ? `${problem} Motion graphics go in "effects": ${EFFECTS_SHAPE}` : problem
}

const PADDINGS = ['padding', 'paddingX', 'paddingY', 'paddingTop', 'paddingRight', 'paddingBottom', 'paddingLeft']
const MARGINS = ['marginX', 'marginY', 'marginTop', 'marginRight', 'marginBottom', 'marginLeft']

function spacingProblem(style: JsonRecord): Problem {
  const { margin } = style
  return (
    firstRangeProblem(style, [...PADDINGS, 'radius'], 0, 80) ??
    (margin === undefined || inRange(margin, 0, 80)
      ? null
      : 'sectionStyle.margin must be between 0 and 80 (use marginTop, marginBottom, marginX or marginY for negative values that overlap).') ??
    firstRangeProblem(style, MARGINS, -80, 80)
  )
}

const CORNERS = ['topLeft', 'topRight', 'bottomRight', 'bottomLeft']

function radiiProblem(radii: unknown): Problem {
  if (radii === undefined) return null
  if (!isRecord(radii)) {
    return 'sectionStyle.radii must be an object of topLeft, topRight, bottomRight, bottomLeft (0 to 80).'
  }
  const key = Object.keys(radii).find((one) => !CORNERS.includes(one) || !inRange(radii[one], 0, 80))
  return key === undefined
    ? null
    : `sectionStyle.radii.${key} must be topLeft, topRight, bottomRight or bottomLeft, between 0 and 80.`
}

function borderProblem(style: JsonRecord): Problem {
  return (
    firstRangeProblem(style, ['borderWidth', 'borderTopWidth', 'borderBottomWidth'], 0, 8) ??
    colorProblem(style, 'borderColor', 'sectionStyle') ??
    choiceProblem(style, 'borderStyle', ['solid', 'dashed', 'dotted'], 'sectionStyle')
  )
}

function shadowProblem(shadow: unknown): Problem {
  if (shadow === undefined || typeof shadow === 'boolean') return null
  if (!isRecord(shadow)) {
    return 'sectionStyle.shadow must be true, false or an object { color, opacity 0-1, radius 0-40, offsetX, offsetY -30 to 30 }.'
  }
  const path = 'sectionStyle.shadow'
  return (
    colorProblem(shadow, 'color', path) ??
    rangeProblem(shadow, 'opacity', 0, 1, path) ??
    rangeProblem(shadow, 'radius', 0, 40, path) ??
    rangeProblem(shadow, 'offsetX', -30, 30, path) ??
    rangeProblem(shadow, 'offsetY', -30, 30, path)
  )
}

function shapeProblem(style: JsonRecord): Problem {
  const { width, rotate } = style
  if (width !== undefined && !inRange(width, 20, 100)) return 'sectionStyle.width is a percent between 20 and 100.'
  const problem =
    choiceProblem(style, 'alignSelf', ['start', 'center', 'end'], 'sectionStyle') ??
    rangeProblem(style, 'aspectRatio', 0.4, 4, 'sectionStyle')
  if (problem !== null) return problem
  if (rotate !== undefined && !inRange(rotate, -20, 20)) {
    return 'sectionStyle.rotate must be between -20 and 20 degrees.'
  }
  return (
    rangeProblem(style, 'scale', 0.8, 1.2, 'sectionStyle') ??
    choiceProblem(style, 'glass', ['light', 'dark'], 'sectionStyle')
  )
}

function titleStyleProblem(title: unknown): Problem {
  if (title === undefined) return null
  const path = 'sectionStyle.titleStyle'
  const keys = TITLE_STYLE_KEYS.join(', ')
  if (!isRecord(title)) return `${path} must be an object of ${keys}.`
  const key = Object.keys(title).find((one) => !TITLE_STYLE_KEYS.includes(one))
  if (key !== undefined) return `${path}.${key} is not a heading setting. Settings: ${keys}.`
  const { fontWeight } = title
  const weight = typeof fontWeight === 'number' ? String(fontWeight) : fontWeight
  return (
    colorProblem(title, 'color', path) ??
    rangeProblem(title, 'fontSize', 10, 48, path) ??
    (weight === undefined || isOneOf(weight, FONT_WEIGHTS)
      ? null
      : 'sectionStyle.titleStyle.fontWeight must be 400 to 900.') ??
    choiceProblem(title, 'textAlign', ['left', 'center', 'right'], path) ??
    rangeProblem(title, 'letterSpacing', -1, 8, path) ??
    choiceProblem(title, 'textTransform', ['none', 'uppercase', 'lowercase', 'capitalize'], path) ??
    (title.animation === undefined ? null : textAnimationProblem(title.animation, `${path}.animation`))
  )
}

function entranceProblem(animation: unknown): Problem {
  if (animation === undefined) return null
  const path = 'sectionStyle.animation'
  if (!isRecord(animation) || !isOneOf(animation.type, SECTION_ANIMATIONS)) {
    return `${path}.type must be one of ${SECTION_ANIMATIONS.join(', ')}.`
  }
  return rangeProblem(animation, 'durationMs', 100, 1500, path) ?? rangeProblem(animation, 'delayMs', 0, 1500, path)
}

function firstRangeProblem(style: JsonRecord, keys: string[], low: number, high: number): Problem {
  return firstProblem(keys, (key) => rangeProblem(style, key, low, high, 'sectionStyle'))
}
