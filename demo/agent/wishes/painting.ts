import { contrast } from '#shared/colors'
import { type JsonRecord, recordOr, textOr } from '#shared/records'
import { offPalette, themeMode } from '#theme/looks/rules/colors'
import { mixHex } from '#theme/looks/writer'
import {
  hexOf,
  inWords,
  isBackgroundColour,
  isColourNamed,
  isNeon,
  paintFor,
  shadeFor,
  textColourOn,
} from './colour-names'
import { capital, designOf } from './design'
import type { Fulfilment, WishContext } from './wish'

const BASE_PALETTES = {
  dark: { background: '#101014', card: '#1c1c22', text: '#f5f5f7', muted: '#b4b4be', border: '#2e2e37' },
  light: { background: '#fafafa', card: '#ffffff', text: '#18181b', muted: '#5f5f68', border: '#e4e4e7' },
}

/** Applies a palette to the whole app, with a matching page background and readable text on the main buttons. */
export async function* applyPalette(context: WishContext, colors: JsonRecord) {
  const onPrimary = textColourOn(textOr(colors.primary))
  yield* context.use('set_app_theme', { colors: { ...colors, onPrimary, success: getSuccessColour(colors) } })
  // Replaces an existing background picture or colour, which would hide the new one.
  const { app } = recordOr((yield* designOf(context)).backgrounds)
  if (!app || recordOr(app).color === colors.background) return
  yield* context.use('set_background', { scope: 'app', background: { type: 'color', color: colors.background } })
}

/** Returns the colour of the Checkout button: the saved one, or the primary colour if that fits the palette better. */
const getSuccessColour = (colors: JsonRecord) => (offPalette(colors.success, colors) ? colors.primary : colors.success)

/** Returns a light or dark palette that keeps the store's own colours, in suitable shades. */
export async function* paletteFor(mode: 'light' | 'dark', context: WishContext) {
  const { primary, accent, success, danger } = recordOr((yield* designOf(context)).colors)
  return {
    ...BASE_PALETTES[mode],
    primary: shadeFor(mode, textOr(primary) || '#3451b2'),
    accent: shadeFor(mode, textOr(accent) || '#b45309'),
    success: shadeFor(mode, textOr(success) || '#15803d'),
    danger: shadeFor(mode, textOr(danger) || '#b91c1c'),
  }
}

/** Returns the request for a plain dark or light palette; undefined for any other palette. */
export function plainMode(colors: unknown): string | undefined {
  const { background } = recordOr(colors)
  if (background === BASE_PALETTES.dark.background) return 'Make it dark'
  return background === BASE_PALETTES.light.background ? 'Make it light again' : undefined
}

/** Changes the background of all pages. If this turns a dark app light, the other colours change too. */
export async function* setPagesBackground(context: WishContext, background: string) {
  const { background: now } = recordOr((yield* designOf(context)).colors)
  if (themeMode(now) !== themeMode(background)) {
    yield* applyPalette(context, { ...(yield* paletteFor('light', context)), background })
    return
  }
  yield* layPages(context, { background })
}

/** Gives all pages a dark background. Text on it has to be light, so the whole app switches to dark colours. */
export async function* setDarkBackground(context: WishContext, colour: string): Fulfilment {
  const dark = yield* paletteFor('dark', context)
  const tinted = ([key, shade]: [string, string]) => [key, mixHex(shade, hexOf(colour), 0.3)]
  const { background, card, border } = dark
  const isExact = colour.startsWith('#')
  const shades = Object.fromEntries(Object.entries({ background, card, border }).map(tinted))
  yield* applyPalette(context, { ...dark, ...shades, ...(isExact && { background: colour }) })
  return {
    text: `Your app is dark now, on every page, with ${isExact ? 'that colour as its' : `a ${colour}`} background.`,
    updated: `Background ${colour}`,
    options: ['Make it light again'],
  }
}

/** Makes the app dark with one bright colour: "I want it black and gold". */
export async function* shineOnBlack(context: WishContext, colour: string): Fulfilment {
  const primary = paintFor('dark', colour)
  yield* applyPalette(context, { ...(yield* paletteFor('dark', context)), primary, accent: primary })
  return {
    text: `Your app is black now, on every page, with ${inWords(colour)} for buttons and links.`,
    updated: `Colours black and ${inWords(colour)}`,
    options: ['Make it light again'],
  }
}

export async function* layPages({ use: callTool }: WishContext, colors: { background: string; muted?: string }) {
  yield* callTool('set_colors', { colors })
  yield* callTool('set_background', { scope: 'app', background: { type: 'color', color: colors.background } })
}

/**
 * Colours only the buttons. The primary colour appears in many other places, so if it was just changed for the buttons,
 * that change is undone first.
 */
export async function* colourOnlyButtons(context: WishContext): Fulfilment {
  const [colour = ''] = context.said
  const last = context.changes.at(-1)?.what.toLowerCase() ?? ''
  const isEverywhere =
    last === `primary colour ${colour.toLowerCase()}` || last.startsWith(`${colour.toLowerCase()} for `)
  if (isEverywhere) yield* context.use('undo_last_changes')
  const { cardLook, colors } = yield* designOf(context)
  const page = textOr(recordOr(colors).background) || '#ffffff'
  // The text on buttons has a colour of its own, so the buttons only have to stand out from the page.
  const isSeen = (contrast(hexOf(colour), page) ?? 0) >= 2
  const fill = isSeen ? hexOf(colour) : paintFor(themeMode(page) === 'dark' ? 'dark' : 'light', colour)
  const ink = textColourOn(fill)
  yield* context.use('set_buttons', { patch: { primary: { backgroundColor: fill, textColor: ink } } })
  const isWide = recordOr(recordOr(cardLook).cards).addButton === 'full'
  const patch = isWide ? { button: { background: fill, textColor: ink } } : { addButton: { fill, iconColor: ink } }
  yield* context.use('set_card_look', { patch })
  return {
    text: `Only the buttons are ${shadeName(colour, fill)} now.${isNeon(colour) ? shadeRemark(colour, fill) : ''}`,
    updated: `Buttons ${inWords(colour)}`,
  }
}

/** Makes a dark app a little lighter. All surfaces change, as cards have to stay lighter than the page. */
export async function* softenDark(context: WishContext, colors: JsonRecord): Fulfilment {
  const surfaces = { background: colors.background, card: colors.card, border: colors.border, muted: colors.muted }
  const softer = Object.fromEntries(
    Object.entries(surfaces).map(([key, colour]) => [key, mixHex(textOr(colour) || '#1c1c22', '#ffffff', 0.12)]),
  )
  if ((contrast(colors.muted, softer.card) ?? 21) < 4.5) {
    return { text: 'Any lighter, and nobody could read the words on it.', options: ['Make it light again'] }
  }
  yield* applyPalette(context, { ...colors, ...softer })
  return { text: 'The dark of your app is softer now.', updated: 'Softer dark', options: ['Make it light again'] }
}

/** Changes some of the app's colours. In a dark app, they get lighter shades to stay readable. */
export async function* changeColours(context: WishContext, colours: Record<string, string>) {
  const saved = recordOr((yield* designOf(context)).colors)
  const { background, onPrimary = '#ffffff' } = saved
  const mode = themeMode(background) === 'dark' ? 'dark' : 'light'
  const colors = Object.fromEntries(Object.entries(colours).map(([key, colour]) => [key, paintFor(mode, colour)]))
  const success = getSuccessColour({ ...saved, ...colors })
  yield* context.use('set_colors', { colors: { ...colors, ...(success !== saved.success && { success }) } })
  const { primary } = colors
  if (primary && (contrast(onPrimary, primary) ?? 0) < 4.5) {
    yield* context.use('set_buttons', { patch: { primary: { textColor: textColourOn(primary) } } })
  }
  return colors
}

/** Returns the name of a colour in the shade that the app got: on light pages, a neon colour is no longer neon. */
export const shadeName = (said: string, painted = '') =>
  inWords(isNeon(said) && hexOf(said) !== painted ? said.slice('neon '.length) : said)

/** Returns a remark for the reply if the app got a different shade than requested, otherwise an empty string. */
export function shadeRemark(said: string, painted = ''): string {
  if (hexOf(said).toLowerCase() === painted.toLowerCase()) return ''
  if (isNeon(said)) return ' Real neon would be lost on your light pages; on black ones it glows.'
  if (said.startsWith('#')) return ` A shade of it that can be read: ${painted}.`
  return /^(?:light|pale)/i.test(said) ? ' Any lighter, and links could not be read on your pages.' : ''
}

/** Returns a tint that is soft enough as a background for text. Codes of light colours are not changed. */
export const tint = (colour: string) =>
  isBackgroundColour(colour) || (colour.startsWith('#') && themeMode(colour) === 'light')
    ? hexOf(colour)
    : mixHex('#ffffff', hexOf(colour), 0.12)

export const keyOf = (colors: JsonRecord, colour: string) =>
  ['primary', 'accent'].find((name) => isColourNamed(textOr(colors[name]), colour))

export const notAmong = (colour: string) => ({
  text: `I see no ${colour} among your app’s own colours, so nothing was changed.`,
})

export async function* replaceColour(context: WishContext, old: string, next: string): Fulfilment {
  const key = keyOf(recordOr((yield* designOf(context)).colors), old)
  if (!key) return { ...notAmong(old), yes: `Make the buttons ${next.toLowerCase()}` }
  yield* changeColours(context, { [key]: next })
  return { text: `What was ${old} is ${inWords(next)} now.`, updated: `${capital(inWords(next))} for ${old}` }
}
