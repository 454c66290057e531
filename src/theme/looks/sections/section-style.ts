import { DesignError } from '#shared/design-error'
import { inRange, isOneOf } from '#shared/designer/values'
import type { NumberRule } from '#shared/looks/rules'
import { SECTION_ENTRANCE, SECTION_STYLE, SECTION_TITLE } from '#shared/looks/section'
import { TEXT_ANIMATION, TEXT_ANIMATIONS } from '#shared/looks/text'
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

const TITLE_STYLE_KEYS = [...Object.keys(SECTION_TITLE), 'animation']

const PATH = 'sectionStyle'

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
    plainProblem(style, 'opacity', 'minHeight') ??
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
  const { min, max } = SECTION_STYLE.margin
  return (
    sizeProblem(style, PADDINGS, SECTION_STYLE.padding) ??
    plainProblem(style, 'radius') ??
    (fits(style, 'margin')
      ? null
      : `${PATH}.margin must be between ${min} and ${max} (use marginTop, marginBottom, marginX or marginY for negative values that overlap).`) ??
    sizeProblem(style, MARGINS, SECTION_STYLE.marginX)
  )
}

const CORNERS = ['topLeft', 'topRight', 'bottomRight', 'bottomLeft']

function radiiProblem(radii: unknown): Problem {
  if (radii === undefined) return null
  const { min, max } = SECTION_STYLE.radius
  if (!isRecord(radii)) {
    return `${PATH}.radii must be an object of topLeft, topRight, bottomRight, bottomLeft (${min} to ${max}).`
  }
  const key = Object.keys(radii).find((one) => !CORNERS.includes(one) || !inRange(radii[one], min, max))
  return key === undefined
    ? null
    : `${PATH}.radii.${key} must be topLeft, topRight, bottomRight or bottomLeft, between ${min} and ${max}.`
}

function borderProblem(style: JsonRecord): Problem {
  return (
    sizeProblem(style, ['borderWidth', 'borderTopWidth', 'borderBottomWidth'], SECTION_STYLE.borderWidth) ??
    plainProblem(style, 'borderColor') ??
    choiceProblem(style, 'borderStyle', SECTION_STYLE.borderStyle.values, PATH)
  )
}

function shadowProblem(shadow: unknown): Problem {
  if (shadow === undefined || typeof shadow === 'boolean') return null
  if (!isRecord(shadow)) {
    return `${PATH}.shadow must be true, false or an object { color, opacity 0-1, radius 0-40, offsetX, offsetY -30 to 30 }.`
  }
  const path = `${PATH}.shadow`
  return (
    colorProblem(shadow, 'color', path) ??
    rangeProblem(shadow, 'opacity', 0, 1, path) ??
    rangeProblem(shadow, 'radius', 0, 40, path) ??
    rangeProblem(shadow, 'offsetX', -30, 30, path) ??
    rangeProblem(shadow, 'offsetY', -30, 30, path)
  )
}

function shapeProblem(style: JsonRecord): Problem {
  const { width, rotate } = SECTION_STYLE
  return (
    (fits(style, 'width') ? null : `${PATH}.width is a percent between ${width.min} and ${width.max}.`) ??
    choiceProblem(style, 'alignSelf', SECTION_STYLE.alignSelf.values, PATH) ??
    plainProblem(style, 'aspectRatio') ??
    (fits(style, 'rotate') ? null : `${PATH}.rotate must be between ${rotate.min} and ${rotate.max} degrees.`) ??
    plainProblem(style, 'scale') ??
    choiceProblem(style, 'glass', SECTION_STYLE.glass.values, PATH)
  )
}

function titleStyleProblem(title: unknown): Problem {
  if (title === undefined) return null
  const path = `${PATH}.titleStyle`
  const keys = TITLE_STYLE_KEYS.join(', ')
  if (!isRecord(title)) return `${path} must be an object of ${keys}.`
  const key = Object.keys(title).find((one) => !TITLE_STYLE_KEYS.includes(one))
  if (key !== undefined) return `${path}.${key} is not a heading setting. Settings: ${keys}.`
  const { fontWeight } = title
  const weights = SECTION_TITLE.fontWeight.values
  const weight = typeof fontWeight === 'number' ? String(fontWeight) : fontWeight
  return (
    firstProblem(['color', 'fontSize'], (one) => settingProblem(SECTION_TITLE, title, one, path)) ??
    (weight === undefined || isOneOf(weight, weights)
      ? null
      : `${path}.fontWeight must be ${weights[0]} to ${weights.at(-1)}.`) ??
    choiceProblem(title, 'textAlign', SECTION_TITLE.textAlign.values, path) ??
    settingProblem(SECTION_TITLE, title, 'letterSpacing', path) ??
    choiceProblem(title, 'textTransform', SECTION_TITLE.textTransform.values, path) ??
    (title.animation === undefined ? null : textAnimationProblem(title.animation, `${path}.animation`))
  )
}

function entranceProblem(animation: unknown): Problem {
  if (animation === undefined) return null
  const path = `${PATH}.animation`
  const ways = SECTION_ENTRANCE.type.values
  if (!isRecord(animation) || !isOneOf(animation.type, ways)) return `${path}.type must be one of ${ways.join(', ')}.`
  return firstProblem(['durationMs', 'delayMs'], (key) => settingProblem(SECTION_ENTRANCE, animation, key, path))
}

const fits = (style: JsonRecord, key: keyof typeof SECTION_STYLE): boolean => plainProblem(style, key) === null

const plainProblem = (style: JsonRecord, ...keys: (keyof typeof SECTION_STYLE)[]): Problem =>
  firstProblem(keys, (key) => settingProblem(SECTION_STYLE, style, key, PATH))

/** The same for settings that share a range: the sides of a section have no rules of their own. */
const sizeProblem = (style: JsonRecord, keys: readonly string[], { min, max }: NumberRule): Problem =>
  firstProblem(keys, (key) => rangeProblem(style, key, min, max, PATH))
