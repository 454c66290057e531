import { color, type FieldSpec, type ThemeColorKey } from '#shared/designer/fields'
import { COLOR_KEYS, type ColorPalette } from '#shared/designer/palettes'
import { stringOrEmpty } from '#shared/records'

const COLOR_LABELS: Record<ThemeColorKey, string> = {
  background: 'Background',
  primary: 'Primary',
  text: 'Text',
  muted: 'Muted text',
  border: 'Borders',
  accent: 'Accent',
  success: 'Success',
  danger: 'Danger',
  card: 'Cards',
  notification: 'Notification badge',
}

/** The form fields for the app's colours. */
export const COLOR_FIELDS: readonly FieldSpec[] = COLOR_KEYS.map((key) => color(key, COLOR_LABELS[key], key))

/** Whether the app uses exactly the colours of a palette, ignoring case. */
export function matchesPalette(palette: ColorPalette, colors: Readonly<Record<string, string>>): boolean {
  return COLOR_KEYS.every((key) => stringOrEmpty(colors[key]).toLowerCase() === palette[key])
}
