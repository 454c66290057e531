import { isDeepStrictEqual } from 'node:util'
import { DesignError } from '#shared/design-error'
import { inRange, isColor, isHttpsAddress, isOneOf, unknownKeys } from '#shared/designer/values'
import { isRecord, type JsonRecord, listOr, recordOr, recordsIn } from '#shared/records'
import { choiceProblem, firstProblem, flagProblem, oneOfProblem, type Problem, rangeProblem } from '../rules/problems'
import { FESTIVE_ART_NAMES } from '../rules/tables'
import { isFestiveArt } from '../sections/section-effects'

/* What moves in the festive band and what lies behind its words: pictures, drawings and particles. */

const FESTIVE_ICON_KEYS: readonly string[] = [
  'image',
  'art',
  'lottie',
  'glyph',
  'x',
  'y',
  'size',
  'motion',
  'depth',
  'opacity',
  'string',
  'flip',
  'delayMs',
  'durationMs',
]
export const FESTIVE_ICON_MOTIONS: readonly string[] = [
  'float',
  'bob',
  'sway',
  'swing',
  'hang',
  'spin',
  'pulse',
  'flicker',
  'drift',
  'none',
]
export const FESTIVE_PARTICLES: readonly string[] = [
  'light',
  'confetti',
  'sparkle',
  'snow',
  'petals',
  'powder',
  'firework',
]
export const FESTIVE_FITS: readonly string[] = ['cover', 'contain', 'fill']
export const FESTIVE_DENSITIES: readonly string[] = ['low', 'normal', 'high']

/** The animations that are built into the store app. */
export const LOTTIE_NAMES: readonly string[] = ['sparkle', 'confetti', 'embers', 'snow', 'glow']

export const MAX_ICONS = 12

/** What only newer builds of the store app draw. */
const NEWER_SETTINGS = ['icons', 'backgroundImage', 'backgroundVideo', 'particles', 'tone']

export const FESTIVE_MEDIA_UNSUPPORTED =
  "The app build in the preview does not draw festive pictures yet (drawn icons, backgroundImage or backgroundVideo): nothing would show, and the band would keep the preset's emoji icons. Nothing was saved. Tell the merchant plainly that drawn festive icons need the next app update; meanwhile set the festive header without icons, backgroundImage and backgroundVideo, and show the drawn artwork in a banner instead (create_poster kind hero or banner, then an ImageBanner or BannerCarousel)."

export function usesFestiveMedia(festive: unknown): boolean {
  return isRecord(festive) && NEWER_SETTINGS.some((key) => festive[key] !== undefined)
}

/** Whether the store app in the preview draws festive media, by the features that it names; null when it names none. */
export function festiveMediaSupport(features: readonly string[] | null): 'yes' | 'no' | 'unknown' {
  if (features === null) return 'unknown'
  return features.includes('festiveMedia') ? 'yes' : 'no'
}

/** What the agent should know of the band's media beyond that they were saved. */
export function festiveNotes({ icons }: JsonRecord): string[] {
  if (!recordsIn(icons).some(({ lottie }) => lottie !== undefined)) return []
  return [
    "Lottie animations play only in app builds that include Lottie; older builds show the icon's art or image instead (an icon with only a lottie shows nothing there).",
  ]
}

/** Refuses media that the store app would not draw as written. Icons that equal a known one are left alone. */
export function checkFestiveMedia(festive: JsonRecord, knownIcons: unknown): void {
  const problem = mediaProblem(festive, recordsOf(knownIcons))
  if (problem !== null) throw new DesignError(problem)
}

/** A saved icon may be anything; what is no record stands for an icon without settings. */
const recordsOf = (icons: unknown): JsonRecord[] => listOr(icons).map(recordOr)

function mediaProblem(festive: JsonRecord, knownIcons: JsonRecord[]): Problem {
  const { tone, particles, backgroundOverlay } = festive
  if (tone !== undefined && tone !== 'light' && tone !== 'dark') {
    return 'festive.tone must be light (a cream or pastel scene with dark text) or dark.'
  }
  const icons = iconsProblem(festive.icons, knownIcons)
  if (icons !== null) return icons
  if (particles !== undefined && particles !== false && !isParticleList(particles)) {
    return `festive.particles must be false or a list of ${FESTIVE_PARTICLES.join(', ')}.`
  }
  return (
    choiceProblem(festive, 'density', FESTIVE_DENSITIES, 'festive') ??
    firstProblem(['backgroundImage', 'backgroundVideo'], (key) =>
      festive[key] === undefined || isHttpsAddress(festive[key]) ? null : `festive.${key} must be an https url.`,
    ) ??
    oneOfProblem(festive, 'backgroundFit', FESTIVE_FITS, 'festive') ??
    (backgroundOverlay === undefined || isColor(backgroundOverlay)
      ? null
      : 'festive.backgroundOverlay is not a colour.') ??
    firstProblem(['parallax', 'burst'], (key) => flagProblem(festive, key, 'festive'))
  )
}

function isParticleList(particles: unknown): boolean {
  const kinds = listOr(particles)
  return kinds.length > 0 && kinds.every((kind) => isOneOf(kind, FESTIVE_PARTICLES))
}

function iconsProblem(icons: unknown, knownIcons: JsonRecord[]): Problem {
  if (icons === undefined) return null
  if (!Array.isArray(icons) || icons.length > MAX_ICONS) {
    return `festive.icons must be a list of up to ${MAX_ICONS} icons [{ art or image, x, y, size, motion }].`
  }
  for (const [index, icon] of icons.entries()) {
    if (knownIcons.some((known) => isDeepStrictEqual(known, icon))) continue
    const path = `festive.icons[${index}]`
    const problem = isRecord(icon)
      ? (iconArtProblem(icon, path) ?? iconPlaceProblem(icon, path))
      : `${path} must be an object { art or image, x, y, size, motion }.`
    if (problem !== null) return problem
  }
  return null
}

function iconArtProblem(icon: JsonRecord, path: string): Problem {
  const unknown = unknownKeys(icon, FESTIVE_ICON_KEYS)
  if (unknown) return `${path} has no setting ${unknown}. Settings: ${FESTIVE_ICON_KEYS.join(', ')}.`
  const { image, art, lottie, glyph } = icon
  if (image !== undefined && !isHttpsAddress(image)) {
    return `${path}.image must be an https url of a drawn icon (create_poster kind icon returns one).`
  }
  if (lottie !== undefined && !isHttpsAddress(lottie) && !isBuiltInAnimation(lottie)) {
    return `${path}.lottie must be a built-in animation (${LOTTIE_NAMES.join(', ')}, optionally tinted like "embers:#ff7a00") or an https url.`
  }
  if (art !== undefined && !isFestiveArt(art)) {
    return `${path}.art must be a built-in drawing (${FESTIVE_ART_NAMES.join(', ')}), optionally tinted like "holi.splash:#ec4899".`
  }
  if (image === undefined && art === undefined && lottie === undefined) {
    return glyph === undefined
      ? `${path} needs art (a built-in drawing such as holi.pichkari) or image (an https icon from create_poster kind icon) or lottie (a built-in animation such as sparkle).`
      : `${path}.glyph: emoji icons are not allowed on their own. Use art (a built-in drawing such as holi.pichkari) or image (create_poster kind icon); a glyph may only sit next to them as a fallback for older apps.`
  }
  const isShort = typeof glyph === 'string' && glyph.trim() !== '' && glyph.length <= 8
  return glyph === undefined || isShort ? null : `${path}.glyph must be a short fallback (up to 8 characters).`
}

function iconPlaceProblem(icon: JsonRecord, path: string): Problem {
  const { size, string } = icon
  return (
    firstProblem(['x', 'y', 'depth'], (key) => rangeProblem(icon, key, 0, 1, path)) ??
    (size === undefined || inRange(size, 16, 160) ? null : `${path}.size must be between 16 and 160 points.`) ??
    rangeProblem(icon, 'opacity', 0.1, 1, path) ??
    oneOfProblem(icon, 'motion', FESTIVE_ICON_MOTIONS, path) ??
    (string === undefined || inRange(string, 0, 80)
      ? null
      : `${path}.string (the hanging string length) must be between 0 and 80.`) ??
    flagProblem(icon, 'flip', path) ??
    rangeProblem(icon, 'delayMs', 0, 5_000, path) ??
    rangeProblem(icon, 'durationMs', 400, 30_000, path)
  )
}

/** The name of a built-in animation, alone or with a tint such as `embers:#ff7a00`. */
function isBuiltInAnimation(value: unknown): boolean {
  return typeof value === 'string' && LOTTIE_NAMES.includes(value.replace(/:#[\da-f]{6}$/i, '').toLowerCase())
}
