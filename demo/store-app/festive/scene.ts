import type { JsonRecord } from '#shared/records'
import { festiveSceneTone, isOpaqueHexColor } from '#theme/looks/rules/colors'
import { mixHex } from '#theme/looks/writer'
import { isDarkColor } from '../look/palette'
import { listOrEmpty, lookUpByName, parseColorString } from '../look/saved-values'

interface FestivalPreset {
  title: string
  name: string
  /** The last month in which the festival can take place, from 1 to 12. */
  month: number
  dark: string[]
  light: string[]
  art: string[]
  particles: string
}

const DEFAULT_PRESET: FestivalPreset = {
  title: 'Something special',
  name: '',
  month: 12,
  dark: ['#1b1b4b', '#3a2f86', '#7a5bd0'],
  light: ['#f6f4ff', '#e9e5ff', '#fdeaf6'],
  art: ['christmas.star', 'diwali.firework', 'christmas.star:#a5b4fc', 'diwali.sparkler'],
  particles: 'sparkle',
}

const PRESETS: Record<string, FestivalPreset> = {
  diwali: {
    title: 'Happy Diwali',
    name: 'Diwali',
    month: 11,
    dark: ['#2b1055', '#7b2d5e', '#d9772b'],
    light: ['#fff6e3', '#ffe3b5', '#ffd08a'],
    art: ['diwali.lantern', 'diwali.diya', 'diwali.marigold', 'diwali.firework'],
    particles: 'light',
  },
  holi: {
    title: 'Happy Holi',
    name: 'Holi',
    month: 3,
    dark: ['#4a1d6a', '#a12a6e', '#2370a8'],
    light: ['#fff1f7', '#ffe0ec', '#e2f1ff'],
    art: ['holi.splash', 'holi.pichkari', 'holi.bowl', 'holi.splash:#2f9edb'],
    particles: 'powder',
  },
  christmas: {
    title: 'Merry Christmas',
    name: 'Christmas',
    month: 12,
    dark: ['#0d3b2a', '#14563c', '#7d1f26'],
    light: ['#f3faf5', '#e2f1e6', '#fbe4e2'],
    art: ['christmas.tree', 'christmas.bauble', 'christmas.gift', 'christmas.snowflake'],
    particles: 'snow',
  },
  sparkle: DEFAULT_PRESET,
}

/** Returns the year of the festival's next celebration. */
export function getCelebrationYear({ month }: FestivalPreset, now = new Date()): number {
  return now.getFullYear() + (now.getMonth() + 1 > month ? 1 : 0)
}

/** How much of the page's background colour is mixed into the festival's default colours, from 0 to 1. */
const PAGE_COLOR_SHARE = 0.25

/** Returns the festival's defaults and the colours of its scene, for the top bar and the festive band. */
export function getFestiveScene(festive: JsonRecord, pageColor: unknown) {
  const preset = lookUpByName(PRESETS, festive.preset) ?? DEFAULT_PRESET
  const tone = festiveSceneTone(festive)
  const savedColors = listOrEmpty(festive.colors).flatMap((color) => parseColorString(color) ?? [])
  const fitsPage = isOpaqueHexColor(pageColor) && isDarkColor(pageColor) === (tone === 'dark')
  const defaultColors = fitsPage
    ? preset[tone].map((color) => mixHex(color, pageColor as string, PAGE_COLOR_SHARE))
    : preset[tone]
  const colors = savedColors.length > 0 ? savedColors : defaultColors
  return { preset, tone, colors, textColor: tone === 'dark' ? '#ffffff' : '#3a2418' }
}
