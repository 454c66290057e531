import { contrast } from '#shared/colors'
import { DesignError } from '#shared/design-error'
import { getPath } from '#shared/designer/schema'
import { cloneJson, getOwn, isNonEmptyString, isRecord, type JsonRecord, merge, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { assertEditablePage } from './places'
import { SCREENS } from './theme-keys'

/** Merges settings such as the background colour into a screen. Its blocks have their own operations. */
export function updateScreen(theme: StoreTheme, screen: string, settings: JsonRecord): DesignResult {
  if (!SCREENS.includes(screen)) {
    throw new DesignError(`Unknown screen "${screen}". Screens: ${SCREENS.join(', ')}.`)
  }
  assertEditablePage(screen)
  if (!isRecord(settings) || Object.keys(settings).length === 0) {
    throw new DesignError('settings must be an object of the fields to change.')
  }
  if (Object.hasOwn(settings, 'blocks')) {
    throw new DesignError('Change home blocks with the block tools, not update_screen.')
  }
  const next = cloneJson(theme ?? {})
  const screens = recordOrEmpty(next.screens) as Record<string, JsonRecord>
  next.screens = { ...screens, [screen]: merge(recordOrEmpty(getOwn(screens, screen)), settings) }
  deleteOverridingColors(recordOrEmpty(getPath(next, `design.pages.${screen}`)), settings)
  const isHeader = screen === 'home' && settings.header !== undefined && settings.header !== null
  return {
    theme: next,
    target: { screen, area: isHeader ? 'header' : 'screen', label: `${screen} screen` },
    summary: `Updated the ${screen} screen: ${Object.keys(settings).join(', ')}`,
  }
}

/** Deletes the colours in `design.pages` that would override the screen's new background or top bar colours. */
function deleteOverridingColors(pageLook: JsonRecord, { backgroundColor, header }: JsonRecord): void {
  if (isNonEmptyString(backgroundColor)) delete pageLook.background
  const bar = recordOrEmpty(pageLook.header)
  for (const [key, color] of Object.entries(recordOrEmpty(recordOrEmpty(header).style)))
    if (isNonEmptyString(color)) delete bar[key]
}

/**
 * Deletes a page's own background in place, including the one in its palette. It would cover `backgroundColor`. Also
 * deletes the palette if its text is unreadable on `backgroundColor`.
 */
export function deletePageBackground({ design, screens, theme }: StoreTheme, page: string): void {
  const pageLook = recordOrEmpty(getPath(design, `pages.${page}`))
  const colors = recordOrEmpty(pageLook.colors)
  for (const settings of [pageLook, colors]) delete settings.background
  const newColor = recordOrEmpty(recordOrEmpty(screens)[page]).backgroundColor || theme?.colors?.background
  const isTextUnreadable = (contrast(colors.text, newColor) ?? 21) < 3
  if (isTextUnreadable || Object.keys(colors).length === 0) delete pageLook.colors
  deleteBuiltInBackground(design, page)
}

/**
 * Deletes the background in `design.screens`, which covers all others. Only the product page and the sign-in pages can
 * have a background there.
 */
function deleteBuiltInBackground(design: unknown, page: string): void {
  const settings = recordOrEmpty(getPath(design, `screens.${page}`))
  for (const holder of [settings, recordOrEmpty(settings.stage)]) delete holder.background
}
