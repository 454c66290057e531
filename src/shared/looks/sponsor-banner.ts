import { bool, col, en, https, json, num, obj, type Rule, text } from './rules'

/** Creates a number rule whose description contains the store app's default value, `defaultValue`. */
const numWithDefault = (defaultValue: number, min: number, max: number) => ({
  ...num(min, max),
  brief: `${min}-${max} (${defaultValue})`,
})

/** Allowed settings for the sponsor's ad: an image, a video or a gradient. */
export const SPONSOR_CREATIVE_RULES = {
  type: en(['image', 'video', 'gradient']),
  uri: https(),
  poster: { ...https(), brief: '(https, for a video)' },
  colors: { ...json('2 to 4 colours'), brief: '(2-4, for a gradient)' },
  angle: num(0, 360),
  backgroundColor: col(),
}

/** Allowed settings for the label that marks the banner as an ad. */
export const SPONSOR_TAG_RULES = {
  text: {
    ...text(20),
    brief: "(up to 20, must still say it is an ad; the app's own Sponsored in the app language by default)",
  },
  position: en(['top-left', 'top-right', 'bottom-left', 'bottom-right']),
  color: col(),
  backgroundColor: col(),
}

/** Allowed settings for how often a shopper sees the banner. */
export const SPONSOR_FREQUENCY_RULES = {
  maxPerSession: num(1, 100),
  maxPerDay: num(1, 1_000),
  dismissible: { ...bool(), brief: '(default true)' },
  dismissForHours: numWithDefault(24, 1, 720),
}

/** Allowed settings for a sponsor banner, which advertises another brand. */
export const SPONSOR_BANNER_RULES = {
  campaignId: text(80),
  sponsor: { ...text(60), brief: '(name, up to 60)' },
  creative: obj<Rule>(SPONSOR_CREATIVE_RULES),
  title: text(80),
  subtitle: text(140),
  cta: text(30),
  textColor: col(),
  align: en(['left', 'center', 'right']),
  height: numWithDefault(160, 60, 480),
  radius: numWithDefault(12, 0, 32),
  marginHorizontal: numWithDefault(16, 0, 32),
  marginVertical: numWithDefault(8, 0, 32),
  tag: obj<Rule>(SPONSOR_TAG_RULES),
  action: json('what a tap opens'),
  startAt: json('a date with a time zone'),
  endAt: json('a date with a time zone'),
  pages: json('the only pages that show it'),
  frequency: obj<Rule>(SPONSOR_FREQUENCY_RULES),
  sectionStyle: json('the same as for every section'),
}
