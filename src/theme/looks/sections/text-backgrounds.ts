import { parseColor } from '#shared/colors'
import { getBlockFields, getPath, isShown } from '#shared/designer/schema'
import { isFiniteNumber } from '#shared/designer/values'
import {
  getOwn,
  isNonEmptyString,
  isRecord,
  type JsonRecord,
  nonEmptyStringOrNull,
  recordOrEmpty,
} from '#shared/records'
import { isMostlyTransparent, photoTint } from '../rules/colors'

/** Finds the colours behind the text and icons of a section, for the design review. */

/** The app's colours, overridden by the page's own colours. */
type EffectiveColors = JsonRecord & { background: string }

interface ColoredText {
  /** The path of the text colour in the section's data. `color` is the value at this path. */
  key: string
  color: unknown
  /** The colour behind the text; null for a gradient, and for an image without a strong overlay. */
  behind: string | null
}

/** The path of the heading colour in a section's data. */
export const HEADING_COLOR_PATH = 'sectionStyle.titleStyle.color'

/** Types of sections whose text is on an image. */
const IMAGE_SECTION_TYPES: readonly unknown[] = ['ImageBanner', 'BannerBlock', 'SponsorBanner']

/**
 * The settings with the colour behind category names: the card's background colour if it is set, otherwise the
 * section's.
 */
const CATEGORY_NAME_FILLS = { titleColor: ['cardBackgroundColor', 'backgroundColor'] }

/** The setting with the colour behind the label of an image banner's button, unless the button is outlined. */
const BANNER_BUTTON_FILLS = { ctaColor: ['ctaBackgroundColor'] }

/**
 * For texts that are not simply on the section's `backgroundColor`: the settings for the colour behind the text, by
 * section type and text colour. The first setting with a value applies. An empty list means that the text is directly
 * on the section's panel or the page.
 */
const TEXT_FILLS: Readonly<Record<string, Readonly<Record<string, readonly string[]>>>> = {
  BannerBlock: BANNER_BUTTON_FILLS,
  CategoryGrid: CATEGORY_NAME_FILLS,
  CategorySections: { 'showMore.color': ['showMore.backgroundColor'] },
  CountdownTimer: { digitColor: ['accentColor'] },
  CustomCategoryGrid: CATEGORY_NAME_FILLS,
  FAQBlock: { [HEADING_COLOR_PATH]: [], titleColor: [] },
  ImageBanner: BANNER_BUTTON_FILLS,
  SocialMediaBlock: { [HEADING_COLOR_PATH]: [], titleColor: [], labelColor: [] },
  Testimonials: { textColor: ['cardBackgroundColor'], mutedColor: ['cardBackgroundColor'] },
  TextImageBlock: { 'text.color': ['layout.backgroundColor'] },
}

// Text colours to check in every section, since older designs may contain them even where the section type no longer
// uses them.
const COMMON_TEXT_COLORS = [HEADING_COLOR_PATH, 'textColor', 'titleColor', 'blockTitleColor']
const TEXT_COLOR_KEY = /(?:text|title|heading|muted|question|answer|label|icon|arrow|digit|cta|showMore)\.?color$/i

/** Returns the texts and icons of a section that have their own colour, with the colour behind them. */
export function findColoredTexts(type: string, data: JsonRecord, colors: EffectiveColors): ColoredText[] {
  const fields = colorFields(type)
  const hiddenKeys = fields.filter((field) => !isShown(field, data)).map(({ key }) => key)
  const textKeys = fields.map(({ key }) => key).filter((key) => TEXT_COLOR_KEY.test(key))
  const texts: ColoredText[] = []
  for (const key of new Set([...COMMON_TEXT_COLORS, ...textKeys])) {
    const color = getPath(data, key)
    if (hiddenKeys.includes(key) || !isNonEmptyString(color)) continue
    texts.push({ key, color, behind: getColorBehindText(type, key, data, colors) })
  }
  return texts
}

/** Returns the keys of a section's background colours, including cards and tiles, but not buttons or sponsor images. */
export function getBackgroundColorKeys(type: string): string[] {
  const fields = colorFields(type).filter(
    ({ key, themeKey }) => /backgroundcolor$/i.test(key) && (themeKey === 'background' || themeKey === 'card'),
  )
  return [...new Set(['backgroundColor', ...fields.map(({ key }) => key)])]
}

/** Returns the colour behind a text; null when it can't be measured. `key` is the setting with the text's colour. */
function getColorBehindText(type: string, key: string, data: JsonRecord, appColors: EffectiveColors): string | null {
  const ownFillKeys = getOwn(getOwn(TEXT_FILLS, type) ?? {}, key)
  if (IMAGE_SECTION_TYPES.includes(type) && (!ownFillKeys || data.ctaVariant === 'outline')) {
    return photoTint({ overlay: data.overlayGradient, overlayColor: data.overlayColor })
  }
  const colors = { ...appColors, ...recordOrEmpty(recordOrEmpty(data.sectionStyle).colors) }
  const fillKeys = ownFillKeys ?? ['backgroundColor']
  const savedFills = fillKeys.map((fillKey) => nonEmptyStringOrNull(getPath(data, fillKey)))
  // If none of the settings is saved, the default colour of the last one applies.
  const fill = savedFills.find((color) => color !== null) ?? defaultFill(type, fillKeys.at(-1), colors)
  return fill !== null && covers(fill) ? fill : getColorBehindSectionText(data, appColors)
}

/**
 * Returns the colour behind a section's text, assuming that the section has no fill of its own; null for a gradient, or
 * an image without a strong overlay.
 */
export function getColorBehindSectionText(data: JsonRecord, colors: { background: string }): string | null {
  const { background } = recordOrEmpty(data.sectionStyle)
  if (!isRecord(background)) return colors.background
  if (background.type === 'color') {
    const panel = getPanelColor(data)
    return panel !== null && covers(panel) ? panel : colors.background
  }
  const { overlayColor, overlayOpacity } = background
  return background.type !== 'gradient' && Number(overlayOpacity) >= 0.5 ? nonEmptyStringOrNull(overlayColor) : null
}

/** Returns the colour behind the children of a container in a custom section. `surface` is behind the container. */
export function getColorBehindChildren(box: JsonRecord, surface: string | null): string | null {
  const { type, backgroundImage, gradient, backgroundColor } = box
  if (type !== 'Container') return surface
  if (isRecord(backgroundImage)) return photoTint(backgroundImage)
  // A gradient has no single colour to measure.
  if (isRecord(gradient)) return null
  return (parseColor(backgroundColor)?.alpha ?? 0) > 0.6 ? (backgroundColor as string) : surface
}

/** Returns the minimum contrast ratio for text in a custom section, which is lower for large text. */
export const getMinTextContrast = ({ size }: JsonRecord): number => (isFiniteNumber(size) && size >= 20 ? 3 : 4.5)

/** Returns the colour of the panel behind a section; null without a plain-coloured panel. */
export function getPanelColor(data: JsonRecord): string | null {
  const { background } = recordOrEmpty(data.sectionStyle)
  return isRecord(background) && background.type === 'color' ? nonEmptyStringOrNull(background.color) : null
}

/**
 * Whether a fill hides what is behind it. Invalid colours count as opaque, so that the contrast of text on them is not
 * checked.
 */
const covers = (fill: string) => fill !== 'transparent' && !isMostlyTransparent(fill)

/** Returns the colour with which the store app fills a part of a section by default; null when it has no fill. */
function defaultFill(type: string, key: string | undefined, colors: JsonRecord): string | null {
  const name = colorFields(type).find((field) => field.key === key)?.themeKey
  return name && name !== 'background' ? nonEmptyStringOrNull(colors[name]) : null
}

function colorFields(type: string) {
  return (getBlockFields(type) ?? []).filter((field) => field.kind === 'color')
}
