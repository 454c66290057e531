import { FONT_FAMILIES } from '../designer/fonts'
import { col, en, type GroupRule, num, obj, type Rule } from './rules'

export const FONT_WEIGHTS = ['400', '500', '600', '700', '800', '900'] as const

/** Allowed font weights. The store app needs strings, so `alias` converts a number such as 700 to "700". */
export const FONT_WEIGHT_RULE = {
  ...en(FONT_WEIGHTS),
  alias: Object.fromEntries(FONT_WEIGHTS.map((weight) => [weight, weight])),
  brief: `${FONT_WEIGHTS[0]}-${FONT_WEIGHTS.at(-1)}`,
}

/** Text animations: how a text appears (`fade`), or keeps moving (`pulse`). */
export const TEXT_ANIMATIONS = ['fade', 'slide-up', 'typewriter', 'shimmer', 'pulse'] as const

/** Allowed settings for the typography of a text role, such as headings or prices. */
export const TEXT_ROLE_RULES = {
  family: en(FONT_FAMILIES),
  size: num(8, 64),
  weight: en(FONT_WEIGHTS),
  color: col(),
  letterSpacing: num(-1, 8),
  textTransform: en(['none', 'uppercase', 'lowercase', 'capitalize']),
}
export const ANIMATED_TEXT_ROLE_RULES = { ...TEXT_ROLE_RULES, animation: en(TEXT_ANIMATIONS) }

/** Allowed settings for all text roles, each with its own typography. */
export const RULES_BY_TEXT_ROLE = {
  heading: obj<Rule>(ANIMATED_TEXT_ROLE_RULES, 'section titles and page headings'),
  price: obj<Rule>(ANIMATED_TEXT_ROLE_RULES),
  label: obj<Rule>(ANIMATED_TEXT_ROLE_RULES),
  button: obj<Rule>(ANIMATED_TEXT_ROLE_RULES),
  body: obj<Rule>(TEXT_ROLE_RULES, 'read, not watched: it never animates'),
}

export const TYPOGRAPHY_RULES = {
  fontFamily: en(FONT_FAMILIES, 'the font for the whole app'),
  scale: num(0.8, 1.4, 'multiplies every text size'),
  roles: obj<Rule>(RULES_BY_TEXT_ROLE),
}
export const TYPOGRAPHY_RULE = obj<Rule>(TYPOGRAPHY_RULES)

/** Allowed settings for the animation of section titles. */
export const TEXT_ANIMATION_FIELD_RULES = {
  style: en(['none', ...TEXT_ANIMATIONS], 'how section titles appear'),
  durationMs: num(100, 2_000),
  delayMs: num(0, 2_000),
}
export const TEXT_ANIMATION_RULE: GroupRule<Rule> = {
  ...obj<Rule>(TEXT_ANIMATION_FIELD_RULES),
  needs: ['style'],
}

/** `TEXT_ANIMATION_RULE` for a single title, without the style "none". */
export const TITLE_ANIMATION_RULE: GroupRule<Rule> = {
  ...TEXT_ANIMATION_RULE,
  keys: { ...TEXT_ANIMATION_FIELD_RULES, style: en(TEXT_ANIMATIONS) },
}
