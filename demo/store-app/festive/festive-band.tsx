import type { CSSProperties } from 'react'
import { festiveSceneTone } from '../../../src/main/assistant/looks/rules/colors'
import type { JsonRecord } from '../../../src/shared/records'
import { useApp } from '../app-context'
import {
  choiceOf,
  colorOf,
  listOf,
  mediaOf,
  momentOf,
  numberOf,
  recordOf,
  recordsOf,
  rowOf,
  textOf,
} from '../look/settings'
import { rem } from '../look/typography'
import { AnimatedText } from '../parts/animated-text'
import { useTimeLeft } from '../parts/use-time-left'
import { Drawing } from './drawing'
import css from './festive-band.module.css'

const LAYOUTS = [
  'text-left',
  'text-right',
  'center-stack',
  'center-over-art',
  'split',
  'banner-strip',
  'full-art',
  'ribbon',
] as const

interface Preset {
  title: string
  name: string
  dark: string[]
  light: string[]
  art: string[]
  particles: string
}

const PRESETS: Record<string, Preset> = {
  diwali: {
    title: 'Happy Diwali',
    name: 'Diwali',
    dark: ['#2b1055', '#7b2d5e', '#d9772b'],
    light: ['#fff6e3', '#ffe3b5', '#ffd08a'],
    art: ['diwali.lantern', 'diwali.diya', 'diwali.marigold', 'diwali.firework'],
    particles: 'light',
  },
  holi: {
    title: 'Happy Holi',
    name: 'Holi',
    dark: ['#4a1d6a', '#a12a6e', '#2370a8'],
    light: ['#fff1f7', '#ffe0ec', '#e2f1ff'],
    art: ['holi.splash', 'holi.pichkari', 'holi.bowl', 'holi.splash:#2f9edb'],
    particles: 'powder',
  },
  christmas: {
    title: 'Merry Christmas',
    name: 'Christmas',
    dark: ['#0d3b2a', '#14563c', '#7d1f26'],
    light: ['#f3faf5', '#e2f1e6', '#fbe4e2'],
    art: ['christmas.tree', 'christmas.bauble', 'christmas.gift', 'christmas.snowflake'],
    particles: 'snow',
  },
  sparkle: {
    title: 'Something special',
    name: '',
    dark: ['#1b1b4b', '#3a2f86', '#7a5bd0'],
    light: ['#f6f4ff', '#e9e5ff', '#fdeaf6'],
    art: ['christmas.star', 'diwali.firework', 'christmas.star:#a5b4fc', 'diwali.sparkler'],
    particles: 'sparkle',
  },
}

const PLACES = [
  { x: 0.8, y: 0.36, size: 84 },
  { x: 0.62, y: 0.74, size: 50 },
  { x: 0.92, y: 0.8, size: 44 },
  { x: 0.56, y: 0.2, size: 36 },
]
const DENSITY = { low: 6, normal: 12, high: 20 }
const PARTICLE_COLORS: Record<string, string[]> = {
  light: ['#ffd98a'],
  confetti: ['#ef476f', '#ffd166', '#06d6a0', '#118ab2'],
  sparkle: ['#ffffff', '#ffe38a'],
  snow: ['#ffffff'],
  petals: ['#f7a8c0'],
  powder: ['#ec4899', '#38bdf8', '#facc15', '#34d399'],
  firework: ['#ffb03b', '#ff6b8b'],
}

/** The colours of the scene, which the top bar wears as well. */
export function festiveScene(festive: JsonRecord) {
  const preset = rowOf(PRESETS, festive.preset) ?? (PRESETS.sparkle as Preset)
  const tone = festiveSceneTone(festive)
  const own = listOf(festive.colors).flatMap((color) => colorOf(color) ?? [])
  const colors = own.length > 0 ? own : preset[tone]
  return { preset, tone, colors, words: tone === 'dark' ? '#ffffff' : '#3a2418' }
}

/** The festival's scene under the home page's top bar: headline, countdown and art. */
export function FestiveBand({ festive }: { festive: JsonRecord }) {
  const { texts } = useApp()
  const { preset, tone, colors, words } = festiveScene(festive)
  const layout = recordOf(festive.layout)
  const composition = choiceOf(layout.composition, LAYOUTS) ?? 'text-left'
  const countdown = recordOf(festive.countdown)
  const left = useTimeLeft(momentOf(countdown.endsAt))
  const part = (name: string) => {
    const saved = recordOf(layout[name])
    const style: CSSProperties = { color: colorOf(saved.color), fontSize: rem(numberOf(saved.size, 8, 56)) }
    return { hidden: saved.show === false, style, saved }
  }
  const [kicker, title, subtitle, clock] = [part('kicker'), part('title'), part('subtitle'), part('countdown')]
  const year = [preset.name, new Date().getFullYear()].filter(Boolean).join(' ')
  const scene = {
    '--speed': { slow: 1.6, normal: 1, fast: 0.6 }[choiceOf(festive.speed, ['slow', 'normal', 'fast']) ?? 'normal'],
    height: numberOf(layout.height, 80, 320),
    padding: numberOf(layout.padding, 0, 48),
    color: words,
    backgroundImage: `linear-gradient(180deg, ${colors.join(', ')}${colors.length === 1 ? `, ${colors[0]}` : ''})`,
  } as CSSProperties
  return (
    <div className={css.band} data-composition={composition} data-tone={tone} style={scene}>
      <Background festive={festive} />
      <Particles festive={festive} usual={preset.particles} />
      <Art festive={festive} preset={preset} mirrored={layout.mirror === true} composition={composition} />
      <div
        className={css.words}
        style={{
          width: percentOf(layout.textWidth),
          textAlign: choiceOf(layout.textAlign, ['left', 'center', 'right']),
        }}
      >
        {festive.showYear !== false && !kicker.hidden && (
          <small style={kicker.style}>{textOf(festive.kicker) || year}</small>
        )}
        {!title.hidden && (
          <strong
            className="type-heading"
            style={{ ...title.style, textTransform: title.saved.case === 'upper' ? 'uppercase' : undefined }}
          >
            <AnimatedText text={textOf(festive.title) || preset.title} animation={festive.titleAnimation} />
          </strong>
        )}
        {textOf(festive.subtitle) && !subtitle.hidden && <span style={subtitle.style}>{textOf(festive.subtitle)}</span>}
        {!left.isOver && !clock.hidden && (
          <span className={css.clock} style={clock.style}>
            {textOf(countdown.label)} {left.days > 0 && `${left.days} ${texts('blocks.countdown.days').toLowerCase()} `}
            {[left.hours, left.minutes, left.seconds].map((amount) => String(amount).padStart(2, '0')).join(':')}
          </span>
        )}
      </div>
    </div>
  )
}

const percentOf = (value: unknown) => {
  const percent = numberOf(value, 40, 100)
  return percent && `${percent}%`
}

function Background({ festive }: { festive: JsonRecord }) {
  const [video, image] = [mediaOf(festive.backgroundVideo), mediaOf(festive.backgroundImage)]
  const style = { objectFit: choiceOf(festive.backgroundFit, ['cover', 'contain', 'fill']) ?? ('cover' as const) }
  const overlay = colorOf(festive.backgroundOverlay)
  return (
    <>
      {video && <video className={css.fill} style={style} src={video} poster={image} autoPlay loop muted playsInline />}
      {image && !video && <img className={css.fill} style={style} src={image} alt="" />}
      {overlay && <span className={css.fill} style={{ background: overlay }} />}
    </>
  )
}

interface ArtProps {
  festive: JsonRecord
  preset: Preset
  mirrored: boolean
  composition: string
}

function Art({ festive, preset, mirrored, composition }: ArtProps) {
  const chosen = recordsOf(festive.icons)
  const icons = chosen.length > 0 ? chosen : preset.art.map((art) => ({ art }) as JsonRecord)
  if (composition === 'full-art' && mediaOf(festive.backgroundImage)) return null
  const isFlipped = mirrored || composition === 'text-right' || composition === 'split'
  const isAround = ['center-stack', 'center-over-art', 'ribbon'].includes(composition)
  return icons.slice(0, 12).map((icon, index) => {
    const usual = PLACES[index % PLACES.length] as (typeof PLACES)[number]
    const place = numberOf(icon.x, 0, 1) ?? (isAround && index % 2 ? 1 - usual.x * 1.06 : usual.x)
    const x = icon.x === undefined && isFlipped ? 1 - place : place
    const size = numberOf(icon.size, 16, 160) ?? usual.size
    const picture = mediaOf(icon.image)
    return (
      <span
        key={index}
        className={css.icon}
        data-motion={choiceOf(icon.motion, MOTIONS) ?? 'float'}
        style={{
          left: `calc(${x * 100}% - ${size / 2}px)`,
          top: `calc(${(numberOf(icon.y, 0, 1) ?? usual.y) * 100}% - ${size / 2}px)`,
          opacity: numberOf(icon.opacity, 0.1, 1),
          scale: icon.flip === true ? '-1 1' : undefined,
          animationDelay: `${-index * 0.7}s`,
        }}
      >
        {picture ? (
          <img src={picture} alt="" width={size} height={size} />
        ) : (
          <Drawing art={textOf(icon.art) || lottieArt(icon)} size={size} />
        )}
      </span>
    )
  })
}

const MOTIONS = ['float', 'bob', 'sway', 'swing', 'hang', 'spin', 'pulse', 'flicker', 'drift', 'none'] as const

/** The built-in animations are drawn as their nearest still drawing. */
const LOTTIE_ART: Record<string, string> = {
  sparkle: 'christmas.star',
  confetti: 'diwali.firework',
  embers: 'diwali.sparkler',
  snow: 'christmas.snowflake',
  glow: 'diwali.diya',
}

function lottieArt({ lottie }: JsonRecord): string {
  const [name = '', tint] = textOf(lottie).toLowerCase().split(':')
  const art = rowOf(LOTTIE_ART, name)
  return art ? [art, tint].filter(Boolean).join(':') : ''
}

function Particles({ festive, usual }: { festive: JsonRecord; usual: string }) {
  if (festive.particles === false) return null
  const kinds = listOf(festive.particles)
    .map(textOf)
    .filter((kind) => Object.hasOwn(PARTICLE_COLORS, kind))
  const all = kinds.length > 0 ? kinds : [usual]
  const count = DENSITY[choiceOf(festive.density, ['low', 'normal', 'high']) ?? 'normal']
  return Array.from({ length: count }, (_, index) => {
    const kind = all[index % all.length] as string
    const colors = PARTICLE_COLORS[kind] as string[]
    return (
      <i
        key={index}
        className={css.particle}
        data-kind={kind}
        style={{
          left: `${(index * 61.8 + 5) % 98}%`,
          color: colors[index % colors.length],
          animationDelay: `${-index * 0.9}s`,
        }}
      />
    )
  })
}
