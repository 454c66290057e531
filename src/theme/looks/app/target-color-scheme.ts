import { contrast } from '#shared/colors'
import { type JsonRecord, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { getHomeAccentColors } from '../bars/festive-colors'
import {
  backgroundColors,
  backgroundTone,
  hueChroma,
  isMostlyTransparent,
  isOpaqueHexColor,
  mismatchesMode,
  offPalette,
} from '../rules/colors'
import type { EffectiveColors } from '../sections/text-backgrounds'
import { mixHex } from '../writer'

/** The app's new colours. Only the background and text colours are required. */
export type ThemeColors = { background: string; text: string } & Partial<Record<string, string>>

/** The new colour mode: colours for its surfaces, and functions that detect colours of the old mode. */
export interface TargetColorScheme {
  colors: ThemeColors
  /** All theme colours after the change, including those that did not change. */
  effectiveColors: EffectiveColors
  mode: 'light' | 'dark'
  /** The background colour of cards and panels. */
  surface: string
  accent: string | undefined
  /** Returns the page colour with some of the accent mixed in. `amount` is the accent's share, from 0 to 1. */
  tint: (amount: number) => string
  /** Whether a surface is dark in light mode, or light in dark mode. */
  clashes: (surface: unknown) => boolean
  /** Whether the app's text was readable on a colour or gradient before the change, but no longer is. */
  losesText: (surface: unknown) => boolean
  /** Whether a background behind the app's text has to be replaced, because of `clashes` or `losesText`. */
  isOldBackground: (surface: unknown) => boolean
  /**
   * Like `isOldBackground`, for cards. A card colour that was chosen in this change only has to match the colour mode.
   */
  isOldCard: (card: unknown) => boolean
  /**
   * Like `isOldBackground`, for fills whose text may have its own colour. A vivid fill only has to match the colour
   * mode.
   */
  isOldFill: (surface: unknown) => boolean
  /** Whether a surface has a colour that matches neither the new palette nor one of `alsoFitting`. */
  isOffPalette: (surface: unknown, alsoFitting?: readonly string[]) => boolean
  /** Colours that a festival or a banner may have added to the home page. */
  festive: readonly string[]
}

/** How much of the accent is mixed into the page colour for new surface colours, from 0 to 1. */
export const TINT_AMOUNTS = { panel: 0.08, topOfHome: 0.1, fill: 0.12, line: 0.25 }

/** Colours with less chroma are tints, not accents. */
const SOFT_CHROMA = 80

/** Creates the scheme that the app's surfaces are adapted to. `before` contains the theme colours before the change. */
export function createTargetColorScheme(
  next: StoreTheme,
  colors: ThemeColors,
  { mode, before }: { mode: 'light' | 'dark'; before: JsonRecord },
): TargetColorScheme {
  const { background } = colors
  const mixTint = createTintMixer(colors)
  const clashes = (surface: unknown) => mismatchesMode(mode, backgroundTone(surface))

  const losesTextOn = createTextLossCheck(colors, before)
  // One unreadable colour is enough: the other end of a gradient may already have its new colour.
  const losesText = (surface: unknown) => backgroundColors(surface).some(losesTextOn)
  const isSoft = (color: string) => (hueChroma(color)?.chroma ?? 0) < SOFT_CHROMA

  // Keep old backgrounds if the text is unreadable on the new page colour too: replacing them would not help.
  const isNewTextReadable = !isUnreadable(colors.text, background, 4.5)
  const isOldBackground = (surface: unknown) => clashes(surface) || (isNewTextReadable && losesText(surface))
  const isOldCard = (card: unknown) => {
    const wasChosenNow = card === colors.card && card !== before.card
    return wasChosenNow ? clashes(card) : isOldBackground(card)
  }
  const usableCard = isOldCard(colors.card) ? undefined : colors.card
  return {
    colors,
    effectiveColors: { ...next.theme?.colors, background },
    mode,
    surface: usableCard ?? getDefaultSurface(mode, background),
    accent: accentOf(colors),
    tint: (amount) => mixTint(amount) ?? background,
    clashes,
    losesText,
    isOldBackground,
    isOldCard,
    // A soft fill is a tint that belongs to the old palette. A vivid one was chosen on purpose, and its text may have
    // its own colour.
    isOldFill: (surface) =>
      clashes(surface) || backgroundColors(surface).some((color) => losesTextOn(color) && isSoft(color)),
    isOffPalette: (surface, alsoFitting) =>
      backgroundColors(surface).some((color) => offPalette(color, next.theme?.colors, alsoFitting)),
    festive: getHomeAccentColors(next),
  }
}

/**
 * Returns a function that checks whether the app's text was readable on a colour before the change, but no longer is.
 */
function createTextLossCheck(colors: ThemeColors, before: JsonRecord): (color: unknown) => boolean {
  // If an earlier change already replaced the text colour, assume an old text colour that was readable on the old page.
  const isTextAlreadyNew = colors.text === before.text && isUnreadable(before.text, before.background, 4.5)
  const textBefore = isTextAlreadyNew ? getReadableTextColor(before.background) : before.text
  return (color) => {
    const wasReadable = (contrast(textBefore, color) ?? 0) >= 4.5
    return !isMostlyTransparent(color) && wasReadable && isUnreadable(colors.text, color, 4.5)
  }
}

/** Returns white in light mode, and a slightly lighter page colour in dark mode. */
function getDefaultSurface(mode: 'light' | 'dark', background: string): string {
  if (mode === 'light') return '#ffffff'
  return isOpaqueHexColor(background) ? mixHex(background, '#ffffff', 0.06) : background
}

const accentOf = ({ primary, accent }: JsonRecord) => [primary, accent].find(isOpaqueHexColor)

/**
 * Returns a function that mixes some of the accent into the page colour. The function returns undefined if either
 * colour is missing.
 */
function createTintMixer(colors: JsonRecord): (amount: number) => string | undefined {
  const accent = accentOf(colors)
  const { background } = colors
  return (amount) => (accent && isOpaqueHexColor(background) ? mixHex(background, accent, amount) : undefined)
}

/** Whether text has too little contrast with the surface behind it. Invalid colours count as readable. */
export function isUnreadable(text: unknown, surface: unknown, minContrast = 3): boolean {
  const ratio = contrast(text, surface)
  return ratio !== null && ratio < minContrast
}

type TextOnFill = [color: unknown, fill: unknown]
/**
 * Whether text has become hard to read: its new colours are below `minContrast`, or below 3, but its old ones are not.
 * Text with old colours between the two must keep at least a contrast of 3.
 */
export const losesContrast = (old: TextOnFill, current: TextOnFill, minContrast = 4.5) =>
  [minContrast, 3].some((min) => isUnreadable(...current, min) && !isUnreadable(...old, min))

/**
 * Deletes a page's or section's own palette, `holder.colors`, if it no longer works with the app's new colours. Returns
 * whether it was deleted.
 */
export function removeOldPalette(holder: JsonRecord, surface: unknown, scheme: TargetColorScheme): boolean {
  const { background, card, text } = recordOrEmpty(holder.colors)
  // A vivid colour fits every app if the palette also has a text colour.
  const isOldSurface = (color: unknown) => scheme.losesText(color) && (!text || scheme.isOldFill(color))
  const isOld =
    [background, card].some((color) => typeof color === 'string' && isOldSurface(color)) || isUnreadable(text, surface)
  if (isOld) delete holder.colors
  return isOld
}

/** Returns white if it is readable on the surface, else near-black. */
export const getReadableTextColor = (surface: unknown) =>
  (contrast('#ffffff', surface) ?? 0) >= 4.5 ? '#ffffff' : '#111111'

/** Returns a plain-colour background, in the format that designs store. */
export const createPlainBackground = (color: string) => ({ type: 'color', color })
