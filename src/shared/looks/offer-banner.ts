import { bool, col, en, json, num, obj, type Rule, text } from './rules'
import { FONT_WEIGHT_RULE } from './text'

/** Maximum length of the offer banner's text, if the text stands still (`still`) or scrolls (`marquee`). */
export const MAX_OFFER_TEXT_LENGTHS = { still: 60, marquee: 140 }

const SPEED_WORDS = ['slow', 'normal', 'fast'] as const

/** Allowed settings for the offer banner's icon. A design can also contain just the icon's name. */
export const OFFER_ICON_RULES = {
  name: en(['flash', 'gift', 'pricetag', 'sparkles', 'flame', 'megaphone', 'alarm', 'star', 'heart', 'rocket']),
  size: num(10, 28),
  color: col(),
  animation: en(['none', 'pulse', 'wiggle', 'bounce', 'spin']),
}

/** Allowed settings for the offer banner, which slides in above the top bar of the home page. */
export const OFFER_BANNER_RULES = {
  enabled: bool('turn it off without losing the settings'),
  text: text(
    MAX_OFFER_TEXT_LENGTHS.marquee,
    `your own words: up to ${MAX_OFFER_TEXT_LENGTHS.still} characters, ${MAX_OFFER_TEXT_LENGTHS.marquee} when it scrolls`,
  ),
  visibleMs: num(2_000, 15_000, 'how long it stays open'),
  delayMs: num(0, 10_000, 'wait before it opens'),
  repeatEveryMs: num(0, 600_000, '0: once per app session, otherwise 15000 or more'),
  speed: { ...en(SPEED_WORDS, 'how fast it opens and closes'), orNumber: num(120, 2_000) },
  marquee: {
    ...bool('the text scrolls'),
    details: obj({ speed: { ...en(SPEED_WORDS), orNumber: num(10, 200) } }),
  },
  backgroundColor: col(),
  textColor: col(),
  fontSize: num(10, 20),
  fontWeight: { ...FONT_WEIGHT_RULE, brief: undefined },
  letterSpacing: num(-1, 4),
  height: num(22, 60),
  paddingX: num(0, 32),
  icon: OFFER_ICON_RULES.name,
  edge: en(['wave', 'scallop', 'zigzag', 'straight'], 'the shape of its lower edge'),
  edgeHeight: num(0, 20),
  shadow: { ...bool(), details: obj({ color: col(), opacity: num(0, 1), radius: num(0, 24) }) },
  closeButton: bool(),
  gradient: json('{ colors: 2 to 4 colours, direction: "horizontal" | "vertical" }'),
  action: json(
    'what a tap opens: { type: "category" | "product", id } | { type: "screen", screen } | { type: "url", url }',
  ),
}
export const DROP_BANNER_RULE = obj<Rule>(OFFER_BANNER_RULES)
