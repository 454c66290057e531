import type { CSSProperties } from 'react'
import type { NumberRule } from '#shared/looks/rules'
import { SECTION_SHADOW, SECTION_STYLE } from '#shared/looks/section'
import type { JsonRecord } from '#shared/records'
import { hasBackground } from '../look/backdrop'
import { scopedPalette } from '../look/palette'
import { choiceOf, colorOf, recordOr, sizeOf } from '../look/saved-values'

const SIDES = ['Top', 'Right', 'Bottom', 'Left'] as const
const CORNERS = { topLeft: 0, topRight: 1, bottomRight: 2, bottomLeft: 3 }

/** Converts the style settings that every section can have to CSS for its container. */
export function sectionCss(style: JsonRecord): CSSProperties {
  const share = sizeOf(style.width, SECTION_STYLE.width)
  const rotation = sizeOf(style.rotate, SECTION_STYLE.rotate)
  return {
    ...scopedPalette(style.colors),
    padding: sides(style, 'padding', SECTION_STYLE.padding),
    margin: sides(style, 'margin', SECTION_STYLE.marginX),
    borderRadius: corners(style),
    ...border(style),
    boxShadow: shadowOf(style.shadow),
    opacity: sizeOf(style.opacity, SECTION_STYLE.opacity),
    minHeight: sizeOf(style.minHeight, SECTION_STYLE.minHeight),
    width: share && `${share}%`,
    alignSelf: share ? ALIGN_SELF[choiceOf(style.alignSelf, SECTION_STYLE.alignSelf.values) ?? 'center'] : undefined,
    aspectRatio: sizeOf(style.aspectRatio, SECTION_STYLE.aspectRatio),
    rotate: rotation ? `${rotation}deg` : undefined,
    scale: sizeOf(style.scale, SECTION_STYLE.scale),
  }
}

/** The horizontal margin of a page's content, in pixels. */
export const PAGE_EDGE = 16
const CARD_GAP = 6
/** Settings that position a section. If a design sets any of them, the section doesn't get the margins of a card. */
const POSITION_SETTINGS = ['margin', 'marginX', 'marginLeft', 'marginRight', 'paddingLeft', 'paddingRight', 'width']

/**
 * Gives a section with its own background and rounded corners the margins of a card, so that it lines up with banners.
 * Its padding replaces the page's margin for its content, so that a scrolling row still reaches the edge.
 */
export function asCard(look: JsonRecord): { look: JsonRecord; style?: CSSProperties } {
  const isCard = hasBackground(look.background) && Boolean(corners(look))
  if (!isCard || POSITION_SETTINGS.some((key) => look[key] !== undefined)) return { look }
  const edge = sizeOf(look.paddingX ?? look.padding, SECTION_STYLE.padding) ?? PAGE_EDGE
  return {
    look: { marginY: CARD_GAP, ...look, marginX: PAGE_EDGE, paddingX: 0 },
    style: { '--edge': `${edge}px` } as CSSProperties,
  }
}

const ALIGN_SELF = { start: 'flex-start', center: 'center', end: 'flex-end' }

/** Returns the CSS value for all four sides. `paddingLeft` overrides `paddingX`, which overrides `padding`. */
function sides(style: JsonRecord, kind: 'padding' | 'margin', range: NumberRule): string | undefined {
  const set = SIDES.map((side) => {
    const axis = side === 'Left' || side === 'Right' ? 'X' : 'Y'
    return sizeOf(style[kind + side] ?? style[kind + axis] ?? style[kind], range)
  })
  if (set.every((side) => side === undefined)) return undefined
  return set.map((side) => `${side ?? 0}px`).join(' ')
}

function corners(style: JsonRecord): string | number | undefined {
  const radius = sizeOf(style.radius, SECTION_STYLE.radius)
  const own = recordOr(style.radii)
  if (Object.keys(own).length === 0) return radius
  const all = Array<number>(4).fill(radius ?? 0)
  for (const [corner, index] of Object.entries(CORNERS))
    all[index] = sizeOf(own[corner], SECTION_STYLE.radius) ?? radius ?? 0
  return all.map((corner) => `${corner}px`).join(' ')
}

function border(style: JsonRecord): CSSProperties {
  const width = sizeOf(style.borderWidth, SECTION_STYLE.borderWidth)
  const top = sizeOf(style.borderTopWidth, SECTION_STYLE.borderWidth) ?? width
  const bottom = sizeOf(style.borderBottomWidth, SECTION_STYLE.borderWidth) ?? width
  if (top === undefined && bottom === undefined) return {}
  return {
    borderStyle: choiceOf(style.borderStyle, SECTION_STYLE.borderStyle.values) ?? 'solid',
    borderColor: colorOf(style.borderColor) ?? 'var(--border)',
    borderWidth: `${top ?? 0}px ${width ?? 0}px ${bottom ?? 0}px`,
  }
}

export function shadowOf(value: unknown): string | undefined {
  if (value === true) return '0 8px 24px rgb(20 20 30 / 12%)'
  const { color, opacity, radius, offsetX, offsetY } = recordOr(value)
  if (value === false || Object.keys(recordOr(value)).length === 0) return undefined
  const share = (sizeOf(opacity, SECTION_SHADOW.opacity) ?? 0.15) * 100
  const [x, y] = [sizeOf(offsetX, SECTION_SHADOW.offsetX) ?? 0, sizeOf(offsetY, SECTION_SHADOW.offsetY) ?? 4]
  const ink = `color-mix(in srgb, ${colorOf(color) ?? '#000000'} ${share}%, transparent)`
  return `${x}px ${y}px ${sizeOf(radius, SECTION_SHADOW.radius) ?? 12}px ${ink}`
}
