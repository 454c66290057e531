import { type Color, luminanceOf, parseColor } from '#shared/colors'
import { isRecord, listOr, own, recordOr } from '#shared/records'

/**
 * How colours look to the eye. Every measure takes what a saved design holds and answers null for what cannot be
 * measured: no finding and no refusal may come of it, least of all by taking it for black.
 */

/** `mid` is neither: nothing is judged by the mode then. */
export type ColorMode = 'light' | 'dark' | 'mid'

/** A colour of 3 or 6 digits, as colours are mixed from. */
export function isPlainHex(value: unknown): value is string {
  return typeof value === 'string' && /^#(?:[\da-f]{3}|[\da-f]{6})$/i.test(value)
}

/** However they are written: `#FFF` is `rgb(255, 255, 255)`. What is no colour is like nothing. */
export function isSameColor(one: unknown, other: unknown): boolean {
  const [first, second] = [parseColor(one), parseColor(other)]
  if (!first || !second) return false
  return (['red', 'green', 'blue', 'alpha'] as const).every((channel) => first[channel] === second[channel])
}

/** The relative luminance of the contrast standard; a clear colour has none. */
export function luminance(value: unknown): number | null {
  const color = parseColor(value)
  return color && color.alpha > 0.05 ? luminanceOf(color) : null
}

/** A contrast as texts show it: 4.5, 3. Text that just failed the test for 4.5 can read 4.5 as well. */
export function ratioText(ratio: number): string {
  return String(Math.round(ratio * 10) / 10)
}

/**
 * How light a surface looks, from 0 to 1: deep plum, navy and near-black stay under 0.3. What lies behind a thin tint
 * decides how that looks, so it has none.
 */
export function tone(value: unknown): number | null {
  const light = isThin(value) ? null : luminance(value)
  return light === null ? null : Math.sqrt(light)
}

/** Whether more is seen of what lies behind a colour than of the colour. */
export const isThin = (value: unknown) => (parseColor(value)?.alpha ?? 1) <= 0.6

/** The tone of a background setting; a picture has one only under a strong overlay. */
export function backgroundTone(setting: unknown): number | null {
  if (!isRecord(setting)) return tone(setting)
  if (setting.type === 'color') return tone(setting.color)
  if (setting.type === 'gradient') {
    const tones = gradientStops(setting)
      .map((stop) => tone(stopColor(stop)))
      .filter((one) => one !== null)
    return tones.length > 0 ? tones.reduce((sum, one) => sum + one, 0) / tones.length : null
  }
  const { overlayColor, overlayOpacity } = setting
  return typeof overlayOpacity === 'number' && overlayOpacity >= 0.5 ? tone(overlayColor) : null
}

/** The colours that a background setting names, as written. */
export function backgroundColors(setting: unknown): string[] {
  return namedColors(setting).filter((color) => typeof color === 'string')
}

export function themeMode(pageColor: unknown): ColorMode {
  return modeAt(luminance(pageColor))
}

/** The same for any background setting, by its tone: the root of a luminance. */
export function backgroundMode(setting: unknown): ColorMode {
  const light = backgroundTone(setting)
  return modeAt(light && light ** 2)
}

function modeAt(light: number | null): ColorMode {
  if (light === null) return 'mid'
  return light >= 0.4 ? 'light' : light < 0.2 ? 'dark' : 'mid'
}

/** A dark surface on a light theme or a light one on a dark theme. Vivid accents in between never mismatch. */
export function mismatchesMode(mode: ColorMode, surfaceTone: number | null): boolean {
  if (surfaceTone === null || mode === 'mid') return false
  return mode === 'light' ? surfaceTone < 0.3 : surfaceTone > 0.85
}

/** The store app's own measure of lightness, for the places where we must decide exactly as it does. */
export function appLuma(value: unknown): number | null {
  const isRead = typeof value === 'string' && /^#(?:[\da-f]{3}|[\da-f]{6}|[\da-f]{8})$/i.test(value.trim())
  const color = isRead ? parseColor(value) : null
  return color && (0.299 * color.red + 0.587 * color.green + 0.114 * color.blue) / 255
}

/** The average over a list's colours that have one; null when none has. */
export function averageLuma(colors: unknown): number | null {
  const lumas = listOr(colors)
    .map(appLuma)
    .filter((luma) => luma !== null)
  return lumas.length > 0 ? lumas.reduce((sum, luma) => sum + luma, 0) / lumas.length : null
}

/** The scene of each festive preset. */
const FESTIVE_PRESET_TONE: Readonly<Record<string, 'light' | 'dark'>> = {
  diwali: 'dark',
  holi: 'light',
  christmas: 'dark',
  sparkle: 'dark',
}

/** The scene that the store app gives the festive band: by its tone, else its first colour, else its preset. */
export function festiveSceneTone(festive: unknown): 'light' | 'dark' {
  if (!isRecord(festive)) return 'dark'
  const { tone, colors, preset } = festive
  if (tone === 'light' || tone === 'dark') return tone
  const luma = Array.isArray(colors) ? appLuma(colors[0]) : null
  if (luma !== null) return luma >= 0.6 ? 'light' : 'dark'
  return (typeof preset === 'string' && own(FESTIVE_PRESET_TONE, preset)) || 'dark'
}

/** The hue from 0 to below 360 degrees and the chroma from 0 (a grey) to 255. */
export function hueChroma(value: unknown): { hue: number; chroma: number } | null {
  const color = parseColor(value)
  return color && hueChromaOf(color)
}

export function hueChromaOf({ red, green, blue }: Omit<Color, 'alpha'>): { hue: number; chroma: number } {
  const most = Math.max(red, green, blue)
  const chroma = most - Math.min(red, green, blue)
  if (chroma === 0) return { hue: 0, chroma }
  const sixths =
    most === red
      ? ((green - blue) / chroma) % 6
      : most === green
        ? (blue - red) / chroma + 2
        : (red - green) / chroma + 4
  return { hue: (sixths * 60 + 360) % 360, chroma }
}

/** The hue in degrees, and from 0 to 1 how vivid and how light a colour is. */
export function hslOf(color: Omit<Color, 'alpha'>): Record<'hue' | 'saturation' | 'lightness', number> {
  const { red, green, blue } = color
  const { hue, chroma } = hueChromaOf(color)
  const lightness = (Math.max(red, green, blue) + Math.min(red, green, blue)) / 510
  const saturation = chroma === 0 ? 0 : chroma / 255 / (1 - Math.abs(2 * lightness - 1))
  return { hue, saturation, lightness }
}

const PALETTE_KEYS = ['primary', 'accent', 'background', 'card', 'border', 'text', 'muted']

/**
 * A colour left over from an older palette. Greys, white and black always belong, and so does what is near one of
 * `alsoFitting`; these alone make no palette.
 */
export function offPalette(color: unknown, themeColors: unknown, alsoFitting: readonly unknown[] = []): boolean {
  const hue = hueOf(color)
  if (hue === null || !isRecord(themeColors)) return false
  const palette = huesOf(PALETTE_KEYS.map((key) => themeColors[key]))
  return palette.length > 0 && [...palette, ...huesOf(alsoFitting)].every((one) => hueDistance(one, hue) > 25)
}

/** The colour that text on a picture tile sits on; none without a strong overlay. */
export function photoTint(tile: unknown): string | null {
  if (!isRecord(tile)) return null
  const fade = isRecord(tile.overlay) && Array.isArray(tile.overlay.colors) ? tile.overlay.colors.at(-1) : undefined
  for (const candidate of [fade, tile.overlayColor]) {
    if (typeof candidate === 'string' && (parseColor(candidate)?.alpha ?? 0) >= 0.45) return candidate
  }
  return null
}

function namedColors(setting: unknown): unknown[] {
  if (!isRecord(setting)) return [setting]
  if (setting.type === 'color') return [setting.color]
  return setting.type === 'gradient' ? gradientStops(setting).map(stopColor) : []
}

function gradientStops(setting: Record<string, unknown>): unknown[] {
  const gradient = recordOr(setting.gradient)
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

/** In degrees, the short way round. */
export function hueDistance(one: number, other: number): number {
  const apart = Math.abs(one - other)
  return Math.min(apart, 360 - apart)
}
