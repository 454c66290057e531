import type { CSSProperties } from 'react'
import { SECTION_EFFECT_RULES } from '#shared/looks/section-effects'
import type { JsonRecord } from '#shared/records'
import { FestiveDrawing } from '../festive/drawing'
import {
  lookUpByName,
  parseChoice,
  parseColorString,
  parseNumberByRule,
  parseText,
  recordOrEmpty,
} from '../look/saved-values'
import { parseEffectColors, seconds } from './effect-settings'
import css from './effects.module.css'
import { SectionFrame } from './frame-art'

const PARTICLE_COLORS: Record<string, string[]> = {
  embers: ['#ff9a3c', '#ffcf5c'],
  confetti: ['#ef476f', '#ffd166', '#06d6a0', '#118ab2'],
  petals: ['#f7b2c4', '#f58ea8'],
  snow: ['#ffffff'],
  bokeh: ['#ffe7a8', '#ffd0e0'],
  stars: ['#ffe38a'],
}
const PARTICLE_SECONDS = { slow: 11, normal: 7, fast: 4 }

/** Animated effects over a section, such as sparkles. They don't move when the phone is set to reduced motion. */
export function SectionEffects({ effects }: { effects: unknown }) {
  const { border, strip, frame, shine, sparkles, particles, ornaments, behind } = recordOrEmpty(effects)
  if (Object.keys(recordOrEmpty(effects)).length === 0) return null
  return (
    <span className={css.effects} aria-hidden="true">
      <span className={css.layer} data-behind={behind === true || undefined}>
        {Boolean(shine) && <Shine shine={recordOrEmpty(shine)} />}
        {Boolean(sparkles) && <Sparkles sparkles={recordOrEmpty(sparkles)} />}
        {parseText(recordOrEmpty(particles).kind) && <Particles particles={recordOrEmpty(particles)} />}
      </span>
      {parseText(recordOrEmpty(border).style) && <Border border={recordOrEmpty(border)} />}
      {Boolean(strip) && <Strip strip={recordOrEmpty(strip)} />}
      {parseText(recordOrEmpty(frame).style) && <SectionFrame frame={recordOrEmpty(frame)} />}
      {Boolean(recordOrEmpty(ornaments).art) && <Ornaments ornaments={recordOrEmpty(ornaments)} />}
    </span>
  )
}

function Border({ border }: { border: JsonRecord }) {
  const colors = parseEffectColors(border, ['var(--primary)', 'var(--accent)'])
  const style = {
    '--light': colors[0],
    '--tail': colors[1] ?? colors[0],
    '--width': `${parseNumberByRule(border.width, SECTION_EFFECT_RULES.border.width) ?? 2}px`,
    '--time': seconds(border.durationMs, 5_000),
    borderRadius: parseNumberByRule(border.radius, SECTION_EFFECT_RULES.border.radius),
  } as CSSProperties
  return <span className={css.border} data-style={parseText(border.style)} style={style} />
}

function Strip({ strip }: { strip: JsonRecord }) {
  const edge = parseChoice(strip.edge, SECTION_EFFECT_RULES.strip.edge.values) ?? 'bottom'
  const style = {
    '--light': parseEffectColors(strip, ['var(--accent)'])[0],
    '--time': seconds(strip.durationMs, 3_500),
    height: parseNumberByRule(strip.width, SECTION_EFFECT_RULES.strip.width) ?? 2,
  } as CSSProperties
  return (
    <>
      {edge !== 'bottom' && <span className={css.strip} data-edge="top" style={style} />}
      {edge !== 'top' && <span className={css.strip} style={style} />}
    </>
  )
}

function Shine({ shine }: { shine: JsonRecord }) {
  const style = {
    '--light': parseColorString(shine.color) ?? '#ffffff',
    '--time': seconds(shine.everyMs, 5_000),
    opacity: parseNumberByRule(shine.opacity, SECTION_EFFECT_RULES.shine.opacity) ?? 0.4,
  } as CSSProperties
  return <span className={css.shine} style={style} />
}

function Sparkles({ sparkles }: { sparkles: JsonRecord }) {
  const colors = parseEffectColors(sparkles, ['#ffe38a', '#ffffff'])
  const size = parseNumberByRule(sparkles.size, SECTION_EFFECT_RULES.sparkles.size) ?? 9
  return scatterPositions(parseNumberByRule(sparkles.count, SECTION_EFFECT_RULES.sparkles.count) ?? 7).map(
    ({ index, x, y }) => (
      <span
        key={index}
        className={css.sparkle}
        style={{
          left: `${x}%`,
          top: `${y}%`,
          width: size,
          height: size,
          background: colors[index % colors.length],
          animationDelay: `${-index * 0.55}s`,
        }}
      />
    ),
  )
}

function Particles({ particles }: { particles: JsonRecord }) {
  const kind = parseText(particles.kind)
  const colors = parseEffectColors(particles, lookUpByName(PARTICLE_COLORS, kind) ?? ['#ffffff'])
  const durationSeconds =
    PARTICLE_SECONDS[parseChoice(particles.speed, SECTION_EFFECT_RULES.particles.speed.values) ?? 'normal']
  // Every particle crosses the whole height of the section, so `y` only varies its speed and its start.
  return scatterPositions(parseNumberByRule(particles.count, SECTION_EFFECT_RULES.particles.count) ?? 12).map(
    ({ index, x, y }) => (
      <span
        key={index}
        className={css.particle}
        data-kind={kind}
        style={{
          left: `${x}%`,
          color: colors[index % colors.length],
          animationDuration: `${durationSeconds + (y % 4)}s`,
          animationDelay: `${(-y / 100) * durationSeconds}s`,
        }}
      />
    ),
  )
}

const ORNAMENT_POSITIONS = {
  corners: ['top left', 'top right', 'bottom left', 'bottom right'],
  'top-corners': ['top left', 'top right'],
  'bottom-corners': ['bottom left', 'bottom right'],
  top: ['top left', 'top center', 'top right'],
  sides: ['middle left', 'middle right'],
} satisfies Record<string, string[]>

function Ornaments({ ornaments }: { ornaments: JsonRecord }) {
  const art = (Array.isArray(ornaments.art) ? ornaments.art : [ornaments.art])
    .map(parseText)
    .filter(Boolean)
    .slice(0, 4)
  const positions = lookUpByName(ORNAMENT_POSITIONS, ornaments.placement) ?? ORNAMENT_POSITIONS.corners
  return positions.map((position, index) => (
    <span
      key={position}
      className={css.ornament}
      data-place={position}
      data-motion={parseChoice(ornaments.motion, SECTION_EFFECT_RULES.ornaments.motion.values) ?? 'sway'}
      style={{ opacity: parseNumberByRule(ornaments.opacity, SECTION_EFFECT_RULES.ornaments.opacity) }}
    >
      <FestiveDrawing
        art={art[index % art.length] ?? ''}
        size={parseNumberByRule(ornaments.size, SECTION_EFFECT_RULES.ornaments.size) ?? 44}
      />
    </span>
  ))
}

/** Returns positions in percent that look random, but are the same at every render. */
function scatterPositions(count: number): { index: number; x: number; y: number }[] {
  return Array.from({ length: Math.round(count) }, (_, index) => ({
    index,
    x: (index * 61.8 + 7) % 96,
    y: (index * 38.2 + 11) % 92,
  }))
}
