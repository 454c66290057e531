import { color, type ThemeColor } from '#shared/designer/fields'
import { textOr } from '#shared/records'
import { type Message, message } from '../../../../i18n/translate'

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

const COLOR_KEYS = Object.keys(LABELS) as ThemeColor[]

export const APP_COLORS = COLOR_KEYS.map((key) => color(key, LABELS[key], key))

/** The colours of an app that has none of its own. */
export const DEFAULT_COLORS = colorsOf(
  '#ffffff #111827 #111827 #6b7280 #e5e7eb #3b82f6 #047857 #dc2626 #ffffff #ef4444',
)

type Colors = Readonly<Record<string, string>>

export const PALETTES: readonly { name: Message; colors: Colors }[] = [
  { name: message('Minimalist'), colors: DEFAULT_COLORS },
  {
    name: message('Ocean Blue'),
    colors: colorsOf('#f0f9ff #0369a1 #0c4a6e #6b7280 #bae6fd #06b6d4 #047857 #dc2626 #ffffff #ef4444'),
  },
  {
    name: message('Sunset Warm'),
    colors: colorsOf('#fffbeb #b45309 #78350f #92400e #fde68a #f59e0b #047857 #dc2626 #ffffff #ef4444'),
  },
  {
    name: message('Forest Green'),
    colors: colorsOf('#f0fdf4 #15803d #14532d #64748b #86efac #22c55e #047857 #dc2626 #ffffff #ef4444'),
  },
  {
    name: message('Purple Elegance'),
    colors: colorsOf('#faf5ff #7c3aed #4c1d95 #6b7280 #c4b5fd #a78bfa #047857 #dc2626 #ffffff #ef4444'),
  },
  {
    name: message('Professional Dark'),
    colors: colorsOf('#111827 #f9fafb #f3f4f6 #9ca3af #374151 #60a5fa #34d399 #f87171 #1f2937 #f87171'),
  },
]

/** Whether the app has just these colours, however they are written. */
export function isPalette(palette: Colors, colors: Colors): boolean {
  return COLOR_KEYS.every((key) => textOr(colors[key]).toLowerCase() === palette[key])
}

/** One colour for each key, in their order. */
function colorsOf(written: string): Colors {
  const colors = written.split(' ')
  return Object.fromEntries(COLOR_KEYS.map((key, at) => [key, colors[at] ?? '']))
}
