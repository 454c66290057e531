import { DesignError } from '#shared/design-error'
import { getPath } from '#shared/designer/schema'
import {
  cloneJson,
  getOwn,
  isNonEmptyString,
  isRecord,
  type JsonRecord,
  mergeRecords,
  recordOrEmpty,
} from '#shared/records'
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
  next.screens = { ...screens, [screen]: mergeRecords(recordOrEmpty(getOwn(screens, screen)), settings) }
  for (const path of [`design.pages.${screen}`, `design.screens.${screen}`])
    deleteOverridingColors(recordOrEmpty(getPath(next, path)), settings)
  const isHeader = screen === 'home' && settings.header !== undefined && settings.header !== null
  return {
    theme: next,
    target: { screen, area: isHeader ? 'header' : 'screen', label: `${screen} screen` },
    summary: `Updated the ${screen} screen: ${Object.keys(settings).join(', ')}`,
  }
}

/** Deletes what would cover the screen's new background or top bar colours in the page's design. */
function deleteOverridingColors(pageLook: JsonRecord, { backgroundColor, header }: JsonRecord): void {
  if (isNonEmptyString(backgroundColor)) {
    delete pageLook.background
    const colors = recordOrEmpty(pageLook.colors)
    delete colors.background
    if (Object.keys(colors).length === 0) delete pageLook.colors
  }
  const bar = recordOrEmpty(pageLook.header)
  const barColors = recordOrEmpty(recordOrEmpty(header).style)
  for (const [key, color] of Object.entries(barColors)) if (isNonEmptyString(color)) delete bar[key]
  // A gradient or an image.
  if (isNonEmptyString(barColors.backgroundColor)) delete bar.background
}
