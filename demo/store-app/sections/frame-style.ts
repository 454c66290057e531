import type { CSSProperties } from 'react'
import type { JsonRecord } from '#shared/records'
import { scopedPalette } from '../look/palette'
import { choiceOf, colorOf, numberOf, recordOr } from '../look/saved-values'

const SIDES = ['Top', 'Right', 'Bottom', 'Left'] as const
const CORNERS = { topLeft: 0, topRight: 1, bottomRight: 2, bottomLeft: 3 }

/** The section style that every section may carry, as the style of the element around it. */
export function frameStyle(style: JsonRecord): CSSProperties {
  const { width, rotate, scale, alignSelf } = style
  const share = numberOf(width, 20, 100)
  const turn = [numberOf(rotate, -20, 20), numberOf(scale, 0.8, 1.2)]
  return {
    ...scopedPalette(style.colors),
    padding: sides(style, 'padding', 0),
    margin: sides(style, 'margin', -80),
    borderRadius: corners(style),
    ...border(style),
    boxShadow: shadowOf(style.shadow),
    opacity: numberOf(style.opacity, 0, 1),
    minHeight: numberOf(style.minHeight, 0, 600),
    width: share && `${share}%`,
    alignSelf: share ? SELF[choiceOf(alignSelf, ['start', 'center', 'end']) ?? 'center'] : undefined,
    aspectRatio: numberOf(style.aspectRatio, 0.4, 4),
    rotate: turn[0] ? `${turn[0]}deg` : undefined,
    scale: turn[1],
  }
}

const SELF = { start: 'flex-start', center: 'center', end: 'flex-end' }

/** The four sides from the general setting, that of their axis and their own, the nearest one first. */
function sides(style: JsonRecord, kind: 'padding' | 'margin', least: number): string | undefined {
  const set = SIDES.map((side) => {
    const axis = side === 'Left' || side === 'Right' ? 'X' : 'Y'
    return numberOf(style[kind + side] ?? style[kind + axis] ?? style[kind], least, 80)
  })
  if (set.every((side) => side === undefined)) return undefined
  return set.map((side) => `${side ?? 0}px`).join(' ')
}

function corners(style: JsonRecord): string | number | undefined {
  const radius = numberOf(style.radius, 0, 80)
  const own = recordOr(style.radii)
  if (Object.keys(own).length === 0) return radius
  const all = Array<number>(4).fill(radius ?? 0)
  for (const [corner, at] of Object.entries(CORNERS)) all[at] = numberOf(own[corner], 0, 80) ?? radius ?? 0
  return all.map((corner) => `${corner}px`).join(' ')
}

function border(style: JsonRecord): CSSProperties {
  const width = numberOf(style.borderWidth, 0, 8)
  const top = numberOf(style.borderTopWidth, 0, 8) ?? width
  const bottom = numberOf(style.borderBottomWidth, 0, 8) ?? width
  if (top === undefined && bottom === undefined) return {}
  return {
    borderStyle: choiceOf(style.borderStyle, ['solid', 'dashed', 'dotted']) ?? 'solid',
    borderColor: colorOf(style.borderColor) ?? 'var(--border)',
    borderWidth: `${top ?? 0}px ${width ?? 0}px ${bottom ?? 0}px`,
  }
}

export function shadowOf(value: unknown): string | undefined {
  if (value === true) return '0 8px 24px rgb(20 20 30 / 12%)'
  const { color, opacity, radius, offsetX, offsetY } = recordOr(value)
  if (value === false || Object.keys(recordOr(value)).length === 0) return undefined
  const share = (numberOf(opacity, 0, 1) ?? 0.15) * 100
  const [x, y] = [numberOf(offsetX, -30, 30) ?? 0, numberOf(offsetY, -30, 30) ?? 4]
  const ink = `color-mix(in srgb, ${colorOf(color) ?? '#000000'} ${share}%, transparent)`
  return `${x}px ${y}px ${numberOf(radius, 0, 40) ?? 12}px ${ink}`
}
