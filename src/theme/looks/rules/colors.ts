import { type Color, contrast, getRelativeLuminance, parseColor } from '#shared/colors'
import { getOwn, isRecord, type JsonRecord, listOrEmpty, nonEmptyStringOrNull, recordOrEmpty } from '#shared/records'

/**
 * Measures colours as people perceive them. An invalid colour is measured as null, never as black, so that it can't
 * cause warnings or errors.
 */

/** The colour mode of a page. `mid` is neither clearly light nor clearly dark, and matches surfaces of any colour. */
export type ColorMode = 'light' | 'dark' | 'mid'

/** Whether a value is a hex colour with 3 or 6 digits, the only format that `mixHex` accepts. */
export function isOpaqueHexColor(value: unknown): value is string {
  return typeof value === 'string' && /^#(?:[\da-f]{3}|[\da-f]{6})$/i.test(value)
}

/** Returns the relative luminance (WCAG), from 0 to 1; null for an invalid or transparent colour. */
export function luminance(value: unknown): number | null {
  const color = parseColor(value)
  return color && color.alpha > 0.05 ? getRelativeLuminance(color) : null
}

/** Whether text has too little contrast with the surface behind it. Invalid colours count as readable. */
export function isUnreadable(text: unknown, surface: unknown): boolean {
  const ratio = contrast(text, surface)
  return ratio !== null && ratio < 3
}

/** Returns white if it is readable on the surface, else near-black. */
export const getReadableTextColor = (surface: unknown) =>
  (contrast('#ffffff', surface) ?? 0) >= 4.5 ? '#ffffff' : '#111111'

/** Formats a contrast ratio for messages, such as "4.5" or "3". Rounded, so just below 4.5 also shows as "4.5". */
export function formatContrastRatio(ratio: number): string {
  return String(Math.round(ratio * 10) / 10)
}

/** Returns how light a surface looks, from 0 to 1. Deep plum, navy and near-black are below 0.3. */
export function tone(value: unknown): number | null {
  const relativeLuminance = luminance(value)
  return relativeLuminance === null ? null : Math.sqrt(relativeLuminance)
}

/** Returns the `tone` of a background; for a gradient, the average. Null for an image without a strong overlay. */
export function backgroundTone(setting: unknown): number | null {
  if (!isRecord(setting)) return tone(setting)
  if (setting.type === 'color') return tone(setting.color)
  if (setting.type === 'gradient') {
    const tones = gradientStops(setting)
      .map((stop) => tone(stopColor(stop)))
      .filter((tone) => tone !== null)
    return tones.length > 0 ? tones.reduce((sum, tone) => sum + tone, 0) / tones.length : null
  }
  const { overlayColor, overlayOpacity } = setting
  return typeof overlayOpacity === 'number' && overlayOpacity >= 0.5 ? tone(overlayColor) : null
}

/** Returns the colour strings in a background setting: a plain colour, or the stops of a gradient. */
export function backgroundColors(setting: unknown): string[] {
  return getColorValues(setting).filter((color) => typeof color === 'string')
}

/** Returns the colour mode of a page from its background colour. */
export function themeMode(pageColor: unknown): ColorMode {
  return modeAt(luminance(pageColor))
}

/** Returns the colour mode of a background setting. Squaring the perceived lightness approximates the luminance. */
export function modeOfSurface(setting: unknown): ColorMode {
  const perceivedLightness = backgroundTone(setting)
  return modeAt(perceivedLightness && perceivedLightness ** 2)
}

function modeAt(relativeLuminance: number | null): ColorMode {
  if (relativeLuminance === null) return 'mid'
  if (relativeLuminance >= 0.4) return 'light'
  return relativeLuminance < 0.2 ? 'dark' : 'mid'
}

/** Whether a surface is dark on a light page, or light on a dark page. Vivid accents are in between and always fit. */
export function mismatchesMode(mode: ColorMode, surfaceTone: number | null): boolean {
  if (surfaceTone === null || mode === 'mid') return false
  return mode === 'light' ? surfaceTone < 0.3 : surfaceTone > 0.85
}

/** Returns the lightness of a hex colour, from 0 to 1, with the store app's own formula, so that results match. */
export function appLuma(value: unknown): number | null {
  const isHex = typeof value === 'string' && /^#(?:[\da-f]{3}|[\da-f]{6}|[\da-f]{8})$/i.test(value.trim())
  const color = isHex ? parseColor(value) : null
  return color && (0.299 * color.red + 0.587 * color.green + 0.114 * color.blue) / 255
}

/** Returns the average `appLuma` of the valid colours in a list; null when no colour is valid. */
export function getAverageLuma(colors: unknown): number | null {
  const lumas = listOrEmpty(colors)
    .map(appLuma)
    .filter((luma) => luma !== null)
  return lumas.length > 0 ? lumas.reduce((sum, luma) => sum + luma, 0) / lumas.length : null
}

const FESTIVE_PRESET_TONE: Readonly<Record<string, 'light' | 'dark'>> = {
  diwali: 'dark',
  holi: 'light',
  christmas: 'dark',
  sparkle: 'dark',
}

/** Whether the festive band has a light or dark scene in the store app, based on its tone, first colour or preset. */
export function festiveSceneTone(festive: unknown): 'light' | 'dark' {
  if (!isRecord(festive)) return 'dark'
  const { tone, colors, preset } = festive
  if (tone === 'light' || tone === 'dark') return tone
  const luma = Array.isArray(colors) ? appLuma(colors[0]) : null
  if (luma !== null) return luma >= 0.6 ? 'light' : 'dark'
  return (typeof preset === 'string' && getOwn(FESTIVE_PRESET_TONE, preset)) || 'dark'
}

/** Returns a colour's hue, from 0 to below 360 degrees, and chroma, from 0 (grey) to 255; null when invalid. */
export function hueChroma(value: unknown): { hue: number; chroma: number } | null {
  const color = parseColor(value)
  return color && rgbToHueChroma(color)
}

export function rgbToHueChroma({ red, green, blue }: Omit<Color, 'alpha'>): { hue: number; chroma: number } {
  const max = Math.max(red, green, blue)
  const chroma = max - Math.min(red, green, blue)
  if (chroma === 0) return { hue: 0, chroma }
  let sixths: number
  if (max === red) sixths = ((green - blue) / chroma) % 6
  else if (max === green) sixths = (blue - red) / chroma + 2
  else sixths = (red - green) / chroma + 4
  return { hue: (sixths * 60 + 360) % 360, chroma }
}

/** Converts a colour to HSL: hue in degrees, saturation and lightness from 0 to 1. */
export function rgbToHsl(color: Omit<Color, 'alpha'>): Record<'hue' | 'saturation' | 'lightness', number> {
  const { red, green, blue } = color
  const { hue, chroma } = rgbToHueChroma(color)
  const [max, min] = [Math.max(red, green, blue), Math.min(red, green, blue)]
  // Subtract one by one, so that all fully saturated colours have exactly the same saturation.
  const saturation = chroma === 0 ? 0 : chroma / (max + min > 255 ? 510 - max - min : max + min)
  return { hue, saturation, lightness: (max + min) / 510 }
}

const PALETTE_KEYS = ['primary', 'accent', 'background', 'card', 'border', 'text', 'muted']

/**
 * Whether a colour is probably left over from an older palette, because its hue is far from all theme colours. Greys
 * always match, and so do colours similar to `alsoFitting`. False when the theme only has greys.
 */
export function offPalette(color: unknown, themeColors: unknown, alsoFitting: readonly unknown[] = []): boolean {
  const hue = hueOf(color)
  if (hue === null || !isRecord(themeColors)) return false
  const paletteHues = huesOf(PALETTE_KEYS.map((key) => themeColors[key]))
  if (paletteHues.length === 0) return false
  return [...paletteHues, ...huesOf(alsoFitting)].every((fittingHue) => getHueDistance(fittingHue, hue) > 25)
}

/** Returns the colour of the panel behind a section; null without a plain-coloured panel. */
export function getPanelColor(data: JsonRecord): string | null {
  const { background } = recordOrEmpty(data.sectionStyle)
  return isRecord(background) && background.type === 'color' ? nonEmptyStringOrNull(background.color) : null
}

/** Returns the colour of the overlay between the image and the text of a tile; null without a strong overlay. */
export function photoTint(tile: unknown): string | null {
  if (!isRecord(tile)) return null
  const gradientEnd = listOrEmpty(recordOrEmpty(tile.overlay).colors).at(-1)
  for (const candidate of [gradientEnd, tile.overlayColor]) {
    if (typeof candidate === 'string' && (parseColor(candidate)?.alpha ?? 0) >= 0.45) return candidate
  }
  return null
}

function getColorValues(setting: unknown): unknown[] {
  if (!isRecord(setting)) return [setting]
  if (setting.type === 'color') return [setting.color]
  return setting.type === 'gradient' ? gradientStops(setting).map(stopColor) : []
}

function gradientStops(setting: Record<string, unknown>): unknown[] {
  const gradient = recordOrEmpty(setting.gradient)
  const lists = [gradient.stops, gradient.colors, setting.colors, setting.stops]
  return lists.find((list) => Array.isArray(list)) ?? []
}

function stopColor(stop: unknown): unknown {
  return isRecord(stop) ? stop.color : stop
}

function hueOf(color: unknown): number | null {
  const measured = hueChroma(color)
  return measured && measured.chroma >= 6 ? measured.hue : null
}

function huesOf(colors: readonly unknown[]): number[] {
  return colors.map(hueOf).filter((hue) => hue !== null)
}

/** Returns the distance between two hues on the colour wheel, from 0 to 180 degrees. */
export function getHueDistance(first: number, second: number): number {
  const difference = Math.abs(first - second)
  return Math.min(difference, 360 - difference)
}
