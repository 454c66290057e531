import { DesignError } from '#shared/design-error'
import { inRange, isNumber, isOneOf, unknownKeys } from '#shared/designer/values'
import { isRecord, type JsonRecord, own, recordOr, textOr } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { appLuma, festiveSceneTone, isPlainHex } from '../rules/colors'
import type { ReviewFinding } from '../rules/finding'
import { choiceProblem, firstProblem, flagProblem, oneOfProblem, type Problem, rangeProblem } from '../rules/problems'

/*
 * How the words and the art of the festive band on the home page share its room. Every band used to have its headline
 * on the left and its art on the right, so a new one takes another composition, in which its headline fits.
 */

interface Composition {
  help: string
  /** How wide the headline may run on a common phone, in points. */
  width: number
  /** How much of that width the words take unless the layout says so. */
  sharePercent?: number
  lines: number
  titleSize: number
}

const TEXT_LEFT: Composition = {
  help: 'headline left, art right (the default every band had)',
  width: 390,
  sharePercent: 58,
  lines: 2,
  titleSize: 32,
}

/** The compositions that the store app knows. */
export const FESTIVE_COMPOSITIONS: Readonly<Record<string, Composition>> = {
  'text-left': TEXT_LEFT,
  'text-right': {
    help: 'headline right, the art mirrored to the left',
    width: 390,
    sharePercent: 58,
    lines: 2,
    titleSize: 32,
  },
  'center-stack': {
    help: 'centred headline, art flanking both sides',
    width: 390,
    sharePercent: 56,
    lines: 2,
    titleSize: 32,
  },
  'center-over-art': {
    help: 'a large centred headline with the art beside it in the outer columns (never behind the words)',
    width: 390,
    sharePercent: 88,
    lines: 2,
    titleSize: 40,
  },
  split: {
    help: 'art on the left half, headline on the right half',
    width: 390,
    sharePercent: 52,
    lines: 2,
    titleSize: 32,
  },
  'banner-strip': {
    help: 'a compact one-row strip: a small icon, one line and the countdown at the end',
    width: 294,
    lines: 1,
    titleSize: 18,
  },
  'full-art': {
    help: 'a background picture or video (backgroundImage / backgroundVideo) with a caption bar at the bottom',
    width: 350,
    lines: 1,
    titleSize: 24,
  },
  ribbon: {
    help: 'the headline on a diagonal ribbon across the band, art on both sides',
    width: 350,
    lines: 1,
    titleSize: 26,
  },
}

const COMPOSITION_NAMES = Object.keys(FESTIVE_COMPOSITIONS)
const DEFAULT_COMPOSITION = 'text-left'
const ROOMY_COMPOSITIONS = ['text-right', 'center-stack', 'split', 'center-over-art']

const LAYOUT_KEYS: readonly string[] = [
  'composition',
  'textAlign',
  'textWidth',
  'textVAlign',
  'padding',
  'height',
  'iconSide',
  'mirror',
  'kicker',
  'title',
  'subtitle',
  'countdown',
]

/** The settings of each part of the band, and how large its words may be, in points. */
const PARTS = {
  kicker: { keys: ['show', 'size', 'color'], sizes: [8, 16] },
  title: { keys: ['show', 'size', 'weight', 'case', 'letterSpacing', 'color'], sizes: [20, 56] },
  subtitle: { keys: ['show', 'size', 'color'], sizes: [10, 22] },
  countdown: { keys: ['show', 'size', 'color', 'position'], sizes: [10, 22] },
} as const

const TITLE_WEIGHTS = ['400', '500', '600', '700', '800', '900']
export const ICON_SIDES = ['auto', 'left', 'right', 'both', 'around']
export const COUNTDOWN_POSITIONS = [
  'with-text',
  'top-left',
  'top-right',
  'bottom-left',
  'bottom-right',
  'bottom-center',
  'end',
]

/** The headline of each preset where the merchant gave none. */
const PRESET_TITLE: Readonly<Record<string, string>> = {
  diwali: 'Happy Diwali',
  holi: 'Happy Holi',
  christmas: 'Merry Christmas',
  sparkle: 'Something special',
}

/** A character of a bold display face is about this wide, by its size. */
const CHARACTER_WIDTH = 0.56
/** What the countdown takes at the end of the one-row strip, in points. */
const COUNTDOWN_WIDTH = 112

/**
 * Refuses a layout that the store app would not draw as written, or in which the headline does not fit. `festive` is the
 * band with its tone; `previous` is the store's band, whose composition a new band may not repeat, or null where it may.
 */
export function checkFestiveLayout(
  festive: JsonRecord,
  previous: JsonRecord | null,
): { layout: JsonRecord; notes: string[] } {
  const layout = festive.layout
  const problem =
    shapeProblem(layout) ??
    partsProblem(layout as JsonRecord, festiveSceneTone(festive)) ??
    (previous && repeatProblem(festive, previous)) ??
    headlineProblem(festive, previous)
  if (problem !== null) throw new DesignError(problem)
  return { layout: structuredClone(layout) as JsonRecord, notes: notesOn(festive) }
}

/** About how many characters of headline fit. */
export function festiveTitleRoom(composition: string, layout: JsonRecord = {}, hasCountdown = false): number {
  const { width, sharePercent, lines, titleSize } = own(FESTIVE_COMPOSITIONS, composition) ?? TEXT_LEFT
  const share = sharePercent && isNumber(layout.textWidth) ? layout.textWidth : (sharePercent ?? 100)
  const { show, position = 'end' } = recordOr(layout.countdown)
  const endsWithCountdown = composition === 'banner-strip' && hasCountdown && show !== false && position === 'end'
  const room = (width * share) / 100 - (endsWithCountdown ? COUNTDOWN_WIDTH : 0)
  const { size } = recordOr(layout.title)
  return Math.floor(room / ((isNumber(size) ? size : titleSize) * CHARACTER_WIDTH)) * lines
}

/** The composition that a saved band shows; older bands only have an alignment. */
function festiveCompositionOf(festive: JsonRecord): string {
  const { composition, textAlign } = recordOr(festive.layout)
  if (typeof composition === 'string') return composition
  if (textAlign === 'right') return 'text-right'
  return textAlign === 'center' ? 'center-stack' : DEFAULT_COMPOSITION
}

/** A warning when the band of the home page looks like every other. */
export function festiveLayoutFindings(theme: StoreTheme): ReviewFinding[] {
  const { festive } = recordOr(recordOr(theme?.design).header)
  const hasBand = isRecord(festive) && festive.hero !== false
  if (!hasBand || typeof recordOr(festive.layout).composition === 'string') return []
  return [
    {
      severity: 'warn',
      page: 'home',
      problem:
        'Same festive layout as the default text-left: the headline sits on the left and the art on the right, like every festive band before (no layout.composition was chosen).',
      fix: "set_festive_header again with layout.composition picked for the festival and the headline length (text-right, center-stack, center-over-art, split, banner-strip, full-art, ribbon), different from the store's previous band.",
    },
  ]
}

function shapeProblem(layout: unknown): Problem {
  const path = 'festive.layout'
  if (!isRecord(layout)) {
    return `${path} must be an object { composition: ${COMPOSITION_NAMES.join('|')}, textAlign?, textWidth?, ... }.`
  }
  const unknown = unknownKeys(layout, LAYOUT_KEYS)
  if (unknown) return `${path} has no setting ${unknown}. Settings: ${LAYOUT_KEYS.join(', ')}.`
  if (!isOneOf(layout.composition, COMPOSITION_NAMES)) {
    const choices = Object.entries(FESTIVE_COMPOSITIONS).map(([name, { help }]) => `${name} (${help})`)
    return `${path}.composition is required, one of: ${choices.join('; ')}.`
  }
  const { textWidth, padding, height } = layout
  return (
    choiceProblem(layout, 'textAlign', ['left', 'center', 'right'], path) ??
    choiceProblem(layout, 'textVAlign', ['top', 'center', 'bottom'], path) ??
    (textWidth === undefined || inRange(textWidth, 40, 100)
      ? null
      : `${path}.textWidth must be between 40 and 100 (percent of the band).`) ??
    (padding === undefined || inRange(padding, 0, 48) ? null : `${path}.padding must be between 0 and 48 points.`) ??
    (height === undefined || inRange(height, 80, 320)
      ? null
      : `${path}.height (the band) must be between 80 and 320 points.`) ??
    oneOfProblem(layout, 'iconSide', ICON_SIDES, path) ??
    flagProblem(layout, 'mirror', path)
  )
}

function partsProblem(layout: JsonRecord, scene: 'light' | 'dark'): Problem {
  return (
    firstProblem(Object.keys(PARTS), (name) => partProblem(name as keyof typeof PARTS, layout[name], scene)) ??
    titleProblem(recordOr(layout.title)) ??
    oneOfProblem(recordOr(layout.countdown), 'position', COUNTDOWN_POSITIONS, 'festive.layout.countdown')
  )
}

function partProblem(name: keyof typeof PARTS, part: unknown, scene: 'light' | 'dark'): Problem {
  if (part === undefined) return null
  const path = `festive.layout.${name}`
  const { keys, sizes } = PARTS[name]
  const known = keys.join(', ')
  if (!isRecord(part)) return `${path} must be an object { ${known} }.`
  const unknown = unknownKeys(part, keys)
  if (unknown) return `${path} has no setting ${unknown}. Settings: ${known}.`
  const { size, color } = part
  const [least, most] = sizes
  return (
    flagProblem(part, 'show', path) ??
    (size === undefined || inRange(size, least, most)
      ? null
      : `${path}.size must be between ${least} and ${most} points.`) ??
    (color === undefined ? null : wordColorProblem(color, `${path}.color`, scene))
  )
}

function wordColorProblem(color: unknown, path: string, scene: 'light' | 'dark'): Problem {
  if (!isPlainHex(color)) return `${path} must be #rrggbb.`
  const luma = appLuma(color) ?? 0
  if (scene === 'light' ? luma <= 0.55 : luma >= 0.45) return null
  const [shade, wanted] = scene === 'light' ? ['light', 'dark'] : ['dark', 'light']
  return `${path} ${color} is ${shade} on a ${scene} festive scene: it would not read. Give a ${wanted} colour or leave it out (the band picks one that reads).`
}

function titleProblem(title: JsonRecord): Problem {
  const path = 'festive.layout.title'
  const { weight } = title
  const written = isNumber(weight) ? String(weight) : weight
  return (
    oneOfProblem({ weight: written }, 'weight', TITLE_WEIGHTS, path) ??
    choiceProblem(title, 'case', ['none', 'upper', 'lower', 'title'], path) ??
    rangeProblem(title, 'letterSpacing', -2, 6, path)
  )
}

/** The same festival with the same headline may keep its composition while other things of it change. */
function repeatProblem(festive: JsonRecord, previous: JsonRecord): Problem {
  const composition = festiveCompositionOf(festive)
  if (!repeats(festive, previous, composition)) return null
  const others = COMPOSITION_NAMES.filter(
    (name) => name !== composition && name !== DEFAULT_COMPOSITION && takesHeadline(festive, name),
  ).join(', ')
  return `The store's festive band already uses the "${composition}" composition. Pick a different one that suits this festival and headline: ${others}.`
}

const repeats = (festive: JsonRecord, previous: JsonRecord, composition: string) =>
  festiveCompositionOf(previous) === composition &&
  !(previous.preset === festive.preset && headlineOf(previous) === headlineOf(festive))

function headlineProblem(festive: JsonRecord, previous: JsonRecord | null): Problem {
  const composition = festiveCompositionOf(festive)
  if (takesHeadline(festive, composition)) return null
  const headline = shownHeadline(festive)
  const room = roomIn(festive, composition)
  const roomier = ROOMY_COMPOSITIONS.filter(
    (name) => takesHeadline(festive, name) && !(previous && repeats(festive, previous, name)),
  )
  const other = roomier.length > 0 ? `a composition with more room (${roomier.join(', ')}), ` : ''
  return `The headline "${headline}" (${headline.length} characters) does not fit ${composition} (about ${room} characters at this size). Pick ${other}a smaller layout.title.size, or ask the merchant for shorter words.`
}

function takesHeadline(festive: JsonRecord, composition: string): boolean {
  const isHidden = recordOr(recordOr(festive.layout).title).show === false
  return isHidden || shownHeadline(festive).length <= roomIn(festive, composition)
}

const roomIn = ({ layout, countdown }: JsonRecord, composition: string) =>
  festiveTitleRoom(composition, recordOr(layout), Boolean(countdown))

/** The preset's own greeting where the merchant gave none. */
const shownHeadline = (festive: JsonRecord) => headlineOf(festive) || (own(PRESET_TITLE, textOr(festive.preset)) ?? '')

function notesOn({ layout, backgroundImage, backgroundVideo, countdown }: JsonRecord): string[] {
  const { composition } = recordOr(layout)
  if (composition === DEFAULT_COMPOSITION) {
    return ['text-left is the default look every festive band had: keep it only when the merchant asked for it.']
  }
  if (composition === 'full-art' && !backgroundImage && !backgroundVideo) {
    return [
      'full-art without a backgroundImage or backgroundVideo spreads the drawn icons behind the caption bar; give it a hero picture (create_poster kind hero) for the intended look.',
    ]
  }
  if (composition === 'banner-strip' && !countdown) {
    return ['banner-strip shows a single line; it suits a short sale line with a countdown best.']
  }
  return []
}

const headlineOf = ({ title }: JsonRecord) => textOr(title).trim()
