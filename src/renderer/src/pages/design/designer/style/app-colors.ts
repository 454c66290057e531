import { color, type ThemeColor } from '#shared/designer/fields'
import { COLOR_KEYS, type Palette } from '#shared/designer/palettes'
import { textOr } from '#shared/records'

const LABELS: Record<ThemeColor, string> = {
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

export const APP_COLORS = COLOR_KEYS.map((key) => color(key, LABELS[key], key))

/** Whether the app has just these colours, however they are written. */
export function isPalette(palette: Palette, colors: Readonly<Record<string, string>>): boolean {
  return COLOR_KEYS.every((key) => textOr(colors[key]).toLowerCase() === palette[key])
}
