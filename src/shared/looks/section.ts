import { bool, col, en, type GroupRule, json, num, obj, type PlainRule, type Rule } from './rules'
import { FONT_WEIGHT_RULE, FONT_WEIGHTS, TEXT_ROLE_RULES, TITLE_ANIMATION_RULE } from './text'

export const SECTION_TITLE_RULES = {
  color: col(),
  fontSize: num(10, 48),
  fontWeight: en(FONT_WEIGHTS),
  textAlign: en(['left', 'center', 'right']),
  letterSpacing: num(-1, 8),
  textTransform: TEXT_ROLE_RULES.textTransform,
}

/** Allowed settings for the entrance animation of a section. */
const SECTION_ENTRANCE_RULES = {
  type: en(['fade', 'slide-up', 'slide-left', 'zoom'], 'how the section appears'),
  durationMs: num(100, 1500),
  delayMs: num(0, 1500),
}
const ENTRANCE_RULE: GroupRule<Rule> = { ...obj<Rule>(SECTION_ENTRANCE_RULES), needs: ['type'] }

export const SECTION_SHADOW_RULES = {
  color: col(),
  opacity: num(0, 1),
  radius: num(0, 40),
  offsetX: num(-30, 30),
  offsetY: num(-30, 30),
}

/** Allowed style settings for every section. Those for a single side, such as `paddingTop`, allow the same values. */
export const SECTION_STYLE_RULES = {
  padding: num(0, 80),
  paddingX: num(0, 80),
  paddingY: num(0, 80),
  margin: num(0, 80),
  marginX: num(-80, 80),
  marginY: num(-80, 80),
  radius: num(0, 80),
  borderWidth: num(0, 8),
  borderColor: col(),
  borderStyle: en(['solid', 'dashed', 'dotted']),
  shadow: bool(),
  opacity: num(0, 1),
  minHeight: num(0, 600),
  width: num(20, 100, 'percent of the screen'),
  alignSelf: en(['start', 'center', 'end']),
  aspectRatio: num(0.4, 4),
  rotate: num(-20, 20, 'degrees'),
  scale: num(0.8, 1.2),
  glass: en(['light', 'dark'], 'a frosted panel'),
  titleStyle: obj<Rule>(SECTION_TITLE_RULES),
  animation: ENTRANCE_RULE,
  background: json('a background { type, color, uri, ... } for this section only'),
  colors: json("the section's own colours { text, card, primary, ... }"),
  effects: json(
    'live motion graphics: border, strip, frame, shine, sparkles, particles, ornaments, float, behind (see the assistant: it knows the shapes)',
  ),
}
export const SECTION_STYLE_RULE = obj<Rule>(SECTION_STYLE_RULES)

const { padding, margin, marginX, radius, borderWidth, colors, ...others } = SECTION_STYLE_RULES

const sides = (name: string, rule: Rule) =>
  Object.fromEntries(['', 'X', 'Y', 'Top', 'Right', 'Bottom', 'Left'].map((side) => [name + side, rule]))

/**
 * `SECTION_STYLE_RULES` plus settings that no form offers: single sides and corners, and details of shadow and heading.
 */
export const ALL_SECTION_STYLE_RULES: Readonly<Record<string, Rule>> = {
  ...sides('padding', padding),
  ...sides('margin', marginX),
  margin, // Unlike the margins of individual sides, this one can't be negative.
  radius,
  radii: json('the radius of single corners'),
  borderWidth,
  borderTopWidth: borderWidth,
  borderBottomWidth: borderWidth,
  ...others,
  shadow: { ...bool(), details: obj<PlainRule>(SECTION_SHADOW_RULES) },
  titleStyle: obj<Rule>({ ...SECTION_TITLE_RULES, fontWeight: FONT_WEIGHT_RULE, animation: TITLE_ANIMATION_RULE }),
  colors,
}
