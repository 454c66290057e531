import { contrast, formatHexColor, parseColor } from '#shared/colors'
import { getOwn } from '#shared/records'
import { getHueDistance, hueChroma, isOpaqueHexColor, themeMode } from '#theme/looks/rules/colors'
import { mixHex } from '#theme/looks/writer'
import { getColourName, NAMED_LIGHT_SHADES, NAMED_SHADES } from '../../service/design/colour-words'

/** Colours by name, all dark enough for white text. */
const COLOURS: Readonly<Record<string, string>> = {
  ...NAMED_SHADES,
  red: '#b91c1c',
  orange: '#c2410c',
  gold: '#a16207',
  yellow: '#a16207',
  brown: '#7c4a21',
  green: '#15803d',
  teal: '#0f766e',
  blue: '#1d4ed8',
  purple: '#7e22ce',
  pink: '#be185d',
  grey: '#52525b',
  gray: '#52525b',
  black: '#18181b',
}

/** Light colours by name, which are only suitable for backgrounds. */
export const BACKGROUND_COLOURS: Readonly<Record<string, string>> = {
  ...NAMED_LIGHT_SHADES,
  white: '#ffffff',
  cream: '#fdf6e7',
}

/** Matches any colour name, including the light ones for backgrounds. */
export const ANY_COLOUR_PATTERN = `(?:${[...Object.keys(COLOURS), ...Object.keys(BACKGROUND_COLOURS)].join('|')})`

/** Neon colours by name. They are so light that they are only visible on dark pages. */
const NEONS: Readonly<Record<string, string>> = {
  red: '#ff4d4d',
  orange: '#ff9138',
  yellow: '#f6ff3a',
  green: '#50ff38',
  turquoise: '#3dffe0',
  blue: '#3dd8ff',
  purple: '#c45cff',
  pink: '#ff4fc3',
}

const HEX_CODE_PATTERN = '#[\\da-f]{6}'
const SHADE_MIX_COLOURS = {
  dark: '#000000',
  deep: '#000000',
  light: '#ffffff',
  pale: '#ffffff',
  warm: '#c2410c',
  cool: '#3b5b92',
  soft: '#80807a',
} as const

/** Matches a colour: "green", "pale green" or "#15803d". */
export const COLOUR_PATTERN = `(?:(?:(?:${Object.keys(SHADE_MIX_COLOURS).join('|')})(?:er)? )?(?:${Object.keys(COLOURS).join('|')})|neon (?:${Object.keys(NEONS).join('|')})|${HEX_CODE_PATTERN})`

/** Captures a colour, which may be followed by its code as in the options: "Green (#15803d)". */
export const COLOUR_CAPTURE = `(${COLOUR_PATTERN})(?: \\(${HEX_CODE_PATTERN}\\))?`

/** Captures any colour, including those that are too light for white text. */
export const ANY_COLOUR_CAPTURE = COLOUR_CAPTURE.replace(
  COLOUR_PATTERN,
  `${COLOUR_PATTERN}|${Object.keys(BACKGROUND_COLOURS).join('|')}`,
)

/** How much of another colour "light" or "dark" mixes into a colour. */
const SHADE_STRENGTH = 0.35
/** The factor for "soft", which needs more grey to have a visible effect. */
const SOFT_FACTOR = 1.45

/**
 * Returns the hex code of a colour that `COLOUR_CAPTURE` or `ANY_COLOUR_CAPTURE` captured. `share` is how much a shade
 * such as "light" changes the colour, from 0 to 1.
 */
export function getHexCode(colour: string, share = SHADE_STRENGTH): string {
  const [name = '', shade = ''] = colour.toLowerCase().split(' ').toReversed()
  const neonColour = shade === 'neon' ? getOwn(NEONS, name) : undefined
  const baseColour = neonColour ?? getOwn(COLOURS, name) ?? getOwn(BACKGROUND_COLOURS, name) ?? name
  const addedColour = getOwn(SHADE_MIX_COLOURS, shade.replace(/er$/, ''))
  if (!addedColour) return baseColour
  return mixHex(baseColour, addedColour, shade.startsWith('soft') ? share * SOFT_FACTOR : share)
}

/** Formats a colour for a reply, such as "Dark green (#2f5d50)": most people can't read a code alone. */
export const formatColourWithCode = (hex: string) => `${getColourName(hex)} (${hex})`

/** Whether a colour can go by this name: many shades are "blue". */
export function hasColourName(hex: string, colour: string): boolean {
  const wantedHex = getHexCode(colour)
  const [actual, wanted] = [hueChroma(hex), hueChroma(wantedHex)]
  if (!actual || !wanted) return false
  // Greys and very light colours have no visible hue, so only their lightness counts.
  const hasVisibleHue = actual.chroma >= MAX_GREY_CHROMA && getLightness(hex) <= 0.92
  if (!hasVisibleHue) return Math.abs(getLightness(hex) - getLightness(wantedHex)) < 0.2
  return wanted.chroma >= MAX_GREY_CHROMA && getHueDistance(actual.hue, wanted.hue) < MAX_HUE_DISTANCE
}
const MAX_HUE_DISTANCE = 35
const MAX_GREY_CHROMA = 18

/** Returns red, green and blue from 0 to 1. */
function getColourChannels(hex: string): number[] {
  const color = parseColor(hex)
  return color ? [color.red / 255, color.green / 255, color.blue / 255] : []
}
/** Returns the lightness as in HSL: the middle between the lowest and the highest channel. */
const getLightness = (hex: string) => (Math.min(...getColourChannels(hex)) + Math.max(...getColourChannels(hex))) / 2
/** Returns how far the channels of a colour with this lightness can be from it. */
const getMaxDeviation = (lightness: number) => 0.5 - Math.abs(lightness - 0.5)

/**
 * The lightness values that make a colour stand out from light or dark pages. The first readable one is used, since a
 * red that is lighter than necessary looks pink.
 */
const LIGHTNESS_BY_MODE = { light: [0.45, 0.38, 0.31], dark: [0.62, 0.68, 0.74] }
const CARD_COLOUR_BY_MODE = { light: '#ffffff', dark: '#1c1c22' }

/** Adapts a colour to a light or dark app. Switching back restores the colour, or one close to it. */
export function adaptColourToMode(mode: 'light' | 'dark', color: string): string {
  if (!isOpaqueHexColor(color)) return color
  const [red = 0, green = 0, blue = 0] = getColourChannels(color)
  const [min, max] = [Math.min(red, green, blue), Math.max(red, green, blue)]
  const lightness = (min + max) / 2
  if (mode === 'light' ? lightness < 0.5 : lightness > 0.6) return color
  // Keeps the hue and the saturation, as in HSL. The hue is the position of the channels between the lowest, -1, and
  // the highest, 1.
  const saturation = max === min ? 0 : (max - min) / (1 - Math.abs(2 * lightness - 1))
  const positions = [red, green, blue].map((value) => (max === min ? 0 : (value - lightness) / ((max - min) / 2)))
  const shades = LIGHTNESS_BY_MODE[mode].map((newLightness) => {
    const deviation = saturation * getMaxDeviation(newLightness)
    return formatHexColor(positions.map((position) => 255 * (newLightness + position * deviation)))
  })
  const isReadable = (shade: string) => (contrast(shade, CARD_COLOUR_BY_MODE[mode]) ?? 0) >= 4.5
  return shades.find(isReadable) ?? shades.at(-1) ?? color
}

export const isBackgroundColour = (colour: string) => getOwn(BACKGROUND_COLOURS, colour.toLowerCase()) !== undefined
export const isNeonColour = (colour: string) => /^neon /i.test(colour)

/** Returns the named colour if it is visible on light or dark pages, otherwise the closest shade that is. */
export function getVisibleColour(mode: 'light' | 'dark', colour: string): string {
  if (mode === 'light' && isNeonColour(colour)) return getHexCode(colour.slice('neon '.length))
  // A colour code is meant exactly, so the result stays as close to the code as possible.
  const isPale = mode === 'light' && colour.startsWith('#') && (contrast(colour, '#ffffff') ?? 21) < 3
  if (isPale) return findReadableShade(mode, getDarkerShades(colour)) ?? adaptColourToMode(mode, colour)
  // Tries weaker shades, as "pale green" may be too pale for a light page.
  const shades = [SHADE_STRENGTH, 0.25, 0.15, 0.08, 0.03, 0].map((share) => getHexCode(colour, share))
  return shades.find((shade) => adaptColourToMode(mode, shade) === shade) ?? adaptColourToMode(mode, getHexCode(colour))
}

/** Returns the colour with a higher saturation and the same lightness. */
export function saturateColour(color: string): string {
  const channels = getColourChannels(color)
  const [min, max] = [Math.min(...channels), Math.max(...channels)]
  const lightness = (min + max) / 2
  const factor = max === min ? 1 : Math.min(MAX_SATURATION_FACTOR, (2 * getMaxDeviation(lightness)) / (max - min))
  return formatHexColor(channels.map((value) => 255 * (lightness + (value - lightness) * factor)))
}

const MAX_SATURATION_FACTOR = 2.2

export const getDarkerShades = (color: string) =>
  [0, 0.08, 0.16, 0.24, 0.32, 0.4, 0.48].map((share) => mixHex(color, '#000000', share))

/** Returns the first shade that is readable on the pages and, in a light app, also readable with white text on it. */
export const findReadableShade = (mode: 'light' | 'dark', shades: readonly string[]) =>
  shades.find(
    (shade) =>
      adaptColourToMode(mode, shade) === shade && (mode === 'dark' || (contrast(shade, '#ffffff') ?? 0) >= 4.5),
  )

export const muteColour = (color: string) => mixHex(color, '#8f8f89', 0.35)

/** Returns a shade of the colour that is visible on the background. Undefined if only another colour would be. */
export function findVisibleShade(background: string, colour: string, minContrast = 3): string | undefined {
  const isVisible = (shade: string) => (contrast(shade, background) ?? 21) >= minContrast
  const hexCode = getHexCode(colour)
  if (isVisible(hexCode)) return hexCode
  const shade = adaptColourToMode(themeMode(background) === 'dark' ? 'dark' : 'light', hexCode)
  return (hueChroma(hexCode)?.chroma ?? 0) > MAX_GREY_CHROMA && isVisible(shade) ? shade : undefined
}

/** Returns white or near-black, whichever is readable on the colour. A few colours need pure black. */
export const getTextColour = (surface: string) =>
  ['#ffffff', '#18181b'].find((ink) => (contrast(ink, surface) ?? 0) >= 4.5) ?? '#000000'

/** Formats a colour name for a reply: "warm brown" for "warmer brown". */
export const formatColourName = (colour: string) =>
  colour.startsWith('#') ? 'in that colour' : colour.toLowerCase().replace(/er (?=\p{L})/u, ' ')
