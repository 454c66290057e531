/*
 * Decides whether a festive band's media can be rendered, and words the first problem for the
 * assistant. `checkFestiveMedia` throws what `mediaProblem` finds: the tone first, then the icons
 * one by one, then the particles and the remaining settings. Each checking step returns a message
 * or null, so the steps chain with `??` and the first message wins. Separate helpers tell whether
 * a band uses the newer settings, whether the previewed app supports them, and what to note about
 * Lottie.
 */
import { DesignError } from '#shared/design-error'
import { isHttpsUrl, isOneOf } from '#shared/designer/values'
import { FESTIVE_ICON_RULES, FESTIVE_PARTICLES, FESTIVE_SCENE_RULES, MAX_FESTIVE_ICONS } from '#shared/looks/festive'
import { FESTIVE_ART_NAMES, FESTIVE_ART_RULE } from '#shared/looks/festive-art'
import { filterRecords, isRecord, type JsonRecord, listOrEmpty } from '#shared/records'
import { findValidationError, type ValidationMessage, type ValidationMessages } from '../rules/check'

/** Validates the media of the festive band: images, videos, icons, animations and particles. */

/** Lottie animations that are built into the store app. */
export const LOTTIE_NAMES: readonly string[] = ['sparkle', 'confetti', 'embers', 'snow', 'glow']

/** Settings that older builds of the store app ignore. */
const NEWER_SETTINGS = ['icons', 'backgroundImage', 'backgroundVideo', 'particles', 'tone']

/**
 * The text says that nothing was saved, so it is true only if the caller refuses the band before
 * storing it.
 */
export const FESTIVE_MEDIA_UNSUPPORTED =
  "The app build in the preview does not draw festive pictures yet (drawn icons, backgroundImage or backgroundVideo): nothing would show, and the band would keep the preset's emoji icons. Nothing was saved. Tell the merchant plainly that drawn festive icons need the next app update; meanwhile set the festive header without icons, backgroundImage and backgroundVideo, and show the drawn artwork in a banner instead (create_poster kind hero or banner, then an ImageBanner or BannerCarousel)."

/**
 * Presence counts, not the value: `{ particles: false }` gives true, `{ preset: 'diwali' }` gives
 * false.
 */
export function usesFestiveMedia(festive: unknown): boolean {
  return isRecord(festive) && NEWER_SETTINGS.some((key) => festive[key] !== undefined)
}

/** Whether the store app in the preview supports festive media. `features` is null when the app reports none. */
export function festiveMediaSupport(features: readonly string[] | null): 'yes' | 'no' | 'unknown' {
  // Null and an empty list differ: an app that reports no list is unknown, while one that reports
  // `[]` lacks the feature.
  if (features === null) return 'unknown'
  return features.includes('festiveMedia') ? 'yes' : 'no'
}

/** Returns notes for the assistant about animations that older builds of the app don't show. */
export function festiveNotes({ icons }: JsonRecord): string[] {
  if (!filterRecords(icons).some(({ lottie }) => lottie !== undefined)) return []
  return [
    "Lottie animations play only in app builds that include Lottie; older builds show the icon's art or image instead (an icon with only a lottie shows nothing there).",
  ]
}

/** Throws for media that the store app can't render as specified. */
export function checkFestiveMedia(festive: JsonRecord): void {
  const problem = mediaProblem(festive)
  if (problem !== null) throw new DesignError(problem)
}

const MESSAGES: ValidationMessages = {
  https: '{at} must be an https url.',
  settings: {
    tone: '{at} must be light (a cream or pastel scene with dark text) or dark.',
    density: '{at} must be {either}.',
  },
}

function mediaProblem(festive: JsonRecord): ValidationMessage {
  // Only undefined takes the default, so a null `particles` still goes through the particle check.
  const { tone, icons, particles = false } = festive
  const problemOf = (settings: JsonRecord) =>
    findValidationError(FESTIVE_SCENE_RULES, settings, 'festive', { messages: MESSAGES })
  // Passing the tone alone keeps a fault in another scene setting from being reported ahead of the
  // tone or the icons.
  const problem = problemOf({ tone }) ?? iconsProblem(icons)
  if (problem !== null) return problem
  if (particles !== false && !isParticleList(particles)) {
    return `festive.particles must be ${FESTIVE_SCENE_RULES.particles.doc}.`
  }
  // Check all remaining settings.
  return problemOf(festive)
}

function isParticleList(particles: unknown): boolean {
  const kinds = listOrEmpty(particles)
  // `every` is true for an empty list, so the length is tested too: particles are switched off
  // with false, not with `[]`.
  return kinds.length > 0 && kinds.every((kind) => isOneOf(kind, FESTIVE_PARTICLES))
}

function iconsProblem(icons: unknown): ValidationMessage {
  // Leaving icons out is fine and so is an empty list, but null is refused below because it is not
  // an array.
  if (icons === undefined) return null
  if (!Array.isArray(icons) || icons.length > MAX_FESTIVE_ICONS) {
    return `festive.icons must be a list of up to ${MAX_FESTIVE_ICONS} icons [{ art or image, x, y, size, motion }].`
  }
  for (const [index, icon] of icons.entries()) {
    // The index counts from zero, so the third icon is reported as `festive.icons[2]`.
    const path = `festive.icons[${index}]`
    const problem = isRecord(icon)
      ? iconProblem(icon, path)
      : `${path} must be an object { art or image, x, y, size, motion }.`
    if (problem !== null) return problem
  }
  return null
}

const ICON_MESSAGES: ValidationMessages = {
  unknown: '{at} has no setting {names}. Settings: {keys}.',
  settings: {
    image: '{at} must be an https url of a drawn icon (create_poster kind icon returns one).',
    glyph: '{at} must be a short fallback (up to {max} characters).',
    size: '{at} must be between {min} and {max} points.',
    string: '{at} (the hanging string length) must be between {min} and {max}.',
  },
}

/**
 * Returns the first problem of one icon. An icon `{ size: 0 }` is told that it needs a drawing
 * before its size is looked at, because `artProblem` runs ahead of the numeric settings.
 */
function iconProblem(icon: JsonRecord, path: string): ValidationMessage {
  const problemOf = (keys?: (keyof typeof FESTIVE_ICON_RULES)[]) =>
    findValidationError(FESTIVE_ICON_RULES, icon, path, { keys, messages: ICON_MESSAGES })
  // The order decides which problem is reported. The call without keys checks all remaining settings.
  return (
    problemOf(['image']) ??
    artProblem(icon, path) ??
    problemOf(['glyph', 'x', 'y', 'depth', 'size', 'opacity']) ??
    problemOf()
  )
}

/**
 * Checks lottie and art by value, then requires at least one picture source. It relies on
 * `iconProblem` having checked `image` already, since it only tests whether that is present.
 */
function artProblem({ image, art, lottie, glyph }: JsonRecord, path: string): ValidationMessage {
  if (lottie !== undefined && !isHttpsUrl(lottie) && !isBuiltInAnimation(lottie)) {
    return `${path}.lottie must be a built-in animation (${LOTTIE_NAMES.join(', ')}, optionally tinted like "embers:#ff7a00") or an https url.`
  }
  // The type test comes first because `RegExp.test` turns other values into strings, so an array
  // holding one valid name could match.
  if (art !== undefined && !(typeof art === 'string' && FESTIVE_ART_RULE.pattern.test(art))) {
    return `${path}.art must be a built-in drawing (${FESTIVE_ART_NAMES.join(', ')}), optionally tinted like "holi.splash:#ec4899".`
  }
  // One source is enough, and those present have passed their checks by now. A glyph does not
  // count as one; it only changes which refusal is given.
  if (image !== undefined || art !== undefined || lottie !== undefined) return null
  return glyph === undefined
    ? `${path} needs art (a built-in drawing such as holi.pichkari) or image (an https icon from create_poster kind icon) or lottie (a built-in animation such as sparkle).`
    : `${path}.glyph: emoji icons are not allowed on their own. Use art (a built-in drawing such as holi.pichkari) or image (create_poster kind icon); a glyph may only sit next to them as a fallback for older apps.`
}

/** Whether a value is the name of a built-in animation, with an optional colour as in "embers:#ff7a00". */
function isBuiltInAnimation(value: unknown): boolean {
  // Only a colour of six hex digits at the end is cut off. "Embers:#FF7A00" becomes "embers" and
  // is accepted; "embers:#f70" stays whole and matches no name.
  return typeof value === 'string' && LOTTIE_NAMES.includes(value.replace(/:#[\da-f]{6}$/i, '').toLowerCase())
}
