import { contrast } from '#shared/colors'
import { type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { offPalette, themeMode } from '#theme/looks/rules/colors'
import { mixHex } from '#theme/looks/writer'
import {
  adaptColourToMode,
  formatColourName,
  getHexCode,
  getTextColour,
  getVisibleColour,
  hasColourName,
  isBackgroundColour,
  isNeonColour,
} from './colour-names'
import { capitalize, designOf } from './design'
import { fixSectionColours } from './fixes'
import type { Fulfilment, IntentContext } from './intent'

const BASE_PALETTES = {
  dark: { background: '#101014', card: '#1c1c22', text: '#f5f5f7', muted: '#b4b4be', border: '#2e2e37' },
  light: { background: '#fafafa', card: '#ffffff', text: '#18181b', muted: '#5f5f68', border: '#e4e4e7' },
}

/** Applies a palette to the whole app, with a matching page background and readable text on the main buttons. */
export async function* applyPalette(context: IntentContext, colors: JsonRecord) {
  const onPrimary = getTextColour(stringOrEmpty(colors.primary))
  yield* context.callTool('set_app_theme', { colors: { ...colors, onPrimary, success: getSuccessColour(colors) } })
  // Replaces an existing background picture or colour, which would hide the new one. A dark app always needs a
  // background, since pages other than home may stay white without it.
  const { app } = recordOrEmpty((yield* designOf(context)).backgrounds)
  const needsBackground = app || themeMode(colors.background) === 'dark'
  if (needsBackground && recordOrEmpty(app).color !== colors.background) {
    yield* context.callTool('set_background', { scope: 'app', background: { type: 'color', color: colors.background } })
  }
  yield* fixSectionColours(context)
}

/** Returns the colour of the Checkout button: the saved one, or the primary colour if that fits the palette better. */
const getSuccessColour = (colors: JsonRecord) => (offPalette(colors.success, colors) ? colors.primary : colors.success)

/** Returns a light or dark palette that keeps the store's own colours, in suitable shades. */
export async function* createPalette(mode: 'light' | 'dark', context: IntentContext) {
  const { primary, accent, success, danger } = recordOrEmpty((yield* designOf(context)).colors)
  return {
    ...BASE_PALETTES[mode],
    primary: adaptColourToMode(mode, stringOrEmpty(primary) || '#3451b2'),
    accent: adaptColourToMode(mode, stringOrEmpty(accent) || '#b45309'),
    success: adaptColourToMode(mode, stringOrEmpty(success) || '#15803d'),
    danger: adaptColourToMode(mode, stringOrEmpty(danger) || '#b91c1c'),
  }
}

/** Returns the request for a plain dark or light palette; undefined for any other palette. */
export function getPaletteRequest(colors: unknown): string | undefined {
  const { background } = recordOrEmpty(colors)
  if (background === BASE_PALETTES.dark.background) return 'Make it dark'
  return background === BASE_PALETTES.light.background ? 'Make it light again' : undefined
}

/** Changes the background of all pages. If this turns a dark app light, the other colours change too. */
export async function* setPagesBackground(context: IntentContext, background: string) {
  const { background: currentBackground } = recordOrEmpty((yield* designOf(context)).colors)
  if (themeMode(currentBackground) !== themeMode(background)) {
    yield* applyPalette(context, { ...(yield* createPalette('light', context)), background })
    return
  }
  yield* savePageColours(context, { background })
}

/** Gives all pages a dark background. Text on it has to be light, so the whole app switches to dark colours. */
export async function* setDarkBackground(context: IntentContext, colour: string): Fulfilment {
  const dark = yield* createPalette('dark', context)
  const mixInColour = (shade: string) => mixHex(shade, getHexCode(colour), 0.3)
  const isExact = colour.startsWith('#')
  yield* applyPalette(context, {
    ...dark,
    background: isExact ? colour : mixInColour(dark.background),
    card: mixInColour(dark.card),
    border: mixInColour(dark.border),
  })
  return {
    text: `Your app is dark now, on every page, with ${isExact ? 'that colour as its' : `a ${colour}`} background.`,
    updated: `Background ${colour}`,
    options: ['Make it light again'],
  }
}

/** Makes the app dark with one bright colour: "I want it black and gold". */
export async function* applyBlackWithColour(context: IntentContext, colour: string): Fulfilment {
  const primary = getVisibleColour('dark', colour)
  yield* applyPalette(context, { ...(yield* createPalette('dark', context)), primary, accent: primary })
  return {
    text: `Your app is black now, on every page, with ${formatColourName(colour)} for buttons and links.`,
    updated: `Colours black and ${formatColourName(colour)}`,
    options: ['Make it light again'],
  }
}

export async function* savePageColours({ callTool }: IntentContext, colors: { background: string; muted?: string }) {
  yield* callTool('set_colors', { colors })
  yield* callTool('set_background', { scope: 'app', background: { type: 'color', color: colors.background } })
}

/**
 * Colours only the buttons. The primary colour appears in many other places, so if it was just changed for the buttons,
 * that change is undone first.
 */
export async function* colourOnlyButtons(context: IntentContext): Fulfilment {
  const [colour = ''] = context.captures
  const lastChange = context.changes.at(-1)?.what.toLowerCase() ?? ''
  const isPrimaryJustChanged =
    lastChange === `primary colour ${colour.toLowerCase()}` || lastChange.startsWith(`${colour.toLowerCase()} for `)
  if (isPrimaryJustChanged) yield* context.callTool('undo_last_changes')
  const { cardLook, colors } = yield* designOf(context)
  const page = stringOrEmpty(recordOrEmpty(colors).background) || '#ffffff'
  // The text on buttons has a colour of its own, so the buttons only have to stand out from the page.
  const isVisible = (contrast(getHexCode(colour), page) ?? 0) >= 2
  const fill = isVisible ? getHexCode(colour) : getVisibleColour(themeMode(page) === 'dark' ? 'dark' : 'light', colour)
  const textColor = getTextColour(fill)
  yield* context.callTool('set_buttons', { patch: { primary: { backgroundColor: fill, textColor } } })
  const isFullWidth = recordOrEmpty(recordOrEmpty(cardLook).cards).addButton === 'full'
  const patch = isFullWidth
    ? { button: { background: fill, textColor } }
    : { addButton: { fill, iconColor: textColor } }
  yield* context.callTool('set_card_look', { patch })
  return {
    text: `Only the buttons are ${formatShadeName(colour, fill)} now.${isNeonColour(colour) ? getShadeRemark(colour, fill) : ''}`,
    updated: `Buttons ${formatColourName(colour)}`,
  }
}

/** Makes a dark app a little lighter. All surfaces change, as cards have to stay lighter than the page. */
export async function* lightenDarkApp(context: IntentContext, colors: JsonRecord): Fulfilment {
  const surfaces = { background: colors.background, card: colors.card, border: colors.border, muted: colors.muted }
  const softer = Object.fromEntries(
    Object.entries(surfaces).map(([key, colour]) => [key, mixHex(stringOrEmpty(colour) || '#1c1c22', '#ffffff', 0.12)]),
  )
  if ((contrast(colors.muted, softer.card) ?? 21) < 4.5) {
    return { text: 'Any lighter, and nobody could read the words on it.', options: ['Make it light again'] }
  }
  yield* applyPalette(context, { ...colors, ...softer })
  return { text: 'The dark of your app is softer now.', updated: 'Softer dark', options: ['Make it light again'] }
}

/** Changes some of the app's colours. In a dark app, they get lighter shades to stay readable. */
export async function* changeColours(context: IntentContext, colours: Record<string, string>) {
  const saved = recordOrEmpty((yield* designOf(context)).colors)
  const { background, onPrimary = '#ffffff' } = saved
  const mode = themeMode(background) === 'dark' ? 'dark' : 'light'
  const colors = Object.fromEntries(
    Object.entries(colours).map(([key, colour]) => [key, getVisibleColour(mode, colour)]),
  )
  const success = getSuccessColour({ ...saved, ...colors })
  yield* context.callTool('set_colors', { colors: { ...colors, ...(success !== saved.success && { success }) } })
  const { primary } = colors
  if (primary && (contrast(onPrimary, primary) ?? 0) < 4.5) {
    yield* context.callTool('set_buttons', { patch: { primary: { textColor: getTextColour(primary) } } })
  }
  return colors
}

/** Returns the name of a colour in the shade that the app got: on light pages, a neon colour is no longer neon. */
export const formatShadeName = (requested: string, applied = '') =>
  formatColourName(
    isNeonColour(requested) && getHexCode(requested) !== applied ? requested.slice('neon '.length) : requested,
  )

/** Returns a remark for the reply if the app got a different shade than requested, otherwise an empty string. */
export function getShadeRemark(requested: string, applied = ''): string {
  if (getHexCode(requested).toLowerCase() === applied.toLowerCase()) return ''
  if (isNeonColour(requested)) return ' Real neon would be lost on your light pages; on black ones it glows.'
  if (requested.startsWith('#')) return ` A shade of it that can be read: ${applied}.`
  return /^(?:light|pale)/i.test(requested) ? ' Any lighter, and links could not be read on your pages.' : ''
}

/** Returns a tint that is soft enough as a background for text. Codes of light colours are not changed. */
export const tint = (colour: string) =>
  isBackgroundColour(colour) || (colour.startsWith('#') && themeMode(colour) === 'light')
    ? getHexCode(colour)
    : mixHex('#ffffff', getHexCode(colour), 0.12)

export const keyOf = (colors: JsonRecord, colour: string) =>
  ['primary', 'accent'].find((name) => hasColourName(stringOrEmpty(colors[name]), colour))

export const createMissingColourReply = (colour: string) => ({
  text: `I see no ${colour} among your app’s own colours, so nothing was changed.`,
})

export async function* replaceColour(context: IntentContext, oldColour: string, newColour: string): Fulfilment {
  const key = keyOf(recordOrEmpty((yield* designOf(context)).colors), oldColour)
  if (!key) return { ...createMissingColourReply(oldColour), yes: `Make the buttons ${newColour.toLowerCase()}` }
  yield* changeColours(context, { [key]: newColour })
  return {
    text: `What was ${oldColour} is ${formatColourName(newColour)} now.`,
    updated: `${capitalize(formatColourName(newColour))} for ${oldColour}`,
  }
}
