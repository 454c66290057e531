import type { CSSProperties } from 'react'
import { SECTION_EFFECTS } from '#shared/looks/section-effects'
import type { JsonRecord } from '#shared/records'
import { Drawing } from '../festive/drawing'
import { choiceOf, colorOf, recordOr, rowOf, sizeOf, textOf } from '../look/saved-values'
import { colorsOf, seconds } from './effect-settings'
import css from './effects.module.css'
import { Frame } from './frame-art'

const PARTICLE_COLORS: Record<string, string[]> = {
  embers: ['#ff9a3c', '#ffcf5c'],
  confetti: ['#ef476f', '#ffd166', '#06d6a0', '#118ab2'],
  petals: ['#f7b2c4', '#f58ea8'],
  snow: ['#ffffff'],
  bokeh: ['#ffe7a8', '#ffd0e0'],
  stars: ['#ffe38a'],
}
const SPEEDS = { slow: 11, normal: 7, fast: 4 }

/** Animated effects over a section, such as sparkles. They don't move when the phone is set to reduced motion. */
export function Effects({ effects }: { effects: unknown }) {
  const { border, strip, frame, shine, sparkles, particles, ornaments, behind } = recordOr(effects)
  if (Object.keys(recordOr(effects)).length === 0) return null
  return (
    <span className={css.effects} aria-hidden="true">
      <span className={css.layer} data-behind={behind === true || undefined}>
        {Boolean(shine) && <Shine shine={recordOr(shine)} />}
        {Boolean(sparkles) && <Sparkles sparkles={recordOr(sparkles)} />}
        {textOf(recordOr(particles).kind) && <Particles particles={recordOr(particles)} />}
      </span>
      {textOf(recordOr(border).style) && <Border border={recordOr(border)} />}
      {Boolean(strip) && <Strip strip={recordOr(strip)} />}
      {textOf(recordOr(frame).style) && <Frame frame={recordOr(frame)} />}
      {Boolean(recordOr(ornaments).art) && <Ornaments ornaments={recordOr(ornaments)} />}
    </span>
  )
}

function Border({ border }: { border: JsonRecord }) {
  const colors = colorsOf(border, ['var(--primary)', 'var(--accent)'])
  const style = {
    '--light': colors[0],
    '--tail': colors[1] ?? colors[0],
    '--width': `${sizeOf(border.width, SECTION_EFFECTS.border.width) ?? 2}px`,
    '--time': seconds(border.durationMs, 5_000),
    borderRadius: sizeOf(border.radius, SECTION_EFFECTS.border.radius),
  } as CSSProperties
  return <span className={css.border} data-style={textOf(border.style)} style={style} />
}

function Strip({ strip }: { strip: JsonRecord }) {
  const edge = choiceOf(strip.edge, SECTION_EFFECTS.strip.edge.values) ?? 'bottom'
  const style = {
    '--light': colorsOf(strip, ['var(--accent)'])[0],
    '--time': seconds(strip.durationMs, 3_500),
    height: sizeOf(strip.width, SECTION_EFFECTS.strip.width) ?? 2,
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
    '--light': colorOf(shine.color) ?? '#ffffff',
    '--time': seconds(shine.everyMs, 5_000),
    opacity: sizeOf(shine.opacity, SECTION_EFFECTS.shine.opacity) ?? 0.4,
  } as CSSProperties
  return <span className={css.shine} style={style} />
}

function Sparkles({ sparkles }: { sparkles: JsonRecord }) {
  const colors = colorsOf(sparkles, ['#ffe38a', '#ffffff'])
  const size = sizeOf(sparkles.size, SECTION_EFFECTS.sparkles.size) ?? 9
  return scatterPositions(sizeOf(sparkles.count, SECTION_EFFECTS.sparkles.count) ?? 7).map(({ index, x, y }) => (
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
  ))
}

function Particles({ particles }: { particles: JsonRecord }) {
  const kind = textOf(particles.kind)
  const colors = colorsOf(particles, rowOf(PARTICLE_COLORS, kind) ?? ['#ffffff'])
  const time = SPEEDS[choiceOf(particles.speed, SECTION_EFFECTS.particles.speed.values) ?? 'normal']
  return scatterPositions(sizeOf(particles.count, SECTION_EFFECTS.particles.count) ?? 12).map(({ index, x, y }) => (
    <span
      key={index}
      className={css.particle}
      data-kind={kind}
      style={{
        left: `${x}%`,
        color: colors[index % colors.length],
        animationDuration: `${time + (y % 4)}s`,
        animationDelay: `${(-y / 100) * time}s`,
      }}
    />
  ))
}

const ORNAMENT_POSITIONS: Record<string, string[]> = {
  corners: ['top left', 'top right', 'bottom left', 'bottom right'],
  'top-corners': ['top left', 'top right'],
  'bottom-corners': ['bottom left', 'bottom right'],
  top: ['top left', 'top center', 'top right'],
  sides: ['middle left', 'middle right'],
}

function Ornaments({ ornaments }: { ornaments: JsonRecord }) {
  const art = (Array.isArray(ornaments.art) ? ornaments.art : [ornaments.art]).map(textOf).filter(Boolean).slice(0, 4)
  const positions = rowOf(ORNAMENT_POSITIONS, ornaments.placement) ?? ORNAMENT_POSITIONS.corners
  return positions?.map((position, index) => (
    <span
      key={position}
      className={css.ornament}
      data-place={position}
      data-motion={choiceOf(ornaments.motion, SECTION_EFFECTS.ornaments.motion.values) ?? 'sway'}
      style={{ opacity: sizeOf(ornaments.opacity, SECTION_EFFECTS.ornaments.opacity) }}
    >
      <Drawing
        art={art[index % art.length] ?? ''}
        size={sizeOf(ornaments.size, SECTION_EFFECTS.ornaments.size) ?? 44}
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
