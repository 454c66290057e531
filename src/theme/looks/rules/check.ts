import { DesignError } from '#shared/design-error'
import { formatUnknownKeys, isColor, isHttpsUrl, isInRange, isOneOf } from '#shared/designer/values'
import { describeAllowed } from '#shared/looks/describe'
import type { ColorRule, CustomRule, GroupRule, PlainRule, Rule, TextRule } from '#shared/looks/rules'
import { getOwn, isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'

/**
 * Validates appearance settings against their rules. `validateValue` collects all problems and returns the normalised
 * value to store. `findValidationError` only returns the first problem, for settings that are stored unchanged.
 */

/** The state of a validation, shared with all nested values. */
export interface ValidationState {
  /** All problems found so far. A result of `validateValue` is only valid if this list is empty. */
  problems: string[]
  /** Whether the value is a patch, in which null clears a setting. In a complete value, null is a problem. */
  isPatch: boolean
  messages?: ValidationMessages
}

/**
 * Error messages, keyed by the kind of rule that is broken. Their placeholders are {at} (the path of the value),
 * {value}, {min} and {max}, {least} and {most} (the length of a list), {values} ("a, b, c"), {either} ("a, b or c"),
 * {keys} (the settings of a group) and {allowed} (a description of all allowed values).
 */
export interface ValidationMessages extends Partial<Record<Exclude<Rule['k'], 'custom'>, string>> {
  /**
   * Messages for single settings, keyed by name or by the end of their path; the first match is used. `group.*` is the
   * message for unknown settings {names} in `group`.
   */
  settings?: Readonly<Record<string, string>>
  /** The default message for an unknown setting {name}. */
  unknown?: string
  /** The end of the error message for names that contain checkout or payment: the reason why they are locked. */
  locked?: string
  /** Validators for settings with a custom rule, keyed like `settings`, by name or by the end of the path. */
  validators?: Readonly<Record<string, CustomValidator>>
}

/**
 * Validates a setting with a custom rule. Adds problems to `check`, and returns the value to store or undefined. `doc`
 * is the rule's description of the allowed values.
 */
export type CustomValidator = (value: unknown, path: string, check: ValidationState, doc: string) => unknown

/** An error message about a setting, written for the assistant; null when the setting is valid. */
export type ValidationMessage = string | null

/** Matches setting names that could affect the checkout or payment pages, which are locked. */
export const LOCKED_NAME_PATTERN = /checkout|payment/i

export const INVALID_COLOR_MESSAGE = '{at} is not a colour (use #rrggbb, rgba() or transparent).'

const DEFAULT_MESSAGES: ValidationMessages = {
  https: '{at} must be an https link (up to 2000 characters).',
  unknown: '{at}.{name} is not a setting the app draws here. Settings: {keys}.',
  locked: 'these looks never change them',
}

/** Default messages of `findValidationError` and `findValueProblem`. */
const SHORT_MESSAGES: ValidationMessages = {
  num: '{at} must be between {min} and {max}.',
  color: '{at} is not a colour.',
  https: '{at} must be an https URL.',
}

const MAX_LISTED = 12

/** Throws an error that lists the problems of a change, if there are any. */
export function failIf(problems: readonly string[]): void {
  if (problems.length === 0) return
  const more = problems.length > MAX_LISTED ? ` (+${problems.length - MAX_LISTED} more)` : ''
  throw new DesignError(`Nothing saved. ${problems.slice(0, MAX_LISTED).join(' ')}${more}`)
}

/** Validates a value against its rule. Adds problems to `check`, and returns the value to store. */
export function validateValue(rule: Rule, value: unknown, path: string, check: ValidationState): unknown {
  if (rule.k === 'custom') return checkCustom(rule, value, path, check)
  const group = groupOf(rule)
  if (group && isRecord(value)) return checkKeys(group, value, path, check)
  if (rule.k === 'obj' && rule.boolAs !== undefined && typeof value === 'boolean') return { [rule.boolAs]: value }
  return checkPlain(rule, value, path, check)
}

/**
 * Returns an error message for the first invalid setting; null when all settings are valid. Checks the settings in
 * `first`, then those in `keys` (by default all, in the order of the rules). An undefined setting is valid, but null is
 * not. Settings without a rule are accepted, unless `messages` has a message for them.
 */
export function findValidationError<Key extends string>(
  rules: Readonly<Record<Key, Rule>>,
  settings: JsonRecord,
  path: string,
  {
    messages = {},
    first = [],
    keys = Object.keys(rules) as Key[],
  }: { messages?: ValidationMessages; first?: readonly Key[]; keys?: readonly Key[] } = {},
): ValidationMessage {
  const unknownNames = formatUnknownKeys(settings, Object.keys(rules))
  const unknownMessage = findByPathEnd(`${path}.*`, messages.settings) ?? messages.unknown
  if (unknownNames && unknownMessage) {
    const [name] = unknownNames.split(', ')
    return formatMessage(unknownMessage, { k: 'obj', keys: rules }, { at: path, names: unknownNames, name })
  }
  for (const key of [...first, ...keys]) {
    if (settings[key] === undefined) continue
    const problem = findValueProblem(rules[key], settings[key], `${path}.${key}`, messages)
    if (problem !== null) return problem
  }
  return null
}

/** Like `findValidationError`, for a single value. Also reports missing settings of a group. */
export function findValueProblem(
  rule: Rule,
  value: unknown,
  path: string,
  messages: ValidationMessages,
): ValidationMessage {
  const group = groupOf(rule)
  const requiredSettings = (rule.k === 'obj' && rule.needs) || []
  if (group && (isRecord(value) || requiredSettings.length > 0)) {
    const settings = { ...recordOrEmpty(value) }
    // Unlike undefined, null is reported as an error.
    for (const key of requiredSettings) settings[key] ??= null
    return findValidationError(group.keys, settings, path, { messages })
  }
  const check: ValidationState = { problems: [], isPatch: false, messages: { ...SHORT_MESSAGES, ...messages } }
  if (rule.k === 'custom') checkCustom(rule, value, path, check)
  else checkPlain(rule, value, path, check)
  return check.problems[0] ?? null
}

/** Calls the custom validator for a setting. Without a validator, any value is accepted. */
function checkCustom(rule: CustomRule, value: unknown, path: string, check: ValidationState): unknown {
  const validator = findByPathEnd(path, check.messages?.validators)
  return validator ? validator(value, path, check, rule.doc) : value
}

/** Returns the rules for the members of an object; undefined when the value can't be an object. */
function groupOf(rule: Rule): GroupRule<Rule> | undefined {
  if (rule.k === 'obj') return rule
  return rule.k === 'bool' ? rule.details : undefined
}

function checkKeys(group: GroupRule<Rule>, value: JsonRecord, path: string, check: ValidationState): JsonRecord {
  const { problems, isPatch } = check
  const stored: JsonRecord = {}
  for (const [name, member] of Object.entries(value)) {
    const key = getOwn(group.alias ?? {}, name) ?? name
    const memberPath = `${path}.${name}`
    const rule = getOwn(group.keys, key)
    if (!rule || LOCKED_NAME_PATTERN.test(name)) {
      problems.push(unknownKeyProblem(group, name, path, { ...DEFAULT_MESSAGES, ...check.messages }))
    } else if (member === null) {
      if (isPatch) stored[key] = null
      else problems.push(`${memberPath} is null.`)
    } else if (member !== undefined) {
      const checked = validateValue(rule, member, memberPath, check)
      if (checked !== undefined) stored[key] = checked
    }
  }
  return stored
}

function unknownKeyProblem(group: GroupRule<Rule>, name: string, path: string, messages: ValidationMessages): string {
  const groupMessage = findByPathEnd(`${path}.*`, messages.settings)
  if (groupMessage === undefined && LOCKED_NAME_PATTERN.test(name)) {
    return `${path}.${name}: checkout and payment are locked; ${messages.locked}.`
  }
  return formatMessage(groupMessage ?? messages.unknown ?? '', group, { at: path, name, names: name })
}

function checkPlain(rule: PlainRule | GroupRule<Rule>, value: unknown, path: string, check: ValidationState): unknown {
  if (rule.k === 'color' && rule.themed && isRecord(value)) return checkColorPair(value, path, check)
  const stored = 'most' in rule ? normalizeList(rule, value) : normalizeValue(rule, value)
  if (stored !== undefined) return stored
  const messages = { ...DEFAULT_MESSAGES, ...check.messages }
  // A number in the range was only rejected because it is a fraction.
  const isFraction = rule.k === 'num' && isInRange(value, rule.min, rule.max)
  const ruleMessage = isFraction ? '{at} must be a whole number {min} to {max}.' : messages[rule.k]
  const message = findByPathEnd(path, messages.settings) ?? ruleMessage ?? '{at} must be {allowed}.'
  check.problems.push(formatMessage(message, rule, { at: path, value }))
  return undefined
}

function checkColorPair(pair: JsonRecord, path: string, { problems }: ValidationState): JsonRecord | undefined {
  for (const key of Object.keys(pair)) {
    if (key !== 'light' && key !== 'dark') {
      problems.push(`${path}.${key}: a theme colour pair has only light and dark.`)
    }
  }
  const sides = ['light', 'dark'].filter((side) => pair[side] !== undefined)
  if (sides.length === 0) problems.push(`${path} needs light and/or dark.`)
  const stored: JsonRecord = {}
  for (const side of sides) {
    const color = pair[side]
    if (isColor(color)) stored[side] = color.trim()
    else problems.push(INVALID_COLOR_MESSAGE.replace('{at}', () => `${path}.${side}`))
  }
  return Object.keys(stored).length > 0 ? stored : undefined
}

function normalizeList(rule: ColorRule | TextRule, value: unknown): unknown[] | undefined {
  const { least = 1, most = 1 } = rule
  const stored = (Array.isArray(value) ? value : [value]).map((item) => normalizeValue(rule, item))
  return isInRange(stored.length, least, most) && !stored.includes(undefined) ? stored : undefined
}

const CSS_COLOR = /^(?:#[\da-f]{3,8}|rgba?\([\d\s.,%/]+\)|transparent)$/i

/** Returns the normalised value to store, such as a trimmed string; undefined when the rule doesn't allow the value. */
function normalizeValue(rule: PlainRule | GroupRule<Rule>, value: unknown): unknown {
  switch (rule.k) {
    case 'num': {
      if (!isInRange(value, rule.min, rule.max) || (rule.exact && !Number.isInteger(value))) return undefined
      const step = rule.int ? 1 : rule.step
      return step === undefined ? value : Math.round(value / step) * step
    }
    case 'bool':
      return typeof value === 'boolean' ? value : undefined
    case 'enum': {
      const canBeAlias = typeof value === 'string' || typeof value === 'number'
      const canonicalValue = canBeAlias ? (getOwn(rule.alias ?? {}, String(value)) ?? value) : value
      if (isOneOf(canonicalValue, rule.values)) return canonicalValue
      return rule.orNumber && normalizeValue(rule.orNumber, value)
    }
    case 'color': {
      const color = typeof value === 'string' ? value.trim() : ''
      return isColor(color) || (rule.css && CSS_COLOR.test(color)) ? color : undefined
    }
    case 'text': {
      if (typeof value !== 'string' || rule.pattern?.test(value) === false) return undefined
      const text = value.trim()
      return isInRange(text.length, rule.allowsEmpty ? 0 : 1, rule.max) ? text : undefined
    }
    case 'https':
      return isHttpsUrl(value) ? value : undefined
    case 'obj':
      return undefined
  }
}

/** Replaces placeholders such as {min} in a message, with values from the rule and from `details`. */
function formatMessage(message: string, rule: Rule, details: JsonRecord): string {
  const values = rule.k === 'enum' ? rule.values : []
  const replacements: JsonRecord = {
    ...rule,
    ...(rule.k === 'enum' && rule.orNumber),
    allowed: describeAllowed(rule),
    values: values.join(', '),
    either: `${values.slice(0, -1).join(', ')} or ${values.at(-1)}`,
    keys: rule.k === 'obj' ? Object.keys(rule.keys).join(', ') : '',
    ...details,
  }
  return message.replace(/\{(\w+)\}/g, (placeholder, name) => String(getOwn(replacements, name) ?? placeholder))
}

/** Returns the first entry whose key is the end of the path, such as `marquee.speed` for `dropBanner.marquee.speed`. */
function findByPathEnd<Entry>(path: string, entries: Readonly<Record<string, Entry>> = {}): Entry | undefined {
  return Object.entries(entries).find(([name]) => `.${path}`.endsWith(`.${name}`))?.[1]
}
