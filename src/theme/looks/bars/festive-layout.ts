import { DesignError } from '#shared/design-error'
import { FESTIVE_COMPOSITIONS, FESTIVE_LAYOUT_RULES, type FestiveComposition } from '#shared/looks/festive'
import { getOwn, isRecord, type JsonRecord, numberOr, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { findValidationError, type ValidationMessage, type ValidationMessages } from '../rules/check'
import { appLuma, festiveSceneTone, isOpaqueHexColor } from '../rules/colors'
import type { ReviewFinding } from '../rules/finding'

/**
 * The arrangement of text and art in the festive band on the home page, called its composition. The assistant must give
 * each new band a composition that differs from the last band's and has enough space for the headline.
 */

const COMPOSITION_NAMES = FESTIVE_LAYOUT_RULES.composition.values
const DEFAULT_FESTIVE_COMPOSITION = 'text-left'
const ROOMY_COMPOSITIONS = ['text-right', 'center-stack', 'split', 'center-over-art']

const PRESET_TITLE: Readonly<Record<string, string>> = {
  diwali: 'Happy Diwali',
  holi: 'Happy Holi',
  christmas: 'Merry Christmas',
  sparkle: 'Something special',
}

/** The average width of a character in a bold display font, relative to the font size. */
const CHARACTER_WIDTH = 0.56
/** The width of the countdown at the end of a banner strip, in points. */
const COUNTDOWN_WIDTH = 112

/**
 * Throws for a layout that the store app can't render as specified, or in which the headline doesn't fit. `festive` is
 * the band, including its tone. `previous` is the store's current band, whose arrangement of text and art must not be
 * repeated; null allows repeating it.
 */
export function checkFestiveLayout(
  festive: JsonRecord,
  previous: JsonRecord | null,
): { layout: JsonRecord; notes: string[] } {
  const layout = festive.layout
  const problem =
    settingsProblem(layout, festiveSceneTone(festive)) ??
    (previous && repeatProblem(festive, previous)) ??
    headlineProblem(festive)
  if (problem !== null) throw new DesignError(problem)
  return { layout: structuredClone(layout) as JsonRecord, notes: notesOn(festive) }
}

/** Returns the approximate number of characters that fit in the headline. */
export function festiveTitleRoom(composition: string, layout: JsonRecord = {}, hasCountdown = false): number {
  const { width, sharePercent, lines, titleSize } =
    getOwn<FestiveComposition>(FESTIVE_COMPOSITIONS, composition) ?? FESTIVE_COMPOSITIONS[DEFAULT_FESTIVE_COMPOSITION]
  // In compositions without `sharePercent`, the text always takes the full width.
  const textPercent = sharePercent === undefined ? 100 : numberOr(layout.textWidth, sharePercent)
  const { show, position = 'end' } = recordOrEmpty(layout.countdown)
  const endsWithCountdown = composition === 'banner-strip' && hasCountdown && show !== false && position === 'end'
  const lineWidth = (width * textPercent) / 100 - (endsWithCountdown ? COUNTDOWN_WIDTH : 0)
  const fontSize = numberOr(recordOrEmpty(layout.title).size, titleSize)
  const charactersPerLine = Math.floor(lineWidth / (fontSize * CHARACTER_WIDTH))
  return charactersPerLine * lines
}

/**
 * Returns the arrangement of text and art in a saved band, such as "text-left". Older bands only have a text alignment,
 * from which the arrangement follows.
 */
function festiveCompositionOf(festive: JsonRecord): string {
  const { composition, textAlign } = recordOrEmpty(festive.layout)
  if (typeof composition === 'string') return composition
  if (textAlign === 'right') return 'text-right'
  return textAlign === 'center' ? 'center-stack' : DEFAULT_FESTIVE_COMPOSITION
}

/** Warns if no arrangement of text and art was chosen for the festive band on the home page. */
export function festiveLayoutFindings(theme: StoreTheme): ReviewFinding[] {
  const { festive } = recordOrEmpty(recordOrEmpty(theme?.design).header)
  const hasBand = isRecord(festive) && festive.hero !== false
  if (!hasBand || typeof recordOrEmpty(festive.layout).composition === 'string') return []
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

const PATH = 'festive.layout'
const PARTS = ['kicker', 'title', 'subtitle', 'countdown'] as const
/** Settings of the whole band, in the order in which they are validated. */
const BAND_SETTINGS = [
  'composition',
  'textAlign',
  'textVAlign',
  'textWidth',
  'padding',
  'height',
  'iconSide',
  'mirror',
] as const

const MESSAGES: ValidationMessages = {
  obj: '{at} must be an object { {keys} }.',
  unknown: '{at} has no setting {names}. Settings: {keys}.',
  settings: {
    composition: `{at} is required, one of: ${FESTIVE_LAYOUT_RULES.composition.brief}.`,
    textAlign: '{at} must be {either}.',
    textVAlign: '{at} must be {either}.',
    textWidth: '{at} must be between {min} and {max} (percent of the band).',
    padding: '{at} must be between {min} and {max} points.',
    height: '{at} (the band) must be between {min} and {max} points.',
    size: '{at} must be between {min} and {max} points.',
    case: '{at} must be {either}.',
  },
}

function settingsProblem(layout: unknown, scene: 'light' | 'dark'): ValidationMessage {
  if (!isRecord(layout)) {
    return `${PATH} must be an object { composition: ${COMPOSITION_NAMES.join('|')}, textAlign?, textWidth?, ... }.`
  }
  // The composition is required: unlike undefined, null is reported as an error.
  const settings = { ...layout, composition: layout.composition ?? null }
  const bandProblem = findValidationError(FESTIVE_LAYOUT_RULES, settings, PATH, {
    keys: BAND_SETTINGS,
    messages: MESSAGES,
  })
  if (bandProblem !== null) return bandProblem
  for (const part of PARTS) {
    const problem = partProblem(layout, part, scene)
    if (problem !== null) return problem
  }
  // Check all remaining settings, which only some parts have.
  return findValidationError(FESTIVE_LAYOUT_RULES, layout, PATH, { messages: MESSAGES })
}

/** Validates the settings that all parts have in common: `show`, `size` and `color`. */
function partProblem(layout: JsonRecord, part: (typeof PARTS)[number], scene: 'light' | 'dark'): ValidationMessage {
  const settings = layout[part]
  if (!isRecord(settings))
    return findValidationError(FESTIVE_LAYOUT_RULES, layout, PATH, { keys: [part], messages: MESSAGES })
  const path = `${PATH}.${part}`
  return (
    findValidationError(FESTIVE_LAYOUT_RULES[part].keys, settings, path, {
      keys: ['show', 'size'],
      messages: MESSAGES,
    }) ?? (settings.color === undefined ? null : wordColorProblem(settings.color, `${path}.color`, scene))
  )
}

function wordColorProblem(color: unknown, path: string, scene: 'light' | 'dark'): ValidationMessage {
  if (!isOpaqueHexColor(color)) return `${path} must be #rrggbb.`
  const luma = appLuma(color) ?? 0
  const isReadable = scene === 'light' ? luma <= 0.55 : luma >= 0.45
  if (isReadable) return null
  const opposite = scene === 'light' ? 'dark' : 'light'
  return `${path} ${color} is ${scene} on a ${scene} festive scene: it would not read. Give a ${opposite} colour or leave it out (the band picks one that reads).`
}

/** Returns an error message if the arrangement of text and art is repeated for another festival or headline. */
function repeatProblem(festive: JsonRecord, previous: JsonRecord): ValidationMessage {
  const composition = festiveCompositionOf(festive)
  const isSameBand = previous.preset === festive.preset && headlineOf(previous) === headlineOf(festive)
  if (isSameBand || festiveCompositionOf(previous) !== composition) return null
  const alternatives = COMPOSITION_NAMES.filter((name) => name !== composition && name !== DEFAULT_FESTIVE_COMPOSITION)
  return `The store's festive band already uses the "${composition}" composition. Pick a different one that suits this festival and headline: ${alternatives.join(', ')}.`
}

function headlineProblem(festive: JsonRecord): ValidationMessage {
  const composition = festiveCompositionOf(festive)
  const { layout, countdown } = festive
  if (recordOrEmpty(recordOrEmpty(layout).title).show === false) return null
  const headline = headlineOf(festive) || (getOwn(PRESET_TITLE, stringOrEmpty(festive.preset)) ?? '')
  const maxLength = festiveTitleRoom(composition, recordOrEmpty(layout), Boolean(countdown))
  if (headline.length <= maxLength) return null
  const roomier = ROOMY_COMPOSITIONS.filter((name) => name !== composition).join(', ')
  return `The headline "${headline}" (${headline.length} characters) does not fit ${composition} (about ${maxLength} characters at this size). Pick a composition with more room (${roomier}), a smaller layout.title.size, or ask the merchant for shorter words.`
}

function notesOn({ layout, backgroundImage, backgroundVideo, countdown }: JsonRecord): string[] {
  const { composition } = recordOrEmpty(layout)
  if (composition === DEFAULT_FESTIVE_COMPOSITION) {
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

const headlineOf = ({ title }: JsonRecord) => stringOrEmpty(title).trim()
