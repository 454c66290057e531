import type { ThemeColorKey } from './fields'

/** The app colours that can be set, in the order that `paletteOf` expects. */
export const COLOR_KEYS: readonly ThemeColorKey[] = [
  'background',
  'primary',
  'text',
  'muted',
  'border',
  'accent',
  'success',
  'danger',
  'card',
  'notification',
]

export type ColorPalette = Readonly<Record<ThemeColorKey, string>>

/** The store app's default colours. */
export const DEFAULT_COLORS = paletteOf(
  '#ffffff #111827 #111827 #6b7280 #e5e7eb #3b82f6 #047857 #dc2626 #ffffff #ef4444',
)

/** The colour palettes on the Designer's Style tab. */
export const PALETTES: readonly { name: string; colors: ColorPalette }[] = [
  { name: 'Minimalist', colors: DEFAULT_COLORS },
  {
    name: 'Ocean Blue',
    colors: paletteOf('#f0f9ff #0369a1 #0c4a6e #6b7280 #bae6fd #06b6d4 #047857 #dc2626 #ffffff #ef4444'),
  },
  {
    name: 'Sunset Warm',
    colors: paletteOf('#fffbeb #b45309 #78350f #92400e #fde68a #f59e0b #047857 #dc2626 #ffffff #ef4444'),
  },
  {
    name: 'Forest Green',
    colors: paletteOf('#f0fdf4 #15803d #14532d #64748b #86efac #22c55e #047857 #dc2626 #ffffff #ef4444'),
  },
  {
    name: 'Purple Elegance',
    colors: paletteOf('#faf5ff #7c3aed #4c1d95 #6b7280 #c4b5fd #a78bfa #047857 #dc2626 #ffffff #ef4444'),
  },
  {
    name: 'Professional Dark',
    colors: paletteOf('#111827 #f9fafb #f3f4f6 #9ca3af #374151 #60a5fa #34d399 #f87171 #1f2937 #f87171'),
  },
]

function paletteOf(hexCodes: string): ColorPalette {
  const colors = hexCodes.split(' ')
  return Object.fromEntries(COLOR_KEYS.map((key, index) => [key, colors[index]])) as ColorPalette
}
