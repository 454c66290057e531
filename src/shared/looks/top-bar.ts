import { bool, col, en, num, obj, type Rule } from './rules'

/** Allowed settings for the bar at the top of every page. */
export const TOP_BAR_RULES = {
  backgroundColor: col(),
  textColor: col(),
  iconColor: col(),
  borderColor: col(),
  borderWidth: num(0, 4),
  height: num(44, 200),
  iconStyle: en(['glass', 'solid', 'none']),
  iconBackgroundColor: col(),
  iconSize: num(28, 56),
  iconAnimation: en(['none', 'pulse', 'wiggle', 'bounce']),
  badgeColor: col(),
  badgeTextColor: col(),
}
export const HEADER_RULE = obj<Rule>(TOP_BAR_RULES)

export const SEARCH_BAR_RULES = {
  style: en(['normal', 'glass']),
  height: num(32, 64),
  radius: num(0, 32),
  borderColor: col(),
  voiceIcon: obj<Rule>({ enabled: bool(), animated: bool(), placement: en(['inside', 'beside']) }),
}
export const SEARCH_RULE = obj<Rule>(SEARCH_BAR_RULES)
