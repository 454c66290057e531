import { lightness, parseColor } from '#shared/colors'
import { rgbToHueChroma } from '#theme/looks/rules/colors'

/** Colour names, each with the largest hue that it applies to, in degrees. */
const HUES = [
  [14, 'red'],
  [44, 'orange'],
  [68, 'yellow'],
  [165, 'green'],
  [195, 'teal'],
  [255, 'blue'],
  [290, 'purple'],
  [340, 'pink'],
  [360, 'red'],
] as const

const MAX_BLACK_LIGHTNESS = 0.12
const GREYS = [
  [MAX_BLACK_LIGHTNESS, 'black'],
  [0.3, 'dark grey'],
  [0.7, 'grey'],
  [0.95, 'light grey'],
  [1, 'white'],
] as const

/** Shades that have their own name. All are dark enough for white text. */
export const NAMED_SHADES = {
  burgundy: '#7f1d3a',
  coral: '#c2483a',
  terracotta: '#a8502f',
  amber: '#b45309',
  mustard: '#946a10',
  olive: '#5f6b1e',
  sage: '#56755c',
  mint: '#1d7f63',
  emerald: '#047857',
  turquoise: '#0e7490',
  navy: '#1e3a8a',
  indigo: '#4338ca',
  lavender: '#7259b8',
  violet: '#6d28d9',
  plum: '#86296b',
  rose: '#be123c',
} as const satisfies Record<string, string>

/** Shades that have their own name, and are so light that they can only be backgrounds. */
export const NAMED_LIGHT_SHADES = {
  beige: '#f5eee2',
  ivory: '#fffdf2',
  sand: '#f6efe3',
} as const satisfies Record<string, string>

const SHADE_NAMES = new Map<unknown, string>(
  Object.entries({ ...NAMED_SHADES, ...NAMED_LIGHT_SHADES }).map(([name, code]) => [code, name]),
)

/** Returns the everyday name of a colour, such as “dark blue”; null if the value is not a colour. */
export function getColourName(value: unknown): string | null {
  const color = parseColor(value)
  if (!color) return null
  const shade = SHADE_NAMES.get(String(value).toLowerCase())
  if (shade) return shade
  const { hue, chroma } = rgbToHueChroma(color)
  const channels = [color.red, color.green, color.blue]
  const hslLightness = (Math.max(...channels) + Math.min(...channels)) / 510
  // A very dark colour is called black, because nobody sees the blue in such a button.
  if (chroma < 20 || hslLightness < MAX_BLACK_LIGHTNESS) return GREYS.find(([max]) => hslLightness <= max)?.[1] ?? null
  const name = HUES.find(([maxHue]) => hue <= maxHue)?.[1] ?? 'red'
  if (hslLightness > 0.82) return name === 'orange' || name === 'yellow' ? 'cream' : `pale ${name}`
  // At the same HSL lightness, blue looks darker than green, so the luminance is checked too.
  const luminance = lightness(value) ?? 0
  const isDark = hslLightness < 0.36 && luminance < 0.1
  if (name !== 'orange') return isDark ? `dark ${name}` : name
  // Dark and muted shades of orange have names of their own.
  if (isDark || chroma < MIN_ORANGE_CHROMA) return 'brown'
  return hslLightness < 0.34 && hue > 30 ? 'dark yellow' : name
}

const MIN_ORANGE_CHROMA = 90

const COLOUR_NAMES = new Set<string>([
  ...[...HUES, ...GREYS].map(([, name]) => name),
  ...SHADE_NAMES.values(),
  'cream',
  'brown',
])

/** Whether the text is a colour name returned by `getColourName`. */
export const isColourName = (text: string): boolean => COLOUR_NAMES.has(text.replace(/^(?:pale|dark|light) /, ''))
