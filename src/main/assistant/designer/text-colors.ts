import { type JsonRecord, nonEmptyStringOrNull } from '#shared/records'

/** Whether a setting is the colour of a text or an icon, rather than that of a surface, a line or a shadow. */
export const isTextColor = (key: string): boolean =>
  /color$/i.test(key) && !/background|border|fill|^(?:badge|indicator|ripple|shadow)Color$/i.test(key)

/**
 * Returns the key of the background colour behind a text; undefined if there is none. `key` is the key of the text's
 * colour, and `settings` the record that contains both.
 */
export function findBackgroundColorKey(settings: JsonRecord, key: string): string | undefined {
  const part = key.replace(/(?:text|icon)?color$/i, '')
  const names = [`${part}BackgroundColor`, `${part}Color`, 'backgroundColor', 'background', 'fill']
  const isFill = (value: unknown) => nonEmptyStringOrNull(value) !== null && value !== 'transparent'
  return names.find((name) => name !== key && isFill(settings[name]))
}
