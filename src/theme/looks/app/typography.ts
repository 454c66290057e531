import { DesignError } from '#shared/design-error'
import { FONT_FAMILIES } from '#shared/designer/fonts'
import { isOneOf } from '#shared/designer/values'
import { ANIMATED_TEXT_ROLE_RULES, RULES_BY_TEXT_ROLE, TYPOGRAPHY_RULES } from '#shared/looks/text'
import { isRecord, type JsonRecord, merge, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { findValidationError, type ValidationMessage } from '../rules/check'
import { design, done, isNonEmptyRecord } from '../writer'

const { fontFamily, roles, ...APP_RULES } = TYPOGRAPHY_RULES
const ROLE_NAMES = Object.keys(RULES_BY_TEXT_ROLE)

/** Merges fonts and text roles (heading, price, body …) into the app's typography. */
export function setTypography(theme: StoreTheme, patch: JsonRecord): DesignResult {
  if (!isNonEmptyRecord(patch)) {
    throw new DesignError('patch must be an object of typography settings.')
  }
  const problem = findValidationError(APP_RULES, patch, 'typography') ?? fontProblem(patch) ?? rolesProblem(patch.roles)
  if (problem !== null) throw new DesignError(problem)
  const next = design(theme)
  next.design.typography = merge(recordOrEmpty(next.design.typography), patch)
  return done(next, 'Fonts', 'Updated the fonts')
}

/**
 * Returns an error message for the first unavailable font. Called before the names of the roles are checked, so that
 * the list of fonts is reported first.
 */
function fontProblem({ fontFamily, roles }: JsonRecord): ValidationMessage {
  const roleFonts = isRecord(roles)
    ? Object.values(roles).map((role) => (isRecord(role) ? role.family : undefined))
    : []
  const family = [fontFamily, ...roleFonts].find((name) => (name ?? '') !== '' && !isOneOf(name, FONT_FAMILIES))
  return family === undefined ? null : `Font "${family}" is not available. Fonts: ${FONT_FAMILIES.join(', ')}.`
}

function rolesProblem(roles: unknown): ValidationMessage {
  if (roles === undefined) return null
  if (!isRecord(roles)) return `typography.roles must be an object of ${ROLE_NAMES.join(', ')}.`
  for (const [name, role] of Object.entries(roles)) {
    const problem = roleProblem(name, role)
    if (problem !== null) return problem
  }
  return null
}

/** The settings of a text role to validate. Fonts are validated separately, and the app clamps sizes and weights. */
const { family, size, weight, ...VALIDATED_ROLE_RULES } = ANIMATED_TEXT_ROLE_RULES
const CHECK_OPTIONS = { messages: { enum: '{at} must be {either}.' } }

function roleProblem(name: string, role: unknown): ValidationMessage {
  const path = `typography.roles.${name}`
  if (!ROLE_NAMES.includes(name)) return `${path} is not a role. Roles: ${ROLE_NAMES.join(', ')}.`
  // Null is valid: it removes the settings of this role.
  if (role === null) return null
  if (!isRecord(role)) {
    return `${path} must be an object { family, size, weight, color, letterSpacing, textTransform, animation }.`
  }
  const { animation = null, ...others } = role
  const problem = findValidationError(VALIDATED_ROLE_RULES, others, path, CHECK_OPTIONS)
  if (problem !== null) return problem
  if (animation === null) return null
  if (name === 'body') {
    return 'Body text never animates (it is read, not watched): animate heading, price, label or button.'
  }
  return findValidationError(VALIDATED_ROLE_RULES, { animation }, path, CHECK_OPTIONS)
}
