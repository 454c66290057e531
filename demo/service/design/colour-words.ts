import { hueChromaOf, lightness, parseColor } from '../../../src/main/assistant/looks/rules/colors'

/** Where on the wheel of 360 degrees each colour ends. */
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

const GREYS = [
  [0.1, 'black'],
  [0.3, 'dark grey'],
  [0.7, 'grey'],
  [0.95, 'light grey'],
  [1, 'white'],
] as const

/** What a merchant calls a colour; null for a value that is none. */
export function colourInWords(value: unknown): string | null {
  const color = parseColor(value)
  if (!color) return null
  const { hue, chroma } = hueChromaOf(color)
  const channels = [color.red, color.green, color.blue]
  const light = (Math.max(...channels) + Math.min(...channels)) / 510
  if (chroma < 20) return GREYS.find(([end]) => light <= end)?.[1] ?? null
  const name = HUES.find(([end]) => hue <= end)?.[1] ?? 'red'
  if (light > 0.82) return name === 'orange' || name === 'yellow' ? 'cream' : `pale ${name}`
  // The same share of light looks darker in blue than in green.
  const isDark = light < 0.36 && (lightness(value) ?? 0) < 0.1
  if (name !== 'orange') return isDark ? `dark ${name}` : name
  return isDark || chroma < DULL ? 'brown' : light < 0.34 && hue > 30 ? 'dark yellow' : name
}

const DULL = 90

const NAMES = new Set<string>([...HUES, ...GREYS].map(([, name]) => name)).add('cream').add('brown')

/** Whether a text is what `colourInWords` calls a colour. */
export const isColourWord = (text: string): boolean => NAMES.has(text.replace(/^(?:pale|dark|light) /, ''))
