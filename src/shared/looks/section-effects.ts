import { FESTIVE_ART_RULE } from './festive-art'
import { bool, colorList, en, type GroupRule, num, obj, type Rule } from './rules'

const SWITCH = { ...bool(), brief: 'bool' }

/** Allowed settings for the animated effects of a section. */
export const SECTION_EFFECT_RULES = {
  border: {
    style: en(['beam', 'trail', 'glow', 'pulse']),
    colors: colorList(1, 4),
    width: num(1, 4),
    radius: num(0, 60),
    durationMs: num(1500, 12000),
  },
  strip: {
    edge: en(['top', 'bottom', 'both']),
    colors: colorList(1, 3),
    width: num(1, 4),
    durationMs: num(1500, 9000),
    pauseMs: num(0, 8000),
  },
  frame: {
    style: en(['lights', 'mughal', 'ornate', 'deco']),
    colors: colorList(1, 3),
    inset: num(0, 16),
    spacing: num(12, 40),
    durationMs: num(1500, 8000),
    glow: SWITCH,
    motion: en(['trail', 'glow', 'shimmer', 'none']),
  },
  shine: { color: { ...colorList(1, 1), brief: 'hex' }, opacity: num(0.1, 0.8), everyMs: num(2500, 12000) },
  sparkles: { count: num(2, 16), colors: colorList(1, 4), size: num(3, 14) },
  particles: {
    kind: en(['embers', 'confetti', 'petals', 'snow', 'bokeh', 'stars']),
    count: num(3, 20),
    colors: colorList(1, 5),
    speed: en(['slow', 'normal', 'fast']),
  },
  ornaments: {
    art: {
      ...FESTIVE_ART_RULE,
      least: 1,
      most: 4,
      brief: '[1-4 built-in names such as diwali.toran, diwali.diya, diwali.lantern:#ef4444]',
    },
    placement: en(['corners', 'top-corners', 'bottom-corners', 'top', 'sides']),
    motion: en(['sway', 'float', 'flicker', 'spin', 'none']),
    size: num(20, 96),
    opacity: num(0.3, 1),
  },
  float: { distance: num(2, 10), durationMs: num(2000, 8000) },
}

const requiring = (key: string, settings: Record<string, Rule>): GroupRule<Rule> => ({
  ...obj(settings),
  needs: [key],
})

/**
 * All effects of a section, in the order in which they are described. An effect without required settings can also be
 * just `true`.
 */
export const SECTION_EFFECTS_RULE = obj<Rule>({
  border: requiring('style', SECTION_EFFECT_RULES.border),
  strip: obj<Rule>(SECTION_EFFECT_RULES.strip),
  frame: requiring('style', SECTION_EFFECT_RULES.frame),
  shine: obj<Rule>(SECTION_EFFECT_RULES.shine),
  sparkles: obj<Rule>(SECTION_EFFECT_RULES.sparkles),
  particles: requiring('kind', SECTION_EFFECT_RULES.particles),
  ornaments: requiring('art', SECTION_EFFECT_RULES.ornaments),
  float: obj<Rule>(SECTION_EFFECT_RULES.float),
  behind: SWITCH,
})
