import {
  bool,
  col,
  en,
  type GroupRule,
  https,
  int,
  json,
  num,
  obj,
  onUnlessOff,
  onWithOthers,
  type Rule,
} from '#shared/looks/rules'
import { FONT_WEIGHTS, TEXT_ROLE } from '#shared/looks/text'
import { ENUMS, NAV_COLOR_KEYS, NAV_LIMITS } from '../looks/pages/category-nav-design'
import { BACKGROUND_TYPES, MEDIA_TYPES, PAGES } from '../looks/rules/tables'
import { SECTION_ANIMATIONS } from '../looks/sections/section-style'

/*
 * What the Options tab offers of the looks whose writers check in code. The writers take more than is useful in a form,
 * and have the last word on what comes from it. The notes are read by merchants.
 */

/** The pages that can have a background, a top bar, colours and a padding of their own. */
export const LOOK_PAGES: readonly string[] = PAGES.filter((page) => page !== 'checkout')

export const BACKGROUND_RULE: GroupRule<Rule> = {
  ...obj<Rule>({
    type: en(BACKGROUND_TYPES),
    color: col(),
    uri: https('an image, GIF or short MP4'),
    poster: https('a still shown while a video or GIF loads'),
    overlayColor: col('dims the picture or video'),
    overlayOpacity: num(0, 1),
    gradient: json('{ angle: 0-360, stops: [{ color, at: 0-1 }, ...] } with at least two stops'),
  }),
  needs: [{ key: 'uri', beside: { key: 'type', values: MEDIA_TYPES } }],
}

export const SECTION_STYLE_RULE = obj<Rule>({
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
  titleStyle: obj<Rule>({
    color: col(),
    fontSize: num(10, 48),
    fontWeight: en(FONT_WEIGHTS),
    textAlign: en(['left', 'center', 'right']),
    letterSpacing: num(-1, 8),
    textTransform: TEXT_ROLE.textTransform,
  }),
  animation: obj<Rule>({
    type: en(SECTION_ANIMATIONS, 'how the section appears'),
    durationMs: num(100, 1500),
    delayMs: num(0, 1500),
  }),
  background: json('a background { type, color, uri, ... } for this section only'),
  colors: json("the section's own colours { text, card, primary, ... }"),
  effects: json(
    'live motion graphics: border, strip, frame, shine, sparkles, particles, ornaments, float, behind (see the assistant: it knows the shapes)',
  ),
})

export const CATEGORY_NAV_RULE = obj<Rule>({
  enabled: onWithOthers(),
  style: en(ENUMS.style, 'tabs, pills, rounded-image, cards, grid or list'),
  shape: en(ENUMS.shape),
  size: en(ENUMS.size),
  indicator: en(ENUMS.indicator),
  position: en(ENUMS.position, 'top, aboveProducts or sidebar'),
  animation: en(ENUMS.animation),
  gap: num(NAV_LIMITS.minGap, NAV_LIMITS.maxGap),
  columns: int(NAV_LIMITS.minColumns, NAV_LIMITS.maxColumns, 'for the grid style'),
  sidebarWidth: num(NAV_LIMITS.minSidebar, NAV_LIMITS.maxSidebar),
  showImages: bool(),
  showAll: onUnlessOff('an "All" chip'),
  showLabels: onUnlessOff(),
  sticky: onUnlessOff('stays in view while you scroll'),
  colors: sameFor(NAV_COLOR_KEYS, col()),
})

function sameFor(keys: readonly string[], rule: Rule, note?: string) {
  return obj<Rule>(Object.fromEntries(keys.map((key) => [key, rule])), note)
}
