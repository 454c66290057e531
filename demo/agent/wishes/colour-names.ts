import { mixHex } from '../../../src/main/assistant/looks/writer'
import { own } from '../../../src/shared/records'

/** As merchants call them; each can stand behind white words. */
const COLOURS: Readonly<Record<string, string>> = {
  red: '#b91c1c',
  burgundy: '#7f1d3a',
  coral: '#c2483a',
  terracotta: '#a8502f',
  orange: '#c2410c',
  amber: '#b45309',
  gold: '#a16207',
  mustard: '#946a10',
  brown: '#7c4a21',
  olive: '#5f6b1e',
  sage: '#56755c',
  green: '#15803d',
  mint: '#1d7f63',
  emerald: '#047857',
  teal: '#0f766e',
  turquoise: '#0e7490',
  blue: '#1d4ed8',
  navy: '#1e3a8a',
  indigo: '#4338ca',
  lavender: '#7259b8',
  violet: '#6d28d9',
  purple: '#7e22ce',
  plum: '#86296b',
  pink: '#be185d',
  rose: '#be123c',
  grey: '#52525b',
  gray: '#52525b',
  black: '#18181b',
}

const CODE = '#[\\da-f]{6}'
const SHADES = { dark: '#000000', deep: '#000000', light: '#ffffff', pale: '#ffffff' } as const

/** Catches a colour in a sentence: "green", "pale green", "#15803d" or, as a swatch says it, "Green (#15803d)". */
export const COLOUR = `((?:(?:${Object.keys(SHADES).join('|')}) )?(?:${Object.keys(COLOURS).join('|')})|${CODE})(?: \\(${CODE}\\))?`

/** The code of a colour that `COLOUR` caught. */
export function hexOf(colour: string): string {
  const [name = '', shade] = colour.toLowerCase().split(' ').reverse()
  const plain = own(COLOURS, name) ?? name
  const towards = shade && own(SHADES, shade)
  return towards ? mixHex(plain, towards, 0.35) : plain
}
