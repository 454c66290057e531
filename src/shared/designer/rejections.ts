/** Why a design change was rejected, if merchants can fix the problem. */
export type DesignRejection =
  | { kind: 'range'; setting: string; min: string; max: string }
  | { kind: 'length'; setting: string; max: string }
  | { kind: 'icon'; example: string }
  | { kind: 'many'; max: string }
  | { kind: 'link' | 'color' | 'unreadable' | 'written' | 'gone' | 'none left' }

/**
 * Finds out from an error message why a design change was rejected. Messages about settings are written for the
 * assistant, so the window rewords them. Returns null for messages that merchants understand as they are, such as a
 * full home page or somebody else designing at the same time.
 */
export function parseDesignRejection(message: string): DesignRejection | null {
  if (/\(needs [\d.]+\)| is (?:dark|light) on |would not read/.test(message)) return { kind: 'unreadable' }
  // The assistant, or another person, has removed the section in the meantime.
  if (message.startsWith('No block with id ')) return { kind: 'gone' }
  // In a tap action, only the link can be invalid: everything else is picked from a list.
  if (/ must be an https | or an https url|: https:/.test(message)) return { kind: 'link' }
  if (/ is not a colour| must be a colour/.test(message)) return { kind: 'color' }
  if (message.includes('keep at least one')) return { kind: 'none left' }
  const [, maxPages] = /\bat most (\d+) pages/.exec(message) ?? []
  if (maxPages) return { kind: 'many', max: maxPages }
  const [, iconName] = / must be an Ionicons name like "([\w-]+)"/.exec(message) ?? []
  if (iconName) return { kind: 'icon', example: iconName }
  const [, textSetting, maxLength] =
    /([\w-]+) must be (?:text up to|the merchant's own words, 1 to) (\d+)/.exec(message) ?? []
  if (textSetting && maxLength) return { kind: 'length', setting: textSetting, max: maxLength }
  const [, setting = '', min, max] = RANGE_PATTERN.exec(message) ?? []
  if (min && max) return { kind: 'range', setting, min, max }
  return SETTING_PATH_PATTERN.test(message) ? { kind: 'written' } : null
}

/** Matches "header.height is the top bar's height in points: between 44 (a slim bar) and 80." */
const RANGE_PATTERN = /([\w-]+) (?:must be|is) [^.{]*?(-?\d+(?:\.\d+)?)(?: \([^)]*\))? (?:to|and) (-?\d+(?:\.\d+)?)/

/** Matches "patch.hidden must be a list of section ids." Only settings that are edited as JSON cause such errors. */
const SETTING_PATH_PATTERN = /^(?:Nothing saved\. )?[a-z]\w*(?:\.\w|\[\d)/
