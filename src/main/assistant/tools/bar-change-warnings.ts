import { isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { getAppTabs } from '#theme/operations/bottom-tabs'
import { getRemovedListItemNotes } from './section-notes'

/** Returns notes for the assistant on side effects of a change to the app's bars, such as lost settings. */
export function getBarChangeWarnings(before: StoreTheme, after: StoreTheme): string[] {
  const notes = getTabNotes(getAppTabs(before), getAppTabs(after))
  const newSettings = getReplacedSettings(after)
  for (const [name, previous] of Object.entries(getReplacedSettings(before))) {
    const missing = findMissingSettings(previous, newSettings[name])
    if (!missing) continue
    notes.push(
      `The ${name} is replaced as a whole, so ${JSON.stringify(missing)} is gone. Unless the merchant wanted that, send everything again.`,
    )
  }
  return [...notes, ...getSparkleNotes(before, after)]
}

const BLUE_BAND_NOTE =
  'Sparkle tints the band and the home page a cool blue. For another palette, call again with colors, and set the home background with set_background.'
const BLUE_HOME_NOTE =
  'Sparkle always tints the home background a cool blue: set one that matches the band with set_background.'

/**
 * Warns if the "sparkle" preset has tinted the app blue. The preset serves all festivals without their own, and blue
 * rarely suits them.
 */
function getSparkleNotes(before: StoreTheme, after: StoreTheme): string[] {
  const previous = getFestiveBand(before)
  const current = getFestiveBand(after)
  // The band is blue unless it has colours of its own.
  const isBlue = ({ preset, colors }: JsonRecord) => preset === 'sparkle' && !colors
  if (isBlue(current)) return isBlue(previous) ? [] : [BLUE_BAND_NOTE]
  // Choosing the preset also adds a background to the home page if it has none.
  const isNewPreset = current.preset === 'sparkle' && previous.preset !== 'sparkle'
  const hasNewHomeBackground = !getHomeBackground(before) && getHomeBackground(after)
  return isNewPreset && hasNewHomeBackground ? [BLUE_HOME_NOTE] : []
}

const getFestiveBand = ({ design }: StoreTheme) => recordOrEmpty(recordOrEmpty(recordOrEmpty(design).header).festive)
const getHomeBackground = ({ design }: StoreTheme) =>
  recordOrEmpty(recordOrEmpty(recordOrEmpty(design).pages).home).background

function getTabNotes(before: JsonRecord[], after: JsonRecord[]): string[] {
  const notes = getRemovedListItemNotes({ tabs: before }, { tabs: after })
  const visibleCount = countVisibleTabs(after)
  if (visibleCount < 2 && visibleCount < countVisibleTabs(before)) {
    notes.push(
      `The bar now shows ${visibleCount === 1 ? 'only one tab' : 'no tab'}, so shoppers can hardly navigate: restore the others.`,
    )
  }
  return notes
}

const countVisibleTabs = (tabs: JsonRecord[]) => tabs.filter(({ visible }) => visible !== false).length

/** Returns those settings of the bars that are always replaced as a whole, keyed by the names that the notes use. */
function getReplacedSettings({ design, navigation }: StoreTheme): JsonRecord {
  const { dropBanner, festive } = recordOrEmpty(recordOrEmpty(design).header)
  return {
    'offer banner': dropBanner,
    'festive band': festive,
    "older tab bar's style": recordOrEmpty(navigation?.bottomTabBar).style,
  }
}

/**
 * Returns the settings of `previous` that are missing in `current`. Null if none are missing, or if `current` is empty
 * because the whole value was removed.
 */
function findMissingSettings(previous: unknown, current: unknown): JsonRecord | null {
  if (!isRecord(previous) || current === undefined || current === null) return null
  // Another festival starts from scratch, so nothing counts as missing.
  if (isRecord(current) && previous.preset !== current.preset) return null
  // Any other value, such as the name of a style, keeps none of the settings.
  const remaining = recordOrEmpty(current)
  const missing: JsonRecord = {}
  for (const [key, value] of Object.entries(previous)) {
    if (Object.hasOwn(remaining, key)) {
      const missingMembers = findMissingSettings(value, remaining[key])
      if (missingMembers) missing[key] = missingMembers
    } else {
      missing[key] = value
    }
  }
  return Object.keys(missing).length > 0 ? missing : null
}
