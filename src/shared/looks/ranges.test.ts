/*
 * Guards the numeric limits of the design settings against accidental changes. Each table row
 * pairs a rule with its expected ranges as one string; the rule is flattened into the same
 * notation and the two lists are compared.
 */
import { expect, test } from 'vitest'
import { BACKGROUND_RULE } from './background'
import { CARDS_RULE } from './card-layout'
import { CATEGORY_NAV_RULE } from './category-nav'
import { DROP_BANNER_RULE } from './offer-banner'
import { PAGE_PADDING_RULE } from './page'
import { obj, type Rule } from './rules'
import { SECTION_STYLE_RULE } from './section'
import { TEXT_ANIMATION_RULE, TEXT_ROLE_RULES, TYPOGRAPHY_RULES } from './text'
import { HEADER_RULE, SEARCH_RULE } from './top-bar'

// The published store app supports these ranges. With a wider range, merchants could save values that have no effect.
test.each([
  ['background', BACKGROUND_RULE, 'overlayOpacity 0 to 1'],
  ['top bar', HEADER_RULE, 'borderWidth 0 to 4, height 44 to 200, iconSize 28 to 56'],
  ['search bar', SEARCH_RULE, 'height 32 to 64, radius 0 to 32'],
  [
    'offer banner',
    DROP_BANNER_RULE,
    'visibleMs 2000 to 15000, delayMs 0 to 10000, repeatEveryMs 0 to 600000, fontSize 10 to 20, letterSpacing -1 to 4, height 22 to 60, paddingX 0 to 32, edgeHeight 0 to 20',
  ],
  [
    'cards',
    CARDS_RULE,
    'columns 1 to 4, radius 0 to 40, borderWidth 0 to 6, aspectRatio 0.5 to 2, animation.stagger 0 to 200',
  ],
  ['category selector', CATEGORY_NAV_RULE, 'gap 0 to 32, columns 2 to 5, sidebarWidth 88 to 240'],
  [
    'fonts',
    obj<Rule>({ scale: TYPOGRAPHY_RULES.scale, ...TEXT_ROLE_RULES }),
    'scale 0.8 to 1.4, size 8 to 64, letterSpacing -1 to 8',
  ],
  ['title animation', TEXT_ANIMATION_RULE, 'durationMs 100 to 2000, delayMs 0 to 2000'],
  ['page padding', PAGE_PADDING_RULE, 'padding 0 to 32'],
  [
    'section',
    SECTION_STYLE_RULE,
    'padding 0 to 80, paddingX 0 to 80, paddingY 0 to 80, margin 0 to 80, marginX -80 to 80, marginY -80 to 80, radius 0 to 80, borderWidth 0 to 8, opacity 0 to 1, minHeight 0 to 600, width 20 to 100, aspectRatio 0.4 to 4, rotate -20 to 20, scale 0.8 to 1.2, titleStyle.fontSize 10 to 48, titleStyle.letterSpacing -1 to 8, animation.durationMs 100 to 1500, animation.delayMs 0 to 1500',
  ],
])('the allowed ranges of the %s match those of the store app', (_, rule, ranges) => {
  // The order counts as well as the numbers, so moving a setting within its rule means moving it
  // in the string. Entries must be separated by exactly a comma and a space.
  expect(rangesIn(rule)).toEqual(ranges.split(', '))
})

/**
 * Walks nested groups depth first and passes the path down as `name`, giving entries such as
 * "titleStyle.fontSize 10 to 48".
 */
function rangesIn(rule: Rule, name = ''): string[] {
  if (rule.k === 'num') return [`${name} ${rule.min} to ${rule.max}`]
  // Other kinds add nothing, including numbers tucked inside them: the offer banner's `speed` has
  // an `orNumber` range that its row omits.
  if (rule.k !== 'obj') return []
  // The empty name at the top level avoids a leading dot, giving "padding" instead of ".padding".
  return Object.entries(rule.keys).flatMap(([key, member]) => rangesIn(member, name ? `${name}.${key}` : key))
}
