import { DesignError } from '#shared/design-error'
import { inRange, isColor, isOneOf } from '#shared/designer/values'
import { isRecord, type JsonRecord, recordOr } from '#shared/records'
import { flagProblem, type Problem, rangeProblem } from '../rules/problems'
import { FESTIVE_ART_NAMES } from '../rules/tables'

const EFFECT_KEYS = ['border', 'strip', 'frame', 'shine', 'sparkles', 'particles', 'ornaments', 'float', 'behind']

export const EFFECT_BORDER_STYLES = ['beam', 'trail', 'glow', 'pulse']
export const EFFECT_STRIP_EDGES = ['top', 'bottom', 'both']
export const EFFECT_FRAME_STYLES = ['lights', 'mughal', 'ornate', 'deco']
export const EFFECT_FRAME_MOTIONS = ['trail', 'glow', 'shimmer', 'none']
export const EFFECT_PARTICLE_KINDS = ['embers', 'confetti', 'petals', 'snow', 'bokeh', 'stars']
export const EFFECT_ORNAMENT_PLACEMENTS = ['corners', 'top-corners', 'bottom-corners', 'top', 'sides']
export const EFFECT_ORNAMENT_MOTIONS = ['sway', 'float', 'flicker', 'spin', 'none']
const EFFECT_SPEEDS = ['slow', 'normal', 'fast']

const EXAMPLE = {
  border: { style: 'trail', colors: ['#d4a017', '#fde68a'], width: 2, durationMs: 7000 },
  ornaments: { art: ['diwali.toran'], placement: 'top', size: 88, motion: 'sway' },
  shine: { everyMs: 5000 },
}

/** The whole record in one line for the assistant, so that its next call can put everything right. */
export const EFFECTS_SHAPE =
  `effects = { border?: {style: ${EFFECT_BORDER_STYLES.join('|')}, colors: [1-4 hex], width: 1-4, radius?: 0-60, durationMs: 1500-12000}, ` +
  `strip?: true | {edge: ${EFFECT_STRIP_EDGES.join('|')}, colors: [1-3 hex], width: 1-4, durationMs: 1500-9000, pauseMs: 0-8000}, ` +
  `frame?: {style: ${EFFECT_FRAME_STYLES.join('|')}, colors: [1-3 hex], inset: 0-16, spacing: 12-40, durationMs: 1500-8000, glow: bool, motion: ${EFFECT_FRAME_MOTIONS.join('|')}}, ` +
  'shine?: true | {color: hex, opacity: 0.1-0.8, everyMs: 2500-12000}, ' +
  'sparkles?: true | {count: 2-16, colors: [1-4 hex], size: 3-14}, ' +
  `particles?: {kind: ${EFFECT_PARTICLE_KINDS.join('|')}, count: 3-20, colors: [1-5 hex], speed: ${EFFECT_SPEEDS.join('|')}}, ` +
  `ornaments?: {art: [1-4 built-in names such as diwali.toran, diwali.diya, diwali.lantern:#ef4444], placement: ${EFFECT_ORNAMENT_PLACEMENTS.join('|')}, size: 20-96, motion: ${EFFECT_ORNAMENT_MOTIONS.join('|')}, opacity: 0.3-1}, ` +
  `float?: true | {distance: 2-10, durationMs: 2000-8000}, behind?: bool } Example: ${JSON.stringify(EXAMPLE)}`

/** Refuses live effects that the store app would not draw. Null means none. */
export function checkEffects(effects: unknown, path = 'sectionStyle.effects'): void {
  const problem = effectsProblem(effects, path)
  if (problem !== null) throw new DesignError(`${problem} The full shape: ${EFFECTS_SHAPE}`)
}

function effectsProblem(effects: unknown, path: string): Problem {
  if (effects === null) return null
  if (!isRecord(effects)) {
    return `${path} must be an object of ${EFFECT_KEYS.join(', ')} (null removes them).`
  }
  const key = Object.keys(effects).find((one) => !EFFECT_KEYS.includes(one))
  if (key !== undefined) return `${path}.${key} is not an effect. Effects: ${EFFECT_KEYS.join(', ')}.`
  return (
    borderProblem(effects.border, `${path}.border`) ??
    stripProblem(effects.strip, `${path}.strip`) ??
    frameProblem(effects.frame, `${path}.frame`) ??
    flagProblem(effects, 'behind', path) ??
    shineProblem(effects.shine, `${path}.shine`) ??
    sparklesProblem(effects.sparkles, `${path}.sparkles`) ??
    particlesProblem(effects.particles, `${path}.particles`) ??
    ornamentsProblem(effects.ornaments, `${path}.ornaments`) ??
    floatProblem(effects.float, `${path}.float`)
  )
}

function borderProblem(border: unknown, path: string): Problem {
  if (border === undefined || border === null) return null
  const settings = recordOr(border)
  const { colors = settings.color } = settings
  return (
    kindProblem(settings, 'style', EFFECT_BORDER_STYLES, path) ??
    colorsProblem(colors, 4, `${path}.colors`) ??
    rangeProblem(settings, 'width', 1, 4, path) ??
    rangeProblem(settings, 'radius', 0, 60, path) ??
    rangeProblem(settings, 'durationMs', 1500, 12000, path)
  )
}

function stripProblem(strip: unknown, path: string): Problem {
  if (!isRecord(strip)) return switchProblem(strip, path)
  return (
    optionalKindProblem(strip, 'edge', EFFECT_STRIP_EDGES, path) ??
    colorsProblem(strip.colors, 3, `${path}.colors`) ??
    rangeProblem(strip, 'width', 1, 4, path) ??
    rangeProblem(strip, 'durationMs', 1500, 9000, path) ??
    rangeProblem(strip, 'pauseMs', 0, 8000, path)
  )
}

function frameProblem(frame: unknown, path: string): Problem {
  if (frame === undefined || frame === null) return null
  const settings = recordOr(frame)
  return (
    kindProblem(settings, 'style', EFFECT_FRAME_STYLES, path) ??
    colorsProblem(settings.colors, 3, `${path}.colors`) ??
    rangeProblem(settings, 'inset', 0, 16, path) ??
    rangeProblem(settings, 'spacing', 12, 40, path) ??
    rangeProblem(settings, 'durationMs', 1500, 8000, path) ??
    flagProblem(settings, 'glow', path) ??
    optionalKindProblem(settings, 'motion', EFFECT_FRAME_MOTIONS, path)
  )
}

function shineProblem(shine: unknown, path: string): Problem {
  if (!isRecord(shine)) return switchProblem(shine, path)
  return (
    colorsProblem(shine.color, 1, `${path}.color`) ??
    rangeProblem(shine, 'opacity', 0.1, 0.8, path) ??
    rangeProblem(shine, 'everyMs', 2500, 12000, path)
  )
}

function sparklesProblem(sparkles: unknown, path: string): Problem {
  if (!isRecord(sparkles)) return switchProblem(sparkles, path)
  return (
    rangeProblem(sparkles, 'count', 2, 16, path) ??
    colorsProblem(sparkles.colors, 4, `${path}.colors`) ??
    rangeProblem(sparkles, 'size', 3, 14, path)
  )
}

function particlesProblem(particles: unknown, path: string): Problem {
  if (particles === undefined || particles === null) return null
  const settings = recordOr(particles)
  return (
    kindProblem(settings, 'kind', EFFECT_PARTICLE_KINDS, path) ??
    rangeProblem(settings, 'count', 3, 20, path) ??
    colorsProblem(settings.colors, 5, `${path}.colors`) ??
    optionalKindProblem(settings, 'speed', EFFECT_SPEEDS, path)
  )
}

function ornamentsProblem(ornaments: unknown, path: string): Problem {
  if (ornaments === undefined || ornaments === null) return null
  const settings = recordOr(ornaments)
  const art = Array.isArray(settings.art) ? settings.art : [settings.art]
  if (!inRange(art.length, 1, 4) || !art.every(isFestiveArt)) {
    const names = FESTIVE_ART_NAMES.join(', ')
    return `${path}.art must be 1 to 4 built-in drawings (${names}; tint with ':#rrggbb').`
  }
  return (
    optionalKindProblem(settings, 'placement', EFFECT_ORNAMENT_PLACEMENTS, path) ??
    optionalKindProblem(settings, 'motion', EFFECT_ORNAMENT_MOTIONS, path) ??
    rangeProblem(settings, 'size', 20, 96, path) ??
    rangeProblem(settings, 'opacity', 0.3, 1, path)
  )
}

function floatProblem(float: unknown, path: string): Problem {
  if (!isRecord(float)) return switchProblem(float, path)
  return rangeProblem(float, 'distance', 2, 10, path) ?? rangeProblem(float, 'durationMs', 2000, 8000, path)
}

/** For effects that true draws with the app's own settings. */
function switchProblem(value: unknown, name: string): Problem {
  if (value === undefined || value === null || value === true) return null
  return `${name} must be true, null (off) or an object.`
}

/** For the setting that an effect cannot do without. */
function kindProblem(settings: JsonRecord, key: string, values: string[], path: string): Problem {
  return isOneOf(settings[key], values) ? null : `${path}.${key} must be ${values.join(', ')}.`
}

function optionalKindProblem(settings: JsonRecord, key: string, values: string[], path: string): Problem {
  return settings[key] === undefined ? null : kindProblem(settings, key, values, path)
}

function colorsProblem(value: unknown, max: number, name: string): Problem {
  if (value === undefined) return null
  const colors = Array.isArray(value) ? value : [value]
  return inRange(colors.length, 1, max) && colors.every(isColor) ? null : `${name} must be 1 to ${max} colours.`
}

/** A drawing's name, alone or with a tint such as `diwali.lantern:#ef4444`. */
export function isFestiveArt(value: unknown): boolean {
  if (typeof value !== 'string') return false
  return FESTIVE_ART_NAMES.includes(value.replace(/:#[\da-f]{6}$/i, ''))
}
