import type { CSSProperties } from 'react'
import type { NumberRule } from '#shared/looks/rules'
import { SECTION_SHADOW_RULES, SECTION_STYLE_RULES } from '#shared/looks/section'
import type { JsonRecord } from '#shared/records'
import { isBackgroundSet } from '../look/backdrop'
import { createColorVariables } from '../look/palette'
import { parseChoice, parseColorString, parseNumberByRule, recordOrEmpty } from '../look/saved-values'

const SIDES = ['Top', 'Right', 'Bottom', 'Left'] as const
const CORNERS = ['topLeft', 'topRight', 'bottomRight', 'bottomLeft']

/** Converts the style settings that every section can have to CSS for its container. */
export function createSectionStyle(style: JsonRecord): CSSProperties {
  const widthPercent = parseNumberByRule(style.width, SECTION_STYLE_RULES.width)
  const rotation = parseNumberByRule(style.rotate, SECTION_STYLE_RULES.rotate)
  return {
    ...createColorVariables(style.colors),
    padding: createSpacing(style, 'padding', SECTION_STYLE_RULES.padding),
    margin: createSpacing(style, 'margin', SECTION_STYLE_RULES.marginX),
    borderRadius: createBorderRadius(style),
    ...createBorderStyle(style),
    boxShadow: createBoxShadow(style.shadow),
    opacity: parseNumberByRule(style.opacity, SECTION_STYLE_RULES.opacity),
    minHeight: parseNumberByRule(style.minHeight, SECTION_STYLE_RULES.minHeight),
    width: widthPercent && `${widthPercent}%`,
    alignSelf: widthPercent
      ? ALIGN_SELF[parseChoice(style.alignSelf, SECTION_STYLE_RULES.alignSelf.values) ?? 'center']
      : undefined,
    aspectRatio: parseNumberByRule(style.aspectRatio, SECTION_STYLE_RULES.aspectRatio),
    rotate: rotation ? `${rotation}deg` : undefined,
    scale: parseNumberByRule(style.scale, SECTION_STYLE_RULES.scale),
  }
}

/** The horizontal margin of a page's content, in pixels. */
export const PAGE_MARGIN_PX = 16
const CARD_GAP = 6
/** Settings that position a section. If a design sets any of them, the section doesn't get the margins of a card. */
const POSITION_SETTINGS = ['margin', 'marginX', 'marginLeft', 'marginRight', 'paddingLeft', 'paddingRight', 'width']

/**
 * Gives a section with its own background and rounded corners the margins of a card, so that it lines up with banners.
 * Its padding replaces the page's margin for its content, so that a scrolling row still reaches the edge.
 */
export function applyCardMargins(look: JsonRecord): { look: JsonRecord; style?: CSSProperties } {
  const isCard = isBackgroundSet(look.background) && Boolean(createBorderRadius(look))
  if (!isCard || POSITION_SETTINGS.some((key) => look[key] !== undefined)) return { look }
  const edge = parseNumberByRule(look.paddingX ?? look.padding, SECTION_STYLE_RULES.padding) ?? PAGE_MARGIN_PX
  return {
    look: { marginY: CARD_GAP, ...look, marginX: PAGE_MARGIN_PX, paddingX: 0 },
    style: { '--edge': `${edge}px` } as CSSProperties,
  }
}

const ALIGN_SELF = { start: 'flex-start', center: 'center', end: 'flex-end' }

/** Returns the CSS value for all four sides. `paddingLeft` overrides `paddingX`, which overrides `padding`. */
function createSpacing(style: JsonRecord, property: 'padding' | 'margin', range: NumberRule): string | undefined {
  const values = SIDES.map((side) => {
    const axis = side === 'Left' || side === 'Right' ? 'X' : 'Y'
    return parseNumberByRule(style[property + side] ?? style[property + axis] ?? style[property], range)
  })
  if (values.every((side) => side === undefined)) return undefined
  return values.map((side) => `${side ?? 0}px`).join(' ')
}

function createBorderRadius(style: JsonRecord): string | number | undefined {
  const radius = parseNumberByRule(style.radius, SECTION_STYLE_RULES.radius)
  const radii = recordOrEmpty(style.radii)
  if (Object.keys(radii).length === 0) return radius
  return CORNERS.map(
    (corner) => `${parseNumberByRule(radii[corner], SECTION_STYLE_RULES.radius) ?? radius ?? 0}px`,
  ).join(' ')
}

function createBorderStyle(style: JsonRecord): CSSProperties {
  const width = parseNumberByRule(style.borderWidth, SECTION_STYLE_RULES.borderWidth)
  const top = parseNumberByRule(style.borderTopWidth, SECTION_STYLE_RULES.borderWidth) ?? width
  const bottom = parseNumberByRule(style.borderBottomWidth, SECTION_STYLE_RULES.borderWidth) ?? width
  if (top === undefined && bottom === undefined) return {}
  return {
    borderStyle: parseChoice(style.borderStyle, SECTION_STYLE_RULES.borderStyle.values) ?? 'solid',
    borderColor: parseColorString(style.borderColor) ?? 'var(--border)',
    borderWidth: `${top ?? 0}px ${width ?? 0}px ${bottom ?? 0}px`,
  }
}

/** Converts a saved shadow to CSS. True stands for the default shadow; an empty object means no shadow. */
export function createBoxShadow(value: unknown): string | undefined {
  if (value === true) return '0 8px 24px rgb(20 20 30 / 12%)'
  const shadow = recordOrEmpty(value)
  if (Object.keys(shadow).length === 0) return undefined
  const { color, opacity, radius, offsetX, offsetY } = shadow
  const opacityPercent = (parseNumberByRule(opacity, SECTION_SHADOW_RULES.opacity) ?? 0.15) * 100
  const x = parseNumberByRule(offsetX, SECTION_SHADOW_RULES.offsetX) ?? 0
  const y = parseNumberByRule(offsetY, SECTION_SHADOW_RULES.offsetY) ?? 4
  const blur = parseNumberByRule(radius, SECTION_SHADOW_RULES.radius) ?? 12
  const shadowColor = `color-mix(in srgb, ${parseColorString(color) ?? '#000000'} ${opacityPercent}%, transparent)`
  return `${x}px ${y}px ${blur}px ${shadowColor}`
}
