import type { CSSProperties } from 'react'
import { clamp } from '#shared/designer/values'
import type { JsonRecord } from '#shared/records'
import {
  filterRecords,
  lookUpByName,
  parseChoice,
  parseMediaUrl,
  parseNumber,
  parseText,
  recordOrEmpty,
} from '../look/saved-values'
import { FestiveDrawing } from './drawing'
import css from './festive-art.module.css'

const MOTIONS = ['float', 'bob', 'sway', 'swing', 'hang', 'spin', 'pulse', 'flicker', 'drift', 'none'] as const
const SIDES = ['left', 'right', 'both', 'around'] as const
type Side = (typeof SIDES)[number]

/** The side on which each composition places the art by default. */
const DEFAULT_SIDES: Record<string, Side> = {
  'text-right': 'left',
  split: 'left',
  'center-stack': 'both',
  'center-over-art': 'both',
  ribbon: 'both',
  'full-art': 'around',
}

/**
 * Default positions of the art as fractions of the band, and sizes in pixels. They suit text on the left;
 * `getArtPosition` adapts them to other layouts.
 */
const DEFAULT_POSITIONS = [
  { x: 0.8, y: 0.36, size: 84 },
  { x: 0.62, y: 0.74, size: 50 },
  { x: 0.92, y: 0.8, size: 44 },
  { x: 0.63, y: 0.16, size: 36 },
]
const ART_AREA_START = 0.55
/** The width of the columns for art on both sides of centred text, as a fraction of the band. */
const COLUMN_WIDTH = 0.2
const MAX_COLUMN_ART_PX = 62
/** The default distance of the art from the inner edge of its column, as a fraction of the band. */
const DEFAULT_COLUMN_OFFSET = 0.07

interface FestiveArtProps {
  festive: JsonRecord
  composition: string
  defaultArt: readonly string[]
}

/** The drawings and pictures in a festive band, arranged so that they never cover the headline. */
export function FestiveArt({ festive, composition, defaultArt }: FestiveArtProps) {
  const layout = recordOrEmpty(festive.layout)
  const savedIcons = filterRecords(festive.icons)
  const icons = savedIcons.length > 0 ? savedIcons : defaultArt.map((art): JsonRecord => ({ art }))
  const side = parseChoice(layout.iconSide, SIDES) ?? DEFAULT_SIDES[composition] ?? 'right'
  const backgroundUrl = parseMediaUrl(festive.backgroundImage) ?? parseMediaUrl(festive.backgroundVideo)
  if (composition === 'full-art' && backgroundUrl && savedIcons.length === 0) return null
  const visibleIcons = composition === 'banner-strip' ? icons.slice(0, 1) : icons.slice(0, 12)
  return visibleIcons.map((icon, index) => {
    const position = composition === 'banner-strip' ? { x: 0.07, y: 0.5, size: 40 } : getArtPosition(icon, index, side)
    const depth = parseNumber(icon.depth, 0, 1) ?? 0.5
    const isMirrored = layout.mirror !== false && position.x < 0.5
    const stringHeight = parseNumber(icon.string, 0, 80) ?? 0
    const durationMs = parseNumber(icon.durationMs, 400, 30_000)
    return (
      <span
        key={index}
        className={css.place}
        data-parallax={festive.parallax !== false || undefined}
        style={
          {
            left: `calc(${position.x * 100}% - ${position.size / 2}px)`,
            top: `calc(${position.y * 100}% - ${position.size / 2}px)`,
            opacity: parseNumber(icon.opacity, 0.1, 1),
            '--way': `${20 + depth * 70}px`,
          } as CSSProperties
        }
      >
        <span
          className={css.icon}
          data-motion={parseChoice(icon.motion, MOTIONS) ?? 'float'}
          style={{
            animationDelay: `${parseNumber(icon.delayMs, 0, 5_000) ?? -index * 700}ms`,
            animationDuration: durationMs === undefined ? undefined : `${durationMs}ms`,
          }}
        >
          {stringHeight > 0 && <i className={css.string} style={{ height: stringHeight }} />}
          <span style={{ scale: (icon.flip === true) === isMirrored ? undefined : '-1 1' }}>
            <Art icon={icon} size={position.size} />
          </span>
        </span>
      </span>
    )
  })
}

function getArtPosition(icon: JsonRecord, index: number, side: Side): { x: number; y: number; size: number } {
  const defaults = DEFAULT_POSITIONS[index % DEFAULT_POSITIONS.length] as (typeof DEFAULT_POSITIONS)[number]
  const x = parseNumber(icon.x, 0, 1) ?? defaults.x
  const y = parseNumber(icon.y, 0, 1) ?? defaults.y
  const size = parseNumber(icon.size, 16, 160) ?? defaults.size
  if (side === 'right') return { x, y, size }
  if (side === 'left') return { x: 1 - x, y, size }
  const isLeft = index % 2 === 1
  // With `around`, some of the art is above and below the text.
  if (side === 'around' && index % 4 > 1) {
    return { x: isLeft ? 0.32 : 0.68, y: index % 8 > 3 ? 0.94 : 0.06, size: Math.min(size, 40) }
  }
  const columnOffset =
    parseNumber(icon.x, 0, 1) === undefined
      ? DEFAULT_COLUMN_OFFSET
      : clamp((x - ART_AREA_START) / (1 - ART_AREA_START), 0, 1) * COLUMN_WIDTH
  const columnX = isLeft ? COLUMN_WIDTH - columnOffset : 1 - COLUMN_WIDTH + columnOffset
  return { x: clamp(columnX, 0.08, 0.92), y, size: Math.min(size, MAX_COLUMN_ART_PX) }
}

function Art({ icon, size }: { icon: JsonRecord; size: number }) {
  const picture = parseMediaUrl(icon.image)
  if (picture) return <img src={picture} alt="" width={size} height={size} />
  return <FestiveDrawing art={parseText(icon.art) || getLottieReplacement(icon)} size={size} />
}

/** The most similar drawing for each built-in Lottie animation, which this app can't play. */
const LOTTIE_REPLACEMENTS: Record<string, string> = {
  sparkle: 'christmas.star',
  confetti: 'diwali.firework',
  embers: 'diwali.sparkler',
  snow: 'christmas.snowflake',
  glow: 'diwali.diya',
}

function getLottieReplacement({ lottie }: JsonRecord): string {
  const [name = '', tint] = parseText(lottie).toLowerCase().split(':')
  const art = lookUpByName(LOTTIE_REPLACEMENTS, name)
  return art ? [art, tint].filter(Boolean).join(':') : ''
}
