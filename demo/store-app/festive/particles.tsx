import type { CSSProperties } from 'react'
import type { JsonRecord } from '#shared/records'
import { listOrEmpty, parseChoice, parseText } from '../look/saved-values'
import css from './particles.module.css'

const PARTICLE_COUNTS = { low: 6, normal: 12, high: 20 }
const PARTICLE_COLORS: Record<string, string[]> = {
  light: ['#ffd98a'],
  confetti: ['#ef476f', '#ffd166', '#06d6a0', '#118ab2'],
  sparkle: ['#ffffff', '#ffe38a'],
  snow: ['#ffffff'],
  petals: ['#f7a8c0'],
  powder: ['#ec4899', '#38bdf8', '#facc15', '#34d399'],
  firework: ['#ffb03b', '#ff6b8b'],
}

interface ParticlesProps {
  festive: JsonRecord
  /** The festival's own particles, such as "snow", used unless the design sets others. */
  defaultKind: string
  /** The brightness of the scene. White particles are tinted in a light scene, where they would be invisible. */
  tone: 'light' | 'dark'
  maxCount?: number
}

/** Animated particles in a festive scene, such as snow or confetti. */
export function FestiveParticles({ festive, defaultKind, tone, maxCount = 20 }: ParticlesProps) {
  if (festive.particles === false) return null
  const savedKinds = listOrEmpty(festive.particles)
    .map(parseText)
    .filter((kind) => Object.hasOwn(PARTICLE_COLORS, kind))
  const kinds = savedKinds.length > 0 ? savedKinds : [defaultKind]
  const count = PARTICLE_COUNTS[parseChoice(festive.density, ['low', 'normal', 'high']) ?? 'normal']
  return Array.from({ length: Math.min(count, maxCount) }, (_, index) => {
    const kind = kinds[index % kinds.length] as string
    const colors = PARTICLE_COLORS[kind] as string[]
    const color = colors[index % colors.length]
    return (
      <i
        key={index}
        className={css.particle}
        data-kind={kind}
        style={
          {
            left: `${(index * 61.8 + 5) % 98}%`,
            '--rest': `${(index * 38.2 + 8) % 94}%`,
            color: color === '#ffffff' && tone === 'light' ? '#b9d3e6' : color,
            animationDelay: `${-index * 0.9}s`,
          } as CSSProperties
        }
      />
    )
  })
}

const BURST_SIZE = 26

/** A burst of confetti, which is animated once when the scene appears. */
export const ConfettiBurst = () => (
  <span className={css.burst} aria-hidden="true">
    {Array.from({ length: BURST_SIZE }, (_, index) => (
      <i
        key={index}
        style={{
          color: PARTICLE_COLORS.confetti?.[index % 4],
          rotate: `${(index * 360) / BURST_SIZE}deg`,
          animationDelay: `${(index % 5) * 0.04}s`,
        }}
      />
    ))}
  </span>
)
