import { FONT_FAMILIES } from '../designer/fonts'
import { bool, col, en, https, json, num, obj, type Rule, text } from './rules'
import { FONT_WEIGHT_RULE, TEXT_ANIMATIONS } from './text'

export const FESTIVE_PRESETS = ['diwali', 'holi', 'christmas', 'sparkle'] as const
export type FestivePreset = (typeof FESTIVE_PRESETS)[number]

export const MAX_FESTIVE_COLORS = 4

/** Creates the rule for a text in the festive band. An empty string hides the text. */
const bandText = (max: number) => ({ ...text(max), allowsEmpty: true }) satisfies Rule

/** Allowed settings for the style and the texts of the festive band, a decorated top bar. */
export const FESTIVE_HEADER_RULES = {
  preset: en(FESTIVE_PRESETS),
  colors: json(`up to ${MAX_FESTIVE_COLORS} colours (#rrggbb or rgba())`),
  speed: en(['slow', 'normal', 'fast']),
  title: bandText(40),
  subtitle: bandText(70),
  hero: bool(),
  kicker: bandText(30),
  showYear: bool(),
  collapseOnScroll: bool(),
  titleAnimation: en(TEXT_ANIMATIONS),
  font: en(FONT_FAMILIES),
}
export const FESTIVE_COUNTDOWN_RULES = { endsAt: json('a date with a time zone'), label: bandText(24) }

/** An arrangement of text and art in the festive band on the home page. */
export interface FestiveComposition {
  help: string
  /** Width available for the headline on a common phone, in points. */
  width: number
  /** Percentage of the width that the texts take up by default. */
  sharePercent?: number
  lines: number
  titleSize: number
}

/** The arrangements of text and art that the store app supports. */
export const FESTIVE_COMPOSITIONS = {
  'text-left': {
    help: 'headline left, art right (the default every band had)',
    width: 390,
    sharePercent: 58,
    lines: 2,
    titleSize: 32,
  },
  'text-right': {
    help: 'headline right, the art mirrored to the left',
    width: 390,
    sharePercent: 58,
    lines: 2,
    titleSize: 32,
  },
  'center-stack': {
    help: 'centred headline, art flanking both sides',
    width: 390,
    sharePercent: 56,
    lines: 2,
    titleSize: 32,
  },
  'center-over-art': {
    help: 'a large centred headline with the art beside it in the outer columns (never behind the words)',
    width: 390,
    sharePercent: 88,
    lines: 2,
    titleSize: 40,
  },
  split: {
    help: 'art on the left half, headline on the right half',
    width: 390,
    sharePercent: 52,
    lines: 2,
    titleSize: 32,
  },
  'banner-strip': {
    help: 'a compact one-row strip: a small icon, one line and the countdown at the end',
    width: 294,
    lines: 1,
    titleSize: 18,
  },
  'full-art': {
    help: 'a background picture or video (backgroundImage / backgroundVideo) with a caption bar at the bottom',
    width: 350,
    lines: 1,
    titleSize: 24,
  },
  ribbon: {
    help: 'the headline on a diagonal ribbon across the band, art on both sides',
    width: 350,
    lines: 1,
    titleSize: 26,
  },
} satisfies Record<string, FestiveComposition>

/** Allowed settings for the layout of the festive band. Text colours must also be readable on the band's background. */
export const FESTIVE_LAYOUT_RULES = {
  composition: {
    ...en(Object.keys(FESTIVE_COMPOSITIONS)),
    brief: Object.entries(FESTIVE_COMPOSITIONS)
      .map(([name, { help }]) => `${name} (${help})`)
      .join('; '),
  },
  textAlign: en(['left', 'center', 'right']),
  textWidth: num(40, 100, '%'),
  textVAlign: en(['top', 'center', 'bottom']),
  padding: num(0, 48),
  height: num(80, 320, 'the band; a banner-strip is about 84 high'),
  iconSide: en(['auto', 'left', 'right', 'both', 'around'], 'the art never covers the headline'),
  mirror: bool('default true'),
  kicker: obj<Rule>({ show: bool(), size: num(8, 16), color: col() }),
  title: obj<Rule>({
    show: bool(),
    size: num(20, 56),
    weight: FONT_WEIGHT_RULE,
    case: en(['none', 'upper', 'lower', 'title']),
    letterSpacing: num(-2, 6),
    color: col(),
  }),
  subtitle: obj<Rule>({ show: bool(), size: num(10, 22), color: col() }),
  countdown: obj<Rule>({
    show: bool(),
    size: num(10, 22),
    color: col(),
    position: en(['with-text', 'top-left', 'top-right', 'bottom-left', 'bottom-right', 'bottom-center', 'end']),
  }),
}

export const MAX_FESTIVE_ICONS = 12

/** Allowed settings for the position and motion of an icon in the festive band. */
export const FESTIVE_ICON_POSITION_RULES = {
  x: num(0, 1),
  y: num(0, 1),
  size: num(16, 160, 'points'),
  motion: en(['float', 'bob', 'sway', 'swing', 'hang', 'spin', 'pulse', 'flicker', 'drift', 'none']),
  depth: num(0, 1, 'near icons move more'),
  opacity: num(0.1, 1),
  string: num(0, 80, 'for hang'),
  flip: bool(),
  delayMs: num(0, 5_000),
  durationMs: num(400, 30_000),
}

export const FESTIVE_ICON_RULES = {
  image: https(),
  art: json('a built-in drawing, alone or with a tint'),
  lottie: json('a built-in animation, alone or with a tint, or an https file'),
  glyph: text(8),
  ...FESTIVE_ICON_POSITION_RULES,
}

export const FESTIVE_PARTICLES = ['light', 'confetti', 'sparkle', 'snow', 'petals', 'powder', 'firework']

/** Allowed settings for the particles, background and motion of the festive band. Icons have separate settings. */
export const FESTIVE_SCENE_RULES = {
  tone: en(['light', 'dark']),
  particles: json(`false or a list of ${FESTIVE_PARTICLES.join(', ')}`),
  density: en(['low', 'normal', 'high']),
  backgroundImage: https(),
  backgroundVideo: https(),
  backgroundFit: en(['cover', 'contain', 'fill']),
  backgroundOverlay: col(),
  parallax: bool(),
  burst: bool(),
}
