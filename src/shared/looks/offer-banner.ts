import { bool, col, en, type GroupRule, groupSwitch, json, num, obj, type Rule, text } from './rules'
import { FONT_WEIGHT_RULE } from './text'

/** Maximum length of the offer banner's text, if the text stands still (`still`) or scrolls (`marquee`). */
export const MAX_OFFER_TEXT_LENGTHS = { still: 60, marquee: 140 }

const SPEEDS = ['slow', 'normal', 'fast'] as const

/** Allowed settings for the offer banner's icon. A design can also contain just the icon's name. */
export const OFFER_ICON_RULES = {
  name: en(['flash', 'gift', 'pricetag', 'sparkles', 'flame', 'megaphone', 'alarm', 'star', 'heart', 'rocket']),
  size: num(10, 28),
  color: col(),
  animation: en(['none', 'pulse', 'wiggle', 'bounce', 'spin']),
}

/** Allowed settings for the offer banner, which slides in above the top bar of the home page. */
export const OFFER_BANNER_RULES = {
  enabled: groupSwitch('turn it off without losing the settings'),
  text: text(
    MAX_OFFER_TEXT_LENGTHS.marquee,
    `your own words: up to ${MAX_OFFER_TEXT_LENGTHS.still} characters, ${MAX_OFFER_TEXT_LENGTHS.marquee} when it scrolls`,
  ),
  visibleMs: num(2_000, 15_000, {
    tool: 'how long it stays open',
    form: 'How long it stays open, in milliseconds',
  }),
  delayMs: num(0, 10_000, {
    tool: 'wait before it opens',
    form: 'How long it waits before it opens, in milliseconds',
  }),
  repeatEveryMs: num(0, 600_000, {
    tool: '0: once per app session, otherwise 15000 or more',
    form: 'How often the banner reappears, in milliseconds (at least 15000). Use 0 to show it once each time the app opens.',
  }),
  speed: { ...en(SPEEDS, 'how fast it opens and closes'), orNumber: num(120, 2_000) },
  marquee: {
    ...bool('the text scrolls'),
    details: obj({ speed: { ...en(SPEEDS), orNumber: num(10, 200) } }),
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
  gradient: {
    ...json({
      tool: '{ colors: 2 to 4 colours, direction: "horizontal" | "vertical" }',
      form: 'Two to four colours that blend together',
    }),
    control: { t: 'gradient', most: 4 } as const,
  },
  action: {
    ...json({
      tool: 'what a tap opens: { type: "category" | "product", id } | { type: "screen", screen } | { type: "url", url }',
      form: 'What opens when shoppers tap the banner',
    }),
    control: { t: 'tap' } as const,
  },
}
export const DROP_BANNER_RULE: GroupRule<Rule> = { ...obj<Rule>(OFFER_BANNER_RULES), needs: [{ key: 'text' }] }
