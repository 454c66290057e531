import { DesignError } from '#shared/design-error'
import { summarizeRule } from '#shared/looks/describe'
import { FESTIVE_ART_NAMES } from '#shared/looks/festive-art'
import type { Rule } from '#shared/looks/rules'
import { SECTION_EFFECTS_RULE } from '#shared/looks/section-effects'
import { isRecord, type JsonRecord } from '#shared/records'
import { findValidationError, type ValidationMessage, type ValidationMessages } from '../rules/check'

const EFFECTS = SECTION_EFFECTS_RULE.keys
const EFFECT_KEYS = Object.keys(EFFECTS)

const EXAMPLE = {
  border: { style: 'trail', colors: ['#d4a017', '#fde68a'], width: 2, durationMs: 7000 },
  ornaments: { art: ['diwali.toran'], placement: 'top', size: 88, motion: 'sway' },
  shine: { everyMs: 5000 },
}

/** The format of `effects` in one line. Error messages include it, so that the assistant can fix everything at once. */
export const EFFECTS_SHAPE = `effects = { ${Object.entries(EFFECTS).map(shapeOf).join(', ')} } Example: ${JSON.stringify(EXAMPLE)}`

function shapeOf([name, rule]: [string, Rule]): string {
  if (rule.k !== 'obj') return `${name}?: ${summarizeRule(rule)}`
  const settings = Object.entries(rule.keys).map(([key, setting]) => {
    // The radius is optional: by default, the light follows the section's own corners.
    const label = key === 'radius' ? 'radius?' : key
    return `${label}: ${summarizeRule(setting)}`
  })
  const shape = `{${settings.join(', ')}}`
  // An effect without required settings can also be enabled with just `true`.
  return rule.needs ? `${name}?: ${shape}` : `${name}?: true | ${shape}`
}

/** Throws for animated section effects that the store app can't render. Null is valid, and removes all effects. */
export function checkEffects(effects: unknown, path = 'sectionStyle.effects'): void {
  const problem = checkEffectsInner(effects, path)
  if (problem !== null) throw new DesignError(`${problem} The full shape: ${EFFECTS_SHAPE}`)
}

const MESSAGES: ValidationMessages = {
  enum: '{at} must be {values}.',
  color: '{at} must be {least} to {most} colours.',
  obj: '{at} must be true, null (off) or an object.',
  settings: {
    art: `{at} must be {least} to {most} built-in drawings (${FESTIVE_ART_NAMES.join(', ')}; tint with ':#rrggbb').`,
  },
}

function checkEffectsInner(effects: unknown, path: string): ValidationMessage {
  if (effects === null) return null
  if (!isRecord(effects)) {
    return `${path} must be an object of ${EFFECT_KEYS.join(', ')} (null removes them).`
  }
  const unknownKey = Object.keys(effects).find((name) => !EFFECT_KEYS.includes(name))
  if (unknownKey !== undefined) return `${path}.${unknownKey} is not an effect. Effects: ${EFFECT_KEYS.join(', ')}.`
  const settings: JsonRecord = {}
  for (const [name, value] of Object.entries(effects)) {
    // Null removes an effect, and true enables it with default settings. Only `behind` is a plain switch.
    if (name === 'behind') settings.behind = value
    else if (value !== null) settings[name] = value === true ? {} : value
  }
  // Also accept the colours of a border as `color`.
  const { border } = settings
  if (isRecord(border)) settings.border = { colors: border.color, ...border }
  return findValidationError(EFFECTS, settings, path, {
    first: ['border', 'strip', 'frame', 'behind'],
    messages: MESSAGES,
  })
}
