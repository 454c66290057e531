/** Red, green and blue from 0 to 255, alpha from 0 (transparent) to 1 (opaque). */
export interface Color {
  red: number
  green: number
  blue: number
  alpha: number
}

const HEX_PATTERN = /^#[\da-f]{3,8}$/i
const RGB_PATTERN = /^rgba?\(\s*([\d.]+)[\s,]+([\d.]+)[\s,]+([\d.]+)(?:[\s,/]+([\d.]+)(%?))?\s*\)$/i

/** Parses a CSS colour in hex or `rgb()` notation; returns null for anything else. */
export function parseColor(value: unknown): Color | null {
  if (typeof value !== 'string') return null
  const text = value.trim()
  return HEX_PATTERN.test(text) ? parseHex(text.slice(1)) : parseRgb(RGB_PATTERN.exec(text))
}

/** Formats red, green and blue (0 to 255) as `#rrggbb`. */
export function formatHexColor(channels: readonly number[]): string {
  return `#${channels.map((channel) => Math.round(channel).toString(16).padStart(2, '0')).join('')}`
}

/** Returns the relative luminance as defined by WCAG, from 0 (black) to 1 (white). */
export function getRelativeLuminance({ red, green, blue }: Omit<Color, 'alpha'>): number {
  return 0.2126 * linearize(red) + 0.7152 * linearize(green) + 0.0722 * linearize(blue)
}

/** Returns the relative luminance of a colour string, ignoring its alpha; null if the string can't be parsed. */
export function lightness(value: unknown): number | null {
  const color = parseColor(value)
  return color && getRelativeLuminance(color)
}

/**
 * Returns the WCAG contrast ratio from 1 to 21, unrounded; null if a colour can't be parsed. A translucent foreground
 * is blended with the background, which is treated as opaque.
 */
export function contrast(foreground: unknown, background: unknown): number | null {
  const front = parseColor(foreground)
  const back = parseColor(background)
  if (!front || !back) return null
  const blend = (channel: 'red' | 'green' | 'blue') => front[channel] * front.alpha + back[channel] * (1 - front.alpha)
  const frontLuminance = getRelativeLuminance({ red: blend('red'), green: blend('green'), blue: blend('blue') })
  const backLuminance = getRelativeLuminance(back)
  return (Math.max(frontLuminance, backLuminance) + 0.05) / (Math.min(frontLuminance, backLuminance) + 0.05)
}

function parseHex(digits: string): Color | null {
  const hex = digits.length <= 4 ? digits.replace(/./g, '$&$&') : digits
  if (hex.length !== 6 && hex.length !== 8) return null
  const byteAt = (index: number) => Number.parseInt(hex.slice(index, index + 2), 16)
  return { red: byteAt(0), green: byteAt(2), blue: byteAt(4), alpha: hex.length === 8 ? byteAt(6) / 255 : 1 }
}

function parseRgb(match: RegExpExecArray | null): Color | null {
  if (!match) return null
  const [, red, green, blue, alpha = '1', percent] = match
  const numbers = [red, green, blue, alpha].map(Number)
  // Reject invalid numbers such as "1.2.3", which the pattern allows.
  if (!numbers.every(Number.isFinite)) return null
  const [r, g, b, a] = numbers as [number, number, number, number]
  const capAt255 = (channel: number) => Math.min(channel, 255)
  return { red: capAt255(r), green: capAt255(g), blue: capAt255(b), alpha: Math.min(percent ? a / 100 : a, 1) }
}

function linearize(channel: number): number {
  const x = channel / 255
  return x <= 0.03928 ? x / 12.92 : ((x + 0.055) / 1.055) ** 2.4
}
