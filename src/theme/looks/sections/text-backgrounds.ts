import { parseColor } from '#shared/colors'
import { fieldsOf, getPath, isShown } from '#shared/designer/schema'
import { isNumber } from '#shared/designer/values'
import { filledText, isRecord, type JsonRecord, own, recordOr } from '#shared/records'
import { isMostlyTransparent, photoTint } from '../rules/colors'

/**
 * Finds the colours behind the text and icons of a section. Both the review and the sweep that takes a design from
 * light to dark use them, so that neither objects to text that can be read.
 */

/** The colours of the app, overridden by those of the page. */
export type SeenColors = JsonRecord & { background: string }

interface ColoredText {
  /** The path of the text's colour in the section's data; `color` is the value there. */
  key: string
  color: unknown
  /** The colour behind the text; null for a gradient, and for an image without a strong overlay. */
  behind: string | null
}

/** The path of the heading's colour in a section's data. */
export const HEADING_COLOR = 'sectionStyle.titleStyle.color'

/** Types of sections whose text is on an image. */
export const PICTURE_SECTIONS: readonly unknown[] = ['ImageBanner', 'BannerBlock', 'SponsorBanner']

/** Category names are on the category's card if that has a colour, else on the section. */
const CATEGORY_NAME_FILLS = { titleColor: ['cardBackgroundColor', 'backgroundColor'] }

/** Settings with the colour behind text that is not on the section's background; none for text on the page. */
const TEXT_FILLS: Readonly<Record<string, Readonly<Record<string, readonly string[]>>>> = {
  CategoryGrid: CATEGORY_NAME_FILLS,
  CountdownTimer: { digitColor: ['accentColor'] },
  CustomCategoryGrid: CATEGORY_NAME_FILLS,
  FAQBlock: { [HEADING_COLOR]: [], titleColor: [] },
  SocialMediaBlock: { [HEADING_COLOR]: [], titleColor: [], labelColor: [] },
  Testimonials: { textColor: ['cardBackgroundColor'], mutedColor: ['cardBackgroundColor'] },
}

// Checked in all sections: older designs also have these in types that no longer use them.
const COMMON_TEXT_COLORS = [HEADING_COLOR, 'textColor', 'titleColor', 'blockTitleColor']
const TEXT_COLOR_KEY = /(?:text|title|heading|muted|question|answer|label|icon|arrow|digit)color$/i

/** Returns the texts and icons of a section that have a colour of their own. */
export function coloredTexts(type: string, data: JsonRecord, colors: SeenColors): ColoredText[] {
  const fields = colorFields(type)
  const unused = fields.filter((field) => !isShown(field, data)).map(({ key }) => key)
  const keys = new Set([
    ...COMMON_TEXT_COLORS,
    ...fields.map(({ key }) => key).filter((key) => TEXT_COLOR_KEY.test(key)),
  ])
  return [...keys].flatMap((key) => {
    if (unused.includes(key)) return []
    const color = getPath(data, key)
    return filledText(color) === null ? [] : [{ key, color, behind: colorBehindText(type, key, data, colors) }]
  })
}

/** Returns the settings that fill a section, its cards and its tiles, but not buttons or a sponsor's image. */
export function surfaceKeys(type: string): string[] {
  const fields = colorFields(type).filter(
    ({ key, themeKey }) => /backgroundcolor$/i.test(key) && (themeKey === 'background' || themeKey === 'card'),
  )
  return [...new Set(['backgroundColor', ...fields.map(({ key }) => key)])]
}

/** Returns the settings with the colours of a section's borders and lines. */
export const lineKeys = (type: string): string[] =>
  colorFields(type).flatMap(({ key, themeKey }) => (themeKey === 'border' ? [key] : []))

/** Returns the colour behind the text whose colour is at `key`; null when it can't be measured. */
export function colorBehindText(type: string, key: string, data: JsonRecord, appColors: SeenColors): string | null {
  if (PICTURE_SECTIONS.includes(type)) {
    return photoTint({ overlay: data.overlayGradient, overlayColor: data.overlayColor })
  }
  const colors = { ...appColors, ...recordOr(recordOr(data.sectionStyle).colors) }
  const fills = own(own(TEXT_FILLS, type) ?? {}, key) ?? ['backgroundColor']
  const saved = fills.map((fill) => filledText(getPath(data, fill))).find((fill) => fill !== null)
  const fill = saved ?? defaultFill(type, fills.at(-1), colors)
  return fill !== null && covers(fill) ? fill : colorBehindSection(data, appColors)
}

/** Returns the colour behind an unfilled section; null for a gradient, and for an image without a strong overlay. */
export function colorBehindSection(data: JsonRecord, colors: { background: string }): string | null {
  const { background } = recordOr(data.sectionStyle)
  if (!isRecord(background)) return colors.background
  if (background.type === 'color') return panelColor(data) ?? colors.background
  const { overlayColor, overlayOpacity } = background
  return background.type !== 'gradient' && Number(overlayOpacity) >= 0.5 ? filledText(overlayColor) : null
}

/** Returns the colour behind the children of a custom section's box. `surface` is the colour behind the box. */
export function colorBehindChildren(box: JsonRecord, surface: string | null): string | null {
  const { type, backgroundImage, gradient, backgroundColor } = box
  if (type !== 'Container') return surface
  if (isRecord(backgroundImage)) return photoTint(backgroundImage)
  // A gradient has no single colour to measure.
  if (isRecord(gradient)) return null
  return (parseColor(backgroundColor)?.alpha ?? 0) > 0.6 ? (backgroundColor as string) : surface
}

/** Returns the minimum contrast ratio for a text in a custom section. */
export const minTextContrast = ({ size }: JsonRecord): number => (isNumber(size) && size >= 20 ? 3 : 4.5)

/** Returns the colour of the panel behind a section; null without a plain one. */
export function panelColor(data: JsonRecord): string | null {
  const { background } = recordOr(data.sectionStyle)
  return isRecord(background) && background.type === 'color' ? filledText(background.color) : null
}

/** Whether a fill hides what is behind it. An invalid colour counts as one that does, so text on it is not measured. */
const covers = (fill: string) => fill !== 'transparent' && !isMostlyTransparent(fill)

/** Returns the colour with which the store app fills a section by default; null when the page shows through. */
function defaultFill(type: string, key: string | undefined, colors: JsonRecord): string | null {
  const name = colorFields(type).find((field) => field.key === key)?.themeKey
  return name && name !== 'background' ? filledText(colors[name]) : null
}

function colorFields(type: string) {
  return (fieldsOf(type) ?? []).filter((field) => field.kind === 'color')
}
