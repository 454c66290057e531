// Select options that several section types share, as pairs of a stored value and its label.

export const RATIOS = [
  ['2:1', '2:1 Landscape'],
  ['16:9', '16:9 Widescreen'],
  ['3:1', '3:1 Wide'],
  ['4:1', '4:1 Ultra-wide'],
  ['4:3', '4:3 Standard'],
  ['1:1', '1:1 Square'],
  ['9:16', '9:16 Tall'],
  ['3:4', '3:4 Portrait'],
] as const

export const SLOW_FAST = [
  ['slow', 'Slow'],
  ['medium', 'Medium'],
  ['fast', 'Fast'],
] as const

export const ALIGN = [
  ['left', 'Left'],
  ['center', 'Centre'],
  ['right', 'Right'],
] as const

export const WEIGHTS = [
  ['400', 'Normal'],
  ['600', 'Medium'],
  ['700', 'Bold'],
] as const

export const FONT_WEIGHT_OPTIONS = [
  ['400', 'Normal'],
  ['500', 'Medium'],
  ['600', 'Semi-bold'],
  ['700', 'Bold'],
  ['800', 'Extra bold'],
  ['900', 'Black'],
] as const

export const IMAGE_SHAPE_OPTIONS = [
  ['circle', 'Circle'],
  ['rounded', 'Rounded'],
  ['square', 'Square'],
] as const
