import { message, type TranslatableMessage } from '#i18n/translate'
import { MAX_FESTIVE_ICONS } from '#shared/looks/festive'
import {
  getOwn,
  type JsonRecord,
  listOrEmpty,
  nonEmptyStringOrNull,
  recordOrEmpty,
  stringOrEmpty,
} from '#shared/records'

/** An animation built into the store app, with its default tint, position and size. */
interface BuiltInAnimation {
  label: TranslatableMessage
  hint: TranslatableMessage
  tint: string
  x: number
  y: number
  size: number
}

/** The built-in animations for the festive band, keyed by id. */
export const ANIMATIONS: Readonly<Record<string, BuiltInAnimation>> = {
  sparkle: { label: message('Sparkle'), hint: message('Twinkling stars'), tint: '#f5c542', x: 0.5, y: 0.4, size: 140 },
  confetti: { label: message('Confetti'), hint: message('Falling paper'), tint: '#ef476f', x: 0.5, y: 0.5, size: 160 },
  embers: {
    label: message('Embers'),
    hint: message('Rising glowing sparks'),
    tint: '#ff8a1f',
    x: 0.2,
    y: 0.7,
    size: 110,
  },
  snow: { label: message('Snow'), hint: message('Soft falling snow'), tint: '#cfe8ff', x: 0.5, y: 0.5, size: 160 },
  glow: { label: message('Glow'), hint: message('Rings of light'), tint: '#ffb347', x: 0.8, y: 0.5, size: 100 },
}

const BUILT_IN = new RegExp(`^(${Object.keys(ANIMATIONS).join('|')})(?::(#[\\da-f]{6}))?$`, 'i')

/** Returns the settings of the festive band at the top of the home page; null if there is none. */
export function getFestiveBand(design: JsonRecord): JsonRecord | null {
  const festive = recordOrEmpty(recordOrEmpty(design.header).festive)
  return nonEmptyStringOrNull(festive.preset) === null ? null : festive
}

/** Returns the band's icons. Invalid entries become empty records, so that the other icons keep their index. */
export const getFestiveIcons = (festive: JsonRecord): JsonRecord[] => listOrEmpty(festive.icons).map(recordOrEmpty)

/** Parses a built-in animation with an optional tint, such as "embers:#ff8a1f". Returns null for anything else. */
export function parseLottie(spec: unknown): (BuiltInAnimation & { id: string }) | null {
  const [, name = '', tint] = BUILT_IN.exec(stringOrEmpty(spec).trim()) ?? []
  const id = name.toLowerCase()
  const animation = getOwn(ANIMATIONS, id)
  return animation ? { ...animation, id, tint: (tint ?? animation.tint).toLowerCase() } : null
}

/** Formats a built-in animation with its tint, as in "embers:#ff8a1f". */
export const lottieSpec = (id: string, tint: string): string => `${id}:${tint.toLowerCase()}`

interface IconDescription {
  group: 'animation' | 'picture'
  label: TranslatableMessage
  drawing?: string
  image?: string
  emoji?: string
}

/** Returns the label and the thumbnail of an icon on the Motion tab; null for an empty icon. */
export function describeIcon({ lottie, art, image, glyph }: JsonRecord): IconDescription | null {
  const animation = parseLottie(lottie)
  if (animation) return { group: 'animation', label: animation.label }
  if (nonEmptyStringOrNull(lottie)) return { group: 'animation', label: message('Animation file') }
  const [drawing] = stringOrEmpty(art).split(':')
  if (drawing) return { group: 'picture', label: message('Drawing'), drawing: drawing.replace('.', ' · ') }
  const imageUrl = stringOrEmpty(image)
  if (imageUrl !== '') return { group: 'picture', label: message('Picture'), image: imageUrl }
  const emoji = stringOrEmpty(glyph)
  return emoji === '' ? null : { group: 'picture', label: message('Picture'), emoji }
}

/** Adds an animation to the band, given by its built-in name or the URL of a file. Returns null if the band is full. */
export function addAnimation(festive: JsonRecord, nameOrUrl: string): JsonRecord | null {
  const icons = getFestiveIcons(festive)
  if (icons.length >= MAX_FESTIVE_ICONS) return null
  const { tint, x, y, size } = getOwn(ANIMATIONS, nameOrUrl) ?? { tint: null, x: 0.5, y: 0.5, size: 120 }
  const lottie = tint === null ? nameOrUrl : lottieSpec(nameOrUrl, tint)
  return { ...festive, icons: [...icons, { lottie, x, y, size, motion: 'none' }] }
}

/** Returns the festive band with changes to the icon at `index`. */
export function patchIcon(festive: JsonRecord, index: number, patch: JsonRecord): JsonRecord {
  const icons = getFestiveIcons(festive).map((icon, iconIndex) => (iconIndex === index ? { ...icon, ...patch } : icon))
  return { ...festive, icons }
}

export function removeIcon(festive: JsonRecord, index: number): JsonRecord {
  const { icons: _, ...rest } = festive
  const icons = getFestiveIcons(festive).toSpliced(index, 1)
  return icons.length === 0 ? rest : { ...rest, icons }
}
