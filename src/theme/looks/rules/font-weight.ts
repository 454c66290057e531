import { isNumber, isOneOf } from '#shared/designer/values'
import { FONT_WEIGHTS } from '#shared/looks/text'
import type { BriefCustomRule } from './in-brief'
import type { CheckedCustomRule } from './rule-records'

/** The app keeps a weight as a text; a number is taken too. */
export const fontWeight: CheckedCustomRule & BriefCustomRule = {
  k: 'custom',
  doc: `one of ${FONT_WEIGHTS.join(', ')}`,
  brief: `${FONT_WEIGHTS[0]}-${FONT_WEIGHTS.at(-1)}`,
  check(value, path, { problems }) {
    const weight = isNumber(value) ? String(value) : value
    if (isOneOf(weight, FONT_WEIGHTS)) return weight
    problems.push(`${path} must be one of ${FONT_WEIGHTS.join(', ')}.`)
    return undefined
  },
}
